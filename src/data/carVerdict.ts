import {type DiagnosticRule, SEVERITIES} from './diagnosticRules'
import {sum} from './figures'
import type {DtcInfo, DtcWarning} from './troubleCodes/records'

/** How it stands with a car. "na": nobody can say yet, which is never good news. */
export type CarStatus = 'na' | 'ok' | 'warn' | 'critical'

/** As far as it says how bad it is. */
type Found = Pick<DiagnosticRule, 'severity' | 'can_drive'>

/** All that is known of how it stands with a car. */
export type CarCondition<Finding extends Found = Found> = {
  /** The confirmed codes, then the pending ones. */
  codes: readonly DtcInfo[]
  /** Codes that outlast a clear, until the car itself has seen that the fault is gone. */
  permanent: readonly DtcInfo[]
  /** Codes that forbade driving on and still count, though the car may no longer have them: see `stillForbidding`. */
  cleared?: readonly DtcInfo[]
  /** Until the car has told its codes, none means nothing. */
  hasToldCodes: boolean
  /** Null where the car doesn't say. */
  isLampOn: boolean | null
  /** The tests that the car makes of itself; a clear undoes them all. Null where it doesn't say. */
  tests: {all: number; done: number} | null
  findings: readonly Finding[]
  /** One of its readings needs an eye on it, though it is no fault yet. */
  isDoubtful?: boolean
}

export type CarVerdict<Finding extends Found = Found> = {
  status: CarStatus
  /** What decided it. */
  by: 'trouble' | 'cleared' | 'permanent' | 'lamp' | 'unread' | 'untested' | 'reading' | 'health'
  /** The worst trouble: either of them. */
  finding?: Finding
  code?: DtcInfo
}

/**
 * The one judgement of a car, which every screen, Kivo and the server share: its word, its colour and its advice
 * follow from this.
 */
export function judgeCar<Finding extends Found>(car: CarCondition<Finding>): CarVerdict<Finding> {
  const findings = car.findings.filter(({severity}) => severity !== 'info')
  const [worst] = [
    // The word for a code's severity is about the repair; whether one may drive on with it decides here.
    ...car.codes.map(code => ({code})),
    // As bad as a code, a finding comes behind it: the car is sure, the rules guess.
    ...findings.map(finding => ({finding})),
  ].sort((one, other) => weightOf(other) - weightOf(one))
  if (worst && weightOf(worst) >= CRITICAL) return {status: 'critical', by: 'trouble', ...worst}
  const [cleared] = car.cleared ?? []
  if (cleared) return {status: 'critical', by: 'cleared', code: cleared}
  if (worst) return {status: 'warn', by: 'trouble', ...worst}
  if (car.isLampOn) return {status: 'warn', by: 'lamp'}
  if (car.permanent.length) return {status: 'warn', by: 'permanent'}
  if (!car.hasToldCodes) return {status: 'na', by: 'unread'}
  if (isUntested(car.tests)) return {status: 'na', by: 'untested'}
  return car.isDoubtful ? {status: 'na', by: 'reading'} : {status: 'ok', by: 'health'}
}

/** The codes behind a verdict, also those that a clear has removed from the car. */
export const codesBehind = (
  {by}: CarVerdict,
  {codes, permanent, cleared = []}: Pick<CarCondition, 'codes' | 'permanent' | 'cleared'>,
): readonly DtcInfo[] =>
  by === 'cleared' ? [...cleared, ...codes] : worstFirst(codes.length ? codes : permanent)

const SYSTEMS: Partial<Record<string, DtcInfo['system']>> = {
  battery: 'electrical',
  cooling: 'cooling',
}

/** A part of the health check that was measured well isn't well with such a code. */
export const hasCodeOf = (part: string, codes: readonly DtcInfo[]): boolean =>
  codes.some(({system}) => system && system === SYSTEMS[part])

/** When to stop with such a code; undefined where whoever has judged it saw no need to say so. */
export function warningOf({
  warning,
  can_drive,
  source,
}: Omit<DtcInfo, 'code' | 'known'>): DtcWarning | undefined {
  const isJudged = can_drive && source !== 'generic'
  return warning ?? (isJudged ? undefined : 'unjudged')
}

const CRITICAL = 100
/** Worst last. What lets the car drive on must not speak for what nobody has judged. */
const DRIVING = ['yes', 'caution', 'unknown', 'stop']

/** How bad a trouble is: either of them. */
export function weightOf({finding, code}: {finding?: Found; code?: DtcInfo}): number {
  const {can_drive, severity} = finding ?? code ?? {}
  const isCritical = finding?.severity === 'critical' || can_drive === 'stop'
  const driving = DRIVING.indexOf(can_drive ?? 'unknown')
  return (isCritical ? CRITICAL : 0) + 10 * driving + SEVERITIES.indexOf(severity ?? 'info')
}

