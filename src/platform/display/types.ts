export type Display = {
  /** Until a swipe shows it over the content. */
  hideNavigationBar(): Promise<void>
}
