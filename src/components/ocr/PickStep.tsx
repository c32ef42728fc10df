import {useState} from 'react'
import type {TextKey} from '@/i18n'
import {useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {Button} from '../buttons/Button'
import {NoteLine} from '../states/NoteLine'
import {Notice} from '../states/Notice'
import {Text} from '../Text'
import type {PhotoSource} from './choosePhoto'
import type {OcrMode} from './reading'

type Props = {
  mode: OcrMode
  onScan(): void
  onPhoto(source: PhotoSource): Promise<void>
}

const DESCRIPTIONS: Record<OcrMode, TextKey> = {
  odo: 'ocr.pick_desc_odo',
  receipt: 'ocr.pick_desc_receipt',
  bill: 'ocr.pick_desc_bill',
  cavet: 'ocr.pick_desc_cavet',
}

export function PickStep({mode, onScan, onPhoto}: Props) {
  const t = useUnitT()
  const {primary} = useColors()
  const [opening, setOpening] = useState<PhotoSource>()
  const scans = mode === 'odo'

  async function choose(source: PhotoSource) {
    setOpening(source)
    await onPhoto(source)
    setOpening(undefined)
  }

  const from = (source: PhotoSource) => ({
    busy: opening === source,
    disabled: !!opening,
    onPress: () => choose(source),
  })

  return (
    <>
      <Text>{t(DESCRIPTIONS[mode])}</Text>
      {scans && <Notice icon="lightbulb" color={primary} text={t('ocr.tip_odo')} />}
      <NoteLine icon="shield-alt" text={t('ocr.privacy_on_device')} />
      {scans && (
        <Button icon="expand" label={t('ocr.scan_live')} disabled={!!opening} onPress={onScan} />
      )}
      <Button
        kind={scans ? 'secondary' : 'primary'}
        icon="camera"
        label={t('ocr.take_photo')}
        {...from('camera')}
      />
      <Button kind="secondary" icon="images" label={t('ocr.pick_library')} {...from('library')} />
    </>
  )
}
