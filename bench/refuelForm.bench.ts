import type {Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import {type Figure, middle} from './bench'
import {bundleApp} from './bundles'

const ROUNDS = 9

/** A driver at the pump taps "refuel" and types: how long until the first field takes the digits. */
export default async function refuelForm(): Promise<Figure[]> {
  const {folder} = bundleApp('web', '.cache/web')
  const server = await startBackend({data: ':memory:', port: 0, web: folder})
  const browser = await launchBrowser()
  const page = await browser.newPage(PHONE)
  await page.goto(`${server.url}/`)
  await page.getByText('Bỏ qua').click()
  await signIn(page)

  const times: number[] = []
  // The first round fills the cache.
  for (let round = 0; round <= ROUNDS; round++) times.push(await firstField(page))
  await browser.close()
  await server.close()
  return [
    {name: 'tap to first field', value: middle(times.slice(1)), unit: 'ms', atMost: 100},
    {name: 'the same with an empty cache', value: times[0] ?? Number.NaN, unit: 'ms'},
  ]
}

async function firstField(page: Page): Promise<number> {
  await page.getByRole('button', {name: /^Ghi đổ xăng, /}).click()
  const entry = page.getByText('Ghi đổ xăng', {exact: true})
  await entry.waitFor()
  await page.evaluate(() => {
    performance.clearMarks()
    addEventListener('click', () => performance.mark('tap'), {capture: true, once: true})
    addEventListener('focusin', function ready({target}) {
      if (!(target instanceof HTMLInputElement)) return
      removeEventListener('focusin', ready)
      // Ready once it is painted.
      requestAnimationFrame(() => setTimeout(() => performance.mark('ready')))
    })
  })
  await entry.click()
  const time = await page.waitForFunction(() => {
    const [tap] = performance.getEntriesByName('tap')
    const [ready] = performance.getEntriesByName('ready')
    return tap && ready && ready.startTime - tap.startTime
  })
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  await page.getByRole('tablist').waitFor()
  return (await time.jsonValue()) ?? Number.NaN
}
