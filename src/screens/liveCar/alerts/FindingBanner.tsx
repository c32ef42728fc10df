import {type Finding, isDanger} from '@/data/findings'
import {useT} from '@/i18n'
import {diagnosticRuleText, useDtcLookup} from '@/services/obd/troubleCodes'
import {findingTitle} from '@/services/obd/troubleCodes/carCondition'
import {AlertBanner, BANNER_COLORS, BannerLine} from './AlertBanner'

/** What a rule found out about the car, what to do about it, and what that may cost. */
export function FindingBanner({finding}: {finding: Finding}) {
  const t = useT()
  const {severity, can_drive, beta, related_dtc} = finding
  const range = useDtcLookup()?.findingCostLabel(related_dtc)
  const title = findingTitle(finding, t)
  return (
    <AlertBanner
      icon={can_drive === 'stop' ? 'hand-paper' : 'exclamation-triangle'}
      color={BANNER_COLORS[severity === 'critical' ? 'critical' : 'warn']}
      title={beta ? `${title} (${t('obd.finding_beta')})` : title}
      text={diagnosticRuleText(finding, 'action', t)}
      isSaid={isDanger(finding)}
    >
      {range && <BannerLine text={t('obd.finding_cost', {range})} />}
    </AlertBanner>
  )
}
