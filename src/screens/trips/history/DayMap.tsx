import dayjs from 'dayjs'
import {useMemo} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import type {TripRoutes} from '@/api/tripRoutes'
import type {GpsTripRow} from '@/api/trips'
import {Button} from '@/components/buttons/Button'
import {Ground} from '@/components/cards/Ground'
import {Overlay} from '@/components/dialogs/Overlay'
import {contentWide, radius, space} from '@/components/look'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {useDayTitle} from '@/components/page/useDayTitle'
import {DayRouteMap} from '@/components/routeMap/DayRouteMap'
import {ErrorView} from '@/components/states/ErrorView'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {formatNumber} from '@/region'
import {displayDate} from '@/region/day'
import {useColors} from '@/stores/theme'
import {exportDayGpx} from '../gpx/exportGpx'
import {type DayGroup, daySummary, formatDuration, secondsOf} from './days'

const PALETTE = [
  '#2563eb',
  '#dc2626',
  '#16a34a',
  '#d97706',
  '#db2777',
  '#65a30d',
  '#0891b2',
  '#7c3aed',
] as const
const colorAt = (position: number): string => PALETTE[position % PALETTE.length] ?? PALETTE[0]

type Props = {
  day: DayGroup
  routes: TripRoutes
  onClose(): void
  /** A trip of the list was tapped. */
  onOpenTrip(trip: GpsTripRow): void
}

/** All trips of a day on one map, in the order in which they were driven. */
export function DayMap({day, routes, onClose, onOpenTrip}: Props) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const trips = useMemo(() => inOrder(day.trips), [day])
  const isMissing = routes.isError && trips.some(({id}) => !routes.data[id])
  return (
    <Overlay visible slides onClose={onClose}>
      <Page>
        <TopBar
          title={useDayTitle(day.key)}
          subtitle={displayDate(day.key) ?? undefined}
          onBack={onClose}
        />
        <ScrollView contentContainerStyle={[styles.column, {paddingBottom: space.xl + bottom}]}>
          <Routes trips={trips} routes={routes} />
          {isMissing && <ErrorView message={t('common.error_load')} onRetry={routes.retry} />}
          <View style={styles.summary}>
            <Text bold style={styles.total}>
              {daySummary(trips, t)}
            </Text>
            {trips.some(({id}) => routes.data[id]?.length) && (
              <Button
                small
                kind="secondary"
                icon="file-export"
                label={t('gps_trips.export_gpx')}
                onPress={() => exportDayGpx(day.key, trips, routes.data)}
              />
            )}
          </View>
          {trips.map((trip, position) => (
            <NumberedTrip key={trip.id} trip={trip} position={position} onPress={onOpenTrip} />
          ))}
        </ScrollView>
      </Page>
    </Overlay>
  )
}

const inOrder = (trips: readonly GpsTripRow[]) =>
  [...trips].sort((one, other) => Date.parse(one.started_at) - Date.parse(other.started_at))

function Routes({trips, routes: {data}}: {trips: readonly GpsTripRow[]; routes: TripRoutes}) {
  const lines = useMemo(
    () =>
      trips.map(({id}, position) => {
        const points = data[id] ?? []
        return {
          points,
          color: colorAt(position),
          times: points.map(({ts}) => ts),
          speeds: points.map(({spd}) => spd),
        }
      }),
    [trips, data],
  )
  return <DayRouteMap routes={lines} height={240} enableReplay />
}

const NUMBER_SIZE = 28

type TripProps = {trip: GpsTripRow; position: number; onPress(trip: GpsTripRow): void}

function NumberedTrip({trip, position, onPress}: TripProps) {
  const t = useT()
  const {border} = useColors()
  const size = NUMBER_SIZE * useLetterSize()
  return (
    <Touch onPress={() => onPress(trip)} style={[styles.trip, {borderTopColor: border}]}>
      <Ground color={colorAt(position)} style={[styles.number, {minWidth: size, minHeight: size}]}>
        <Text bold kind="small" color="#ffffff">
          {position + 1}
        </Text>
      </Ground>
      <View style={styles.words}>
        <Text bold>{dayjs(trip.started_at).format('HH:mm')}</Text>
        <Text kind="small" tone="quiet">
          {formatDuration(secondsOf(trip), t)}
        </Text>
      </View>
      <Text bold>{formatNumber(trip.distance_km, 1)} km</Text>
    </Touch>
  )
}

const styles = StyleSheet.create({
  column: {...contentWide, gap: space.m, padding: space.l},
  summary: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  // As wide as its words: the button goes below a total that has no room beside it.
  total: {flexGrow: 1, flexShrink: 1},
  words: {flex: 1},
  trip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: space.m,
    paddingVertical: space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  number: {alignItems: 'center', justifyContent: 'center', borderRadius: radius.round},
})
