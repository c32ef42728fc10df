import type {RecordsOwner} from '@/api/client/session'
import type {ObdSessionRecord} from '@/api/obd'
import {readStopwatch} from '@/platform/clock'
import type {CustomPidReading} from '../elm327'
import {createCodesTurns} from './codes/codesTurns'
import {createSessionCodes, type GoneCodes} from './codes/sessionCodes'
import {createFuelEconomyEstimator} from './fuelEconomy'
import {createObdDistanceEstimator} from './record/distance'
import {createHarshDriving} from './record/harshDriving'
import {SessionStatistics} from './record/statistics'
import {createSmoothedValues} from './smoothedValues'
import {createHeldFindings} from './warnings/heldFindings'

export type SessionPurpose = 'trip' | 'diagnostics'

/** What identifies the drive's record, also when the app is killed before the server has it. */
type SessionIdentity = {
  key: string
  /** Start of the link, by the stopwatch. */
  connectedAt: number
  owner: RecordsOwner | null
}

type Beginning = Omit<Parameters<typeof createSessionCodes>[0], 'gone'> & {
  purpose: SessionPurpose
  identity: SessionIdentity
}

/** What is gathered of a drive, whichever vehicle the car turns out to be. */
const beginDrive = () => ({
  /** By the stopwatch. */
  startedAt: readStopwatch(),
  statistics: new SessionStatistics(),
  smoothing: createSmoothedValues(),
  economy: createFuelEconomyEstimator(),
  distance: createObdDistanceEstimator(),
  harshDriving: createHarshDriving(),
  findings: createHeldFindings(),
  codesTurns: createCodesTurns(),
  goneCodes: {confirmed: [], pending: []} as GoneCodes,
  /**
   * What it came to, once the car has been parked for long. That is sent when the next drive begins or the link ends:
   * until then the user may say whose car it is.
   */
  outcome: null as Omit<ObdSessionRecord, 'vehicle_id'> | null,
  /** Regular readings in a row that brought nothing. */
  silentReadings: 0,
  /** The last failure of each of the manufacturer's values, by its id. */
  customPidDiagnostics: new Map<
    string,
    {id: string; header: string; outcome: CustomPidReading['outcome']}
  >(),
})

/** One vehicle over one link. Another vehicle gets a new one, which may go on with the drive so far. */
export const createSession = (
  {purpose, identity, ...ofCodes}: Beginning,
  drive: ReturnType<typeof beginDrive> = beginDrive(),
) => ({
  ...drive,
  vehicleId: ofCodes.vehicleId,
  whose: ofCodes.whose,
  purpose,
  identity,
  codes: createSessionCodes({...ofCodes, gone: drive.goneCodes}),
})

export type Session = ReturnType<typeof createSession>
