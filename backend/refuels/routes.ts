import type {Backend} from '../backend'
import {dayIn} from '../days'
import {fuelType} from '../fuel/types'
import {refuseLateDay} from '../http/checks'
import {type Language, languageOf} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {
  byId,
  day,
  dayOfRecord,
  flag,
  id,
  litres,
  money,
  odometer,
  type Passing,
  record,
  text,
} from '../http/schema'
import {marketOf} from '../markets/markets'
import {keepReadingOf, refreshAutomatic} from '../odometer/log'
import {forecast} from '../reports/forecast'
import {ledgerOf, monthOfDay} from '../reports/ledger'
import {ownVehicle, type VehicleRow, vehicleToLog} from '../vehicles/queries'
import {completeAmounts} from './amounts'
import {entersLastFirst} from './doubt'
import {isAfterMissing} from './fills'
import {listedRefuel, ownRefuel, refuelRecord, refuelsOf, refuelWarnings} from './queries'
import {nextRefuel, refuelStatistics} from './statistics'
import {within} from './within'

const fields = {
  fuel_type_id: id(),
  fuel_type: text(100),
  tong_tien: money(),
  so_lit: litres(),
  gia_lit: money(),
  odometer: odometer(),
  ngay: dayOfRecord(),
  cay_xang: text(300),
  ghi_chu: text(),
  is_full_tank: flag(),
  is_odometer_filled_in: flag(),
}
const newRefuel = record({vehicle_id: id()}, fields)
const changedRefuel = record({}, fields)

const PAGE_SIZE = 15

export function refuelRoutes({api, store, now}: Backend) {
  const listQuery = record({vehicle: id()}, {page: page(), from: day(), to: day()})
  api.get('/refuels', {schema: {querystring: listQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle)
    const {timezone, currency} = marketOf(vehicle.country_code)
    const today = dayIn(timezone, now())
    const ledger = ledgerOf(store, vehicle, now())
    const {line, refuels: all} = ledger
    const projection = forecast(ledger, monthOfDay(today))?.fuel
    const warningOf = refuelWarnings(store, vehicle.id, languageOf(request))
    const shown = within(all, request.query).toReversed()
    const {meta, offset} = pageMeta(request.query.page, shown.length, PAGE_SIZE)
    const next = new URL(request.url, 'http://local')
    next.searchParams.set('page', String(meta.current_page + 1))
    return {
      data: shown
        .slice(offset, offset + PAGE_SIZE)
        .map(refuel => ({...listedRefuel(refuel, line), ...warningOf(refuel)})),
      meta: {
        ...meta,
        ...refuelStatistics(all, line, request.query, today, currency, projection),
        prediction: ledger.isDriven ? nextRefuel(all, line, today, currency) : null,
      },
      next_page_url: meta.current_page < meta.last_page ? next.pathname + next.search : null,
    }
  })

  const placed = (vehicle: number, id: number) =>
    refuelsOf(store, vehicle).find(one => one.id === id)

  /** The refuel as it was just saved, with what to check in it. */
  function saved(vehicle: number, id: number, language: Language) {
    const all = refuelsOf(store, vehicle)
    const refuel = all.find(one => one.id === id)
    return {
      data: refuel && refuelRecord(refuel),
      meta: refuel && {
        warning_missed_fill: isAfterMissing(refuel) && !entersLastFirst(all, refuel),
        ...refuelWarnings(store, vehicle, language)(refuel),
      },
    }
  }

  api.get('/refuels/:id', {schema: {params: byId}}, request => {
    const refuel = ownRefuel(store, request.session.account_id, request.params.id)
    const known = placed(refuel.vehicle_id, refuel.id)
    return {data: known && refuelRecord(known)}
  })

  /** The columns that a body stands for. A refuel is always sent whole: what is left out is emptied. */
  const columns = (body: Passing<typeof changedRefuel>, vehicle: VehicleRow, known: string) => {
    const day = body.ngay ?? known
    refuseLateDay(day, 'ngay', now())
    return {
      fuel_type_id: body.fuel_type_id,
      fuel_type: body.fuel_type ?? fuelType(body.fuel_type_id)?.ten,
      ...completeAmounts(body, marketOf(vehicle.country_code).currency.decimals),
      ngay: day,
      cay_xang: body.cay_xang?.trim() || null,
      ghi_chu: body.ghi_chu?.trim() || null,
      is_full_tank: body.is_full_tank ?? true,
    }
  }

  api.post('/refuels', {schema: {body: newRefuel}}, (request, reply) => {
    const {vehicle_id, odometer, is_odometer_filled_in: isFilledIn} = request.body
    const vehicle = vehicleToLog(store, request.session.account_id, vehicle_id)
    const today = dayIn(marketOf(vehicle.country_code).timezone, now())
    const values = columns(request.body, vehicle, today)
    const id = store.transaction(() => {
      const entered_at = now().toISOString()
      const refuel_id = store.insert('refuels', {vehicle_id, ...values, entered_at})
      const reading = {odometer, ngay: values.ngay, isFilledIn}
      keepReadingOf(store, vehicle, {refuel_id}, reading, now())
      return refuel_id
    })
    return reply.code(201).send(saved(vehicle.id, id, languageOf(request)))
  })

  api.put('/refuels/:id', {schema: {params: byId, body: changedRefuel}}, request => {
    const refuel = ownRefuel(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, refuel.vehicle_id)
    const values = columns(request.body, vehicle, refuel.ngay)
    const {odometer, is_odometer_filled_in: isFilledIn} = request.body
    const reading = {odometer, ngay: values.ngay, isFilledIn}
    store.transaction(() => {
      store.update('refuels', refuel.id, values)
      keepReadingOf(store, vehicle, {refuel_id: refuel.id}, reading, now())
    })
    return saved(vehicle.id, refuel.id, languageOf(request))
  })

  api.delete('/refuels/:id', {schema: {params: byId}}, request => {
    const refuel = ownRefuel(store, request.session.account_id, request.params.id)
    store.transaction(() => {
      store.run('delete from refuels where id = ?', refuel.id)
      refreshAutomatic(
        store,
        ownVehicle(store, request.session.account_id, refuel.vehicle_id),
        now(),
      )
    })
    return {data: null}
  })
}
