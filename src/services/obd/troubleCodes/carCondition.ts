import {useMemo} from 'react'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {type CarCondition, type CarVerdict, conditionOfDrive, judgeCar} from '@/data/carVerdict'
import type {Finding} from '@/data/findings'
import {sentences} from '@/data/sentences'
import type {DtcInfo} from '@/data/troubleCodes/records'
import type {Lang, TextKey, Translate} from '@/i18n'
import {type ObdSessionState, useObdSessionStore} from '@/stores/obdSession'
import type {ReadinessStatus} from '../elm327'
import {hasToldAll, type SessionCodes, useLiveValues} from '../session/liveValues'
import {actionOf, type DtcLookup, diagnosticRuleText, loadDtcLookup, useDtcLookup} from '.'

export type Condition = CarCondition<Finding>
export type Verdict = CarVerdict<Finding>

/** What a car means by a code; makers have some of their own. Until the tables have loaded, nobody can say how bad one is. */
export const infoIn =
  (lookup: DtcLookup | null) =>
  (code: string, make: string | null = null): DtcInfo =>
    lookup?.lookupDtcOfflineForMake(code, make) ?? {code, known: false}

/** A car that has told everything, and has nothing. */
export const SOUND: Condition = {
  codes: [],
  permanent: [],
  hasToldCodes: true,
  isLampOn: null,
  tests: null,
  findings: [],
}

/** What the lamp and the car's own tests say of it. */
export function conditionOfReadiness(
  status: ReadinessStatus | null | undefined,
): Pick<Condition, 'isLampOn' | 'tests'> {
  const tests = status?.monitors.filter(({supported}) => supported)
  return {
    isLampOn: status?.milOn ?? null,
    tests: tests ? {all: tests.length, done: tests.filter(({ready}) => ready).length} : null,
  }
}

type Live = {codes: SessionCodes; findings: readonly Finding[] | null}

/** As far as the car on the adapter has told by now. */
export function conditionOfLinked({codes, findings}: Live, lookup: DtcLookup | null): Condition {
  const {make, confirmed, pending, permanent, readiness} = codes
  const infoOf = infoIn(lookup)
  return {
    codes: [...confirmed, ...pending].map(({code}) => infoOf(code, make)),
    permanent: permanent.map(({code}) => infoOf(code, make)),
    hasToldCodes: hasToldAll(codes),
    ...conditionOfReadiness(readiness),
    findings: findings ?? [],
  }
}

export function useLinkedCondition(): Condition {
  const codes = useLiveValues(state => state.codes)
  const {confirmed, pending, permanent} = codes
  const lookup = useDtcLookup([confirmed, pending, permanent].some(({length}) => length > 0))
  const findings = useLiveValues(state => state.findings)
  return useMemo(() => conditionOfLinked({codes, findings}, lookup), [codes, findings, lookup])
}

type Link = Pick<ObdSessionState, 'connected' | 'reconnecting' | 'vehicleId'>

/** Also while a lost link may come back: the server doesn't know the drive yet. */
const isLinkedTo = (vehicleId: number) => (link: Link) =>
  (link.connected || link.reconnecting) && (link.vehicleId ?? 0) === vehicleId

const ifTold = (car: Condition): Condition | null => (judgeCar(car).by === 'unread' ? null : car)

/** A vehicle's car while it is on the adapter; null until it has told how it is. */
export function useCarNow(vehicleId: number): Condition | null {
  const car = useLinkedCondition()
  const isOfVehicle = useLiveValues(({codes}) => codes.vehicleId === vehicleId)
  const isLinked = useObdSessionStore(isLinkedTo(vehicleId))
  return isLinked && isOfVehicle ? ifTold(car) : null
}

/** How it stands with the linked car now, for callers that aren't a screen. */
export async function carNow(vehicleId: number): Promise<Condition | null> {
  const live = useLiveValues.getState()
  const isLinked = isLinkedTo(vehicleId)(useObdSessionStore.getState())
  if (!isLinked || live.codes.vehicleId !== vehicleId) return null
  return ifTold(conditionOfLinked(live, await loadDtcLookup().catch(() => null)))
}

/** By what is kept of a drive, and what the rules find in that. */
export const judgeDrive = (
  summary: ObdSessionSummary,
  findings: readonly Finding[],
  lookup: DtcLookup | null,
): Verdict => judgeCar({...conditionOfDrive(summary, infoIn(lookup)), findings})

const ADVICE: Readonly<Record<Exclude<Verdict['by'], 'trouble'>, TextKey>> = {
  lamp: 'obd.summary_advice_lamp',
  permanent: 'obd.summary_advice_permanent',
  unread: 'obd.dtc_unread',
  untested: 'obd.summary_advice_untested',
  health: 'obd.summary_advice_ok',
}

/** What to do: about the worst trouble, where there is any. */
export function adviceOf({by, finding, code}: Verdict, lang: Lang, t: Translate): string {
  if (finding) return diagnosticRuleText(finding, 'action', t)
  if (by !== 'trouble') return t(ADVICE[by])
  const may = code?.can_drive && t(`dtc.can_drive_${code.can_drive}`)
  return sentences(may || t('obd.summary_advice_dtc_only'), actionOf(code ?? {}, lang, t))
}
