import {useMemo} from 'react'
import {type HealthOrgan, loadedHealth, useVehicleHealth} from '@/api/health'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {
  type CarCondition,
  type CarVerdict,
  conditionOfDrive,
  conditionOfRecords,
  type DriveRecord,
  hasToldCodes,
  judgeCar,
  stillForbidding,
  testsOf,
} from '@/data/carVerdict'
import {dedupeFindings, type Finding, partOfRule, withoutMilder} from '@/data/findings'
import {sentences} from '@/data/sentences'
import type {DtcInfo} from '@/data/troubleCodes/records'
import type {Lang, TextKey, Translate} from '@/i18n'
import {type ObdSessionState, type RecordedDrive, useObdSessionStore} from '@/stores/obdSession'
import type {ReadinessStatus} from '../elm327'
import {hasToldAll, type SessionCodes, useLiveValues} from '../session/liveValues'
import {evaluateSession, findingsOf} from '../session/record/evaluateSession'
import {getActiveRules} from '../session/warnings/diagnosticRules'
import {actionOf, type DtcLookup, diagnosticRuleText, loadDtcLookup, useDtcLookup} from '.'

export type Condition = CarCondition<Finding> & {
  /** It has shown that its alternator works, whatever earlier drives have found. */
  hasCharged?: boolean
  /** As far as the record of this drive will tell of its codes. */
  drive?: DriveRecord
}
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

/**
 * The codes that a repair has ended, by the server's word. That is out of date while something the car has told waits
 * for a network: it may have been without the code since.
 */
function repairedOf(vehicleId: number | null): DriveRecord['repaired'] {
  if (useObdSessionStore.getState().pendingSyncCount > 0) return undefined
  const organs = vehicleId ? loadedHealth(vehicleId).health?.organs : undefined
  return organs?.find(({key}) => key === 'engine')?.left_behind
}

function useRepaired(vehicleId: number | null): DriveRecord['repaired'] {
  useObdSessionStore(({pendingSyncCount}) => pendingSyncCount > 0)
  return repairedOf(vehicleId)
}

type Live = {codes: SessionCodes; findings: readonly Finding[] | null; hasCharged?: boolean}

/** As far as the car on the adapter has told by now. */
function conditionOfLinked(
  {codes, findings, hasCharged}: Live,
  lookup: DtcLookup | null,
  repaired = repairedOf(codes.vehicleId),
): Condition {
  const {make, confirmed, pending, permanent, gone, readiness} = codes
  const infoOf = infoIn(lookup)
  const state = conditionOfReadiness(readiness)
  const drive: DriveRecord = {
    make,
    repaired,
    has_told_codes: hasToldAll(codes),
    readiness_supported_count: state.tests?.all,
    readiness_ready_count: state.tests?.done,
    dtc_snapshot: {
      confirmed: [...confirmed, ...gone.map(({code}) => ({code, gone: true}))],
      pending,
    },
  }
  return {
    codes: [...confirmed, ...pending].map(({code}) => infoOf(code, make)),
    permanent: permanent.map(({code}) => infoOf(code, make)),
    cleared: stillForbidding([], [drive], infoOf),
    hasToldCodes: hasToldAll(codes),
    ...state,
    tests: testsOf(drive),
    findings: findings ?? [],
    hasCharged,
    drive,
  }
}

export function useLinkedCondition(): Condition {
  const codes = useLiveValues(state => state.codes)
  const {confirmed, pending, permanent, gone} = codes
  const lookup = useDtcLookup([confirmed, pending, permanent, gone].some(({length}) => length > 0))
  const findings = useLiveValues(state => state.findings)
  const hasCharged = useLiveValues(state => state.hasCharged)
  useVehicleHealth(codes.vehicleId, {enabled: false})
  const repaired = useRepaired(codes.vehicleId)
  return useMemo(
    () => conditionOfLinked({codes, findings, hasCharged}, lookup, repaired),
    [codes, findings, hasCharged, lookup, repaired],
  )
}

/** What was found before counts beside what shows now. */
function withPast(now: readonly Finding[], before: readonly Finding[]): Finding[] {
  const findings = dedupeFindings(
    now,
    before.map(finding => ({...finding, isPast: true})),
  )
  const told = withoutMilder(
    findings.map(({ruleId}) => ruleId),
    getActiveRules(),
  )
  return findings.filter(({ruleId}) => told.includes(ruleId))
}

type Drive = {seen: readonly string[]; lasting: readonly string[]}

/** Also by what the drive has shown so far, as its record will tell it, and by readings that are no fault yet. */
const withDriveSoFar = (car: Condition, {seen, lasting}: Drive): Condition => ({
  ...car,
  findings: withPast(car.findings, findingsOf(seen)),
  isDoubtful: lasting.length > 0,
})

type Link = Pick<ObdSessionState, 'connected' | 'reconnecting' | 'vehicleId'>

