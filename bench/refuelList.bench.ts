import type {Page} from 'playwright-core'
import {recordsOf} from '../backend/seed/records'
import {startBackend} from '../backend/server'
import {launchBrowser, PHONE, signIn} from '../e2e/app'
import {bestOfThree, type Figure, LONGEST_FRAME_MS} from './bench'
import {bundleApp} from './bundles'

const RECORDS = 2000
const MORE = 'Tải thêm'
const VEHICLE = 'Toyota Vios'
const PLACE = 'Ngã tư Bảy Hiền'

type Backend = Awaited<ReturnType<typeof startBackend>>

/** Whether logs of many years still follow the finger, with all of their pages open. */
export default async function refuelList(): Promise<Figure[]> {
  const {folder: web} = bundleApp('web', '.cache/web')
  const backend = await startBackend({data: ':memory:', port: 0, web})
  const browser = await launchBrowser()
  try {
    const vehicle = addRecords(backend.store)
    const figures: Figure[] = []
    for (const log of ['refuels', 'services']) {
      const page = await browser.newPage(PHONE)
      await openList(page, `${backend.url}/`, `/${log}?vehicle=${vehicle}`)
      const best = await bestOfThree(() => page.evaluate(scrollThrough))
      figures.push(
        {
          name: `longest frame over ${RECORDS} ${log}`,
          value: best('longest'),
          unit: 'ms',
          atMost: LONGEST_FRAME_MS,
        },
        {name: 'frames with nothing drawn yet', value: best('blank'), unit: 'of 300', atMost: 3},
      )
      await page.close()
    }
    return figures
  } finally {
    await browser.close()
    await backend.close()
  }
}

/** One every other day, on another vehicle of the demo account. */
function addRecords(store: Backend['store']): number {
  const now = new Date()
  const records = recordsOf(store, now.toISOString().slice(0, 10), now)
  const account = store.one<{id: number}>("select id from accounts where email like 'demo@%'")
  const days = 2 * RECORDS
  return store.transaction(() => {
    const vehicle = records.vehicle(account?.id ?? 0, days, 1000, {ten: VEHICLE})
    for (let day = days - 2; day >= 0; day -= 2) {
      records.refuel(vehicle, day, 1000 + 100 * (days - day), {
        fuel_type: 'Xăng RON 95-III',
        so_lit: 12 + (day % 5) / 2,
        gia_lit: 20_000,
        tong_tien: 20_000 * (12 + (day % 5) / 2),
        cay_xang: day % 3 ? PLACE : null,
      })
      records.service(vehicle, day, null, {
        loai: 'bao_duong',
        hang_muc: 'Thay dầu máy',
        chi_phi: 950_000,
        noi_lam: day % 3 ? PLACE : null,
      })
    }
    return vehicle
  })
}

async function openList(page: Page, url: string, link: string): Promise<void> {
  await page.goto(url)
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('tab').first().waitFor()
  await page.evaluate(
    data => window.simulatedPhone?.notifications.tap({id: 0, title: '', body: '', data}),
    {url: link},
  )
  // The log of services starts with the default vehicle.
  await page.getByRole('button', {name: VEHICLE, exact: true}).click()
  await page.getByText(PLACE).first().waitFor()
  await page.getByRole('button', {name: MORE}).waitFor({state: 'attached'})
  await page.evaluate(async text => {
    const more = () =>
      [...document.querySelectorAll<HTMLElement>('[role=button]')].find(
        button => button.textContent === text,
      )
    while (more()) {
      more()?.click()
      await new Promise(requestAnimationFrame)
    }
  }, MORE)
}

type Scrolled = {longest: number; blank: number}

/** Runs in the page: a fling of 60 points a frame. */
async function scrollThrough(): Promise<Scrolled> {
  const frame = () => new Promise<number>(requestAnimationFrame)
  const lists = [...document.querySelectorAll('div')]
  const list = lists.reduce((one, other) => (other.scrollHeight > one.scrollHeight ? other : one))
  const isDrawn = () =>
    [380, 420, 460].some(y => document.elementFromPoint(195, y)?.closest('[role=button]'))
  list.scrollTop = 0
  for (let wait = 0; wait < 30; wait++) await frame()

  const result = {longest: 0, blank: 0}
  let last = await frame()
  for (let count = 0; count < 300; count++) {
    list.scrollTop += 60
    const now = await frame()
    result.longest = Math.max(result.longest, now - last)
    if (!isDrawn()) result.blank++
    last = now
  }
  if (list.scrollTop !== 300 * 60) throw new Error('The list did not scroll')
  return result
}
