import type {Backend} from '../backend'
import {dayIn} from '../days'
import {round} from '../figures'
import {refuseLateDay} from '../http/checks'
import {type Language, languageOf, type Text} from '../http/language'
import {page, pageMeta} from '../http/paging'
import {Refusal} from '../http/refusal'
import {byId, dayOfRecord, id, odometer, record, text} from '../http/schema'
import {ownVehicle, type VehicleRow, vehicleToLog} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {lineOf, refreshAutomatic, warningAbout, workedOutAt} from './log'
import {
  isAutomatic,
  isTyped,
  ownReading,
  type ReadingRow,
  readingRecord,
  readingsOf,
} from './queries'

export function odometerRoutes({api, store, now}: Backend) {
  const listQuery = record({vehicle: id()}, {page: page()})
  api.get('/odometer', {schema: {querystring: listQuery}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.query.vehicle)
    const language = languageOf(request)
    const readings = readingsOf(store, vehicle.id)
    const {meta, size, offset} = pageMeta(request.query.page, readings.length)
    const {current, driven} = lineOf(store, vehicle.id)
    return {
      data: readings.slice(offset, offset + size).map(reading => readingRecord(reading, language)),
      meta: {...meta, odo_current: current, total_km_tracked: round(driven)},
    }
  })

  const answer = (vehicle: number, id: number, language: Language) => {
    const reading = readingsOf(store, vehicle).find(one => one.id === id)
    return reading && readingRecord(reading, language)
  }

  api.get('/odometer/:id', {schema: {params: byId}}, request => {
    const {id, vehicle_id} = ownReading(store, request.session.account_id, request.params.id)
    return {data: answer(vehicle_id, id, languageOf(request))}
  })

  const body = record({odometer: odometer()}, {ngay: dayOfRecord(), ghi_chu: text()})
  api.post('/vehicles/:id/odometer', {schema: {params: byId, body}}, (request, reply) => {
    const vehicle = vehicleToLog(store, request.session.account_id, request.params.id)
    const language = languageOf(request)
    const day = request.body.ngay ?? dayIn(timezoneOf(vehicle), now())
    refuseLateDay(day, 'ngay', now())
    const odometer = Math.round(request.body.odometer)
    const isChanged = odometer !== vehicle.odo_hien_tai
    const note = ownNote(request.body.ghi_chu)
    const shown = readingsOf(store, vehicle.id).find(one => one.ngay === day)
    const known = shown && ownReading(store, request.session.account_id, shown.id)
    const knownNote = ownNote(known?.ghi_chu)
    const isSeenAgain =
      !isChanged && known?.odometer === odometer && (isAutomatic(known) || isTyped(known))
    if (isSeenAgain && (!note || !knownNote || note === knownNote)) {
      // Drives that had begun by now, but arrive only later, were another vehicle's.
      const entered_at = [now().toISOString(), known.entered_at].sort().at(-1)
      const source = isTyped(known) ? known.source : 'typed'
      store.transaction(() => {
        store.update('readings', known.id, {source, ghi_chu: note ?? knownNote, entered_at})
        refreshAutomatic(store, vehicle, now())
      })
      const message = (note && note !== knownNote ? noted : unchanged)[language]
      return {data: answer(vehicle.id, known.id, language), message, meta: {changed: false}}
    }
    const id = store.transaction(() => {
      const added = store.insert('readings', {
        vehicle_id: vehicle.id,
        odometer,
        ngay: day,
        ghi_chu: note,
        source: 'typed',
        entered_at: now().toISOString(),
      })
      refreshAutomatic(store, vehicle, now())
      return added
    })
    const data = answer(vehicle.id, id, language)
    const meta = {changed: isChanged, ...warningAbout(store, vehicle.id, {id}, language)}
    // An odometer that still shows the same tells that the vehicle stood until that day.
    const message = (isChanged ? saved : confirmed)[language]
    return reply.code(201).send({data, message, meta})
  })

  api.put('/odometer/:id', {schema: {params: byId, body}}, request => {
    const known = ownReading(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, known.vehicle_id)
    const day = request.body.ngay ?? known.ngay
    refuseLateDay(day, 'ngay', now())
    const odometer = Math.round(request.body.odometer)
    changeReading(vehicle, known, {ngay: day, odometer, ghi_chu: request.body.ghi_chu ?? null})
    const language = languageOf(request)
    return {
      data: answer(vehicle.id, known.id, language),
      meta: {...warningAbout(store, vehicle.id, {id: known.id}, language)},
    }
  })

  function changeReading(
    vehicle: VehicleRow,
    known: ReadingRow,
    sent: Pick<ReadingRow, 'ngay' | 'odometer' | 'ghi_chu'>,
  ) {
    const {ngay, odometer, ghi_chu} = sent
    const isRead = odometer !== known.odometer
    if (!isRead && ngay === known.ngay && ghi_chu === known.ghi_chu) return
    store.transaction(() => {
      store.update('readings', known.id, {
        ngay,
        ...(isRead && {odometer, is_filled_in: false}),
        ghi_chu: ownNote(ghi_chu),
        // An automatic reading that somebody corrects or adds a note to is entered by that.
        ...(isAutomatic(known) && {
          source: 'typed',
          entered_at: workedOutAt(store, vehicle, sent, now()) ?? now().toISOString(),
        }),
      })
      if (known.refuel_id) store.update('refuels', known.refuel_id, {ngay})
      if (known.service_id) store.update('services', known.service_id, {ngay})
      if (known.reminder_id) store.update('reminders', known.reminder_id, {done_date: ngay})
      refreshAutomatic(store, vehicle, now())
    })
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
const noted: Text = {
  vi: 'Số km không đổi. Đã lưu ghi chú.',
  en: 'The odometer has not changed. Your note is saved.',
  ja: '走行距離に変わりはありません。メモを保存しました。',
}
const confirmed: Text = {
  vi: 'Số km không đổi. Đã ghi lại ngày xác nhận.',
  en: 'The odometer has not changed. The day on which you checked it is saved.',
  ja: '走行距離に変わりはありません。確認した日を記録しました。',
}
const worksItselfOut: Text = {
  vi: 'Số km này do hệ thống tự tính nên không xoá riêng được. Hãy nhập số km thật để sửa lại.',
  en: 'This reading is worked out by itself and can’t be deleted. Enter a real reading to correct it.',
  ja: 'この記録は自動計算のため削除できません。実際の走行距離を入力して修正してください。',
}
