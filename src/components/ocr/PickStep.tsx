import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import type {TextKey} from '@/i18n'
import {useUnitT} from '@/stores/region'
import {useColors} from '@/stores/theme'
import {Button} from '../Button'
import {Icon} from '../Icon'
import {radius, space, tint, type} from '../look'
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
  cavet: 'ocr.pick_desc_cavet',
}

export function PickStep({mode, onScan, onPhoto}: Props) {
  const t = useUnitT()
  const colors = useColors()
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
      <Text style={[type.body, {color: colors.text}]}>{t(DESCRIPTIONS[mode])}</Text>
      {scans && (
        <Text
          style={[styles.tip, {color: colors.text, backgroundColor: tint(colors.primary, 0.14)}]}
        >
          {t('ocr.tip_odo')}
        </Text>
      )}
      <View style={styles.privacy}>
        <Icon name="shield-alt" size={14} color={colors.textSecondary} />
        <Text style={[styles.privacyText, {color: colors.textSecondary}]}>
          {t('ocr.privacy_on_device')}
        </Text>
      </View>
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

const styles = StyleSheet.create({
  tip: {...type.small, padding: space.m, borderRadius: radius.control, overflow: 'hidden'},
  privacy: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  privacyText: {...type.small, flex: 1},
})
