import type {ToolSchema} from '@/api/kivo'
import type {Finding} from '@/data/findings'
import type {Off} from '@/platform/types'
import type {RegionProfile} from '@/region'
import type {ReadinessStatus} from '@/services/obd/elm327'
import type {Condition} from '@/services/obd/troubleCodes/carCondition'

/** Whom a call is about, and how that vehicle writes money and measures: another may be on screen. */
export type AgentToolContext = {
  vehicleId: number | null
  /** The account's vehicles couldn't be had, so that none may be said to be missing. */
  isListMissing?: boolean
  /** The question names the vehicle, so that no other one is meant, such as the one that is linked. */
  isNamed?: boolean
  /** Where the account has others, too. */
  vehicleName?: string
  /** Makers have codes of their own. */
  make?: string | null
  isElectric?: boolean
  /** What its tank holds, where that is known. */
  tankLitres?: number | null
  region: RegionProfile
}

/** As the model or the matcher gave it: each tool checks the fields that it needs. */
export type ToolInput = Record<string, unknown>

export type ToolOutcome = {
  status: 'ok' | 'unavailable' | 'invalid_input' | 'rejected' | 'blocked' | 'cancelled'
  /** Why it isn't "ok": a code, or the server's own words where it has refused. */
  reason?: string
  /** How old the values are; 0 when they were fetched for this call. */
  age_seconds?: number
  [field: string]: unknown
}

/** What is to be stored, as `confirmationSummary` words it and `execute` sends it; or why it can't be. */
export type Prepared =
  {record: ToolInput /** Why it may be mistyped. */; doubt?: string} | {refused: ToolOutcome}

export type AgentTool = {
  /** The model calls it so. */
  name: string
  /** Tells the model when to call it. */
  description: string
  authority: 'read-only' | 'mutating'
  inputSchema: ToolSchema['input_schema'] & {additionalProperties: false}
  requiresConfirmation?: boolean
  /** Makes the whole record before the user is asked, so that nothing is stored but what they have read. */
  prepare?(input: ToolInput, context: AgentToolContext): Promise<Prepared>
  /** What the user is asked to agree to. */
  confirmationSummary?(record: ToolInput, context: AgentToolContext): string
  /** With `prepare`, its input is the record that this has made. */
  execute(input: ToolInput, context: AgentToolContext): Promise<ToolOutcome>
}

export type AgentToolCall = {id: string; name: string; input: ToolInput}

export type AgentToolResult = {
  toolUseId: string
  /** The outcome as JSON, which the model reads unchanged. */
  content: string
  isError?: true
  approved?: Approved
}

/** What was to be saved, in the words in which the user has approved it, and what became of it. */
export type Approved = {record: string; became: 'saved' | 'unsaved' | 'unconfirmed'}

export const unavailable = (reason: string): ToolOutcome => ({status: 'unavailable', reason})

/** Why there is no vehicle to speak of. */
export const withoutVehicle = ({isListMissing}: AgentToolContext): ToolOutcome =>
  unavailable(isListMissing ? 'vehicles_not_loaded' : 'no_active_vehicle')

/** Null is what the car doesn't say, or hasn't said yet. Times in epoch ms. */
export type AgentVehicleSnapshot = {
  rpm: number | null
  speedKmh: number | null
  coolantTempC: number | null
  fuelLevelPct: number | null
  controlModuleVoltage: number | null
  /** Of an electric car's drive battery, in percent. */
  chargePct: number | null
  /** What is wrong with the car by its readings. */
  findings?: readonly Finding[]
  timestamp: number
}

/** The live car, as Kivo sees it. */
export type VehicleIO = {
  /** The latest values, however old; null without a link or before the first. */
  getSnapshot(): AgentVehicleSnapshot | null
  isConnected(): boolean
  /** Whose car is linked; null for one that isn't the account's. */
  getActiveVehicleId(): number | null
  /** Asks the car for its codes. Null when it hasn't told them. */
  readCondition(): Promise<Condition | null>
  readReadinessStatus(): Promise<ReadinessStatus | null>
  dispose: Off
}
