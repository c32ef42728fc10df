import type {Off} from '../types'

export type Runtime = {
  /**
   * Android stops JavaScript's timers while the screen is locked or the app is covered. They run on
   * until every holder has let go.
   */
  holdTimers(): Promise<Off>
  /** Lowers other apps' sound until every holder has let go. */
  duck(): Promise<Off>
}
