import {useStore} from 'zustand'
import type {Finding} from '@/data/findings'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useLastWarnings} from '@/services/obd/troubleCodes/healthNow'
import type {CarSource} from '../car/liveNumbers'

/** What is wrong with the car by its own word, or, until it speaks again, what was critical then. */
export function useFindings(vehicleId: number, values: CarSource): readonly Finding[] {
  const told = useStore(values, ({findings}) => findings)
  const last = useLastWarnings(vehicleId)
  return told ?? (values === useLiveValues ? last : [])
}
