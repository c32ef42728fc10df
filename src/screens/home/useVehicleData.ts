import {useEffect} from 'react'
import {useDashboard} from '@/api/home'
import {useVehicleReminders} from '@/api/reminders'
import {useStateFor} from '@/components/useStateFor'

/** What the server says of a vehicle on Home. */
export function useVehicleData(vehicleId: number | undefined) {
  const dashboard = useDashboard(vehicleId, {enabled: !!vehicleId, homeScope: true})
  const reminders = useVehicleReminders(vehicleId)
  return {
    dashboard: dashboard.data,
    reminders: reminders.data,
    isLoading: dashboard.isLoading || reminders.isLoading,
    /** Something couldn't be loaded, and nothing older stands in for it. */
    isMissing: dashboard.isLoadingError || reminders.isLoadingError,
    refetch() {
      dashboard.refetch()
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
