import dayjs from 'dayjs'
import {type ReactNode, useCallback, useMemo, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useGpsTripRoutePoints} from '@/api/tripRoutes'
import {dayOf, type GpsTripRow, tripsPage, useDeleteTrip} from '@/api/trips'
import {confirm, showRefusal} from '@/components/dialogs/dialogs'
import {usePages, useSteps} from '@/components/lists/pages'
import {RecordList} from '@/components/lists/RecordList'
import {useScrollToRow} from '@/components/lists/useScrollToRow'
import {useT} from '@/i18n'
import {formatNumber} from '@/region'
import {useDrivingOn} from '../driving'
import {Recorder} from '../live/Recorder'
import {PeriodCard} from '../summary/PeriodCard'
import {ScoreCard} from '../summary/ScoreCard'
import {DayGroupCard} from './DayGroupCard'
import {DayMap} from './DayMap'
import {type DayGroup, groupByDay} from './days'
import {NoteDialog} from './NoteDialog'
import {useUnsentKm} from './useUnsentKm'

type Props = {
  vehicleId: number
  /** Lets the user choose another vehicle; it stands above everything. */
  choice?: ReactNode
}

/** A vehicle's trips, day below day, under the one that is being recorded. Vehicle 0 is none. */
export function TripHistory({vehicleId, choice}: Props) {
  const t = useT()
  const log = usePages({
    vehicleIds: [vehicleId],
    pageQuery: tripsPage,
    family: ['gps_trips', vehicleId],
  })
  const {rows: trips, bodies} = log
  const days = useDays(trips, !!bodies.findLast(body => body)?.hasMore)
  const pages = useSteps(log, {shown: days.length, step: 1, scope: vehicleId})
  const ids = useMemo(() => trips.map(({id}) => id), [trips])
  const driving = useDrivingOn(vehicleId, ids)
  const remove = useDeletion()
  const unsentKm = useUnsentKm(vehicleId, !trips.length)

  const [openDays, setOpenDays] = useState<ReadonlySet<string>>(new Set())
  const [expandedId, setExpandedId] = useState<number | null>(null)
  const [noted, setNoted] = useState<GpsTripRow | null>(null)
  const [mappedKey, setMappedKey] = useState<string | null>(null)
  const mappedDay = days.find(({key}) => key === mappedKey)
  const mapped = mappedDay?.trips.map(({id}) => id) ?? []
  const routes = useGpsTripRoutePoints(expandedId ? [...mapped, expandedId] : mapped)

  const toggleDay = useCallback(
    (key: string) =>
      setOpenDays(open => {
        const others = [...open].filter(one => one !== key)
        return new Set(open.has(key) ? others : [...others, key])
      }),
    [],
  )
  const toggleTrip = useCallback(
    (id: number) => setExpandedId(expanded => (expanded === id ? null : id)),
    [],
  )

  const editNote = useCallback((trip: GpsTripRow) => setNoted({...trip}), [])

  const {list, top, rowRef, scrollTo, onScrollToIndexFailed} = useScrollToRow()
  function openTrip(trip: GpsTripRow) {
    const key = dayOf(trip)
    setMappedKey(null)
    setOpenDays(open => new Set([...open, key]))
    setExpandedId(trip.id)
    scrollTo(
      key,
      days.findIndex(day => day.key === key),
    )
  }

  return (
    <View style={styles.column}>
      <RecordList
        ref={list}
        endless
        items={days}
        keyOf={({key}) => key}
        renderItem={group => {
          const isOpen = openDays.has(group.key)
          return (
            <View ref={rowRef(group.key)} collapsable={false}>
              <DayGroupCard
                group={group}
                collapsed={!isOpen}
                driving={isOpen ? driving.data : null}
                routes={isOpen ? routes : null}
                expandedId={isOpen ? expandedId : null}
                onToggleCollapse={toggleDay}
                onViewDay={setMappedKey}
                onToggle={toggleTrip}
                onEditNote={editNote}
                onDelete={remove}
              />
            </View>
          )
        }}
        onScrollToIndexFailed={onScrollToIndexFailed}
        header={
          <>
            <View ref={top} collapsable={false} style={styles.top} />
            {choice}
            <Recorder vehicleId={vehicleId} />
            <PeriodCard vehicleId={vehicleId} />
            <ScoreCard vehicleId={vehicleId} trips={trips} driving={driving.data} />
          </>
        }
        pages={pages}
        emptyIcon="route"
        emptyText={
          unsentKm
            ? t('gps_trips.saved_body_offline', {km: formatNumber(unsentKm, 1)})
            : t('gps_trips.empty')
        }
        emptyHint={unsentKm ? undefined : t('gps_trips.empty_sub')}
      />
      {noted && (
        <NoteDialog
          trip={noted}
          // A cancelled note may still be being saved, and must not close the next dialog.
          onClose={() => setNoted(open => (open === noted ? null : open))}
        />
      )}
      {mappedDay && (
        <DayMap
          day={mappedDay}
          routes={routes}
          onClose={() => setMappedKey(null)}
          onOpenTrip={openTrip}
        />
      )}
    </View>
  )
}

/** Days of which all trips are there: the next page may hold more of the last one. */
function useDays(trips: readonly GpsTripRow[], hasMore: boolean): readonly DayGroup[] {
  const before = useRef<readonly DayGroup[]>([])
  return useMemo(() => {
    before.current = groupByDay(trips, before.current)
    return hasMore ? before.current.slice(0, -1) : before.current
  }, [trips, hasMore])
}

function useDeletion() {
  const {mutateAsync} = useDeleteTrip()
  return useCallback(
    ({id, distance_km, started_at}: GpsTripRow) =>
      confirm({
        title: 'gps_trips.delete_trip_title',
        message: 'gps_trips.delete_trip_body',
        params: {km: formatNumber(distance_km, 1), date: dayjs(started_at).format('DD/MM')},
        action: 'common.delete',
        isDestructive: true,
        onConfirm: () =>
          mutateAsync(id).catch(error => showRefusal(error, 'gps_trips.delete_failed')),
      }),
    [mutateAsync],
  )
}

const styles = StyleSheet.create({
  top: {position: 'absolute', top: 0},
  // On a phone on its side; upright ones are narrower.
  column: {flex: 1, width: '100%', maxWidth: 760, alignSelf: 'center'},
})
