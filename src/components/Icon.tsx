import FontAwesome5 from '@expo/vector-icons/FontAwesome5'
import type {ComponentProps} from 'react'

export type IconName = ComponentProps<typeof FontAwesome5>['name']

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
])

export const safeFaIcon = (name: string): IconName => OLDER_NAMES.get(name) ?? name
