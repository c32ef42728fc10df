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

/** Stands behind a screen's content. */
export function AppBgPattern({opacity}: {opacity?: number}) {
  const {mode, colors} = useThemeStore()
  const faint = mode === 'light' ? 0.04 : 0.055
  return <IconPattern icons={ICONS} cell={96} color={colors.text} opacity={opacity ?? faint} />
}
