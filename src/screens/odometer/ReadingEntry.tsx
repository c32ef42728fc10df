import {useState} from 'react'
import {PillButton} from '@/components/buttons/PillButton'
import {distance, type Field, prefilled, typed} from '@/components/form/field'
import {useFirstField} from '@/components/form/useFirstField'
import OcrCamera from '@/components/ocr/OcrCamera'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {spokenOdometer} from '@/recognition/spokenFields'
import {formatNumber} from '@/region'
import {useRegion, useUnitT} from '@/stores/region'
import {ObdOdoSuggestion} from './ObdOdoSuggestion'
import {ReadingField} from './ReadingField'

type Props = {
  vehicleId: number | undefined
  currentOdoKm: number | null
  value: Field
  onChange(value: Field): void
}

/** The reading: typed, photographed, spoken, or as the car gave it. */
export function ReadingEntry({vehicleId, currentOdoKm, value, onChange}: Props) {
  const t = useUnitT()
  const region = useRegion()
  const [isCameraOpen, openCamera] = useState(false)
  const firstField = useFirstField()
  const enter = (digits: string) => {
    if (digits) onChange(typed(value, digits))
  }
  function enterSpoken(transcript: string): string {
    const reading = spokenOdometer(transcript, currentOdoKm)
    enter(reading)
    return reading && t('voice.odometer', {value: formatNumber(Number(reading), 0, region)})
  }

  return (
    <>
      <ReadingField
        ref={firstField}
        value={value}
        onChange={onChange}
        aids={
          <>
            <VoiceButton
              text={t('add_refuel.odo_voice_short')}
              label={t('odometer.voice_label')}
              hint={t('odometer.voice_hint')}
              onResult={(_, transcript) => enterSpoken(transcript)}
            />
            <PillButton
              icon="tachometer-alt"
              label={t('odometer.ocr_label')}
              text={t('refuels.odo_scan_btn')}
              onPress={() => openCamera(true)}
            />
          </>
        }
      />
      <ObdOdoSuggestion
        vehicleId={vehicleId}
        currentOdoKm={currentOdoKm}
        inputValue={value.text}
        onFill={(_, km) => onChange(prefilled(km, distance, region))}
      />
      <OcrCamera
        visible={isCameraOpen}
        lastOdometer={currentOdoKm}
        hint={t('odometer.ocr_hint')}
        onResult={text => enter(text.replace(/\D/g, ''))}
        onClose={() => openCamera(false)}
      />
    </>
  )
}
