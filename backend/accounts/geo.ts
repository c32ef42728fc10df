import type {Backend} from '../backend'
import {missing} from '../http/refusal'
import {record, text} from '../http/schema'
import {pickerCountries} from '../markets/markets'
import {provinces} from './provinces'

/** The countries, provinces and wards of an address form. Their names are the same in every language. */
export function geoRoutes({api}: Backend) {
  api.get('/geo/countries', () => ({
    data: pickerCountries.filter(({code}) => code !== 'VN').map(({name}) => name),
  }))

  api.get('/geo/provinces', () => ({
    data: Object.entries(provinces)
      .map(([code, [name]]) => ({code, name}))
      .sort((one, other) => one.name.localeCompare(other.name, 'vi')),
  }))

  api.get('/geo/wards/:province', {schema: {params: record({province: text(10)})}}, request => {
    const {province} = request.params
    if (!Object.hasOwn(provinces, province)) throw missing()
    const wards = provinces[province]?.[1].split(', ') ?? []
    return {data: wards.map((name, index) => ({code: `${province}${index + 101}`, name}))}
  })
}
