import type {Browser} from 'playwright-core'
import {launchBrowser} from '../e2e/app'
import type {Figure} from './bench'
import {bundleScript} from './bundles'

const SLOWDOWN = 4
const ROUNDS = 9

/** How long a cheap phone needs for the tables of trouble codes, and then for one code. */
export default async function troubleCodes(): Promise<Figure[]> {
  const script = await bundleScript('bench/troubleCodesPage.ts')
  const browser = await launchBrowser()
  try {
    const rounds: Awaited<ReturnType<typeof measure>>[] = []
    for (let round = 0; round < ROUNDS; round++) rounds.push(await measure(browser, script))
    // The quickest round counts. Other work of the machine can only make it slower.
    const best = (figure: 'loading' | 'lookup') => Math.min(...rounds.map(each => each[figure]))
    return [
      {name: 'loading the tables', value: best('loading'), unit: 'ms', atMost: 150},
      {name: 'a lookup with its suggestions', value: best('lookup'), unit: 'ms', atMost: 5},
    ]
  } finally {
    await browser.close()
  }
}

async function measure(browser: Browser, script: string) {
  const page = await browser.newPage()
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', {rate: SLOWDOWN})
  const loading = await page.evaluate(text => {
    const start = performance.now()
    const element = document.createElement('script')
    element.textContent = text
    document.head.append(element)
    return performance.now() - start
  }, script)
  const lookup = await page.evaluate(() => window.measureLookups())
  await page.close()
  return {loading, lookup}
}
