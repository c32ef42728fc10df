import type {FastifyRequest} from 'fastify'
import {accountOf, inOwnUnits} from '../accounts/account'
import type {Backend} from '../backend'
import {dayIn} from '../days'
import {refuseLateDay} from '../http/checks'
import {languageOf} from '../http/language'
import {wrongField} from '../http/refusal'
import {byId, dayOfRecord, id, list, odometer, type Passing, record} from '../http/schema'
import {renewalMonths} from '../maintenance/items'
import {marketOf} from '../markets/markets'
import {doubtAbout, lineOf} from '../odometer/log'
import {ownVehicle, type VehicleRow} from '../vehicles/queries'
import {kindOf, timezoneOf} from '../vehicles/vehicle'
import {isCycle, leaveOutHiddenSlips, refuseSilent, reminderBody} from './body'
import {type Marks, typedMarks, whenDone} from './done'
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
      const sent = columns(request.body)
      const id = store.transaction(() => {
        const none = {last_done_odo: null, last_done_date: null}
        const added = store.insert('reminders', {
          ...sent,
          ...none,
          vehicle_id: vehicle.id,
          created_at: now().toISOString(),
          ...typedNow(),
        })
        // A suggestion hands on when the log says that the work was last done.
        const marks = typedMarks(sent, asLogged(vehicle, added) ?? none, none)
        if (marks && isCycle(sent)) refuseWrongMarks(vehicle, marks)
        if (marks) store.update('reminders', added, marks)
        return added
      })
      return reply.code(201).send({data: answer(request, vehicle.id, id)})
    },
  )

  const change = {schema: {params: byId, body: reminderBody}, preValidation: leaveOutHiddenSlips}
  api.put('/reminders/:id', change, request => {
    const known = ownReminder(store, request.session.account_id, request.params.id)
    const vehicle = ownVehicle(store, request.session.account_id, known.vehicle_id)
    const sent = columns(request.body)
    const shown = asLogged(vehicle, known.id) ?? known
    // A guess that was made for another interval is what the user saw and left.
    const isOtherGuess = known.is_odo_guessed && sent.interval_km !== known.interval_km
    const marks = typedMarks(sent, shown, known) ?? (isOtherGuess ? shown : undefined)
    if (marks && isCycle(sent)) refuseWrongMarks(vehicle, marks)
    const isNewDay = sent.due_date !== shown.due_date
    const isNewMode = sent.che_do !== known.che_do
    const isTyped = isCycle(sent) ? marks : isNewDay
    store.update('reminders', known.id, {
      ...sent,
      last_done_odo: (marks ?? known).last_done_odo,
      last_done_date: (marks ?? known).last_done_date,
      is_odo_guessed: !marks && Boolean(known.is_odo_guessed),
      due_date: isNewDay ? sent.due_date : known.due_date,
      // Whoever edits a single task wants it done again.
      is_active: Boolean(known.is_active) || isNewMode || sent.che_do === 'mot_lan',
      ...((isTyped || isNewMode || sent.che_do === 'mot_lan') && typedNow()),
    })
    return {data: answer(request, known.vehicle_id, known.id)}
  })

  const asLogged = (vehicle: VehicleRow, id: number) =>
    remindersOf(store, vehicle, now()).find(({row}) => row.id === id)?.row

  /** From now on only later services move the due date on. */
  const typedNow = () => ({
    typed_at: now().toISOString(),
    known_service: store.one<{id: number | null}>('select max(id) as id from services')?.id ?? 0,
    cho_xac_nhan: false,
  })

  /** The columns that a body stands for. A reminder is always sent whole: what is left out is emptied. */
  function columns(body: Passing<typeof reminderBody>) {
    refuseSilent(body)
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
    const ngay = last_done_date ?? dayIn(timezoneOf(vehicle), now())
    const doubt = doubtAbout(store, vehicle.id, {ngay, odometer: last_done_odo})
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
    const months = renewalMonths(reminder.hang_muc, kindOf(vehicle))
    const shown = asLogged(vehicle, reminder.id) ?? reminder
    const changes = whenDone(shown, request.body, months, today)
    store.update('reminders', reminder.id, {...changes, ...typedNow()})
    return {data: answer(request, vehicle.id, reminder.id)}
  })

  api.post('/vehicles/:id/reminders/seed', {schema: {params: byId}}, request => {
    const vehicle = ownVehicle(store, request.session.account_id, request.params.id)
    const market = marketOf(vehicle.country_code)
    const today = dayIn(market.timezone, now())
    const usual = usualReminders(
      {
        kind: kindOf(vehicle),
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
        const own = {vehicle_id: vehicle.id, hang_muc: name[language], created_at}
        store.insert('reminders', {...own, ...typedNow(), ...values})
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
