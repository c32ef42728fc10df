import type {Page} from 'playwright-core'
import {recordsOf} from '../backend/seed/records'
import {PHONE} from '../e2e/app'
import {createPhoneClock} from '../src/platform/simulated/clock'
import {type Backend, inBuiltApp} from './builtApp'
import {copyTrips, enter} from './longLog'

const VEHICLES = 12
/** The demo account's second vehicle, which has no trips before. */
const DRIVEN = 2
const TRIPS = 300
const DAYS = 30
const HOUR_MS = 3_600_000
const HOME = 'Trang chủ'
/** The one that asks most comes last, since it has to rest as soon as it is left. */
const OTHER_TABS = ['Thống kê', 'Quản lý', 'Xe']

/** What a family with many vehicles asks of its mobile data, and of the phone's store. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    addVehicles(backend.store)
    copyTrips(backend.store, DRIVEN, TRIPS)
    const page = await (await browser.newContext(PHONE)).newPage()
    await page.addInitScript(`try {
      (${createPhoneClock})().setAhead(Number(localStorage.getItem('ahead')))
    } catch {}`)
    const traffic = trafficOf(page)

    const newHome = await traffic(() => enter(page, `${backend.url}/`))
    const vehicles = await traffic(() => visit(page, 'Xe'))
    for (const tab of OTHER_TABS) await traffic(() => visit(page, tab))
    await page.evaluate(() => window.simulatedPhone?.clock.setAhead(61_000))
    const home = await traffic(() => visit(page, HOME))

    const openTrips = () =>
      page.evaluate(vehicleId => window.simulatedPhone?.openScreen('GpsTrips', {vehicleId}), DRIVEN)
    const newTrips = await traffic(openTrips)
    await traffic(() => page.reload())
    await page.evaluate(() => window.simulatedPhone?.clock.setAhead(61_000))
    const trips = await traffic(openTrips)

    for (let pages = 1; pages < 8; pages++) await traffic(() => jumpTo(page, 'end'))
    await traffic(() => jumpTo(page, 'top'))
    const jump = await traffic(() => jumpTo(page, 'end'))

    let day = 0
    for (const hour of [1, 3, 5, 7, 9, 11]) {
      day += (await traffic(() => startAfter(page, hour))).kilobytes
      if (hour === 3 || hour === 9) day += (await traffic(() => recordTrip(page))).kilobytes
    }
    day += (await traffic(() => saveRefuel(page))).kilobytes
    const sizes: number[] = []
    for (let days = 1; days <= DAYS; days++) {
      await startAfter(page, days * 24)
      for (const tab of [...OTHER_TABS, HOME]) await visit(page, tab)
      await page.waitForTimeout(300)
      sizes.push(await storedCharacters(page))
    }

    const times = (one: number, other: number) => one / other
    return [
      {
        name: 'requests of a return to Home after a minute',
        value: times(home.requests, newHome.requests),
        unit: 'times its first visit',
        atMost: 1.2,
      },
      {
        name: `requests of the list of ${VEHICLES} vehicles`,
        value: vehicles.requests / VEHICLES,
        unit: 'a vehicle',
        atMost: 1.5,
      },
      {
        name: 'a page of known trips',
        value: times(trips.kilobytes, newTrips.kilobytes),
        unit: 'of the bytes of an unknown one',
        atMost: 0.1,
      },
      {name: 'a jump to the end of the trips', value: jump.requests, unit: 'requests', atMost: 4},
      {name: 'six openings, two drives and a refuel', value: day, unit: 'kB', atMost: 500},
      {
        name: `answers on the phone in ${DAYS} days`,
        value: times(Math.max(...sizes), sizes[0] ?? 0),
        unit: 'times the first day',
        atMost: 1.4,
      },
    ]
  })

function addVehicles(store: Backend['store']): void {
  const now = new Date()
  const records = recordsOf(store, now.toISOString().slice(0, 10), now)
  const account = store.one<{id: number}>("select id from accounts where email like 'demo@%'")
  store.transaction(() => {
    for (let count = 4; count <= VEHICLES; count++) {
      const vehicle = records.vehicle(account?.id ?? 0, 400, 1000, {ten: `Xe ${count}`})
      for (let day = 390; day >= 0; day -= 10) {
        records.refuel(vehicle, day, 1000 + 30 * (400 - day), {
          fuel_type: 'Xăng RON 95-III',
          so_lit: 12,
          gia_lit: 20_000,
          tong_tien: 240_000,
        })
      }
      records.reminder(vehicle, 'Thay dầu máy', {interval_km: 5000})
    }
  })
}

const QUIET_MS = 1500

/** Counts what the page and the server send each other until they have been quiet for a while. */
function trafficOf(page: Page) {
  const sum = {requests: 0, kilobytes: 0}
  let running = 0
  let last = 0
  const count = (change: number) => {
    running += change
    last = Date.now()
  }
  const isData = (url: string) => url.includes('/api/')
  page.on('request', request => {
    if (!isData(request.url())) return
    sum.requests++
    count(1)
  })
  page.on('requestfailed', request => isData(request.url()) && count(-1))
  page.on('requestfinished', async request => {
    if (!isData(request.url())) return
    const sizes = await request.sizes()
    sum.kilobytes += Object.values(sizes).reduce((bytes, part) => bytes + part, 0) / 1000
    count(-1)
  })
  return async (act: () => Promise<unknown>) => {
    Object.assign(sum, {requests: 0, kilobytes: 0})
    await act()
    last = Date.now()
    while (running > 0 || Date.now() - last < QUIET_MS) await page.waitForTimeout(100)
    return {...sum}
  }
}

const visit = (page: Page, name: string) => page.getByRole('tab', {name, exact: true}).click()

/** In the longest list of the page. */
const jumpTo = (page: Page, place: 'top' | 'end') =>
  page.evaluate(place => {
    const list = [...document.querySelectorAll('div')].reduce((one, other) =>
      other.scrollHeight > one.scrollHeight ? other : one,
    )
    list.scrollTop = place === 'end' ? list.scrollHeight : 0
  }, place)

/** Opens the app anew, so many hours after the first time. */
async function startAfter(page: Page, hours: number): Promise<void> {
  await page.evaluate(ms => localStorage.setItem('ahead', String(ms)), hours * HOUR_MS)
  await page.reload()
  await page.getByText(/\d km/).first().waitFor()
}

const recordTrip = (page: Page) =>
  page.evaluate(() =>
    window.simulatedPhone?.controls.find(({label}) => label === 'Record a trip')?.run(),
  )

async function saveRefuel(page: Page): Promise<void> {
  await page.getByRole('button', {name: /^Ghi đổ xăng, /}).click()
  await page.getByText('Ghi đổ xăng', {exact: true}).click()
  await page.getByLabel(/^Số lít/).fill('5')
  await page.getByLabel(/^Tổng tiền/).fill('100000')
  await page.getByRole('button', {name: 'Lưu lần đổ'}).click()
  await page.getByText('Lịch sử đổ xăng').waitFor()
}

/** How much of the server's answers the phone keeps, once the app has been left. */
const storedCharacters = (page: Page): Promise<number> =>
  page.evaluate(() => {
    window.simulatedPhone?.app.setState('background')
    return Object.entries(localStorage)
      .filter(([key]) => key.startsWith('fast:tarquel-cache'))
      .reduce((sum, [, text]) => sum + text.length, 0)
  })
