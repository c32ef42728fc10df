/*
 * Finds texts that are cut off, and controls that are too small or overlap. It runs in the page, so it can
 * use nothing from outside the function.
 */

/** Points: the smallest size of a control, and what may be a rounding error. */
type Measures = {target: number; slack: number}

export function layoutFaults({target, slack}: Measures): string[] {
  type Box = {left: number; right: number; top: number; bottom: number}

  const nameOf = (element: Element): string =>
    (element.getAttribute('aria-label') || element.textContent || element.tagName)
      .trim()
      .slice(0, 40)

  /** The newest dialog, if one is open. What it covers isn't checked. */
  const front = [...document.querySelectorAll('[aria-modal=true]')].at(-1) ?? document.body
  const isShown = (element: Element): boolean =>
    front.contains(element) &&
    element.checkVisibility({opacityProperty: true, visibilityProperty: true}) &&
    !element.closest('[aria-hidden=true], [inert]')

  const isScroller = (element: Element): boolean => {
    const {overflowX, overflowY} = getComputedStyle(element)
    return /auto|scroll/.test(overflowX + overflowY)
  }
  const scrollerOf = (element: Element | null): Element | null =>
    element && !isScroller(element) ? scrollerOf(element.parentElement) : element

  /** How far two boxes overlap, across or down, whichever is less. */
  const overlap = (one: Box, other: Box): number =>
    Math.min(
      Math.min(one.right, other.right) - Math.max(one.left, other.left),
      Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top),
    )
  const isWithin = (inner: Box, outer: Box): boolean =>
    inner.left >= outer.left - slack &&
    inner.right <= outer.right + slack &&
    inner.top >= outer.top - slack &&
    inner.bottom <= outer.bottom + slack

  /** Whether a text stays inside the visible boxes around it, or can be scrolled to. */
  function isFramed(words: Box, element: Element): boolean {
    for (let box: Element | null = element; box; box = box.parentElement) {
      const {overflowX, overflowY, backgroundColor, borderTopWidth} = getComputedStyle(box)
      const frame = box.getBoundingClientRect()
      if (/auto|scroll/.test(overflowX)) return true
      if (/auto|scroll/.test(overflowY))
        return isWithin({...words, top: frame.top, bottom: frame.top}, frame)
      const isSeen = !/^rgba.*, 0\)$/.test(backgroundColor) || borderTopWidth !== '0px'
      if ((isSeen || overflowX !== 'visible') && !isWithin(words, frame)) return false
    }
    return words.left >= -slack && words.right <= innerWidth + slack
  }

  const blockOf = (element: Element): Element =>
    getComputedStyle(element).display === 'inline' && element.parentElement
      ? blockOf(element.parentElement)
      : element

  const faults: string[] = []

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
  const range = document.createRange()
  while (texts.nextNode()) {
    const holder = texts.currentNode.parentElement
    if (!holder || holder.closest('style, script') || !isShown(holder)) continue
    range.selectNodeContents(texts.currentNode)
    const block = blockOf(holder)
    if (getComputedStyle(block).textOverflow === 'ellipsis') continue
    const isTooWide = block.scrollWidth > block.clientWidth + slack
    // Measures the block: the text itself has invisible spaces at line ends, which may stick out.
    const words = (isTooWide ? range : block).getBoundingClientRect()
    if (!words.width) continue
    const {left, right, top, bottom} = words
    if (isTooWide || !isFramed({left, right, top, bottom}, holder)) {
      faults.push(`Out of its box: "${nameOf(holder)}"`)
    }
  }

  const controls =
    'button, input, textarea, a[href], [role=button], [role=tab], [role=switch], [role=link]'
  const targets = [...document.querySelectorAll(controls)]
    .filter(isShown)
    .map(element => ({
      element,
      scroller: scrollerOf(element),
      box: element.getBoundingClientRect(),
    }))
    .filter(({box}) => box.width > 0 && box.height > 0)
  for (const [index, {element, scroller, box}] of targets.entries()) {
    if (box.width < target - slack || box.height < target - slack) {
      const size = `${Math.round(box.width)}x${Math.round(box.height)}`
      faults.push(`Too small to hit (${size}): "${nameOf(element)}"`)
    }
    for (const other of targets.slice(index + 1)) {
      // Controls of different scroll views may overlap for a while, and a button may lie on a card.
      const isMeant = isWithin(box, other.box) || isWithin(other.box, box)
      if (other.scroller === scroller && !isMeant && overlap(box, other.box) > slack) {
        faults.push(`Over each other: "${nameOf(element)}" and "${nameOf(other.element)}"`)
      }
    }
  }
  return [...new Set(faults)]
}
