import {dayIn} from '../days'
import {storePicture} from '../pictures/pictures'
import {randomFrom} from '../random'
import type {Store} from '../store/store'
import {commuting} from './drives'
import {neighbours} from './neighbours'
import {electricCar, motorbikeAbroad} from './otherVehicles'
import {petrolCar} from './petrolCar'
import {carPicture} from './picture'
import {type Records, recordsOf} from './records'

const SOLD_VIN = 'MRHGM6660HP001234'
const BOUGHT_VIN = 'RLLV6A2B4RH004321'

/** Fills an empty store: a demo account, one that trades vehicles with it, and their neighbours. */
export function seed(store: Store, now: Date) {
  store.transaction(() => {
    const today = dayIn('Asia/Ho_Chi_Minh', now)
    const records = recordsOf(store, today, now)
    const random = randomFrom(20_260_101)
    const demo = records.account('demo@example.com', 'Minh Anh', {
      phone: '0901234567',
      has_google: true,
      can_export_obd_log: true,
    })
    const second = records.account('second@example.com', 'Quốc Bảo', {
      has_google: true,
      has_apple: true,
    })
    otherPhones(store, demo, now)
    const car = petrolCar(records, demo, random, storePicture(store, carPicture()))
    commuting(store, car, today, random)
    troubleCodes(store, car, records)
    const bought = electricCar(records, demo, BOUGHT_VIN)
    motorbikeAbroad(records, demo, random)

    const old = {ten: 'Honda City cũ', make: 'Honda', model: 'City', nam: 2017, vin: SOLD_VIN}
    const sold = records.vehicle(demo, 545, 61_200, {...old, is_sold: true})
    records.service(sold, 540, 61_300, {
      loai: 'bao_duong',
      hang_muc: 'Thay dầu máy',
      chi_phi: 900_000,
    })
    records.service(sold, 470, 63_900, {loai: 'lop', hang_muc: 'Thay lốp', chi_phi: 4_800_000})
    const asking = records.vehicle(second, 3, 71_050, {
      ...old,
      ten: 'City mới mua',
      is_default: true,
    })

    const handedOver = {ten: 'VF 6', make: 'VinFast', model: 'VF 6', nam: 2024, vin: BOUGHT_VIN}
    const given = records.vehicle(second, 590, 15, {
      ...handedOver,
      fuel_type: 'Điện',
      is_sold: true,
    })
    records.service(given, 400, 8_600, {loai: 'lop', hang_muc: 'Đảo lốp', chi_phi: 150_000})
    records.service(given, 350, 11_020, {
      loai: 'bao_duong',
      hang_muc: 'Thay lọc gió điều hoà',
      chi_phi: 380_000,
    })

    const request = (from: number, to: number, vin: string, days: number, answer?: string) =>
      store.insert('transfer_requests', {
        requester_vehicle_id: from,
        holder_vehicle_id: to,
        vin,
        answer,
        requested_at: records.noon(days),
      })
    request(asking, sold, SOLD_VIN, 2)
    request(bought, given, BOUGHT_VIN, 318, 'approved')
    neighbours(records, random)
  })
}

/** Nobody can sign in with them: no token has this hash. */
function otherPhones(store: Store, account_id: number, now: Date) {
  const minute = 60_000
  for (const [device_name, minutes] of [
    ['Galaxy Tab S9', 2],
    ['Redmi Note 12', 5 * 24 * 60],
  ] as const) {
    store.insert('sessions', {
      account_id,
      token_hash: device_name,
      device_id: device_name,
      device_name,
      platform: 'android',
      last_seen_at: new Date(now.getTime() - minutes * minute).toISOString(),
    })
  }
}

function troubleCodes(store: Store, vehicle_id: number, {noon}: Records) {
  const codes: [code: string, detected: number, resolved?: number][] = [
    ['P0301', 2],
    ['P0420', 6],
    ['P0456', 9],
    ['P0171', 120, 112],
    ['P0128', 260, 251],
  ]
  for (const [code, detected, resolved] of codes) {
    const resolved_at = resolved && noon(resolved)
    store.insert('trouble_codes', {vehicle_id, code, detected_at: noon(detected), resolved_at})
  }
}
