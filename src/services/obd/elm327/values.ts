import {coolantRead} from '@/data/findings'
import type {Pid} from '@/data/obdPids'
import type {CommandChannel} from '../adapter'
import {isPlausibleValue, PID_REGISTRY} from '../pidRegistry'
import {askCar} from './askCar'
import {mapValues, readEach} from './records'
import {extractPayload, isFailureReply} from './replyText'
import type {ElmState} from './state'

const READER_PIDS = {
  readRpm: '0C',
  readSpeed: '0D',
  readEngineLoad: '04',
  readCoolantTemp: '05',
  readFuelLevel: '2F',
  readOilTemp: '5C',
  readThrottle: '11',
  readVoltage: '42',
  readFuelTrimShortB1: '06',
  readIntakeManifoldPressure: '0B',
  readIntakeAirTemp: '0F',
  readAmbientAirTemp: '46',
  readFuelRate: '5E',
  readFuelTrimLongB1: '07',
  readO2SensorB1S1Voltage: '14',
  readBarometricPressure: '33',
  readTimingAdvance: '0E',
  readMafAirFlowRate: '10',
  readO2SensorB2Voltage: '15',
  readObdStandard: '1C',
  readTimeSinceEngineStart: '1F',
  readDistanceWithMilOn: '21',
  readFuelRailPressure: '22',
  readFuelRailGaugePressure: '23',
  readCommandedEgr: '2C',
  readCommandedEvapPurge: '2E',
  readCatalystTempB1S1: '3C',
  readAbsoluteLoadValue: '43',
  readCommandedAirFuelRatio: '44',
  readRelativeThrottlePosition: '45',
  readO2SensorB1S1WidebandRatio: '24',
  readEgrError: '2D',
  readWarmupsSinceCodesCleared: '30',
  readDistanceSinceCodesCleared: '31',
  readAbsoluteThrottlePositionB: '47',
  readAcceleratorPedalPositionD: '49',
  readAcceleratorPedalPositionE: '4A',
  readCommandedThrottleActuator: '4C',
  readFuelType: '51',
  readDriveCharge: '5B',
} as const satisfies Record<string, Pid>

/** In the order in which they are read. */
const LIVE_FIELDS = {
  rpm: 'readRpm',
  speedKmh: 'readSpeed',
  engineLoadPct: 'readEngineLoad',
  coolantTempC: 'readCoolantTemp',
  fuelLevelPct: 'readFuelLevel',
  oilTempC: 'readOilTemp',
  throttlePct: 'readThrottle',
  controlModuleVoltage: 'readVoltage',
} as const satisfies Record<string, ReaderName>

const EXTENDED_FIELDS = {
  fuelTrimShortB1Pct: 'readFuelTrimShortB1',
  intakeManifoldPressureKpa: 'readIntakeManifoldPressure',
  intakeAirTempC: 'readIntakeAirTemp',
  ambientAirTempC: 'readAmbientAirTemp',
  fuelRateLPerHour: 'readFuelRate',
  fuelTrimLongB1Pct: 'readFuelTrimLongB1',
  o2SensorB1S1Voltage: 'readO2SensorB1S1Voltage',
  barometricPressureKpa: 'readBarometricPressure',
  timingAdvanceDeg: 'readTimingAdvance',
  mafAirFlowRateGPerS: 'readMafAirFlowRate',
  o2SensorB2Voltage: 'readO2SensorB2Voltage',
  obdStandard: 'readObdStandard',
  timeSinceEngineStartS: 'readTimeSinceEngineStart',
  distanceWithMilOnKm: 'readDistanceWithMilOn',
  fuelRailPressureKpa: 'readFuelRailPressure',
  fuelRailGaugePressureKpa: 'readFuelRailGaugePressure',
  commandedEgrPct: 'readCommandedEgr',
  commandedEvapPurgePct: 'readCommandedEvapPurge',
  catalystTempB1S1C: 'readCatalystTempB1S1',
  absoluteLoadValuePct: 'readAbsoluteLoadValue',
  commandedAirFuelRatio: 'readCommandedAirFuelRatio',
  relativeThrottlePositionPct: 'readRelativeThrottlePosition',
  o2SensorB1S1WidebandRatio: 'readO2SensorB1S1WidebandRatio',
  egrErrorPct: 'readEgrError',
  warmupsSinceCodesCleared: 'readWarmupsSinceCodesCleared',
  distanceSinceCodesClearedKm: 'readDistanceSinceCodesCleared',
  absoluteThrottlePositionBPct: 'readAbsoluteThrottlePositionB',
  acceleratorPedalPositionDPct: 'readAcceleratorPedalPositionD',
  acceleratorPedalPositionEPct: 'readAcceleratorPedalPositionE',
  commandedThrottleActuatorPct: 'readCommandedThrottleActuator',
  fuelType: 'readFuelType',
} as const satisfies Record<string, ReaderName>

