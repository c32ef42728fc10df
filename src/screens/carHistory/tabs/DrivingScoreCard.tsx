import {StyleSheet, View} from 'react-native'
import type {DrivingScoreStats} from '@/api/obd'
import {IconButton} from '@/components/buttons/IconButton'
import {Card} from '@/components/cards/Card'
import {DrivingScoreBadge} from '@/components/drivingScore/DrivingScoreBadge'
import {DrivingScoreTips} from '@/components/drivingScore/DrivingScoreTips'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {type TextKey, useT} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {useColors} from '@/stores/theme'

/** How the vehicle was driven in its latest sessions, and how to do better. */
export function DrivingScoreCard({stats}: {stats: DrivingScoreStats}) {
  const t = useT()
  const {textSecondary} = useColors()
  const title = t('obd.driving_score_title')
  const harsh = stats.harsh_brake_total + stats.harsh_accel_total
  return (
    <Card style={styles.card}>
      <View style={styles.head}>
        <View style={styles.title}>
          <Text kind="strong" style={styles.words}>
            {title}
          </Text>
          <IconButton
            icon="info-circle"
            label={title}
            color={textSecondary}
            onPress={() =>
              ask({title, message: t('obd.driving_score_subtitle', {n: stats.sessions_counted})})
            }
          />
        </View>
        <DrivingScoreBadge size="lg" score={Math.round(stats.avg_score)} />
      </View>
      <Trend trend={stats.trend} />
      {harsh > 0 && (
        <Text kind="small" tone="quiet">
          {t('obd.driving_score_harsh_total', {n: harsh})}
        </Text>
      )}
      <DrivingScoreTips factors={['harsh_brake', 'harsh_accel', 'night', 'idle']} />
    </Card>
  )
}

type Look = {icon: IconName; text: TextKey; color?: string}

const TRENDS: Partial<Record<string, Look>> = {
  up: {icon: 'arrow-up', text: 'obd.driving_score_trend_up', color: '#22C55E'},
  down: {icon: 'arrow-down', text: 'obd.driving_score_trend_down', color: '#EF4444'},
  stable: {icon: 'minus', text: 'obd.driving_score_trend_stable'},
}

/** Nothing for too few drives: they have no trend. */
function Trend({trend}: {trend: string | null}) {
  const t = useT()
  const {textSecondary} = useColors()
  const look = TRENDS[trend ?? '']
  if (!look) return null
  const {icon, text, color = textSecondary} = look
  return (
    <IconText color={color} icon={icon}>
      {t(text)}
    </IconText>
  )
}

const styles = StyleSheet.create({
  card: {gap: space.s},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.s},
  title: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 160,
    flexDirection: 'row',
    alignItems: 'center',
  },
  words: {flexShrink: 1},
})
