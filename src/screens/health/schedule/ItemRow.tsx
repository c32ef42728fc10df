import {StyleSheet, View} from 'react-native'
import type {ScheduleItem} from '@/api/maintenanceSchedule'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'
import type {Position} from './position'
import {markOf, SourceDot} from './SourceDot'

type Props = {item: ScheduleItem; position: Position | null | undefined}

/** One piece of work: how often, what it costs, and whether the owner has seen to it. */
export function ItemRow({item, position}: Props) {
  const t = useT()
  const {border, success} = useColors()
  const {formatKm, formatVND} = useFormat()
  const {hang_muc: work, interval_km: km, interval_thang: months, cost} = item
  const mark = markOf(item)
  const cycle = [km && formatKm(km), months && t('maintenance_schedule.n_months', {n: months})]
  const details = [cycle.filter(Boolean).join(' / '), mark && t(mark.labelKey)]
    .filter(Boolean)
    .join('  ·  ')
  return (
    <View style={[styles.row, {borderTopColor: border}]}>
      <SourceDot mark={mark} />
      <View style={styles.words}>
        <View style={styles.name}>
          <Text kind="strong" style={styles.shrinks}>
            {item.hang_muc_label || work}
          </Text>
          {position?.done?.[work] ? (
            <LineIcon name="check-circle" size={14} color={success} />
          ) : (
            position?.tracked?.[work] && <LineIcon name="bell" size={13} color="#f59e0b" />
          )}
        </View>
        {!!details && (
          <Text kind="small" tone="quiet">
            {details}
          </Text>
        )}
        {cost && (
          <Text kind="small" tone="primary">
            ~{formatVND(cost.median)} ({t('maintenance_schedule.cost_hint', {n: cost.count})})
          </Text>
        )}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: space.m,
    marginHorizontal: space.l,
    paddingVertical: space.s,
    borderTopWidth: 1,
  },
  words: {flex: 1},
  name: {flexDirection: 'row', gap: space.s},
  shrinks: {flexShrink: 1},
})
