import type {Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import type {Figure} from './bench'
import {bundleApp} from './bundles'
import {wholeWork} from './work'

/** What the page does from a tap until the next milestone is read, once the schedule has been loaded. */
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
    const value = await wholeWork(page, {
      act: async () => {
        await page.getByRole('button', {name: 'Lịch bảo dưỡng', exact: true}).click()
        await page
          .getByText(/^Đang ở/)
          .first()
          .waitFor()
      },
      undo: () => leaveSchedule(page),
    })
    return [{name: 'from the tap to the schedule', value, unit: 'ms of work', atMost: 200}]
  } finally {
    await browser.close()
    await backend.close()
  }
}

/** The first step back leads to the choice of another model. */
async function leaveSchedule(page: Page): Promise<void> {
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  await page.getByText('Chọn hãng xe').waitFor()
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
}
