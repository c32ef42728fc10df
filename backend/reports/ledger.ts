import {addDays, dayIn} from '../days'
import {ratio, round, sum} from '../figures'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {consumptionOf, wholeSince} from '../refuels/fills'
import {refuelsOf} from '../refuels/queries'
import {within} from '../refuels/statistics'
import {servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'

/** From one day to another, both included. Without `to` it ends today. */
export type Span = {from: string; to?: string}
export type Ledger = ReturnType<typeof ledgerOf>

const latest = (...days: (string | null | undefined)[]) =>
  days.reduce<string>((last, day) => (day && day > last ? day : last), '')

/** What a vehicle cost and how far it came, in any span of days. */
export function ledgerOf(store: Store, vehicle: VehicleRow, now: Date) {
  const {timezone, currency} = marketOf(vehicle.country_code)
  const today = dayIn(timezone, now)
  const line = lineOf(store, vehicle.id)
  const allRefuels = refuelsOf(store, vehicle.id, line)
  const allServices = servicesOf(store, vehicle.id)
  const whole = wholeSince(allRefuels)
  const isMeasured = within({from: latest(line.since, whole)})
  const money = (amounts: (number | null)[]) =>
    round(sum(amounts.map(amount => amount ?? 0)), currency.decimals)

  return {
    today,
    currency,
    money,
    /** The day from which on the log is complete. Single bills may be older. */
    began: whole ?? [line.since, allRefuels[0]?.ngay].filter(day => !!day).sort()[0],
    over(span: Span) {
      const refuels = allRefuels.filter(within(span))
      const services = allServices.filter(within(span))
      const fuel = money(refuels.map(({tong_tien}) => tong_tien))
      const service = money(services.map(({chi_phi}) => chi_phi))
      const end = span.to && span.to < today ? span.to : today
      const km = line.between(addDays(span.from, -1), end) ?? 0
      const paidOnTheWay = money([
        ...refuels.filter(isMeasured).map(({tong_tien}) => tong_tien),
        ...services.filter(isMeasured).map(({chi_phi}) => chi_phi),
      ])
      return {
        refuels,
        services,
        fuel,
        service,
        total: money([fuel, service]),
        liters: round(sum(refuels.map(({so_lit}) => so_lit)), 2),
        km,
        /** Leaves out what was paid before the first reading: nobody knows the distance of that time. */
        perKm: ratio(paidOnTheWay, line.between(addDays(latest(span.from, whole), -1), end)),
        l100: consumptionOf(refuels).average,
      }
    },
  }
}
