import type {ObdSessionSummary} from '@/api/obdSummary'
import type {Translate} from '@/i18n'

/** What the car itself complained of in a session, whatever the rules found besides; a line each. */
export function complaintsOf(summary: ObdSessionSummary, t: Translate): string[] {
  const {dtc_count, pending_dtc_count, permanent_dtc_count, mil_on} = summary
  const codes = t('obd.report_dtc')
  return [
    dtc_count ? `${codes}: ${dtc_count}` : '',
    pending_dtc_count ? `${codes}: ${pending_dtc_count} · ${t('obd.dtc_pending')}` : '',
    permanent_dtc_count ? `${t('obd.dtc_permanent')}: ${permanent_dtc_count}` : '',
    mil_on ? `${t('obd.report_mil')}: ${t('obd.report_mil_on')}` : '',
  ].filter(Boolean)
}
