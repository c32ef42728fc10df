import {accountOf, inOwnUnits} from '../accounts/account'
import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {byId, integer, record} from '../http/schema'
import {marketOf} from '../markets/markets'
import {ownVehicle} from '../vehicles/queries'
import {examine, healthRecord} from './health'

export function healthRoutes({api, store, now}: Backend) {
  api.get('/vehicles/:id/health', {schema: {params: byId}}, request => {
    const account = accountOf(store, request.session.account_id)
    const vehicle = ownVehicle(store, account.id, request.params.id)
    const market = inOwnUnits(marketOf(vehicle.country_code), account)
    return {data: healthRecord(examine(store, vehicle, now()), market, languageOf(request))}
  })

  const historyQuery = record({}, {limit: integer({minimum: 1, maximum: 1000})})
  api.get(
    '/vehicles/:id/health/history',
    {schema: {params: byId, querystring: historyQuery}},
    request => {
      const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
      const totals = store.all<{date: string; total: number}>(
        'select date, total from health_totals where vehicle_id = ? order by date desc limit ?',
        vehicle.id,
        request.query.limit ?? 30,
      )
      return {data: totals}
    },
  )
}
