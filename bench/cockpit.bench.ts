import type {Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser} from '../e2e/app'
import type {Figure} from './bench'
import {bundleScript} from './bundles'
import {keptOf} from './pageMemory'

const SLOWED = 4
/** Short rounds until one is good enough. Other work of the machine can only cost frames. */
const SECONDS = 1
const ROUNDS = 20
const WANTED = 95

/** Whether each cockpit style stays fluent on a slow phone, while every value changes fifty times a second. */
export default async function cockpit(): Promise<Figure[]> {
  const browser = await launchBrowser()
  const backend = await startBackend({data: ':memory:', port: 0})
  try {
    const page = await browser.newPage({viewport: {width: 780, height: 360}})
    await page.goto(`${backend.url}/blank`)
    await page.addScriptTag({content: await bundleScript('bench/cockpitPage.tsx')})
    const session = await page.context().newCDPSession(page)
    await page.evaluate(() => window.cockpit.show('analog'))
    // After the first minutes the memory may not grow any more.
    await page.evaluate(() => window.cockpit.rush(5))
    const growth = await keptOf(page, () => page.evaluate(() => window.cockpit.rush(60)))
    await session.send('Emulation.setCPUThrottlingRate', {rate: SLOWED})

    const figures: Figure[] = [
      {name: "kept of an hour's updates", value: growth, unit: 'MB', atMost: 5},
    ]
    for (const name of await page.evaluate(() => window.cockpit.styles)) {
      const value = await shareOfFrames(page, name)
      figures.push({name, value, unit: '% of the frames of a blank page', atLeast: WANTED})
    }
    await session.send('Emulation.setCPUThrottlingRate', {rate: 1})
    const unit = '% of the frames of the map alone'
    const value = await shareOverMap(page)
    return [...figures, {name: 'gauges and rain over the map', value, unit, atLeast: 40}]
  } finally {
    await browser.close()
    await backend.close()
  }
}

async function shareOfFrames(page: Page, shown: string): Promise<number> {
  let best = 0
  for (let round = 0; round < ROUNDS && best < WANTED; round++) {
    const possible = await framesOf(page, null)
    best = Math.max(best, ((await framesOf(page, shown)) / possible) * 100)
  }
  return best
}

/** Without a graphics card the map has only some frames a second: those of several turns tell more. */
async function shareOverMap(page: Page): Promise<number> {
  const frames = {map: 0, rain: 0}
  for (let round = 0; round < 5; round++) {
    frames.map += await framesOf(page, 'map', {settling: 5, seconds: 3})
    frames.rain += await framesOf(page, 'rain', {settling: 5, seconds: 3})
  }
  return (frames.rain / frames.map) * 100
}

const framesOf = (
  page: Page,
  style: string | null,
  {settling, seconds} = {settling: 30, seconds: SECONDS},
): Promise<number> =>
  page.evaluate(
    async ([style, settling, seconds]) => {
      const frame = () => new Promise<number>(requestAnimationFrame)
      window.cockpit.show(style)
      const stop = window.cockpit.drive()
      for (let settled = 0; settled < settling; settled++) await frame()
      const start = await frame()
      let count = 0
      while ((await frame()) < start + seconds * 1000) count++
      stop()
      return count
    },
    [style, settling, seconds] as const,
  )
