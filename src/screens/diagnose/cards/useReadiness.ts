import {useCallback, useEffect, useState} from 'react'
import {bleService} from '@/services/obd/bleService'
import {elm327, type ReadinessStatus} from '@/services/obd/elm327'
import {useLiveValues} from '@/services/obd/session/liveValues'

export type Readiness = {
  /** Null when the car hasn't answered the last question. */
  status: ReadinessStatus | null
  /** When it was asked last. Epoch ms. */
  readAt: number
  isReading: boolean
  read(): Promise<void>
  /** Reads as well, but forgets the last answer at once: it no longer holds. */
  readAnew(): Promise<void>
}

export function useReadiness(isConnected: boolean): Readiness {
  const [status, setStatus] = useState<ReadinessStatus | null>(null)
  const [readAt, setReadAt] = useState(0)
  const [isReading, setReading] = useState(true)

  const read = useCallback(async () => {
    setReading(true)
    setStatus(await elm327.readReadinessStatus(bleService))
    setReadAt(Date.now())
    setReading(false)
  }, [])
  const readAnew = useCallback(() => {
    setStatus(null)
    return read()
  }, [read])
  // Another link may lead to another car.
  useEffect(() => {
    if (isConnected) readAnew()
  }, [isConnected, readAnew])
  // A code that has returned lights the lamp again.
  const isOutdated = useLiveValues(({codes}) => !!codes.confirmed.length) && status?.dtcCount === 0
  useEffect(() => {
    if (isOutdated) read()
  }, [isOutdated, read])

  return {status, readAt, isReading, read, readAnew}
}
