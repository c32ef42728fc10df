import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {useColors} from '@/stores/theme'
import {toggled} from '../choices/Chip'
import {Icon, type IconName} from '../icons/Icon'
import {Tag} from '../labels/Tag'
import {radius, space} from '../look'
import {Text} from '../Text'
import {Touch} from '../Touch'

export type ChartMode = 'line' | 'bar'

type Props = {
  label: string
  value: string
  /** Absent while a point is selected. */
  valueColor?: string
  /** Against the point before, in percent. */
  change: number | null
  compact?: boolean
  /** Between label and value. */
  slot?: ReactNode
  /** The switch between line and bars. */
  toggle?: ReactNode
}

export function ChartHeader({label, value, valueColor, change, compact, slot, toggle}: Props) {
  const flexBasis = 56 * useLetterSize()
  const percent = Math.round(change ?? 0)
  return (
    <View accessible style={styles.header}>
      <Text kind={compact ? 'caption' : 'small'} tone="quiet" style={[styles.label, {flexBasis}]}>
        {label}
      </Text>
      {slot}
      <Text bold kind={compact ? 'strong' : 'heading'} color={valueColor}>
        {value}
      </Text>
      {percent !== 0 && <Change percent={percent} />}
      {toggle}
    </View>
  )
}

/** Whether it has become more or less. What these charts show costs money, so rising is the bad direction. */
function Change({percent}: {percent: number}) {
  const {error, success} = useColors()
  const t = useT()
  return (
    <Tag
      label={t(percent > 0 ? 'common.chart_more' : 'common.chart_less', {
        percent: `${Math.abs(percent)}%`,
      })}
      color={percent > 0 ? error : success}
    />
  )
}

const MODES: readonly {mode: ChartMode; icon: IconName; labelKey: TextKey}[] = [
  {mode: 'line', icon: 'chart-line', labelKey: 'common.chart_mode_line'},
  {mode: 'bar', icon: 'chart-bar', labelKey: 'common.chart_mode_bar'},
]

type ToggleProps = {mode: ChartMode; color: string; onChange(mode: ChartMode): void}

export function ModeToggle({mode: current, color, onChange}: ToggleProps) {
  const {card, textSecondary} = useColors()
  const t = useT()
  return (
    <View style={styles.toggle}>
      {MODES.map(({mode, icon, labelKey}) => {
        const selected = mode === current
        return (
          <Touch
            key={mode}
            label={t(labelKey)}
            {...toggled(selected)}
            onPress={() => onChange(mode)}
            style={styles.target}
          >
            <View style={[styles.mode, selected && {backgroundColor: color}]}>
              <Icon name={icon} size={13} color={selected ? card : textSecondary} />
            </View>
          </Touch>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  // With large texts the switch takes a line of its own before the value is cut.
  header: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: space.s,
  },
  label: {flexGrow: 1, flexShrink: 1},
  toggle: {flexDirection: 'row', marginRight: -space.s},
  target: {alignItems: 'center'},
  mode: {
    width: 32,
    height: 28,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
