/*
 * These functions run in the page, so they can use nothing from outside themselves.
 */

export type Target = {x: number; y: number; label: string; isField: boolean}

/** The controls that can be tapped now: not those covered, disabled or outside the screen. */
export function targetsOnScreen(): Target[] {
  const controls = 'input, textarea, [role=button], [role=tab], [role=switch], [role=link], button'
  return [...document.querySelectorAll<HTMLElement>(controls)].flatMap(control => {
    const {left, top, width, height} = control.getBoundingClientRect()
    const [x, y] = [left + width / 2, top + height / 2]
    const isReached = control.contains(document.elementFromPoint(x, y))
    if (!isReached || control.ariaDisabled === 'true') return []
    const label = control.ariaLabel || control.textContent || control.getAttribute('placeholder')
    return [{x, y, label: label ?? '', isField: control.matches('input, textarea')}]
  })
}

/** Texts that no screen may show, such as "NaN", a missing translation or another account's data. */
export function faultsOnScreen({keys, foreign}: {keys: string; foreign: string}): string[] {
  const unfit = new RegExp(
    `undefined|NaN|Infinity|Invalid Date|\\[object |\\{\\{|(?<![\\w@./])(${keys})\\.[a-z]|${foreign}`,
  )
  const isSidewaysScroller = (box: Element | null): boolean =>
    !!box &&
    (/auto|scroll/.test(getComputedStyle(box).overflowX) || isSidewaysScroller(box.parentElement))

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  const faults: string[] = []
  while (texts.nextNode()) {
    const {textContent, parentElement} = texts.currentNode
    if (
      !parentElement?.checkVisibility() ||
      parentElement.closest('style, script, [aria-hidden=true]')
    )
      continue
    range.selectNodeContents(texts.currentNode)
    // Measures the parent: the text itself has invisible spaces at line ends, which may stick out.
    const isWider = parentElement.scrollWidth > parentElement.clientWidth + 1
    const {left, right} = (isWider ? range : parentElement).getBoundingClientRect()
    const isCut = left < -1 || right > window.innerWidth + 1
    if (unfit.test(textContent ?? '')) faults.push(`It says "${textContent}"`)
    else if (isCut && !isSidewaysScroller(parentElement)) faults.push(`Too wide: "${textContent}"`)
  }
  return faults
}

/** Whether a spinner turns in sight. Covered screens may go on loading. */
export function isLoading(): boolean {
  return [...document.querySelectorAll('[role=progressbar]')].some(spinner => {
    const {left, top, width, height} = spinner.getBoundingClientRect()
    const shown = document.elementFromPoint(left + width / 2, top + height / 2)
    return !!shown && (spinner.contains(shown) || shown.contains(spinner))
  })
}
