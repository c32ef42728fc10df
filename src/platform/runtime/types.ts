import type {Off} from '../types'

export type Runtime = {
  /**
   * Keeps JavaScript's timers running while the screen is locked or the app is covered, when Android would
   * stop them. Ends when every holder has let go.
   */
  holdTimers(): Promise<Off>
  /** Lowers other apps' sound until every holder has let go. */
  duck(): Promise<Off>
}
