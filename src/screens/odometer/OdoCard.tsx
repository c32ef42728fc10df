import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {OdometerReading} from '@/api/odometer'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {DISTANCE_LABEL} from '@/region'
import {displayDate} from '@/region/day'
import {useFormat, useRegion} from '@/stores/region'
import {noteText} from './automaticNotes'

type Props = {
  reading: OdometerReading
  /** Its name, in a list with several vehicles. */
  vehicle?: string
  onPress(id: number): void
}

export const OdoCard = memo(({reading, vehicle, onPress}: Props) => {
  const t = useT()
  const {formatKm, formatWayTo} = useFormat()
  const unit = DISTANCE_LABEL[useRegion().distance]
  const isStacked = useLetterSize() > LARGEST_BESIDE
  const driven = reading.km_since_last ?? reading.delta ?? 0
  return (
    <Card onPress={() => onPress(reading.id)} style={styles.card}>
      <View style={[styles.left, !!vehicle && styles.column, isStacked && styles.above]}>
        <Text kind="small" tone="quiet" style={styles.figures}>
          {displayDate(reading.ngay)}
        </Text>
        {!!vehicle && (
          <Text kind="caption" tone="quiet" numberOfLines={2}>
            {vehicle}
          </Text>
        )}
      </View>
      <View style={styles.middle}>
        <Text kind="heading" style={styles.figures}>
          {formatKm(reading.odometer).slice(0, -unit.length)}
          <Span kind="small" tone="quiet">
            {unit}
          </Span>
        </Text>
        {driven > 0 && (
          <Text kind="small" tone="success">
            +{formatWayTo(reading.odometer, driven)}
          </Text>
        )}
        {!!reading.warning && (
          <IconText kind="small" icon="exclamation-triangle" tone="warning">
            {reading.warning}
          </IconText>
        )}
        {!!reading.ghi_chu && (
          <Text kind="small" tone="quiet" numberOfLines={2} style={styles.note}>
            {noteText(reading.ghi_chu, t)}
          </Text>
        )}
      </View>
      <Chevron />
    </Card>
  )
})

/** With larger letters the day takes a line of its own, over the reading. */
const LARGEST_BESIDE = 1.3

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: space.m,
    paddingHorizontal: 14,
    paddingVertical: space.m,
  },
  left: {gap: 2},
  // The same for all names, so that the readings stand below each other.
  column: {width: '36%'},
  above: {width: '100%'},
  figures: {fontVariant: ['tabular-nums']},
  middle: {flex: 1},
  note: {fontStyle: 'italic'},
})
