import type {FastifyRequest} from 'fastify'
import {sentences} from '@/data/sentences'
import {SERVICE_TYPES} from '@/data/serviceTypes'
import type {Backend} from '../backend'
import {dayIn} from '../days'
import {round, sum} from '../figures'
import {refuseLateDay} from '../http/checks'
import {languageOf} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {
  byId,
  dayOfRecord,
  filled,
  flag,
  id,
  money,
  odometer,
  oneOf,
  type Passing,
  record,
  text,
} from '../http/schema'
import {itemKey, keysDone} from '../maintenance/items'
import {marketOf} from '../markets/markets'
import {keepReadingOf, lineOf, refreshAutomatic, warningAbout, warningsIn} from '../odometer/log'
import {dropPicture, keepPicture} from '../pictures/pictures'
import {suggestionsFor} from '../reminders/queries'
import {ownVehicle, type VehicleRow, vehicleToLog} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {chargeDoubt, isFuelOf, servicesBesideFuel} from './charging'
import {ownService, serviceRecord, servicesOf} from './queries'

const fields = {
  loai: oneOf(...SERVICE_TYPES),
  ngay: dayOfRecord(),
  odometer: odometer(),
  chi_phi: money(),
  noi_lam: text(300),
  ghi_chu: text(),
}
const newService = record({vehicle_id: id(), hang_muc: filled(200)}, fields)
const changedService = record(
  {hang_muc: filled(200)},
  {...fields, vehicle_id: id(), dinh_kem_xoa: flag()},
)

/** Of the odometer and the cost; undefined without any. */
const oneWarning = (...warnings: (string | undefined)[]) => sentences(...warnings) || undefined

export function serviceRoutes({api, store, now}: Backend) {
  // The notebook tells of no refuels either.
  const listQuery = record({vehicle: id()}, {page: page(), scope: oneOf('without_fuel')})
  api.get('/services', {schema: {querystring: listQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle)
    const services =
      request.query.scope === 'without_fuel'
        ? servicesBesideFuel(store, vehicle)
        : servicesOf(store, vehicle.id)
    const costs = services.flatMap(({chi_phi}) => chi_phi || [])
    const line = lineOf(store, vehicle.id)
    const language = languageOf(request)
    const warningOf = warningsIn(store, vehicle.id, language)
    const doubtOf = chargeDoubt(vehicle, services)
    const {meta, size, offset} = pageMeta(request.query.page, services.length)
    return {
      data: services.slice(offset, offset + size).map(service => ({
        ...serviceRecord(service, line, request),
        is_charging: isFuelOf(vehicle, service),
        warning: oneWarning(
          warningOf({service_id: service.id})?.warning,
          doubtOf(service.id)?.[language],
        ),
      })),
      meta: {
        ...meta,
        total: services.length,
        total_cost: round(sum(costs), marketOf(vehicle.country_code).currency.decimals),
        count_with_cost: costs.length,
      },
    }
  })

  const answer = (request: FastifyRequest, vehicle: number, id: number) => {
    const service = servicesOf(store, vehicle).find(one => one.id === id)
    return service && serviceRecord(service, lineOf(store, vehicle), request)
  }

  /** What was saved, with what looks mistyped in it and a reminder for work that comes round again. */
  const saved = (request: FastifyRequest, vehicle: VehicleRow, service_id: number) => {
    const language = languageOf(request)
    const done = keysDone(ownService(store, request.session.account_id, service_id))
    return {
      data: answer(request, vehicle.id, service_id),
      meta: {
        suggested_reminder: suggestionsFor(store, vehicle, language).find(({hang_muc}) =>
          done.includes(itemKey(hang_muc)),
        ),
        warning: oneWarning(
          warningAbout(store, vehicle.id, {service_id}, language)?.warning,
          chargeDoubt(vehicle, servicesOf(store, vehicle.id))(service_id)?.[language],
        ),
      },
    }
  }

  api.get('/services/:id', {schema: {params: byId}}, request => {
    const {id, vehicle_id} = ownService(store, request.session.account_id, request.params.id)
    return {data: answer(request, vehicle_id, id)}
  })

  /** The columns that a body stands for. A service is always sent whole: what is left out is emptied. */
  const columns = (body: Passing<typeof changedService>, known: string) => {
    const day = body.ngay ?? known
    refuseLateDay(day, 'ngay', now())
    return {
      loai: body.loai ?? 'bao_duong',
      hang_muc: body.hang_muc.trim(),
      ngay: day,
      chi_phi: body.chi_phi ?? null,
      noi_lam: body.noi_lam?.trim() || null,
      ghi_chu: body.ghi_chu?.trim() || null,
    }
  }

  api.post('/services', {schema: {body: newService}}, (request, reply) => {
    const {vehicle_id, odometer} = request.body
    const vehicle = vehicleToLog(store, request.session.account_id, vehicle_id)
    const values = columns(request.body, dayIn(timezoneOf(vehicle), now()))
    const id = store.transaction(() => {
      const receipt = keepPicture(store, request, 'dinh_kem')
      const entered_at = now().toISOString()
      const service_id = store.insert('services', {vehicle_id, ...values, receipt, entered_at})
      keepReadingOf(store, vehicle, {service_id}, {odometer, ngay: values.ngay}, now())
      return service_id
    })
    return reply.code(201).send(saved(request, vehicle, id))
  })

  const update = (request: FastifyRequest, id: number, body: Passing<typeof changedService>) => {
    const known = ownService(store, request.session.account_id, id)
    const origin = ownVehicle(store, request.session.account_id, known.vehicle_id)
    const vehicle = body.vehicle_id
      ? ownVehicle(store, request.session.account_id, body.vehicle_id)
      : origin
    const values = columns(body, known.ngay)
    store.transaction(() => {
      const kept = body.dinh_kem_xoa ? null : known.receipt
      const receipt = keepPicture(store, request, 'dinh_kem') ?? kept
      store.update('services', id, {vehicle_id: vehicle.id, ...values, receipt})
      if (receipt !== known.receipt) dropPicture(store, known.receipt)
      const reading = {odometer: body.odometer, ngay: values.ngay}
      keepReadingOf(store, vehicle, {service_id: id}, reading, now())
      if (vehicle.id !== origin.id) refreshAutomatic(store, origin, now())
    })
    return saved(request, vehicle, id)
  }

  api.put('/services/:id', {schema: {params: byId, body: changedService}}, request =>
    update(request, request.params.id, request.body),
  )
  // Forms are posted, with "_method" PUT.
  api.post('/services/:id', {schema: {params: byId, body: changedService}}, request =>
    update(request, request.params.id, request.body),
  )

  api.delete('/services/:id', {schema: {params: byId}}, request => {
    const known = ownService(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, known.vehicle_id)
    store.transaction(() => {
      store.run('delete from services where id = ?', known.id)
      dropPicture(store, known.receipt)
      refreshAutomatic(store, vehicle, now())
    })
    return {data: null}
  })
}
