import type {FastifyRequest} from 'fastify'
import {accountOf, inOwnUnits} from '../accounts/account'
import {languageOf} from '../http/language'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {readingRecord, readingsOf} from '../odometer/queries'
import {refuelRecord, refuelsOf} from '../refuels/queries'
import {reminderRecord, remindersOf} from '../reminders/queries'
import {serviceRecord, servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import {tripsOf} from '../trips/queries'
import {everyVehicleOf, type VehicleRow} from '../vehicles/queries'
import {vehicleRecord} from '../vehicles/vehicle'

/** All that the account has entered and driven, also with vehicles that it has sold since. */
export function accountRecords(store: Store, request: FastifyRequest, now: Date) {
  const account = accountOf(store, request.session.account_id)
  const language = languageOf(request)
  const rows = everyVehicleOf(store, account.id)

  const logged = (row: VehicleRow) => {
    const line = lineOf(store, row.id)
    const market = inOwnUnits(marketOf(row.country_code), account)
    return {
      ...vehicleRecord(row, account, request),
      service_logs: servicesOf(store, row.id).map(one => serviceRecord(one, line, request)),
      odometer_readings: readingsOf(store, row.id).map(one => readingRecord(one, language)),
      reminders: remindersOf(store, row, now, line).map(
        one => reminderRecord(one, line, market, language).reminder,
      ),
    }
  }
  return {
    exported_at: now.toISOString(),
    vehicles: rows.map(logged),
    refuels: rows.flatMap(({id}) => refuelsOf(store, id).map(refuelRecord)),
    trips: rows.flatMap(({id}) => tripsOf(store, id)),
  }
}
