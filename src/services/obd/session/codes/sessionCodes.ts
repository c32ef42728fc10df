import type {FoundCode} from '@/api/obdSummary'
import {MINUTE_MS} from '@/data/durations'
import {clockAt, readStopwatch} from '@/platform/clock'
import {createLogger} from '@/platform/log'
import type {CommandChannel} from '@/services/obd/adapter'
import type {
  ClearDtcResult,
  DtcCode,
  FreezeFrame,
  ReadinessStatus,
  Reading,
} from '@/services/obd/elm327'
import type {ElmLayer} from '@/services/obd/elm327/layer'
import {
  enqueueDtcReport,
  enqueueDtcResolve,
  flushPendingDtcReports,
  flushPendingDtcResolves,
  outdateHeldCodes,
  refreshPendingSyncCount,
  renewHeldCodes,
  type Whose,
} from '@/sync/obdQueues'
import {noCodes, type SessionCodes, useLiveValues} from '../liveValues'
import {syncDtcNotifications} from './dtcNotifications'

const MOST_FREEZE_FRAMES = 5
/** By then the user has corrected the vehicle if the car was taken for a wrong one. */
const SURE_AFTER_MS = 4 * MINUTE_MS

const LOGGED = {
  confirmed: 'mode 03 confirmed DTC',
  pending: 'mode 07 pending DTC (đang hình thành)',
  permanent: 'mode 0A permanent DTC',
}

const log = createLogger('dtc')

/** Codes that the record of a drive keeps although the car no longer has them. */
export type GoneCodes = {confirmed: readonly DtcCode[]; pending: readonly DtcCode[]}

type Surroundings = {
  /** 0 for a car that is none of the account's, or not yet. */
  vehicleId: number
  /** Under whom its codes are kept; null: nowhere. */
  whose: Whose | null
  /** Of the drive so far. */
  gone: GoneCodes
  channel: CommandChannel
  elm: ElmLayer
  /** Finds out whose car it is before its codes count. Resolves to whether that is certain. */
  identify(): Promise<boolean>
  /** Whether the adapter is linked, or soon again. */
  isLinked(): Promise<boolean>
  /** Reads never overlap, whoever asks for them. */
  next<Result>(step: () => Promise<Result>): Promise<Result>
  /** False once another vehicle or another account has taken its place. */
  isCurrent(): boolean
}

type Reader = (channel: CommandChannel) => Promise<Reading<DtcCode[]>>

