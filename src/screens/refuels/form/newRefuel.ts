import type {FuelType} from '@/api/fuelTypes'
import type {FuelPrice, Refuel} from '@/api/refuels'
import {fuelTypeMeta, vehicleOdometer} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {computed, distance, emptyField, prefilled, typed} from '@/components/form/field'
import type {OcrReceiptResult} from '@/recognition/receipt'
import {type RegionProfile, regionOfVehicle} from '@/region'
import {todayStr} from '@/region/day'
import {
  type PriceZone,
  recalcFromGiaLit,
  recalcSoLitFromTongTien,
  recalcTongTienFromSoLit,
} from '../amounts'
import {
  dayPrice,
  emptyDraft,
  isTyped,
  listPrice,
  ownPrice,
  type RefuelDraft,
  typedOnly,
} from './refuelDraft'

export type NewRefuel = RefuelDraft & {vehicleId: number | null}

type Changed = Partial<NewRefuel>

export const newRefuel = (): NewRefuel => ({
  ...emptyDraft,
  vehicleId: null,
  day: todayStr(),
})

/*
 * The amounts. Of total and volume, the one edited last decides and the other one is worked out. A new
 * price changes only what was worked out.
 */

export function enterTotal(draft: NewRefuel, text: string): Changed {
  const {total, price} = draft
  const volume = recalcSoLitFromTongTien(text, price.text)
  return {
    total: typed(total, text),
    ...workedOut('volume', volume, text, draft),
  }
}

export function enterVolume(draft: NewRefuel, text: string, region: RegionProfile): Changed {
  const {volume, price} = draft
  const total = recalcTongTienFromSoLit(text, price.text, region)
  return {
    volume: typed(volume, text),
    ...workedOut('total', total, text, draft),
  }
}

/** The other amount, which goes again with the text that it was worked out from. */
function workedOut(
  name: 'total' | 'volume',
  amount: string | null,
  text: string,
  draft: NewRefuel,
): Changed {
  if (amount !== null) return {[name]: computed(amount)}
  return text === '' && draft[name].from === 'computed' ? {[name]: emptyField} : {}
}

export const enterPrice = (draft: NewRefuel, text: string, region: RegionProfile): Changed => ({
  price: typed(draft.price, text),
  ...atPrice(draft, text, region),
})

function atPrice({total, volume}: NewRefuel, price: string, region: RegionProfile): Changed {
  const isWorkedOut = isTyped(volume) && !isTyped(total)
  const change = recalcFromGiaLit(price, isWorkedOut ? '' : total.text, volume.text, region)
  if (!change) return {}
  return 'soLit' in change ? {volume: computed(change.soLit)} : {total: computed(change.tongTien)}
}

/** Fills in what a receipt says, in the units it is printed in. With its day comes the price of that day. */
export function takeReceipt(
  {total, volume, price}: NewRefuel,
  {tongTien: paid, soLit: liters, ngayHd: printedDay}: OcrReceiptResult,
): Changed {
  const day = printedDay && {day: printedDay}
  if (!paid && !liters) return {...day}
  const paidFor = recalcSoLitFromTongTien(paid, price.text)
  return {
    ...day,
    ...(paid && {total: typed(total, paid)}),
    ...(paidFor !== null ? {volume: computed(paidFor)} : liters && {volume: typed(volume, liters)}),
  }
}

/*
 * The price. The form writes it as long as nobody typed one.
 */

export const chooseFuelType = (
  draft: NewRefuel,
  type: FuelType,
  region: RegionProfile,
): Changed => ({
  fuelTypeId: type.id,
  priceOfDay: undefined,
  ...takePrice(draft, listPrice(draft.zone, type), region),
})

/** Without an answer for the day, the price stays as it is. */
export const chooseZone = (draft: NewRefuel, zone: PriceZone, region: RegionProfile): Changed => ({
  zone,
  ...takePrice(draft, dayPrice(zone, draft.priceOfDay), region),
})

function takePrice(draft: NewRefuel, perLiter: number | null, region: RegionProfile): Changed {
  const price = ownPrice(draft, perLiter, region)
  if (!price) return {}
  const typedAmounts = [draft.total, draft.volume].filter(isTyped).length
  if (typedAmounts === 2 || draft.price.text === price.text) return {price}
  return typedAmounts === 1
    ? {price, ...atPrice(draft, price.text, region)}
    : {price, total: emptyField, volume: emptyField}
}

/*
 * The vehicle, and what the form fills in by itself.
 */

/** Fills in the car's own odometer. It stays until another vehicle is chosen, whatever the log's last one is. */
export const takeCarReading = (km: number, region: RegionProfile): Changed => ({
  odometer: {...prefilled(km, distance, region), from: 'computed'},
})

type Units = Pick<RegionProfile, 'currency' | 'volume'>

/** Empties what the form itself had filled in for the vehicle before. */
export function chooseVehicle(
  {odometer, price, total, volume}: NewRefuel,
  vehicleId: number,
  before: Units,
  now: Units,
): Changed {
  const sameUnits = before.currency === now.currency && before.volume === now.volume
  return {
    vehicleId,
    fuelTypeId: null,
    priceOfDay: undefined,
    odometer: typedOnly(odometer),
    ...(!sameUnits && {
      price: typedOnly(price),
      total: typedOnly(total),
      volume: typedOnly(volume),
    }),
  }
}

/** What has loaded so far for the vehicle, the type and the day that the draft names. */
export type Known = {
  region: RegionProfile
  start?: Vehicle
  vehicle?: Vehicle
  fuelTypes?: readonly FuelType[]
  refuels?: readonly Refuel[]
  priceOfDay?: FuelPrice
  hasLaterReading?: boolean
}

/** The next thing that the form can fill in by itself; null once there is nothing left. */
export function nextFill(draft: NewRefuel, known: Known): Changed | null {
  const {region, start, vehicle, fuelTypes, refuels, priceOfDay, hasLaterReading} = known
  if (draft.vehicleId === null && start) {
    return chooseVehicle(draft, start.id, region, regionOfVehicle(start, region))
  }

  // Nothing is proposed for an older day: the server estimates it.
  const reading = hasLaterReading ? undefined : (vehicleOdometer(vehicle) ?? undefined)
  if (draft.odometer.from === 'prefilled' && draft.odometer.stored !== reading) {
    return {odometer: prefilled(reading, distance, region)}
  }
  if (draft.fuelTypeId === null) {
    const type = fuelTypes && refuels && defaultFuelType(fuelTypes, refuels, vehicle)
    return type ? chooseFuelType(draft, type, region) : null
  }
  return priceOfDay && priceOfDay !== draft.priceOfDay
    ? {priceOfDay, ...takePrice(draft, dayPrice(draft.zone, priceOfDay), region)}
    : null
}

/** The type of the last refuel while it is still sold, else one that the engine takes. */
function defaultFuelType(
  sold: readonly FuelType[],
  refuels: readonly Refuel[],
  vehicle: Vehicle | undefined,
): FuelType | undefined {
  const isDiesel = fuelTypeMeta(vehicle).key === 'dau'
  return (
    sold.find(({id}) => id === refuels[0]?.fuel_type_id) ??
    (isDiesel ? sold.find(({nhom}) => nhom === 'dau') : undefined) ??
    sold[0]
  )
}
