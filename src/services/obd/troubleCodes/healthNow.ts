import {useMemo} from 'react'
import {type HealthOrgan, type Pillar, useVehicleHealth, type VehicleHealth} from '@/api/health'
import type {DashboardData, HomeSuggestion} from '@/api/home'
import {useVehicleListMeta, type VehicleScore} from '@/api/vehicles'
import {hasCodeOf, isUntested, judgeCar} from '@/data/carVerdict'
import {
  bandOf,
  conditionShare,
  confidenceOf,
  healthTotal,
  UNKNOWN_SHARE,
} from '@/data/conditionScore'
import {sentences} from '@/data/sentences'
import {type Translate, useLang, useT} from '@/i18n'
import {scoreBand} from '@/services/healthScore'
import {useObdSessionStore} from '@/stores/obdSession'
import {type Condition, useHasConnected, useLastWord} from './carCondition'
import {
  type Fault,
  faultsOf,
  faultTitle,
  isFaulty,
  isOfCar,
  listed,
  organOf,
  remedyOf,
  stopsCar,
  useFaults,
  type Words,
} from './faults'

/** The vehicle check with the faults that stand, which come first, and with the car's last word. */
export function healthNow<Health extends VehicleHealth | null | undefined>(
  health: Health,
  car: Condition | null,
  words: Words,
  faults: readonly Fault[] = faultsOf(health?.organs ?? [], car, words),
): Health | VehicleHealth {
  if (!faults.length && !(health && car)) return health
  const told = faults.map(({organ}) => organ)
  const isTold = ({key}: HealthOrgan) => told.some(organ => organ.key === key)
  const known = (health?.organs ?? []).filter(
    organ => !(isOfCar(organ) && isFaulty(organ)) && !(car && hasCodeOf(organ.key, car.codes)),
  )
  // A doubtful reading is of a part that is told of already.
  const isDoubtful = !faults.length && car?.isDoubtful
  const codes = car ? [organOf(judgeCar({...car, findings: [], isDoubtful}), car, words)] : []
  const others = [...codes, ...known.filter(({key}) => !car || key !== 'engine')]
  const organs = [...told, ...others.filter(organ => !isTold(organ))]
  const score = health?.score
  return {
    ...health,
    score: score && car ? scoreNow(score, car, faults) : score,
    organs,
    warn_count: organs.filter(isFaulty).length,
  }
}

export function useHealthNow<Health extends VehicleHealth | null | undefined>(
  vehicleId: number,
  health: Health,
) {
  const {dataUpdatedAt} = useVehicleHealth(vehicleId)
  const car = useLastWord(vehicleId, dataUpdatedAt)
  const {faults} = useFaults(vehicleId)
  const hasConnected = useHasConnected(vehicleId)
  const lang = useLang()
  const t = useT()
  return useMemo(() => {
    const now = healthNow(health, car, {lang, t}, faults)
    return hasConnected ? withoutAdapterAdvice(now) : now
  }, [health, car, faults, hasConnected, lang, t])
}

function withoutAdapterAdvice<Health extends VehicleHealth | null | undefined>(health: Health) {
  const score = health?.score
  if (!score?.missing_data) return health
  const missing_data = score.missing_data.filter(({key}) => key !== 'b')
  return {...health, score: {...score, missing_data}}
}

/**
 * A vehicle's score in the list of all, which came at that time, with its car's last word. What the score is made
 * of is asked for only where the car has said something since; until it has come, no score is known.
 */
export function useListedScore(
  vehicleId: number,
  listed: VehicleScore | undefined,
  answeredAt: number,
): VehicleScore | undefined {
  const car = useLastWord(vehicleId, answeredAt)
  const {data: health} = useVehicleHealth(car && vehicleId)
  const lang = useLang()
  const t = useT()
  if (!car) return listed
  const {total, critical} = healthNow(health, car, {lang, t})?.score ?? {}
  const highRisk = {key: 'critical', label: t('health.high_risk')}
  return {total, band: critical ? highRisk : bandOf(total ?? 0)}
}

/** Whether the linked car mustn't be driven on, also by what was found before and isn't over. */
export const useMustStop = (): boolean =>
  useFaults(useObdSessionStore(({vehicleId}) => vehicleId) ?? 0).faults.some(stopsCar)

