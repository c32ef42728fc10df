import {addDays} from '../days'
import {ratio, sum} from '../figures'
import type {OdometerLine} from '../odometer/line'
import {consumptionOf, gapsIn, type PlacedFill} from './fills'
import {type Period, within} from './within'

/** More than money has, since the app turns a cost per km into one per mile. */
export const PER_KM_DECIMALS = 2

export type Paid = Pick<PlacedFill, 'ngay'> & {cost: number}
type Log = {
  refuels: readonly PlacedFill[]
  /** What an electric car was charged for. */
  charges?: Paid[]
  services?: Paid[]
}

/**
 * What a kilometre costs in a period. Fuel is divided by the way that it was burnt on, all other costs by
 * the way that the log covers. All come oldest first.
 */
export function costPerKm(
  {refuels, charges = [], services = []}: Log,
  line: OdometerLine,
  period: Period,
) {
  const gaps = gapsIn(refuels)
  const start = later(period.from ?? '', line.since ?? '')
  const end = earlier(period.to ?? '9', line.until ?? '')
  const driven = (from: string, to: string) => (from < to ? (line.between(from, to) ?? 0) : 0)
  const before = start && addDays(start, -1)
  const missing = gaps.map(({from, to}) => driven(later(from, before), earlier(to, end)))
  const km = driven(before, end) - sum(missing)
  if (km <= 0) return null

  const isLogged = ({ngay}: Paid) =>
    ngay >= start && ngay <= end && !gaps.some(({from, to}) => ngay > from && ngay < to)
  const others = sum(services.filter(isLogged).map(({cost}) => cost))
  const fuel = refuels.length ? fuelPerKm(refuels, period) : 0
  const power = charges.length ? chargePerKm(charges, line, {from: start, to: end}) : 0
  return fuel === null || power === null ? null : fuel + power + others / km
}

const later = (one: string, other: string) => (one > other ? one : other)
const earlier = (one: string, other: string) => (one < other ? one : other)

/** A period without a measured way took what the vehicle took until then. */
function fuelPerKm(refuels: readonly PlacedFill[], {from, to}: Period) {
  const known = within(refuels, {to})
  const inside = within(known, {from})
  return consumptionOf(inside).perKm ?? consumptionOf(known).perKm
}

/** From the last charge before the period, or else the first one, to the last one in it. */
function chargePerKm(charges: Paid[], line: OdometerLine, {from, to}: {from: string; to: string}) {
  const known = charges.filter(({ngay}) => ngay >= (line.since ?? '') && ngay <= to)
  const start = Math.max(
    0,
    known.findLastIndex(({ngay}) => ngay < from),
  )
  const [first, ...paid] = known.slice(start)
  const last = paid.at(-1)
  return first && last
    ? ratio(sum(paid.map(({cost}) => cost)), line.between(first.ngay, last.ngay))
    : null
}
