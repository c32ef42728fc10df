import {PHONE} from '../e2e/app'
import {inBuiltApp} from './builtApp'
import {addRecords, enter, RECORDS} from './longLog'
import {wholeWork} from './work'

/** Whether the year report of a log of many years opens at once when its figures are known. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    const vehicle = addRecords(backend.store)
    const page = await browser.newPage(PHONE)
    await enter(page, `${backend.url}/`)
    const work = {
      act: () => page.evaluate(openReport, `/reports?vehicle=${vehicle}`),
      undo: () => page.getByRole('button', {name: 'Quay lại'}).last().click(),
    }
    // Opens it once before, so that its figures are loaded.
    await work.act()
    await work.undo()
    const value = await wholeWork(page, work)
    return [{name: `opening a year of ${RECORDS} refuels`, value, unit: 'ms of work', atMost: 200}]
  })

/** Runs in the page: from the tap on a notice to the frame that shows the last card. */
async function openReport(url: string): Promise<void> {
  const frame = () => new Promise<number>(requestAnimationFrame)
  const isOpen = () =>
    [...document.querySelectorAll('[role=heading]')].some(
      ({textContent}) => textContent === 'Chi phí theo hạng mục',
    )
  while (isOpen()) await frame()
  window.simulatedPhone?.notifications.tap({id: 0, title: '', body: '', data: {url}})
  while (!isOpen()) await frame()
  await frame()
}
