import type glyphs from '@expo/vector-icons/build/vendor/react-native-vector-icons/glyphmaps/FontAwesome5Free.json'
import FontAwesome5 from '@expo/vector-icons/FontAwesome5'

export type IconName = keyof typeof glyphs

type Props = {name: IconName; size?: number; color: string; brand?: boolean}

/** Decoration only: whatever an icon means is said by the label beside it or around it. */
export function Icon({name, size = 18, color, brand}: Props) {
  return (
    <FontAwesome5
      name={name}
      size={size}
      color={color}
      solid={!brand}
      brand={brand}
      aria-hidden
      importantForAccessibility="no"
    />
  )
}

/** Server data names icons as a newer set does. */
const OLDER_NAMES = new Map<string, IconName>([
  ['mountain-sun', 'mountain'],
  ['gauge-high', 'tachometer-alt'],
  ['gauge', 'tachometer-alt'],
  ['screwdriver-wrench', 'tools'],
  ['heart-pulse', 'heartbeat'],
  ['calendar-days', 'calendar-alt'],
  ['circle-dot', 'dot-circle'],
])

/** One that this version doesn't know is drawn as a question mark. */
export const safeFaIcon = (name: string): IconName => OLDER_NAMES.get(name) ?? (name as IconName)
