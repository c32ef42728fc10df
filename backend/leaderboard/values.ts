import {addDays, dayIn} from '../days'
import {ratio, round, sum} from '../figures'
import {lineOf} from '../odometer/log'
import type {Store} from '../store/store'
import {enteredByHand} from '../vehicles/queries'
import type {Category, Measure} from './categories'

const ACTIVE_DAYS = 90

/** Everybody who has logged or driven lately. */
export function activeAccounts(store: Store, today: string): Set<number> {
  const active = store.all<{account_id: number}>(
    `select distinct account_id from (${enteredByHand} union all
       select vehicle_id, started_at from gps_trips union all
       select vehicle_id, connected_at from obd_sessions
     ) join vehicles on vehicles.id = vehicle_id where ngay >= ?`,
    addDays(today, -ACTIVE_DAYS),
  )
  return new Set(active.map(({account_id}) => account_id))
}

type Span = {from: string; today: string; timezone: string}

/** What an account has to show in a category: whole days, kilometres or points. */
export function scoreOf(
  store: Store,
  account: number,
  {tab, period}: Category,
  timezone: string,
  now: Date,
): number {
  const today = dayIn(timezone, now)
  const from = period === 'month' ? `${today.slice(0, 7)}-01` : '1970-01-01'
  return round(measures[tab](store, account, {from, today, timezone}))
}

const measures: Record<Measure, (store: Store, account: number, span: Span) => number> = {
  days: (store, account, {from, today}) =>
    store.one<{days: number}>(
      `select count(distinct ngay) as days from (${enteredByHand})
       join vehicles on vehicles.id = vehicle_id
       where account_id = ? and ngay between ? and ?`,
      account,
      from,
      today,
    )?.days ?? 0,

  km: (store, account, {from, today}) =>
    sum(
      store
        .all<{id: number}>('select id from vehicles where account_id = ?', account)
        .map(({id}) => lineOf(store, id).between(addDays(from, -1), today) ?? 0),
    ),

  score(store, account, {from, timezone}) {
    const drives = store
      .all<{connected_at: string; score: number}>(
        `select connected_at, json_extract(summary, '$.driving_score') as score from obd_sessions
         join vehicles on vehicles.id = vehicle_id
         where account_id = ? and purpose = 'trip' and score between 0 and 100`,
        account,
      )
      .filter(({connected_at}) => dayIn(timezone, connected_at) >= from)
    return ratio(sum(drives.map(({score}) => score)), drives.length) ?? 0
  },
}
