import type {DriveState} from '../drive'
import {hex} from './bytes'
import type {Car, Protocol} from './cars'
import {createEngine, createGearbox, type Unit} from './engine'
import type {Faults} from './faults'
import {carStateOf} from './state'

/** What one control unit says: the address it answers from, and the bytes. */
export type Reply = {from: string; bytes: number[]}

export type Vehicle = {
  protocol: Protocol
  ignitionOn: boolean
  /** At the socket. */
  voltage(): number
  /** Without a header the request goes to every control unit that deals with emissions. */
  ask(header: string | null, request: number[]): Reply[]
}

const EVERYONE: Record<Protocol, string> = {3: '686AF1', 6: '7DF', 7: 'DB33F1'}
const ENGINE: Record<Protocol, string> = {3: '8110F1', 6: '7E0', 7: 'DA10F1'}
const GEARBOX: Partial<Record<Protocol, string>> = {6: '7E1', 7: 'DA18F1'}

const RESTING_VOLTAGE = 12.4
const DIAGNOSTIC_SESSION = 0x10
const SESSION_TIMES = [0x00, 0x32, 0x01, 0xf4]
const NOT_SUPPORTED = 0x11
const OUT_OF_RANGE = 0x31
const PLEASE_WAIT = 0x78

export function createVehicle(car: Car, drive: () => DriveState, faults: Faults): Vehicle {
  const {protocol} = car
  const measure = () => carStateOf(drive(), car.odometerKm)
  const units = new Map<string, Unit>([[ENGINE[protocol], createEngine(car, measure, faults)]])
  const gearbox = car.automatic && GEARBOX[protocol]
  if (gearbox) units.set(gearbox, createGearbox(protocol, measure))
  const makersOwn = new Map(
    Object.entries(car.own ?? {}).map(([unit, values]) => [headerOf(unit), values]),
  )

  const askAll = (service: number, data: number[]): Reply[] =>
    [...units].flatMap(([unit, answer]) => {
      const found = answer(service, data)
      return found ? [{from: replyAddress(unit), bytes: [service + 0x40, ...found]}] : []
    })

  /** A unit that is asked alone also knows its maker's own requests, and refuses aloud. */
  function askOne(header: string, service: number, data: number[]): Reply[] {
    if (!units.has(header) && !makersOwn.has(header)) return []
    const value = makersOwn.get(header)?.[hex([service, ...data])]
    const found = value?.(measure()) ?? (service === DIAGNOSTIC_SESSION ? SESSION_TIMES : undefined)
    const reply = found ? [...data, ...found] : units.get(header)?.(service, data)
    const reason = service === 0x21 || service === 0x22 ? OUT_OF_RANGE : NOT_SUPPORTED
    const bytes = reply ? [service + 0x40, ...reply] : [0x7f, service, reason]
    return [{from: replyAddress(header), bytes}]
  }

  return {
    protocol,
    ignitionOn: !car.ignitionOff,
    voltage: () => (car.ignitionOff ? RESTING_VOLTAGE : measure().voltage),
    ask(header, request) {
      const [service = 0, ...data] = request
      const everyone = header === null || header === EVERYONE[protocol]
      const replies = everyone ? askAll(service, data) : askOne(header, service, data)
      if (faults.strikes('secondUnitFirst', hex(request))) replies.reverse()
      const [first] = replies
      if (first && faults.strikes('waitFirst', hex(request)))
        replies.unshift({from: first.from, bytes: [0x7f, service, PLEASE_WAIT]})
      return replies
    },
  }
}

/** The tester's address follows the control unit's where addresses are long. */
const headerOf = (unit: string): string => (unit.length === 4 ? `${unit}F1` : unit)

/** A control unit answers from an address of its own. */
function replyAddress(header: string): string {
  if (header.length === 3) return canAddress(Number.parseInt(header, 16) + 8)
  const unit = header.slice(2, 4)
  return header.startsWith('DA') ? `18DAF1${unit}` : `486B${unit}`
}

const canAddress = (value: number): string => value.toString(16).toUpperCase().padStart(3, '0')
