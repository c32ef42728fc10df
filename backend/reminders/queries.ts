import {dayIn} from '../days'
import type {Language} from '../http/language'
import {dateText, distanceText} from '../http/wording'
import {type Category, knownItem, type Loai} from '../maintenance/items'
import {type Market, marketOf} from '../markets/markets'
import type {OdometerLine} from '../odometer/line'
import {lineOf} from '../odometer/log'
import {servicesOf} from '../services/queries'
import type {Store} from '../store/store'
import {ownRow, type VehicleRow} from '../vehicles/queries'
import {kindOf} from '../vehicles/vehicle'
import {type Evaluation, evaluate, type Schedule, statuses} from './evaluate'
import {suggestedReminders} from './suggestions'

type ReminderRow = Omit<Schedule, 'is_active'> & {
  id: number
  vehicle_id: number
  hang_muc: string
  loai: Loai
  ghi_chu: string | null
  notify_email: number
  is_active: number
  cho_xac_nhan: number
}
type EvaluatedReminder = {row: ReminderRow; category: Category; evaluation: Evaluation}

/** The vehicle's reminders with how they stand, the most pressing first. */
export function remindersOf(
  store: Store,
  vehicle: {id: number; country_code: string},
  now: Date,
  line: OdometerLine = lineOf(store, vehicle.id),
): EvaluatedReminder[] {
  const {timezone} = marketOf(vehicle.country_code)
  const today = dayIn(timezone, now)
  return store
    .all<ReminderRow>('select * from reminders where vehicle_id = ? order by id', vehicle.id)
    .map(row => ({...row, created_at: dayIn(timezone, row.created_at)}))
    .map(row => ({
      row,
      category: knownItem(row.hang_muc)?.category ?? 'other',
      evaluation: evaluate({...row, is_active: Boolean(row.is_active)}, line, today),
    }))
    .sort((one, other) => urgency(other) - urgency(one))
}

const urgency = ({evaluation: {status, percent_elapsed}}: EvaluatedReminder) =>
  status === null ? -1 : statuses.indexOf(status) * 1e6 + (percent_elapsed ?? 0)

/** What else the vehicle could be reminded of; nothing while it rests. */
export function suggestionsFor(store: Store, vehicle: VehicleRow, language: Language) {
  if (vehicle.dang_nghi) return []
  const tracked = store.all<{hang_muc: string}>(
    'select hang_muc from reminders where vehicle_id = ?',
    vehicle.id,
  )
  return suggestedReminders(
    {
      kind: kindOf(vehicle),
      hasLegal: marketOf(vehicle.country_code).features.legal_reminders ?? false,
      tracked: tracked.map(({hang_muc}) => hang_muc),
      services: servicesOf(store, vehicle.id),
      line: lineOf(store, vehicle.id),
    },
    language,
  )
}

export const ownReminder = (store: Store, account: number, id: number) =>
  ownRow<ReminderRow>(store, 'reminders', account, id)

export function reminderRecord(
  {row, category, evaluation}: EvaluatedReminder,
  line: OdometerLine,
  market: Market,
  language: Language,
) {
  const {created_at, ...reminder} = row
  return {
    reminder: {
      ...reminder,
      hang_muc_label: knownItem(row.hang_muc)?.name[language] ?? row.hang_muc,
      notify_email: Boolean(row.notify_email),
      is_active: Boolean(row.is_active),
      cho_xac_nhan: Boolean(row.cho_xac_nhan),
      category,
    },
    eval: {...evaluation, why: why(row, evaluation, line, market)?.[language]},
  }
}

/** Why a reminder is urgent: when the work was last done, and how far the vehicle has come since. */
function why(row: ReminderRow, {status}: Evaluation, line: OdometerLine, market: Market) {
  if (!status || status === 'ok' || row.che_do !== 'chu_ky' || !row.last_done_date) return undefined
  const date = dateText(row.last_done_date)
  const from = row.last_done_odo ?? line.at(row.last_done_date)
  const driven = from === null || line.current === null ? 0 : line.current - from
  if (driven <= 0) {
    return {
      vi: `Lần gần nhất: ${date}.`,
      en: `Last done on ${date}.`,
      ja: `前回の実施日: ${date}`,
    }
  }
  const way = distanceText(driven, market)
  return {
    vi: `Lần gần nhất: ${date}, đã đi thêm ${way}.`,
    en: `Last done on ${date}, ${way} ago.`,
    ja: `前回の実施日: ${date} (その後${way}走行)`,
  }
}
