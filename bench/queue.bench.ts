import {launchBrowser} from '../e2e/app'
import {bestOfThree, type Figure, LONGEST_FRAME_MS} from './bench'
import {bundleScript} from './bundles'

const PAGE = 'http://queue.bench/'

/** Whether the screen stays fluid while a full list of trips is written and sent. */
export default async function queue(): Promise<Figure[]> {
  const browser = await launchBrowser()
  try {
    const page = await browser.newPage()
    // Only a page with an address has a database.
    await page.route(PAGE, route => route.fulfill({contentType: 'text/html', body: '<p>Queue'}))
    await page.goto(PAGE)
    await page.addScriptTag({content: await bundleScript('bench/queuePage.ts')})
    const best = await bestOfThree(() => page.evaluate(() => window.measureQueue()))
    const atMost = LONGEST_FRAME_MS
    return [
      {name: 'a full list of trips', value: best('megabytes'), unit: 'MB'},
      {name: 'longest frame while it fills', value: best('filling'), unit: 'ms', atMost},
      {name: 'longest frame while it is sent', value: best('sending'), unit: 'ms', atMost},
    ]
  } finally {
    await browser.close()
  }
}
