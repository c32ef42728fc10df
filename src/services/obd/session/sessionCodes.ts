import {obdApi} from '@/api/obd'
import {MINUTE_MS} from '@/data/durations'
import {createLogger} from '@/platform/log'
import {
  enqueueDtcReport,
  enqueueDtcResolve,
  flushPendingDtcReports,
  flushPendingDtcResolves,
  refreshPendingSyncCount,
} from '@/sync/obdQueues'
import type {CommandChannel} from '../adapter'
import type {ClearDtcResult, DtcCode, FreezeFrame, Reading} from '../elm327'
import type {ElmLayer} from '../elm327/layer'
import {syncDtcNotifications} from './dtcNotifications'
import {noCodes, type SessionCodes, useLiveValues} from './liveValues'

const MOST_FREEZE_FRAMES = 5
/** By then the user has corrected the vehicle if the car was taken for a wrong one. */
const SURE_AFTER_MS = 4 * MINUTE_MS

const LOGGED = {
  confirmed: 'mode 03 confirmed DTC',
  pending: 'mode 07 pending DTC (đang hình thành)',
  permanent: 'mode 0A permanent DTC',
}

const log = createLogger('dtc')

type Surroundings = {
  /** 0 for a car that is none of the account's: its codes are shown and kept nowhere. */
  vehicleId: number
  channel: CommandChannel
  elm: ElmLayer
  /** Reads never overlap, whoever asks for them. */
  next<Result>(step: () => Promise<Result>): Promise<Result>
  /** False once another vehicle or another account has taken its place. */
  isCurrent(): boolean
}

type Reader = (channel: CommandChannel) => Promise<Reading<DtcCode[]>>

