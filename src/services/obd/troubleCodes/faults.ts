import {useMemo} from 'react'
import {type HealthOrgan, loadedHealth, useVehicleHealth, type VehicleHealth} from '@/api/health'
import {useDashboard} from '@/api/home'
import {type CarStatus, codesBehind, judgeCar, weightOf, worstFirst} from '@/data/carVerdict'
import {partOfRule} from '@/data/findings'
import {sentence, sentences, together} from '@/data/sentences'
import {type Lang, type Translate, useLang, useT} from '@/i18n'
import {getActiveRules} from '../session/warnings/diagnosticRules'
import {
  adviceOf,
  type Condition,
  findingTitle,
  SOUND,
  useLastWord,
  type Verdict,
  wordOf,
} from './carCondition'
import {codeWithTitle} from './display'

/*
 * What the server says of a car rests on drives that it has been told of; the car may have spoken since. Here both
 * become the one list of what is wrong with it, from which every screen tells what it has room for.
 */

/** A part of a car with a fault that stands: the worst of that part. */
export type Fault = {
  /** In the words of the health check. */
  organ: HealthOrgan
  /** Nothing says that it still shows. */
  isPast: boolean
  /** By the car's own word; absent where only the server knows of it. */
  told?: Verdict
}

export type Words = {lang: Lang; t: Translate}

const PARTS = ['engine', 'battery', 'cooling', 'oil_temperature', 'idle']

/** A part of which the car itself tells, or what a rule of the server's has found; upkeep isn't. */
export const isOfCar = ({key}: HealthOrgan): boolean =>
  PARTS.includes(key) || getActiveRules().some(({id}) => id === key)

export const isFaulty = ({status}: HealthOrgan): boolean => status === 'urgent' || status === 'warn'

/** With such a fault the car mustn't be driven on. */
export const stopsCar = ({organ}: Fault): boolean => organ.status === 'urgent'

/** The same among the parts of a health check. */
export const stoppingOrgans = (health: VehicleHealth | null | undefined): readonly HealthOrgan[] =>
  (health?.organs ?? []).filter(organ => organ.status === 'urgent' && isOfCar(organ))

/** Only the part itself can show that a fault of it is over. */
const isOver = ({key}: HealthOrgan, car: Condition | null): boolean =>
  key === 'engine' ? !!car?.hasToldCodes : key === 'battery' && !!car?.hasCharged

/** All faults that stand, one a part: first what stops the car, then what shows now. */
export function faultsOf(
  known: readonly HealthOrgan[],
  car: Condition | null,
  words: Words,
): Fault[] {
  const before = known
    .filter(organ => isOfCar(organ) && isFaulty(organ) && !isOver(organ, car))
    .map(organ => ({organ, isPast: true}))
  const faults: Fault[] = [...before, ...(car ? toldBy(car, words) : [])]
  faults.sort((one, other) => rankOf(other) - rankOf(one))
  const parts = faults.map(({organ}) => organ.key)
  return faults.filter(({organ}, place) => parts.indexOf(organ.key) === place)
}

/** What a car tells of itself; several of its findings may be of one part. */
export function toldBy(car: Condition, words: Words): Fault[] {
  const ofFindings = car.findings.map(finding => judgeCar({...SOUND, findings: [finding]}))
  return [judgeCar({...car, findings: []}), ...ofFindings]
    .map(told => ({organ: organOf(told, car, words), isPast: !!told.finding?.isPast, told}))
    .filter(({organ}) => isFaulty(organ))
}

/** The lamp alone says less than the codes that are known from earlier. */
function rankOf({organ, isPast, told}: Fault): number {
  const urgency = organ.status === 'urgent' ? 2000 : 0
  if (told?.by !== 'trouble') return urgency
  return urgency + (isPast ? 0 : 1000) + weightOf(told)
}

const URGENCY = {critical: 'urgent', warn: 'warn', ok: 'ok', na: 'na'} as const

