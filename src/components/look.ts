/** Measures that every screen shares; colours come from the theme. */
export const space = {xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32} as const

export const radius = {s: 8, control: 10, m: 12, l: 16, round: 999} as const

export const type = {
  /** Under an icon or in a badge, where nothing larger fits. */
  tiny: {fontSize: 10, lineHeight: 14},
  caption: {fontSize: 12, lineHeight: 16},
  small: {fontSize: 13, lineHeight: 18},
  body: {fontSize: 15, lineHeight: 22},
  /** What a field holds. */
  value: {fontSize: 16, lineHeight: 24},
  strong: {fontSize: 15, lineHeight: 22, fontWeight: '600'},
  heading: {fontSize: 17, lineHeight: 24, fontWeight: '700'},
  /** On the amber of a button, where white letters can only be read when they are this large. */
  action: {fontSize: 19, lineHeight: 26, fontWeight: '700'},
  title: {fontSize: 22, lineHeight: 30, fontWeight: '800'},
  /** The one number that a card or a field is about. */
  figure: {fontSize: 28, lineHeight: 36, fontWeight: '800'},
} as const

/** The smallest side of anything that a thumb has to hit. */
export const TOUCH = 44

/** Points that a target reaches beyond each edge: with them the smallest one has the 48 that Android asks for. */
export const AROUND = 2

/** The least height of rows right below each other, which have nothing to reach beyond their edges. */
export const ROW = TOUCH + 2 * AROUND

/** Content never grows wider than one comfortable column. */
export const CONTENT_WIDTH = 480

/** The column of lists and reports, centred on a wide screen. */
export const contentWide = {width: '100%', maxWidth: 1024, alignSelf: 'center'} as const

/** The column of forms, centred on a wide screen. */
export const formWide = {...contentWide, maxWidth: 720} as const

/** Every text input sets it. Android has a good default of its own. */
export const INPUT_FONT_FAMILY: string | undefined = undefined

/** A palette colour made translucent; `alpha` from 0 to 1. */
export const tint = (color: string, alpha: number): string =>
  color +
  Math.round(alpha * 255)
    .toString(16)
    .padStart(2, '0')

/** How much of the accent colour the ground of a chosen one has. */
export const CHOSEN = 0.16

/** The same shade as an opaque colour, for what lies over the pattern of a page. */
export function tintOn(ground: string, color: string, alpha: number): string {
  const mixed = [1, 3, 5].map(start => {
    const channel = (hex: string) => Number.parseInt(hex.slice(start, start + 2), 16)
    const value = Math.round(channel(color) * alpha + channel(ground) * (1 - alpha))
    return value.toString(16).padStart(2, '0')
  })
  return `#${mixed.join('')}`
}
