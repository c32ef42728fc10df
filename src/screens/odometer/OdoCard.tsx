import {memo} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import type {OdometerReading} from '@/api/odometer'
import {Card} from '@/components/Card'
import {Icon} from '@/components/Icon'
import {useInk} from '@/components/ink'
import {space, type} from '@/components/look'
import {displayDate} from '@/components/text/day'
import {DISTANCE_LABEL, formatKm, type RegionProfile} from '@/region'
import {useRegion} from '@/stores/region'
import {useColors} from '@/stores/theme'

type Props = {
  reading: OdometerReading
  /** Of the reading's own vehicle. */
  region?: RegionProfile
  /** Where readings of several vehicles stand together. */
  vehicle?: string
  onPress(id: number): void
}

export const OdoCard = memo(({reading, region: own, vehicle, onPress}: Props) => {
  const colors = useColors()
  const {success} = useInk()
  const active = useRegion()
  const region = own ?? active
  const unit = DISTANCE_LABEL[region.distance]
  const driven = reading.km_since_last ?? reading.delta ?? 0
  return (
    <Card onPress={() => onPress(reading.id)} style={styles.card}>
      <View style={[styles.left, !!vehicle && styles.column]}>
        <Text style={[styles.day, {color: colors.textSecondary}]}>{displayDate(reading.ngay)}</Text>
        {!!vehicle && (
          <Text numberOfLines={2} style={[type.caption, {color: colors.textSecondary}]}>
            {vehicle}
          </Text>
        )}
      </View>
      <View style={styles.middle}>
        <Text style={[styles.figure, {color: colors.text}]}>
          {formatKm(reading.odometer, region).slice(0, -unit.length)}
          <Text style={[styles.unit, {color: colors.textSecondary}]}>{unit}</Text>
        </Text>
        {driven > 0 && (
          <Text style={[type.small, {color: success}]}>+{formatKm(driven, region)}</Text>
        )}
        {!!reading.ghi_chu && (
          <Text numberOfLines={2} style={[styles.note, {color: colors.textSecondary}]}>
            {reading.ghi_chu}
          </Text>
        )}
      </View>
      <Icon name="chevron-right" size={11} color={colors.textSecondary} />
    </Card>
  )
})

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.m,
    paddingHorizontal: 14,
    paddingVertical: space.m,
  },
  left: {gap: 2},
  // The same for all names, so that the readings stand below each other.
  column: {width: '36%'},
  day: {...type.small, fontVariant: ['tabular-nums']},
  middle: {flex: 1},
  figure: {...type.heading, fontVariant: ['tabular-nums']},
  unit: type.small,
  note: {...type.small, fontStyle: 'italic'},
})
