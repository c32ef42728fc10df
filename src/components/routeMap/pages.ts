import {TILE_PROVIDERS} from '@/api/client/addresses'
import {escapeXml} from '@/data/escapeXml'
import type {Place} from '@/services/gps/geometry'
import type {ThemeMode} from '@/stores/theme'
import {script, styles} from './pageCode'
import type {DriveEvent, DriveEventKind, PageData, Route} from './types'

/** What every page takes over from the app around it. */
export type Surroundings = {
  theme: ThemeMode
  loadError: string
  retry: string
  speedUnit: string
  zoomIn: string
  zoomOut: string
  follow: string
}

type RoutePage = {
  route: Route
  weight: number
  live: boolean
  enableReplay: boolean
  markers: readonly Place[]
  driveEvents: readonly DriveEvent[]
  eventLabels: Record<DriveEventKind, string>
}

/** The page of one route. */
export const buildHtml = (app: Surroundings, page: RoutePage): string =>
  writePage(app, {
    isDay: false,
    isLive: page.live,
    routes: [page.route],
    weight: page.weight,
    withReplay: page.enableReplay,
    markers: page.markers,
    events: page.driveEvents.map(event => ({...event, label: page.eventLabels[event.kind]})),
  })

/** The page of a day's trips. */
export const buildDayHtml = (
  app: Surroundings,
  {weight, enableReplay, ...day}: {routes: readonly Route[]; weight: number; enableReplay: boolean},
): string =>
  writePage(app, {
    isDay: true,
    isLive: false,
    routes: day.routes.filter(({points}) => points.length > 1),
    weight,
    withReplay: enableReplay,
    markers: [],
    events: [],
  })

function writePage(app: Surroundings, page: Omit<PageData, 'tileProviders' | 'labels'>): string {
  const {theme, loadError, retry, speedUnit, zoomIn, zoomOut, follow} = app
  const data: PageData = {
    ...page,
    tileProviders: TILE_PROVIDERS,
    labels: {loadError, zoomIn, zoomOut},
  }
  return `<!doctype html>
<html data-theme="${theme}">
<head>
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
  <style>${styles}</style>
</head>
<body>
  <div id="map"></div>
  <div id="tile-error" role="alert" hidden>
    ${escapeXml(loadError)}<br>
    <button id="tile-retry-btn">${escapeXml(retry)}</button>
  </div>
  <div id="replay-hud" hidden>
    <span id="replay-hud-spd">0</span> <span id="replay-hud-unit">${escapeXml(speedUnit)}</span>
    <div id="replay-hud-evt"></div>
  </div>
  <button id="follow-btn" aria-label="${escapeXml(follow)}" aria-pressed="false" hidden>
    <svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2">
      <circle cx="12" cy="12" r="5"/><path d="M12 1v5M12 18v5M1 12h5M18 12h5"/>
    </svg>
  </button>
  <script>window.routeMap = ${literal(data)}</script>
  <script>${script}</script>
</body>
</html>`
}

/** As JSON that can't end the script around it. */
const literal = (data: PageData): string => JSON.stringify(data).replaceAll('<', '\\u003c')
