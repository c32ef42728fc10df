import {useRoute} from '@react-navigation/native'
import {vehicleName} from '@/api/vehicleFacts'
import {useVehicles} from '@/api/vehicles'
import {VehicleChips} from '@/components/choices/VehicleChips'
import {Page} from '@/components/page/Page'
import {TopBar} from '@/components/page/TopBar'
import {NotLoaded} from '@/components/states/NotLoaded'
import {useStateFor} from '@/components/useStateFor'
import {useT} from '@/i18n'
import {pickActiveVehicle} from '@/region'
import {TripHistory} from './history/TripHistory'

/** Where a vehicle has been, and where its trips are recorded. Embedded, it is part of a tab. */
export default function GpsTripsScreen({embedded}: {embedded?: boolean}) {
  const t = useT()
  const {vehicles, vehicleId, choose, name, isPending, isMissing, refetch} = useShownVehicle()
  return (
    <Page>
      {!embedded && <TopBar title={t('gps_trips.title')} subtitle={name} />}
      {isPending || isMissing ? (
        <NotLoaded isError={isMissing} refetch={refetch} />
      ) : (
        <TripHistory
          key={vehicleId}
          vehicleId={vehicleId}
          choice={
            embedded && (
              <VehicleChips vehicles={vehicles} selectedId={vehicleId} onSelect={choose} />
            )
          }
        />
      )}
    </Page>
  )
}

/** The vehicle tapped or asked for, which may be sold and in no list any more, else the account's main one. */
function useShownVehicle() {
  const t = useT()
  const {params} = useRoute() as {params?: {vehicleId?: number; vehicleName?: string}}
  const {data: vehicles, isPending, isError, refetch} = useVehicles()
  const [asked, choose] = useStateFor(params?.vehicleId, () => params?.vehicleId)
  const vehicle = asked ? vehicles?.find(({id}) => id === asked) : pickActiveVehicle(vehicles)
  const given = asked ? params?.vehicleName : undefined
  return {
    vehicles: vehicles ?? [],
    choose,
    vehicleId: asked || vehicle?.id || 0,
    name: given || vehicleName(vehicle) || t('common.vehicle'),
    isPending: !asked && isPending,
    isMissing: !asked && isError && !vehicles,
    refetch,
  }
}
