import {useEffect} from 'react'
import {useDashboard} from '@/api/home'
import {useVehicleReminders} from '@/api/reminders'
import {useStateFor} from '@/components/useStateFor'

/** What the server says of a vehicle on Home. */
export function useVehicleData(vehicleId: number | undefined) {
  const home = useDashboard(vehicleId, {enabled: !!vehicleId, homeScope: true})
  const reminders = useVehicleReminders(vehicleId)
  return {
    home: home.data,
    answeredAt: home.dataUpdatedAt,
    reminders: reminders.data,
    isLoading: home.isLoading || reminders.isLoading,
    /** Something couldn't be loaded, and nothing older stands in for it. */
    isMissing: home.isLoadingError || reminders.isLoadingError,
    /** What is shown couldn't be brought up to date. */
    isOld: home.isRefetchError || reminders.isRefetchError,
    refetch() {
      home.refetch()
      reminders.refetch()
    },
  }
}

export type VehicleData = ReturnType<typeof useVehicleData>

const PATIENCE_MS = 1000

/** Waits for a moment, so that all comes in one go; a slow answer finds its place kept. */
export function useIsWorthWaiting(isLoading: boolean, vehicleId: number | undefined): boolean {
  const [isOver, setOver] = useStateFor(vehicleId, () => false)
  useEffect(() => {
    if (!isLoading || isOver) return
    const timer = setTimeout(() => setOver(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [isLoading, isOver, setOver])
  return isLoading && !isOver
}
