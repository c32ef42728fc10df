import {useThemeStore} from '@/stores/theme'
import type {IconName} from '../icons/Icon'
import {IconPattern} from '../icons/IconPattern'

const ICONS: readonly IconName[] = [
  'gas-pump',
  'tint',
  'car',
  'car-side',
  'oil-can',
  'wrench',
  'car-side',
  'gas-pump',
  'tint',
  'car',
]

/** The side of the square around each icon. */
export const CELL = 96

/** Stands where a screen is empty. */
export function AppBgPattern({opacity}: {opacity?: number}) {
  const {mode, colors} = useThemeStore()
  const faint = mode === 'light' ? 0.04 : 0.055
  return <IconPattern icons={ICONS} cell={CELL} color={colors.text} opacity={opacity ?? faint} />
}
