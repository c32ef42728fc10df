import type {CircleMarker} from 'leaflet'
import {DRIVE_EVENT_COLORS, hasSpeeds, type PageData, type TimedRoute} from '../types'
import type {Label} from './hud'
import {element, hasLessMotion, tellApp} from './screen'

const WINDOW_MS = 1500
/** Of an event's marker, in pixels. */
export const EVENT_RADIUS = 7
const GLOW_MS = 900
const PULSE_MS = 450

type Moment = {at: number; label: Label; onReach(): void; isInside: boolean}

/** What the car passes on a trip: its top speed and the events. */
export function createMoments(
  [trip]: readonly TimedRoute[],
  {isDay, events}: PageData,
  markers: readonly CircleMarker[],
) {
  const moments: Moment[] = events.map(({at, kind, label}, index) => ({
    at,
    label: {text: label, color: DRIVE_EVENT_COLORS[kind]},
    isInside: false,
    onReach() {
      pulse(markers[index])
      tellApp({type: 'driveEventHit', kind})
    },
  }))
  const top = isDay ? undefined : topSpeedOf(trip)
  if (top) moments.unshift(top)

  return {
    /** The label of the first event that is near. */
    pass(time: number): Label | undefined {
      let label: Label | undefined
      for (const moment of moments) {
        const isInside = Math.abs(time - moment.at) <= WINDOW_MS
        if (isInside && !moment.isInside) moment.onReach()
        moment.isInside = isInside
        if (isInside) label ??= moment.label
      }
      return label
    },
  }
}

function topSpeedOf(trip: TimedRoute | undefined): Moment | undefined {
  if (!trip?.speeds || !hasSpeeds(trip)) return undefined
  const speed = Math.max(...trip.speeds)
  return {
    at: trip.times[trip.speeds.indexOf(speed)] ?? 0,
    label: {text: `⚡ ${Math.round(speed)} km/h`, color: '#fbbf24'},
    isInside: false,
    onReach() {
      const {classList} = element('car-rot')
      classList.add('glowing')
      setTimeout(() => classList.remove('glowing'), GLOW_MS)
    },
  }
}

function pulse(marker: CircleMarker | undefined): void {
  if (!marker || hasLessMotion()) return
  marker.setStyle({fillOpacity: 0.45}).setRadius(1.8 * EVENT_RADIUS)
  setTimeout(() => marker.setStyle({fillOpacity: 1}).setRadius(EVENT_RADIUS), PULSE_MS)
}
