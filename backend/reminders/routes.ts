import type {FastifyRequest} from 'fastify'
import {accountOf, inOwnUnits} from '../accounts/account'
import type {Backend} from '../backend'
import {dayIn} from '../days'
import {refuseLateDay} from '../http/checks'
import {languageOf} from '../http/language'
import {wrongField} from '../http/refusal'
import {byId, dayOfRecord, id, list, odometer, type Passing, record} from '../http/schema'
import {marketOf} from '../markets/markets'
import {doubtAbout} from '../odometer/doubt'
import {lineOf} from '../odometer/log'
import {realReadings} from '../odometer/queries'
import {ownVehicle, type VehicleRow} from '../vehicles/queries'
import {kindOf, timezoneOf} from '../vehicles/vehicle'
import {isCycle, leaveOutHiddenSlips, refuseSilent, reminderBody} from './body'
import {type Marks, whenDone} from './done'
import {ownReminder, reminderRecord, remindersOf, suggestionsFor} from './queries'
import {usualReminders} from './usual'

export function reminderRoutes({api, store, now}: Backend) {
  const listOf = (request: FastifyRequest, vehicle_id: number) => {
    const account = accountOf(store, request.session.account_id)
    const vehicle = ownVehicle(store, account.id, vehicle_id)
    const market = inOwnUnits(marketOf(vehicle.country_code), account)
    const line = lineOf(store, vehicle.id)
    const reminders = remindersOf(store, vehicle, now(), line)
    const language = languageOf(request)
    return reminders.map(one => reminderRecord(one, line, market, language))
  }

  api.get('/vehicles/:id/reminders', {schema: {params: byId}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    return {
      data: listOf(request, vehicle.id),
      meta: {suggestions: suggestionsFor(store, vehicle, languageOf(request))},
    }
  })

  const answer = (request: FastifyRequest, vehicle_id: number, id: number) =>
    listOf(request, vehicle_id).find(({reminder}) => reminder.id === id)

  api.post(
    '/vehicles/:id/reminders',
    {schema: {params: byId, body: reminderBody}, preValidation: leaveOutHiddenSlips},
    (request, reply) => {
      const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
      const values = {vehicle_id: vehicle.id, created_at: now().toISOString()}
      const id = store.insert('reminders', {...values, ...columns(vehicle, request.body)})
      return reply.code(201).send({data: answer(request, vehicle.id, id)})
    },
  )

  const change = {schema: {params: byId, body: reminderBody}, preValidation: leaveOutHiddenSlips}
  api.put('/reminders/:id', change, request => {
    const known = ownReminder(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, known.vehicle_id)
    const values = columns(vehicle, request.body)
    const isLater = (values.due_date ?? '') > (known.due_date ?? '')
    // One that is over becomes active again with a later day, or with another mode.
    const isAnew = values.che_do === 'mot_lan' && isLater
    const is_active = Boolean(known.is_active) || isAnew || values.che_do !== known.che_do
    store.update('reminders', known.id, {...values, is_active})
    return {data: answer(request, known.vehicle_id, known.id)}
  })

  /** The columns that a body stands for. A reminder is always sent whole: what is left out is emptied. */
  function columns(vehicle: VehicleRow, body: Passing<typeof reminderBody>) {
    refuseSilent(body)
    if (isCycle(body)) refuseWrongMarks(vehicle, body)
    return {
      hang_muc: body.hang_muc.trim(),
      loai: body.loai ?? 'bao_duong',
      che_do: body.che_do ?? 'chu_ky',
      interval_km: body.interval_km ?? null,
      interval_thang: body.interval_thang ?? null,
      last_done_odo: body.last_done_odo ?? null,
      last_done_date: body.last_done_date ?? null,
      due_date: body.due_date ?? null,
      ghi_chu: body.ghi_chu?.trim() || null,
      notify_email: body.notify_email ?? true,
    }
  }

  /** Refuses a last time that lies ahead, by its day or odometer: it would silence the reminder. */
  function refuseWrongMarks(vehicle: VehicleRow, {last_done_odo, last_done_date}: Marks) {
    refuseLateDay(last_done_date, 'last_done_date', now())
    if (!last_done_odo || last_done_odo <= (vehicle.odo_hien_tai ?? 0)) return
    const day = last_done_date ?? dayIn(timezoneOf(vehicle), now())
    const readings = realReadings(store, vehicle.id)
    const doubt = doubtAbout({ngay: day, odometer: last_done_odo}, readings)
    if (doubt) throw wrongField('last_done_odo', doubt)
  }

  api.delete('/reminders/:id', {schema: {params: byId}}, request => {
    const reminder = ownReminder(store, request.session.account_id, request.params.id)
    store.run('delete from reminders where id = ?', reminder.id)
    return {data: null}
  })

  const doneBody = record({}, {last_done_odo: odometer(), last_done_date: dayOfRecord()})
  api.post('/reminders/:id/done', {schema: {params: byId, body: doneBody}}, request => {
    const reminder = ownReminder(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, reminder.vehicle_id)
    if (reminder.che_do !== 'ngay_co_dinh') refuseWrongMarks(vehicle, request.body)
    const today = dayIn(timezoneOf(vehicle), now())
    const changes = whenDone(reminder, request.body, lineOf(store, vehicle.id), today)
    store.update('reminders', reminder.id, {...changes, cho_xac_nhan: false})
    return {data: answer(request, vehicle.id, reminder.id)}
  })

  api.post('/vehicles/:id/reminders/seed', {schema: {params: byId}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const market = marketOf(vehicle.country_code)
    const today = dayIn(market.timezone, now())
    const usual = usualReminders(
      {
        kind: kindOf(vehicle),
        line: lineOf(store, vehicle.id),
        since: vehicle.ngay_mua,
        hasLegal: market.features.legal_reminders ?? false,
        tracked: remindersOf(store, vehicle, now()).map(({row}) => row.hang_muc),
      },
      today,
    )
    const language = languageOf(request)
    store.transaction(() => {
      for (const {name, values} of usual) {
        const created_at = now().toISOString()
        const vehicle_id = vehicle.id
        store.insert('reminders', {vehicle_id, created_at, hang_muc: name[language], ...values})
      }
    })
    return {data: {created: usual.length}}
  })

  const chosen = record({}, {ids: list(id())})
  api.post(
    '/vehicles/:id/reminders/confirm-all',
    {schema: {params: byId, body: chosen}},
    request => {
      const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
      const {ids} = request.body
      store.run(
        `update reminders set cho_xac_nhan = 0
       where vehicle_id = ? and (? is null or id in (select value from json_each(?)))`,
        vehicle.id,
        ids && 1,
        JSON.stringify(ids ?? []),
      )
      return {data: null}
    },
  )
}
