import {useNavigation} from '@react-navigation/native'
import dayjs from 'dayjs'
import {StyleSheet, View} from 'react-native'
import type {StoredObdSession} from '@/api/obd'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {type Translate, useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {diagnosticRuleText} from '@/services/obd/troubleCodes'
import {useColors} from '@/stores/theme'
import {CAN_DRIVE_LOOKS, SEVERITY_COLORS} from '../../diagnose/lookup/severity'
import {adapterOf} from '../ReportColumn'
import {evaluateSession} from '../session/evaluateSession'
import {withoutFindings} from '../session/withoutFindings'

type Props = NamedVehicle & {session: StoredObdSession}

/** A session in short: when it was, and what was wrong with the car. */
export function SessionCard({session, ...vehicle}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const {textSecondary} = useColors()
  const {summary, connected_at, duration_seconds} = session
  const lines = summary
    ? linesOf(summary, duration_seconds, t)
    : [{icon: 'question-circle' as const, color: textSecondary, text: t('common.no_data')}]
  const worst = lines.find(({color}) => color === SEVERITY_COLORS.critical) ?? lines[0]
  const length = t('obd.report_history_duration', {min: Math.round(duration_seconds / 60)})
  return (
    <Card
      onPress={() => navigation.navigate('ObdSessionDetail', {session, ...vehicle})}
      style={[styles.card, {borderLeftColor: worst?.color}]}
    >
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          <Span kind="strong" tone="plain">
            {dayjs(connected_at).format('HH:mm')}
          </Span>
          {`  ${adapterOf(session)} · ${length}`}
        </Text>
        {lines.map(({icon, color, text}) => (
          <IconText key={text} kind="small" color={color} icon={icon}>
            {text}
          </IconText>
        ))}
      </View>
      <Chevron />
    </Card>
  )
}

type Line = {icon: IconName; color: string; text: string}

function linesOf(summary: ObdSessionSummary, seconds: number, t: Translate): Line[] {
  const findings = evaluateSession(summary, seconds)
  if (!findings.length) return [withoutFindings(summary, t)]
  return findings.map(finding => ({
    icon: CAN_DRIVE_LOOKS[finding.can_drive === 'stop' ? 'stop' : 'caution'].icon,
    color: SEVERITY_COLORS[finding.severity],
    text: diagnosticRuleText(finding, 'title', t),
  }))
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m, borderLeftWidth: 3},
  words: {flex: 1, gap: space.xs},
})
