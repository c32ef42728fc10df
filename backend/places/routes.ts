import type {Backend} from '../backend'
import {fuelTypesIn} from '../fuel/types'
import {id, number, record} from '../http/schema'
import {marketFor} from '../vehicles/market'
import {placesAround} from './around'

const brands = ['Petrolimex', 'PVOIL', 'Saigon Petro', 'Comeco', 'MIPEC']

export function placeRoutes({api, store}: Backend) {
  const around = record(
    {lat: number({minimum: -90, maximum: 90}), lon: number({minimum: -180, maximum: 180})},
    {vehicle: id()},
  )
  api.get('/refuels/nearby-stations', {schema: {querystring: around}}, request => {
    const {lat, lon, vehicle} = request.query
    const market = marketFor(store, request.session.account_id, vehicle)
    if (!market.features.nearby_fuel_stations) return {supported: false, stations: []}
    const sold = fuelTypesIn(market.code).filter(fuel => fuel.kich_hoat)
    const stations = placesAround('fuel', [lat, lon], 2).map(({random, ...place}) => ({
      name: `${market.code === 'VN' ? random.pick(brands) : 'Fuel station'} ${random.whole(1, 99)}`,
      ...place,
      fuel_types: sold.filter(() => random.chance(0.75)).map(({ten}) => ten),
    }))
    return {supported: true, stations}
  })
}
