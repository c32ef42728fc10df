import type {Browser} from 'playwright-core'
import {startBackend} from '../backend/server'
import {launchBrowser} from '../e2e/app'
import type {Figure} from './bench'
import {bundleApp} from './bundles'

export type Backend = Awaited<ReturnType<typeof startBackend>>

/** Measures the whole app as it is released, on a fresh backend of its own. */
export async function inBuiltApp(
  measure: (browser: Browser, backend: Backend) => Promise<Figure[]>,
): Promise<Figure[]> {
  const {folder: web} = bundleApp('web', '.cache/web')
  const backend = await startBackend({data: ':memory:', port: 0, web})
  const browser = await launchBrowser()
  try {
    return await measure(browser, backend)
  } finally {
    await browser.close()
    await backend.close()
  }
}
