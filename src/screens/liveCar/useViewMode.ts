import {useEffect, useState} from 'react'
import {oneOf} from '@/platform/stores/shapes'
import {storedEach} from '@/platform/stores/stored'

/** The cockpit, or the list of values. */
export type ViewMode = 'gauge' | 'grid'

const viewOf = storedEach('obd_view_mode_*', oneOf<ViewMode>('gauge', 'grid'))

/** How the vehicle was last looked at, whatever the screen was opened with. */
export function useViewMode(vehicleId: number, opensWith: ViewMode) {
  const [mode, setMode] = useState(opensWith)

  useEffect(() => {
    if (!vehicleId) return
    let isOver = false
    viewOf(vehicleId)
      .getOr(null)
      .then(last => last && !isOver && setMode(last))
    return () => {
      isOver = true
    }
  }, [vehicleId])

  function show(chosen: ViewMode): void {
    setMode(chosen)
    if (vehicleId)
      viewOf(vehicleId)
        .set(chosen)
        .catch(() => {})
  }
  return [mode, show] as const
}
