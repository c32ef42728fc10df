import {hasToldCodes} from '@/data/carVerdict'
import {dayIn} from '../days'
import {recordOf} from '../health/carState'
import type {Language} from '../http/language'
import {servicesBesideFuel} from '../services/charging'
import {workName} from '../services/types'
import type {Store} from '../store/store'
import {timezoneOf} from '../vehicles/vehicle'

/**
 * The vehicle whose history a requester may read, until the moment of the approval. Both still carry that
 * VIN.
 */
const sharedVehicle = (store: Store, requester: number) =>
  store.one<{id: number; answered_at: string; country_code: string; fuel_type: string}>(
    `select holder.id, holder.country_code, holder.fuel_type, answered_at from transfer_requests
     join vehicles as requester on requester.id = requester_vehicle_id
     join vehicles as holder on holder.id = holder_vehicle_id
     where requester.id = ? and answer = 'approved'
       and requester.vin = transfer_requests.vin collate nocase
       and holder.vin = transfer_requests.vin collate nocase
     order by requested_at desc limit 1`,
    requester,
  )

/** What the last owner shares of a vehicle with the one who has it now; undefined while he hasn't agreed. */
export function sharedHistory(store: Store, requester: number, language: Language) {
  const shared = sharedVehicle(store, requester)
  if (!shared) return undefined
  const codes = store.one<{count: number}>(
    'select count(*) as count from trouble_codes where vehicle_id = ? and detected_at <= ?',
    shared.id,
    shared.answered_at,
  )
  const drives = store.all<{summary: string}>(
    `select summary from obd_sessions
     where vehicle_id = ? and connected_at <= ? and summary is not null`,
    shared.id,
    shared.answered_at,
  )
  const hasTold = drives.some(({summary}) => hasToldCodes(recordOf(JSON.parse(summary))))
  const lastDay = dayIn(timezoneOf(shared), shared.answered_at)
  const services = servicesBesideFuel(store, shared).filter(({ngay}) => ngay <= lastDay)
  return {
    dtc_total_count: codes?.count || (hasTold ? 0 : null),
    service_history: services.map(({ngay, hang_muc}) => ({
      ngay,
      hang_muc: workName(hang_muc)[language],
    })),
  }
}
