import {dateOf, roundsSince, sameDateAfter} from '../days'
import {type DueItem, itemKeys} from '../maintenance/items'
import type {Values} from '../store/store'
import type {Schedule} from './evaluate'

type Garage = {
  /** The work that comes round again for the vehicle. */
  work: DueItem[]
  /** The day of its purchase, where that is known. */
  since: string | null
  hasLegal: boolean
  tracked: string[]
}

/**
 * The reminders that nearly everyone with such a vehicle wants. When the work was last done is only
 * guessed, as if it had always been done on time, so they wait to be confirmed.
 */
export function usualReminders({work, since, hasLegal, tracked}: Garage, today: string) {
  const known = new Set(tracked.flatMap(itemKeys))
  return work
    .filter(({key}) => !known.has(key))
    .filter(({loai}) => loai === 'bao_duong' || hasLegal)
    .map(({name, loai, interval_km, interval_thang}) => ({
      name,
      values: {
        loai,
        cho_xac_nhan: true,
        // Nobody typed its due date, so that services logged before count too.
        known_service: 0,
        ...(loai === 'bao_duong'
          ? guessedCycle({interval_km, interval_thang}, since, today)
          : yearly(since, today)),
      },
    }))
}

type Cycle = Pick<Schedule, 'interval_km' | 'interval_thang'>

function guessedCycle(cycle: Cycle, since: string | null, today: string): Values {
  const last_done_date = since && lastRound(since, cycle.interval_thang ?? 12, today)
  return {che_do: 'chu_ky', ...cycle, is_odo_guessed: true, last_done_date}
}

const yearly = (since: string | null, today: string): Values => ({
  che_do: 'ngay_co_dinh',
  due_date: nextAnniversary(since ?? today, today),
  due_month_day: dateOf(since ?? today),
})

/** The day itself while it lies ahead. */
const nextAnniversary = (since: string, today: string) =>
  since > today ? since : sameDateAfter(since, 12 * (roundsSince(since, 12, today) + 1))

/** The day on which the last round of so many months began, when the first one began on that day. */
const lastRound = (since: string, months: number, today: string) =>
  sameDateAfter(since, months * roundsSince(since, months, today))
