import dayjs from 'dayjs'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {compareWeeks, groupSessionsByDay, type ObdDayAggregate} from './sessionDays'

// In the phone's own time.
const now = new Date(2026, 2, 15, 12)
const at = (time: string, summary: Partial<ObdSessionSummary> | null) => ({
  connected_at: dayjs(time).toISOString(),
  summary: summary as ObdSessionSummary | null,
})
const today = (...summaries: (Partial<ObdSessionSummary> | null)[]) =>
  groupSessionsByDay(
    summaries.map(summary => at('2026-03-15T08:00', summary)),
    1,
    now,
  )[0]

it('puts each session on the local day on which it began', () => {
  const days = groupSessionsByDay(
    [
      at('2026-03-16T00:10', {coolant_max: 99}),
      at('2026-03-15T00:10', {coolant_max: 90}),
      at('2026-03-14T23:50', {coolant_max: 91}),
      at('2026-02-13T23:50', {coolant_max: 98}),
    ],
    30,
    now,
  )
  expect(days).toHaveLength(30)
  expect(days[0]?.date).toBe('2026-02-14')
  expect(days.filter(({hasSession}) => hasSession)).toMatchObject([
    {date: '2026-03-14', coolantMax: 91},
    {date: '2026-03-15', coolantMax: 90},
  ])
})

it.each<[Partial<ObdSessionSummary>[], Partial<ObdDayAggregate>]>([
  [[{voltage_avg: 12.3}, {voltage_avg: null}], {voltageAvg: 12.3, drivingScore: null}],
  [[{voltage_avg: 12.3}, {voltage_avg: 12.6}], {voltageAvg: 12.45}],
  [[{voltage_avg: 14.1}, {voltage_avg: 12.3, engine_run_seconds: 0}], {voltageAvg: 14.1}],
  [[{dtc_count: 3}, {dtc_count: 3}, {dtc_count: 2}], {dtcCount: 3}],
  [[{driving_score: 71}, {driving_score: 74}], {drivingScore: 73}],
  [[{coolant_max: 96}, {coolant_max: 103}], {coolantMax: 103, dtcCount: null}],
  [
    [{fuel_used_liters_est: 0.1}, {fuel_used_liters_est: 0.9, fuel_economy_liters_est: 0.2}],
    {fuelUsedLiters: 1},
  ],
  [[{engine_run_seconds: 0}], {engineMinutes: null}],
  [[{engine_run_seconds: 29}], {engineMinutes: 0}],
  [[{engine_run_seconds: 60}, {engine_run_seconds: 30}], {engineMinutes: 2}],
])('makes one day of %j', (summaries, expected) => {
  expect(today(...summaries)).toMatchObject(expected)
})

it('never takes a car that hasn’t told its codes for one without codes', () => {
  const untold = {dtc_count: 0, has_told_codes: false, mil_on: true}
  expect(today(untold)).toMatchObject({hasSession: true, dtcCount: null})
  expect(today(untold, {dtc_count: 0, has_told_codes: true})?.dtcCount).toBe(0)
  expect(today(null)).toMatchObject({hasSession: false, dtcCount: null})
  expect(today(null, {dtc_count: 2})?.dtcCount).toBe(2)
})

it('compares the last seven days with the seven before them', () => {
  const sessions = [
    at('2026-03-02T08:00', {driving_score: 80, dtc_count: 1, engine_run_seconds: 600}),
    at('2026-03-08T08:00', {driving_score: 90, dtc_count: 1, engine_run_seconds: 600}),
    at('2026-03-09T08:00', {driving_score: 70}),
  ]
  expect(compareWeeks(groupSessionsByDay(sessions, 30, now))).toEqual({
    thisWeek: {avgDrivingScore: 70, totalDtc: null, totalEngineMinutes: 0, sessionDays: 1},
    prevWeek: {avgDrivingScore: 85, totalDtc: 2, totalEngineMinutes: 20, sessionDays: 2},
    drivingScoreDelta: -15,
  })
  expect(compareWeeks(groupSessionsByDay([], 14, now))?.drivingScoreDelta).toBeNull()
  expect(compareWeeks(groupSessionsByDay(sessions, 13, now))).toBeNull()
})
