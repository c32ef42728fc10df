import {DAY_MS} from '@/data/durations'
import {CONSUMPTION_DECIMALS, round, roundOrNull, sum} from '../figures'
import {faultsOn} from '../health/findings'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {modelOf} from '../vehicles/vehicle'
import {ledgerOf} from './ledger'
import {change} from './period'
import {yearSpan} from './year'

/** From fewer vehicles one could guess how a single owner drives. */
const FEWEST_VEHICLES = 5
const WINDOW_DAYS = 90

/** Compares a vehicle with others of its model and country; empty where there are too few. */
export function besideOthers(
  store: Store,
  vehicle: VehicleRow,
  mine: number | null,
  year: number,
  now: Date,
) {
  const model = modelOf(vehicle)
  if (!model) return {}
  const others = store
    .all<VehicleRow>(
      'select * from vehicles where country_code = ? and account_id <> ?',
      vehicle.country_code,
      vehicle.account_id,
    )
    .filter(other => modelOf(other) === model)
  if (others.length < FEWEST_VEHICLES) return {}

  const since = new Date(now.getTime() - WINDOW_DAYS * DAY_MS).toISOString()
  const mineHadIssue = hadIssue(store, vehicle.id, since)
  const theirs = others.flatMap(({id}) => hadIssue(store, id, since) ?? [])
  const used = others.flatMap(other => ledgerOf(store, other, now).over(yearSpan(year)).l100 ?? [])
  const average = round(sum(used) / used.length, CONSUMPTION_DECIMALS)
  return {
    ...(mineHadIssue !== null &&
      theirs.length >= FEWEST_VEHICLES && {
        issue_rate: {
          window_days: WINDOW_DAYS,
          own_has_issue: mineHadIssue,
          peer_rate_pct: round((theirs.filter(Boolean).length / theirs.length) * 100, 1),
        },
      }),
    ...(mine !== null &&
      used.length >= FEWEST_VEHICLES && {
        benchmark: {
          model: `${model.brand} ${model.name}`,
          sample: used.length,
          mine,
          avg: average,
          diff_pct: change(mine, average),
        },
      }),
  }
}

/** Compares the measured consumption with the maker's figure. */
export const besideOfficial = (real: number | null, official: number | null) =>
  real !== null && official
    ? {
        consumption_vs_official: {
          real,
          official: roundOrNull(official, CONSUMPTION_DECIMALS),
          diff_pct: change(real, official),
        },
      }
    : {}

/**
 * A trouble code that was there since then, or a drive on which something was found; null for a vehicle
 * that no adapter has read since.
 */
function hadIssue(store: Store, vehicle: number, since: string): boolean | null {
  const codes = store.all(
    `select 1 from trouble_codes where vehicle_id = ? and coalesce(resolved_at, '9') >= ?`,
    vehicle,
    since,
  )
  const drives = store.all<{suspect: string | null}>(
    `select case when json_array_length(summary, '$.findings') > 0 then summary end as suspect
       from obd_sessions where vehicle_id = ? and connected_at >= ?`,
    vehicle,
    since,
  )
  if (!codes.length && !drives.length) return null
  const hadFault = ({suspect}: (typeof drives)[number]) =>
    suspect !== null && faultsOn(JSON.parse(suspect)).length > 0
  return codes.length > 0 || drives.some(hadFault)
}
