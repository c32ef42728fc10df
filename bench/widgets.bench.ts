import type {Browser, Page} from 'playwright-core'
import {launchBrowser, PHONE} from '../e2e/app'
import {type Figure, middle} from './bench'
import {bundleScript} from './bundles'

const ROUNDS = 5
const FRAME_MS = 16

/** How long the shared widgets keep a browser from drawing, while a finger or a key is down. */
export default async function widgets(): Promise<Figure[]> {
  const browser = await launchBrowser()
  const page = await browser.newPage(PHONE)
  await page.addScriptTag({content: await bundleScript('bench/widgetsPage.tsx')})
  const measure = (name: string, act: () => Promise<void>) =>
    longestScript(browser, page, name, act)

  const figures = [
    await measure('dragging over a line of 365 points', () => drag(page)),
    await measure('typing an amount', async () => {
      await page.getByRole('textbox').fill('')
      await page.keyboard.type('1234567890', {delay: FRAME_MS})
    }),
    await measure('opening a picker of 250 entries', async () => {
      await page.getByText('Open').click()
      const entry = page.getByText('Hãng xe 9', {exact: true})
      await entry.click()
      await entry.waitFor({state: 'detached'})
    }),
  ]
  await page.getByRole('button').nth(1).click()
  figures.push(await measure('dragging over 365 bars', () => drag(page)))
  await browser.close()
  return figures
}

async function drag(page: Page): Promise<void> {
  const plot = await page.getByRole('img').first().boundingBox()
  if (!plot) throw new Error('There is no chart to drag over')
  const y = plot.y + plot.height / 2
  await page.mouse.move(plot.x + 8, y)
  await page.mouse.down()
  await page.mouse.move(plot.x + plot.width - 8, y, {steps: 60})
  await page.mouse.up()
}

type TraceEvent = {name: string; dur?: number}

/** Of several rounds the middle one, so that a busy moment of the machine doesn't count. */
async function longestScript(
  browser: Browser,
  page: Page,
  name: string,
  act: () => Promise<void>,
): Promise<Figure> {
  const longest: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    await browser.startTracing(page, {categories: ['devtools.timeline']})
    await act()
    const {traceEvents} = JSON.parse(String(await browser.stopTracing())) as {
      traceEvents: TraceEvent[]
    }
    const scripts = traceEvents.filter(event => event.name === 'FunctionCall')
    longest.push(Math.max(...scripts.map(({dur = 0}) => dur)) / 1000)
  }
  return {name, value: middle(longest), unit: 'ms of script at a time', atMost: FRAME_MS}
}
