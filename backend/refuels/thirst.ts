import {round} from '../figures'
import type {Market} from '../markets/markets'
import type {VehicleRow} from '../vehicles/queries'
import {isMotorbike, kindOf} from '../vehicles/vehicle'
import {consumptionOf, type PlacedFill} from './fills'

/**
 * So many last stretches between full tanks are compared with what the vehicle should use, and as many more
 * as make up enough kilometres: on a short one a tank that wasn't quite full looks like thirst.
 */
const RECENT = 3
const ENOUGH_KM = 600
const ENOUGH_ON_A_MOTORBIKE = 400

export type Thirst = {
  /** What the vehicle used lately, in L/100 km. */
  recent: number
  /** What it should use: what its maker says, or else its own average. */
  usual: number
  /** How much more it uses: 0.1 is a tenth more. */
  excess: number
  isOfficial: boolean
}

/** Null while the refuels tell too little. */
export function thirstOf(refuels: readonly PlacedFill[], vehicle: VehicleRow): Thirst | null {
  const measured = refuels.filter(({stretch}) => stretch && !stretch.isOdd)
  const enough = isMotorbike(kindOf(vehicle)) ? ENOUGH_ON_A_MOTORBIKE : ENOUGH_KM
  const recent = consumptionOf(lately(measured, enough)).average
  const official = vehicle.consumption_official
  const {average, isEstimated} = consumptionOf(refuels)
  const usual = official || average
  if (isEstimated || measured.length < 2 || !recent || !usual) return null
  return {recent, usual, excess: recent / usual - 1, isOfficial: Boolean(official)}
}

/** The last fills that closed a stretch; none where all of them together came less far than `enough`. */
function lately(measured: readonly PlacedFill[], enough: number) {
  let km = 0
  const start = measured.findLastIndex(({stretch}, index) => {
    km += stretch?.km ?? 0
    return km >= enough && index <= Math.max(0, measured.length - RECENT)
  })
  return start < 0 ? [] : measured.slice(start)
}

/** Divided by L/100 km, each gives what the unit counts. */
const DISTANCE_ON_FUEL = {km_per_l: 100, mpg_us: 235.2146, mpg_uk: 282.4809}

/**
 * By how many percent a vehicle does worse than it should. Where people count how far they come on their fuel,
 * that is less than what it uses more, so it follows from the figures that the app shows them.
 */
export function percentWorse({recent, usual, excess}: Thirst, {units}: Pick<Market, 'units'>) {
  if (units.consumption === 'l_per_100km') return Math.round(excess * 100)
  const product = DISTANCE_ON_FUEL[units.consumption]
  const [shown, expected] = [recent, usual].map(l100 => round(product / l100, 1))
  return Math.round((1 - Number(shown) / Number(expected)) * 100)
}
