import type {Backend} from '../backend'
import {addDays, dayIn} from '../days'
import {ratio, round, roundOrNull, sum} from '../figures'
import {byId, integer, oneOf, record} from '../http/schema'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {within} from '../refuels/statistics'
import {ownVehicle} from '../vehicles/queries'

type Spent = {ngay: string; cost: number | null}

export function costRoutes({api, store, now}: Backend) {
  const query = record({}, {days: integer({minimum: 1, maximum: 36_600}), scope: oneOf('lifetime')})
  api.get('/vehicles/:id/cost-summary', {schema: {params: byId, querystring: query}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const {timezone, currency} = marketOf(vehicle.country_code)
    const today = dayIn(timezone, now())
    const from = request.query.scope ? '1970-01-01' : addDays(today, 1 - (request.query.days ?? 30))
    const spent = (rows: Spent[]) => sum(rows.filter(within({from})).map(({cost}) => cost ?? 0))
    const fuel = spent(
      store.all('select ngay, tong_tien as cost from refuels where vehicle_id = ?', vehicle.id),
    )
    const service = spent(
      store.all('select ngay, chi_phi as cost from services where vehicle_id = ?', vehicle.id),
    )
    const km = lineOf(store, vehicle.id).between(addDays(from, -1), today) ?? 0
    return {
      data: {
        total: round(fuel + service, currency.decimals),
        fuel: round(fuel, currency.decimals),
        service: round(service, currency.decimals),
        km: round(km),
        per_km: roundOrNull(ratio(fuel + service, km), currency.decimals),
      },
    }
  })
}
