import {accountOf, inOwnUnits} from '../accounts/account'
import type {Backend} from '../backend'
import {addDays, monthOf, sameDateAfter} from '../days'
import {CONSUMPTION_DECIMALS, round} from '../figures'
import {factsOf} from '../health/facts'
import {organsOf} from '../health/organs'
import {languageOf} from '../http/language'
import {id, record, text} from '../http/schema'
import {marketOf} from '../markets/markets'
import {consumptionOf} from '../refuels/fills'
import {nextRefuel} from '../refuels/statistics'
import {type Ledger, ledgerOf} from '../reports/ledger'
import type {Store} from '../store/store'
import {enteredByHand, ownOrDefault} from '../vehicles/queries'
import {suggestionsFor} from './suggestions'

const MONTHS = 6
const POINTS = 8

export function homeRoutes({api, store, now}: Backend) {
  const query = record({}, {vehicle: id(), scope: text()})
  api.get('/dashboard', {schema: {querystring: query}}, request => {
    const account = accountOf(store, request.session.account_id)
    const vehicle = ownOrDefault(store, account.id, request.query.vehicle)
    if (!vehicle) return {data: {}}
    const ledger = ledgerOf(store, vehicle, now())
    const {today, currency, over, line, refuels} = ledger
    const starts = Array.from({length: MONTHS}, (_, index) =>
      sameDateAfter(`${monthOf(today)}-01`, index - MONTHS + 1),
    )
    const months = starts.map(from =>
      spending(over({from, to: addDays(sameDateAfter(from, 1), -1)})),
    )
    // A month before the first refuel wasn't free: nobody wrote down what it cost.
    const firstMonth = monthOf(ledger.firstFuelled ?? today)
    const {average, isEstimated} = consumptionOf(refuels)
    const facts = factsOf(store, vehicle, now())
    const market = inOwnUnits(marketOf(vehicle.country_code), account)
    const language = languageOf(request)
    return {
      data: {
        this_month: months.at(-1),
        last_month: months.at(-2),
        all_time: {
          ...spending(over({from: '1970-01-01'})),
          l100: average,
          last: lastOf(refuels),
        },
        consumption: average,
        consumption_estimated: isEstimated,
        charge_per_km: vehicle.fuel_type === 'Điện' ? ledger.fuelPerKm() : null,
        recent_months: months
          .slice(starts.findIndex(start => monthOf(start) >= firstMonth))
          .map(({tong_tien}) => ({tong_tien})),
        recent_consumption_points: refuels
          .flatMap(({ngay, stretch}) =>
            stretch && !stretch.isOdd
              ? [{ngay, l100: round(stretch.l100km, CONSUMPTION_DECIMALS)}]
              : [],
          )
          .slice(-POINTS),
        // A vehicle at rest needs nothing.
        suggestions: vehicle.dang_nghi
          ? []
          : suggestionsFor(
              facts,
              {
                // A slip doesn't tell how far the vehicle came.
                lastReading: line.until,
                hasRecords: hasRecords(store, vehicle.id),
              },
              today,
              market,
              language,
            ),
        // Tells a linked car which suggestions are about earlier drives.
        organs: organsOf(facts, market, language),
        prediction: nextRefuel(refuels, line, today, currency),
      },
    }
  })
}

const hasRecords = (store: Store, vehicle: number) =>
  Boolean(
    store.one(
      `select 1 from (${enteredByHand} union all
         select vehicle_id, created_at from reminders
           where not cho_xac_nhan or done_date is not null union all
         select vehicle_id, started_at from gps_trips union all
         select vehicle_id, connected_at from obd_sessions
       ) where vehicle_id = ? limit 1`,
      vehicle,
    ),
  )

/** The last refuel, for whoever is asked about it. */
function lastOf(refuels: Ledger['refuels']) {
  const last = refuels.at(-1)
  if (!last) return null
  const {ngay, tong_tien, so_lit, gia_lit, odometer, cay_xang} = last
  return {ngay, tong_tien, tong_lit: so_lit, gia_lit, odometer, cay_xang}
}

const spending = ({fuel, liters, fills}: ReturnType<Ledger['over']>) => ({
  tong_tien: fuel,
  tong_lit: liters,
  so_lan: fills,
})
