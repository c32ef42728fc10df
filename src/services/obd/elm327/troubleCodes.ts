import type {CommandChannel} from '../adapter'
import {PID_REGISTRY} from '../pidRegistry'
import {askCar, isAwake} from './askCar'
import {askEveryone} from './askEveryone'
import {parseReadinessStatus, type ReadinessStatus} from './readiness'
import type {Reading} from './reading'
import {readEach} from './records'
import {
  type Mode06TestResult,
  parseDtcCodes,
  parseMode06Response,
  parseSupportedMids,
  troubleCode,
  twoDigits,
} from './replyParsers'
import {
  extractPayload,
  isAdapterError,
  isDamaged,
  isFailureReply,
  isNoData,
  isUnsupported,
  parseNegativeResponseNrc,
  replyLines,
} from './replyText'
import {type ElmState, isKnownAsCan} from './state'
import {hasCountByte} from './wholeAnswers'

/** A trouble code of the vehicle; descriptions come from the app's own tables. */
export type DtcCode = {code: string; description: null}

type ClearFailure = 'not_supported' | 'engine_running' | 'no_response' | 'unknown'
export type ClearDtcResult = {ok: true; reason: null} | {ok: false; reason: ClearFailure}

/** The values that the car stored together with a code. */
export type FreezeFrame = Record<keyof typeof FREEZE_FRAME_PIDS, number | null>
/** `code` is null when the car doesn't say which one they belong to. */
export type StoredMoment = {code: string | null; frame: FreezeFrame}

const FREEZE_FRAME_PIDS = {
  rpm: '0C',
  speedKmh: '0D',
  coolantTempC: '05',
  engineLoadPct: '04',
  fuelTrimShortB1Pct: '06',
  controlModuleVoltage: '42',
} as const

const REFUSALS: Readonly<Record<string, ClearFailure>> = {
  '11': 'not_supported',
  '12': 'not_supported',
  '31': 'not_supported',
  '22': 'engine_running',
}

const TIMEOUT_MS = 5000
const FREEZE_FRAME_TIMEOUT_MS = 4000

const CODE_OF_FRAME = '020200'
/** Two zero bytes, where a code would stand. */
const NO_CODE = 'P0000'

/** Two control units may have the same code. */
function listed(reading: Reading<string[]>): Reading<DtcCode[]> {
  const list = (codes: string[]) =>
    [...new Set(codes)].map((code): DtcCode => ({code, description: null}))
  return reading.ok
    ? {ok: true, value: list(reading.value)}
    : {ok: false, arrived: list(reading.arrived)}
}

