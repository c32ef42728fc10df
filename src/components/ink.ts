import {createContext, useContext} from 'react'
import {darkColors, lightColors, type Palette, useColors, useThemeStore} from '@/stores/theme'
import {tintOn} from './look'

/** The contrast that small letters need against their ground (WCAG AA). */
const READABLE = 4.5

function luminance(color: string): number {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map(start => {
    const channel = Number.parseInt(color.slice(start, start + 2), 16) / 255
    return channel <= 0.04045 ? channel / 12.92 : ((channel + 0.055) / 1.055) ** 2.4
  })
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** From 1, the same brightness, to 21, black on white. Both colours are "#rrggbb". */
export function contrast(one: string, other: string): number {
  const [first, second] = [luminance(one) + 0.05, luminance(other) + 0.05]
  return Math.max(first, second) / Math.min(first, second)
}

/** The nearest shade of a colour that can be read as text on this ground. */
export function readableOn(ground: string, color: string): string {
  const end = contrast(ground, '#000000') > contrast(ground, '#ffffff') ? '#000000' : '#ffffff'
  for (let strength = 1; strength > 0; strength -= 0.04) {
    const shade = tintOn(end, color, strength)
    if (contrast(ground, shade) >= READABLE) return shade
  }
  return end
}

type Ink = Pick<Palette, 'text' | 'primary' | 'success' | 'warning' | 'error' | 'textSecondary'>

const inkOn = (
  ground: string,
  {text, primary, success, warning, error, textSecondary}: Palette,
): Ink => ({
  text: readableOn(ground, text),
  primary: readableOn(ground, primary),
  success: readableOn(ground, success),
  warning: readableOn(ground, warning),
  error: readableOn(ground, error),
  textSecondary: readableOn(ground, textSecondary),
})

// Worked out for the theme's ground that is hardest to read on; the others are then fine as well.
const darkInk = inkOn(darkColors.surface, darkColors)
const lightInk = inkOn(lightColors.background, lightColors)

/** The theme's colours for texts. As they are, some can't be read: amber on white, red on navy. */
export const useInk = (): Ink => useThemeStore(({mode}) => (mode === 'dark' ? darkInk : lightInk))

/** The colour that the texts inside lie on; undefined for any ground of the theme. */
export const GroundColor = createContext<string | undefined>(undefined)

/** The colour that something lies on, to mix its own shade with. */
export function useGround(): string {
  const {surface} = useColors()
  return useContext(GroundColor) ?? surface
}

/** What a text says by its colour; `quiet` is for what one may skip. */
export type Tone = keyof typeof INK | 'onPrimary'

const INK = {
  plain: 'text',
  quiet: 'textSecondary',
  primary: 'primary',
  success: 'success',
  warning: 'warning',
  error: 'error',
} as const satisfies Record<string, keyof Ink>

const shades = new Map<string, string>()

/** As `readableOn`. Texts ask at each drawing, and finding a shade takes some steps. */
export function shadeOn(ground: string, color: string): string {
  const key = ground + color
  const shade = shades.get(key) ?? readableOn(ground, color)
  shades.set(key, shade)
  return shade
}

/** The colour of a text or of an icon beside it, readable on the ground where it stands. */
export function useTone(tone: Tone = 'plain', own?: string): string {
  const ground = useContext(GroundColor)
  const ink = useInk()
  const colors = useColors()
  if (own) return shadeOn(ground ?? colors.surface, own)
  // The brand's white on amber stays white.
  if (tone === 'onPrimary') return colors.primaryText
  return ground ? shadeOn(ground, colors[INK[tone]]) : ink[INK[tone]]
}
