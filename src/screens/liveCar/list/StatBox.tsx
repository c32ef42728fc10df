import {StyleSheet} from 'react-native'
import {Ground} from '@/components/cards/Ground'
import type {IconName} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {radius, space} from '@/components/look'
import {Text} from '@/components/Text'
import {formatShort} from '@/region'
import {useColors} from '@/stores/theme'
import {ALARM} from '../car/alarming'

type Props = {
  label: string
  value: number | string | null
  unit?: string
  icon: IconName
  color?: string
  /** A warning speaks of it. */
  isAlarming?: boolean
}

/** One value of the car, as wide as its row has room. */
export function StatBox({label, value, unit = '', icon, color = '#3B82F6', isAlarming}: Props) {
  const {surface, border} = useColors()
  const figure = shown(value, unit)
  return (
    <Ground
      accessible
      aria-label={`${label}, ${figure}`}
      color={isAlarming ? ALARM : surface}
      style={[styles.box, {borderColor: isAlarming ? ALARM : border}]}
    >
      <IconBadge
        small
        icon={isAlarming ? 'exclamation-triangle' : icon}
        color={isAlarming ? '#FFFFFF' : color}
      />
      <Text kind="heading" numberOfLines={1} adjustsFontSizeToFit>
        {figure}
      </Text>
      <Text kind="caption" tone="quiet" centred>
        {label}
      </Text>
    </Ground>
  )
}

const shown = (value: Props['value'], unit: string): string =>
  value === null ? '-' : (typeof value === 'number' ? formatShort(value, 1) : value) + unit

const styles = StyleSheet.create({
  box: {
    flex: 1,
    minWidth: 80,
    alignItems: 'center',
    gap: space.xs,
    padding: space.m,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.m,
  },
})
