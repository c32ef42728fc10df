import {useCallback, useEffect, useState} from 'react'
import {bleService} from '@/services/obd/bleService'
import {elm327, type ReadinessStatus} from '@/services/obd/elm327'

export type Readiness = {
  /** Null when the car hasn't answered the last question. */
  status: ReadinessStatus | null
  isReading: boolean
  read(): Promise<void>
  /** What was known before no longer holds. */
  readAnew(): Promise<void>
}

export function useReadiness(isConnected: boolean): Readiness {
  const [status, setStatus] = useState<ReadinessStatus | null>(null)
  const [isReading, setReading] = useState(true)

  const read = useCallback(async () => {
    setReading(true)
    setStatus(await elm327.readReadinessStatus(bleService))
    setReading(false)
  }, [])
  function readAnew() {
    setStatus(null)
    return read()
  }
  useEffect(() => {
    if (isConnected) read()
  }, [isConnected, read])

  return {status, isReading, read, readAnew}
}
