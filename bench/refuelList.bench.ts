import {PHONE} from '../e2e/app'
import type {Figure} from './bench'
import {inBuiltApp} from './builtApp'
import {addRecords, enter, loadAll, scrolling, VEHICLE} from './longLog'

/** Whether logs of many years still follow the finger, with all of their pages open. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    const vehicle = addRecords(backend.store)
    const figures: Figure[] = []
    for (const log of ['refuels', 'services']) {
      const page = await browser.newPage(PHONE)
      await enter(page, `${backend.url}/`)
      await page.evaluate(
        data => window.simulatedPhone?.notifications.tap({id: 0, title: '', body: '', data}),
        {url: `/${log}?vehicle=${vehicle}`},
      )
      // The log of services starts with the default vehicle.
      await page.getByRole('button', {name: VEHICLE, exact: true}).click()
      await loadAll(page)
      figures.push(...(await scrolling(page, log)))
      await page.close()
    }
    return figures
  })
