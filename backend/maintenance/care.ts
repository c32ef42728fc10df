import type {OdometerLine} from '../odometer/line'
import {lineOf} from '../odometer/log'
import {servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {knownItem} from './items'

/** The vehicle's odometer, the known work in its service log, and the work that its reminders follow. */
export function careOf(
  store: Store,
  vehicle: VehicleRow,
  line: OdometerLine = lineOf(store, vehicle.id),
) {
  const reminders = store.all<{hang_muc: string}>(
    'select hang_muc from reminders where vehicle_id = ? and is_active',
    vehicle.id,
  )
  return {
    current: vehicle.odo_hien_tai,
    services: servicesOf(store, vehicle.id).flatMap(({hang_muc, ngay, odometer}) => {
      const key = knownItem(hang_muc)?.key
      const at = odometer ?? line.at(ngay)
      return key && at !== null ? [{key, odometer: at}] : []
    }),
    tracked: new Set(reminders.flatMap(({hang_muc}) => knownItem(hang_muc)?.key ?? [])),
  }
}
