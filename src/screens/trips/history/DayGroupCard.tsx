import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {TripRoutes} from '@/api/tripRoutes'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {useDayTitle} from '@/components/page/useDayTitle'
import {Span, Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {displayDate} from '@/region/day'
import {useColors} from '@/stores/theme'
import type {DrivingOnTrips} from '../driving'
import {type DayGroup, daySummary} from './days'
import {type TripActions, TripRow} from './TripRow'

type HeaderProps = {
  group: DayGroup
  collapsed: boolean
  onViewDay(key: string): void
  onToggleCollapse(key: string): void
}

type Props = HeaderProps &
  TripActions & {
    expandedId: number | null
    /** Only for an open day, as the routes are. */
    driving: DrivingOnTrips['data'] | null
    routes: TripRoutes | null
  }

/** A day's trips: its title leads to their map, its arrow unfolds them. */
export const DayGroupCard = memo(({expandedId, driving, routes, ...props}: Props) => {
  const {group, collapsed, onViewDay, onToggleCollapse, ...actions} = props
  const {border} = useColors()
  return (
    <Card style={styles.card}>
      <DayHeader {...props} />
      {!collapsed &&
        driving &&
        group.trips.map(trip => (
          <View key={trip.id} style={[styles.trip, {borderTopColor: border}]}>
            <TripRow
              trip={trip}
              driving={driving[trip.id] ?? null}
              routes={trip.id === expandedId ? routes : null}
              {...actions}
            />
          </View>
        ))}
    </Card>
  )
})

function DayHeader({group, collapsed, onViewDay, onToggleCollapse}: HeaderProps) {
  const t = useT()
  const {primary} = useColors()
  const title = useDayTitle(group.key)
  return (
    <View style={styles.header}>
      <Touch onPress={() => onViewDay(group.key)} style={styles.title}>
        <IconText bold icon="map-marked-alt" iconColor={primary}>
          {title}
          <Span kind="small" tone="quiet">
            {` · ${displayDate(group.key)}`}
          </Span>
        </IconText>
        <Text kind="small" tone="quiet">
          {daySummary(group.trips, t)}
        </Text>
      </Touch>
      <Touch
        label={`${t(collapsed ? 'gps_trips.details' : 'gps_trips.collapse')}: ${title}`}
        aria-expanded={!collapsed}
        onPress={() => onToggleCollapse(group.key)}
        style={styles.toggle}
      >
        <Chevron expanded={!collapsed} />
      </Touch>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {paddingVertical: 0, paddingRight: 0},
  toggle: {alignItems: 'center'},
  header: {flexDirection: 'row', alignItems: 'center'},
  title: {flex: 1, paddingVertical: space.m},
  trip: {marginRight: space.l, borderTopWidth: StyleSheet.hairlineWidth},
})
