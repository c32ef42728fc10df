import {addDays, dayIn} from '../days'
import {ratio, round, sum} from '../figures'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {consumptionOf, litresOf, wholeSince} from '../refuels/fills'
import {paidWay} from '../refuels/paidWay'
import {refuelsOf} from '../refuels/queries'
import {within} from '../refuels/statistics'
import {type ServiceRow, servicesOf} from '../services/queries'
import {isCharging} from '../services/types'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'

/** From one day to another, both included. Without `to` it ends today. */
export type Span = {from: string; to?: string}
export type Ledger = ReturnType<typeof ledgerOf>

/** What a vehicle cost and how far it came, in any span of days. */
export function ledgerOf(store: Store, vehicle: VehicleRow, now: Date) {
  const {timezone, currency} = marketOf(vehicle.country_code)
  const today = dayIn(timezone, now)
  const line = lineOf(store, vehicle.id)
  const allRefuels = refuelsOf(store, vehicle.id, line)
  const isFuel = (service: ServiceRow) => vehicle.fuel_type === 'Điện' && isCharging(service)
  const logged = servicesOf(store, vehicle.id)
  const allCharges = logged.filter(isFuel)
  const allServices = logged.filter(service => !isFuel(service))
  const whole = wholeSince(allRefuels)
  const fills = [...allRefuels, ...allCharges]
    .filter(within({from: whole}))
    .sort((one, other) => (one.ngay < other.ngay ? -1 : 1))
  const money = (amounts: (number | null)[]) =>
    round(sum(amounts.map(amount => amount ?? 0)), currency.decimals)
  const paidFor = (refuels: {tong_tien: number}[], services: {chi_phi: number | null}[]) =>
    money([...refuels.map(({tong_tien}) => tong_tien), ...services.map(({chi_phi}) => chi_phi)])

  return {
    today,
    currency,
    money,
    /** The day from which on the log is complete. Single bills may be older. */
    began: whole ?? [line.since, fills[0]?.ngay].filter(day => !!day).sort()[0],
    /** The day until which the way is known. */
    until: line.until,
    over(span: Span) {
      const refuels = allRefuels.filter(within(span))
      const charges = allCharges.filter(within(span))
      const services = allServices.filter(within(span))
      const fuel = paidFor(refuels, charges)
      const service = paidFor([], services)
      const end = span.to && span.to < today ? span.to : today
      const way = paidWay(fills, line, {...span, to: end}, today)
      const onTheWay = paidFor(
        refuels.filter(way.includes),
        [...charges, ...services].filter(way.includes),
      )
      return {
        refuels,
        fills: refuels.length + charges.length,
        services,
        fuel,
        service,
        total: money([fuel, service]),
        liters: round(litresOf(refuels), 2),
        km: line.between(addDays(span.from, -1), end) ?? 0,
        perKm: ratio(onTheWay, way.km),
        l100: consumptionOf(refuels).average,
      }
    },
  }
}