/** Whether something of a vehicle is due or broken; a linked car speaks for itself. */
export function useNeedsOwner(): (vehicleId: number) => boolean {
  const scores = useVehicleListMeta()?.scores
  const linkedId = useObdSessionStore(({vehicleId}) => vehicleId)
  const mustStop = useMustStop()
  return id => (mustStop && id === linkedId) || !!scores?.[id]?.needs_owner
}

type Score = NonNullable<VehicleHealth['score']>

const STATUS = {urgent: 'critical', warn: 'warn'} as const

function scoreNow(score: Score, car: Condition, faults: readonly Fault[]): Score {
  const {a, b, c, d} = score.pillars ?? {}
  if (!a || !b || !c || !d) return score
  const {status, by} = judgeCar(car)
  const worst = faults.some(stopsCar) ? 'urgent' : faults.length ? 'warn' : undefined
  const judged = {
    // A reading that is no fault yet costs no points.
    status: worst ? STATUS[worst] : by === 'reading' ? 'ok' : status,
    isUnread: !car.hasToldCodes,
    isUntested: isUntested(car.tests),
  } as const
  const codes = listed(car).map(({severity = 'warn'}) => severity)
  const findings = faults.filter(({told}) => !told || told.finding).length
  const share = conditionShare({...judged, codes, findings})
  const condition: Pillar = {
    ...b,
    score: Math.round((share ?? UNKNOWN_SHARE) * b.max),
    worst: worst ?? (judged.status === 'na' ? null : 'ok'),
  }
  const pillars = [a, condition, c, d]
  const confidence = confidenceOf(pillars.filter(pillar => pillar.worst === null).length)
  if (!confidence) return {missing_data: score.missing_data}
  const total = healthTotal(
    pillars.map(pillar => pillar.score),
    judged,
  )
  return {
    ...score,
    total,
    pillars: {a, b: condition, c, d},
    band: {label: scoreBand(total)},
    confidence,
  }
}

/** Home's suggestions with the faults that stand, which come first, as on the server. */
export function suggestionsNow(
  known: readonly HomeSuggestion[],
  car: Condition | null,
  /** Undefined where an older answer doesn't say which warnings are of earlier drives. */
  organs: readonly HealthOrgan[] | undefined,
  words: Words,
  faults: readonly Fault[] = faultsOf(organs ?? [], car, words),
): readonly HomeSuggestion[] {
  const stopping = faults.filter(stopsCar)
  const milder = faults.filter(fault => !stopsCar(fault))
  // Nothing may say that all is well.
  const isWell = !faults.length && (!car || judgeCar(car).status === 'ok')
  const others = known.filter(({covers, severity}) =>
    covers === 'obd' ? !organs : isWell || severity !== 'good',
  )
  return [
    ...(stopping.length ? [suggestionOf(stopping, words)] : []),
    ...milder.map(fault => suggestionOf([fault], words)),
    ...others,
  ]
}

/** All that stops a car stands together, so that none of it is overlooked. */
export const suggestionOf = (faults: readonly Fault[], {t}: Words): HomeSuggestion => ({
  key: faults[0]?.organ.key,
  covers: 'obd',
  severity: faults[0]?.organ.status,
  icon: 'triangle-exclamation',
  title: faults.map(fault => faultTitle(fault, t)).join('\n'),
  why: sentences(...faults.map(({organ}) => whyOf(organ, t))),
})

/** What is behind the brief title of a fault. */
export function whyOf(organ: HealthOrgan, t: Translate): string {
  const {key, status, label, verdict, detail, note, was_cleared} = organ
  if (key !== 'engine') return remedyOf(organ)
  return sentences(
    status === 'urgent' ? `${label}: ${detail}` : verdict,
    was_cleared ? t('obd.summary_advice_repaired') : undefined,
    note || undefined,
  )
}

export function useSuggestionsNow(
  vehicleId: number,
  home: DashboardData | undefined,
  answeredAt: number,
): readonly HomeSuggestion[] {
  const known = Array.isArray(home?.suggestions) ? home.suggestions : []
  const car = useLastWord(vehicleId, answeredAt)
  const {faults, answeredAt: latest} = useFaults(vehicleId, {asks: false})
  const words = {lang: useLang(), t: useT()}
  // The server names them all too, in words of its own.
  if (!car && latest <= answeredAt) return known
  return suggestionsNow(known, car, home?.organs, words, faults)
}
