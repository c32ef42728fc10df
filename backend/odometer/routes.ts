import type {Backend} from '../backend'
import {dayIn} from '../days'
import {refuseLateDay} from '../http/checks'
import {languageOf, type Text} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {Refusal} from '../http/refusal'
import {byId, day, id, odometer, record, text} from '../http/schema'
import {ownVehicle} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {doubtAbout} from './doubt'
import {refreshAutomatic} from './log'
import {
  ownReading,
  type ReadingRow,
  readingRecord,
  readingsPage,
  readingTotals,
  realReadings,
} from './queries'

export function odometerRoutes({api, store, now}: Backend) {
  const listQuery = record({vehicle: id()}, {page: page()})
  api.get('/odometer', {schema: {querystring: listQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle)
    const {count, first} = readingTotals(store, vehicle.id)
    const {meta, size, offset} = pageMeta(request.query.page, count)
    const odo_current = vehicle.odo_hien_tai
    return {
      data: readingsPage(store, vehicle.id, size, offset),
      meta: {
        ...meta,
        odo_current,
        total_km_tracked: Math.max(0, (odo_current ?? 0) - (first ?? 0)),
      },
    }
  })

  api.get('/odometer/:id', {schema: {params: byId}}, request => {
    const {id, vehicle_id} = ownReading(store, request.session.account_id, request.params.id)
    return {data: readingRecord(store, vehicle_id, id)}
  })

  const body = record({odometer: odometer()}, {ngay: day(), ghi_chu: text()})
  api.post('/vehicles/:id/odometer', {schema: {params: byId, body}}, (request, reply) => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const language = languageOf(request)
    const day = request.body.ngay ?? dayIn(timezoneOf(vehicle), now())
    refuseLateDay(day, 'ngay', now())
    const odometer = Math.round(request.body.odometer)
    if (odometer === vehicle.odo_hien_tai) {
      const [latest] = readingsPage(store, vehicle.id, 1, 0)
      return {data: latest, message: unchanged[language], meta: {changed: false}}
    }
    const warning = doubtAbout({ngay: day, odometer}, realReadings(store, vehicle.id))?.[language]
    const id = store.transaction(() => {
      const added = store.insert('readings', {
        vehicle_id: vehicle.id,
        odometer,
        ngay: day,
        ghi_chu: ownNote(request.body.ghi_chu),
        source: 'typed',
        entered_at: now().toISOString(),
      })
      refreshAutomatic(store, vehicle, now())
      return added
    })
    const meta = {changed: true, ...(warning && {warning})}
    const data = readingRecord(store, vehicle.id, id)
    return reply.code(201).send({data, message: saved[language], meta})
  })

  api.put('/odometer/:id', {schema: {params: byId, body}}, request => {
    const known = ownReading(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, known.vehicle_id)
    const day = request.body.ngay ?? known.ngay
    refuseLateDay(day, 'ngay', now())
    const odometer = Math.round(request.body.odometer)
    const others = realReadings(store, vehicle.id, known.id)
    const warning = doubtAbout({ngay: day, odometer}, others)?.[languageOf(request)]
    store.transaction(() => {
      replaceReading({...known, ngay: day, odometer, ghi_chu: request.body.ghi_chu ?? null}, known)
      refreshAutomatic(store, vehicle, now())
    })
    return {data: readingRecord(store, vehicle.id, known.id), meta: warning ? {warning} : {}}
  })

  function replaceReading({id, ngay, odometer, ghi_chu}: ReadingRow, known: ReadingRow) {
    const moves = ngay !== known.ngay || odometer !== known.odometer
    if (!moves && ghi_chu === known.ghi_chu) return
    // An automatic reading that somebody corrects or adds a note to counts as typed from now on.
    const isNew = moves || isAutomatic(known)
    store.update('readings', id, {
      ngay,
      odometer,
      ghi_chu: ownNote(ghi_chu),
      source: isAutomatic(known) ? 'typed' : known.source,
      entered_at: isNew ? now().toISOString() : known.entered_at,
    })
    if (known.refuel_id) store.update('refuels', known.refuel_id, {ngay})
    if (known.service_id) store.update('services', known.service_id, {ngay})
  }

  api.delete('/odometer/:id', {schema: {params: byId}}, request => {
    const reading = ownReading(store, request.session.account_id, request.params.id)
    if (isAutomatic(reading)) throw new Refusal(409, worksItselfOut)
    store.transaction(() => {
      store.run('delete from readings where id = ?', reading.id)
      const vehicle = ownVehicle(store, request.session.account_id, reading.vehicle_id)
      refreshAutomatic(store, vehicle, now())
    })
    return {data: null}
  })
}

const isAutomatic = ({source}: ReadingRow) => source === 'GPS' || source === 'OBD2'

/** The app knows automatic readings by their note, so nothing else may carry it. */
const ownNote = (note: string | null | undefined) =>
  note && !/^(GPS|OBD2) - tự động$/.test(note) ? note.trim() || null : null

const saved: Text = {
  vi: 'Đã lưu số km.',
  en: 'Odometer reading saved.',
  ja: '走行距離を保存しました。',
}
const unchanged: Text = {
  vi: 'Số km không đổi nên không có gì mới để lưu.',
  en: 'The odometer has not changed, so there is nothing new to save.',
  ja: '走行距離に変わりがないため、保存するものはありません。',
}
const worksItselfOut: Text = {
  vi: 'Số km này do hệ thống tự tính nên không xoá riêng được. Hãy nhập số km thật để sửa lại.',
  en: 'This reading is worked out by itself and can’t be deleted. Enter a real reading to correct it.',
  ja: 'この記録は自動計算のため削除できません。実際の走行距離を入力して修正してください。',
}
