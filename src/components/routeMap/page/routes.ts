import {
  type CircleMarkerOptions,
  circleMarker,
  type FeatureGroup,
  featureGroup,
  type Map as LeafletMap,
  polyline,
} from 'leaflet'
import type {Place} from '@/services/gps/geometry'
import {hasSpeeds, isTimed, type PageData, type Route} from '../types'
import {hasLessMotion, hueOf, topOf} from './screen'

const HANOI = {lat: 21.0278, lng: 105.8342}
const AROUND_A_PLACE = 16

declare global {
  interface Window {
    /** The whole route of a live trip, whenever it has grown. */
    __setPoints?(points: Place[]): void
  }
}

/** Draws the routes; `show` brings them into view. */
export function addRoutes(map: LeafletMap, data: PageData): {show(): void} {
  const {isDay, isLive, routes, weight, withReplay} = data
  // The routes stay below the markers, also when they are drawn anew.
  map.createPane('routes').style.zIndex = '390'
  const drawn = featureGroup().addTo(map)

  function draw(): void {
    drawn.clearLayers()
    for (const route of routes) {
      if (route.points.length < 2) drawPlace(drawn, route)
      else if (isDay) drawTripOfDay(drawn, route, weight)
      else drawTrip(drawn, route, weight, withReplay && isTimed(route) && hasSpeeds(route))
    }
  }

  function show(): void {
    const [first] = routes
    const last = first?.points[first.points.length - 1]
    if (!last) map.setView(HANOI, 13)
    else if (isLive || first.points.length < 2) map.setView(last, AROUND_A_PLACE, {animate: false})
    else map.fitBounds(drawn.getBounds(), {padding: [30, 30], animate: false})
  }

  function setPoints(points: Place[]): void {
    const [route] = routes
    const before = route?.points[route.points.length - 1]
    const last = points[points.length - 1]
    if (!route || !last) return
    route.points = points
    draw()
    if (!before) show()
    // Whoever has moved the map away from the vehicle is looking at something else.
    else if (map.getBounds().contains(before)) map.panTo(last, {animate: !hasLessMotion()})
  }

  draw()
  if (isLive) window.__setPoints = setPoints
  return {show}
}

function drawPlace(drawn: FeatureGroup, {points: [place], color}: Route): void {
  if (place) dot(drawn, place, {radius: 8, color, fillColor: color})
}

function drawTrip(drawn: FeatureGroup, route: Route, weight: number, bySpeed: boolean): void {
  const {points, color} = route
  line(drawn, points, {color, weight, opacity: bySpeed ? 0.22 : 0.85})
  dot(drawn, points[0], {radius: 7, color: '#22c55e', fillColor: '#22c55e'})
  dot(drawn, points[points.length - 1], {radius: 7, color: '#ef4444', fillColor: '#ef4444'})
  if (bySpeed) drawSpeeds(drawn, route, weight)
}

function drawSpeeds(drawn: FeatureGroup, {points, speeds = []}: Route, weight: number): void {
  const top = topOf(speeds)
  for (let end = 1; end < points.length; end++) {
    const speed = ((speeds[end - 1] ?? 0) + (speeds[end] ?? 0)) / 2
    const color = `hsl(${hueOf(speed, top)}, 75%, 48%)`
    line(drawn, points.slice(end - 1, end + 1), {color, weight, opacity: 0.9})
  }
}

function drawTripOfDay(drawn: FeatureGroup, {points, color}: Route, weight: number): void {
  line(drawn, points, {color, weight, opacity: 0.85})
  dot(drawn, points[0], {radius: 6, weight: 2, color: '#ffffff', fillColor: color})
  dot(drawn, points[points.length - 1], {radius: 6, weight: 2, color, fillColor: '#ffffff'})
}

const common = {pane: 'routes', interactive: false}

const line = (
  drawn: FeatureGroup,
  points: readonly Place[],
  look: {color: string; weight: number; opacity: number},
) => drawn.addLayer(polyline([...points], {...common, ...look}))

const dot = (drawn: FeatureGroup, place: Place | undefined, look: CircleMarkerOptions) =>
  place && drawn.addLayer(circleMarker(place, {...common, fillOpacity: 1, ...look}))
