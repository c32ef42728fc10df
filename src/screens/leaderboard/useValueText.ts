import type {RankedValue} from '@/api/leaderboard'
import {useFormat} from '@/stores/region'

/** "1.204 km": with its unit, and counts grouped as everywhere else. */
export function useValueText() {
  const {formatNumber} = useFormat()
  return (value: RankedValue | null, unit: string): string => {
    const isCount = typeof value === 'number' && Number.isInteger(value)
    return `${isCount ? formatNumber(value, 0) : (value ?? '')} ${unit}`
  }
}
