import {launchBrowser} from '../e2e/app'
import type {Figure} from './bench'
import {bundleScript} from './bundles'
import {longestTask} from './work'

const PAGE = 'http://queue.bench/'

/** Whether the screen stays fluid while a full list of trips is written and sent. */
export default async function queue(): Promise<Figure[]> {
  const browser = await launchBrowser()
  try {
    const page = await browser.newPage()
    // The browser gives a database only to a page with an address.
    await page.route(PAGE, route => route.fulfill({contentType: 'text/html', body: '<p>Queue'}))
    await page.goto(PAGE)
    await page.addScriptTag({content: await bundleScript('bench/queuePage.ts')})
    const [fill, send, store] = (['fill', 'send', 'store'] as const).map(
      step => () => page.evaluate(name => window.queue[name](), step),
    ) as [() => Promise<void>, () => Promise<void>, () => Promise<void>]
    const filling = await longestTask(page, {act: fill, undo: send})
    await fill()
    const megabytes = await page.evaluate(() => window.queue.megabytes())
    // Storing the same text without a queue shows what the browser itself needs.
    const storing = await longestTask(page, {act: store})
    const sending = await longestTask(page, {act: send, undo: fill})
    const limit = {unit: 'times as long at a time as storing its text', atMost: 3}
    return [
      {name: 'a full list of trips', value: megabytes, unit: 'MB'},
      {name: 'filling it', value: filling / storing, ...limit},
      {name: 'sending it', value: sending / storing, ...limit},
    ]
  } finally {
    await browser.close()
  }
}
