import type {Page} from 'playwright-core'
import {buildDayHtml} from '@/components/routeMap/pages'
import {launchBrowser, PHONE} from '../e2e/app'
import {bestOfThree, type Figure} from './bench'

const TRIPS = 10
/** The most points that the recorder keeps of one trip. */
const POINTS = 500
const SECONDS = 4

/** Whether the map of a long day of trips opens at once, and replays them smoothly. */
export default async function routeMap(): Promise<Figure[]> {
  const browser = await launchBrowser()
  try {
    const blank = await browser.newPage(PHONE)
    const page = await browser.newPage(PHONE)
    await page.route('**/tiles/**', route =>
      route.fulfill({contentType: 'image/svg+xml', body: TILE}),
    )
    const drawn = await bestOfThree(async () => ({ms: await openDay(page)}))
    const rounds = await bestOfThree(async () => {
      await blank.bringToFront()
      const possible = await blank.evaluate(countFrames, SECONDS)
      await page.bringToFront()
      await page.evaluate(() => {
        window[0]?.__replaySeek?.(0)
        window[0]?.__replayPlay?.()
      })
      return {missing: 1 - (await page.evaluate(countFrames, SECONDS)) / possible}
    })
    return [
      {
        name: `a day of ${TRIPS * POINTS} points drawn`,
        value: drawn('ms'),
        unit: 'ms',
        atMost: 1000,
      },
      {
        name: 'frames while it is replayed',
        value: 1 - rounds('missing'),
        unit: 'of an empty page’s',
        atLeast: 0.95,
      },
    ]
  } finally {
    await browser.close()
  }
}

/** How long the map of the whole day takes to be painted. */
async function openDay(page: Page): Promise<number> {
  const start = performance.now()
  const html = buildDayHtml(texts, {routes: day(), weight: 5, enableReplay: true})
  const writing = performance.now() - start
  return writing + (await page.evaluate(show, html))
}

/** Runs in the page. Shows the map in a frame, as the app does in a browser. */
async function show(html: string): Promise<number> {
  const start = performance.now()
  document.querySelector('iframe')?.remove()
  const frame = document.createElement('iframe')
  frame.srcdoc = html.replace(
    '<head>',
    "<head><base href='http://map.test'><script>ReactNativeWebView = {postMessage: text => parent.postMessage(text)}</script>",
  )
  frame.style.cssText = 'position: fixed; inset: 0; width: 100%; height: 100%; border: 0'
  document.body.append(frame)
  // The map posts its first message when it has drawn everything.
  await new Promise(resolve => addEventListener('message', resolve, {once: true}))
  await new Promise(requestAnimationFrame)
  await new Promise(resolve => setTimeout(resolve))
  return performance.now() - start
}

/** Runs in the page. */
async function countFrames(seconds: number): Promise<number> {
  const end = performance.now() + 1000 * seconds
  let frames = 0
  while (performance.now() < end) {
    await new Promise(requestAnimationFrame)
    frames++
  }
  return frames
}

const TILE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><path d="M0 60H256M90 0V256" stroke="#fff"/></svg>'

const texts = {
  theme: 'dark' as const,
  loadError: '',
  retry: '',
  speedUnit: '',
  zoomIn: '',
  zoomOut: '',
  follow: '',
}

/** Winding roads, a point every five seconds. */
const day = () =>
  Array.from({length: TRIPS}, (_, trip) => {
    const steps = Array.from({length: POINTS}, (_, step) => step)
    return {
      color: '#06b6d4',
      points: steps.map(step => ({
        lat: 21 + trip / 100 + Math.sin(step / 9) / 200,
        lng: 105.8 + step / 2000,
      })),
      times: steps.map(step => 1e8 * trip + 5000 * step),
      speeds: steps.map(step => 40 + 30 * Math.sin(step / 9)),
    }
  })
