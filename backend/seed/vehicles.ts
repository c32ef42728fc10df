import type {Store, Values} from '../store/store'

type SeedVehicle = {odometer: number; daysAgo: number; columns: Values}

const vehicles: SeedVehicle[] = [
  {
    odometer: 24_310,
    daysAgo: 550,
    columns: {
      ten: 'Mazda3',
      bien_so: '51K-268.39',
      make: 'Mazda',
      model: 'Mazda3',
      nam: 2021,
      fuel_type: 'Xăng',
      vehicle_spec_id: 10401,
      is_default: true,
      tank_capacity_l: 51,
      country_code: 'VN',
      mau: 'Đỏ',
      vin: 'RN2BP5SC1MM012345',
      ngay_mua: '2021-06-18',
      gia_mua: 739_000_000,
    },
  },
  {
    odometer: 1_250,
    daysAgo: 320,
    columns: {
      ten: 'VinFast VF 6',
      bien_so: '51L-774.02',
      make: 'VinFast',
      model: 'VF 6',
      nam: 2024,
      fuel_type: 'Điện',
      country_code: 'VN',
      mau: 'Trắng',
    },
  },
  {
    odometer: 8_940,
    daysAgo: 400,
    columns: {
      ten: 'Honda Rebel',
      bien_so: '7K4201',
      make: 'Honda',
      model: 'Rebel 500',
      nam: 2022,
      fuel_type: 'Xăng',
      country_code: 'US',
      dang_nghi: true,
    },
  },
]

/** The demo account's garage: petrol, electric, and a motorbike abroad that rests. */
export function seedVehicles(store: Store, account_id: number, now: Date) {
  return vehicles.map(({odometer, daysAgo, columns}) => {
    const created_at = new Date(now.getTime() - daysAgo * 86_400_000).toISOString()
    const id = store.insert('vehicles', {account_id, created_at, ...columns})
    store.insert('readings', {
      vehicle_id: id,
      odometer,
      ngay: created_at.slice(0, 10),
      source: 'first',
      entered_at: created_at,
    })
    return id
  })
}
