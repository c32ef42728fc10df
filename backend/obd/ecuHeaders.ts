import {folded} from '@/data/search'
import type {Backend} from '../backend'
import {anything, filled, record} from '../http/schema'
import {listIn, recordIn, textIn} from '../http/uploads'

/** Which control units of a model answer, as phones in such cars have reported. */
export function ecuHeaderRoutes({api, store}: Backend) {
  const model = {make: filled(100), model: filled(100)}
  const resultsOf = (car: {make: string; model: string}) =>
    store
      .all<{module: string; header: string; responded: number}>(
        `select module, header, responded from ecu_headers where car = ? order by module, header`,
        carKey(car),
      )
      .map(result => ({...result, responded: Boolean(result.responded)}))

  const report = record({...model, results: anything()})
  api.post('/obd2/ecu-headers/report', {schema: {body: report}}, request => {
    const car = carKey(request.body)
    store.transaction(() => {
      for (const {module, header, responded} of resultsIn(request.body.results)) {
        store.run(
          `insert into ecu_headers (car, module, header, responded) values (?, ?, ?, ?)
           on conflict do update set responded = max(responded, excluded.responded)`,
          car,
          module,
          header,
          responded,
        )
      }
    })
    return {data: resultsOf(request.body)}
  })

  api.get('/obd2/ecu-headers', {schema: {querystring: record(model)}}, request => ({
    data: {results: resultsOf(request.query)},
  }))
}

const carKey = ({make, model}: {make: string; model: string}) => folded(`${make} ${model}`)

const resultsIn = (results: unknown) =>
  listIn(results).flatMap(item => {
    const result = recordIn(item)
    const [module, header] = [textIn(result?.module), textIn(result?.header)]
    return module && header ? [{module, header, responded: result?.responded === true}] : []
  })
