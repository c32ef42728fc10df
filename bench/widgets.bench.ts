import type {Page} from 'playwright-core'
import {launchBrowser, PHONE} from '../e2e/app'
import type {Figure} from './bench'
import {bundleScript} from './bundles'
import {LONGEST_TASK_MS, longestTask} from './work'

const FRAME_MS = 16

/** How long the shared widgets keep a browser from drawing, while a finger or a key is down. */
export default async function widgets(): Promise<Figure[]> {
  const browser = await launchBrowser()
  const page = await browser.newPage(PHONE)
  await page.addScriptTag({content: await bundleScript('bench/widgetsPage.tsx')})
  const measure = async (
    name: string,
    act: () => Promise<void>,
    atMost = FRAME_MS,
  ): Promise<Figure> => ({
    name,
    value: await longestTask(page, {act}),
    unit: 'ms at a time',
    atMost,
  })

  const figures = [
    await measure('dragging over a line of 365 points', () => drag(page)),
    await measure('typing an amount', async () => {
      await page.getByRole('textbox').fill('')
      await page.keyboard.type('1234567890', {delay: FRAME_MS})
    }),
    await measure('opening a picker of 250 entries', () => pick(page), LONGEST_TASK_MS),
  ]
  await page.getByRole('button').nth(1).click()
  figures.push(await measure('dragging over 365 bars', () => drag(page)))
  await browser.close()
  return figures
}

async function pick(page: Page): Promise<void> {
  await page.getByText('Open').click()
  const entry = page.getByText('Hãng xe 9', {exact: true})
  await entry.click()
  await entry.waitFor({state: 'detached'})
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
