import type {Page} from 'playwright-core'
import {PHONE} from '../e2e/app'
import type {Figure} from './bench'
import {inBuiltApp} from './builtApp'
import {addRecords, enter, loadAll, PLACE, RECORDS, scrolling, VEHICLE} from './longLog'
import {wholeWork} from './work'

/** Whether the timeline of a log of many years scrolls, and opens at once when it is loaded already. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    addRecords(backend.store)
    const page = await browser.newPage(PHONE)
    await enter(page, `${backend.url}/`)
    await page.getByRole('tab', {name: 'Thống kê'}).click()
    await page.getByRole('button', {name: VEHICLE, exact: true}).click()
    const figures: Figure[] = []
    for (const [log, view] of [
      ['refuels', 'Xăng'],
      ['services', 'Bảo dưỡng'],
    ] as const) {
      await page.getByRole('tab', {name: view}).click()
      await loadAll(page)
      await openJournal(page)
      const act = () => page.evaluate(open, [view, PLACE] as const)
      const value = await wholeWork(page, {act, undo: () => openJournal(page)})
      await act()
      figures.push(
        {name: `opening ${RECORDS} ${log}`, value, unit: 'ms of work', atMost: 200},
        ...(await scrolling(page, log)),
      )
    }
    return figures
  })

async function openJournal(page: Page): Promise<void> {
  await page.getByRole('tab', {name: 'Nhật ký'}).click()
  await page.getByRole('heading', {name: /^Hôm nay/}).waitFor()
}

/** Runs in the page, until the frame that shows the first records. */
async function open([name, place]: readonly [string, string]): Promise<void> {
  const frame = () => new Promise<number>(requestAnimationFrame)
  const named = (role: string, text: string) =>
    [...document.querySelectorAll<HTMLElement>(`[role=${role}]`)].find(({textContent}) =>
      textContent.includes(text),
    )
  named('tab', name)?.click()
  while (named('tab', name)?.ariaSelected !== 'true' || !named('button', place)) await frame()
  await frame()
}
