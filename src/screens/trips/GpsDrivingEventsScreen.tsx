import {type RouteProp, useRoute} from '@react-navigation/native'
import {useCallback, useMemo, useState} from 'react'
import {StyleSheet} from 'react-native'
import {tripsPage} from '@/api/trips'
import {Card} from '@/components/cards/Card'
import {DrivingScoreTips} from '@/components/drivingScore/DrivingScoreTips'
import {WordsFor} from '@/components/fuelWords'
import {type Pages, usePages} from '@/components/lists/pages'
import {RecordList} from '@/components/lists/RecordList'
import {Page} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useDrivingOn} from './driving'
import {EventRow} from './events/EventRow'
import {eventsOf} from './events/events'

/** Every harsh moment of a vehicle's trips, newest first, and where it was. */
export default function GpsDrivingEventsScreen() {
  const t = useT()
  const {params} = useRoute<RouteProp<RootRoutes, 'GpsDrivingEvents'>>()
  const log = usePages({
    vehicleIds: [params?.vehicleId],
    pageQuery: tripsPage,
    family: ['gps_trips', params?.vehicleId],
  })
  const {rows} = log
  const ids = useMemo(() => rows.map(({id}) => id), [rows])
  const driving = useDrivingOn(params?.vehicleId ?? 0, ids)
  const events = useMemo(() => eventsOf(ids, driving.data, t), [ids, driving.data, t])
  const [openKey, setOpenKey] = useState<string | null>(null)
  const toggle = useCallback((key: string) => setOpenKey(open => (open === key ? null : key)), [])

  const pages: Pages = {
    ...log,
    isLoading: log.isLoading || driving.isLoading,
    isMissing: log.isMissing || driving.isError,
    retry: log.isMissing ? log.retry : driving.retry,
  }
  return (
    <Page>
      <RecordList
        endless
        items={events}
        keyOf={({key}) => key}
        renderItem={event => (
          <EventRow event={event} isOpen={event.key === openKey} onPress={toggle} />
        )}
        header={
          <>
            {events.length > 0 && (
              <Text tone="quiet">
                {t('gps_trips.events_subtitle', {n: events.length, trips: ids.length})}
              </Text>
            )}
            <Card style={styles.tips}>
              <WordsFor vehicleId={params?.vehicleId}>
                <DrivingScoreTips factors={['harsh_brake', 'harsh_accel', 'cornering', 'night']} />
              </WordsFor>
            </Card>
          </>
        }
        pages={pages}
        emptyIcon="check-circle"
        emptyText={t('gps_trips.events_empty')}
      />
    </Page>
  )
}

const styles = StyleSheet.create({tips: {padding: 0}})
