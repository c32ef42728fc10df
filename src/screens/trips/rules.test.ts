import dayjs from 'dayjs'
import type {GpsRoutePoint, GpsTripRow} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {translate as t} from '@/i18n'
import {defaultTripState} from '@/services/gps/recorder/tripState'
import {nearestPoint} from './events/events'
import {formatDuration, groupByDay} from './history/days'
import {driveEventsOn} from './history/driveEvents'
import {hintOf} from './live/ActiveTripCard'
import {accuracyOf, timeAgo} from './live/Diagnostics'

const at = (day: string, id: number) =>
  ({id, started_at: dayjs(day).toISOString(), distance_km: 1}) as GpsTripRow

it('puts a trip past midnight on the day on which it began, and leaves other days as they were', () => {
  const trips = [at('2026-03-15T00:10', 3), at('2026-03-14T23:50', 2), at('2026-03-14T08:00', 1)]
  const days = groupByDay(trips)
  expect(days.map(({key, trips}) => [key, trips.length])).toEqual([
    ['2026-03-15', 1],
    ['2026-03-14', 2],
  ])
  const later = groupByDay([...trips, at('2026-03-13T08:00', 0)], days)
  expect(later.slice(0, 2).every((day, index) => day === days[index])).toBe(true)
  const changed = groupByDay([{...at('2026-03-15T00:10', 3), ghi_chu: 'x'}], days)
  expect(changed[0]).not.toBe(days[0])
})

it.each([
  [29, '0 phút'],
  [175, '3 phút'],
  [3569, '59 phút'],
  [3570, '1g 0p'],
])('takes %i s as %s', (seconds, words) => expect(formatDuration(seconds, t)).toBe(words))

it.each([
  [null, '-', undefined],
  [20, '20 m (tốt)', 'success'],
  [20.4, '20 m (khá)', 'warning'],
  [50, '50 m (khá)', 'warning'],
  [50.4, '50 m (yếu)', 'error'],
])('judges an accuracy of %p m as it was measured', (metres, value, tone) =>
  expect(accuracyOf(metres, t)).toEqual({value, ...(tone && {tone})}),
)

it('tells how long ago it was, and how long a trip still waits for its end', () => {
  jest.useFakeTimers({now: 1_000_000_000})
  const ago = (seconds: number) => Date.now() - seconds * 1000
  expect([59_400, 59_500].map(ms => timeAgo(ms, t))).toEqual(['59 giây trước', '1 phút trước'])
  const left = (idleStartTs: number | null) =>
    hintOf({...defaultTripState, status: 'waiting_stop', idleStartTs}, t)?.match(/~(\d+)/)?.[1]
  expect([ago(90), ago(299), ago(301), null].map(left)).toEqual(['4', '1', '1', '1'])
  jest.useRealTimers()
})

it('places what happened where the car was then', () => {
  const point = (seconds: number, spd: number, lat: number): GpsRoutePoint => ({
    lat,
    lng: 106,
    ts: 10 * MINUTE_MS + seconds * 1000,
    spd,
  })
  // Two places at the moment of the stop: the later one counts.
  const route = [point(0, 80, 1), point(4, 0, 2), point(4, 0, 3), point(8, 10, 4)]
  expect(driveEventsOn(route)).toEqual([{kind: 'harsh_brake', at: route[1]?.ts, lat: 3, lng: 106}])
  expect(nearestPoint(route, point(2, 0, 0).ts)).toEqual({lat: 1, lng: 106})
  expect(nearestPoint([], 0)).toBeNull()
})
