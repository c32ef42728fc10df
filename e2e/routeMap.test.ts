import type {Browser, Page} from 'playwright-core'
import type {DriveEvent} from '@/components/routeMap/types'
import {eventually, launchBrowser} from './app'

process.env.EXPO_PUBLIC_TILE_PROVIDERS =
  'http://one.test/{z}/{x}/{y}.png http://two.test/{z}/{x}/{y}.png'
const {buildHtml, buildDayHtml} =
  require('@/components/routeMap/pages') as typeof import('@/components/routeMap/pages')

type RoutePage = Parameters<typeof buildHtml>[1]
type Message = {type: string; fraction: number; totalMs: number; kind?: string}

declare global {
  interface Window {
    said: Message[]
    /** Set if a script in a text got to run. */
    broken?: boolean
  }
}

const texts = {
  theme: 'dark' as const,
  loadError: 'No map',
  retry: 'Again',
  speedUnit: 'km/h',
  zoomIn: 'In',
  zoomOut: 'Out',
  follow: 'Follow',
}
const eventLabels = {harsh_brake: 'Brake', harsh_accel: 'Go', sharp_corner: 'Corner'}
/** The route of ten minutes to the east, with a point each minute. */
const minutes = Array.from({length: 11}, (_, minute) => minute)
const route = {
  color: '#2563EB',
  points: minutes.map(minute => ({lat: 21, lng: 105.8 + minute / 100})),
  times: minutes.map(minute => minute * 60_000),
  speeds: minutes.map(minute => 10 * minute),
}
const brake: DriveEvent = {kind: 'harsh_brake', lat: 21, lng: 105.85, at: 300_000}
const usual: RoutePage = {
  route,
  weight: 5,
  live: false,
  enableReplay: true,
  markers: [],
  driveEvents: [brake],
  eventLabels,
}

const APP = 'http://app.test/'
const TILE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

let browser: Browser
beforeAll(async () => {
  browser = await launchBrowser()
})
afterAll(() => browser?.close())

/**
 * Opens the map's page as in a web view, on a clock that only the test moves. No map server can be reached;
 * `isSilent` ones don't even refuse. `servers` lists those that were asked.
 */
async function open(
  html: string,
  {isSilent = false, height = 240} = {},
): Promise<{page: Page; servers: string[]}> {
  const page = await browser.newPage({viewport: {width: 360, height}})
  page.on('pageerror', error => {
    throw error
  })
  const servers: string[] = []
  await page.clock.install({time: 0})
  await page.clock.pauseAt(1000)
  await page.addInitScript(() => {
    window.said = []
    window.ReactNativeWebView = {postMessage: text => window.said.push(JSON.parse(text))}
  })
  await page.route('**/*', route => {
    const {href, hostname} = new URL(route.request().url())
    if (href === APP) return route.fulfill({contentType: 'text/html', body: html})
    if (hostname !== servers.at(-1)) servers.push(hostname)
    return isSilent ? undefined : route.abort()
  })
  await page.goto(APP)
  await page.clock.runFor(2000)
  return {page, servers}
}

const said = (page: Page) => page.evaluate(() => window.said.splice(0))

it('shows texts and data as they are, whatever stands in them', async () => {
  const nasty = `</script></style><script>broken = true</script><img src=x onerror="broken = true">"'`
  const {page} = await open(
    buildHtml(
      {...texts, loadError: nasty, retry: nasty, speedUnit: nasty, follow: nasty, zoomIn: nasty},
      {
        ...usual,
        route: {...route, color: nasty},
        eventLabels: {...eventLabels, harsh_brake: nasty},
      },
    ),
  )
  await page.evaluate(() => window.__replaySeek?.(0.5))
  expect(await page.locator('#replay-hud-unit').textContent()).toBe(nasty)
  expect(await page.locator('#replay-hud-evt').textContent()).toBe(nasty)
  expect(await page.locator('#follow-btn').getAttribute('aria-label')).toBe(nasty)
  expect(await page.evaluate(() => window.broken)).toBeUndefined()
  await page.close()
})

