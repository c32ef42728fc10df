import type {Backend} from '../backend'
import {languageOf, type Text} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {id, oneOf, record} from '../http/schema'
import {lineOf, warningsIn} from '../odometer/log'
import {typedReadings} from '../odometer/queries'
import {refuelRecord, refuelsOf, refuelWarnings} from '../refuels/queries'
import {isFuelOf} from '../services/charging'
import {type ServiceRow, serviceRecord, servicesOf} from '../services/queries'
import {workName} from '../services/types'
import {ownVehicle} from '../vehicles/queries'

/** Refuels, services and readings of a vehicle in one list, newest first. Charging is an electric one's refuel. */
export function timelineRoutes({api, store}: Backend) {
  const query = record({vehicle: id()}, {page: page(), type: oneOf('refuel', 'service')})
  api.get('/timeline', {schema: {querystring: query}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle)
    const language = languageOf(request)
    const line = lineOf(store, vehicle.id)

    const refuelWarning = refuelWarnings(store, vehicle.id, language)
    const warningOf = warningsIn(store, vehicle.id, language)

    const refuels = () =>
      refuelsOf(store, vehicle.id)
        .toReversed()
        .map(refuel => ({
          date: refuel.ngay,
          shown: () => ({
            ...refuelRecord(refuel),
            ...refuelWarning(refuel),
            type: 'refuel',
            title: refuelled[language],
            detail: details(refuel.fuel_type, refuel.cay_xang),
            cost: refuel.tong_tien,
          }),
        }))
    const {type} = request.query
    const isWanted = (service: ServiceRow) =>
      !type || isFuelOf(vehicle, service) === (type === 'refuel')
    const services = servicesOf(store, vehicle.id)
      .filter(isWanted)
      .map(service => ({
        date: service.ngay,
        shown: () => ({
          ...serviceRecord(service, line, request),
          ...warningOf({service_id: service.id}),
          type: 'service',
          title: workName(service.hang_muc)[language],
          detail: details(service.noi_lam),
          cost: service.chi_phi,
        }),
      }))
    const readings = () =>
      typedReadings(store, vehicle.id).map(({id, ngay, odometer, ghi_chu}) => ({
        date: ngay,
        shown: () => ({
          type: 'odometer',
          id,
          title: read[language],
          detail: details(ghi_chu),
          odometer,
        }),
      }))

    const entries = [
      ...(type === 'service' ? [] : refuels()),
      ...services,
      ...(type ? [] : readings()),
    ].sort(byDay)
    const {meta, size, offset} = pageMeta(request.query.page, entries.length)
    const page = entries.slice(offset, offset + size)
    return {data: page.map(({date, shown}) => ({...shown(), date})), meta}
  })
}

type Entry = {date: string}

/** Sorts by day alone, so that within a day each kind keeps its order. */
const byDay = (one: Entry, other: Entry) =>
  Number(one.date < other.date) - Number(one.date > other.date)

/** One text, which the app splits at the dots again. */
const details = (...parts: (string | null)[]) => parts.filter(Boolean).join(' · ') || null

const refuelled: Text = {vi: 'Đổ nhiên liệu', en: 'Refuel', ja: '給油'}
const read: Text = {vi: 'Ghi số ODO', en: 'Odometer reading', ja: '走行距離の記録'}
