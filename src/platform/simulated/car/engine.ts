import {driveAt} from '../drive'
import {fromHex, hex, text, word} from './bytes'
import type {Car} from './cars'
import type {Faults} from './faults'
import {LIVE_VALUES} from './liveValues'
import {isCan, type Protocol} from './protocols'
import {type CarState, carStateOf} from './state'

/** The data of a reply, without its service byte; null when the unit doesn't answer. */
type Answer = number[] | {refusal: number} | null
export type Unit = (service: number, data: number[]) => Answer

const OTHER_VIN = 'RL4BB3HE2N5077310'
const CONDITIONS_NOT_CORRECT = 0x22
const CODE_RETURNS_AFTER_S = 20
const FROZEN_AT_S = 95
const CODE_OF_FRAME = 0x02

export function createEngine(car: Car, measure: () => CarState, faults: Faults): Unit {
  const ownCodes = car.codes.stored.filter(code => !car.gearbox?.codes?.includes(code))
  let clearedAt: number | null = null

  function storedCodes(): readonly string[] {
    if (clearedAt === null) return ownCodes
    const due = measure().seconds - clearedAt > CODE_RETURNS_AFTER_S
    return due && faults.strikes('codeReturns') ? ownCodes : []
  }

  function checks(): readonly number[] {
    if (!car.pids.includes('0C')) return NO_EXHAUST
    return clearedAt === null ? CHECKED : FORGOTTEN
  }

  const services: Record<number, (data: number[]) => Answer> = {
    1: data =>
      data[0] === 1
        ? [1, ...readiness(storedCodes().length, checks())]
        : (supported(data, ['01', ...car.pids]) ?? live(data, car.pids, measure())),
    2: data => frozen(data, car, storedCodes()),
    3: () => codeBytes(storedCodes(), car.protocol),
    4: () => {
      const {rpm, seconds} = measure()
      if (car.clearsAtRestOnly && rpm > 0) return {refusal: CONDITIONS_NOT_CORRECT}
      clearedAt = seconds
      return []
    },
    6: data => supported(data, ['01', '05']) ?? monitorTest(data),
    7: () => codeBytes(clearedAt === null ? car.codes.pending : [], car.protocol),
    9: data => identity(data, faults.strikes('otherVin') ? OTHER_VIN : car.vin),
    10: () => (isCan(car.protocol) ? codeBytes(car.codes.permanent, car.protocol) : null),
  }
  return (service, data) => services[service]?.(data) ?? null
}

/** The gearbox's control unit. It knows the speed and its own codes. */
export function createGearbox(
  {codes = [], calibrationId}: NonNullable<Car['gearbox']>,
  protocol: Protocol,
  measure: () => CarState,
): Unit {
  let stored = codes
  const services: Record<number, (data: number[]) => number[] | null> = {
    1: data =>
      data[0] === 1
        ? [1, ...readiness(stored.length)]
        : (supported(data, ['01', '0D']) ?? live(data, ['0D'], measure())),
    3: () => codeBytes(stored, protocol),
    4: () => {
      stored = []
      return []
    },
    7: () => codeBytes([], protocol),
    9: data => (calibrationId ? described(data, {'04': calibrationBytes(calibrationId)}) : null),
    10: () => codeBytes([], protocol),
  }
  return (service, data) => services[service]?.(data) ?? null
}

/** Which of the next 32 ids are supported, as bits. Null unless `base` is a multiple of 32. */
function supported([base = 0]: number[], ids: readonly string[]): number[] | null {
  const known = ids.map(id => Number.parseInt(id, 16))
  if (base % 32 || !known.some(id => id > base)) return null
  const bits = Array.from({length: 32}, (_, place) => {
    const id = base + place + 1
    const announcesMore = place === 31 && known.some(other => other > id)
    return announcesMore || known.includes(id) ? 1 : 0
  })
  return [base, ...[0, 8, 16, 24].map(at => Number.parseInt(bits.slice(at, at + 8).join(''), 2))]
}

function live(data: number[], pids: readonly string[], state: CarState): number[] | null {
  const pid = hex(data)
  const value = pids.includes(pid) ? LIVE_VALUES[pid] : undefined
  return value ? [...data, ...value(state)] : null
}

/** What the engine kept of the moment in which its first code appeared. */
function frozen([pid = 0, frame = 0]: number[], car: Car, codes: readonly string[]): Answer {
  const [code] = codes
  if (!code) return null
  if (pid === CODE_OF_FRAME) return [pid, frame, ...codeWord(code)]
  const value = live([pid], car.pids, carStateOf(driveAt(FROZEN_AT_S), car.odometerKm))
  return value && [pid, frame, ...value.slice(1)]
}

/** Readiness bytes: which parts of the exhaust system the unit checks, and which checks are incomplete. */
const CHECKED = [0x07, 0xe5, 0x04]
/** Readiness after clearing the codes: nearly all checks are incomplete. */
const FORGOTTEN = [0x77, 0xe5, 0xe5]
const NO_EXHAUST = [0, 0, 0]

const readiness = (codes: number, checks: readonly number[] = CHECKED): number[] => [
  (codes ? 0x80 : 0) | codes,
  ...checks,
]

const codeWord = (code: string): number[] =>
  word(('PCBU'.indexOf(code.charAt(0)) << 14) | Number.parseInt(code.slice(1), 16))

/** Codes as bytes. On CAN their number comes first; older protocols fill up to three codes a message. */
function codeBytes(codes: readonly string[], protocol: Protocol): number[] {
  const bytes = codes.flatMap(codeWord)
  if (isCan(protocol)) return [codes.length, ...bytes]
  const length = Math.max(1, Math.ceil(bytes.length / 6)) * 6
  return [...bytes, ...new Array<number>(length - bytes.length).fill(0)]
}

function monitorTest(data: number[]): number[] | null {
  const tests: Record<string, string> = {
    '01': '010A0262000004B0',
    '05': '0B10005400140190',
  }
  const test = tests[hex(data)]
  return test ? [...data, ...fromHex(test)] : null
}

const calibrationBytes = (id: string): number[] => text(id.padEnd(16, '\0'))

function identity(data: number[], vin: string | null): number[] | null {
  if (!vin) return null
  return described(data, {
    '02': text(vin),
    '04': calibrationBytes(`37805-${vin.slice(-7)}`),
    '06': fromHex('1AC3905E'),
  })
}

/** One item of a control unit's description, such as its VIN, or the list of its items. */
function described(data: number[], items: Record<string, number[]>): number[] | null {
  const item = items[hex(data)]
  return item ? [...data, 1, ...item] : supported(data, Object.keys(items))
}
