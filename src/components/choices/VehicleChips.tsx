import {vehicleName} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {useT} from '@/i18n'
import {useNeedsOwner} from '@/services/obd/troubleCodes/healthNow'
import {ChoiceChips} from './ChoiceChips'

type Props = {
  vehicles: readonly Vehicle[]
  selectedId: number | undefined
  onSelect(id: number): void
  /** Shown also where there is only one vehicle. */
  evenOne?: boolean
}

/** Which vehicle a form or a list is about. Nothing, as a rule, where the account has no choice. */
export function VehicleChips({vehicles, evenOne, ...choice}: Props) {
  const t = useT()
  const needsOwner = useNeedsOwner()
  if (vehicles.length < (evenOne ? 1 : 2)) return null
  const choices = vehicles.map(vehicle => ({
    id: vehicle.id,
    label: vehicleName(vehicle) || t('home.vehicle_fallback', {id: vehicle.id}),
    alerts: needsOwner(vehicle.id),
  }))
  return <ChoiceChips choices={choices} {...choice} />
}