/** The trouble codes of one session. What the car hasn't answered changes none of them. */
export function createSessionCodes({vehicleId, channel, elm, ...given}: Surroundings) {
  const {next, isCurrent} = given
  const counts = {confirmed: 0, pending: 0, permanent: 0}
  const freezeFrames = new Map<string, FreezeFrame>()
  const began = Date.now()
  let reported = new Set<string>()
  let codes: SessionCodes = {...noCodes, vehicleId}
  let hasResolvedForgotten = false
  let hasReadPermanent = false

  function set(change: Partial<SessionCodes>): void {
    codes = {...codes, ...change}
    useLiveValues.setState({codes})
  }

  /** An answer that comes too late for its session is as good as lost. */
  async function ask(reader: Reader): Promise<Reading<DtcCode[]>> {
    const reading = await reader(channel)
    return isCurrent() ? reading : {ok: false, arrived: []}
  }

  /**
   * Replaces a list by the one read, or adds what arrived of a damaged one. Gives the codes that
   * were read.
   */
  function take(kind: keyof typeof counts, reading: Reading<DtcCode[]>): readonly DtcCode[] {
    const read = reading.ok ? reading.value : reading.arrived
    if (reading.ok) set({[kind]: read})
    else if (read.length) set({[kind]: [...codes[kind], ...without(read, codes[kind])]})
    if (read.length) {
      log.info(LOGGED[kind], textsOf(read))
      counts[kind] = codes[kind].length
      useLiveValues.setState({found: {[kind]: codes[kind]}})
    }
    return read
  }

  async function captureFreezeFrames(fresh: readonly DtcCode[]): Promise<void> {
    for (const {code} of fresh) {
      if (freezeFrames.size >= MOST_FREEZE_FRAMES) return
      if (freezeFrames.has(code)) continue
      const frame = await elm.readFreezeFrame(channel)
      freezeFrames.set(code, frame)
      log.info('freeze frame captured', code)
      useLiveValues.setState({found: {freezeFrame: {code, frame}}})
    }
  }

  function report(fresh: readonly DtcCode[]): void {
    if (!fresh.length || !vehicleId) return
    for (const {code} of fresh) reported.add(code)
    enqueueDtcReport({vehicle_id: vehicleId, codes: [...fresh]})
      .then(flushPendingDtcReports)
      .then(refreshPendingSyncCount)
      .catch(() => {})
  }

  function resolve(gone: string[]): void {
    if (!gone.length || !vehicleId) return
    enqueueDtcResolve({vehicle_id: vehicleId, codes: gone})
      .then(flushPendingDtcResolves)
      .then(refreshPendingSyncCount)
      .catch(() => {})
  }

  /** Resolves on the server what a garage has cleared or the car itself forgotten; nobody else would. */
  async function resolveForgotten(): Promise<void> {
    const {data} = await obdApi.dtcEvents(vehicleId)
    if (!isCurrent()) return
    const open = (data.data ?? []).filter(({resolved_at}) => !resolved_at)
    const gone = textsOf(without(open, codes.confirmed))
    // So that a code that comes back is reported again.
    for (const code of gone) reported.delete(code)
    resolve(gone)
  }

  async function readAll(isAfterClear: boolean): Promise<void> {
    const confirmed = await ask(elm.readDtcCodes)
    if (confirmed.ok) set({readAt: Date.now()})
    const fresh = take('confirmed', confirmed).filter(({code}) => !reported.has(code))
    await captureFreezeFrames(fresh)
    if (!isCurrent()) return
    report(fresh)
    if (vehicleId && (confirmed.ok || isAfterClear))
      syncDtcNotifications(vehicleId, codes.confirmed).catch(() => {})
    const isSure = confirmed.ok && !isAfterClear && Date.now() - began >= SURE_AFTER_MS
    if (vehicleId && isSure && !hasResolvedForgotten) {
      hasResolvedForgotten = true
      resolveForgotten().catch(() => {})
    }

    const pending = await ask(elm.readPendingDtcCodes)
    take('pending', pending)
    if (pending.ok) {
      counts.pending = pending.value.length
      set({hasToldPending: true})
    }

    if (!hasReadPermanent) {
      const permanent = await ask(elm.readPermanentDtcCodes)
      take('permanent', permanent)
      hasReadPermanent = permanent.ok
    }
    // Each time, as the lamp comes on with a code and the car's own tests go on while it drives.
    const readiness = await elm.readReadinessStatus(channel)
    if (!isCurrent()) return
    if (readiness) log.info('mode 0101 readiness', readiness.milOn, readiness.dtcCount)
    set({readiness: readiness ?? codes.readiness ?? null})
  }

  async function readReadiness(): Promise<void> {
    const readiness = await elm.readReadinessStatus(channel)
    if (!isCurrent()) return
    set({readiness})
    // A code has come since the car was last asked for them.
    if (readiness && readiness.dtcCount > codes.confirmed.length) set({readAt: null})
  }

  /**
   * Reads the codes after a clear, and resolves those that are gone, whether known before or only
   * since.
   */
  async function readAfterClear(known: readonly DtcCode[]): Promise<void> {
    const before = [...known, ...without(codes.confirmed, known)]
    reported = new Set()
    Object.assign(counts, {confirmed: 0, pending: 0})
    // Unknown until the car has been read again.
    set({confirmed: [], pending: [], readAt: null, hasToldPending: false, readiness: undefined})
    await readAll(true)
    const {confirmed, pending} = codes
    useLiveValues.setState({found: {confirmed, pending}})
    resolve(textsOf(without(before, codes.confirmed)))
  }

  return {
    refresh: (): Promise<void> => next(() => readAll(false)),
    /** Only the lamp and the car's own tests, which are told at once. */
    readReadiness,

    async clear(): Promise<ClearDtcResult> {
      const known = codes.confirmed
      const result = await elm.clearDtcCodes(channel)
      if (result.ok) await next(() => readAfterClear(known))
      return result
    },

    /** The car is another vehicle's: this one never had its codes. */
    takeBack(): void {
      resolve([...reported])
      if (vehicleId) syncDtcNotifications(vehicleId, []).catch(() => {})
    },

    lists: () => codes,
    counts: () => counts,
    readiness: () => codes.readiness ?? null,
    /** By code, first captured first. */
    freezeFrames: () => freezeFrames,
  }
}

type Coded = {code: string}

const textsOf = (codes: readonly Coded[]): string[] => codes.map(({code}) => code)

const without = <Code extends Coded>(codes: readonly Code[], others: readonly Coded[]): Code[] =>
  codes.filter(({code}) => !others.some(other => other.code === code))
