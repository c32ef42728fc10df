import type {OdometerLine} from '../odometer/line'
import {lineOf} from '../odometer/log'
import {remindersAsLogged} from '../reminders/queries'
import {credibleServicesOf} from '../services/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {itemsDone, knownItems} from './items'

/** The vehicle's odometer, the known work in its service log, and the work that its reminders follow. */
export function careOf(
  store: Store,
  vehicle: VehicleRow,
  line: OdometerLine = lineOf(store, vehicle.id),
) {
  const {current} = line
  const reminders = remindersAsLogged(store, vehicle, line).filter(({is_active}) => is_active)
  return {
    current,
    services: credibleServicesOf(store, vehicle.id).flatMap(service => {
      // Counted back from today's, so that neither a slip nor a replaced odometer misleads.
      const driven = line.likelySince(service.ngay, service.odometer)
      if (current === null || driven === null) return []
      return itemsDone(service).map(({key}) => ({key, odometer: current - driven}))
    }),
    tracked: new Set(reminders.flatMap(({hang_muc}) => knownItems(hang_muc).map(({key}) => key))),
  }
}
