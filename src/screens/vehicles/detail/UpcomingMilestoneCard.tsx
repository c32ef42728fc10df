import {useNavigation} from '@react-navigation/native'
import {StyleSheet, Text, View} from 'react-native'
import type {MaintenanceMilestone} from '@/api/vehicles'
import {Fold} from '@/components/Fold'
import {Icon} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {LinkButton} from '@/components/LinkButton'
import {radius, space, tint, tintOn, type} from '@/components/look'
import {Tag} from '@/components/Tag'
import {useT} from '@/i18n'
import {isBuilt} from '@/navigation/built'
import {formatKm, formatVND} from '@/region'
import {useRegion} from '@/stores/region'
import {type Palette, useColors} from '@/stores/theme'

type Props = {
  milestone: MaintenanceMilestone
  /** The catalogue's model; without it there is no schedule to open. */
  modelId?: number
  brandName?: string
  modelName?: string
}

/** What the maker's schedule asks for next. Amounts follow the active region. */
export function UpcomingMilestoneCard({milestone, ...model}: Props) {
  const t = useT()
  const colors = useColors()
  const ink = useInk()
  const region = useRegion()
  const navigation = useNavigation()
  const {checkpoint, remaining_km, items} = milestone
  const frame = {
    backgroundColor: tintOn(colors.surface, colors.warning, 0x14 / 0xff),
    borderColor: tint(colors.warning, 0x55 / 0xff),
  }

  return (
    <Fold
      style={[styles.card, frame]}
      head={
        <View style={styles.head}>
          <View style={styles.firstLine}>
            <View style={styles.titleLine}>
              <Icon name="road" size={14} color={colors.warning} />
              <Text style={[styles.title, {color: colors.text}]}>
                {t('maintenance_schedule.upcoming_at_checkpoint', {
                  cp: formatKm(checkpoint, region),
                })}
              </Text>
            </View>
            <Tag
              label={t('maintenance_schedule.generic_suggestion_tag')}
              color={colors.textSecondary}
            />
          </View>
          <Text style={[type.small, {color: ink.textSecondary}]}>
            {t('maintenance_schedule.remaining_km_short', {km: formatKm(remaining_km, region)})}
            {'  ·  '}
            {t('maintenance_schedule.n_items', {n: items.length})}
          </Text>
        </View>
      }
    >
      <View style={styles.items}>
        {items.map(item => (
          <View key={item.hang_muc} style={styles.item}>
            <View style={styles.mark}>
              <Mark item={item} colors={colors} />
            </View>
            <Text numberOfLines={1} style={[styles.name, {color: colors.text}]}>
              {item.hang_muc_label || item.hang_muc}
            </Text>
            {item.cost && (
              <Text style={[styles.cost, {color: ink.primary}]}>
                ~{formatVND(item.cost.median, region)}
              </Text>
            )}
          </View>
        ))}
      </View>
      {!!model.modelId && isBuilt('MaintenanceSchedule') && (
        <View style={styles.link}>
          <LinkButton
            onward
            label={t('maintenance_schedule.view_full_schedule')}
            onPress={() => navigation.navigate('MaintenanceSchedule', model)}
          />
        </View>
      )}
    </Fold>
  )
}

type Item = MaintenanceMilestone['items'][number]

function Mark({item, colors}: {item: Item; colors: Palette}) {
  if (item.done) return <Icon name="check-circle" size={15} color={colors.success} />
  if (item.tracked) return <Icon name="bell" size={14} color="#f59e0b" />
  return <View style={[styles.open, {borderColor: colors.border}]} />
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: radius.m},
  head: {gap: 2, paddingVertical: space.xs},
  firstLine: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  titleLine: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.s},
  title: {...type.strong, flexShrink: 1, fontWeight: '700'},
  items: {paddingHorizontal: space.l, paddingBottom: space.m, gap: 10},
  item: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  mark: {width: 18, alignItems: 'center'},
  open: {width: 14, height: 14, borderWidth: 1.5, borderRadius: radius.round},
  name: {...type.small, flex: 1},
  cost: {...type.small, fontWeight: '700'},
  link: {paddingHorizontal: space.l},
})
