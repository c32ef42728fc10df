import {useNavigation} from '@react-navigation/native'
import dayjs from 'dayjs'
import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {StoredObdSession} from '@/api/obd'
import type {GpsTripRow} from '@/api/trips'
import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import type {IconName} from '@/components/icons/Icon'
import {LineIcon} from '@/components/icons/LineIcon'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import {useColors} from '@/stores/theme'
import {formatDuration, secondsOf} from '../trips/history/days'

type TripProps = {trip: GpsTripRow; vehicle: Vehicle}

export const JournalGpsTripCard = memo(({trip, vehicle}: TripProps) => {
  const t = useT()
  const navigation = useNavigation()
  const seconds = secondsOf(trip)
  return (
    <DriveCard
      icon="route"
      // Recorded in km, whatever the vehicle's own unit.
      title={t('journal.gps_trip_title', {km: formatNumber(trip.distance_km, 1)})}
      startedAt={trip.started_at}
      duration={seconds > 0 && formatDuration(seconds, t)}
      onPress={() => navigation.navigate('GpsTrips', {vehicleId: vehicle.id})}
    />
  )
})

type SessionProps = {session: StoredObdSession; vehicle: Vehicle}

export const JournalObdSessionCard = memo(({session, vehicle}: SessionProps) => {
  const t = useT()
  const navigation = useNavigation()
  const score = session.summary?.driving_score
  const title = t('journal.obd_session_title')
  const place = {vehicleId: vehicle.id, vehicleName: vehicleName(vehicle)}
  return (
    <DriveCard
      icon="plug"
      title={typeof score === 'number' ? `${title} · ${score}/100` : title}
      startedAt={session.connected_at}
      duration={formatDuration(session.duration_seconds, t)}
      onPress={() => navigation.navigate('ObdSessionDetail', {session, ...place})}
    />
  )
})

type Props = {
  icon: IconName
  title: string
  startedAt: string
  duration: string | false
  onPress(): void
}

function DriveCard({icon, title, startedAt, duration, onPress}: Props) {
  const {textSecondary} = useColors()
  const start = dayjs(startedAt).format('DD/MM HH:mm')
  return (
    <Card onPress={onPress} style={styles.card}>
      <LineIcon inColumn kind="strong" name={icon} size={14} color={textSecondary} />
      <View style={styles.words}>
        <Text kind="strong">{title}</Text>
        <Text tone="quiet">{[start, duration].filter(Boolean).join(' · ')}</Text>
      </View>
      <Chevron />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.s, padding: space.m},
  words: {flex: 1},
})
