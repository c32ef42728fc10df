import type {Page} from 'playwright-core'

/** A page with a button can be used. */
export const BUTTON = 'a button'

/** How long after its start a page shows a button, or a text that matches. */
export async function firstPaintOf(
  wanted: typeof BUTTON | RegExp,
  page: Page,
  url: string,
): Promise<number> {
  await page.addInitScript(
    pattern => {
      const text = pattern && new RegExp(pattern)
      const isThere = () =>
        text
          ? text.test(document.body?.textContent ?? '')
          : document.querySelector('[role=button],button')
      new MutationObserver((_, observer) => {
        if (!isThere()) return
        observer.disconnect()
        // After the next frame it is painted.
        requestAnimationFrame(() => setTimeout(() => performance.mark('usable')))
      }).observe(document, {childList: true, subtree: true, characterData: true})
    },
    wanted === BUTTON ? '' : wanted.source,
  )
  await page.goto(url)
  const usable = await page.waitForFunction(
    () => performance.getEntriesByName('usable')[0]?.startTime,
  )
  return (await usable.jsonValue()) ?? Number.NaN
}
