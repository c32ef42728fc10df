import dayjs from 'dayjs'
import {memo, useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {TripRoutes} from '@/api/tripRoutes'
import type {GpsRoutePoint, GpsTripRow} from '@/api/trips'
import {Button} from '@/components/buttons/Button'
import {DrivingScoreBadge} from '@/components/drivingScore/DrivingScoreBadge'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {LineIcon} from '@/components/icons/LineIcon'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {RouteMap} from '@/components/routeMap/RouteMap'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import {type Driving, scoreGpsTripStandalone} from '@/services/drivingScore/tripScore'
import {Fact} from '../Fact'
import {exportTripGpx} from '../gpx/exportGpx'
import {HarshFacts} from '../HarshFacts'
import {MissingRoute} from '../MissingRoute'
import {formatDuration, secondsOf} from './days'
import {driveEventsOn} from './driveEvents'

export type TripActions = {
  onToggle(id: number): void
  onEditNote(trip: GpsTripRow): void
  onDelete(trip: GpsTripRow): void
}

type Driven = {trip: GpsTripRow; driving: Driving | null}
type Props = TripActions &
  Driven & {
    /** Only for an open trip. */
    routes: TripRoutes | null
  }

/** One trip of a day; open, it shows the way and what can be done with it. */
export const TripRow = memo(({trip, driving, routes, onToggle, ...actions}: Props) => {
  const t = useT()
  const color = useTone('primary')
  const expanded = !!routes
  return (
    <View>
      <Touch aria-expanded={expanded} onPress={() => onToggle(trip.id)} style={styles.folded}>
        <View style={styles.top}>
          <View style={styles.words}>
            <Text kind="small" tone="quiet">
              {dayjs(trip.started_at).format('DD/MM HH:mm')}
            </Text>
            <Text kind="heading">{formatNumber(trip.distance_km, 1)} km</Text>
          </View>
          <Text bold kind="small" tone="primary">
            {t(expanded ? 'gps_trips.collapse' : 'gps_trips.details')}
          </Text>
          <LineIcon
            kind="small"
            name={expanded ? 'chevron-up' : 'chevron-down'}
            size={11}
            color={color}
          />
        </View>
        <Place icon="map-marker-alt" color="#10b981" address={trip.start_address} />
        <Place icon="flag-checkered" color="#f43f5e" address={trip.end_address} />
        {!!trip.ghi_chu && (
          <Text kind="small" numberOfLines={expanded ? undefined : 2} style={styles.note}>
            {`“${trip.ghi_chu}”`}
          </Text>
        )}
        <Facts trip={trip} driving={driving} />
      </Touch>
      {routes && <Opened trip={trip} routes={routes} {...actions} />}
    </View>
  )
})

type PlaceProps = {icon: IconName; color: string; address?: string | null}

const Place = ({icon, color, address}: PlaceProps) =>
  address ? (
    <IconText kind="small" numberOfLines={2} icon={icon} iconColor={color}>
      {address}
    </IconText>
  ) : null

function Facts({trip, driving}: Driven) {
  const t = useT()
  const {distance_km: distanceKm, avg_speed_kmh: average, max_speed_kmh: top} = trip
  const seconds = secondsOf(trip)
  const driven = scoreGpsTripStandalone({distanceKm, driving})
  return (
    <>
      {driven && <Score score={driven.score} />}
      <View style={styles.chips}>
        {seconds > 0 && <Fact icon="clock" text={formatDuration(seconds, t)} />}
        {average !== null && (
          <Fact icon="tachometer-alt" text={t('gps_trips.avg_speed', {spd: average})} />
        )}
        {top !== null && <Fact icon="flag-checkered" text={t('gps_trips.max_speed', {spd: top})} />}
        {driven && <HarshFacts {...driven} />}
      </View>
    </>
  )
}

function Score({score}: {score: number}) {
  const t = useT()
  return (
    <View style={styles.score}>
      <Fact icon="tachometer-alt" text={t('gps_trips.gps_score_title')} />
      <DrivingScoreBadge size="sm" score={score} />
    </View>
  )
}

type OpenedProps = {trip: GpsTripRow; routes: TripRoutes} & Omit<TripActions, 'onToggle'>

function Opened({trip, routes, onEditNote, onDelete}: OpenedProps) {
  const t = useT()
  const route = routes.data[trip.id]
  return (
    <View style={styles.opened}>
      {route && route.length > 1 ? (
        <Replay route={route} />
      ) : (
        <MissingRoute isLoaded={!!route} routes={routes} height={MAP_HEIGHT} />
      )}
      <View style={styles.buttons}>
        <Button
          small
          kind="secondary"
          icon="pen"
          label={t('gps_trips.note_button')}
          onPress={() => onEditNote(trip)}
          style={styles.button}
        />
        {route && route.length > 1 && (
          <Button
            small
            kind="secondary"
            icon="file-export"
            label={t('gps_trips.export_gpx')}
            onPress={() => exportTripGpx(trip, route)}
            style={styles.button}
          />
        )}
        <Button
          small
          kind="danger"
          icon="trash"
          label={t('common.delete')}
          onPress={() => onDelete(trip)}
          style={styles.button}
        />
      </View>
    </View>
  )
}

function Replay({route}: {route: readonly GpsRoutePoint[]}) {
  // The map loads anew whenever it is given another list.
  const drive = useMemo(
    () => ({
      times: route.map(({ts}) => ts),
      speeds: route.map(({spd}) => spd),
      driveEvents: driveEventsOn(route),
    }),
    [route],
  )
  return <RouteMap points={route} height={MAP_HEIGHT} showStyleControl enableReplay {...drive} />
}

const MAP_HEIGHT = 240

const styles = StyleSheet.create({
  folded: {gap: space.xs, paddingVertical: space.m},
  words: {flex: 1},
  top: {flexDirection: 'row', alignItems: 'center', gap: 6},
  note: {fontStyle: 'italic'},
  score: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  chips: {flexDirection: 'row', flexWrap: 'wrap', columnGap: space.m, rowGap: space.xs},
  opened: {gap: space.m, paddingBottom: space.m},
  buttons: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  button: {flexGrow: 1},
})
