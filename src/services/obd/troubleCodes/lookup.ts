import {
  DTC_DICTIONARY,
  DTC_GENERIC_FALLBACK,
  type DtcInfo,
  infoOfEntry,
  infoOfGenericEntry,
  infoOfMaker,
} from '@/data/troubleCodes'
import {formatVND} from '@/region'
import {dtcCostEstimatesAvailable} from './display'

/*
 * Brings the tables with it: import it through `loadDtcLookup` or `useDtcLookup` only.
 */

const byCode = <Entry extends {code: string}>(entries: readonly Entry[]) =>
  new Map(entries.map(entry => [entry.code, entry]))

const curated = byCode(DTC_DICTIONARY.entries)
const generic = byCode(DTC_GENERIC_FALLBACK.entries)

const normalised = (code: string): string => code.trim().toUpperCase()

/** Looks only in the dictionary that was judged for Vietnam, with advice and costs. */
export function lookupDtcOffline(code: string): DtcInfo {
  const entry = curated.get(normalised(code))
  return entry ? infoOfEntry(entry) : {code: normalised(code), known: false}
}

/** The maker's own name for a code. */
export const lookupDtcManufacturerOffline = (
  code: string,
  make: string | null | undefined,
): DtcInfo | null => infoOfMaker(normalised(code), make)

export function lookupDtcGenericFallback(code: string): DtcInfo | null {
  const entry = generic.get(normalised(code))
  return entry ? infoOfGenericEntry(entry) : null
}

/** The first table that knows the code; they are never mixed. */
export function lookupDtcOfflineForMake(code: string, make: string | null | undefined): DtcInfo {
  const info = lookupDtcOffline(code)
  if (info.known) return info
  return lookupDtcManufacturerOffline(code, make) ?? lookupDtcGenericFallback(code) ?? info
}

type DtcSuggestion = Pick<DtcInfo, 'code' | 'title_vi' | 'title_en' | 'severity'>

/** The first curated codes that begin so. */
export function suggestDtcOffline(prefix: string, limit = 8): DtcSuggestion[] {
  const start = normalised(prefix)
  if (!start) return []
  return DTC_DICTIONARY.entries
    .filter(({code}) => code.startsWith(start))
    .slice(0, limit)
    .map(({code, vi, en, severity}) => ({code, title_vi: vi, title_en: en, severity}))
}

/** What a repair usually costs, ready to show; null where nobody can say. */
export function findingCostLabel(code: string | null | undefined): string | null {
  if (!code || !dtcCostEstimatesAvailable()) return null
  const {cost_min, cost_max} = lookupDtcOffline(code)
  if (cost_min === undefined || cost_max === undefined) return null
  return `${formatVND(cost_min)} - ${formatVND(cost_max)}`
}
