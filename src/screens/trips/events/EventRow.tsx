import dayjs from 'dayjs'
import {memo, useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {useGpsTripRoutePoints} from '@/api/tripRoutes'
import type {GpsRoutePoint} from '@/api/trips'
import {RowButton} from '@/components/buttons/RowButton'
import type {IconName} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {RouteMap} from '@/components/routeMap/RouteMap'
import {type TextKey, useT} from '@/i18n'
import {MissingRoute} from '../MissingRoute'
import {type HarshMoment, nearestPoint} from './events'

const TYPES: Record<HarshMoment['type'], {title: TextKey; icon: IconName; color: string}> = {
  harsh_brake: {
    title: 'gps_trips.event_type_harsh_brake',
    icon: 'exclamation-triangle',
    color: '#ef4444',
  },
  harsh_accel: {title: 'gps_trips.event_type_harsh_accel', icon: 'bolt', color: '#f59e0b'},
  cornering: {title: 'gps_trips.event_type_cornering', icon: 'directions', color: '#0ea5e9'},
}

type Props = {event: HarshMoment; isOpen: boolean; onPress(key: string): void}

export const EventRow = memo(({event, isOpen, onPress}: Props) => {
  const t = useT()
  const {title, icon, color} = TYPES[event.type]
  return (
    <View style={styles.row}>
      <RowButton
        icon={icon}
        iconColor={color}
        title={t(title)}
        subtitle={`${dayjs(event.atMs).format('DD/MM HH:mm')} · ${event.detail}`}
        expanded={isOpen}
        onPress={() => onPress(event.key)}
      />
      {isOpen && <Where event={event} />}
    </View>
  )
})

function Where({event: {tripId, atMs}}: {event: HarshMoment}) {
  const routes = useGpsTripRoutePoints([tripId])
  const route = routes.data[tripId]
  if (!route?.length) return <MissingRoute isLoaded={!!route} routes={routes} height={MAP_HEIGHT} />
  return <Spot route={route} atMs={atMs} />
}

function Spot({route, atMs}: {route: readonly GpsRoutePoint[]; atMs: number}) {
  const markers = useMemo(() => [nearestPoint(route, atMs) ?? []].flat(), [route, atMs])
  return <RouteMap points={route} markers={markers} height={MAP_HEIGHT} />
}

const MAP_HEIGHT = 200

const styles = StyleSheet.create({row: {gap: space.s}})
