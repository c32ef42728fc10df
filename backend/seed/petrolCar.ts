import {priceOn} from '../fuel/prices'
import {fuelType} from '../fuel/types'
import type {Random} from '../random'
import type {Records} from './records'

const DAYS = 548
const START = 24_310
/** 900 km before a round figure, so that its maintenance is in sight. */
const NOW = 49_100
const REFUELS = 60

/** The demo account's own car: a year and a half of everyday driving. */
export function petrolCar(records: Records, account: number, random: Random, picture: string) {
  const id = records.vehicle(account, DAYS, START, {
    ten: 'Honda City',
    bien_so: '51K-268.39',
    make: 'Honda',
    model: 'City',
    nam: 2021,
    vehicle_spec_id: 20103,
    is_default: true,
    tank_capacity_l: 40,
    consumption_official: 5.68,
    picture,
    mau: 'Đỏ',
    mau_noi_that: 'Đen',
    vin: 'RLHGN2680MY012345',
    engine_no: 'L15ZF1012345',
    dealer: 'Honda Ô tô Phát Tiến',
    ngay_mua: '2021-06-18',
    gia_mua: 599_000_000,
  })
  refuels(records, id, random)
  services(records, id)
  reminders(records, id)
  records.reading(id, 0, NOW)
  return id
}

const odometerAt = (daysAgo: number) => START + ((NOW - START) * (DAYS - daysAgo)) / DAYS

const stations = [
  'Petrolimex Nguyễn Văn Cừ',
  'PVOIL Trần Hưng Đạo',
  'Petrolimex Võ Văn Kiệt',
  'Saigon Petro Tôn Đức Thắng',
  null,
]

function refuels(records: Records, vehicle: number, random: Random) {
  const fuel = fuelType(1)
  let before = START
  let missing = 0
  for (let count = 1; count <= REFUELS; count++) {
    const days = Math.round(DAYS - (count * (DAYS - 3)) / REFUELS + random.between(-2, 2))
    const odometer = Math.round(odometerAt(days) + random.between(-60, 60))
    const isFull = count % 9 !== 4
    const used = missing + ((odometer - before) * random.between(5.8, 6.5)) / 100
    const so_lit = Math.round(used * (isFull ? 1 : 0.5) * 100) / 100
    missing = used - so_lit
    before = odometer
    // One that was forgotten, and a few without a look at the odometer.
    if (count === 31 || !fuel) continue
    const {gia} = priceOn(fuel, records.daysAgo(days), records.daysAgo(0))
    const gia_lit = gia ?? 0
    records.refuel(vehicle, days, count % 13 === 7 ? null : odometer, {
      fuel_type_id: fuel.id,
      fuel_type: fuel.ten,
      so_lit,
      gia_lit,
      tong_tien: Math.round((so_lit * gia_lit) / 1000) * 1000,
      cay_xang: random.pick(stations),
      ghi_chu: count === 47 ? 'Đi Đà Lạt' : null,
      is_full_tank: isFull,
    })
  }
}

type ServiceRow = [
  daysAgo: number,
  loai: string,
  hang_muc: string,
  chi_phi: number,
  noi_lam?: string,
]

const GARAGE = 'Honda Ô tô Phát Tiến'
const done: ServiceRow[] = [
  [530, 'bao_duong', 'Thay dầu máy', 980_000, GARAGE],
  [521, 'rua_xe', 'Rửa xe', 70_000],
  [498, 'bao_hiem', 'Bảo hiểm bắt buộc', 480_000],
  [470, 'phi_van_hanh', 'Gửi xe tháng', 1_200_000],
  [431, 'bao_duong', 'Thay dầu máy', 950_000, GARAGE],
  [431, 'bao_duong', 'Thay lọc dầu', 180_000, GARAGE],
  [402, 'lop', 'Vá lốp', 60_000, 'Tiệm vá xe Hoà Bình'],
  [371, 'dang_kiem', 'Đăng kiểm', 340_000, 'Trung tâm 50-03V'],
  [371, 'thue_xe', 'Phí đường bộ', 1_560_000],
  [352, 'rua_xe', 'Rửa xe', 80_000],
  [322, 'bao_duong', 'Thay dầu máy', 990_000, GARAGE],
  [322, 'bao_duong', 'Thay lọc gió điều hoà', 420_000, GARAGE],
  [288, 'sua_chua', 'Thay bóng đèn pha', 350_000, 'Gara Minh Phát'],
  [254, 'lop', 'Đảo lốp', 150_000, 'Lốp xe Sài Gòn'],
  [213, 'bao_duong', 'Thay dầu máy', 1_020_000, GARAGE],
  [213, 'bao_duong', 'Thay lọc dầu', 190_000, GARAGE],
  [190, 'khac', 'Dán phim cách nhiệt', 3_800_000],
  [161, 'sua_chua', 'Sơn lại cản trước', 1_500_000, 'Gara Minh Phát'],
  [133, 'bao_hiem', 'Bảo hiểm bắt buộc', 480_000],
  [110, 'bao_duong', 'Thay dầu máy', 1_050_000, GARAGE],
  [88, 'rua_xe', 'Rửa xe', 90_000],
  [61, 'phi_van_hanh', 'Phí cao tốc', 420_000],
  [45, 'lop', 'Thay lốp', 6_400_000, 'Lốp xe Sài Gòn'],
  [45, 'lop', 'Cân chỉnh thước lái', 350_000, 'Lốp xe Sài Gòn'],
  [12, 'rua_xe', 'Rửa xe', 90_000],
]

function services(records: Records, vehicle: number) {
  for (const [days, loai, hang_muc, chi_phi, noi_lam] of done) {
    const odometer = loai === 'bao_duong' ? odometerAt(days) : null
    records.service(vehicle, days, odometer, {loai, hang_muc, chi_phi, noi_lam})
  }
}

/** One in every mode and every state, two of them only guessed and one switched off. */
function reminders(records: Records, vehicle: number) {
  const {daysAgo} = records
  const cycle = (hang_muc: string, km: number, months: number | null, at: number, more = {}) =>
    records.reminder(vehicle, hang_muc, {
      interval_km: km,
      interval_thang: months,
      last_done_odo: at,
      last_done_date: daysAgo(Math.round(DAYS - ((at - START) * DAYS) / (NOW - START))),
      ...more,
    })
  cycle('Thay dầu máy', 5000, 6, 44_130)
  cycle('Thay lọc dầu', 10_000, null, 39_470)
  cycle('Đảo lốp', 10_000, null, 39_100)
  cycle('Thay lọc gió động cơ', 20_000, null, 28_900)
  cycle('Thay lốp', 50_000, 60, 47_060)
  cycle('Thay nước làm mát', 40_000, 36, 24_310, {cho_xac_nhan: true})
  cycle('Thay dầu phanh', 40_000, 24, 24_310, {cho_xac_nhan: true})
  cycle('Thay bugi', 40_000, null, 24_310, {is_active: false})
  const dated = (hang_muc: string, loai: string, che_do: string, days: number, more = {}) =>
    records.reminder(vehicle, hang_muc, {loai, che_do, due_date: daysAgo(-days), ...more})
  dated('Đăng kiểm', 'dang_kiem', 'ngay_co_dinh', 24)
  dated('Bảo hiểm bắt buộc', 'bao_hiem', 'ngay_co_dinh', 232)
  dated('Phí đường bộ', 'thue_xe', 'ngay_co_dinh', 359)
  dated('Đổi bằng lái', 'giay_to', 'mot_lan', 75)
  dated('Lấy lại cọc gửi xe', 'khac', 'mot_lan', -40, {is_active: false})
}
