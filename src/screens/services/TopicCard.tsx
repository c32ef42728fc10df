import {StyleSheet, View} from 'react-native'
import type {GuideTopic, LastService} from '@/api/services'
import {Card} from '@/components/cards/Card'
import {safeFaIcon} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useLetterSize} from '@/platform/letters'
import {fmtMonthLabel} from '@/region/months'
import {useFormat} from '@/stores/region'
import {useColors} from '@/stores/theme'

type Props = {topic: GuideTopic; last: LastService | undefined}

/** What to ask about one kind of service, and what the last one cost. */
export function TopicCard({topic, last}: Props) {
  const t = useT()
  const {border, primary} = useColors()
  const room = {flexBasis: NARROWEST * useLetterSize()}
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={[styles.title, room]}>
          <IconBadge icon={safeFaIcon(topic.icon)} color={primary} />
          <Text kind="strong" style={styles.words}>
            {topic.label}
          </Text>
        </View>
        {last && <LastTime last={last} />}
      </View>
      <IconText kind="small" tone="quiet" icon="comment-dots">
        {t('services.garage_ask_tech')}
      </IconText>
      {topic.questions.map(question => (
        <IconText key={question} icon="question-circle" iconColor={border}>
          {question}
        </IconText>
      ))}
    </Card>
  )
}

/** The least width of the name: with large letters, what was paid takes the next line. */
const NARROWEST = 130

function LastTime({last: {chi_phi, ngay}}: {last: LastService}) {
  const t = useT()
  const {formatVND} = useFormat()
  return (
    <View style={styles.last}>
      <Text bold tone="primary">
        ~{formatVND(chi_phi)}
      </Text>
      <Text kind="caption" tone="quiet">
        {t('services.garage_prev_service', {month: fmtMonthLabel(ngay)})}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.s},
  title: {flexDirection: 'row', alignItems: 'center', flexGrow: 1, flexShrink: 1, gap: space.m},
  words: {flexShrink: 1},
  last: {marginLeft: 'auto', alignItems: 'flex-end'},
})
