import {vehicleOdometer} from '@/api/vehicleFacts'
import {typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {NoteLine} from '@/components/states/NoteLine'
import {ObdOdoSuggestion} from '@/screens/odometer/ObdOdoSuggestion'
import {useUnitT} from '@/stores/region'
import {carReading} from './serviceDraft'
import type {ServiceForm} from './useServiceForm'

type Props = {form: ServiceForm; placeholder: string; isProposed: boolean}

export function OdometerField({form, placeholder, isProposed}: Props) {
  const t = useUnitT()
  const {change, vehicle, figures} = form
  const {odometer} = figures
  return (
    <Labelled name="odometer" label={t('refuels.odo_label')}>
      <OdometerInput
        placeholder={placeholder}
        value={odometer.text}
        onChangeText={text => change({odometer: typed(odometer, text)})}
      />
      <ObdOdoSuggestion
        vehicleId={vehicle?.id}
        currentOdoKm={vehicleOdometer(vehicle)}
        inputValue={odometer.text}
        onFill={(_, km) => change({odometer: carReading(km)})}
      />
      {isProposed && <NoteLine icon="history" text={t('odometer.prefilled_hint')} />}
    </Labelled>
  )
}
