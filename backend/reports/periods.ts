import {addDays, monthOf, sameDateAfter} from '../days'
import type {Language} from '../http/language'
import {knownWork} from '../services/types'
import {type Ledger, monthOfDay, type Span} from './ledger'
import {yearSpan} from './year'

const DAYS = 31
const WEEKS = 5
const MONTHS = 24
const WORKS = 30

const counted = (count: number, spanOf: (ago: number) => Required<Span>) =>
  Array.from({length: count}, (_, ago) => spanOf(ago))

/**
 * What the last days, weeks, months and years came to, each by itself: for whoever is asked about one of them.
 * Those before the log began are left out, since nobody knows what they cost, and days without a bill.
 */
export function periodsOf({today, began, over}: Ledger, years: readonly number[]) {
  const monday = addDays(today, -((new Date(today).getUTCDay() + 6) % 7))
  const days = counted(DAYS, ago => ({from: addDays(today, -ago), to: addDays(today, -ago)}))
  const longer = [
    ...counted(WEEKS, ago => ({from: addDays(monday, -7 * ago), to: addDays(monday, 6 - 7 * ago)})),
    ...counted(MONTHS, ago => monthOfDay(sameDateAfter(`${monthOf(today)}-01`, -ago))),
    ...years.map(yearSpan),
  ]
  const costs = (span: Span) => {
    const {total, fuel, service, km, liters, fills, services} = over(span)
    const counts = {tong_lit: liters, refuels: fills, services: services.length}
    return {...span, total, fuel, service, km, ...counts}
  }
  return [
    // How far it came on one day, its trips tell.
    ...days.map(costs).flatMap(({km: _, ...day}) => (day.total ? day : [])),
    ...longer.filter(({to}) => began && to >= began).map(costs),
  ]
}

/** The last works and bills, the newest first. */
export const servicesDone = ({over}: Ledger, language: Language) =>
  over({from: '1970-01-01'})
    .services.slice(0, WORKS)
    .map(({hang_muc, loai, ngay, chi_phi}) => {
      const translated = language === 'vi' ? undefined : knownWork(hang_muc)?.[language]
      return {hang_muc, hang_muc_label: translated ?? hang_muc, loai, ngay, cost: chi_phi}
    })
