import type {Backend} from '../backend'
import {Refusal} from '../http/refusal'
import {filled, id, ofVehicle, record, text} from '../http/schema'
import {ownVehicle} from '../vehicles/queries'
import {claim, holderOf, release} from './locks'

export function lockRoutes({api, store, now}: Backend) {
  const device = record({vehicle_id: id(), device_id: filled(200)}, {device_name: text(200)})

  api.route({
    method: ['POST', 'PUT'],
    url: '/gps/tracking-lock',
    schema: {body: device},
    handler: async request => {
      const {vehicle_id, device_id} = request.body
      const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
      const device_name = nameOf(request.session.account_id, device_id)
      const other = claim(store, 'gps', vehicle.id, {device_id, device_name}, now())
      if (other) throw recordedElsewhere(other)
      return {data: null}
    },
  })

  api.delete('/gps/tracking-lock', {schema: {body: device}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.body.vehicle_id)
    release(store, 'gps', vehicle.id, request.body.device_id)
    return {data: null}
  })

  api.get('/gps/tracking-lock/status', {schema: {querystring: ofVehicle}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle_id)
    const holder = holderOf(store, 'gps', vehicle.id, now())
    return {
      holder_device_id: holder?.device_id ?? null,
      holder_device_name: holder?.device_name ?? null,
    }
  })

  /** Never refuses: it only tells the app which other device reads the car. */
  api.post('/obd2/device-lock', {schema: {body: device}}, request => {
    const {vehicle_id, device_id, device_name = null} = request.body
    const vehicle = ownVehicle(store, request.session.account_id, vehicle_id)
    const other = claim(store, 'obd', vehicle.id, {device_id, device_name}, now())
    return {
      locked_by_other: Boolean(other),
      held_by_device_name: other?.device_name ?? null,
      held_since: other?.held_since ?? null,
    }
  })

  api.delete('/obd2/device-lock', {schema: {body: device}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.body.vehicle_id)
    release(store, 'obd', vehicle.id, request.body.device_id)
    return {data: null}
  })

  const nameOf = (account: number, device: string) =>
    store.one<{device_name: string}>(
      'select device_name from sessions where account_id = ? and device_id = ?',
      account,
      device,
    )?.device_name ?? null
}

const recordedElsewhere = (holder: {device_id: string; device_name: string | null}) =>
  new Refusal(
    409,
    {
      vi: 'Một điện thoại khác đang ghi hành trình cho xe này.',
      en: 'Another phone is recording trips for this vehicle.',
      ja: '別の端末がこの車両の走行を記録しています。',
    },
    {facts: {holder_device_id: holder.device_id, holder_device_name: holder.device_name}},
  )
