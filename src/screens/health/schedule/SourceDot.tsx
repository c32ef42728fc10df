import {StyleSheet, View} from 'react-native'
import type {ScheduleItem} from '@/api/maintenanceSchedule'
import {radius, space, type} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {type Palette, useColors} from '@/stores/theme'

type Source = Pick<ScheduleItem, 'source' | 'confidence'>
type Mark = {labelKey: TextKey; color: 'success' | 'warning' | 'textSecondary'}

const MARKS: Partial<Record<string, Mark>> = {
  high: {labelKey: 'maintenance_schedule.verified', color: 'success'},
  medium: {labelKey: 'maintenance_schedule.reference_info', color: 'warning'},
}
const UNVERIFIED: Mark = {labelKey: 'maintenance_schedule.unverified', color: 'textSecondary'}

/** How far the maker's figures can be relied on; estimates have no mark. */
export const markOf = ({source, confidence}: Source): Mark | undefined =>
  source === 'spec' ? (MARKS[confidence] ?? UNVERIFIED) : undefined

/** A ring for an estimate. */
export function SourceDot({mark}: {mark: Mark | undefined}) {
  const colors: Palette = useColors()
  const height = type.body.lineHeight * useLetterSize()
  const color = colors[mark?.color ?? 'textSecondary']
  return (
    <View style={[styles.place, {height}]}>
      <View style={[styles.dot, {borderColor: color}, mark && {backgroundColor: color}]} />
    </View>
  )
}

export function SourceLegend() {
  const t = useT()
  return (
    <View>
      <View style={styles.line}>
        <SourceDot mark={undefined} />
        <Text kind="small" tone="quiet" style={styles.words}>
          {t('maintenance_schedule.generic_estimate')}
        </Text>
      </View>
      <View style={styles.line}>
        <SourceDot mark={MARKS.high} />
        <Text kind="small" tone="quiet" style={styles.words}>
          {t('maintenance_schedule.verified')}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  place: {justifyContent: 'center'},
  dot: {width: 9, height: 9, borderWidth: 1.5, borderRadius: radius.round},
  line: {flexDirection: 'row', alignItems: 'flex-start', gap: space.s},
  words: {flex: 1, paddingVertical: 2},
})
