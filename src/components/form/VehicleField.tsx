import {useVehicles, type Vehicle} from '@/api/vehicles'
import {type TextKey, useT} from '@/i18n'
import {VehicleChips} from '../choices/VehicleChips'
import {ErrorView} from '../states/ErrorView'
import {NoVehicle} from '../states/NoVehicle'
import {Labelled} from './Labelled'

type Props = {
  /** Those of the account that the record can be for. */
  vehicles: readonly Vehicle[]
  selectedId: number | undefined
  onSelect(id: number): void
  /** Shown also where there is only one vehicle. */
  evenOne?: boolean
  label?: TextKey
  required?: boolean
}

/** Which vehicle a record is for. Nothing, as a rule, where there is only one to choose. */
export function VehicleField({label = 'common.select_vehicle', required, ...choice}: Props) {
  const t = useT()
  const {data: all, isError, refetch} = useVehicles()
  if (!all) {
    return isError && <ErrorView message={t('vehicles.cannot_load_list')} onRetry={refetch} />
  }
  if (!all.length) return <NoVehicle compact />
  const {vehicles, selectedId} = choice
  // The chosen one may be gone, such as sold by another phone: then even the last one is a choice.
  const evenOne = choice.evenOne || vehicles.every(({id}) => id !== selectedId)
  return (
    vehicles.length > (evenOne ? 0 : 1) && (
      <Labelled required={required} label={t(label)}>
        <VehicleChips {...choice} evenOne={evenOne} />
      </Labelled>
    )
  )
}
