import type {Language} from '../http/language'
import {marketOf} from '../markets/markets'
import {lineOf} from '../odometer/log'
import {remindersOf} from '../reminders/queries'
import {servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {kindOf} from '../vehicles/vehicle'
import {usualCosts} from './costs'
import {knownItem} from './items'
import {nextMilestone} from './milestone'

/** The vehicle's next milestone as its detail screen shows it. */
export function upcomingMilestone(
  store: Store,
  vehicle: VehicleRow,
  language: Language,
  now: Date,
) {
  const line = lineOf(store, vehicle.id)
  const keys = (names: string[]) => names.flatMap(name => knownItem(name)?.key ?? [])
  const {code, currency} = marketOf(vehicle.country_code)
  const milestone = nextMilestone(
    {
      kind: kindOf(vehicle),
      current: vehicle.odo_hien_tai,
      services: servicesOf(store, vehicle.id).flatMap(({hang_muc, ngay, odometer}) => {
        const at = odometer ?? line.at(ngay)
        return at === null ? [] : keys([hang_muc]).map(key => ({key, odometer: at}))
      }),
      tracked: new Set(
        keys(
          remindersOf(store, vehicle, now, line)
            .filter(({row}) => row.is_active)
            .map(({row}) => row.hang_muc),
        ),
      ),
    },
    usualCosts(store, code, currency.decimals),
  )
  return (
    milestone && {
      ...milestone,
      items: milestone.items.map(({key, name, ...item}) => ({
        hang_muc: key,
        hang_muc_label: name[language],
        ...item,
      })),
    }
  )
}
