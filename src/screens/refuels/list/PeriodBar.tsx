import {StyleSheet, View} from 'react-native'
import {Icon, type IconName} from '@/components/Icon'
import {IconButton} from '@/components/IconButton'
import {TOUCH} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {fmtMonthLabel} from '../months'
import type {MonthView} from './useMonthView'

/** Which month is shown, between the ways to its neighbours. */
export function PeriodBar({view}: {view: MonthView}) {
  const t = useT()
  const {month, previous, next, show} = view
  if (!month) return null
  return (
    <View style={styles.bar}>
      <Arrow icon="chevron-left" to={previous} onPress={show} />
      <View role="status" aria-live="polite" style={styles.words}>
        <Text kind="strong" style={styles.label}>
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
  return to ? (
    <IconButton icon={icon} label={fmtMonthLabel(to)} color={primary} onPress={() => onPress(to)} />
  ) : (
    <View style={styles.end}>
      <Icon name={icon} size={18} color={primary} />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  words: {flexShrink: 1},
  label: {textAlign: 'center'},
  end: {width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center', opacity: 0.3},
})