type ReaderName = keyof typeof READER_PIDS

/** Null: not supported, not asked for, no answer, or not plausible. `timestamp` in epoch ms. */
type Snapshot<Fields> = Record<keyof Fields, number | null> & {timestamp: number}
export type LiveSnapshot = Snapshot<typeof LIVE_FIELDS>
export type ExtendedSnapshot = Snapshot<typeof EXTENDED_FIELDS>

type ReadOptions = {
  /** Ask even if the whitelist lacks the value. */
  unlisted?: boolean
}
type ValueReader = (channel: CommandChannel, options?: ReadOptions) => Promise<number | null>

const TRIES_PER_PID = 3
/** 07 and 14 stand in it twice, so that their turn comes sooner. */
const RETRY_ORDER = [...Object.keys(PID_REGISTRY), '07', '14']

export function createValueReaders(
  state: ElmState,
  rememberPid: (vehicleId: number, pid: string) => Promise<void>,
) {
  async function readPid(
    channel: CommandChannel,
    pid: string,
    {unlisted = false}: ReadOptions = {},
  ): Promise<number[] | null> {
    const isListed = !state.whitelist || state.whitelist.pids.has(pid.toUpperCase())
    if (!unlisted && !isListed) return null
    const request = `01${pid}`
    if (state.hangs.isGivenUp(request)) return null
    const reply = await askCar(channel, state, request, {isPoll: true})
    return reply === null || isFailureReply(reply) ? null : extractPayload(reply, '01', pid)
  }

  const readerOf =
    (pid: Pid): ValueReader =>
    async (channel, options) => {
      const payload = await readPid(channel, pid, options)
      const value = payload && PID_REGISTRY[pid].decode(payload)
      return isPlausibleValue(pid, value) ? value : null
    }

  const readers = mapValues(READER_PIDS, readerOf)

  const readFields = <Field extends string>(
    channel: CommandChannel,
    fields: Readonly<Record<Field, ReaderName>>,
  ) => readEach(fields, reader => readers[reader](channel))

  async function readSnapshot(channel: CommandChannel): Promise<LiveSnapshot> {
    const values = await readFields(channel, LIVE_FIELDS)
    return {...values, coolantTempC: coolantRead(values.coolantTempC), timestamp: Date.now()}
  }

  async function readExtendedSnapshot(channel: CommandChannel): Promise<ExtendedSnapshot> {
    const values = await readFields(channel, EXTENDED_FIELDS)
    await retryOneUnsupportedPid(channel)
    return {...values, timestamp: Date.now()}
  }

  /** Asks for one value that the car's own list lacks: some cars give more than they announce. */
  async function retryOneUnsupportedPid(channel: CommandChannel): Promise<string | null> {
    // Taken before asking: both may be another car's by the time the answer comes.
    const {whitelist, vehicleId} = state
    if (!whitelist || state.off) return null
    const {pids, tries} = whitelist
    const candidates = RETRY_ORDER.filter(
      pid => !pids.has(pid) && (tries.get(pid) ?? 0) < TRIES_PER_PID,
    )
    const pid = candidates[whitelist.nextCandidate % candidates.length]
    if (pid === undefined) return null
    whitelist.nextCandidate = (whitelist.nextCandidate + 1) % candidates.length
    tries.set(pid, (tries.get(pid) ?? 0) + 1)
    if ((await readPid(channel, pid, {unlisted: true})) === null) return null
    pids.add(pid)
    if (vehicleId !== null) await rememberPid(vehicleId, pid)
    return pid
  }

  return {...readers, readPid, readSnapshot, readExtendedSnapshot, retryOneUnsupportedPid}
}

export type ValueReaders = ReturnType<typeof createValueReaders>
