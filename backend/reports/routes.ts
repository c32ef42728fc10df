import type {Backend} from '../backend'
import {addDays} from '../days'
import {languageOf} from '../http/language'
import {byId, dayOfRecord, integer, oneOf, record} from '../http/schema'
import {thirstOf} from '../refuels/thirst'
import {ownVehicle} from '../vehicles/queries'
import {besideOfficial, besideOthers} from './community'
import {ledgerOf} from './ledger'
import {periodReport} from './period'
import {byType, periodsOf, servicesDone} from './periods'
import {yearFigures, yearsOf} from './year'

export function reportRoutes({api, store, now}: Backend) {
  const span = record({}, {days: integer({minimum: 1, maximum: 36_600}), scope: oneOf('lifetime')})
  api.get('/vehicles/:id/cost-summary', {schema: {params: byId, querystring: span}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const ledger = ledgerOf(store, vehicle, now())
    const {today, over, perKmSince} = ledger
    const from = request.query.scope ? '1970-01-01' : addDays(today, 1 - (request.query.days ?? 30))
    const {total, fuel, service, km, services} = over({from})
    const language = languageOf(request)
    const details = request.query.scope
      ? {fuel_per_km: ledger.fuelPerKm()}
      : {
          ...periodsOf(store, vehicle.id, ledger, yearsOf(store, vehicle.id, today), language),
          services_done: servicesDone(ledger, language),
          used_lately: {l100: thirstOf(ledger.refuels, vehicle)?.recent ?? null},
          used_usually: {l100: ledger.usualL100},
        }
    const types = byType(services, ledger)
    return {data: {total, fuel, service, types, km, per_km: perKmSince(from), ...details}}
  })

  const oneYear = record({}, {nam: integer({minimum: 1980, maximum: 2099})})
  api.get('/vehicles/:id/report', {schema: {params: byId, querystring: oneYear}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const ledger = ledgerOf(store, vehicle, now())
    const year = request.query.nam ?? Number(ledger.today.slice(0, 4))
    const figures = yearFigures(ledger, vehicle, year)
    const used = figures.avg_consumption
    // Home and the health of the vehicle judge it by the same figure.
    const isRunning = ledger.today.startsWith(String(year))
    const latelyUsed = thirstOf(ledger.refuels, vehicle)?.recent ?? null
    const language = languageOf(request)
    const thisMonth = periodReport(ledger, 'month', ledger.today, language).delta
    return {
      data: {
        years: yearsOf(store, vehicle.id, ledger.today),
        vehicle: {ten: vehicle.ten},
        ...figures,
        distance_change_pct: thisMonth.km_pct,
        ...besideOthers(store, vehicle, used, year, now()),
        ...besideOfficial(isRunning ? latelyUsed : used, vehicle.consumption_official),
      },
    }
  })

  const onePeriod = record({}, {period: oneOf('month', 'quarter'), at: dayOfRecord()})
  api.get('/vehicles/:id/reports', {schema: {params: byId, querystring: onePeriod}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const ledger = ledgerOf(store, vehicle, now())
    const {period, at} = request.query
    return {
      data: periodReport(ledger, period ?? 'month', at ?? ledger.today, languageOf(request)),
    }
  })
}
