import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'
import {Button} from '../Button'
import {Icon} from '../Icon'
import {space, type} from '../look'
import type {OcrMode} from './reading'

export function ProcessingStep({mode}: {mode: OcrMode}) {
  const colors = useColors()
  const t = useT()
  return (
    <View role="status" style={styles.box}>
      <ActivityIndicator size="large" color={colors.primary} />
      <Text style={[styles.text, {color: colors.text}]}>
        {t(mode === 'cavet' ? 'ocr.processing_cavet' : 'ocr.processing')}
      </Text>
    </View>
  )
}

export function RejectedStep({onRetake}: {onRetake(): void}) {
  const colors = useColors()
  const t = useT()
  return (
    <>
      <View role="alert" style={styles.box}>
        <Icon name="exclamation-triangle" size={40} color={colors.warning} />
        <Text style={[styles.title, {color: colors.text}]}>{t('ocr.reject_motorbike_title')}</Text>
        <Text style={[styles.text, {color: colors.textSecondary}]}>
          {t('ocr.reject_motorbike_body')}
        </Text>
      </View>
      <Button icon="redo" label={t('ocr.retake')} onPress={onRetake} />
    </>
  )
}

const styles = StyleSheet.create({
  box: {alignItems: 'center', gap: space.m, paddingVertical: space.xl},
  title: {...type.heading, textAlign: 'center'},
  text: {...type.body, textAlign: 'center'},
})
