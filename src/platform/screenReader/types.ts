import type {View} from 'react-native'

export type ScreenReader = {
  /**
   * Whether it reads out by itself what has the role of an alert or a status. Android reads only a text that
   * changes in a view that already stood there.
   */
  knowsRoles: boolean
  /** Has it go on from there. */
  goTo(view: View): void
  /** Whether one is on now. */
  isOn(): Promise<boolean>
  /** How long words that go by themselves have to stand: `ms`, or longer if the user has asked the phone for more time. */
  timeFor(ms: number): Promise<number>
}
