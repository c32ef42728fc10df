import {useMemo} from 'react'
import {FlatList, StyleSheet, View} from 'react-native'
import {useSafeAreaInsets} from 'react-native-safe-area-context'
import {type StoredObdSession, useObdSessionHistory} from '@/api/obd'
import {AdMobBanner} from '@/components/ads/AdMobBanner'
import {contentWide, space} from '@/components/look'
import {DayTitle} from '@/components/page/DayTitle'
import {EmptyView} from '@/components/states/EmptyView'
import {NotLoaded} from '@/components/states/NotLoaded'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {sessionsByDay} from '@/services/obd/sessionDays'
import {Disclaimer} from '../ReportColumn'
import {SessionCard} from './SessionCard'

const DAYS = 90

/** Every session of the last three months, the newest first. */
export function HistoryTab(vehicle: NamedVehicle) {
  const t = useT()
  const {bottom} = useSafeAreaInsets()
  const {data: sessions, isError, refetch} = useObdSessionHistory(vehicle.vehicleId, DAYS)
  const days = useMemo(() => [...sessionsByDay([...(sessions ?? [])].reverse())], [sessions])

  if (!sessions) return <NotLoaded isError={isError} refetch={refetch} />
  if (!sessions.length) return <EmptyView icon="stethoscope" title={t('obd.report_empty')} />
  return (
    <FlatList
      data={days}
      keyExtractor={([date]) => date}
      renderItem={({item: [date, ofDay]}) => <Day date={date} sessions={ofDay} {...vehicle} />}
      contentContainerStyle={[styles.list, {paddingBottom: space.xl + bottom}]}
      ListHeaderComponent={
        <Text tone="quiet">{t('obd.report_history_hint', {n: sessions.length})}</Text>
      }
      ListFooterComponent={
        <View style={styles.day}>
          <Disclaimer />
          <AdMobBanner />
        </View>
      }
    />
  )
}

type DayProps = NamedVehicle & {date: string; sessions: readonly StoredObdSession[]}

function Day({date, sessions, ...vehicle}: DayProps) {
  const t = useT()
  return (
    <View style={styles.day}>
      <View style={styles.heading}>
        <DayTitle day={date} style={styles.title} />
        <Text kind="small" tone="quiet">
          {t('obd.report_history_duration_day', {n: sessions.length})}
        </Text>
      </View>
      {sessions.map(session => (
        <SessionCard key={session.id} session={session} {...vehicle} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  list: {...contentWide, padding: space.l, gap: space.l},
  day: {gap: space.s},
  heading: {flexDirection: 'row', alignItems: 'baseline', gap: space.s},
  title: {flex: 1},
})
