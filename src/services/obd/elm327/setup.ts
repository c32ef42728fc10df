import {pause} from '@/platform/pause'
import type {Adapter, CommandChannel} from '../adapter'
import {ENGINE_ADDRESSING, usualAddressing} from './addressing'
import {askCar, keepProtocol, readVoltage} from './askCar'
import {BASIC_SETTINGS, configure, DEFAULTS, TIMING_SETTINGS, usualSettings} from './settings'
import {attempt, type ElmState} from './state'
import type {ValueReaders} from './values'
import type {VehicleInformation} from './vehicleInformation'

export type ElmInitResult =
  | {ok: true; dataAvailable: true}
  /** The adapter works but the car gave neither engine nor vehicle speed. */
  | {ok: true; dataAvailable: false; rawRpmResponse?: string; batteryVoltage: number | null}
  | {ok: false; dataAvailable: false; error: string}

const CAN_PROTOCOLS = ['6', '7', '8', '9']

const RESET_TIMEOUT_MS = 3000
const RESET_PAUSE_MS = 500
const SETTING_TIMEOUT_MS = 1000

export function createSetup(
  adapter: Adapter,
  state: ElmState,
  {readRpm, readSpeed}: ValueReaders,
  {readCurrentVin, invalidateVinCache}: VehicleInformation,
) {
  async function resetAdapter(): Promise<void> {
    const reset = async () => {
      const reply = await adapter.sendCommand('ATZ', RESET_TIMEOUT_MS)
      await pause(RESET_PAUSE_MS)
      return reply
    }
    // A busy adapter takes the first command only as a sign to stop.
    if ((await reset()).includes('STOPPED')) await reset()
    await configure(adapter, [...BASIC_SETTINGS, 'ATSP0'])
    Object.assign(state, {
      protocol: '0',
      addressing: {usual: 'everyone', pointedAt: 'usual'},
      answersFrom: new Map(),
      printsFill: null,
      echoes: false,
      off: null,
    } satisfies Partial<ElmState>)
    state.hangs.forget()
    await tryToConfigure(TIMING_SETTINGS)
  }

  const tryToConfigure = (commands: readonly string[], timeoutMs?: number): Promise<unknown> =>
    configure(adapter, commands, timeoutMs).catch(() => {})

  /** Asks whatever the whitelist says, which still belongs to the car before this one. */
  async function isCarAnswering(): Promise<boolean> {
    const speeds = await Promise.all([
      readRpm(adapter, {unlisted: true}),
      readSpeed(adapter, {unlisted: true}),
    ])
    return speeds.some(speed => speed !== null)
  }

  async function findProtocol(addressing: readonly string[]): Promise<boolean> {
    // If this finds nothing, the engine's header stays set and would keep an older car silent.
    if (addressing.length > 0) state.addressing = {usual: 'engine', pointedAt: 'unknown'}
    for (const protocol of CAN_PROTOCOLS) {
      state.protocol = protocol
      await tryToConfigure([`ATSP${protocol}`, ...addressing], SETTING_TIMEOUT_MS)
      if (!(await isCarAnswering())) continue
      state.addressing.pointedAt = 'usual'
      return true
    }
    const functionalAddressing = addressing.length > 0 ? ['ATCRA', 'ATSH7DF', 'ATFCSH7DF'] : []
    await tryToConfigure([...functionalAddressing, 'ATSP0'], SETTING_TIMEOUT_MS)
    state.protocol = '0'
    state.addressing.usual = 'everyone'
    return false
  }

  async function findCar(): Promise<boolean> {
    // The adapter searches for the car's protocol meanwhile.
    await askCar(adapter, state, '0100')
    const {off} = state
    if (!off && (await isCarAnswering())) return true
    // Some cars answer only to the one protocol, or the one address, that they know.
    state.off = null
    if ((await findProtocol([])) || (await findProtocol(ENGINE_ADDRESSING))) return true
    state.off = off
    return false
  }

  async function identify(): Promise<void> {
    await attempt(adapter, 'ATI', RESET_TIMEOUT_MS)
    await keepProtocol(adapter, state)
    await readCurrentVin(adapter)
  }

  /** Once for each new connection. */
  async function initializeElm327(): Promise<ElmInitResult> {
    invalidateVinCache()
    try {
      await resetAdapter()
      const dataAvailable = await findCar()
      if (dataAvailable) await identify()
      if (!adapter.isConnected()) {
        throw new Error('OBD connection lost during ELM327 initialization')
      }
      if (dataAvailable) return {ok: true, dataAvailable}
      // What the search said serves as well: another request would only search again.
      const rawRpmResponse = state.off?.reply ?? (await askCar(adapter, state, '010C')) ?? undefined
      const batteryVoltage = await readVoltage(adapter)
      await reinitializeElm327AfterReconnect().catch(() => {})
      return {ok: true, dataAvailable, rawRpmResponse, batteryVoltage}
    } catch (error) {
      const message = error instanceof Error ? error.message : String(error)
      return {ok: false, dataAvailable: false, error: message}
    }
  }

  /** After the link came back: the same protocol and addressing as before. */
  async function reinitializeElm327AfterReconnect(): Promise<void> {
    const {addressing} = state
    const settings = usualSettings(state)
    await configure(adapter, addressing.pointedAt === 'usual' ? settings : [DEFAULTS, ...settings])
    addressing.pointedAt = 'usual'
  }

  return {
    initializeElm327,
    reinitializeElm327AfterReconnect,

    reinitElm327AfterReconnect: (channel: CommandChannel): Promise<unknown> =>
      configure(channel, [...BASIC_SETTINGS, ...TIMING_SETTINGS]).catch(() => {}),

    async restoreHeaderOnce(channel: CommandChannel): Promise<void> {
      const {addressing} = state
      addressing.pointedAt = 'unknown'
      await configure(channel, usualAddressing(state), SETTING_TIMEOUT_MS).then(
        () => {
          // With an unknown protocol, nobody may be listening to the header that was just set.
          if (state.protocol !== '0') addressing.pointedAt = 'usual'
        },
        () => {},
      )
    },
  }
}

export type Setup = ReturnType<typeof createSetup>
