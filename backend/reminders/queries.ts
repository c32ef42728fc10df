import {dayIn, daysBetween} from '../days'
import type {Language} from '../http/language'
import {dayText, distanceText} from '../http/wording'
import {
  type Category,
  itemKey,
  itemName,
  keysDone,
  knownItem,
  type ReminderType,
} from '../maintenance/items'
import {type Market, marketOf} from '../markets/markets'
import type {OdometerLine} from '../odometer/line'
import {lineOf, warningsIn} from '../odometer/log'
import {credibleServicesOf, type ServiceRow} from '../services/queries'
import {derived} from '../store/derived'
import type {Store} from '../store/store'
import {ownRow, type VehicleRow} from '../vehicles/queries'
import {itemsOf, kindOf} from '../vehicles/vehicle'
import {drivenSinceDone, type Evaluation, evaluate, statuses} from './evaluate'
import {followLog, type Told} from './followLog'
import {suggestedReminders} from './suggestions'

type ReminderRow = Told & {
  id: number
  vehicle_id: number
  /** What it is for. */
  loai: ReminderType
  /** A note. */
  ghi_chu: string | null
  notify_email: number
}
type StoredReminder = Omit<ReminderRow, 'counts_from' | 'typed_on'> & {
  created_at: string
  typed_at: string
  /** That of the last "done", in the log. */
  reading: number | null
}
const select = `
  select reminders.*, odometer as done_odo, readings.id as reading
  from reminders left join readings on reminder_id = reminders.id`
type EvaluatedReminder = {row: ReminderRow; category: Category; evaluation: Evaluation}

const servicesByItem = derived((store, vehicle) => {
  const done = new Map<string, ServiceRow[]>()
  for (const service of credibleServicesOf(store, vehicle)) {
    for (const item of keysDone(service)) {
      const known = done.get(item)
      if (known) known.push(service)
      else done.set(item, [service])
    }
  }
  return done
})

/** The vehicle's reminders with what its log says of them. */
export function remindersAsLogged(
  store: Store,
  vehicle: VehicleRow,
  line: OdometerLine,
): ReminderRow[] {
  const {timezone} = marketOf(vehicle.country_code)
  const kind = kindOf(vehicle)
  const done = servicesByItem(store, vehicle.id)
  const warningOf = warningsIn(store, vehicle.id, 'vi')
  return store
    .all<StoredReminder>(
      `${select} where reminders.vehicle_id = ? order by reminders.id`,
      vehicle.id,
    )
    .map(({created_at, typed_at, reading, ...row}) => {
      const days = {counts_from: dayIn(timezone, created_at), typed_on: dayIn(timezone, typed_at)}
      const done_odo = reading && warningOf({id: reading}) ? null : row.done_odo
      return followLog(
        {...row, ...days, done_odo},
        done.get(itemKey(row.hang_muc)) ?? [],
        line,
        kind,
      )
    })
}

/** A vehicle's reminders with how they stand: the most pressing first, and of those the next. */
export function remindersOf(
  store: Store,
  vehicle: VehicleRow,
  now: Date,
  line: OdometerLine = lineOf(store, vehicle.id),
): EvaluatedReminder[] {
  const today = dayIn(marketOf(vehicle.country_code).timezone, now)
  return remindersAsLogged(store, vehicle, line)
    .map(row => ({
      row,
      category: knownItem(row.hang_muc)?.category ?? 'other',
      evaluation: evaluate(row, line, today),
    }))
    .sort(
      (one, other) =>
        urgency(other) - urgency(one) ||
        daysLeft(one, line, today) - daysLeft(other, line, today) ||
        // An estimate comes after what its owner has said.
        one.row.cho_xac_nhan - other.row.cho_xac_nhan,
    )
}

const urgency = ({evaluation: {status}}: EvaluatedReminder) =>
  status === null ? -1 : statuses.indexOf(status)

/** Km a day, for the order alone, of a vehicle whose own pace isn't known yet. */
const USUAL_PACE = 30

/** By the date that is shown, where there is one. */
function daysLeft({evaluation}: EvaluatedReminder, {paceAhead}: OdometerLine, today: string) {
  const {predicted_due_date: due, remaining_days, remaining_km} = evaluation
  if (due) return daysBetween(today, due)
  return remaining_km === null ? (remaining_days ?? 0) : remaining_km / (paceAhead || USUAL_PACE)
}

/** What else the vehicle could be reminded of; nothing while it rests. */
export function suggestionsFor(store: Store, vehicle: VehicleRow, language: Language) {
  if (vehicle.dang_nghi) return []
  const tracked = store.all<Pick<ReminderRow, 'hang_muc'>>(
    'select hang_muc from reminders where vehicle_id = ?',
    vehicle.id,
  )
  const done = servicesByItem(store, vehicle.id)
  return suggestedReminders(
    {
      work: itemsOf(vehicle),
      hasLegal: marketOf(vehicle.country_code).features.legal_reminders ?? false,
      tracked: tracked.map(({hang_muc}) => hang_muc),
      lastOf: item => done.get(item)?.[0],
    },
    language,
  )
}

export function ownReminder(store: Store, account: number, id: number): StoredReminder {
  const own = ownRow<StoredReminder>(store, 'reminders', account, id)
  return store.one<StoredReminder>(`${select} where reminders.id = ?`, id) ?? own
}

export function reminderRecord(
  {row, category, evaluation}: EvaluatedReminder,
  line: OdometerLine,
  market: Market,
  language: Language,
) {
  const {
    counts_from,
    typed_on,
    is_odo_guessed,
    known_service,
    done_date,
    done_odo,
    is_by_service,
    renewal_months,
    ...reminder
  } = row
  const {likely_km, ...state} = evaluation
  return {
    reminder: {
      ...reminder,
      hang_muc_label: itemName(row.hang_muc)[language],
      notify_email: Boolean(row.notify_email),
      is_active: Boolean(row.is_active),
      cho_xac_nhan: Boolean(row.cho_xac_nhan),
      category,
    },
    eval: {
      ...state,
      remaining_km_estimated: likely_km !== null,
      renewal_months,
      why: why(row, evaluation, line, market)?.[language],
    },
  }
}

/** What the card doesn't show: from when a reminder counts that nobody gave a last time, or how far since. */
function why(row: ReminderRow, state: Evaluation, line: OdometerLine, market: Market) {
  const {status, likely_km} = state
  if (!status || status === 'ok' || row.che_do !== 'chu_ky') return undefined
  if (likely_km !== null) {
    const way = distanceText(Math.round(likely_km / 100) * 100, market)
    return {
      vi: `Ước tính theo mức đi thường ngày: đã đi khoảng ${way} trong chu kỳ này.`,
      en: `Estimated from your usual driving: about ${way} of this interval are driven.`,
      ja: `普段の走行ペースからの推定: この周期で約${way}走行しています。`,
    }
  }
  if (row.last_done_odo) return undefined
  if (!row.last_done_date) {
    const date = dayText(row.counts_from)
    return {
      vi: `Chưa rõ lần làm gần nhất, nên tính từ ${date.vi}.`,
      en: `Counted from ${date.en}, since no last time is known.`,
      ja: `前回の実施日が不明なため、${date.ja}から数えています。`,
    }
  }
  const driven = drivenSinceDone(row, line)
  if (!driven?.read || driven.read !== driven.likely) return undefined
  const way = distanceText(driven.read, market)
  return {
    vi: `Từ lần đó đã đi ${way}.`,
    en: `${way} driven since then.`,
    ja: `その後${way}走行しました。`,
  }
}
