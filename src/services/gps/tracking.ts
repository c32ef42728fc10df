import {backgroundTasks} from '@/platform/backgroundTasks'
import {inTime} from '@/platform/inTime'

export const GPS_TASK_NAME = 'GPS_TRIP_TRACKING'

/** GPS recording is armed: for whichever vehicle, and also before a trip has begun. */
export const isTrackingActive = (): Promise<boolean> =>
  inTime(backgroundTasks.isRunning(GPS_TASK_NAME)).catch(() => false)
