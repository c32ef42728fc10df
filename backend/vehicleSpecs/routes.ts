import {folded} from '@/data/search'
import type {Backend} from '../backend'
import {integer, record, text} from '../http/schema'
import {brands, models, specs} from './catalogue'

const brandNames = new Map(brands.map(({id, name}) => [id, name]))
const modelRows = new Map(models.map(model => [model.id, model]))

/** What a search answers, each with the words that it is found by. */
const entries = specs.map(spec => {
  const model = modelRows.get(spec.model_id)
  const make = brandNames.get(model?.brand_id ?? 0) ?? ''
  const label = [make, model?.name, spec.version].filter(Boolean).join(' ')
  return {
    searched: folded(label),
    suggestion: {
      id: spec.id,
      label,
      make,
      model: model?.name ?? '',
      tank_capacity_l: spec.tank,
      consumption_combined: spec.comb,
      year_from: spec.year_from,
    },
  }
})

export function vehicleSpecRoutes({api}: Backend) {
  api.get('/vehicle-specs/cascade', () => ({data: {brands, models, specs}}))

  const query = record({q: text(100)}, {limit: integer({minimum: 1, maximum: 50})})
  api.get('/vehicle-specs/search', {schema: {querystring: query}}, request => {
    const words = folded(request.query.q).split(' ').filter(Boolean)
    const found = entries.filter(({searched}) => words.every(word => searched.includes(word)))
    return {
      data: words.length
        ? found.slice(0, request.query.limit ?? 8).map(({suggestion}) => suggestion)
        : [],
    }
  })
}
