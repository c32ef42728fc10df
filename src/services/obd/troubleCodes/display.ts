import {warningOf} from '@/data/carVerdict'
import type {Finding} from '@/data/findings'
import type {DtcInfo} from '@/data/troubleCodes/records'
import type {Lang, Translate} from '@/i18n'
import {getRegionProfile, localizeUnits, type RegionProfile} from '@/region'

/** Only Vietnamese has texts of its own; everyone else reads the standard's English. */
export function getDtcDisplayTitle(
  {title_vi, title_en}: Pick<DtcInfo, 'title_vi' | 'title_en'>,
  lang: Lang,
  fallback: string,
): string {
  return (lang === 'vi' && title_vi) || title_en || fallback
}

/** A code with its meaning, where that is known. */
export function codeWithTitle(info: DtcInfo, lang: Lang): string {
  const title = getDtcDisplayTitle(info, lang, '')
  return title ? `${info.code} (${title})` : info.code
}

/** What to do about a code: all of it in Vietnamese, elsewhere when to stop. */
export function actionOf(
  info: Omit<DtcInfo, 'code' | 'known'>,
  lang: Lang,
  t: Translate,
): string | undefined {
  const warning = warningOf(info)
  return (lang === 'vi' && info.action_vi) || (warning && t(`dtc.warning_${warning}`))
}

/** What garages call "0420" is P0420. */
export function withDefaultDtcPrefix(code: string): string {
  const wanted = code.trim().toUpperCase()
  return /^\d/.test(wanted) ? `P${wanted}` : wanted
}

/** Repair costs are prices in Vietnam, which say nothing elsewhere. */
export const dtcCostEstimatesAvailable = (
  {currency}: Pick<RegionProfile, 'currency'> = getRegionProfile(),
): boolean => currency === 'VND'

const RULES_WITH_TEXTS = [
  'charging_voltage_low',
  'charging_voltage_critical_low',
  'charging_voltage_high',
  'engine_overheat',
  'thermostat_stuck_open_suspect',
  'high_idle_warm',
  'engine_oil_overheat_suspect',
] as const

/** In the reader's language. Rules that the server added since are told in general words. */
export function diagnosticRuleText(
  {ruleId}: Pick<Finding, 'ruleId'>,
  part: 'title' | 'action',
  t: Translate,
): string {
  const rule = RULES_WITH_TEXTS.find(name => name === ruleId.replaceAll('-', '_'))
  return localizeUnits(t(rule ? `obd.rule.${rule}.${part}` : `obd.finding_generic_${part}`))
}
