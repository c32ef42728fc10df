import type {Language} from '../http/language'
import {marketOf} from '../markets/markets'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {kindOf} from '../vehicles/vehicle'
import {careOf} from './care'
import {usualCosts} from './costs'
import {nextMilestone} from './milestone'
import {SOURCE} from './schedule'

/** The vehicle's next milestone as its detail screen shows it. */
export function upcomingMilestone(store: Store, vehicle: VehicleRow, language: Language) {
  const {code, currency} = marketOf(vehicle.country_code)
  const milestone = nextMilestone(
    {kind: kindOf(vehicle), ...careOf(store, vehicle)},
    usualCosts(store, code, currency.decimals),
  )
  return (
    milestone && {
      ...milestone,
      items: milestone.items.map(({key, name, ...item}) => ({
        source: SOURCE,
        hang_muc: key,
        hang_muc_label: name[language],
        ...item,
      })),
    }
  )
}
