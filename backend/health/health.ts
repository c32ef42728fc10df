import {dayIn} from '../days'
import type {Language} from '../http/language'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {factsOf, scored} from './facts'
import {bandNames, healthScore, missingNames, pillarNames, type Score} from './score'

/** Judges a vehicle by its records and keeps the day's last total. */
export function examine(store: Store, vehicle: VehicleRow, now: Date) {
  const facts = factsOf(store, vehicle, now)
  const score = healthScore(scored(facts))
  if (score) {
    store.run(
      `insert into health_totals (vehicle_id, date, total) values (?, ?, ?)
       on conflict do update set total = excluded.total`,
      vehicle.id,
      dayIn(timezoneOf(vehicle), now),
      score.total,
    )
  }
  return {facts, score}
}

/** The score in words, as the vehicle check shows it. */
export function scoreRecord(score: Score, language: Language) {
  const {total, pillars, band, critical, confidence, missing} = score
  const named = (key: keyof typeof pillars) => ({
    label: pillarNames[key][language],
    ...pillars[key],
  })
  return {
    total,
    pillars: {a: named('a'), b: named('b'), c: named('c'), d: named('d')},
    band: {key: band, label: bandNames[band][language]},
    critical,
    confidence,
    missing_data: missing.map(key => ({key, label: missingNames[key][language]})),
  }
}
