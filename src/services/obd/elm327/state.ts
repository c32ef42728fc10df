import type {CommandChannel} from '../adapter'

/** The values that the car is known to give; others are not asked for. */
type PidWhitelist = {
  pids: Set<string>
  /** How often each missing value has been tried since the list was set. */
  tries: Map<string, number>
  nextCandidate: number
}

/** What the ELM327 layer knows of adapter and car. A lost link changes none of it. */
export type ElmState = {
  /** The adapter's protocol character; "0" searches by itself. */
  protocol: string
  /** Requests go to the engine's control unit alone, and only its answers are heard. */
  physicalAddressing: boolean
  /** The adapter was pointed at one control unit, and not yet back: a lost link may leave it so. */
  headerIsForeign: boolean
  whitelist: PidWhitelist | null
  vehicleId: number | null
  make: string | null
  model: string | null
  /** Reads in a row without a value, by the manufacturer definition's id. */
  customPidFailures: Map<string, number>
  /** The car is known to be off until then, in epoch ms. */
  silentUntil: number
}

export const createElmState = (): ElmState => ({
  protocol: '0',
  physicalAddressing: false,
  headerIsForeign: false,
  whitelist: null,
  vehicleId: null,
  make: null,
  model: null,
  customPidFailures: new Map(),
  silentUntil: 0,
})

export const isCanProtocol = (protocol: string): boolean => /[6-9A-C]/.test(protocol)

/** Control units have 29-bit addresses there. */
export const usesLongHeaders = (protocol: string): boolean => /[79A]/.test(protocol)

/** The reply, or null when the command failed. */
export const attempt = (
  channel: CommandChannel,
  command: string,
  timeoutMs?: number,
): Promise<string | null> => channel.sendCommand(command, timeoutMs).catch(() => null)
