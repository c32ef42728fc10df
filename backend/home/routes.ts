import type {Backend} from '../backend'
import {addMonths, dayIn, monthOf} from '../days'
import {round, sum} from '../figures'
import {factsOf} from '../health/facts'
import {languageOf} from '../http/language'
import {id, record, text} from '../http/schema'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {consumptionOf, type Fill} from '../refuels/fills'
import {refuelsOf} from '../refuels/queries'
import {nextRefuel} from '../refuels/statistics'
import type {Store} from '../store/store'
import {enteredByHand, ownOrDefault} from '../vehicles/queries'
import {suggestionsFor} from './suggestions'

const MONTHS = 6
const POINTS = 8

export function homeRoutes({api, store, now}: Backend) {
  const query = record({}, {vehicle: id(), scope: text()})
  api.get('/dashboard', {schema: {querystring: query}}, request => {
    const vehicle = ownOrDefault(store, request.session.account_id, request.query.vehicle)
    if (!vehicle) return {data: {}}
    const {timezone, currency} = marketOf(vehicle.country_code)
    const today = dayIn(timezone, now())
    const line = lineOf(store, vehicle.id)
    const refuels = refuelsOf(store, vehicle.id, line)
    const months = Array.from({length: MONTHS}, (_, index) => {
      const month = monthOf(addMonths(today, index - MONTHS + 1))
      return spending(
        refuels.filter(({ngay}) => monthOf(ngay) === month),
        currency.decimals,
      )
    })
    return {
      data: {
        this_month: months.at(-1),
        last_month: months.at(-2),
        all_time: spending(refuels, currency.decimals),
        consumption: consumptionOf(refuels).average,
        recent_months: months.map(({tong_tien}) => ({tong_tien})),
        recent_consumption_points: refuels
          .flatMap(({ngay, stretch}) =>
            stretch && !stretch.isOdd ? [{ngay, l100: round(stretch.l100km, 2)}] : [],
          )
          .slice(-POINTS),
        // A vehicle at rest needs nothing.
        suggestions: vehicle.dang_nghi
          ? []
          : suggestionsFor(
              factsOf(store, vehicle, now()),
              {
                lastReading: lastReading(store, vehicle.id),
                hasRecords: hasRecords(store, vehicle.id),
              },
              today,
              languageOf(request),
            ),
        prediction: nextRefuel(refuels, line, today, currency),
      },
    }
  })
}

const lastReading = (store: Store, vehicle: number) =>
  store.one<{day: string | null}>(
    'select max(ngay) as day from readings where vehicle_id = ?',
    vehicle,
  )?.day ?? null

const hasRecords = (store: Store, vehicle: number) =>
  Boolean(
    store.one(
      `select 1 from (${enteredByHand} union all
         select vehicle_id, created_at from reminders where not cho_xac_nhan union all
         select vehicle_id, started_at from gps_trips union all
         select vehicle_id, connected_at from obd_sessions
       ) where vehicle_id = ? limit 1`,
      vehicle,
    ),
  )

const spending = (refuels: Fill[], decimals: number) => ({
  tong_tien: round(sum(refuels.map(({tong_tien}) => tong_tien)), decimals),
  tong_lit: round(sum(refuels.map(({so_lit}) => so_lit)), 2),
  so_lan: refuels.length,
})
