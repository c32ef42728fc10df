import {startBackend} from '../backend/server'
import {launchBrowser, PHONE} from '../e2e/app'
import type {Figure} from './bench'
import {bundleScript} from './bundles'
import {wholeWork} from './work'

/** Whether a car's first figure is there as soon as the car is. */
export default async function liveCar(): Promise<Figure[]> {
  const backend = await startBackend({data: ':memory:', port: 0})
  const browser = await launchBrowser()
  try {
    const page = await browser.newPage(PHONE)
    await page.goto(`${backend.url}/blank`)
    await page.addScriptTag({content: await bundleScript('bench/liveCarPage.tsx')})
    await page.waitForFunction(() => window.car)
    await page.evaluate(() => window.car.link())
    const value = await wholeWork(page, {
      act: () => page.evaluate(() => window.car.show()),
      undo: () => page.evaluate(() => window.car.leave().then(window.car.link)),
    })
    return [{name: "a linked car's first figure", value, unit: 'ms of work', atMost: 200}]
  } finally {
    await browser.close()
    await backend.close()
  }
}
