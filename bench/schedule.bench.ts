import type {Page} from 'playwright-core'
import {PHONE, signIn} from '../e2e/app'
import {inBuiltApp} from './builtApp'
import {wholeWork} from './work'

/** How much the page works from the tap until it shows the next milestone of a loaded schedule. */
export default () =>
  inBuiltApp(async (browser, backend) => {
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
  })

/** Goes back twice: the first step only leads to the choice of another model. */
async function leaveSchedule(page: Page): Promise<void> {
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  await page.getByText('Chọn hãng xe').waitFor()
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
}
