import {pause} from '@/platform/pause'
import type {Adapter, CommandChannel} from '../adapter'
import {askCar, SEARCH_TIMEOUT_MS} from './askCar'
import {parseDpnProtocol} from './replyParsers'
import {attempt, type ElmState, usesLongHeaders} from './state'
import type {ValueReaders} from './values'
import type {VehicleInformation} from './vehicleInformation'

export type ElmInitResult =
  | {ok: true; dataAvailable: true}
  /** The adapter works but the car gave neither engine nor vehicle speed. */
  | {ok: true; dataAvailable: false; rawRpmResponse?: string; batteryVoltage: number | null}
  | {ok: false; dataAvailable: false; error: string}

const BASIC_SETTINGS = ['ATE0', 'ATL0', 'ATH0', 'ATS0']
const TIMING_SETTINGS = ['ATST40', 'ATAT1']
const CAN_PROTOCOLS = ['6', '7', '8', '9']
/** Puts every setting back, so that all others must follow. */
export const DEFAULTS = 'ATD'
export const ENGINE_ADDRESSING = ['ATSH7E0', 'ATCRA7E8', 'ATFCSH7E0']

const RESET_TIMEOUT_MS = 3000
const RESET_PAUSE_MS = 500
const SETTING_TIMEOUT_MS = 1000

export function createSetup(
  adapter: Adapter,
  state: ElmState,
  {readRpm, readSpeed}: ValueReaders,
  {readCurrentVin}: VehicleInformation,
) {
  async function sendAll(
    commands: readonly string[],
    timeoutMs?: number,
    channel: CommandChannel = adapter,
  ): Promise<void> {
    for (const command of commands) await attempt(channel, command, timeoutMs)
  }

  async function resetAdapter(): Promise<void> {
    const reset = async () => {
      const reply = await adapter.sendCommand('ATZ', RESET_TIMEOUT_MS)
      await pause(RESET_PAUSE_MS)
      return reply
    }
    // A busy adapter takes the first command only as a reason to stop.
    if ((await reset()).includes('STOPPED')) await reset()
    for (const command of [...BASIC_SETTINGS, 'ATSP0']) await adapter.sendCommand(command)
    state.protocol = '0'
    state.physicalAddressing = false
    state.headerIsForeign = false
    await sendAll(TIMING_SETTINGS)
    // Its answer doesn't matter: the adapter searches for the car's protocol meanwhile.
    await askCar(adapter, state, '0100', SEARCH_TIMEOUT_MS)
  }

  /** The whitelist still belongs to the car before this one. */
  async function isCarAnswering(): Promise<boolean> {
    const speeds = await Promise.all([readRpm({unlisted: true}), readSpeed({unlisted: true})])
    return speeds.some(speed => speed !== null)
  }

  async function findProtocol(addressing: readonly string[]): Promise<boolean> {
    state.headerIsForeign = addressing.length > 0
    for (const protocol of CAN_PROTOCOLS) {
      await sendAll([`ATSP${protocol}`, ...addressing], SETTING_TIMEOUT_MS)
      if (!(await isCarAnswering())) continue
      state.protocol = protocol
      state.physicalAddressing = addressing.length > 0
      state.headerIsForeign = false
      return true
    }
    const functionalAddressing = addressing.length > 0 ? ['ATCRA', 'ATSH7DF', 'ATFCSH7DF'] : []
    await sendAll([...functionalAddressing, 'ATSP0'], SETTING_TIMEOUT_MS)
    return false
  }

  /** Keeps the protocol that the adapter has found. False: it has not met the car yet. */
  async function learnProtocol(): Promise<boolean> {
    const reply = (await attempt(adapter, 'ATDPN', RESET_TIMEOUT_MS)) ?? ''
    state.protocol = parseDpnProtocol(reply) ?? state.protocol
    return !/^A?0$/.test(reply)
  }

  async function identify(): Promise<void> {
    await attempt(adapter, 'ATI', RESET_TIMEOUT_MS)
    await learnProtocol()
    await readCurrentVin()
  }

  async function initializeElm327(): Promise<ElmInitResult> {
    try {
      await resetAdapter()
      const dataAvailable =
        (await isCarAnswering()) ||
        (await findProtocol([])) ||
        (await findProtocol(ENGINE_ADDRESSING))
      if (dataAvailable) await identify()
      if (!adapter.isConnected()) {
        throw new Error('OBD connection lost during ELM327 initialization')
      }
      if (dataAvailable) return {ok: true, dataAvailable}
      const rawRpmResponse = (await askCar(adapter, state, '010C')) ?? undefined
      const batteryVoltage = await readBatteryVoltageDirect()
      // The car may only be off, and of a kind that the last headers tried would keep silent.
      await reinitializeElm327AfterReconnect().catch(() => {})
      return {ok: true, dataAvailable, rawRpmResponse, batteryVoltage}
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error)
      return {ok: false, dataAvailable: false, error: message}
    }
  }

  /** The adapter's own measurement; needs no car that answers. */
  async function readBatteryVoltageDirect(): Promise<number | null> {
    const reply = (await attempt(adapter, 'ATRV')) ?? ''
    const volts = Number(/(\d+(?:\.\d+)?)\s*V/i.exec(reply)?.[1] ?? Number.NaN)
    return volts > 0 && volts < 30 ? volts : null
  }

  /** After the link came back: the same protocol and addressing as before. */
  async function reinitializeElm327AfterReconnect(): Promise<void> {
    await adapter.sendCommandBatch([
      // Not the first: that one may only stop what a busy adapter was doing.
      ...(state.headerIsForeign ? ['ATE0', DEFAULTS] : []),
      ...BASIC_SETTINGS,
      ...TIMING_SETTINGS,
      `ATSP${state.protocol}`,
      ...(state.physicalAddressing ? ENGINE_ADDRESSING : []),
    ])
    state.headerIsForeign = false
  }

  return {
    initializeElm327,
    readBatteryVoltageDirect,

    reinitializeElm327AfterReconnect,
    learnProtocol,

    reinitElm327AfterReconnect: (channel: CommandChannel = adapter): Promise<void> =>
      sendAll([...BASIC_SETTINGS, ...TIMING_SETTINGS], undefined, channel),

    /** Addresses one control unit, and lets its answers through. */
    async selectHeader(channel: CommandChannel, header: string, timeoutMs?: number): Promise<void> {
      state.headerIsForeign = true
      if (state.physicalAddressing) await attempt(channel, 'ATCRA', timeoutMs)
      await channel.sendCommand(`ATSH${header}`, timeoutMs)
    },

    async restoreHeaderOnce(channel: CommandChannel = adapter): Promise<void> {
      const everyone = usesLongHeaders(state.protocol) ? 'ATSHDB33F1' : 'ATSH7DF'
      const commands = state.physicalAddressing ? ENGINE_ADDRESSING : [everyone]
      await channel.sendCommandBatch(commands, SETTING_TIMEOUT_MS).then(
        () => {
          state.headerIsForeign = false
        },
        () => {},
      )
    },
  }
}

export type Setup = ReturnType<typeof createSetup>
