import type {Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import {type Figure, middle} from './bench'
import {bundleApp} from './bundles'

const ROUNDS = 9

/** How long after a tap the next milestone is read, once the schedule has been loaded. */
export default async function schedule(): Promise<Figure[]> {
  const {folder: web} = bundleApp('web', '.cache/web')
  const backend = await startBackend({data: ':memory:', port: 0, web})
  const browser = await launchBrowser()
  try {
    const page = await browser.newPage(PHONE)
    await page.goto(`${backend.url}/`)
    await page.getByText('Bỏ qua').click()
    await signIn(page)
    await page.getByRole('tab', {name: 'Xe', exact: true}).click()
    await page.getByRole('button', {name: /^Honda City/}).click()
    const times: number[] = []
    for (let round = 0; round <= ROUNDS; round++) times.push(await openSchedule(page))
    return [{name: 'tap to schedule', value: middle(times.slice(1)), unit: 'ms', atMost: 100}]
  } finally {
    await browser.close()
    await backend.close()
  }
}

async function openSchedule(page: Page): Promise<number> {
  const entry = page.getByRole('button', {name: 'Lịch bảo dưỡng', exact: true})
  await entry.waitFor()
  const time = page.evaluate(
    () =>
      new Promise<number>(resolve => {
        let start = 0
        addEventListener('click', ({timeStamp}) => (start = timeStamp), {capture: true, once: true})
        new MutationObserver((_, observer) => {
          if (!document.evaluate("//*[starts-with(text(), 'Đang ở')]", document).iterateNext())
            return
          observer.disconnect()
          // Read once it is painted.
          requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)))
        }).observe(document.body, {childList: true, subtree: true})
      }),
  )
  await entry.click()
  const took = await time
  // The first step back leads to the choice of another model.
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  await page.getByText('Chọn hãng xe').waitFor()
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  return took
}
