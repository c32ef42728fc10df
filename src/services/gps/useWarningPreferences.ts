import {useEffect} from 'react'
import {useNotificationPreferences} from '@/api/notificationSettings'
import {setEnabled as warnOfCameras} from './cameras/speedCameraCheck'
import {setEnabled as warnOfLimits} from './limits/speedLimitCheck'

/**
 * The account's choice of warnings. This phone's own switches follow it, whichever phone it was
 * made on.
 */
export function useWarningPreferences() {
  const query = useNotificationPreferences()
  const limits = query.data?.notify_speed_limit_warning
  const cameras = query.data?.notify_speed_camera_warning
  useEffect(() => {
    if (limits !== undefined) warnOfLimits(limits)
  }, [limits])
  useEffect(() => {
    if (cameras !== undefined) warnOfCameras(cameras)
  }, [cameras])
  return query
}

/** Follows the account's choice while no screen shows it. Draws nothing. */
export function WarningSync(): null {
  useWarningPreferences()
  return null
}
