import {type CircleMarker, divIcon, type Map as LeafletMap, marker, polyline} from 'leaflet'
import {bearingDeg, haversineKm, type Place} from '@/services/gps/geometry'
import {type PageData, REPLAY_BASE_MS, type TimedRoute} from '../types'
import {CAR_ICON_HTML, CAR_ICON_SIZE} from './car'
import {addFollowing} from './following'
import {createHud} from './hud'
import {createMoments} from './moments'
import {element, hasLessMotion, tellApp} from './screen'
import {createTimeline, type Stand} from './timeline'

/** A shorter stretch is mostly the scatter of a standing phone, and would spin the car. */
const MIN_BEARING_SEGMENT_KM = 0.008
const TRAIL_PIECES = 5
const REPORT_MS = 100
/** For those who want less motion the car steps along instead of gliding. */
const CALM_STEP_MS = 1000
/** In the replay of a day, even the shortest trip counts as this long, or it would pass unseen. */
const SHORTEST_TRIP_MS = 1000

declare global {
  interface Window {
    __replayPlay?(): void
    __replayPause?(): void
    __replaySeek?(fraction: number): void
    __replaySetSpeed?(speed: number): void
  }
}

/** Drives a car along the routes, one after the other, as the app tells it to. */
export function addReplay(map: LeafletMap, routes: readonly TimedRoute[], data: PageData) {
  const timeline = createTimeline(routes, data.isDay ? SHORTEST_TRIP_MS : 0)
  const car = addCar(map, timeline.standAt(0))
  const trail = addTrail(map, data.weight)
  const following = addFollowing(map, () => car.getLatLng())
  const hud = createHud()
  let moments: ReturnType<typeof createMoments>

  let fraction = 0
  let speed = 1
  let pendingFrame: number | undefined
  let lastFrame: number | undefined
  let lastReport = 0
  let route: TimedRoute | undefined

  function place(next: number, reportsNow: boolean): void {
    fraction = Math.min(1, Math.max(0, next))
    const stand = timeline.standAt(fraction)
    if (stand.route !== route) hud.forgetSpeed()
    route = stand.route
    car.setLatLng(stand)
    turn(stand)
    trail.draw(stand)
    following.move()
    hud.showSpeed(stand)
    hud.showLabel(moments.pass(stand.time))
    if (reportsNow || performance.now() - lastReport > REPORT_MS) report()
  }

  function report(): void {
    lastReport = performance.now()
    const {totalMs} = timeline
    tellApp({type: 'replayProgress', fraction, elapsedMs: fraction * totalMs, totalMs})
  }

  function frame(now: number): void {
    lastFrame ??= now
    const passed = now - lastFrame
    pendingFrame = requestAnimationFrame(frame)
    if (hasLessMotion() && passed < CALM_STEP_MS) return
    lastFrame = now
    const next = fraction + (passed * speed) / REPLAY_BASE_MS
    place(next, next >= 1)
    if (next < 1) return
    pause()
    tellApp({type: 'replayEnded'})
  }

  function pause(): void {
    if (pendingFrame !== undefined) cancelAnimationFrame(pendingFrame)
    pendingFrame = undefined
  }

  function play(): void {
    if (pendingFrame !== undefined) return
    if (fraction >= 1) fraction = 0
    lastFrame = undefined
    pendingFrame = requestAnimationFrame(frame)
  }

  window.__replayPlay = play
  window.__replayPause = pause
  window.__replaySeek = to => {
    lastFrame = undefined
    hud.forgetSpeed()
    place(to, true)
  }
  window.__replaySetSpeed = next => {
    speed = next
  }

  return {
    /** Needs the markers of the events, which lie above the trail. */
    begin(markers: CircleMarker[]): void {
      moments = createMoments(routes, data, markers)
      place(0, true)
    },
  }
}

function addCar(map: LeafletMap, start: Place) {
  const icon = divIcon({
    html: CAR_ICON_HTML,
    className: '',
    iconSize: [CAR_ICON_SIZE, CAR_ICON_SIZE],
  })
  return marker(start, {icon, interactive: false, keyboard: false, zIndexOffset: 1000}).addTo(map)
}

function turn({route: {points}, index}: Stand): void {
  const [from, to] = points.slice(index, index + 2) as [Place, Place]
  if (haversineKm(from, to) < MIN_BEARING_SEGMENT_KM) return
  element('car-rot').style.transform = `rotate(${bearingDeg(from, to)}deg)`
}

/** The last stretches behind the car, the newest the strongest. */
function addTrail(map: LeafletMap, weight: number) {
  const pieces = Array.from({length: TRAIL_PIECES}, (_, piece) =>
    polyline([], {
      color: '#7dd3fc',
      weight: Math.max(3, weight - 1),
      opacity: 0.06 + (0.5 * (piece + 1)) / TRAIL_PIECES,
      interactive: false,
    }).addTo(map),
  )
  return {
    draw(stand: Stand): void {
      const {route, index} = stand
      const way = [...route.points.slice(Math.max(0, index + 1 - TRAIL_PIECES), index + 1), stand]
      const missing = TRAIL_PIECES + 1 - way.length
      pieces.forEach((piece, number) => {
        piece.setLatLngs(number < missing ? [] : way.slice(number - missing, number - missing + 2))
      })
    },
  }
}
