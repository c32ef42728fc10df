import type {ObdSessionSummary} from '@/api/obdSummary'
import type {Translate} from '@/i18n'
import {CAN_DRIVE_LOOKS} from '../../diagnose/lookup/severity'

/** What to say of a session in which no rule found anything: none of them looks at the car's own codes. */
export function withoutFindings({dtc_count, mil_on}: ObdSessionSummary, t: Translate) {
  const {caution, yes} = CAN_DRIVE_LOOKS
  if (dtc_count) return {...caution, text: `${t('obd.report_dtc')}: ${dtc_count}`}
  if (mil_on) return {...caution, text: `${t('obd.report_mil')}: ${t('obd.report_mil_on')}`}
  return {...yes, text: t('obd.report_all_good')}
}
