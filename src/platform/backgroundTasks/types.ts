import type {Fix} from '../location/types'

type LocationUpdates = {
  accuracy: 'high' | 'lowest'
  everyMs: number
  /** Of the notification that shows as long as the updates run. */
  title: string
  body: string
}

/**
 * Work that goes on without a screen. Tasks are defined while the code loads, since the system also starts
 * it for them alone. JavaScript's timers run until a task's promise has settled.
 */
export type BackgroundTasks = {
  /** A batch may hold several positions, oldest first; there is none without any. */
  defineLocationTask(name: string, handler: (fixes: Fix[]) => Promise<void>): void
  /**
   * Rejects unless the app is in front. Whoever wants the updates all the same asks again when the user
   * comes back, since only they know whether they still do.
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
