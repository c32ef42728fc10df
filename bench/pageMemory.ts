import type {Page} from 'playwright-core'

/** How much more memory a page holds after some work than before it, in MB. */
export async function keptOf(page: Page, work: () => Promise<unknown>): Promise<number> {
  const session = await page.context().newCDPSession(page)
  const used = async () => {
    await session.send('HeapProfiler.collectGarbage')
    return (await session.send('Runtime.getHeapUsage')).usedSize / 1e6
  }
  const before = await used()
  await work()
  return (await used()) - before
}
