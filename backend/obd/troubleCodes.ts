import type {Backend} from '../backend'
import {anything, byId, id, ofVehicle, record} from '../http/schema'
import {listIn} from '../http/uploads'
import {ownRow, ownVehicle} from '../vehicles/queries'

type Event = {id: number; code: string; detected_at: string; resolved_at: string | null}

export function troubleCodeRoutes({api, store, now}: Backend) {
  const openCodes = (vehicle: number) =>
    store
      .all<Event>(
        `select id, code, detected_at, resolved_at from trouble_codes
         where vehicle_id = ? and resolved_at is null order by detected_at desc, id desc`,
        vehicle,
      )
      .map(event => ({...event, severity: 'warn'}))

  api.get('/obd2/dtc', {schema: {querystring: ofVehicle}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    return {data: openCodes(vehicle.id)}
  })

  const report = record({vehicle_id: id(), codes: anything()})
  api.post('/obd2/dtc', {schema: {body: report}}, (request, reply) => {
    const vehicle = ownVehicle(store, request.session.account_id, request.body.vehicle_id)
    const detected_at = now().toISOString()
    const added = store.transaction(() =>
      codesIn(request.body.codes).filter(code =>
        store.insertOnce('trouble_codes', {vehicle_id: vehicle.id, code, detected_at}),
      ),
    )
    return reply.code(added.length ? 201 : 200).send({data: openCodes(vehicle.id)})
  })

  api.post('/obd2/dtc/:id/resolve', {schema: {params: byId}}, request => {
    const {account_id} = request.session
    const event = ownRow<Event>(store, 'trouble_codes', account_id, request.params.id)
    const resolved_at = event.resolved_at ?? now().toISOString()
    store.update('trouble_codes', event.id, {resolved_at})
    return {data: {...event, resolved_at}}
  })
}

/** The codes of a report that are ones. */
const codesIn = (codes: unknown) =>
  listIn(codes).flatMap(item => {
    const code = String((item as {code?: unknown} | null)?.code).toUpperCase()
    return /^[PCBU][0-9A-F]{4}$/.test(code) ? [code] : []
  })
