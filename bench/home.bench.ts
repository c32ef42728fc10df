import type {Browser, Page} from 'playwright-core'
import {PHONE, signIn} from '../e2e/app'
import {middle} from './bench'
import {inBuiltApp} from './builtApp'
import {BUTTON, firstPaintOf} from './firstPaint'
import {addRecords, copyTrips, RECORDS} from './longLog'
import {longestTask} from './work'

const ROUNDS = 9
const ODOMETER = /\d km/

/** The screen that every start ends on, with years of log: how soon it says something, and how it scrolls. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    backend.store.run('update vehicles set is_default = 0')
    const vehicle = addRecords(backend.store, {is_default: 1})
    copyTrips(backend.store, vehicle, RECORDS)
    const url = `${backend.url}/`
    const page = await openHome(browser, url)
    // Out of the way: cards that scroll under a resting mouse handle hover events, which a finger never causes.
    await page.mouse.move(1, 1)
    const [homeMs, newcomerMs] = await firstPaints(browser, page, url)
    return [
      {
        name: 'first figure',
        value: homeMs / newcomerMs,
        unit: 'times a newcomer’s first screen',
        atMost: 1.3,
      },
      {
        name: 'scrolling',
        value: await longestTask(page, {act: () => page.evaluate(scrollUpAndDown)}),
        unit: 'ms at a time',
        atMost: 16,
      },
    ]
  })

async function openHome(browser: Browser, url: string): Promise<Page> {
  const page = await (await browser.newContext(PHONE)).newPage()
  await page.goto(url)
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByText(ODOMETER).first().waitFor()
  await page.waitForTimeout(1000)
  // The app stores what it has loaded when it is left, and shows it at the next start.
  await page.evaluate(() => window.simulatedPhone?.app.setState('background'))
  await page.evaluate(() => window.simulatedPhone?.app.setState('active'))
  return page
}

/** The median times to Home for a known phone and to the first screen for a new one, measured in turns. */
async function firstPaints(browser: Browser, known: Page, url: string): Promise<[number, number]> {
  const home: number[] = []
  const newcomer: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const again = await slowed(await known.context().newPage())
    home.push(await firstPaintOf(ODOMETER, again, url))
    await again.close()
    const context = await browser.newContext(PHONE)
    newcomer.push(await firstPaintOf(BUTTON, await slowed(await context.newPage()), url))
    await context.close()
  }
  return [middle(home), middle(newcomer)]
}

/** As on a cheap phone. */
async function slowed(page: Page): Promise<Page> {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', {rate: 4})
  return page
}

/** Runs in the page, for two seconds. */
async function scrollUpAndDown(): Promise<void> {
  const boxes = [...document.querySelectorAll('div')]
  const rest = (box: Element) => box.scrollHeight - box.clientHeight
  const list = boxes.reduce((one, other) => (rest(other) > rest(one) ? other : one))
  const way = Math.min(rest(list), 600)
  for (let count = 0; count < 120; count++) {
    list.scrollTop = way * Math.abs(Math.sin(count / 20))
    await new Promise(requestAnimationFrame)
  }
}
