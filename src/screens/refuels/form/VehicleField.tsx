import {Button} from '@/components/Button'
import {ErrorBox} from '@/components/ErrorBox'
import {Labelled} from '@/components/form/Labelled'
import {VehicleChips} from '@/components/VehicleChips'
import {useT} from '@/i18n'
import type {RefuelForm} from './useNewRefuel'

/** Nothing where there is only one to choose. */
export function VehicleField({form}: {form: RefuelForm}) {
  const t = useT()
  if (form.isVehicleListMissing) {
    return (
      <ErrorBox message={t('vehicles.cannot_load_list')}>
        <Button small kind="secondary" label={t('common.retry')} onPress={form.reloadVehicles} />
      </ErrorBox>
    )
  }
  return (
    form.vehicles.length > 1 && (
      <Labelled label={t('common.select_vehicle')}>
        <VehicleChips
          vehicles={form.vehicles}
          selectedId={form.vehicle?.id}
          onSelect={form.chooseVehicle}
        />
      </Labelled>
    )
  )
}
