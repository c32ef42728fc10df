import type {ReactNode} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import {type TextKey, useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {toggled} from '../Chip'
import {Icon, type IconName} from '../Icon'
import {readableOn} from '../ink'
import {radius, space, TOUCH, tint, tintOn, type} from '../look'

export type ChartMode = 'line' | 'bar'

type Props = {
  label: string
  value: string
  valueColor: string
  /** In percent. */
  change: number | null
  compact?: boolean
  /** Between label and value. */
  slot?: ReactNode
  /** The switch between line and bars. */
  toggle?: ReactNode
}

export function ChartHeader({label, value, valueColor, change, compact, slot, toggle}: Props) {
  const {textSecondary} = useColors()
  return (
    <View style={styles.header}>
      <Text
        aria-live="polite"
        style={[compact ? type.caption : type.small, styles.label, {color: textSecondary}]}
      >
        {label}
      </Text>
      {slot}
      <Text
        aria-live="polite"
        numberOfLines={1}
        style={[compact ? styles.compactValue : styles.value, {color: valueColor}]}
      >
        {value}
      </Text>
      {change !== null && <Change percent={change} />}
      {toggle}
    </View>
  )
}

const SHADE = 0.15

/** What these charts show costs money, so rising is the bad direction. */
function Change({percent}: {percent: number}) {
  const {error, success, surface} = useColors()
  const color = percent > 0 ? error : success
  const ink = readableOn(tintOn(surface, color, SHADE), color)
  return (
    <View style={[styles.change, {backgroundColor: tint(color, SHADE)}]}>
      <Icon name={percent > 0 ? 'arrow-up' : 'arrow-down'} size={10} color={ink} />
      <Text style={[styles.percent, {color: ink}]}>{Math.round(Math.abs(percent))}%</Text>
    </View>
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
          <Pressable
            key={mode}
            role="button"
            aria-label={t(labelKey)}
            {...toggled(selected)}
            onPress={() => onChange(mode)}
            style={styles.target}
          >
            <View style={[styles.mode, selected && {backgroundColor: color}]}>
              <Icon name={icon} size={13} color={selected ? card : textSecondary} />
            </View>
          </Pressable>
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
  label: {flexGrow: 1, flexShrink: 1, flexBasis: 56},
  value: {fontSize: 17, lineHeight: 24, fontWeight: '700'},
  compactValue: {fontSize: 14, lineHeight: 20, fontWeight: '700'},
  change: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 7,
    paddingVertical: 2,
    borderRadius: radius.round,
  },
  percent: {...type.caption, fontWeight: '700'},
  toggle: {flexDirection: 'row', marginRight: -space.s},
  target: {
    minWidth: TOUCH,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mode: {
    width: 32,
    height: 28,
    borderRadius: radius.s,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
