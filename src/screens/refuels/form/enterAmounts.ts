import type {FuelType} from '@/api/fuelTypes'
import type {FuelPrice} from '@/api/refuels'
import {
  computed,
  emptyField,
  type Field,
  figureOf,
  prefilled,
  pricePerVolume,
  typed,
  volume as volumeMeasure,
} from '@/components/form/field'
import {paidInOther} from '@/components/form/otherCurrency'
import {oddness} from '@/recognition/litrePrice'
import {parseDecimal, type RegionProfile} from '@/region'
import {type PriceZone, recalcFromGiaLit} from '../amounts'
import {dayPrice, isTyped, listPrice, type RefuelDraft, typedOnly} from './refuelDraft'

/*
 * Total, volume and price. What was typed, heard or read from paper stands. Two such amounts give the third;
 * a single one goes with the price that the form proposes. Of three, none changes.
 */

type Amounts = Pick<RefuelDraft, 'total' | 'volume' | 'price'>
type Changed = Partial<RefuelDraft>

const NAMES = ['total', 'volume', 'price'] as const

/** What the user typed, said or photographed. An emptied field stays empty, so that another figure can be typed. */
export function enterAmounts(
  draft: RefuelDraft,
  texts: {[Name in keyof Amounts]?: string},
  region: RegionProfile,
): Changed {
  const entered: Changed = {}
  for (const name of NAMES) {
    const text = texts[name]
    if (text !== undefined) entered[name] = typed(draft[name], text)
  }
  return {...workedOut({...draft, ...entered}, region), ...entered}
}

/** How many times off the price what was paid for a litre may be, and after "no, I meant". */
const MOST_OFF = {usually: 1.5, whenCorrected: 1.1}

/**
 * Two amounts that were said in one go give the third, whatever stood there. So does a single one with the price,
 * where it can't go with the litres or the total that stood there.
 */
export function enterSaid(
  draft: RefuelDraft,
  said: {[Name in keyof Amounts]?: string},
  region: RegionProfile,
  isCorrection = false,
): Changed {
  const [follows, ...others] = NAMES.filter(name => !said[name])
  const {total, volume, price} = draft
  const [paid, filled, each] = [
    said.total ?? total.text,
    said.volume ?? volume.text,
    (isTyped(price) ? price : draft.proposed).text,
  ].map(parseDecimal)
  const most = isCorrection ? MOST_OFF.whenCorrected : MOST_OFF.usually
  const isOff = oddness(Number(paid) / Number(filled), each) > Math.log(most)
  const other = said.total ? 'volume' : 'total'
  const given = others.length ? isOff && other : follows
  return enterAmounts(given ? {...draft, [given]: emptyField} : draft, said, region)
}

/** The type's list price is proposed until the one of the day has come. */
export const chooseFuelType = (
  draft: RefuelDraft,
  type: FuelType,
  region: RegionProfile,
): Changed => ({
  fuelTypeId: type.id,
  priceOfDay: undefined,
  ...propose(draft, listPrice(draft.zone, type), region),
})

/** Without an answer for the day, the price stays as it is. */
export const chooseZone = (
  draft: RefuelDraft,
  zone: PriceZone,
  region: RegionProfile,
): Changed => ({
  zone,
  ...propose(draft, dayPrice(zone, draft.priceOfDay), region),
})

export const proposePriceOfDay = (
  draft: RefuelDraft,
  priceOfDay: FuelPrice,
  region: RegionProfile,
): Changed => ({priceOfDay, ...propose(draft, dayPrice(draft.zone, priceOfDay), region)})

/**
 * A price that was paid stays: it follows from total and volume. So does the one that a stored refuel was given
 * by its user.
 */
function propose(draft: RefuelDraft, perLiter: number | null, region: RegionProfile): Changed {
  const isEmptied = draft.price.from === 'typed' && !draft.price.text
  const isOwn = draft.proposed.from === 'computed' && !isEmptied
  if (perLiter === null || isOwn) return {}
  const proposed = prefilled(perLiter, pricePerVolume, region)
  const price = isEmptied ? emptyField : draft.price
  return price.from === 'computed'
    ? {proposed}
    : {proposed, ...workedOut({...draft, price, proposed}, region)}
}

/** All three amounts, with what the user left to the form. */
function workedOut(draft: RefuelDraft, region: RegionProfile): Amounts {
  const [total, volume] = [typedOnly(draft.total), typedOnly(draft.volume)]
  if (total.text && volume.text) {
    const price = isTyped(draft.price) ? draft.price : pricePaid(total, volume, region)
    return {total, volume, price: price ?? draft.proposed}
  }
  const price = draft.price.from === 'typed' ? draft.price : draft.proposed
  const other = recalcFromGiaLit(price.text, total.text, volume.text, region)
  // What was paid is known, if in other money: no estimate takes its place.
  const isEstimate = !isTyped(price) && !!paidInOther(draft.setAside, region)
  if (!other || ('tongTien' in other && isEstimate)) return {total, volume, price}
  return 'soLit' in other
    ? {total, volume: computed(other.soLit), price}
    : {total: computed(other.tongTien), volume, price}
}

function pricePaid(total: Field, volume: Field, region: RegionProfile): Field | null {
  // Litres that another region writes in gallons are still as many.
  const perLiter = Number.parseFloat(total.text) / (figureOf(volume, volumeMeasure, region) ?? 0)
  return perLiter > 0 && Number.isFinite(perLiter)
    ? {...prefilled(perLiter, pricePerVolume, region), from: 'computed'}
    : null
}
