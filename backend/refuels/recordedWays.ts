import {ratio} from '../figures'
import type {Reading} from '../odometer/line'
import {isSmall} from './doubt'
import {consumptionOf, type Fill, type PlacedFill} from './fills'
import {together} from './ways'

type Vehicle = {isMotorbike: boolean; official: number | null}

/** Times what the vehicle usually takes, and times what its maker says, which few reach. */
const MORE_THAN_USUAL = 1.3
const MORE_THAN_OFFICIAL = 1.5
/** In litres for 100 km, which most never take. */
const MOST = {small: 3, car: 10}

/**
 * Places the refuels by the odometers that are known. Those that forms filled in since somebody last read one
 * moved only with recorded rides. Where the vehicle would burn too much on these, others weren't recorded, and
 * nobody knows the way.
 */
export function placeKnown<F extends Fill, P extends PlacedFill>(
  fills: F[],
  last: Reading | undefined,
  place: (fills: F[]) => P[],
  vehicle: Vehicle,
): P[] {
  const isCarriedOn = ({is_filled_in, odometer, ngay}: Fill) =>
    last &&
    is_filled_in &&
    odometer !== null &&
    (ngay > last.ngay || (ngay === last.ngay && odometer > last.odometer))
  const all = place(fills)
  const ways = all.filter(isCarriedOn).flatMap(({way}) => way ?? [])
  if (!ways.length) return all
  const read = place(fills.map(fill => (isCarriedOn(fill) ? {...fill, isMisread: true} : fill)))
  const {litres, km} = together(ways)
  const used = ratio(100 * litres, km) ?? 0
  return used > mostOf(read, vehicle) ? read : all
}

function mostOf(fills: readonly PlacedFill[], {isMotorbike, official}: Vehicle) {
  const usual = consumptionOf(fills).average
  if (usual) return MORE_THAN_USUAL * usual
  if (official) return MORE_THAN_OFFICIAL * official
  return isSmall(fills, {isMotorbike}) ? MOST.small : MOST.car
}
