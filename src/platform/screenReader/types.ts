export type ScreenReader = {
  /**
   * Whether it reads out by itself what has the role of an alert or a status. Android reads only a text that
   * changes in a view that already stood there.
   */
  knowsRoles: boolean
}
