import {vehicleOdometer} from '@/api/vehicleFacts'
import OcrCamera from '@/components/ocr/OcrCamera'
import {useT} from '@/i18n'
import {takeReceipt} from './newRefuel'
import type {RefuelForm} from './useNewRefuel'

export type CameraMode = 'receipt' | 'odo'

type Props = {mode: CameraMode; form: RefuelForm; onClose(): void}

/** Reads the receipt or the dashboard into the form. */
export function RefuelCamera({mode, form, onClose}: Props) {
  const t = useT()

  function handleOdoOcrResult(text: string): void {
    const digits = text.replace(/\D/g, '')
    if (digits) form.handleOdometerChange(digits)
  }

  return (
    <OcrCamera
      visible
      mode={mode}
      lastOdometer={vehicleOdometer(form.vehicle)}
      litrePrice={form.draft.proposed.stored}
      hint={t(mode === 'receipt' ? 'ocr.title_receipt' : 'ocr.hint_odo_dashboard')}
      onResult={handleOdoOcrResult}
      onReceiptResult={receipt => form.change(newest => takeReceipt(newest, receipt, form.region))}
      onClose={onClose}
    />
  )
}
