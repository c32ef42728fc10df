import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {TimelineEntry} from '@/api/timeline'
import {Card} from '@/components/cards/Card'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {displayDate} from '@/region/day'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'

const ICONS: Partial<Record<string, IconName>> = {
  refuel: 'gas-pump',
  service: 'wrench',
  odometer: 'road',
}

/** Whatever was logged that has no card of its own. */
export const TimelineItem = memo(({item}: {item: TimelineEntry}) => {
  const {textSecondary} = useColors()
  const {formatKm, formatVND} = useFormat()
  const {type, title, date, detail, odometer, cost} = item
  const [first, ...further] = (detail ?? '').split(' · ').filter(Boolean)
  return (
    <Card style={styles.card}>
      <View style={styles.line}>
        <IconText
          kind="strong"
          icon={ICONS[type] ?? 'circle'}
          iconColor={textSecondary}
          style={styles.title}
        >
          {title || type}
        </IconText>
        <Text tone="quiet" style={styles.figures}>
          {displayDate(date)}
        </Text>
      </View>
      {(!!first || odometer != null) && (
        <View style={styles.line}>
          <Text numberOfLines={1} style={styles.words}>
            {first}
          </Text>
          {odometer != null && <Text tone="quiet">{`ODO: ${formatKm(odometer)}`}</Text>}
        </View>
      )}
      {further.length > 0 && (
        <Text kind="small" tone="quiet">
          {further.join('  •  ')}
        </Text>
      )}
      {!!cost && cost > 0 && (
        <Text bold tone="primary">
          {formatVND(cost)}
        </Text>
      )}
    </Card>
  )
})

const row = {flexDirection: 'row', alignItems: 'center'} as const

const styles = StyleSheet.create({
  card: {gap: 6, padding: space.m},
  line: {...row, flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.s},
  title: {flexShrink: 1},
  words: {flexShrink: 1},
  figures: {fontVariant: ['tabular-nums']},
})
