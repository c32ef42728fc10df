import {accountMarket, accountOf} from '../accounts/account'
import type {Backend} from '../backend'
import {type Language, languageOf} from '../http/language'
import {missing} from '../http/refusal'
import {id, record} from '../http/schema'
import {marketOf} from '../markets/markets'
import {modelById, specs} from '../vehicleSpecs/catalogue'
import {vehiclesOf} from '../vehicles/queries'
import {itemsOfModel} from '../vehicles/vehicle'
import {careOf} from './care'
import {usualCosts} from './costs'
import type {DueItem} from './items'
import type {Cost} from './milestone'
import {positionOn, SOURCE, scheduleFor, yearsText} from './schedule'

export function scheduleRoutes({api, store}: Backend) {
  const byModel = record({model: id()})
  api.get('/vehicle-specs/:model/schedule', {schema: {params: byModel}}, request => {
    const model = modelById.get(request.params.model)
    if (!model) throw missing()
    const language = languageOf(request)
    const account = accountOf(store, request.session.account_id)
    const versions = specs.filter(({model_id}) => model_id === model.id)
    const vehicles = vehiclesOf(store, account.id)
      .filter(({vehicle_spec_id}) => versions.some(({id}) => id === vehicle_spec_id))
      .sort((one, other) => other.is_default - one.is_default)
    const market = vehicles[0] ? marketOf(vehicles[0].country_code) : accountMarket(account)
    const costs = usualCosts(store, market.code, market.currency.decimals)
    const items = (list: DueItem[]) => list.map(item => itemRecord(item, costs, language))
    return {
      data: {
        brand: {name: model.brand},
        model: {name: model.name},
        specs: versions.map(spec => {
          const own = vehicles.find(({vehicle_spec_id}) => vehicle_spec_id === spec.id)
          const schedule = scheduleFor(itemsOfModel(model), own?.odo_hien_tai ?? null)
          return {
            id: spec.id,
            year_label: yearsText(spec.year_from, spec.year_to)[language],
            version: spec.version,
            is_ev: spec.is_ev,
            is_hybrid: spec.is_hybrid,
            ...(own && {
              personalization: {
                vehicle_id: own.id,
                ten: own.ten,
                ...positionOn(schedule, careOf(store, own)),
              },
            }),
            routine: items(schedule.routine),
            by_km: Object.fromEntries(
              [...schedule.by_km].map(([checkpoint, due]) => [checkpoint, items(due)]),
            ),
            by_time: items(schedule.by_time),
          }
        }),
      },
    }
  })
}

const itemRecord = (
  {key, name, interval_km, interval_thang}: DueItem,
  costs: Map<string, Cost>,
  language: Language,
) => ({
  hang_muc: key,
  hang_muc_label: name[language],
  interval_km,
  interval_thang,
  source: SOURCE,
  confidence: 'medium',
  cost: costs.get(key),
})
