import type {ReactElement} from 'react'
import {type LogKind, timelineKey, timelinePage} from '@/api/timeline'
import type {Vehicle} from '@/api/vehicles'
import {usePages} from '@/components/lists/pages'
import {RecordList} from '@/components/lists/RecordList'
import {useT} from '@/i18n'
import {FuelStatsHeader} from '../refuels/FuelStatsHeader'
import {LogRow} from './LogRow'

export type ViewProps = {
  vehicle: Vehicle | undefined
  /** What it uses on average, in litres per 100 km. */
  average: number | null
  header: ReactElement
}

/** All refuels or all services of a vehicle. */
export function Log({vehicle, average, header, kind}: ViewProps & {kind: LogKind}) {
  const t = useT()
  const log = usePages({
    vehicleIds: [vehicle?.id],
    pageQuery: (id, page) => timelinePage(id, page, kind),
    family: ['timeline', vehicle?.id],
  })
  return (
    <RecordList
      endless
      hasAd
      items={log.rows}
      keyOf={timelineKey}
      renderItem={entry => <LogRow entry={entry} average={average} />}
      header={
        <>
          {header}
          {kind === 'refuel' && <FuelStatsHeader key={vehicle?.id} vehicleId={vehicle?.id} />}
        </>
      }
      pages={log}
      emptyIcon="history"
      emptyText={t('timeline.empty')}
      failedText={t('timeline.load_error')}
    />
  )
}