/** As the health check tells it: what a rule has found, else how it stands with the codes. */
export function organOf(told: Verdict, car: Condition, {lang, t}: Words): HealthOrgan {
  const {status, finding} = told
  const advice = adviceOf(told, lang, t)
  return {
    key: finding ? (partOfRule(finding.ruleId) ?? finding.ruleId) : 'engine',
    label: finding ? findingTitle(finding, t) : t('obd.report_dtc'),
    status: URGENCY[status],
    verdict: wordOf(told, t),
    detail: finding ? '' : codesOf(told, car, lang),
    ...(status === 'na' ? {note: advice} : {action: advice}),
    ...(told.by === 'cleared' && {was_cleared: true, cta: 'AddService'}),
  }
}

/** Those that are gone with their meaning, as the advice speaks only of the repair. */
function codesOf(told: Verdict, car: Condition, lang: Lang): string {
  const gone = told.by === 'cleared' ? (car.cleared ?? []) : []
  const named = gone.map(({code}) => code)
  const others = codesBehind(told, car).filter(({code}) => !named.includes(code))
  return [
    ...gone.map(info => codeWithTitle(info, lang)),
    ...new Set(others.map(({code}) => code)),
  ].join(', ')
}

/** The codes that count, each once. */
export const listed = ({codes, permanent}: Condition) => [
  ...new Map(worstFirst(codes.length ? codes : permanent).map(info => [info.code, info])).values(),
]

type Options = {
  /** Home has loaded as much. */
  asks?: boolean
}

/** What is wrong with a vehicle, by the latest answer and by its car's last word. */
export function useFaults(vehicleId: number, {asks = true}: Options = {}) {
  useVehicleHealth(vehicleId, {enabled: asks})
  useDashboard(vehicleId, {enabled: false, homeScope: true})
  const {health, answeredAt} = loadedHealth(vehicleId)
  const car = useLastWord(vehicleId, answeredAt)
  const lang = useLang()
  const t = useT()
  const organs = health?.organs
  const faults = useMemo(() => faultsOf(organs ?? [], car, {lang, t}), [organs, car, lang, t])
  // Of a car of nobody, nothing was ever known.
  return {faults, car, organs, answeredAt, isKnown: !vehicleId || !!health}
}

/** A part and what is wrong with it. */
export const nameOf = ({label, verdict, detail}: HealthOrgan): string =>
  `${label}: ${detail ? together(verdict, detail) : verdict}`

/** What to do about a part. */
export const remedyOf = ({action, note}: HealthOrgan): string =>
  sentences(action || undefined, note || undefined)

/** All that there is to say of one part or of several, whose names come first. */
export const tellOrgans = (...organs: readonly HealthOrgan[]): string =>
  sentence(sentences(...organs.map(nameOf), ...organs.map(organ => remedyOf(organ) || undefined)))

/** What is wrong, as briefly as can be. */
export function faultTitle({organ, told}: Fault, t: Translate): string {
  const {key, label, verdict, detail, was_cleared} = organ
  if (told?.finding) return label
  if (key !== 'engine') return `${label}: ${verdict}`
  if (was_cleared) return t('obd.summary_advice_cleared')
  if (organ.status === 'urgent') return t('dtc.can_drive_stop')
  return told?.by === 'lamp' ? t('obd.readiness_mil_on') : `${label}: ${detail}`
}

/** How it stands with a car, and what to do about that where it doesn't follow from the verdict. */
export type Told = {verdict: Verdict; advice?: string}

const STATUS = {urgent: 'critical', warn: 'warn'} as const satisfies Record<string, CarStatus>

/** The whole car in a word: by its faults or, where none stands, by the verdict on it. */
export function tellCar(faults: readonly Fault[], verdict: Verdict): Told {
  const [worst, ...others] = faults
  if (!worst) return {verdict}
  const stopping = [worst, ...others.filter(stopsCar)]
  if (worst.told && stopping.length === 1) return {verdict: worst.told}
  const status = STATUS[stopsCar(worst) ? 'urgent' : 'warn']
  const organs = stopping.map(({organ}) => organ)
  const by = organs.some(organ => organ.was_cleared) ? 'cleared' : 'trouble'
  return {verdict: {status, by}, advice: tellOrgans(...organs)}
}
