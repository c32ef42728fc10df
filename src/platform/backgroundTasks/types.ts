import type {Fix} from '../location/types'

type LocationUpdates = {
  accuracy: 'high' | 'lowest'
  everyMs: number
  /** The notification that shows as long as the updates run. */
  title: string
  body: string
}

/**
 * Work that goes on without a screen. Tasks are defined while the code loads, since the system also starts
 * it for them alone. JavaScript's timers run until a task's promise has settled.
 */
export type BackgroundTasks = {
  /** The handler gets one or more positions, oldest first. */
  defineLocationTask(name: string, handler: (fixes: Fix[]) => Promise<void>): void
  /**
   * Rejects unless the app is in front. The caller may try again when the user comes back, if it still needs
   * the updates.
   */
  startLocation(name: string, updates: LocationUpdates): Promise<void>
  stopLocation(name: string): Promise<void>
  /** Whether the system goes on sending positions to that task, perhaps since an earlier start of the app. */
  isRunning(name: string): Promise<boolean>
  /** A run that rejects counts as failed. */
  definePeriodicTask(name: string, run: () => Promise<void>): void
  /** The system decides when it runs, and lets at least so many minutes pass in between. */
  registerPeriodic(name: string, minMinutes: number): Promise<void>
}
