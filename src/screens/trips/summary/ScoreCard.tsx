import {useNavigation} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import type {GpsTripRow} from '@/api/trips'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Card} from '@/components/cards/Card'
import {DrivingScoreBadge} from '@/components/drivingScore/DrivingScoreBadge'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {scoreGpsTripStandalone} from '@/services/drivingScore/tripScore'
import {daysSinceLastTrip, GPS_SCORE_STALE_DAYS} from '@/services/gps/recency'
import {useColors} from '@/stores/theme'
import type {DrivingOnTrips} from '../driving'
import {HarshFacts} from '../HarshFacts'

type Trips = readonly GpsTripRow[]
type Props = {vehicleId: number; trips: Trips; driving: DrivingOnTrips['data']}

/** How the listed trips were driven, together; nothing once the vehicle has stood for a month. */
export function ScoreCard({vehicleId, trips, driving}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const {primary} = useColors()
  const summary = summaryOf(trips, driving)
  if (!summary) return null
  const {avgScore, scoredTrips, ...counts} = summary
  const hasEvents = Object.values(counts).some(count => count > 0)
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <IconText bold icon="tachometer-alt" iconColor={primary} style={styles.title}>
          {t('gps_trips.gps_score_title')}
        </IconText>
        <DrivingScoreBadge size="sm" score={avgScore} />
      </View>
      <Text kind="small" tone="quiet">
        {t('gps_trips.gps_score_subtitle', {n: scoredTrips})}
      </Text>
      {hasEvents && (
        <>
          <View style={styles.chips}>
            <HarshFacts {...counts} />
          </View>
          <LinkButton
            onward
            label={`${t('gps_trips.gps_score_view_detail')} ›`}
            onPress={() => navigation.navigate('GpsDrivingEvents', {vehicleId})}
          />
        </>
      )}
    </Card>
  )
}

function summaryOf(trips: Trips, driving: Props['driving']) {
  const days = daysSinceLastTrip(trips)
  if (days !== null && days > GPS_SCORE_STALE_DAYS) return null
  const scored = trips.flatMap(
    ({id, distance_km}) =>
      scoreGpsTripStandalone({distanceKm: distance_km, driving: driving[id] ?? null}) ?? [],
  )
  if (!scored.length) return null
  const total = (figure: keyof (typeof scored)[number]) =>
    scored.reduce((sum, trip) => sum + trip[figure], 0)
  return {
    avgScore: Math.round(total('score') / scored.length),
    scoredTrips: scored.length,
    harshBrakeCount: total('harshBrakeCount'),
    harshAccelCount: total('harshAccelCount'),
    corneringCount: total('corneringCount'),
  }
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  title: {flexGrow: 1, flexShrink: 1, flexBasis: 160},
  chips: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.m, rowGap: space.xs},
})
