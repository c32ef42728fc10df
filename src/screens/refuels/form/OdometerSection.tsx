import {StyleSheet} from 'react-native'
import {vehicleOdometer} from '@/api/vehicleFacts'
import {PillButton} from '@/components/buttons/PillButton'
import {distance, figureOf} from '@/components/form/field'
import {space} from '@/components/look'
import {NoteLine} from '@/components/states/NoteLine'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {ObdOdoSuggestion} from '@/screens/odometer/ObdOdoSuggestion'
import {useFormat, useUnitT} from '@/stores/region'
import {takeCarReading} from './newRefuel'
import {OdometerField} from './OdometerField'
import type {RefuelForm} from './useNewRefuel'

type Props = {
  form: RefuelForm
  highlighted: boolean
  onHeard(parsed: string, transcript: string): string
  onCamera(): void
}

/** The reading at the pump: proposed, typed, spoken, photographed or told by the car. */
export function OdometerSection({form, highlighted, onHeard, onCamera}: Props) {
  const {draft, change, region, vehicle, hasLaterReading} = form
  const t = useUnitT()
  const {formatKm} = useFormat()
  const {odometer} = draft
  const last = vehicleOdometer(vehicle)
  const isLower =
    !!last && !hasLaterReading && (figureOf(odometer, distance, region) ?? last) < last
  return (
    <OdometerField
      value={odometer.text}
      onChange={form.handleOdometerChange}
      highlighted={highlighted}
      aids={
        <>
          <VoiceButton
            text={t('add_refuel.odo_voice_short')}
            label={t('add_refuel.odo_voice_label')}
            onResult={onHeard}
          />
          <PillButton
            icon="tachometer-alt"
            label={t('ocr.hint_odo_dashboard')}
            text={t('refuels.odo_scan_btn')}
            onPress={onCamera}
          />
        </>
      }
    >
      <ObdOdoSuggestion
        vehicleId={vehicle?.id}
        currentOdoKm={last}
        inputValue={odometer.text}
        onFill={(_, km) => change(takeCarReading(km, region))}
        style={styles.suggestion}
      />
      {odometer.from === 'prefilled' && odometer.text !== '' && (
        <NoteLine icon="history" text={t('odometer.prefilled_hint')} />
      )}
      {isLower && (
        <NoteLine
          warning
          icon="exclamation-triangle"
          text={t('add_refuel.odo_lower_warning', {last: formatKm(last)})}
        />
      )}
    </OdometerField>
  )
}

const styles = StyleSheet.create({suggestion: {marginTop: space.s}})
