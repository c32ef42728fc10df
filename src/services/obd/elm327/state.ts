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
  /** The one control unit that the adapter is pointed at for a while. */
  foreignHeader: string | null
  /** The adapter may still be pointed at one that nobody asks any more, as after a lost link. */
  isMisaddressed: boolean
  /** The adapter repeats each request before the answer, whatever it is told. */
  echoes: boolean
  whitelist: PidWhitelist | null
  vehicleId: number | null
  make: string | null
  model: string | null
  /** Reads in a row without a value, by the manufacturer definition's id. */
  customPidFailures: Map<string, number>
  /** Since a search in vain the car is known to be off. Times in epoch ms. */
  off: {reply: string; searchedAt: number; measuredAt: number; volts: number | null} | null
}

export const createElmState = (): ElmState => ({
  protocol: '0',
  physicalAddressing: false,
  foreignHeader: null,
  isMisaddressed: false,
  echoes: false,
  whitelist: null,
  vehicleId: null,
  make: null,
  model: null,
  customPidFailures: new Map(),
  off: null,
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
