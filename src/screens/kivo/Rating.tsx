import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {FeedbackRating} from '@/api/kivo'
import {LinkButton} from '@/components/buttons/LinkButton'
import {Sheet} from '@/components/dialogs/Sheet'
import {Input} from '@/components/form/Input'
import {Icon} from '@/components/icons/Icon'
import {useTone} from '@/components/ink'
import {radius, space, TOUCH} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {useT} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {useColors} from '@/stores/theme'

const MARKS: Record<FeedbackRating, string> = {good: '✅', partial: '🟡', bad: '❌'}
const RATINGS = Object.keys(MARKS) as FeedbackRating[]

const rate = (requestId: string, rating: FeedbackRating, note?: string) =>
  useKivoAgentStore.getState().submitFeedback(requestId, rating, note)

type RowProps = {
  requestId: string
  rating?: FeedbackRating
  /** Opens the sheet for an answer that isn't simply good. */
  onDoubt(requestId: string): void
}

/** Below an answer. A rating stays as it was given. */
export function RatingRow({requestId, rating, onDoubt}: RowProps) {
  const t = useT()
  const quiet = useTone('quiet')
  return (
    <View style={styles.row}>
      {rating ? (
        <Text kind="small" tone="quiet">
          {MARKS[rating]} {t('kivo.feedback.submitted')}
        </Text>
      ) : (
        <>
          <Touch
            label={t('kivo.feedback.good')}
            onPress={() => rate(requestId, 'good')}
            style={styles.thumb}
          >
            <Icon name="thumbs-up" size={13} color={quiet} />
          </Touch>
          <Touch
            label={t('kivo.feedback.bad')}
            onPress={() => onDoubt(requestId)}
            style={styles.thumb}
          >
            <Icon name="thumbs-down" size={13} color={quiet} />
          </Touch>
        </>
      )}
    </View>
  )
}

/** Asks what was wrong with an answer. */
export function RatingSheet({requestId, onClose}: {requestId: string; onClose(): void}) {
  const t = useT()
  const {card, border} = useColors()
  const [note, setNote] = useState('')
  return (
    <Sheet visible keepsOpen title={t('kivo.feedback.prompt')} onClose={onClose}>
      <View style={styles.choices}>
        {RATINGS.map(rating => (
          <Touch
            key={rating}
            label={t(`kivo.feedback.${rating}`)}
            onPress={() => {
              rate(requestId, rating, note.trim() || undefined)
              onClose()
            }}
            style={[styles.choice, {backgroundColor: card, borderColor: border}]}
          >
            <Text kind="heading">{MARKS[rating]}</Text>
            <Text kind="small" centred>
              {t(`kivo.feedback.${rating}`)}
            </Text>
          </Touch>
        ))}
      </View>
      <Input
        multiline
        aria-label={t('kivo.feedback.note_placeholder')}
        placeholder={t('kivo.feedback.note_placeholder')}
        value={note}
        onChangeText={setNote}
      />
      <LinkButton label={t('kivo.feedback.cancel')} onPress={onClose} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', minHeight: TOUCH},
  thumb: {alignItems: 'center'},
  choices: {flexDirection: 'row', gap: space.s},
  choice: {
    flex: 1,
    alignItems: 'center',
    gap: space.xs,
    padding: space.s,
    borderWidth: 1,
    borderRadius: radius.control,
  },
})
