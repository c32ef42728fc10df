import {useVehicles, type Vehicle} from '@/api/vehicles'
import {useT} from '@/i18n'
import {ErrorView} from '../ErrorView'
import {NoVehicle} from '../NoVehicle'
import {VehicleChips} from '../VehicleChips'
import {Labelled} from './Labelled'

type Props = {
  /** Those of the account that the record can be for. */
  vehicles: readonly Vehicle[]
  selectedId: number | undefined
  onSelect(id: number): void
}

/** Which vehicle a record is for. Nothing where there is only one to choose. */
export function VehicleField({vehicles, selectedId, onSelect}: Props) {
  const t = useT()
  const {data: all, isError, refetch} = useVehicles()
  if (!all) {
    return isError && <ErrorView message={t('vehicles.cannot_load_list')} onRetry={refetch} />
  }
  if (!all.length) return <NoVehicle compact />
  return (
    vehicles.length > 1 && (
      <Labelled label={t('common.select_vehicle')}>
        <VehicleChips vehicles={vehicles} selectedId={selectedId} onSelect={onSelect} />
      </Labelled>
    )
  )
}
