import type {IconName} from '@/components/icons/Icon'
import {IconPattern} from '@/components/icons/IconPattern'

const ICONS: readonly IconName[] = [
  'gas-pump',
  'tint',
  'car',
  'car-side',
  'oil-can',
  'wrench',
  'gas-pump',
  'tint',
  'car',
]

/** Behind the sign-in screens. */
export const BgPattern = () => (
  <IconPattern icons={ICONS} cell={90} color="#ffffff" opacity={0.07} />
)
