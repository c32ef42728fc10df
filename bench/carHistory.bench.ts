import type {StoredObdSession} from '@/api/obd'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {DAY_MS, HOUR_MS} from '@/data/durations'
import {evaluateSession} from '@/services/obd/session/record/evaluateSession'
import {groupSessionsByDay} from '@/services/obd/sessionDays'
import {type Figure, microseconds} from './bench'

const DAYS = 90
const A_DAY = 10

/** A car that is sometimes charged too little and sometimes too hot. */
const summaryOf = (index: number): Partial<ObdSessionSummary> => ({
  rpm_idle_avg: 780,
  rpm_avg: 1900,
  coolant_max: 85 + (index % 25),
  voltage_min: 12 + (index % 20) / 10,
  voltage_max: 14.2,
  voltage_avg: 13.6,
  throttle_idle_avg: 14,
  load_avg: 30,
  driving_score: 80 + (index % 20),
  dtc_count: index % 3,
  engine_run_seconds: 1800,
  fuel_used_liters_est: 1.4,
})

/** How long the report on the car takes to work out many short drives. */
export default function carHistory(): Figure[] {
  const now = Date.now()
  const sessions = Array.from({length: DAYS * A_DAY}, (_, index) => ({
    connected_at: new Date(now - Math.floor(index / A_DAY) * DAY_MS - HOUR_MS).toISOString(),
    duration_seconds: 1800,
    summary: summaryOf(index),
  })) as StoredObdSession[]
  const report = microseconds(() => {
    const days = groupSessionsByDay(sessions, DAYS)
    const findings = sessions.map(
      ({summary, duration_seconds}) => summary && evaluateSession(summary, duration_seconds),
    )
    return [days, findings]
  }, 20)
  const name = `${DAYS} days with ${A_DAY} sessions each, grouped and judged`
  return [{name, value: report / 1000, unit: 'ms', atMost: 20}]
}
