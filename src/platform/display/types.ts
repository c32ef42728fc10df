export type Display = {
  /** Hides the phone's navigation bar until a swipe brings it back. */
  hideNavigationBar(): Promise<void>
  /** Keeps the screen lit until every tag is released. */
  keepAwake(tag: string): Promise<void>
  release(tag: string): Promise<void>
  lockLandscape(): Promise<void>
  /** Lets the screen turn with the phone again. */
  unlock(): Promise<void>
}
