import {addDays, monthOf, sameDateAfter} from '../days'
import {ratio, round, roundOrNull, sum} from '../figures'
import type {Language} from '../http/language'
import {litresOf} from '../refuels/fills'
import {isMistyped} from '../refuels/ways'
import type {ServiceRow} from '../services/queries'
import {knownWork, workName} from '../services/types'
import type {Store} from '../store/store'
import {type Ledger, monthOfDay, type Span} from './ledger'
import {yearSpan} from './year'

const DAYS = 366
const WEEKS = 10
const MONTHS = 24
const WORKS = 30

const counted = (count: number, spanOf: (ago: number) => Required<Span>) =>
  Array.from({length: count}, (_, ago) => spanOf(ago))

/** The first day of which each bill is told. */
const daysSince = ({today}: Ledger) => addDays(today, 1 - DAYS)

/** The days on which something was paid, the newest first. */
const paidDays = (store: Store, vehicle: number, ledger: Ledger): string[] =>
  store
    .all<{ngay: string}>(
      `select distinct ngay from (
         select vehicle_id, ngay from refuels union all
         select vehicle_id, ngay from services
       ) where vehicle_id = ? and ngay between ? and ? order by ngay desc`,
      vehicle,
      daysSince(ledger),
      ledger.today,
    )
    .map(({ngay}) => ngay)

/**
 * What the last days, weeks, months and years came to, each by itself: for whoever is asked about one of them.
 * Those before the log began are left out, since nobody knows what they cost, and days without a bill.
 */
export function periodsOf(
  store: Store,
  vehicle: number,
  ledger: Ledger,
  years: readonly number[],
  language: Language,
) {
  const {today, began, over} = ledger
  const monday = addDays(today, -((new Date(today).getUTCDay() + 6) % 7))
  const days = paidDays(store, vehicle, ledger).map(day => ({from: day, to: day}))
  const months = counted(MONTHS, ago => monthOfDay(sameDateAfter(`${monthOf(today)}-01`, -ago)))
  const longer = [
    ...counted(WEEKS, ago => ({from: addDays(monday, -7 * ago), to: addDays(monday, 6 - 7 * ago)})),
    ...months,
    ...years.map(yearSpan),
  ]
  const costs = (span: Span) => {
    const {total, fuel, service, km, liters, fills, services} = over(span)
    const counts = {tong_lit: liters, refuels: fills, services: services.length}
    const works = byWork(services, ledger, language)
    return {...span, total, fuel, service, km, ...counts, types: byType(services, ledger), works}
  }
  return {
    periods: [
      // How far it came on one day, its trips tell.
      ...days.map(costs).flatMap(({km: _, ...day}) => (day.total ? day : [])),
      ...longer
        .filter(({to}) => began && to >= began)
        .map(span => ({...costs(span), ...refuelsIn(span, ledger)})),
    ],
    /** Before it, single days aren't told. */
    days_since: daysSince(ledger),
    usual_month: usualMonth(ledger, months),
  }
}

/** What a litre and a refuel cost on average, what 100 km took, and the cheapest and the dearest refuel. */
function refuelsIn(span: Span, {over, currency}: Ledger) {
  const {refuels, l100} = over(span)
  const sorted = refuels
    .filter(refuel => !isMistyped(refuel))
    .sort((one, other) => one.tong_tien - other.tong_tien)
  const paid = sum(sorted.map(({tong_tien}) => tong_tien))
  const told = (refuel = sorted[0]) =>
    refuel && {
      ngay: refuel.ngay,
      tong_tien: refuel.tong_tien,
      tong_lit: round(refuel.so_lit, 2),
      gia_lit: round(refuel.gia_lit, currency.decimals + 1),
      cay_xang: refuel.cay_xang,
    }
  const gia_lit = roundOrNull(ratio(paid, litresOf(sorted)), currency.decimals && 3)
  const average_refuel = {
    tong_tien: roundOrNull(ratio(paid, sorted.length), currency.decimals),
  }
  return {l100, gia_lit, average_refuel, least_refuel: told(), most_refuel: told(sorted.at(-1))}
}

/** What each kind of work cost in all, the dearest first. */
function byWork(services: readonly ServiceRow[], {money}: Ledger, language: Language) {
  const names = [...new Set(services.map(({hang_muc}) => hang_muc))]
  return names
    .map(hang_muc => {
      const rows = services.filter(one => one.hang_muc === hang_muc)
      return {
        ...named(hang_muc, language),
        loai: rows[0]?.loai,
        times: rows.length,
        cost: money(rows.map(({chi_phi}) => chi_phi)),
      }
    })
    .sort((one, other) => other.cost - one.cost)
}

/** What each type of work or bill cost, the dearest first. */
export function byType(services: readonly ServiceRow[], {money}: Ledger) {
  const costOf = (type: string) =>
    money(services.filter(({loai}) => loai === type).map(({chi_phi}) => chi_phi))
  return [...new Set(services.map(({loai}) => loai))]
    .map(loai => ({loai, cost: costOf(loai)}))
    .sort((one, other) => other.cost - one.cost)
}

/** The average of the last months that are over and logged as a whole, at most a year of them. */
function usualMonth(ledger: Ledger, months: readonly Required<Span>[]) {
  const {today, began, over, money} = ledger
  const whole = months.filter(({from, to}) => began && began <= from && to < today).slice(0, 12)
  const [last, first] = [whole[0], whole.at(-1)]
  if (!last || !first) return null
  const {total, fuel, service, km, services} = over({from: first.from, to: last.to})
  const usual = (cost: number) => money([cost / whole.length])
  return {
    from: first.from,
    to: last.to,
    total: usual(total),
    fuel: usual(fuel),
    service: usual(service),
    types: byType(services, ledger).map(({loai, cost}) => ({loai, cost: usual(cost)})),
    km: km === null ? null : Math.round(km / whole.length),
  }
}

const named = (hang_muc: string, language: Language) => ({
  hang_muc,
  hang_muc_label:
    (language === 'vi' ? undefined : knownWork(hang_muc)?.[language]) ??
    workName(hang_muc)[language],
})

/** The last works and bills, the newest first. */
export const servicesDone = ({over, line}: Ledger, language: Language) =>
  over({from: '1970-01-01'})
    .services.slice(0, WORKS)
    .map(({hang_muc, loai, ngay, chi_phi, odometer, noi_lam}) => ({
      ...named(hang_muc, language),
      loai,
      ngay,
      cost: chi_phi,
      place: noi_lam,
      odometer: odometer ?? roundOrNull(line.at(ngay)),
      is_odometer_estimated: odometer === null,
    }))
