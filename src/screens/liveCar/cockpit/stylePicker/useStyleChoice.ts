import {useEffect, useState} from 'react'
import {
  ASK_EVERY_TIME,
  drawnStyle,
  getSelectedDashboardStyleId,
  setSelectedDashboardStyleId,
} from '@/screens/liveCar/cockpit/styles'

/** The look that was chosen for a vehicle, or that the driver wants to choose at each visit of the cockpit. */
export function useStyleChoice(vehicleId: number, isCockpit: boolean) {
  const [id, setId] = useState<string | null>(null)
  const [isAsking, setAsking] = useState(false)

  useEffect(() => {
    if (!isCockpit) return
    let isOver = false
    getSelectedDashboardStyleId(vehicleId).then(saved => {
      if (isOver) return
      setId(saved)
      setAsking(saved === ASK_EVERY_TIME)
    })
    return () => {
      isOver = true
    }
  }, [vehicleId, isCockpit])

  return {
    style: drawnStyle(id),
    choose(chosen: string): void {
      setId(chosen)
      setSelectedDashboardStyleId(vehicleId, chosen)
    },
    isAsking,
    stopAsking: () => setAsking(false),
  }
}

export type StyleChoice = ReturnType<typeof useStyleChoice>
