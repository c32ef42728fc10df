import type {StaticScreenProps} from '@react-navigation/native'
import {StyleSheet, View} from 'react-native'
import {type Feedback, feedbackApi} from '@/api/feedback'
import {Button} from '@/components/buttons/Button'
import {tellResult} from '@/components/dialogs/dialogs'
import {TextField} from '@/components/form/TextField'
import {useDraft} from '@/components/form/useDraft'
import {useSending} from '@/components/form/useSending'
import {FormPage} from '@/components/page/Page'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {RootRoutes} from '@/navigation/routes'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {maybeOfferStoreReview} from '@/services/storeReview'
import {RatingField} from './RatingField'
import {isTopic, TopicField} from './TopicField'

const SHORTEST = 10
const LONGEST = 2000
/** The screen before is there again by then. */
const BEFORE_REVIEW_MS = 300

type Draft = {topic: Feedback['loai']; text: string; rating: number | null}

export default function FeedbackScreen({route}: StaticScreenProps<RootRoutes['Feedback']>) {
  const t = useT()
  const leave = useLeaveScreen()
  const {initialLoai, initialContent = ''} = route.params ?? {}
  const [{topic, text, rating}, change] = useDraft<Draft>({
    topic: isTopic(initialLoai) ? initialLoai : 'loi',
    text: initialContent,
    rating: null,
  })
  const {send, sending, errors} = useSending()

  const {length} = text.trim()
  const counter = t('feedback.char_count', {count: length})

  const submit = () =>
    send('send', 'common.error_generic', async () => {
      await feedbackApi.send({loai: topic, noi_dung: text, rating})
      tellResult('feedback.success_title', t('feedback.success_message'), () => {
        leave()
        if (rating && rating >= 4) setTimeout(maybeOfferStoreReview, BEFORE_REVIEW_MS)
      })
    })

  return (
    <FormPage
      errors={errors}
      footer={
        <Button
          label={t('feedback.submit')}
          busy={!!sending}
          disabled={length < SHORTEST}
          onPress={submit}
        />
      }
    >
      <View>
        <Text role="heading" kind="heading">
          {t('feedback.heading')}
        </Text>
        <Text tone="quiet">{t('feedback.subheading')}</Text>
      </View>
      <TopicField value={topic} onChange={topic => change({topic})} />
      <RatingField value={rating} onChange={rating => change({rating})} />
      <TextField
        multiline
        name="noi_dung"
        label={t('feedback.content_label')}
        placeholder={t('feedback.placeholder_detailed')}
        value={text}
        onChangeText={text => change({text})}
        hint={counter}
        error={length > LONGEST ? counter : undefined}
        style={styles.text}
      />
    </FormPage>
  )
}

const styles = StyleSheet.create({
  // Six lines.
  text: {minHeight: 160},
})
