import {vehicleOdometer} from '@/api/vehicleFacts'
import {AidedRow} from '@/components/form/AidedRow'
import {typed} from '@/components/form/field'
import {Labelled} from '@/components/form/Labelled'
import {OdometerInput} from '@/components/form/OdometerInput'
import {NoteLine} from '@/components/states/NoteLine'
import {ObdOdoSuggestion} from '@/screens/odometer/ObdOdoSuggestion'
import {ReadingAids} from '@/screens/odometer/ReadingAids'
import {useFormat, useUnitT} from '@/stores/region'
import {carReading} from './serviceDraft'
import type {ServiceForm} from './useServiceForm'

type Props = {form: ServiceForm; placeholder: string}

export function OdometerField({form, placeholder}: Props) {
  const t = useUnitT()
  const {formatKm} = useFormat()
  const {change, vehicle, figures, latestReading} = form
  const {odometer} = figures
  const currentOdoKm = vehicleOdometer(vehicle)
  const enter = (text: string) => change({odometer: typed(odometer, text)})
  return (
    <Labelled name="odometer" label={t('refuels.odo_label')}>
      <AidedRow aids={<ReadingAids currentOdoKm={currentOdoKm} onRead={enter} />}>
        <OdometerInput placeholder={placeholder} value={odometer.text} onChangeText={enter} />
      </AidedRow>
      <ObdOdoSuggestion
        vehicleId={vehicle?.id}
        currentOdoKm={currentOdoKm}
        inputValue={odometer.text}
        onFill={(_, km) => change({odometer: carReading(km)})}
      />
      {latestReading !== null && !odometer.text && (
        <NoteLine
          icon="history"
          text={t('odometer.latest_hint', {value: formatKm(latestReading)})}
        />
      )}
    </Labelled>
  )
}
