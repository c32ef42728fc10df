import './page.css'
import {circleMarker, control, map as createMap, type Map as LeafletMap} from 'leaflet'
import {DRIVE_EVENT_COLORS, isTimed, type PageData} from '../types'
import {EVENT_RADIUS} from './moments'
import {addReplay} from './replay'
import {addRoutes} from './routes'
import {element, hasLessMotion} from './screen'
import {addTiles} from './tiles'

declare global {
  interface Window {
    routeMap: PageData
  }
}

const data = window.routeMap

/** Before the phone has given the page its size, the map would measure itself wrongly. */
const MS_TO_SETTLE = [300, 1000]

/** A taller map has the screen to itself. */
const TALLEST_IN_LIST = 300

/** A wheel on its way down a list passes over the map, until somebody has clicked there. */
function shareWheel(map: LeafletMap): void {
  const isOurs = innerHeight > TALLEST_IN_LIST || document.activeElement === map.getContainer()
  map.scrollWheelZoom[isOurs ? 'enable' : 'disable']()
}

function start(): void {
  const map = createMap('map', {
    zoomControl: false,
    // The replay would have a browser lay out and paint long lines anew with every frame.
    preferCanvas: true,
    // Else a page that has no size yet would zoom in for ever.
    maxZoom: 19,
    zoomAnimation: !hasLessMotion(),
    // Its tiles would be layers of their own, put together anew with every frame.
    fadeAnimation: false,
  })
  map.on('focus blur resize', () => shareWheel(map))
  shareWheel(map)
  map.attributionControl.setPrefix(false)
  const {zoomIn, zoomOut} = data.labels
  control.zoom({zoomInTitle: zoomIn, zoomOutTitle: zoomOut}).addTo(map)
  const tiles = addTiles(map, data.tileProviders)
  const routes = addRoutes(map, data)
  routes.show()

  let size: string | undefined
  function refit(): void {
    map.invalidateSize({animate: false})
    const measured = String(map.getSize())
    if (measured === size) return
    size = measured
    tiles.redraw()
    routes.show()
  }
  requestAnimationFrame(refit)
  for (const ms of MS_TO_SETTLE) setTimeout(refit, ms)
  addEventListener('resize', refit)

  const dot = {color: '#ffffff', weight: 2, fillOpacity: 1}
  const timed = data.withReplay ? data.routes.filter(isTimed) : []
  const replay = timed.length ? addReplay(map, timed, data) : undefined
  for (const place of data.markers)
    circleMarker(place, {...dot, radius: 8, fillColor: '#f59e0b'}).addTo(map)
  const events = data.events.map(event =>
    circleMarker(event, {
      ...dot,
      radius: EVENT_RADIUS,
      fillColor: DRIVE_EVENT_COLORS[event.kind],
    }).addTo(map),
  )
  replay?.begin(events)
}

try {
  start()
} catch (error) {
  console.error(error)
  element('map').className = 'failed'
  element('map').textContent = data.labels.loadError
}
