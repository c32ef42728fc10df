import {block, byte, number, word} from './bytes'
import type {CarState} from './state'

/** As the adapter numbers them: 3 a K-line, 6 and 7 CAN at 500 kbit/s with short and long addresses. */
export type Protocol = '3' | '6' | '7'

export type Car = {
  make: string
  model: string
  vin: string | null
  protocol: Protocol
  odometerKm: number
  /** The standard live values that the engine's control unit offers. */
  pids: readonly string[]
  codes: {stored: readonly string[]; pending: readonly string[]; permanent: readonly string[]}
  /** The manufacturer's own values: for each control unit its requests and the data of their replies. */
  own?: Record<string, Record<string, (car: CarState) => number[]>>
  /** Its gearbox has a control unit that answers too. */
  automatic?: true
  ignitionOff?: true
}

const COMMON =
  '04 05 06 07 0B 0C 0D 0E 0F 11 14 15 1C 1F 21 2E 2F 30 31 33 3C 42 43 44 45 46 47 49 4C 51'
const noCodes = {stored: [], pending: [], permanent: []}

const petrol: Car = {
  make: 'Toyota',
  model: 'Corolla Altis',
  vin: 'RL4BB3HE7M5061847',
  protocol: '6',
  odometerKm: 48_213,
  automatic: true,
  pids: `${COMMON} 10 23 4A 5C 5E`.split(' '),
  codes: {stored: ['P0133'], pending: ['P0171'], permanent: []},
  own: {'7E0': {'2128': car => number(car.odometerKm, 3)}},
}

export const CARS = {
  petrol,
  /** Tells how much air the engine takes in, but not how much fuel. */
  petrolAirFlow: {
    make: 'Hyundai',
    model: 'Accent',
    vin: 'RLUA841CBNN025316',
    protocol: '6',
    odometerKm: 31_870,
    automatic: true,
    pids: `${COMMON} 10`.split(' '),
    codes: noCodes,
    own: {'7C6': {'22B002': car => block(12, {0: [0xe0], 6: number(car.odometerKm, 3)})}},
  },
  oldKLine: {
    make: 'Daewoo',
    model: 'Lanos',
    vin: null,
    protocol: '3',
    odometerKm: 214_500,
    pids: '04 05 06 07 0B 0C 0D 0E 0F 11 14 1C'.split(' '),
    codes: {stored: ['P0133', 'P0301', 'P0420', 'P0505'], pending: [], permanent: []},
  },
  longAddresses: {
    make: 'Honda',
    model: 'City',
    vin: 'RLHGM6660NY201934',
    protocol: '7',
    odometerKm: 22_046,
    automatic: true,
    pids: `${COMMON} 10 5C`.split(' '),
    codes: {stored: ['P0420'], pending: [], permanent: ['P0420']},
    own: {DA10: {'222660': car => block(48, {43: number(car.odometerKm, 3)})}},
  },
  electric: {
    make: 'Kia',
    model: 'Niro EV',
    vin: 'KNACC81GFL5024680',
    protocol: '6',
    odometerKm: 40_918,
    pids: '0D 1C 42 46 5B'.split(' '),
    codes: noCodes,
    own: {
      '7E4': {'220101': driveBattery, '220105': () => block(56, {51: word(967)})},
      '7C6': {'22B002': car => block(12, {0: [0xe0], 6: number(car.odometerKm, 3)})},
    },
  },
  motorbike: {
    make: 'Honda',
    model: 'SH350i',
    vin: null,
    protocol: '6',
    odometerKm: 9_402,
    pids: '05 0C 0D 11 42'.split(' '),
    codes: noCodes,
  },
  ignitionOff: {...petrol, ignitionOff: true},
} satisfies Record<string, Car>

export type CarName = keyof typeof CARS

function driveBattery(car: CarState): number[] {
  const volts = 340 + car.chargePct * 0.4
  const amperes = car.engineLoadPct * 1.5 - 20
  return block(59, {
    10: word((amperes * 10 + 65_536) % 65_536),
    14: byte(34),
    15: byte(32),
    30: byte(car.chargePct * 2),
    38: word(volts * 10),
    49: byte((volts / 98) * 50),
    51: byte((volts / 98) * 50 - 1),
    55: byte(car.voltage * 10),
  })
}
