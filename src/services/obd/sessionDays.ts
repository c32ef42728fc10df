import dayjs from 'dayjs'
import type {StoredObdSession} from '@/api/obd'
import {fuelUsedOn, type ObdSessionSummary, voltsWithEngine} from '@/api/obdSummary'
import {knownCodesOf} from '@/data/carVerdict'
import {round, sum} from '@/data/figures'

/** What the adapter recorded on a local day; all null on a day without a session. */
export type ObdDayAggregate = {
  date: string
  hasSession: boolean
  voltageAvg: number | null
  coolantMax: number | null
  drivingScore: number | null
  /** The most at a time: each session tells the same codes again. Null where the car hasn't told whether it has any. */
  dtcCount: number | null
  engineMinutes: number | null
  fuelUsedLiters: number | null
}

type WeekAggregate = {
  avgDrivingScore: number | null
  /** Null while the car hasn't told its codes. */
  totalDtc: number | null
  totalEngineMinutes: number
  sessionDays: number
}

type WeekComparison = {
  thisWeek: WeekAggregate
  prevWeek: WeekAggregate
  drivingScoreDelta: number | null
}

type Session = Pick<StoredObdSession, 'connected_at' | 'summary'>

/** By the local day on which they began, in the order in which the days first come. */
export function sessionsByDay<One extends Session>(sessions: readonly One[]): Map<string, One[]> {
  const days = new Map<string, One[]>()
  for (const session of sessions) {
    const date = dayjs(session.connected_at).format('YYYY-MM-DD')
    const ofDay = days.get(date)
    if (ofDay) ofDay.push(session)
    else days.set(date, [session])
  }
  return days
}

/** One row for each of the last `days` days, today's at the end. Sessions without values don't count. */
export function groupSessionsByDay(
  sessions: readonly Session[],
  days: number,
  now: Date = new Date(),
): ObdDayAggregate[] {
  const byDay = sessionsByDay(sessions)
  const today = dayjs(now)
  return Array.from({length: days}, (_, index) => {
    const date = today.subtract(days - 1 - index, 'day').format('YYYY-MM-DD')
    return aggregate(
      date,
      (byDay.get(date) ?? []).flatMap(({summary}) => summary ?? []),
    )
  })
}

type Figure = 'coolant_max' | 'driving_score' | 'engine_run_seconds'

function aggregate(date: string, summaries: readonly ObdSessionSummary[]): ObdDayAggregate {
  const known = (figure: Figure) => summaries.flatMap(summary => summary[figure] ?? [])
  const coolant = known('coolant_max')
  const codes = summaries.flatMap(summary => knownCodesOf(summary) ?? [])
  const fuel = summaries.flatMap(summary => fuelUsedOn(summary) ?? [])
  const score = mean(known('driving_score'))
  const seconds = sum(known('engine_run_seconds'))
  return {
    date,
    hasSession: summaries.length > 0,
    voltageAvg: mean(summaries.flatMap(summary => voltsWithEngine(summary) ?? [])),
    coolantMax: coolant.length ? Math.max(...coolant) : null,
    drivingScore: score === null ? null : Math.round(score),
    dtcCount: codes.length ? Math.max(...codes) : null,
    engineMinutes: seconds ? Math.round(seconds / 60) : null,
    fuelUsedLiters: fuel.length ? round(sum(fuel), 2) : null,
  }
}

/** The last seven days against the seven before them; null of fewer than 14. */
export function compareWeeks(days: readonly ObdDayAggregate[]): WeekComparison | null {
  if (days.length < 14) return null
  const thisWeek = weekAggregate(days.slice(-7))
  const prevWeek = weekAggregate(days.slice(-14, -7))
  const [score, before] = [thisWeek.avgDrivingScore, prevWeek.avgDrivingScore]
  return {
    thisWeek,
    prevWeek,
    drivingScoreDelta: score === null || before === null ? null : score - before,
  }
}

function weekAggregate(days: readonly ObdDayAggregate[]): WeekAggregate {
  const score = mean(days.flatMap(({drivingScore}) => drivingScore ?? []))
  const codes = days.flatMap(({dtcCount}) => dtcCount ?? [])
  return {
    avgDrivingScore: score === null ? null : Math.round(score),
    totalDtc: codes.length ? sum(codes) : null,
    totalEngineMinutes: sum(days.map(({engineMinutes}) => engineMinutes ?? 0)),
    sessionDays: days.filter(({hasSession}) => hasSession).length,
  }
}

const mean = (values: readonly number[]): number | null =>
  values.length ? round(sum(values) / values.length, 2) : null
