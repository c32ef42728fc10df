import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {ChoiceChips} from './ChoiceChips'

type Props = {
  vehicles: readonly Vehicle[]
  selectedId: number | undefined
  onSelect(id: number): void
}

/** Which vehicle a form or a list is about. Nothing where the account has no choice. */
export const VehicleChips = ({vehicles, ...choice}: Props) =>
  vehicles.length > 1 && (
    <ChoiceChips
      choices={vehicles.map(vehicle => ({id: vehicle.id, label: vehicleName(vehicle)}))}
      {...choice}
    />
  )
