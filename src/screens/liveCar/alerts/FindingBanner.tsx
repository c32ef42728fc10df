import {useT} from '@/i18n'
import type {Finding} from '@/services/obd/session/diagnosticRules'
import {diagnosticRuleText, useDtcLookup} from '@/services/obd/troubleCodes'
import {AlertBanner, BannerLine} from './AlertBanner'

const AMBER = '#B45309'
const RED = '#B91C1C'

/** What a rule found out about the car, what to do about it, and what that may cost. */
export function FindingBanner({finding}: {finding: Finding}) {
  const t = useT()
  const {severity, can_drive, beta, related_dtc} = finding
  const range = useDtcLookup()?.findingCostLabel(related_dtc)
  const title = diagnosticRuleText(finding, 'title', t)
  return (
    <AlertBanner
      icon={can_drive === 'stop' ? 'hand-paper' : 'exclamation-triangle'}
      color={severity === 'critical' ? RED : AMBER}
      title={beta ? `${title} (${t('obd.finding_beta')})` : title}
      text={diagnosticRuleText(finding, 'action', t)}
    >
      {range && <BannerLine text={t('obd.finding_cost', {range})} />}
    </AlertBanner>
  )
}