/** Misfires, fuel and parts are watched all the time, and many cars call that done at once. */
const WATCHED = 3

/** Codes as they are told: first the one that decides how it stands with the car. */
export const worstFirst = (codes: readonly DtcInfo[]): DtcInfo[] =>
  [...codes].sort((one, other) => weightOf({code: other}) - weightOf({code: one}))

/** None of the tests that take a drive has ended since the last clear. */
export const isUntested = (tests: CarCondition['tests']): boolean =>
  tests !== null && tests.all > 0 && tests.done <= (tests.all > WATCHED ? WATCHED : 0)

/**
 * The tests that take a drive have ended, where it has any. The one of the tank may take weeks, and the quick one of a
 * heater alone says nothing.
 */
const hasTested = (tests: CarCondition['tests']): boolean =>
  tests !== null && tests.done >= Math.max(tests.all - 1, WATCHED + 2)

/** `gone`: the car had it on the drive, but no longer when that ended. */
type RecordedCode = {code: string; gone?: boolean}

/** What the record of a drive tells of the car. Those of other versions of the app lack some of it. */
export type DriveRecord = {
  make?: string | null
  dtc_count?: number | null
  /** The car has told all its codes. */
  has_told_codes?: boolean | null
  mil_on?: boolean | null
  readiness_ready_count?: number | null
  readiness_supported_count?: number | null
  engine_run_seconds?: number | null
  driving_seconds?: number | null
  /** Its codes that a logged repair has ended, if the car no longer has them. */
  repaired?: readonly string[]
  /** Nobody has read the car since a repair was logged. */
  unread_since_repair?: boolean
  dtc_snapshot?: Partial<
    Record<'confirmed' | 'pending' | 'permanent', readonly RecordedCode[]>
  > | null
}

/** Earlier versions kept the state of the lamp only of a car that they had asked for its codes. */
export const hasToldCodes = ({has_told_codes, mil_on}: DriveRecord): boolean =>
  has_told_codes ?? mil_on != null

/** How many codes it had; null where none is known and there may be some. */
export const knownCodesOf = (drive: DriveRecord): number | null =>
  drive.dtc_count || (hasToldCodes(drive) ? 0 : null)

/**
 * A code that a repair has ended as far as anybody knows: until the car is read again it needs an eye, but no longer
 * the orders of a code that forbids driving.
 */
export function asRepaired({can_drive, warning, action_vi, ...info}: DtcInfo): DtcInfo {
  if (can_drive !== 'stop') return {can_drive, warning, action_vi, ...info}
  return {...info, severity: 'warn'}
}

/** What a code means, also one of the maker's own. */
type InfoOf = (code: string, make?: string | null) => DtcInfo

/** How it stood with the car on a drive, except for what the rules find. */
export function conditionOfDrive(
  drive: DriveRecord,
  infoOf: InfoOf,
): Omit<CarCondition, 'findings'> {
  const {make, dtc_count, dtc_snapshot, mil_on = null} = drive
  const listed = (kind: 'confirmed' | 'pending' | 'permanent') =>
    (dtc_snapshot?.[kind] ?? []).map(({code}) => infoOf(code, make))
  const confirmed = listed('confirmed')
  const unnamed = Math.max(0, (dtc_count ?? 0) - confirmed.length)
  return {
    codes: [...confirmed, ...Array.from({length: unnamed}, () => infoOf('')), ...listed('pending')],
    permanent: listed('permanent'),
    hasToldCodes: hasToldCodes(drive),
    isLampOn: mil_on,
    tests: testsOf(drive),
  }
}

const UNTESTED = {all: 1, done: 0}

/** A car that tells of no tests, such as an electric one, hasn't shown either that a code went for good. */
export function testsOf(drive: DriveRecord): CarCondition['tests'] {
  const {readiness_ready_count: done, readiness_supported_count: all} = drive
  const isRepaired = ({code}: RecordedCode) => drive.repaired?.includes(code)
  if (!all && recordedOn(drive).some(one => one.gone && !isRepaired(one))) return UNTESTED
  return all == null || done == null ? null : {all, done}
}

/** The same, but only of what the car still had at its end. Its confirmed codes may be closed by now. */
const atEndOf = ({dtc_snapshot, ...drive}: DriveRecord): DriveRecord => ({
  ...drive,
  dtc_count: 0,
  dtc_snapshot: {
    pending: dtc_snapshot?.pending?.filter(({gone}) => !gone),
    permanent: dtc_snapshot?.permanent,
  },
})

