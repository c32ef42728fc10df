import {PHONE} from '../e2e/app'
import {type Backend, inBuiltApp} from './builtApp'
import {enter, loadAll, scrolling} from './longLog'

const TRIPS = 1000
/** The demo account's second vehicle, which has no trips before. */
const VEHICLE = 2
const HALF_A_DAY_MS = 12 * 3_600_000

/** Whether the trips of years still follow the finger, with all of their pages and routes loaded. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    copyTrips(backend.store)
    const page = await browser.newPage(PHONE)
    await enter(page, `${backend.url}/`)
    await page.evaluate(
      vehicleId => window.simulatedPhone?.openScreen('GpsTrips', {vehicleId}),
      VEHICLE,
    )
    await loadAll(page, '2 chuyến')
    return await scrolling(page, 'trips', TRIPS)
  })

/** Gives the vehicle two trips a day, copies of recorded ones with their routes. */
function copyTrips(store: Backend['store']): void {
  const models = store.all<Record<string, string>>(
    'select * from gps_trips order by started_at desc limit 20',
  )
  store.transaction(() => {
    for (let count = 1; count <= TRIPS; count++) {
      const {id, ...trip} = models[count % models.length] ?? {}
      const start = Date.now() - count * HALF_A_DAY_MS
      store.insert('gps_trips', {
        ...trip,
        vehicle_id: VEHICLE,
        started_at: new Date(start).toISOString(),
        ended_at: new Date(start + HALF_A_DAY_MS / 12).toISOString(),
      })
    }
  })
}