/** Also while a lost link may come back: the server doesn't know the drive yet. */
const isLinkedTo = (vehicleId: number) => (link: Link) =>
  (link.connected || link.reconnecting) && (link.vehicleId ?? 0) === vehicleId

const ifTold = (car: Condition): Condition | null => (judgeCar(car).by === 'unread' ? null : car)

/** It is on the adapter and hasn't told its codes yet, so that it may have any by now. */
export const isUntold = (vehicleId: number): boolean =>
  isLinkedTo(vehicleId)(useObdSessionStore.getState()) &&
  !hasToldAll(useLiveValues.getState().codes)

/** A vehicle's car while it is on the adapter; null until it has told how it is. */
export function useCarNow(vehicleId: number): Condition | null {
  const now = useLinkedCondition()
  const seen = useLiveValues(state => state.seen)
  const lasting = useLiveValues(state => state.lasting)
  const car = useMemo(() => withDriveSoFar(now, {seen, lasting}), [now, seen, lasting])
  const isOfVehicle = useLiveValues(({codes}) => codes.vehicleId === vehicleId)
  const isLinked = useObdSessionStore(isLinkedTo(vehicleId))
  return isLinked && isOfVehicle ? ifTold(car) : null
}

/** Whoever has connected a vehicle lately needn't be told to. */
export const useHasConnected = (vehicleId: number): boolean =>
  useObdSessionStore(
    link =>
      isLinkedTo(vehicleId)(link) || link.recordedDrives.some(one => one.vehicle_id === vehicleId),
  )

/** What was found on drives and no repair has ended, as far as the car hasn't shown since that it is over. */
const pastFindings = (drives: readonly RecordedDrive[], now: Condition | null): Finding[] =>
  dedupeFindings(
    ...drives.map(({summary, duration_seconds: seconds}) =>
      summary ? evaluateSession(summary, seconds) : [],
    ),
  ).filter(({ruleId}) => !(now?.hasCharged && partOfRule(ruleId) === 'battery'))

/** The newest first. */
function conditionOfDrives(drives: readonly RecordedDrive[], lookup: DtcLookup | null): Condition {
  const summaries = drives.flatMap(({summary}) => summary ?? [])
  const infoOf = infoIn(lookup)
  const codes = openIn(summaries).map(({code, make}) => infoOf(code, make))
  const findings = withPast([], pastFindings(drives, null))
  return {...conditionOfRecords(codes, summaries, infoOf), findings}
}

/** A drive that hasn't told all, such as one whose link was lost at once, closes only the codes that it saw go. */
function openIn(summaries: readonly ObdSessionSummary[]) {
  const lastWhole = summaries.findIndex(hasToldCodes)
  const told = summaries
    .slice(0, lastWhole < 0 ? summaries.length : lastWhole + 1)
    .flatMap(({make, dtc_snapshot}) =>
      (dtc_snapshot?.confirmed ?? []).map(found => ({...found, make})),
    )
  const names = told.map(({code}) => code)
  return told.filter(({code, gone}, place) => !gone && names.indexOf(code) === place)
}

/** The codes known from earlier stand until the car has told them anew. */
const withEarlierCodes = (linked: Condition, codes: Condition['codes']): Condition =>
  linked.hasToldCodes ? linked : {...linked, codes: [...linked.codes, ...codes]}

/** By the server's word. */
export const forbiddingIn = (
  known: readonly HealthOrgan[] | undefined,
  lookup: DtcLookup | null,
): DtcInfo[] =>
  (known ?? []).flatMap(organ => organ.forbidding ?? worstIn(organ).map(asForbidding(lookup)))

/** Answers about a code that no recorded drive has had yet, and those of older versions, only name it: the worst first. */
function worstIn({key, status, detail}: HealthOrgan): string[] {
  const [code] = (key === 'engine' && status === 'urgent' && detail?.match(/^[PCBU]\w{4}/)) || []
  return code ? [code] : []
}

const asForbidding =
  (lookup: DtcLookup | null) =>
  (code: string): DtcInfo => ({...infoIn(lookup)(code), known: true, can_drive: 'stop'})

/** A linked car speaks for itself, but a fault of an earlier drive counts until it has shown that it is over. */
function lastWord(
  linked: Condition | null,
  drives: readonly RecordedDrive[],
  known: readonly HealthOrgan[] | undefined,
  lookup: DtcLookup | null,
  repaired: DriveRecord['repaired'],
): Condition | null {
  const earlier = drives.length ? conditionOfDrives(drives, lookup) : null
  const car = linked && earlier ? withEarlier(linked, earlier, drives) : (linked ?? earlier)
  if (!car || !ifTold(car)) return null
  // Until it has told its codes, what the server says of them stands as it is.
  const before = car.hasToldCodes ? forbiddingIn(known, lookup) : []
  const recorded = drives.flatMap(({summary}) => (summary ? {...summary, repaired} : []))
  const told = linked?.drive ? [linked.drive, ...recorded] : recorded
  return {...car, cleared: stillForbidding(before, told, infoIn(lookup))}
}