/**
 * A code that it still had at its end is closed by now. It was cleared, or the car has been read without it: its lamp
 * needn't be lit any more.
 */
const isOutdated = ({dtc_snapshot}: DriveRecord, open: readonly DtcInfo[]): boolean =>
  !!dtc_snapshot?.confirmed?.some(({code, gone}) => !gone && !open.some(one => one.code === code))

/** Codes that went, such as cleared ones: what the car has said of its tests before no longer holds. */
const hasLostCodes = (drive: DriveRecord): boolean => recordedOn(drive).some(({gone}) => gone)

export const recordedOn = ({dtc_snapshot}: DriveRecord): readonly RecordedCode[] => [
  ...(dtc_snapshot?.confirmed ?? []),
  ...(dtc_snapshot?.pending ?? []),
]

/** So many drives without a code, each and together that long, show that its cause is gone. */
const STAYS_AWAY = {drives: 3, each: 300, seconds: 3600}

/**
 * The codes that forbade driving on and still count. One that went may have been cleared by anybody, which repairs
 * nothing: it counts until a repair is logged, the car has ended its own tests, or it has stayed away for long. Many
 * log the repair first, and then clear what the garage has left.
 */
export function stillForbidding(
  /** Those that counted before these drives. */
  known: readonly DtcInfo[],
  /** The newest first. */
  drives: readonly DriveRecord[],
  infoOf: InfoOf,
): DtcInfo[] {
  const had = drives.flatMap((drive, place) =>
    recordedOn(drive)
      .filter(({code}) => !drive.repaired?.includes(code))
      .map(({code, gone}) => ({
        info: infoOf(code, drive.make),
        later: drives.slice(0, gone ? place + 1 : place),
      })),
  )
  const counting = [...had, ...known.map(info => ({info, later: drives}))].filter(
    ({info, later}) => info.can_drive === 'stop' && !isOver(info.code, later),
  )
  const names = counting.map(({info}) => info.code)
  return counting.map(({info}) => info).filter(({code}, place) => names.indexOf(code) === place)
}

function isOver(code: string, later: readonly DriveRecord[]): boolean {
  const told = later.filter(hasToldCodes)
  const having = (drive: DriveRecord) => recordedOn(drive).filter(one => one.code === code)
  const without = told.filter(drive => !having(drive).length)
  const seconds = without
    .map(({engine_run_seconds, driving_seconds}) =>
      Math.max(engine_run_seconds ?? 0, driving_seconds ?? 0),
    )
    .filter(one => one >= STAYS_AWAY.each)
  return (
    told.some(drive => hasTested(testsOf(drive)) && having(drive).every(({gone}) => gone)) ||
    (seconds.length >= STAYS_AWAY.drives && sum(seconds) >= STAYS_AWAY.seconds)
  )
}

/**
 * By the records of a vehicle: its open codes, the last drive on which the car has told all, and what it has
 * told in part since.
 */
export function conditionOfRecords(
  open: readonly DtcInfo[],
  /** The newest first. */
  drives: readonly (DriveRecord | null)[],
  infoOf: InfoOf,
): Omit<CarCondition, 'findings'> {
  const known = drives.filter(drive => drive !== null)
  const lastWhole = known.findIndex(hasToldCodes)
  const since = known.slice(0, lastWhole < 0 ? known.length : lastWhole + 1).map(drive => ({
    ...conditionOfDrive(atEndOf(drive), (code, make) =>
      drive.unread_since_repair ? asRepaired(infoOf(code, make)) : infoOf(code, make),
    ),
    tests: testsOf(drive),
  }))
  const outdated = known.slice(0, since.length).findIndex(drive => isOutdated(drive, open))
  const holding = outdated < 0 ? since : since.slice(0, outdated)
  // The link may have been lost right after a clear, before the car could tell anything.
  const cleared = known.slice(0, Math.max(0, lastWhole)).findIndex(hasLostCodes)
  const sinceClear = cleared < 0 ? holding : holding.slice(0, cleared + 1)
  const {tests = cleared < 0 && outdated < 0 ? null : UNTESTED} =
    sinceClear.find(({tests}) => tests) ?? {}
  return {
    cleared: stillForbidding([], known, infoOf),
    codes: [...open, ...since.flatMap(({codes}) => codes)],
    permanent: since.flatMap(({permanent}) => permanent),
    // Of a drive whose codes a later one saw go, nothing is left open.
    hasToldCodes: lastWhole >= 0 && (outdated < 0 || cleared >= 0),
    isLampOn: holding.find(({isLampOn}) => isLampOn !== null)?.isLampOn ?? null,
    tests,
  }
}
