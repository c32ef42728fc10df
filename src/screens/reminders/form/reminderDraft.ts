import type {
  REMINDER_TYPES,
  Reminder,
  ReminderFields,
  ReminderMode,
  ReminderSuggestion,
} from '@/api/reminders'
import {
  distance,
  emptyField,
  type Field,
  figureOf,
  inRegion,
  prefilled,
} from '@/components/form/field'
import {folded} from '@/data/search'
import type {RegionProfile} from '@/region'

/** What the entry and the edit form both hold. Until it is typed in, a distance shows what is stored. */
export type ReminderDraft = {
  item: string
  /** Empty until it is chosen; see `typeIn`. */
  type: string
  mode: ReminderMode
  everyKm: Field
  everyMonths: string
  lastOdometer: Field
  /** "YYYY-MM-DD", as all days here. */
  lastDay: string
  dueDay: string
  note: string
  notifyEmail: boolean
}

/** A stored reminder, a suggested one, or what a form is opened with. */
type Known = Partial<ReminderSuggestion> & Pick<Reminder, 'due_date' | 'ghi_chu' | 'notify_email'>

export const draftOf = (known: Known = {}): ReminderDraft => ({
  item: known.hang_muc ?? '',
  type: known.loai || '',
  mode: (known.che_do || 'chu_ky') as ReminderMode,
  everyKm: stored(known.interval_km),
  everyMonths: String(known.interval_thang ?? ''),
  lastOdometer: stored(known.last_done_odo),
  lastDay: known.last_done_date?.slice(0, 10) ?? '',
  dueDay: known.due_date?.slice(0, 10) ?? '',
  note: known.ghi_chu ?? '',
  notifyEmail: known.notify_email ?? true,
})

/** Tells papers from work on the vehicle by what people call them. */
const PAPERS: readonly [RegExp, keyof typeof REMINDER_TYPES][] = [
  [/\b(bao hiem|bh ?tnds|insurance)\b|保険|自賠責/, 'bao_hiem'],
  [/\b(dang kiem|kiem dinh|(vehicle|state|annual) inspection)\b|^inspection$|車検/, 'dang_kiem'],
  [/\b(phi (bao tri )?duong bo|thue|(road|vehicle|car) tax)\b|自動車税/, 'thue_xe'],
  [/\b(dang ky xe|ca ?vet|giay to|bang lai|gplx|licen[cs]e|registration)\b|免許/, 'giay_to'],
]

/** The type that was chosen, else the one that the name of the item tells. */
export function typeIn({type, item}: Pick<ReminderDraft, 'type' | 'item'>): string {
  const name = folded(item)
  return type || PAPERS.find(([words]) => words.test(name))?.[1] || 'bao_duong'
}

const stored = (km: number | string | null | undefined): Field =>
  km == null || km === '' ? emptyField : {...emptyField, stored: Number(km)}

/** As it stands in the form, in the unit of the vehicle that is chosen by now. */
export const shownDistance = (field: Field, region: RegionProfile): Field =>
  field.from === 'typed' ? field : prefilled(field.stored, distance, region)

/** What was typed, in the unit of another region. */
export const reminderInRegion = (
  {everyKm, lastOdometer}: ReminderDraft,
  before: RegionProfile,
  region: RegionProfile,
): Partial<ReminderDraft> => ({
  everyKm: inRegion(everyKm, distance, before, region),
  lastOdometer: inRegion(lastOdometer, distance, before, region),
})

/** A suggestion says nothing of the due day, the note and the e-mail. */
export function takeSuggestion(draft: ReminderDraft, suggestion: Known): Partial<ReminderDraft> {
  const {dueDay, note, notifyEmail, ...taken} = draftOf(suggestion)
  return {...taken, type: suggestion.loai || draft.type}
}

/** Drops when the work was last done, which came with the vehicle before; what the user typed stays. */
export const chooseVehicle = ({lastOdometer}: ReminderDraft): Partial<ReminderDraft> =>
  lastOdometer.from !== 'typed' && lastOdometer.stored !== undefined
    ? {lastOdometer: emptyField, lastDay: ''}
    : {}

export function savedFields(draft: ReminderDraft, region: RegionProfile): ReminderFields {
  const km = (field: Field) => figureOf(shownDistance(field, region), distance, region)
  return {
    hang_muc: draft.item.trim(),
    loai: typeIn(draft),
    che_do: draft.mode,
    interval_km: km(draft.everyKm) || null,
    interval_thang: Number(draft.everyMonths) || null,
    last_done_odo: km(draft.lastOdometer),
    last_done_date: draft.lastDay || null,
    due_date: draft.dueDay || null,
    ghi_chu: draft.note || null,
    notify_email: draft.notifyEmail,
  }
}