const withEarlier = (
  linked: Condition,
  before: Condition,
  drives: readonly RecordedDrive[],
): Condition => ({
  ...withEarlierCodes(linked, before.codes),
  findings: withPast(linked.findings, pastFindings(drives, linked)),
})

/** Its drives that an answer of the server, which came at that time, can't know. */
const unknownAt =
  (vehicleId: number, answeredAt: number) =>
  ({vehicle_id, toldAt}: RecordedDrive): boolean =>
    vehicle_id === vehicleId && (toldAt === null || toldAt > answeredAt)

/** What a vehicle's car has said last, as far as an answer of the server from `answeredAt` doesn't know it. */
export function useLastWord(vehicleId: number, answeredAt: number): Condition | null {
  const linked = useCarNow(vehicleId)
  const recorded = useObdSessionStore(state => state.recordedDrives)
  const drives = useMemo(
    () => recorded.filter(unknownAt(vehicleId, answeredAt)),
    [recorded, vehicleId, answeredAt],
  )
  const foundLast = useLiveValues(state => state.foundLast)
  const {organs} = loadedHealth(vehicleId).health ?? {}
  const isForbidden = !!linked && !!organs?.some(({status}) => status === 'urgent')
  const lookup = useDtcLookup(drives.length > 0 || isForbidden)
  const repaired = useRepaired(vehicleId)
  return useMemo(
    () =>
      lastWord(linked, drives, organs, lookup, repaired) ??
      (vehicleId ? null : afterLink(foundLast)),
    [linked, drives, organs, lookup, repaired, vehicleId, foundLast],
  )
}

/** Of a car of nobody no drive is recorded: what was found with it is all that is left once its link has ended. */
const afterLink = (found: readonly Finding[] | null): Condition | null =>
  found?.length ? {...SOUND, hasToldCodes: false, findings: withPast([], found)} : null

/** The same for callers that aren't a screen; beside the latest answer, unless they have another one. */
export async function carNow(
  vehicleId: number,
  {health, answeredAt}: ReturnType<typeof loadedHealth> = loadedHealth(vehicleId),
): Promise<Condition | null> {
  const live = useLiveValues.getState()
  const session = useObdSessionStore.getState()
  const isLinked = isLinkedTo(vehicleId)(session) && live.codes.vehicleId === vehicleId
  const drives = session.recordedDrives.filter(unknownAt(vehicleId, answeredAt))
  if (!isLinked && !drives.length) return null
  const lookup = await loadDtcLookup().catch(() => null)
  const linked = isLinked && ifTold(withDriveSoFar(conditionOfLinked(live, lookup), live))
  return lastWord(linked || null, drives, health?.organs, lookup, repairedOf(vehicleId))
}

/** By what is kept of a drive, and what the rules find in that. */
export const judgeDrive = (
  summary: ObdSessionSummary,
  findings: readonly Finding[],
  lookup: DtcLookup | null,
): Verdict => judgeCar({...conditionOfDrive(summary, infoIn(lookup)), findings})

/** In words that tell whether it is of now. */
export function findingTitle(finding: Finding, t: Translate): string {
  const title = diagnosticRuleText(finding, 'title', t)
  return finding.isPast ? `${title} · ${t('obd.finding_past')}` : title
}

/** The verdict in a word. */
export const wordOf = ({status, by}: Verdict, t: Translate): string =>
  t(by === 'reading' ? 'obd.summary_no_warnings' : `obd.sys_status_${status}`)

const ADVICE: Readonly<Record<Exclude<Verdict['by'], 'trouble'>, TextKey>> = {
  cleared: 'obd.summary_advice_cleared',
  lamp: 'obd.summary_advice_lamp',
  permanent: 'obd.summary_advice_permanent',
  unread: 'obd.dtc_unread',
  untested: 'obd.summary_advice_untested',
  reading: 'obd.summary_advice_reading',
  health: 'obd.summary_advice_ok',
}

/** What to do: about the worst trouble, where there is any. */
export function adviceOf({by, finding, code}: Verdict, lang: Lang, t: Translate): string {
  if (finding?.isPast && finding.ruleId === 'engine-overheat') return t('obd.overheated_advice')
  if (finding) return diagnosticRuleText(finding, 'action', t)
  // It may have been repaired, so that what a driver must do with such a code needn't be true any more.
  if (by === 'cleared') return sentences(t(ADVICE[by]), t('obd.summary_advice_repaired'))
  if (by !== 'trouble') return t(ADVICE[by])
  const may = code?.can_drive && t(`dtc.can_drive_${code.can_drive}`)
  return sentences(may || t('obd.summary_advice_dtc_only'), actionOf(code ?? {}, lang, t))
}
