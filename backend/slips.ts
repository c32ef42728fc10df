import {addDays} from './days'
import type {Random} from './random'
import type {ServiceRow} from './services/queries'

export const DAY = 86_400
/** The day on which every history begins. */
const START = '2026-03-15'

export type Log = 'refuels' | 'services' | 'odometer'
export type Fields = Pick<ServiceRow, 'ngay'> &
  Partial<Pick<ServiceRow, 'hang_muc'>> & {odometer?: number}
type Entry = {log: Log; vehicle: number; fields: Fields}

/** What somebody does, in seconds since the start. All that concerns one entry has its number. */
export type Step = {at: number} & (
  | {does: 'add' | 'correct' | 'delete'; entry: number; as: Entry}
  | {does: 'drive'; entry: number; vehicle: number; km: number}
  | {does: 'forget drive'; entry: number}
  | {does: 'confirm' | 'create usual reminders' | 'refuel as shown'; vehicle: number}
  | {does: 'note' | 'done' | 'take done back'; vehicle: number; item?: string; odometer?: number}
)

const items = ['Thay nhớt', 'Đăng kiểm', 'Thay gạt mưa', 'Rửa xe']
const logs: readonly Log[] = ['refuels', 'services', 'odometer']

/**
 * Some months with two vehicles, once as they were and once with slips that are all put right in the end:
 * mistyped, on the wrong day or vehicle, entered for nothing, or "corrected" to something wrong.
 */
export function randomHistory({whole, chance, pick}: Random, odometers: [number, number]) {
  const truth: Step[] = []
  const withSlips: Step[] = []
  const driven = [0, 0]
  const shown = [...odometers]
  let at = 0
  let entries = 0

  for (let weeks = whole(8, 22); weeks > 0; weeks--) {
    at += whole(DAY, 12 * DAY)
    const vehicle = chance(0.75) ? 0 : 1
    const log = pick(logs)
    // Phones also record rides on a bus, but a garage's bill doesn't tell them apart.
    drive(vehicle, log === 'services' ? 150 : 600)
    const hang_muc = pick(items)
    const fields = {ngay: dayAt(at), odometer: shown[vehicle], hang_muc}
    enter({log, vehicle, fields})
    at += 60
    const before = {ngay: addDays(dayAt(at), -whole(30, 400)), hang_muc: pick(items)}
    if (chance(0.2)) enter({log: 'services', vehicle, fields: before})
    if (chance(0.3)) enterForNothing({log: pick(logs), vehicle, fields})
    if (chance(0.1)) driveForNothing(vehicle)
    if (chance(0.3)) both({at: at + 150, does: 'refuel as shown', vehicle})
    touchReminders(vehicle)
    at += 600
  }
  const end = Math.max(...withSlips.map(step => step.at)) + DAY
  return {truth: inTime(truth), withSlips: inTime(withSlips), end, driven}

  function both(step: Step) {
    truth.push(step)
    withSlips.push(step)
  }

  /** Moves the odometer on, by ways that no log would doubt, or replaces it once. */
  function drive(vehicle: number, mostRecorded: number) {
    const known = shown[vehicle] ?? 0
    if (chance(0.05) && known > 9000) {
      shown[vehicle] = 100
      return
    }
    const way = whole(20, 39) * 10
    const recorded = whole(1, mostRecorded / 10) * 10 + 5
    if (chance(0.3)) both({at: at - 3600, does: 'drive', entry: ++entries, vehicle, km: recorded})
    shown[vehicle] = known + way
    driven[vehicle] = (driven[vehicle] ?? 0) + way
  }

  function enter(as: Entry) {
    const entry = ++entries
    const right: Step = {at, does: 'add', entry, as}
    truth.push(right)
    if (chance(0.6)) return withSlips.push(right)
    const corrected = later()
    const wrong = mistaken(as)
    if (chance(0.5)) withSlips.push({at, does: 'add', entry, as: wrong})
    else
      withSlips.push(right, {at: whole(at + 1, corrected - 1), does: 'correct', entry, as: wrong})
    return withSlips.push({at: corrected, does: 'correct', entry, as})
  }

  function enterForNothing(right: Entry) {
    const entry = ++entries
    const as = mistaken({...right, fields: {...right.fields, odometer: wrongOdometer(45_000)}})
    withSlips.push({at: at + 60, does: 'add', entry, as})
    withSlips.push({at: later() + 60, does: 'delete', entry, as})
  }

  function driveForNothing(vehicle: number) {
    const entry = ++entries
    withSlips.push({at: at + 120, does: 'drive', entry, vehicle, km: whole(5, 300)})
    withSlips.push({at: later() + 120, does: 'forget drive', entry})
  }

  function touchReminders(vehicle: number) {
    const item = pick(['Thay nhớt', 'Đảo lốp'])
    if (chance(0.1)) both({at: at + 180, does: 'done', vehicle, item})
    else if (chance(0.2)) {
      const odometer = (shown[vehicle] ?? 0) + 1
      withSlips.push({at: at + 180, does: 'done', vehicle, item, odometer})
      withSlips.push({at: at + 200, does: 'take done back', vehicle, item})
    }
    if (chance(0.2)) both({at: at + 240, does: 'note', vehicle})
    if (chance(0.1)) both({at: at + 300, does: 'create usual reminders', vehicle})
    if (chance(0.1)) both({at: at + 360, does: 'confirm', vehicle})
  }

  function mistaken({log, vehicle, fields}: Entry): Entry {
    const wrong = {...fields}
    if (chance(0.6)) wrong.odometer = wrongOdometer(fields.odometer)
    else if (log !== 'odometer' && chance(0.5)) delete wrong.odometer
    if (chance(0.4)) wrong.ngay = addDays(fields.ngay, -whole(1, 200))
    if (chance(0.4)) wrong.hang_muc = pick(items)
    const isElsewhere = log === 'services' && chance(0.4)
    return {log, vehicle: isElsewhere ? 1 - vehicle : vehicle, fields: wrong}
  }

  /** Ends in 1, all others in 0 or 5: what is shown already wouldn't be stored. */
  function wrongOdometer(km = 45_000) {
    const slip = pick([km * 10, km / 10, km + 1000, Math.max(0, km - 900), km + 90])
    return Math.floor(slip / 10) * 10 + 1
  }

  function later() {
    return at + whole(60, 40 * DAY)
  }
}

const dayAt = (seconds: number) => addDays(START, Math.floor(seconds / DAY))

const inTime = (steps: Step[]) => steps.sort((one, other) => one.at - other.at)

/** A step for somebody who looks for the one that went wrong. */
export const told = ({at, does, ...step}: Step) =>
  `day ${(at / DAY).toFixed(3)}: ${does} ${JSON.stringify(step)}`
