import {useEffect, useState} from 'react'
import {disableAutoArm, enableAutoArm, hasRecordableTrip, isAutoArmDisabled, stopTracking} from '.'
import {askWhatBecomesOfTrip} from './endOfTrip'
import {onAutoArmChange} from './readiness'

/** The switch for recording whenever the adapter connects. */
export function useGpsAutoRecordToggle() {
  const [enabled, setEnabled] = useState(true)

  useEffect(() => {
    // Looks again after each start, since a start by hand switches it on too.
    const look = async () => setEnabled(!(await isAutoArmDisabled()))
    look()
    return onAutoArmChange(look)
  }, [])

  return {enabled, toggle: (on: boolean): Promise<void> => (on ? enableAutoArm() : turnOff())}
}

async function turnOff(): Promise<void> {
  if (await hasRecordableTrip().catch(() => false)) askWhatBecomesOfTrip(end)
  else await end(true)
}

async function end(save: boolean) {
  await disableAutoArm()
  return stopTracking(save).catch(() => null)
}
