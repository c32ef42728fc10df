import {useState} from 'react'
import {RowButton} from '@/components/buttons/RowButton'
import OcrCamera from '@/components/ocr/OcrCamera'
import {useT} from '@/i18n'
import type {CavetFields} from '@/recognition/registration'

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
