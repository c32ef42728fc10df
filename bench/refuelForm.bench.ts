import type {Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import type {Figure} from './bench'
import {bundleApp} from './bundles'
import {wholeWork} from './work'

/** A driver at the pump taps "refuel" and types: what the page does until the first field takes the digits. */
export default async function refuelForm(): Promise<Figure[]> {
  const {folder: web} = bundleApp('web', '.cache/web')
  const backend = await startBackend({data: ':memory:', port: 0, web})
  const browser = await launchBrowser()
  try {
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
  } finally {
    await browser.close()
    await backend.close()
  }
}

const openQuickAdds = (page: Page) => page.getByRole('button', {name: /^Ghi đổ xăng, /}).click()
