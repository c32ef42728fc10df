import dayjs from 'dayjs'
import {memo, useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {RowButton} from '@/components/buttons/RowButton'
import type {IconName} from '@/components/icons/Icon'
import {space} from '@/components/look'
import {RouteMap} from '@/components/routeMap/RouteMap'
import {type TextKey, useT} from '@/i18n'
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

function Where({event: {route, atMs}}: {event: HarshMoment}) {
  const markers = useMemo(() => [nearestPoint(route, atMs) ?? []].flat(), [route, atMs])
  return <RouteMap points={route} markers={markers} height={200} />
}

const styles = StyleSheet.create({row: {gap: space.s}})
