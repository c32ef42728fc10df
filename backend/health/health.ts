import {dayIn} from '../days'
import type {Language} from '../http/language'
import type {Market} from '../markets/markets'
import type {Store} from '../store/store'
import type {VehicleRow} from '../vehicles/queries'
import {timezoneOf} from '../vehicles/vehicle'
import {type Facts, factsOf, scored} from './facts'
import {whatToAdd} from './missing'
import {type Organs, organsOf} from './organs'
import {allPillars, bandNames, healthScore, type PillarKey, pillarNames, type Score} from './score'
import {worstOfPillars} from './worst'

/** Judges a vehicle by its records and keeps the day's last total. */
export function examine(store: Store, vehicle: VehicleRow, now: Date) {
  const facts = factsOf(store, vehicle, now)
  const score = healthScore(scored(facts))
  if (score) {
    store.run(
      `insert into health_totals (vehicle_id, date, total) values (?, ?, ?)
       on conflict do update set total = excluded.total where total <> excluded.total`,
      vehicle.id,
      dayIn(timezoneOf(vehicle), now),
      score.total,
    )
  }
  return {facts, score}
}

/** The vehicle check: the score in words, what was looked at, and what would tell more. */
export function healthRecord(
  {facts, score}: ReturnType<typeof examine>,
  market: Market,
  language: Language,
) {
  const organs = organsOf(facts, market, language)
  return {
    score: {
      ...(score && scoreRecord(score, facts, organs, language)),
      // Of a new vehicle that is all there is to say.
      missing_data: (score?.unknown ?? allPillars).flatMap(key => {
        const label = whatToAdd(key, facts, market)?.[language]
        return label ? [{key, label}] : []
      }),
    },
    organs,
    warn_count: organs.filter(({status}) => status === 'urgent' || status === 'warn').length,
  }
}

function scoreRecord(score: Score, facts: Facts, organs: Organs, language: Language) {
  const {total, pillars, band, critical, confidence, unknown} = score
  const worst = worstOfPillars(facts, organs)
  const named = (key: PillarKey) => ({
    label: pillarNames[key][language],
    ...pillars[key],
    // Null tells the app that its points are only a mean.
    worst: unknown.includes(key) ? null : worst[key],
  })
  return {
    total,
    pillars: {a: named('a'), b: named('b'), c: named('c'), d: named('d')},
    band: {key: band, label: bandNames[band][language]},
    critical,
    confidence,
  }
}