it('turns only the streets dark, and only in the dark theme', async () => {
  const changed = async (theme: 'dark' | 'light') => {
    const {page} = await open(buildHtml({...texts, theme}, usual))
    const panes = await page.evaluate(() =>
      [...document.querySelectorAll('.leaflet-pane')]
        .filter(pane => getComputedStyle(pane).filter !== 'none')
        .map(pane => pane.className),
    )
    await page.close()
    return panes
  }
  expect(await changed('dark')).toEqual([expect.stringContaining('leaflet-tile-pane')])
  expect(await changed('light')).toEqual([])
})

it('replays a trip in 20 seconds, and tells the app how far it is', async () => {
  const {page} = await open(buildHtml(texts, usual))
  expect(await said(page)).toEqual([
    {type: 'replayProgress', fraction: 0, elapsedMs: 0, totalMs: 600_000},
  ])
  await page.evaluate(() => window.__replayPlay?.())
  await page.clock.runFor(5000)
  const quarter = await said(page)
  expect(quarter.at(-1)?.fraction).toBeCloseTo(0.25, 1)
  expect(quarter.length).toBeLessThanOrEqual(50)

  await page.evaluate(() => window.__replaySetSpeed?.(4))
  await page.clock.runFor(4500)
  const rest = await said(page)
  expect(rest.filter(({type}) => type === 'driveEventHit')).toEqual([
    {type: 'driveEventHit', kind: 'harsh_brake'},
  ])
  expect(rest.slice(-2)).toEqual([
    {type: 'replayProgress', fraction: 1, elapsedMs: 600_000, totalMs: 600_000},
    {type: 'replayEnded'},
  ])
  expect(await page.locator('#replay-hud-evt').textContent()).toBe('⚡ 100 km/h')
  // Plays the route again from the start.
  await page.evaluate(() => window.__replayPlay?.())
  await page.clock.runFor(500)
  expect((await said(page)).at(-1)?.fraction).toBeLessThan(0.2)
  await page.close()
})

it('shows the route although a slow phone gives the page its size only now', async () => {
  const grow = `<script>
    document.body.style.height = '240px'
    dispatchEvent(new Event('resize'))
  </script>`
  const html = buildHtml(texts, usual).replace('</body>', () => `${grow}</body>`)
  const {page} = await open(html, {height: 1})
  const car = await page.locator('#car-rot').boundingBox()
  expect(car?.x).toBeGreaterThan(0)
  expect(car?.x).toBeLessThan(100)
  await page.close()
})

it('goes from server to server until a piece of the map comes', async () => {
  const {page, servers} = await open(
    buildDayHtml(texts, {routes: [route], weight: 5, enableReplay: false}),
  )
  const notice = page.getByText('No map')
  expect(await notice.isVisible()).toBe(false)
  await eventually(async () => {
    await page.clock.runFor(1000)
    return notice.isVisible()
  })
  for (let change = 1; change <= 5; change++) {
    await page.clock.runFor(5000)
    await eventually(async () => servers.length > change)
  }
  await page.clock.runFor(20_000)
  expect(servers).toEqual(['one.test', 'two.test', 'one.test', 'two.test', 'one.test', 'two.test'])

  await page.route('http://one.test/**', route =>
    route.fulfill({contentType: 'image/png', body: TILE}),
  )
  await page.getByRole('button', {name: 'Again'}).click()
  await notice.waitFor({state: 'hidden'})
  await page.close()
})

it('has loaded although no server answers, and says what is missing', async () => {
  const {page, servers} = await open(buildHtml(texts, usual), {isSilent: true})
  expect(await said(page)).toHaveLength(1)
  await page.clock.runFor(9000)
  expect(await page.getByText('No map').isVisible()).toBe(true)
  await page.clock.runFor(5000)
  await eventually(async () => servers.length > 1)
  await page.close()
})
