/** Where the button rests: as a tab at an edge of the screen, or beside it as a bubble. */
export type Dock = {isDocked: boolean; side: 'left' | 'right'; y: number}

type Size = {width: number; height: number}

/** The side of the button's box, also where most of it lies beyond the edge. */
export const BOX = 64
/** How far it reaches into the screen: a little more than the margin that every screen keeps free. */
const DOCKED_WIDTH = 20
const MARGIN = 12
const FREE_AT_ENDS = 60

export const atStart = ({height}: Size): Dock => ({
  isDocked: true,
  side: 'right',
  y: Math.round(0.6 * height),
})

/** The upper left corner of its box. */
export function placeOf({isDocked, side, y}: Dock, {width, height}: Size) {
  const visible = isDocked ? DOCKED_WIDTH : MARGIN + BOX
  return {
    x: side === 'left' ? visible - BOX : width - visible,
    y: Math.max(FREE_AT_ENDS, Math.min(y, height - BOX - FREE_AT_ENDS)),
  }
}

/** Let go of at a place, it goes to the nearer edge. */
export const dockedFrom = ({x, y}: {x: number; y: number}, {width}: Size): Dock => ({
  isDocked: true,
  side: x + BOX / 2 < width / 2 ? 'left' : 'right',
  y,
})
