import {dayIn} from '../days'
import {roundOrNull} from '../figures'
import type {Language} from '../http/language'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {itemsOf} from '../vehicles/vehicle'
import {careOf} from './care'
import {usualCosts} from './costs'
import {nextMilestone} from './milestone'
import {SOURCE} from './schedule'

/**
 * The vehicle's next milestone as its detail screen shows it. After its last reading it is taken to go on at
 * its pace, or it would come up after it was passed.
 */
export function upcomingMilestone(
  store: Store,
  vehicle: VehicleRow,
  now: Date,
  language: Language,
) {
  const {code, currency, timezone} = marketOf(vehicle.country_code)
  const line = lineOf(store, vehicle.id)
  const current = roundOrNull(line.at(dayIn(timezone, now)))
  const milestone = nextMilestone(
    {work: itemsOf(vehicle), ...careOf(store, vehicle, line), current},
    usualCosts(store, code, currency.decimals),
  )
  return (
    milestone && {
      ...milestone,
      remaining_km_estimated: current !== line.current,
      items: milestone.items.map(({key, name, ...item}) => ({
        source: SOURCE,
        hang_muc: key,
        hang_muc_label: name[language],
        ...item,
      })),
    }
  )
}
