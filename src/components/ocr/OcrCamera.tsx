import {useState} from 'react'
import {type TextKey, useT} from '@/i18n'
import {pictures} from '@/platform/pictures'
import type {OcrReceiptResult} from '@/recognition/receipt'
import type {CavetFields} from '@/recognition/registration'
import {useRegion} from '@/stores/region'
import {LinkButton} from '../buttons/LinkButton'
import {Sheet} from '../dialogs/Sheet'
import {askForCamera} from './askForCamera'
import {ConfirmStep} from './ConfirmStep'
import {choosePhoto, type PhotoSource} from './choosePhoto'
import {LiveStep} from './LiveStep'
import {ProcessingStep, RejectedStep} from './OutcomeSteps'
import {PickStep} from './PickStep'
import {
  type Known,
  NOTHING_READ,
  type OcrMode,
  odometerRead,
  type Reading,
  readBlocks,
} from './reading'

type Props = Known & {
  visible: boolean
  onClose(): void
  onResult(value: string): void
  onReceiptResult?(receipt: OcrReceiptResult): void
  onCavetResult?(fields: CavetFields): void
  mode?: OcrMode
  /** Shown instead of the usual title. */
  hint?: string
}

const TITLES: Record<OcrMode, TextKey> = {
  odo: 'ocr.title_odo',
  receipt: 'ocr.title_receipt',
  bill: 'ocr.title_bill',
  cavet: 'ocr.title_cavet',
}

/** Reads a value off a picture, on the phone. The form gets what the user has confirmed. */
export default function OcrCamera({
  visible,
  onClose,
  mode = 'odo',
  lastOdometer,
  litrePrice,
  hint,
  ...results
}: Props) {
  const t = useT()
  const opening = useOpening(visible)

  function confirm({value, liters, date, cavet}: Reading) {
    const {onResult, onReceiptResult, onCavetResult} = results
    if ((mode === 'receipt' || mode === 'bill') && onReceiptResult) {
      onReceiptResult({tongTien: value, soLit: liters, ngayHd: date})
    } else if (mode === 'cavet' && onCavetResult) {
      onCavetResult(cavet)
    } else {
      onResult(value)
    }
    onClose()
  }

  return (
    <Sheet visible={visible} title={hint ?? t(TITLES[mode])} onClose={onClose} keepsOpen>
      <Steps
        key={opening}
        mode={mode}
        known={{lastOdometer, litrePrice}}
        onConfirm={confirm}
        onCancel={onClose}
      />
    </Sheet>
  )
}

/** Counts how often the sheet was opened. */
function useOpening(visible: boolean): number {
  const [seen, setSeen] = useState({visible, count: 0})
  if (seen.visible !== visible) setSeen({visible, count: seen.count + Number(visible)})
  return seen.count
}

type Step = 'pick' | 'live' | 'processing' | 'confirm' | 'rejected'
type StepsProps = {
  mode: OcrMode
  known: Known
  onConfirm(reading: Reading): void
  onCancel(): void
}

/** Made anew for each opening, so that nothing is left of the last one. */
function Steps({mode, known, onConfirm, onCancel}: StepsProps) {
  const t = useT()
  const region = useRegion()
  const [step, setStep] = useState<Step>('pick')
  const [photo, setPhoto] = useState<string>()
  const [reading, setReading] = useState(NOTHING_READ)

  async function scan() {
    if (await askForCamera()) setStep('live')
  }

  async function read(source: PhotoSource) {
    const chosen = await choosePhoto(source, mode)
    if (!chosen) return
    setPhoto(chosen)
    setStep('processing')
    try {
      const read = readBlocks(mode, await pictures.readText(chosen), known, region)
      if (read) setReading(read)
      setStep(read ? 'confirm' : 'rejected')
    } catch {
      setReading(held => ({...held, status: 'manual'}))
      setStep('confirm')
    }
  }

  const backToPick = () => setStep('pick')
  return (
    <>
      {step === 'pick' && <PickStep mode={mode} onScan={scan} onPhoto={read} />}
      {step === 'live' && (
        <LiveStep
          lastOdometer={known.lastOdometer}
          onValue={(value, still) => {
            if (still) setPhoto(still)
            setReading(odometerRead(value, known.lastOdometer, region))
            setStep('confirm')
          }}
          onBack={backToPick}
        />
      )}
      {step === 'processing' && <ProcessingStep mode={mode} />}
      {step === 'rejected' && <RejectedStep onRetake={backToPick} />}
      {step === 'confirm' && (
        <ConfirmStep
          mode={mode}
          photo={photo}
          reading={reading}
          onChange={setReading}
          onConfirm={() => onConfirm(reading)}
          onRetake={backToPick}
        />
      )}
      <LinkButton label={t('common.cancel')} onPress={onCancel} />
    </>
  )
}
