import type {StoredObdSession} from '@/api/obd'
import type {IconName} from '@/components/icons/Icon'
import {IconText} from '@/components/icons/IconText'
import type {Translate} from '@/i18n'
import {evaluateSession} from '@/services/obd/session/record/evaluateSession'
import {type DtcLookup, diagnosticRuleText} from '@/services/obd/troubleCodes'
import {judgeDrive} from '@/services/obd/troubleCodes/carCondition'
import {CAN_DRIVE_LOOKS, SEVERITY_COLORS} from '../../diagnose/lookup/severity'
import {STATUS_LOOKS} from '../../diagnose/scan/looks'
import {complaintsOf} from './complaints'

type Line = {icon: IconName; color: string; text: string}

/** How it stood with the car, and what was wrong: both what the rules find and what the car complained of. */
export function inShort(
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
  return {
    isWrong: status === 'warn' || status === 'critical',
    color: STATUS_LOOKS[status].color,
    lines: wrong.length ? wrong : [{...ofCar, text}],
  }
}

export const ShortLines = ({lines}: {lines: readonly Line[]}) =>
  lines.map(({text, ...look}) => (
    <IconText key={text} kind="small" {...look}>
      {text}
    </IconText>
  ))
