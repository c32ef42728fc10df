import {useState} from 'react'
import type {CavetFields} from '@/components/ocr/cavet'
import OcrCamera from '@/components/ocr/OcrCamera'
import {RowButton} from '@/components/RowButton'
import {useT} from '@/i18n'

/** Fills the form from a photo of the registration paper. */
export function RegistrationScan({onRead}: {onRead(fields: CavetFields): void}) {
  const t = useT()
  const [open, setOpen] = useState(false)
  return (
    <>
      <RowButton
        icon="id-card"
        title={t('add_vehicle.scan_cavet_btn')}
        subtitle={t('add_vehicle.scan_cavet_hint')}
        onPress={() => setOpen(true)}
      />
      <OcrCamera
        mode="cavet"
        visible={open}
        onClose={() => setOpen(false)}
        onResult={() => {}}
        onCavetResult={onRead}
      />
    </>
  )
}
