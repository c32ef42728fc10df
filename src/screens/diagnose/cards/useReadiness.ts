import {useCallback, useEffect, useState} from 'react'
import type {ReadinessStatus} from '@/services/obd/elm327'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {useLiveValues} from '@/services/obd/session/liveValues'

export type Readiness = {
  /** Null until the car has told it. */
  status: ReadinessStatus | null
  isReading: boolean
  read(): Promise<void>
}

/** The lamp and the own tests of the car on the adapter, which is asked for them at once. */
export function useReadiness(isConnected: boolean): Readiness {
  const status = useLiveValues(({codes}) => codes.readiness)
  const [isAsked, setAsked] = useState(false)
  const read = useCallback(async () => {
    setAsked(true)
    await obdLiveMonitor.readReadiness()
    setAsked(false)
  }, [])
  const isTold = status !== undefined
  // biome-ignore lint/correctness/useExhaustiveDependencies: a clear undoes what the car has told.
  useEffect(() => {
    if (isConnected) read()
  }, [isConnected, isTold, read])
  return {status: status ?? null, isReading: isAsked, read}
}
