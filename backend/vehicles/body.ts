import {refuseLateDay} from '../http/checks'
import {wrongField} from '../http/refusal'
import {
  dayOfRecord,
  filled,
  flag,
  id,
  integer,
  litres,
  money,
  number,
  odometer,
  type Passing,
  record,
  text,
} from '../http/schema'
import {isCountry} from '../markets/markets'
import type {Values} from '../store/store'

const FIRST_YEAR = 1980

export const vehicleBody = record(
  {ten: filled(100)},
  {
    bien_so: text(30),
    make: text(100),
    model: text(100),
    nam: integer({minimum: FIRST_YEAR}),
    fuel_type: filled(30),
    is_default: flag(),
    country_code: filled(2),
    odo_ban_dau: odometer(),
    tank_capacity_l: litres(),
    consumption_official: number({minimum: 0, maximum: 100}),
    mau: text(100),
    mau_noi_that: text(100),
    vin: text(50),
    engine_no: text(50),
    dealer: text(200),
    ngay_mua: dayOfRecord(),
    gia_mua: money(),
    notes: text(),
    vehicle_spec_id: id(),
    anh_xoa: flag(),
  },
)
export type VehicleBody = Passing<typeof vehicleBody>

/** Columns that can't be emptied: a null leaves them as they are. */
const neverEmpty = ['fuel_type', 'country_code']

/** The columns that a request changes. Null clears one, a missing field leaves it. */
export function vehicleColumns(body: VehicleBody, now: Date): Values {
  const {is_default, odo_ban_dau, anh_xoa, ...columns} = body
  const country_code = columns.country_code?.toUpperCase()
  if (country_code && !isCountry(country_code)) throw unknownCountry()
  if (columns.nam && columns.nam > now.getUTCFullYear() + 1) throw lateYear()
  refuseLateDay(columns.ngay_mua, 'ngay_mua', now)
  const tidy = Object.entries({...columns, country_code}).flatMap(([name, value]) => {
    if (value === undefined || (value === null && neverEmpty.includes(name))) return []
    return [[name, typeof value === 'string' ? value.trim() || null : value]]
  })
  return Object.fromEntries(tidy)
}

const unknownCountry = () =>
  wrongField('country_code', {
    vi: 'Quốc gia này chưa được hỗ trợ.',
    en: 'This country is not supported yet.',
    ja: 'この国にはまだ対応していません。',
  })

const lateYear = () =>
  wrongField('nam', {
    vi: 'Năm sản xuất chưa tới.',
    en: 'This model year has not come yet.',
    ja: 'この年式はまだ先です。',
  })
