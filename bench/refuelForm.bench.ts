import type {Page} from 'playwright-core'
import {PHONE, signIn} from '../e2e/app'
import {inBuiltApp} from './builtApp'
import {wholeWork} from './work'

/** A driver at the pump taps "refuel" and types: what the page does until the first field takes the digits. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    const page = await browser.newPage(PHONE)
    await page.goto(`${backend.url}/`)
    await page.getByText('Bỏ qua').click()
    await signIn(page)
    await openQuickAdds(page)
    const value = await wholeWork(page, {
      act: async () => {
        await page.getByText('Ghi đổ xăng', {exact: true}).click()
        await page.waitForFunction(() => document.activeElement instanceof HTMLInputElement)
        await page.evaluate(() => new Promise(requestAnimationFrame))
      },
      undo: async () => {
        await page.evaluate(() => window.simulatedPhone?.app.pressBack())
        await openQuickAdds(page)
      },
    })
    return [{name: 'from the tap to the first field', value, unit: 'ms of work', atMost: 200}]
  })

const openQuickAdds = (page: Page) => page.getByRole('button', {name: /^Ghi đổ xăng, /}).click()
