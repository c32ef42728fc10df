import {drivenOn} from '@/data/drives'
import {sum} from '@/data/figures'
import {accountMarket, accountOf} from '../accounts/account'
import {dayIn, sameDateAfter} from '../days'
import type {Store} from '../store/store'
import {tripsOf} from '../trips/queries'
import {enteredByHand} from '../vehicles/queries'

/** What an account has done so far, with all of its vehicles. */
export type Deeds = {
  /** The most months in a row with a record. */
  months: number
  gpsKm: number
  gpsTrips: number
  obdTrips: number
  /** Days on which an adapter was connected. */
  obdDays: number
  /** Trouble codes that were resolved. */
  codes: number
  /** The best health score that a vehicle ever had. */
  health: number
}

const mine = 'vehicle_id in (select id from vehicles where account_id = ?)'

export function deedsOf(store: Store, account: number): Deeds {
  const count = (query: string) => store.one<{n: number | null}>(query, account)?.n ?? 0
  const months = store.all<{month: string}>(
    `select distinct substr(ngay, 1, 7) as month from (${enteredByHand}) where ${mine} order by month`,
    account,
  )
  const {timezone} = accountMarket(accountOf(store, account))
  const connected = store.all<{connected_at: string}>(
    `select connected_at from obd_sessions where ${mine}`,
    account,
  )
  const driven = store
    .all<{id: number}>('select id from vehicles where account_id = ?', account)
    .map(({id}) => drivenOn(tripsOf(store, id)))
  return {
    months: longestRun(months.map(({month}) => month)),
    gpsKm: sum(driven.map(({km}) => km)),
    gpsTrips: sum(driven.map(({drives}) => drives)),
    obdTrips: count(`select count(*) as n from obd_sessions where purpose = 'trip' and ${mine}`),
    obdDays: new Set(connected.map(({connected_at}) => dayIn(timezone, connected_at))).size,
    codes: count(
      `select count(*) as n from trouble_codes where resolved_at is not null and ${mine}`,
    ),
    health: count(`select max(total) as n from health_totals where ${mine}`),
  }
}

/** How many months without a gap, of sorted ones like "2026-03". */
function longestRun(months: string[]): number {
  let longest = 0
  let run = 0
  months.forEach((month, index) => {
    const before = sameDateAfter(`${month}-01`, -1).slice(0, 7)
    run = months[index - 1] === before ? run + 1 : 1
    longest = Math.max(longest, run)
  })
  return longest
}
