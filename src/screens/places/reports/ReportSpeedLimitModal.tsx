import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Button} from '@/components/buttons/Button'
import {Chip} from '@/components/choices/Chip'
import {FieldRow} from '@/components/form/FieldRow'
import {Input} from '@/components/form/Input'
import {Labelled} from '@/components/form/Labelled'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {DarkDialog, RED} from '../DarkDialog'

type Props = {
  visible: boolean
  shownKmh: number | undefined
  onCancel(): void
  /** The limit that the driver proposes, if any. */
  onSubmit(kmh: number | null): void
}

export function ReportSpeedLimitModal({visible, shownKmh, onCancel, onSubmit}: Props) {
  const t = useT()
  return (
    <DarkDialog
      visible={visible}
      accent={RED}
      title={t('speed_limit.report_confirm_title')}
      keepsOpen
      onClose={onCancel}
    >
      <Text tone="quiet">{t('speed_limit.report_confirm_message', {limit: shownKmh ?? ''})}</Text>
      <Suggestion onCancel={onCancel} onSubmit={onSubmit} />
    </DarkDialog>
  )
}

const USUAL_KMH = [50, 60, 80, 90, 100, 120]
const HIGHEST_KMH = 200

/** Lives as long as the dialog is open, so each opening starts with an empty one. */
function Suggestion({onCancel, onSubmit}: Pick<Props, 'onCancel' | 'onSubmit'>) {
  const t = useT()
  const [suggested, suggest] = useState<{kmh: number; isTyped?: boolean}>()
  const isPossible = !suggested || (suggested.kmh >= 1 && suggested.kmh <= HIGHEST_KMH)

  function type(text: string) {
    const digits = text.replace(/\D/g, '')
    suggest(digits ? {kmh: Number(digits), isTyped: true} : undefined)
  }

  return (
    <>
      <Labelled label={t('speed_limit.report_suggest_label')}>
        <View style={styles.chips}>
          {USUAL_KMH.map(kmh => (
            <Chip
              key={kmh}
              label={String(kmh)}
              spoken={`${kmh} km/h`}
              selected={!suggested?.isTyped && suggested?.kmh === kmh}
              onPress={() => suggest({kmh})}
            />
          ))}
        </View>
        <Input
          placeholder={t('speed_limit.report_custom_placeholder')}
          keyboardType="number-pad"
          maxLength={3}
          value={suggested?.isTyped ? String(suggested.kmh) : ''}
          onChangeText={type}
        />
      </Labelled>
      <FieldRow>
        <Button kind="secondary" label={t('common.cancel')} onPress={onCancel} />
        <Button
          label={t('speed_limit.report_confirm_button')}
          disabled={!isPossible}
          onPress={() => onSubmit(suggested?.kmh ?? null)}
        />
      </FieldRow>
    </>
  )
}

const styles = StyleSheet.create({
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s, marginBottom: space.xs},
})
