/*
 * Finds texts that are cut off or covered, and controls that are too small, overlap or can't be reached. It runs in
 * the page, so it can use nothing from outside the function.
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

  // What an empty field says of itself is no text of the page.
  const pen = document.createElement('canvas').getContext('2d')
  for (const field of document.querySelectorAll('input')) {
    if (!pen || field.value || !field.placeholder || !isShown(field)) continue
    const {font, paddingLeft, paddingRight} = getComputedStyle(field)
    pen.font = font
    const room =
      field.clientWidth - Number.parseFloat(paddingLeft) - Number.parseFloat(paddingRight)
    if (pen.measureText(field.placeholder).width > room + slack) {
      faults.push(`Out of its field: "${field.placeholder}"`)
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

  /** Whether scrolling brings a box out from under what floats over it. */
  function canComeOut(box: Box, cover: Box, element: Element): boolean {
    const scroller = scrollerOf(element)
    if (!scroller) return false
    const {scrollTop, scrollHeight, clientHeight} = scroller
    const frame = scroller.getBoundingClientRect()
    const highest = Math.max(box.top - (scrollHeight - clientHeight - scrollTop), frame.top)
    const lowest = Math.min(box.bottom + scrollTop, frame.bottom)
    return (
      highest + (box.bottom - box.top) <= cover.top + slack ||
      lowest - (box.bottom - box.top) >= cover.bottom - slack ||
      canComeOut(box, cover, scroller.parentElement ?? document.body)
    )
  }

  /** Whether all of a box is in sight, but for what floats over it. */
  function isInFrame(box: Box, element: Element | null): boolean {
    if (!element) return isWithin(box, {left: 0, top: 0, right: innerWidth, bottom: innerHeight})
    const isOpen = getComputedStyle(element).overflow === 'visible'
    return (
      (isOpen || isWithin(box, element.getBoundingClientRect())) &&
      isInFrame(box, element.parentElement)
    )
  }

  /** What lies over the middle of a box, as far as it doesn't belong to the same thing. */
  function coverOf(box: Box, element: Element): Element | undefined {
    const [x, y] = [(box.left + box.right) / 2, (box.top + box.bottom) / 2]
    const top = document.elementFromPoint(x, y)
    return top && !top.contains(element) && !element.contains(top) ? top : undefined
  }
  const isSeen = (element: Element, over: Element): boolean =>
    !element.contains(over) &&
    (!/^rgba.*, 0\)$/.test(getComputedStyle(element).backgroundColor) ||
      !!element.closest('svg, img') ||
      (!!element.parentElement && isSeen(element.parentElement, over)))

  function checkCover(box: Box, element: Element, isControl: boolean) {
    if (!isInFrame(box, element.parentElement)) return
    const cover = coverOf(box, element)
    if (!cover || !(isControl || isSeen(cover, element))) return
    // A message goes by itself or by a tap, and the shield of an opening dialog at once.
    if (cover.closest('[role=alert], [role=status], [data-testid=tap-shield]')) return
    const floating = cover.closest(controls) ?? cover
    if (!canComeOut(box, floating.getBoundingClientRect(), element))
      faults.push(`Covered by "${nameOf(floating)}": "${nameOf(element)}"`)
  }
  for (const {element, box} of targets) checkCover(box, element, true)
  texts.currentNode = document.body
  while (texts.nextNode()) {
    const holder = texts.currentNode.parentElement
    if (!holder || holder.closest('style, script') || !isShown(holder)) continue
    range.selectNodeContents(texts.currentNode)
    for (const line of range.getClientRects()) {
      // Its first, middle and last letters.
      const third = line.width / 3
      for (const left of [line.left, line.left + third, line.left + 2 * third]) {
        const {top, bottom} = line
        checkCover({left, right: left + third, top, bottom}, holder, false)
      }
    }
  }
  return [...new Set(faults)]
}
