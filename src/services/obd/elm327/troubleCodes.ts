import type {Adapter} from '../adapter'
import {PID_REGISTRY} from '../pidRegistry'
import {askCar} from './askCar'
import {parseReadinessStatus, type ReadinessStatus} from './readiness'
import {readEach} from './records'
import {
  type Mode06TestResult,
  parseDtcCodes,
  parseMode06Response,
  parseSupportedMids,
  separateAnswers,
} from './replyParsers'
import {
  extractPayload,
  isAdapterError,
  isFailureReply,
  isNoData,
  parseNegativeResponseNrc,
  replyLines,
} from './replyText'
import {type ElmState, isCanProtocol} from './state'

/** A trouble code of the vehicle; descriptions come from the app's own tables. */
export type DtcCode = {code: string; description: null}

type ClearFailure = 'not_supported' | 'engine_running' | 'no_response' | 'unknown'
export type ClearDtcResult = {ok: true; reason: null} | {ok: false; reason: ClearFailure}

/** The values that the car stored together with a code. */
export type FreezeFrame = Record<keyof typeof FREEZE_FRAME_PIDS, number | null>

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

export function createTroubleCodeReaders(adapter: Adapter, state: ElmState) {
  /**
   * CAN puts the number of codes before them. Until the protocol is known the length tells: the
   * service byte and pairs of bytes, with or without a byte between them.
   */
  function hasCountByte(answer: string): boolean {
    return state.protocol === '0' ? answer.length % 4 === 0 : isCanProtocol(state.protocol)
  }

  async function readCodes(service: string, marker: string): Promise<DtcCode[]> {
    const reply = await askCar(adapter, state, service, TIMEOUT_MS)
    const codes = separateAnswers(reply ?? '').flatMap(answer =>
      parseDtcCodes(answer, marker, {skipCountByte: hasCountByte(answer)}),
    )
    return [...new Set(codes)].map(code => ({code, description: null}))
  }

  async function clearDtcCodes(): Promise<ClearDtcResult> {
    const reply = await askCar(adapter, state, '04', TIMEOUT_MS)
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

  async function readStoredValue(pid: string): Promise<number | null> {
    if (state.whitelist && !state.whitelist.pids.has(pid)) return null
    const reply = await askCar(adapter, state, `02${pid}00`, FREEZE_FRAME_TIMEOUT_MS)
    if (reply === null || isFailureReply(reply)) return null
    const [, ...stored] = extractPayload(reply, '02', pid) ?? []
    return PID_REGISTRY[pid]?.decode(stored) ?? null
  }

  /** The reply to a diagnostic request, or null when there is nothing in it to read. */
  async function ask(request: string): Promise<string | null> {
    const reply = await askCar(adapter, state, request, TIMEOUT_MS)
    return reply === null || isNoData(reply) || isAdapterError(reply) ? null : reply
  }

  return {
    readDtcCodes: () => readCodes('03', '43'),
    readPendingDtcCodes: () => readCodes('07', '47'),
    readPermanentDtcCodes: () => readCodes('0A', '4A'),
    clearDtcCodes,
    readFreezeFrame: (): Promise<FreezeFrame> => readEach(FREEZE_FRAME_PIDS, readStoredValue),

    async readReadinessStatus(): Promise<ReadinessStatus | null> {
      const reply = await ask('0101')
      return reply === null ? null : parseReadinessStatus(reply)
    },

    async readMode06SupportedMids(): Promise<string[]> {
      return parseSupportedMids((await ask('0600')) ?? '')
    },

    async readMode06TestResults(mid: string): Promise<Mode06TestResult[]> {
      return parseMode06Response((await ask(`06${mid}`)) ?? '')
    },
  }
}