export function createTroubleCodeReaders(state: ElmState) {
  /** "NO DATA" is given back only if a car that is awake has no answer. */
  async function askSurely(
    channel: CommandChannel,
    request: string,
    units = state.units,
  ): Promise<string> {
    const reply = await askEveryone(channel, state, request, {units, timeoutMs: TIMEOUT_MS})
    return !isNoData(reply) || (await isAwake(channel, state)) ? reply : ''
  }

  /** `meansNone`: whether a reply without codes says that the car has none. */
  async function readKind(
    channel: CommandChannel,
    service: string,
    marker: string,
    meansNone: (reply: string, service: string) => boolean,
  ): Promise<Reading<string[]>> {
    // On the older lines a list comes in several messages, and only of the stored codes the car tells how many it has.
    const isCounted = service === '03' || isKnownAsCan(state)
    const reply = await askSurely(channel, service, isCounted ? state.units : 0)
    const read = parseDtcCodes(reply, marker, answer => hasCountByte(state, answer))
    const {answered, whole, codes} = read
    const ok = answered ? whole : meansNone(reply, service)
    return ok ? {ok, value: codes} : {ok, arrived: codes}
  }

  /** On the older lines a car without codes may keep silent; on CAN it says so. */
  const hasNone = (reply: string): boolean => isNoData(reply) && /[1-5]/.test(state.protocol)

  /** Some motorbikes know no pending codes. */
  const knowsNone = (reply: string, service: string): boolean =>
    isNoData(reply) || isUnsupported(reply, service)

  /**
   * Cars from before 2010 know no permanent codes, and refuse the question for any reason but being busy. Some adapters
   * don't know it either, and say so with "?".
   */
  const refuses = (reply: string, service: string): boolean =>
    isNoData(reply) ||
    reply.includes('?') ||
    !/^(21|78)?$/.test(parseNegativeResponseNrc(reply, service) ?? '')

  async function readDtcCodes(channel: CommandChannel): Promise<Reading<DtcCode[]>> {
    const reading = await readKind(channel, '03', '43', hasNone)
    if (!reading.ok) return listed(reading)
    // The engine's answer may be lost while the gearbox says that it has no codes, or a whole line of an old car's.
    const status = await readReadinessStatus(channel)
    const isMissingSome = status === undefined || (status?.dtcCount ?? 0) > reading.value.length
    return listed(isMissingSome ? {ok: false, arrived: reading.value} : reading)
  }

  async function clearDtcCodes(channel: CommandChannel): Promise<ClearDtcResult> {
    const reply = await askCar(channel, state, '04', {timeoutMs: TIMEOUT_MS})
    if (reply === null) return {ok: false, reason: 'no_response'}
    const answer = replyLines(reply).join('')
    if (answer.includes('7F04')) {
      const code = parseNegativeResponseNrc(reply, '04') ?? ''
      return {ok: false, reason: REFUSALS[code] ?? 'unknown'}
    }
    if (isFailureReply(reply)) return {ok: false, reason: 'no_response'}
    return answer.includes('44') || answer.includes('OK')
      ? {ok: true, reason: null}
      : {ok: false, reason: 'unknown'}
  }

  async function readStoredValue(channel: CommandChannel, pid: string): Promise<number | null> {
    if (state.whitelist && !state.whitelist.pids.has(pid)) return null
    const reply = await askCar(channel, state, `02${pid}00`, {
      timeoutMs: FREEZE_FRAME_TIMEOUT_MS,
    })
    if (reply === null || isFailureReply(reply)) return null
    const [, ...stored] = extractPayload(reply, '02', pid) ?? []
    return PID_REGISTRY[pid]?.decode(stored) ?? null
  }

  /** The moment in which a code appeared; cars keep one. Null when it has kept none. */
  async function readFreezeFrame(channel: CommandChannel): Promise<StoredMoment | null> {
    const reply = (await ask(channel, CODE_OF_FRAME)) ?? ''
    const [, ...named] = extractPayload(reply, '02', '02') ?? []
    const code = named.length < 2 ? null : troubleCode(named.slice(0, 2).map(twoDigits).join(''))
    if (code === NO_CODE) return null
    return {code, frame: await readEach(FREEZE_FRAME_PIDS, pid => readStoredValue(channel, pid))}
  }

  /** The reply to a diagnostic request, or null when there is nothing in it to read. */
  async function ask(channel: CommandChannel, request: string): Promise<string | null> {
    const reply = await askCar(channel, state, request, {timeoutMs: TIMEOUT_MS})
    return reply === null || isNoData(reply) || isAdapterError(reply) ? null : reply
  }

  /** Null where the car knows no such question, undefined when its answer was lost. */
  async function readReadinessStatus(
    channel: CommandChannel,
  ): Promise<ReadinessStatus | null | undefined> {
    const reply = await askSurely(channel, '0101')
    const status = isFailureReply(reply) ? null : parseReadinessStatus(reply)
    // The control unit whose answer was lost may be the one that turned the lamp on.
    if (status) return status.milOn || !isDamaged(reply) ? status : undefined
    return knowsNone(reply, '01') ? null : undefined
  }

  return {
    readDtcCodes,
    readPendingDtcCodes: async (channel: CommandChannel) =>
      listed(await readKind(channel, '07', '47', knowsNone)),
    readPermanentDtcCodes: async (channel: CommandChannel) =>
      listed(await readKind(channel, '0A', '4A', refuses)),
    clearDtcCodes,
    readFreezeFrame,
    readReadinessStatus,

    async readMode06SupportedMids(channel: CommandChannel): Promise<string[]> {
      return parseSupportedMids((await ask(channel, '0600')) ?? '')
    },

    async readMode06TestResults(channel: CommandChannel, mid: string): Promise<Mode06TestResult[]> {
      return parseMode06Response((await ask(channel, `06${mid}`)) ?? '')
    },
  }
}