/** The trouble codes of one session. What the car hasn't answered changes none of them. */
export function createSessionCodes({vehicleId, whose, channel, elm, ...given}: Surroundings) {
  const {gone, identify, isLinked, next, isCurrent} = given
  const freezeFrames = new Map<string, FreezeFrame>()
  const began = readStopwatch()
  let reported = new Set<string>()
  let codes: SessionCodes = {...noCodes, vehicleId}
  /** The codes that are open on the server, once all others are closed. */
  let leftOpen: string | null = null
  /** The user has told this car to forget its codes, and so knows whose it is. */
  let isKnownToUser = false

  function set(change: Partial<SessionCodes>): void {
    codes = {...codes, ...change}
    const had = [...codes.confirmed, ...codes.pending]
    codes.gone = without([...gone.confirmed, ...gone.pending], had)
    useLiveValues.setState({codes})
  }

  /** An answer that comes too late for its session is as good as lost. */
  async function ask(reader: Reader): Promise<Reading<DtcCode[]>> {
    const reading = await reader(channel)
    return isCurrent() ? reading : {ok: false, arrived: []}
  }

  const keepGone = (kind: keyof GoneCodes, list: readonly DtcCode[]) => {
    gone[kind] = [...gone[kind], ...without(list, gone[kind])]
  }

  /**
   * Replaces a list by the one read, or adds what arrived of a damaged one. Gives the codes that
   * were read.
   */
  function take(kind: keyof typeof LOGGED, reading: Reading<DtcCode[]>): readonly DtcCode[] {
    const read = reading.ok ? reading.value : reading.arrived
    if (reading.ok) set({[kind]: read})
    else if (read.length) set({[kind]: [...codes[kind], ...without(read, codes[kind])]})
    if (read.length) {
      log.info(LOGGED[kind], textsOf(read))
      useLiveValues.setState({found: {[kind]: codes[kind]}})
    }
    return read
  }

  /** Where the car doesn't say to which code its frame belongs, that is sure only of a single one. */
  async function captureFreezeFrame(isSingle: boolean): Promise<void> {
    if (freezeFrames.size >= MOST_FREEZE_FRAMES) return
    const moment = await elm.readFreezeFrame(channel)
    const code = moment?.code ?? (isSingle ? codes.confirmed[0]?.code : undefined)
    if (!moment || !code || freezeFrames.has(code) || !isCurrent()) return
    const {frame} = moment
    freezeFrames.set(code, frame)
    log.info('freeze frame captured', code)
    useLiveValues.setState({found: {freezeFrame: {code, frame}}})
  }

  function report(fresh: readonly DtcCode[]): void {
    if (!fresh.length || !whose) return
    for (const {code} of fresh) reported.add(code)
    enqueueDtcReport({...whose, codes: [...fresh]})
      .then(flushPendingDtcReports)
      .then(refreshPendingSyncCount)
      .catch(() => {})
  }

  function resolve(closed: {codes: string[]; foundSince?: string} | {left: string[]}): void {
    if (!whose) return
    enqueueDtcResolve({...whose, ...closed})
      .then(flushPendingDtcResolves)
      .then(refreshPendingSyncCount)
      .catch(() => {})
  }

  /** Closes on the server what a garage has cleared or the car itself forgotten; nobody else would. */
  function resolveForgotten(): void {
    const left = textsOf(codes.confirmed)
    if (left.join() === leftOpen) return
    leftOpen = left.join()
    // So that a code that comes back is reported again.
    reported = new Set(left)
    resolve({left})
  }

  async function readAll(): Promise<void> {
    const isCertain = await identify()
    if (!isCurrent()) return
    set({make: elm.getActiveVehicleMakeModel().make})
    const confirmed = await ask(elm.readDtcCodes)
    if (confirmed.ok) {
      set({readAt: Date.now()})
      keepGone('confirmed', without(codes.confirmed, confirmed.value))
    }
    const before = codes.confirmed
    const told = take('confirmed', confirmed)
    const fresh = told.filter(({code}) => !reported.has(code))
    const appeared = without(told, before)
    // Of one that is back, the last time says nothing.
    for (const {code} of appeared) freezeFrames.delete(code)
    if (appeared.length) await captureFreezeFrame(confirmed.ok && codes.confirmed.length === 1)
    if (!isCurrent()) return
    report(fresh)
    if (vehicleId && (confirmed.ok || isKnownToUser))
      syncDtcNotifications(vehicleId, codes.confirmed).catch(() => {})
    if (vehicleId && confirmed.ok) outdateHeldCodes(vehicleId)
    const isSure = isKnownToUser || isCertain || readStopwatch() - began >= SURE_AFTER_MS
    if (confirmed.ok && isSure) resolveForgotten()

    const pending = await ask(elm.readPendingDtcCodes)
    if (pending.ok)
      keepGone('pending', without(codes.pending, [...pending.value, ...codes.confirmed]))
    take('pending', pending)
    if (pending.ok) set({hasToldPending: true})

    if (!codes.hasToldPermanent) {
      const permanent = await ask(elm.readPermanentDtcCodes)
      take('permanent', permanent)
      if (permanent.ok) set({hasToldPermanent: true})
    }
    // Each time, as the lamp comes on with a code and the car's own tests go on while it drives.
    takeReadiness(await elm.readReadinessStatus(channel))
  }

  /** A lost answer leaves what was known, be it a lit lamp. */
  function takeReadiness(readiness: ReadinessStatus | null | undefined): void {
    if (!isCurrent() || readiness === undefined) return
    if (readiness) log.info('mode 0101 readiness', readiness.milOn, readiness.dtcCount)
    set({readiness: readiness ?? codes.readiness ?? null})
  }

  async function readReadiness(): Promise<void> {
    const readiness = await elm.readReadinessStatus(channel)
    takeReadiness(readiness)
    // A code has come since the car was last asked for them.
    if (isCurrent() && readiness && readiness.dtcCount > codes.confirmed.length) set({readAt: null})
  }

  /** One short look, so that a driver hears soon of a code with which the car mustn't be driven on. */
  async function lookForNew(): Promise<void> {
    if (codes.readAt === null) return
    const reading = await ask(elm.readDtcCodes)
    const told = reading.ok ? reading.value : reading.arrived
    if (without(told, codes.confirmed).length) await next(readAll)
  }

  /** Reads the codes after a clear. Resolves to all that the car had, whether known before or only since. */
  async function readAfterClear(
    known: readonly DtcCode[],
    isConfirmed: boolean,
  ): Promise<readonly DtcCode[]> {
    const before = [...known, ...without(codes.confirmed, known)]
    keepGone('confirmed', before)
    keepGone('pending', codes.pending)
    isKnownToUser = true
    // Unknown until the car has been read again.
    set({readAt: null})
    if (isConfirmed) {
      reported = new Set()
      leftOpen = null
      set({confirmed: [], pending: [], hasToldPending: false, readiness: undefined})
    }
    await readAll()
    const {confirmed, pending} = codes
    useLiveValues.setState({found: {confirmed, pending}})
    return before
  }

  return {
    refresh: (): Promise<void> => next(readAll),
    /** Only the lamp and the car's own tests, which are told at once. */
    readReadiness,
    lookForNew,

    async clear(): Promise<ClearDtcResult> {
      let had = codes.confirmed
      const result = await elm.clearDtcCodes(channel)
      // Also after a failure: the answer alone may be lost, or the gearbox has cleared what the engine refused to.
      had = await next(() => readAfterClear(had, result.ok))
      // An adapter that hangs on the answer is linked anew, and the codes may be gone by then.
      if (codes.readAt === null && (await isLinked()))
        had = await next(() => readAfterClear(had, result.ok))
      const isRead = codes.readAt !== null
      const missing = without(had, codes.confirmed)
      // A whole list tells the server by itself what is gone.
      if (!isRead && missing.length) resolve({codes: textsOf(missing)})
      return isRead && !codes.confirmed.length ? {ok: true, reason: null} : result
    },

    /** The car is another vehicle's: this one has only the codes that were known before. */
    takeBack(): void {
      const foundSince = new Date(clockAt(began)).toISOString()
      if (reported.size) resolve({codes: [...reported], foundSince})
      if (!vehicleId) return
      renewHeldCodes(vehicleId, clockAt(began)).catch(() => {})
      syncDtcNotifications(vehicleId, []).catch(() => {})
    },

    lists: () => codes,
    /** What the record of the drive tells: also the codes that were cleared on the way. */
    recorded: () => ({
      confirmed: withGone(codes.confirmed, gone.confirmed),
      pending: withGone(codes.pending, gone.pending),
      permanent: [...codes.permanent],
    }),
    readiness: () => codes.readiness ?? null,
    /** By code, first captured first. */
    freezeFrames: () => freezeFrames,
  }
}

const withGone = (codes: readonly DtcCode[], gone: readonly DtcCode[]): FoundCode[] => [
  ...codes,
  ...without(gone, codes).map((code): FoundCode => ({...code, gone: true})),
]

type Coded = {code: string}

const textsOf = (codes: readonly Coded[]): string[] => codes.map(({code}) => code)

const without = <Code extends Coded>(codes: readonly Code[], others: readonly Coded[]): Code[] =>
  codes.filter(({code}) => !others.some(other => other.code === code))
