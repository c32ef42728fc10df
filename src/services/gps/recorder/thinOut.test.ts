import type {GpsRoutePoint} from '@/api/trips'
import {certainOf} from '@/data/drives'
import {detectSharpCorners} from '@/services/drivingScore/corneringDetector'
import {nightDrivingRatio} from '@/services/drivingScore/drivingScore'
import {drivingOn} from '@/services/drivingScore/tripScore'
import {MAX_ROUTE_POINTS, thinOut} from './thinOut'

const START = new Date(2026, 2, 2, 23, 30).getTime()

const FIXES_AN_HOUR = 720
const FIXES_A_BLOCK = 17
const STRIDE = 0.00056

/** Fast round blocks of a kilometre, at 45 km/h. */
function routeOf(hours: number): GpsRoutePoint[] {
  const here = {lat: 10, lng: 106}
  return Array.from({length: hours * FIXES_AN_HOUR}, (_, index) => {
    const direction = (Math.floor(index / FIXES_A_BLOCK) * Math.PI) / 2
    here.lat += Math.cos(direction) * STRIDE
    here.lng += Math.sin(direction) * STRIDE
    return {...here, ts: START + index * 5000, spd: 45}
  })
}

/** As the recorder does it: a few points at a time. */
function recorded(route: readonly GpsRoutePoint[]): readonly GpsRoutePoint[] {
  let kept: readonly GpsRoutePoint[] = []
  for (let from = 0; from < route.length; from += 40)
    kept = thinOut([...kept, ...route.slice(from, from + 40)])
  return kept
}

const corners = (route: readonly GpsRoutePoint[]) => detectSharpCorners(route).map(({at}) => at)

it('leaves a short route as it is', () => {
  const route = routeOf(0.5)
  expect(recorded(route)).toEqual(route)
})

it('still shows every corner and the night after two hours in town', () => {
  const route = routeOf(2)
  const kept = recorded(route)
  expect(corners(route).length).toBeGreaterThan(80)
  expect(corners(kept)).toEqual(corners(route))
  expect(nightDrivingRatio(kept)).toBeCloseTo(nightDrivingRatio(route), 1)
  expect(kept.length).toBeLessThanOrEqual(MAX_ROUTE_POINTS)
  expect([kept[0], kept.at(-1)]).toEqual([route[0], route.at(-1)])
})

it('still shows all harsh braking and speeding up after three hours on the road', () => {
  const speeds = [...Array(60).fill(90), 10, ...Array(59).fill(10), 70]
  const route = routeOf(3).map((point, index) => ({...point, spd: speeds[index % speeds.length]}))
  const {events} = drivingOn(route) ?? {}
  expect(events?.length).toBeGreaterThan(30)
  expect(drivingOn(recorded(route))?.events).toEqual(events)
})

it('keeps some of everything after six hours', () => {
  const route = routeOf(6)
  const kept = recorded(route)
  expect(kept.length).toBeLessThanOrEqual(MAX_ROUTE_POINTS)
  expect(corners(kept).length).toBeGreaterThan(corners(route).length / 3)
  const gaps = kept.slice(1).map(({ts}, index) => ts - (kept[index]?.ts ?? ts))
  expect(Math.max(...gaps)).toBeLessThan(10 * 60_000)
})

it('still knows after six hours where the car came out of one garage and into another', () => {
  const route = routeOf(6).map((point, index, {length}) =>
    index < 5 || index >= length - 5 ? {...point, vague: true as const} : point,
  )
  const certain = certainOf(thinOut(route))
  expect([certain[0], certain.at(-1)]).toEqual([route[5], route.at(-6)])
})
