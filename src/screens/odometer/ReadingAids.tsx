import {useState} from 'react'
import {PillButton} from '@/components/buttons/PillButton'
import OcrCamera from '@/components/ocr/OcrCamera'
import {VoiceButton} from '@/components/voice/VoiceButton'
import {spokenOdometer} from '@/recognition/spokenFields'
import {formatNumber} from '@/region'
import {useRegion, useUnitT} from '@/stores/region'

type Props = {
  currentOdoKm: number | null
  /** Hears of what was read, in digits of the region's unit. */
  onRead(digits: string): void
}

/** Reads an odometer by ear or by camera, beside the field for it. */
export function ReadingAids({currentOdoKm, onRead}: Props) {
  const t = useUnitT()
  const region = useRegion()
  const [isCameraOpen, openCamera] = useState(false)
  function enterSpoken(transcript: string): string {
    const reading = spokenOdometer(transcript, currentOdoKm)
    if (reading) onRead(reading)
    return reading && t('voice.odometer', {value: formatNumber(Number(reading), 0, region)})
  }
  function enterSeen(text: string) {
    const digits = text.replace(/\D/g, '')
    if (digits) onRead(digits)
  }
  return (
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
      <OcrCamera
        visible={isCameraOpen}
        lastOdometer={currentOdoKm}
        hint={t('odometer.ocr_hint')}
        onResult={enterSeen}
        onClose={() => openCamera(false)}
      />
    </>
  )
}
