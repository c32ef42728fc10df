import {PHONE} from '../e2e/app'
import {inBuiltApp} from './builtApp'
import {copyTrips, enter, loadAll, scrolling} from './longLog'

const TRIPS = 1000
/** The demo account's second vehicle, which has no trips before. */
const VEHICLE = 2

/** Whether the trips of years still follow the finger, with all of their pages and routes loaded. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    copyTrips(backend.store, VEHICLE, TRIPS)
    const page = await browser.newPage(PHONE)
    await enter(page, `${backend.url}/`)
    await page.evaluate(
      vehicleId => window.simulatedPhone?.openScreen('GpsTrips', {vehicleId}),
      VEHICLE,
    )
    await loadAll(page, '2 chuyến')
    return await scrolling(page, 'trips', TRIPS)
  })
