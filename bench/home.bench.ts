import type {Browser, Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import {bestOfThree, type Figure, middle} from './bench'
import {bundleApp} from './bundles'
import {BUTTON, firstPaintOf} from './firstPaint'

const ROUNDS = 9
const SLOWER = 4
const ODOMETER = /\d km/

/** The screen that every start ends on: how soon it says something, and how it scrolls. */
export default async function home(): Promise<Figure[]> {
  const {folder: web} = bundleApp('web', '.cache/web')
  const backend = await startBackend({data: ':memory:', port: 0, web})
  const browser = await launchBrowser()
  try {
    const url = `${backend.url}/`
    const page = await openHome(browser, url)
    const [homeMs, newcomerMs] = await firstPaints(browser, page, url)
    return [
      {
        name: 'first figure',
        value: homeMs / newcomerMs,
        unit: 'times a newcomer’s first screen',
        atMost: 1.3,
      },
      {
        name: `mean frame while scrolling, ${SLOWER} times slower`,
        value: await scrolling(page),
        unit: 'times an empty page',
        atMost: 1.1,
      },
    ]
  } finally {
    await browser.close()
    await backend.close()
  }
}

async function openHome(browser: Browser, url: string): Promise<Page> {
  const page = await (await browser.newContext(PHONE)).newPage()
  await page.goto(url)
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByText(ODOMETER).first().waitFor()
  // What it has loaded is kept for the next start a second later.
  await page.waitForTimeout(2000)
  return page
}

/** The middle times of the next starts and of a newcomer's, in turns. */
async function firstPaints(browser: Browser, known: Page, url: string): Promise<[number, number]> {
  const home: number[] = []
  const newcomer: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const again = await known.context().newPage()
    home.push(await firstPaintOf(ODOMETER, again, url))
    await again.close()
    const context = await browser.newContext(PHONE)
    newcomer.push(await firstPaintOf(BUTTON, await context.newPage(), url))
    await context.close()
  }
  return [middle(home), middle(newcomer)]
}

async function scrolling(page: Page): Promise<number> {
  const empty = await page.context().newPage()
  for (const one of [page, empty]) {
    const devtools = await page.context().newCDPSession(one)
    await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWER})
  }
  await empty.setContent('<div style="height: 100vh; overflow: auto"><p style="height: 9999px">')
  // Under a resting mouse every card would hear that it is pointed at, which no finger does.
  await page.mouse.move(1, 1)
  const best = await bestOfThree(async () => {
    await page.bringToFront()
    const home = await page.evaluate(meanFrame)
    await empty.bringToFront()
    return {home, empty: await empty.evaluate(meanFrame)}
  })
  return best('home') / best('empty')
}

/** Runs in the page: up and down again for two seconds. */
async function meanFrame(): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame)
  const boxes = [...document.querySelectorAll('div')]
  const rest = (box: Element) => box.scrollHeight - box.clientHeight
  const list = boxes.reduce((one, other) => (rest(other) > rest(one) ? other : one))
  const way = Math.min(rest(list), 600)
  const start = await frame()
  let now = start
  for (let count = 0; count < 120; count++) {
    list.scrollTop = way * Math.abs(Math.sin(count / 20))
    now = await frame()
  }
  return (now - start) / 120
}
