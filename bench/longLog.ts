import type {Page} from 'playwright-core'
import {recordsOf} from '../backend/seed/records'
import type {Values} from '../backend/store/store'
import {addTrip} from '../backend/trips/queries'
import {signIn} from '../e2e/app'
import type {Figure} from './bench'
import type {Backend} from './builtApp'
import {LONGEST_TASK_MS, longestTask} from './work'

export const RECORDS = 2000
export const VEHICLE = 'Toyota Vios'
export const PLACE = 'Ngã tư Bảy Hiền'
const MORE = 'Tải thêm'

/** Gives the demo account another vehicle, with a refuel and a service every other day. */
export function addRecords(store: Backend['store'], more: Values = {}): number {
  const now = new Date()
  const records = recordsOf(store, now.toISOString().slice(0, 10), now)
  const account = store.one<{id: number}>("select id from accounts where email like 'demo@%'")
  const days = 2 * RECORDS
  return store.transaction(() => {
    const vehicle = records.vehicle(account?.id ?? 0, days, 1000, {ten: VEHICLE, ...more})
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

const HALF_A_DAY_MS = 12 * 3_600_000

/** Gives the vehicle two trips a day, copies of recorded ones with their routes. */
export function copyTrips(store: Backend['store'], vehicle_id: number, trips: number): void {
  const models = store.all<Record<string, string>>(
    `select gps_trips.*, points from gps_trips join trip_routes on trip_id = gps_trips.id
     order by started_at desc limit 20`,
  )
  store.transaction(() => {
    for (let count = 1; count <= trips; count++) {
      const {id, points = '[]', ...trip} = models[count % models.length] ?? {}
      const start = Date.now() - count * HALF_A_DAY_MS
      const times = {
        started_at: new Date(start).toISOString(),
        ended_at: new Date(start + HALF_A_DAY_MS / 12).toISOString(),
      }
      addTrip(store, {...trip, vehicle_id, ...times}, JSON.parse(points))
    }
  })
}

/** Signs in as the owner of that vehicle. */
export async function enter(page: Page, url: string): Promise<void> {
  await page.goto(url)
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('tab').first().waitFor()
}

/** Loads all pages of a list. `text` stands on the first one. */
export async function loadAll(page: Page, text = PLACE): Promise<void> {
  await page.getByText(text).first().waitFor()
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

/** Figures of how smoothly a long list scrolls. */
export async function scrolling(page: Page, name: string, count = RECORDS): Promise<Figure[]> {
  let blank = Number.POSITIVE_INFINITY
  const longest = await longestTask(page, {
    act: async () => {
      blank = Math.min(blank, await page.evaluate(scrollThrough))
    },
  })
  return [
    {
      name: `scrolling over ${count} ${name}`,
      value: longest,
      unit: 'ms at a time',
      atMost: LONGEST_TASK_MS,
    },
    {name: 'frames with nothing drawn yet', value: blank, unit: 'of 300', atMost: 3},
  ]
}

/** Runs in the page. Scrolls by 60 points a frame, and counts the frames in which no row was drawn yet. */
async function scrollThrough(): Promise<number> {
  const frame = () => new Promise<number>(requestAnimationFrame)
  const tallest = () =>
    [...document.querySelectorAll('div')].reduce((one, other) =>
      other.scrollHeight > one.scrollHeight ? other : one,
    )
  // The list soon draws some screens ahead. Before, the tallest element may be that of a screen behind it.
  while (tallest().scrollHeight < 3 * innerHeight) await frame()
  const list = tallest()
  const isDrawn = () =>
    [380, 420, 460].some(y => document.elementFromPoint(195, y)?.closest('[role=button]'))
  // Starts below the list's header, since only rows are sure to be buttons.
  const top = 1200
  list.scrollTop = top
  for (let wait = 0; wait < 30; wait++) await frame()

  let blank = 0
  for (let count = 0; count < 300; count++) {
    list.scrollTop += 60
    await frame()
    if (!isDrawn()) blank++
  }
  if (list.scrollTop !== top + 300 * 60) throw new Error('The list did not scroll')
  return blank
}
