import {useNavigation} from '@react-navigation/native'
import dayjs from 'dayjs'
import {StyleSheet, View} from 'react-native'
import type {StoredObdSession} from '@/api/obd'
import {Card} from '@/components/cards/Card'
import {Chevron} from '@/components/icons/Chevron'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import {space} from '@/components/look'
import {Span, Text} from '@/components/Text'
import {type Translate, useT} from '@/i18n'
import type {NamedVehicle} from '@/navigation/routes'
import {evaluateSession} from '@/services/obd/session/record/evaluateSession'
import {type DtcLookup, diagnosticRuleText, useDtcLookup} from '@/services/obd/troubleCodes'
import {judgeDrive} from '@/services/obd/troubleCodes/carCondition'
import {useColors} from '@/stores/theme'
import {CAN_DRIVE_LOOKS, SEVERITY_COLORS} from '../../diagnose/lookup/severity'
import {STATUS_LOOKS} from '../../diagnose/scan/looks'
import {adapterOf} from '../ReportColumn'
import {complaintsOf} from '../session/complaints'

type Props = NamedVehicle & {session: StoredObdSession}

/** A session in short: when it was, and what was wrong with the car. */
export function SessionCard({session, ...vehicle}: Props) {
  const t = useT()
  const navigation = useNavigation()
  const {textSecondary} = useColors()
  const lookup = useDtcLookup()
  const {connected_at, duration_seconds} = session
  const {color, lines} = judged(session, lookup, t) ?? {
    color: textSecondary,
    lines: [{icon: 'question-circle' as const, color: textSecondary, text: t('common.no_data')}],
  }
  const length = t('obd.report_history_duration', {min: Math.round(duration_seconds / 60)})
  return (
    <Card
      onPress={() => navigation.navigate('ObdSessionDetail', {session, ...vehicle})}
      style={[styles.card, {borderLeftColor: color}]}
    >
      <View style={styles.words}>
        <Text kind="small" tone="quiet">
          <Span kind="strong" tone="plain">
            {dayjs(connected_at).format('HH:mm')}
          </Span>
          {`  ${adapterOf(session)} · ${length}`}
        </Text>
        {lines.map(({text, ...look}) => (
          <IconText key={text} kind="small" {...look}>
            {text}
          </IconText>
        ))}
      </View>
      <Chevron />
    </Card>
  )
}

type Line = {icon: IconName; color: string; text: string}

/** How it stood with the car, and what was wrong: both what the rules find and what the car complained of. */
function judged(
  {summary, duration_seconds}: StoredObdSession,
  lookup: DtcLookup | null,
  t: Translate,
) {
  if (!summary) return null
  const findings = evaluateSession(summary, duration_seconds)
  const {status, by} = judgeDrive(summary, findings, lookup)
  const ofCar = STATUS_LOOKS[judgeDrive(summary, [], lookup).status]
  const wrong: Line[] = [
    ...findings.map(finding => ({
      icon: CAN_DRIVE_LOOKS[finding.can_drive === 'stop' ? 'stop' : 'caution'].icon,
      color: SEVERITY_COLORS[finding.severity],
      text: diagnosticRuleText(finding, 'title', t),
    })),
    ...complaintsOf(summary, t).map(text => ({...ofCar, text})),
  ]
  const nothing = by === 'unread' ? 'obd.dtc_unread' : 'obd.sys_status_na'
  const text = t(status === 'ok' ? 'obd.report_all_good' : nothing)
  return {color: STATUS_LOOKS[status].color, lines: wrong.length ? wrong : [{...ofCar, text}]}
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', gap: space.m, borderLeftWidth: 3},
  words: {flex: 1, gap: space.xs},
})
