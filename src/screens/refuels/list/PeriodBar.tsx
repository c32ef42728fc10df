import {Pressable, StyleSheet, Text, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {TOUCH, type} from '@/components/look'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {fmtMonthLabel} from '../months'
import type {MonthView} from './useMonthView'

/** Which month is shown, between the ways to its neighbours. */
export function PeriodBar({view}: {view: MonthView}) {
  const t = useT()
  const {text} = useColors()
  const {month, previous, next, show} = view
  if (!month) return null
  return (
    <View style={styles.bar}>
      <Arrow icon="chevron-left" to={previous} onPress={show} />
      <View role="status" aria-live="polite" style={styles.words}>
        <Text style={[styles.label, {color: text}]}>
          {t('refuels.viewing_period', {label: fmtMonthLabel(month)})}
        </Text>
      </View>
      <Arrow icon="chevron-right" to={next} onPress={show} />
    </View>
  )
}

type ArrowProps = {icon: IconName; to: string | null; onPress(month: string): void}

function Arrow({icon, to, onPress}: ArrowProps) {
  const {primary} = useColors()
  const mark = <Icon name={icon} size={16} color={primary} />
  if (!to) return <View style={[styles.arrow, styles.disabled]}>{mark}</View>
  return (
    <Pressable
      role="button"
      aria-label={fmtMonthLabel(to)}
      onPress={() => onPress(to)}
      style={({pressed}) => [styles.arrow, pressed && styles.pressed]}
    >
      {mark}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  words: {flexShrink: 1},
  label: {...type.strong, textAlign: 'center'},
  arrow: {width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center'},
  disabled: {opacity: 0.3},
  pressed: {opacity: 0.6},
})
