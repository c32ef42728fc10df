import {StyleSheet} from 'react-native'
import {Spinner} from '@/components/states/Spinner'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Live} from '../aloud/Live'
import {Button} from '../buttons/Button'
import {Icon} from '../icons/Icon'
import {space} from '../look'
import {Text} from '../Text'
import type {OcrMode} from './reading'

export function ProcessingStep({mode}: {mode: OcrMode}) {
  const t = useT()
  return (
    <Live role="status" style={styles.box}>
      <Spinner aria-hidden size="large" />
      <Text centred>{t(mode === 'cavet' ? 'ocr.processing_cavet' : 'ocr.processing')}</Text>
    </Live>
  )
}

export function RejectedStep({onRetake}: {onRetake(): void}) {
  const {warning} = useColors()
  const t = useT()
  return (
    <>
      <Live role="alert" style={styles.box}>
        <Icon name="exclamation-triangle" size={40} color={warning} />
        <Text kind="heading" centred>
          {t('ocr.reject_motorbike_title')}
        </Text>
        <Text tone="quiet" centred>
          {t('ocr.reject_motorbike_body')}
        </Text>
      </Live>
      <Button icon="redo" label={t('ocr.retake')} onPress={onRetake} />
    </>
  )
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', gap: space.m, paddingVertical: space.xl},
})
