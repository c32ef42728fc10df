import {useState} from 'react'
import {useRefuels} from '@/api/refuels'
import type {LogKind} from '@/api/timeline'
import {fuelTypeMeta} from '@/api/vehicleFacts'
import {Segments} from '@/components/choices/Segments'
import {useVehicleChoice} from '@/components/choices/useVehicleChoice'
import {VehicleChips} from '@/components/choices/VehicleChips'
import {Page} from '@/components/page/Page'
import {NotLoaded} from '@/components/states/NotLoaded'
import {type TextKey, useT} from '@/i18n'
import {RegionScope, useVehicleRegionScope} from '@/stores/region'
import {Journal} from './Journal'
import {Log} from './Log'
import {WINDOWS} from './useJournalFeed'

/** What happened to one vehicle: day by day, or its refuels or services alone. */
export function TimelineScreen() {
  const t = useT()
  const choice = useVehicleChoice(undefined, {followsHome: false})
  const {vehicles, vehicle, choose, isPending, isMissing, refetch} = choice
  const region = useVehicleRegionScope(vehicle?.id)
  const [view, show] = useState<LogKind | 'journal'>('journal')
  const [days, lookBack] = useState<number>(WINDOWS[0])
  const {data} = useRefuels(vehicle?.id)

  if (isPending || isMissing) return <NotLoaded isError={isMissing} refetch={refetch} />
  const header = (
    <>
      <VehicleChips vehicles={vehicles} selectedId={vehicle?.id} onSelect={choose} />
      <Segments
        choices={[
          {id: 'refuel', label: t(REFUELS[fuelTypeMeta(vehicle).key])},
          {id: 'service', label: t('timeline.filter_service')},
          {id: 'journal', label: t('timeline.filter_journal')},
        ]}
        selectedId={view}
        onSelect={id => show(id)}
      />
    </>
  )
  const shared = {vehicle, header, average: data?.meta?.consumption?.l100km ?? null}
  return (
    <RegionScope value={region}>
      <Page>
        {view === 'journal' ? (
          <Journal days={days} onLookBack={lookBack} {...shared} />
        ) : (
          <Log key={view} kind={view} {...shared} />
        )}
      </Page>
    </RegionScope>
  )
}

const REFUELS: Record<ReturnType<typeof fuelTypeMeta>['key'], TextKey> = {
  xang: 'timeline.filter_refuel_xang',
  hybrid: 'timeline.filter_refuel_xang',
  dau: 'timeline.filter_refuel_dau',
  dien: 'home.charging_short',
  khac: 'timeline.filter_refuel',
}
