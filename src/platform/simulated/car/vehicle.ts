import type {DriveState} from '../drive'
import {hex} from './bytes'
import type {Car} from './cars'
import {createEngine, createGearbox, type Unit} from './engine'
import type {Faults} from './faults'
import {LINES, type Protocol, usualAnswerFrom} from './protocols'
import {carStateOf} from './state'
import type {Running} from './troubles'

/** A control unit's answer, with the address it is sent from and the one the unit listens to. */
export type Reply = {from: string; listensTo: string; bytes: number[]}

export type Vehicle = {
  protocol: Protocol
  ignitionOn(): boolean
  /** The voltage that the adapter measures at the socket. */
  voltage(): number
  /** Without a header the request goes to all standard control units: engine and gearbox. */
  ask(header: string | null, request: number[]): Reply[]
}

const GEARBOX: Partial<Record<Protocol, string>> = {6: '7E1', 7: 'DA18F1'}

const RESTING_VOLTAGE = 12.4
const DIAGNOSTIC_SESSION = 0x10
const SESSION_TIMES = [0x00, 0x32, 0x01, 0xf4]
const NOT_SUPPORTED = 0x11
const OUT_OF_RANGE = 0x31
const PLEASE_WAIT = 0x78

type Parts = {
  drive: () => DriveState
  trouble: (car: Running) => Partial<Running>
  faults: Faults
  isIgnitionOn: () => boolean
}

export function createVehicle(car: Car, {drive, trouble, faults, isIgnitionOn}: Parts): Vehicle {
  const {protocol} = car
  const measure = () => carStateOf(drive(), car.odometerKm, trouble)
  const units = new Map<string, Unit>([
    [LINES[protocol].engine, createEngine(car, measure, faults)],
  ])
  const gearbox = GEARBOX[protocol]
  if (car.gearbox && gearbox) units.set(gearbox, createGearbox(car.gearbox, protocol, measure))
  const makersOwn = new Map(
    Object.entries(car.own ?? {}).map(([unit, values]) => [headerOf(unit), values]),
  )

  const replyOf = (header: string, bytes: number[]): Reply => ({
    from: car.answersFrom?.[header] ?? usualAnswerFrom(header, protocol),
    listensTo: header,
    bytes,
  })
  const ignitionOn = () => !car.ignitionOff && isIgnitionOn()

  const askAll = (service: number, data: number[]): Reply[] =>
    [...units].flatMap(([unit, answer]) => {
      const found = answer(service, data)
      return found ? [replyOf(unit, answerTo(service, found))] : []
    })

  /** Asks one control unit. It also knows its maker's own requests, and answers a refusal to unknown ones. */
  function askOne(header: string, service: number, data: number[]): Reply[] {
    if (!units.has(header) && !makersOwn.has(header)) return []
    const value = makersOwn.get(header)?.[hex([service, ...data])]
    const found = value?.(measure()) ?? (service === DIAGNOSTIC_SESSION ? SESSION_TIMES : undefined)
    const refusal = service === 0x21 || service === 0x22 ? OUT_OF_RANGE : NOT_SUPPORTED
    const reply = found ? [...data, ...found] : units.get(header)?.(service, data)
    return [replyOf(header, answerTo(service, reply ?? {refusal}))]
  }

  return {
    protocol,
    ignitionOn,
    voltage: () => (ignitionOn() ? measure().voltage : RESTING_VOLTAGE),
    ask(header, request) {
      const [service = 0, ...data] = request
      const everyone = header === null || header === LINES[protocol].everyone
      const replies = everyone ? askAll(service, data) : askOne(header, service, data)
      if (faults.strikes('secondUnitFirst', hex(request))) replies.reverse()
      const [first] = replies
      if (first && faults.strikes('waitFirst', hex(request)))
        replies.unshift({...first, bytes: [0x7f, service, PLEASE_WAIT]})
      return replies
    },
  }
}

const answerTo = (service: number, answer: NonNullable<ReturnType<Unit>>): number[] =>
  'refusal' in answer ? [0x7f, service, answer.refusal] : [service + 0x40, ...answer]

/** The header for a control unit. A long address ends with that of the tester. */
const headerOf = (unit: string): string => (unit.length === 4 ? `${unit}F1` : unit)
