import type {Backend} from '../backend'
import {languageOf} from '../http/language'
import {latitude, longitude, record} from '../http/schema'
import {weatherAt} from './weather'

export function weatherRoutes({api, now}: Backend) {
  const place = record({lat: latitude(), lng: longitude()})
  for (const path of ['/weather', '/weather/now']) {
    api.get(path, {schema: {querystring: place}}, request => {
      const {lat, lng} = request.query
      return {data: weatherAt([lat, lng], now(), languageOf(request))}
    })
  }
}
