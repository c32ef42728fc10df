import {useCallback, useEffect, useState} from 'react'
import {location} from '@/platform/location'
import {PermissionManager} from '@/services/permissions'
import {onReturnToApp} from '@/services/returnToApp'
import {fixObdBackgroundItem} from '../background/readiness'
import type {Hindrance} from '../views'

const {requestLocationForeground, getLocationForegroundStatus} = PermissionManager

/**
 * Whether the app may know where the phone is, and what hinders it, once that is known. With `asks`, the
 * user decides now.
 */
export function useLocationAllowed(asks: boolean) {
  const [hinders, setHinders] = useState<'refusal' | 'switch' | 'nothing'>()
  const look = useCallback(async (read = getLocationForegroundStatus) => {
    const {granted} = await read()
    const isOn = await location.servicesOn().catch(() => true)
    setHinders(!granted ? 'refusal' : isOn ? 'nothing' : 'switch')
  }, [])
  useEffect(() => {
    look(asks ? requestLocationForeground : undefined).catch(() => {})
    return onReturnToApp(() => look().catch(() => {}))
  }, [asks, look])

  const after = (mend: () => Promise<void>) => async () => {
    await mend().catch(() => {})
    await look().catch(() => {})
  }
  const hindrance: Hindrance | undefined =
    hinders === 'refusal'
      ? {text: 'gps_trips.location_perm_title', mend: after(() => fixObdBackgroundItem('location'))}
      : hinders === 'switch'
        ? {text: 'gps_trips.location_off_title', mend: after(location.askServicesOn)}
        : undefined
  return {isAllowed: hinders === 'nothing', hindrance}
}
