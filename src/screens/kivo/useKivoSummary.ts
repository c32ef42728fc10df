import {useMemo} from 'react'
import {useVehicleHealth} from '@/api/health'
import {useObdSessionHistory, useRecentObdSessions} from '@/api/obd'
import {judgeHealth} from '@/kivo/mood'
import {compareWeeks, groupSessionsByDay} from '@/services/obd/sessionDays'
import {useHealthNow} from '@/services/obd/troubleCodes/healthNow'

const DAYS = 30

/** How a vehicle does and was driven, as Kivo sees it. Without a vehicle nothing is known. */
export function useKivoSummary(vehicleId: number | undefined) {
  const health = useVehicleHealth(vehicleId)
  const recent = useRecentObdSessions(vehicleId ?? 0)
  const history = useObdSessionHistory(vehicleId ?? 0, DAYS)
  const weekComparison = useMemo(
    () => compareWeeks(groupSessionsByDay(history.data ?? [], DAYS)),
    [history.data],
  )
  const {mood, topIssue, danger} = judgeHealth(useHealthNow(vehicleId ?? 0, health.data))
  const isLoading = [health, recent, history].some(read => read.isLoading)
  return {
    isLoading,
    mood: isLoading ? 'unknown' : mood,
    mustStop: !isLoading && danger !== undefined,
    topIssueLabel: topIssue?.label ?? null,
    weekComparison,
    drivingStats: recent.data?.meta?.driving_score_stats ?? null,
  } as const
}
