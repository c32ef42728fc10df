import {useEffect} from 'react'
import {useNotificationPreferences} from '@/api/notificationSettings'
import {setEnabled as warnOfCameras} from './cameras/speedCameraCheck'
import {setEnabled as warnOfLimits} from './limits/speedLimitCheck'

/** What the account wants to be told of. This phone's own warnings follow, whichever phone it was chosen on. */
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

/** Also while no screen shows them. Draws nothing. */
export function WarningSync(): null {
  useWarningPreferences()
  return null
}
