import {app, build} from '@/platform/app'
import type {BluetoothDevice, BluetoothState} from '@/platform/bluetooth'
import {bluetooth} from '@/platform/bluetooth'
import {btPairing} from '@/platform/btPairing'
import {location} from '@/platform/location'
import {pause} from '@/platform/pause'
import {runtime} from '@/platform/runtime'
import type {Off} from '@/platform/types'
import {PermissionManager} from '@/services/permissions'
import {useObdSessionStore} from '@/stores/obdSession'
import type {Adapter, CommandChannel, SessionLog, SessionLogEntry} from './adapter'
import {CommandQueue} from './link/commandQueue'
import {LinkError, messageOf} from './link/errors'
import {
  closeConnection,
  openLine,
  type Radios,
  sharesConnection,
  type Target,
} from './link/openLine'
import {createReadiness, type Readiness, type ReadinessPhone} from './link/readiness'
import {createScanner, type Scanner, type ScanPhone} from './link/scan'
import type {Opening, SerialLine, Transport} from './link/serialLine'
import {createSessionRecord, type LinkQuality, type SessionInfo} from './link/sessionRecord'
import {createSafeListeners} from './listeners'

/** The PIN of a Classic adapter whose caller names none. */
const DEFAULT_CLASSIC_PIN = build.obdClassicPin ?? '7395'
const CONNECT_TIMEOUT_MS = 12_000
const RECONNECT_TIMEOUT_MS = 8000
const CLOSED_WITHIN_MS = 3000
/** One wait before each attempt. */
const RECONNECT_DELAYS_MS = [1000, 3000, 6000, 10_000, 15_000]

type LinkPhone = Radios & ReadinessPhone & ScanPhone & {holdTimers(): Promise<Off>}

type Recovery = {recovered: boolean; attempts: number}

type LossReason = 'native' | 'command_timeout'

/**
 * The one link to an OBD adapter, over Bluetooth LE or Classic. A lost link is rebuilt by itself;
 * `disconnect` ends it at once, whatever is under way.
 */
export class BleService implements Adapter, SessionLog {
  /** The wanted adapter. Work that has waited for anything goes on only if it is still the same. */
  private target: Target | null = null
  private line: SerialLine | null = null
  private reconnecting = false
  private disconnectFinalized = false
  private timers: Promise<Off | null> | null = null
  private closed: Promise<unknown> = Promise.resolve()

  private readonly ended = createSafeListeners<[]>()
  private readonly reconnectBegins = createSafeListeners<[attempt: number]>()
  private readonly reconnected = createSafeListeners<[]>()
  private readonly recovery = createSafeListeners<[Recovery]>()
  private readonly hung = createSafeListeners<[command: string]>()

  private readonly record = createSessionRecord()
  private readonly queue = new CommandQueue({
    record: this.record,
    isConnected: () => this.isConnected(),
    write: async base64 => this.line?.write(base64),
    onSilence: (command, waited) => this.recoverFromCommandTimeout(command, waited),
    onUnwritable: command => this.makeAnew(`writing ${command} failed`),
  })
  private readonly readiness: Readiness
  private readonly scanner: Scanner

  constructor(private readonly phone: LinkPhone) {
    this.readiness = createReadiness(phone, this.record.log)
    this.scanner = createScanner(phone, this.record)
  }

  /** Lets the phone hand back an adapter that is still linked. */
  ensureInitialized(): void {
    this.phone.bluetooth.onRestored(devices => this.handleRestoredState(devices))
  }

  /** The next use makes the phone's Bluetooth client anew. */
  destroy = (): Promise<void> => this.phone.bluetooth.destroy()

  isConnected = (): boolean => this.line !== null
  isReconnecting = (): boolean => this.reconnecting
  getDeviceId = (): string | null => this.line?.id ?? null
  getDeviceName = (): string | null => this.line?.name ?? this.record.deviceName()

  connect(deviceId: string): Promise<void> {
    return this.begin({transport: 'ble', id: deviceId, name: null, pin: ''})
  }

  connectClassic(address: string, name: string, pin = DEFAULT_CLASSIC_PIN): Promise<void> {
    return this.begin({transport: 'classic', id: address, name, pin})
  }

  /** Never fails. The listeners hear of it once for each connect. */
  async disconnect(): Promise<void> {
    const {target} = this
    this.end('OBD connection closed')
    // Closed before the listeners run: one of them may begin a new link to the same adapter.
    if (target) this.close(target).catch(() => {})
    if (!this.disconnectFinalized) {
      this.disconnectFinalized = true
      this.ended.tell()
      useObdSessionStore.getState().clear()
    }
    // A phone that never answers must not hold up a logout.
    await this.closed
  }

  getBluetoothState = () => this.readiness.getBluetoothState()
  onBluetoothStateChange = (listener: (state: BluetoothState) => void) =>
    this.readiness.onBluetoothStateChange(listener)
  waitForBleReady = () => this.readiness.waitForBleReady()
  tryEnableBluetooth = () => this.readiness.tryEnableBluetooth()
  restartBluetooth = () => this.readiness.restartBluetooth()
  requestPermissions = (transport?: Transport) => this.readiness.requestPermissions(transport)
  hasPermissions = (transport: Transport) => this.readiness.hasPermissions(transport)
  isLocationServicesEnabled = () => this.readiness.isLocationServicesEnabled()
  /** Reports each adapter once. Returns a function that stops the scan. */
  scanForDevices: Scanner['scanForDevices'] = (...search) => this.scanner.scanForDevices(...search)
  stopScan = () => this.scanner.stopScan()

  private async begin(target: Target): Promise<void> {
    if (this.target) throw new LinkError('obd.connect_in_progress', 'CONNECT_IN_PROGRESS')
    this.claim(target)
    this.disconnectFinalized = false
    this.record.clear()
    try {
      this.stopScan()
      await this.open(target, CONNECT_TIMEOUT_MS)
      this.assertWanted(target)
    } catch (error) {
      if (this.target === target) this.end('OBD connection failed')
      throw error
    }
    const deviceName = this.line?.name ?? null
    this.record.startSession(deviceName)
    useObdSessionStore
      .getState()
      .patch({connected: true, reconnecting: false, lost: null, deviceName})
  }

  private assertWanted(target: Target): void {
    if (this.target !== target) throw new Error('BLE connection attempt cancelled')
  }

  private claim(target: Target): void {
    this.target = target
    // Behind a locked screen the system stops the app's timers, and with them the polling of the car.
    this.timers ??= this.phone.holdTimers().catch(() => null)
  }

  private end(reason: string): void {
    this.target = null
    this.reconnecting = false
    this.drop(reason)
    void this.timers?.then(release => release?.())
    this.timers = null
  }

  private drop(reason: string): void {
    this.line?.detach()
    this.line = null
    this.queue.reset(reason)
  }

  /** A new connection waits until the old one is closed, or the phone might close the new one instead. */
  private close(target: Target): Promise<void> {
    const closed = closeConnection(this.phone, target)
    this.closed = Promise.race([Promise.allSettled([this.closed, closed]), pause(CLOSED_WITHIN_MS)])
    return closed
  }

  private async open(target: Target, timeoutMs: number, linked?: BluetoothDevice): Promise<void> {
    let line: SerialLine | null = null
    const isCurrent = () => line !== null && line === this.line
    const opening: Opening = {
      log: this.record.log,
      assertWanted: () => this.assertWanted(target),
      onData: base64 => {
        if (isCurrent()) this.queue.receive(base64)
      },
      onError: error => {
        if (isCurrent()) this.queue.failCurrent(error)
      },
      onLost: () => {
        if (isCurrent()) this.handleTransportDisconnected('native')
      },
    }
    try {
      await this.closed
      opening.assertWanted()
      line = await openLine(this.phone, target, opening, timeoutMs, linked)
      opening.assertWanted()
    } catch (error) {
      line?.detach()
      if (!sharesConnection(target, this.target)) this.close(target).catch(() => {})
      throw error
    }
    this.queue.reset(`${target.transport} connection changed`)
    this.line = line
  }

  private handleTransportDisconnected(reason: LossReason): void {
    const {target} = this
    if (!target) return
    this.drop(`${target.transport} disconnected`)
    void this.attemptReconnect(target, reason)
  }

  private async attemptReconnect(target: Target, reason: LossReason): Promise<void> {
    const {log} = this.record
    this.reconnecting = true
    log('#disconnect', 'unexpected - reconnect grace start')
    for (const [index, delayMs] of RECONNECT_DELAYS_MS.entries()) {
      const attempt = index + 1
      useObdSessionStore.getState().patch({connected: false, reconnecting: true})
      this.reconnectBegins.tell(attempt)
      await pause(delayMs)
      if (this.target !== target) return
      try {
        await this.open(target, RECONNECT_TIMEOUT_MS)
        this.assertWanted(target)
      } catch {
        if (this.target !== target) return
        log('#reconnect', `attempt ${attempt} failed`)
        continue
      }
      this.reconnecting = false
      log('#reconnect', `ok attempt ${attempt}`)
      useObdSessionStore.getState().patch({connected: true, reconnecting: false})
      this.reconnected.tell()
      this.announceRecovery(reason, {recovered: true, attempts: attempt})
      return
    }
    this.end('OBD connection lost')
    this.ended.tell()
    this.announceRecovery(reason, {recovered: false, attempts: RECONNECT_DELAYS_MS.length})
    const {isLive, vehicleId, clear, patch} = useObdSessionStore.getState()
    clear()
    if (isLive) patch({lost: {vehicleId, at: Date.now()}})
  }

  private announceRecovery(reason: LossReason, recovery: Recovery): void {
    if (reason === 'command_timeout') this.recovery.tell(recovery)
  }

  /** An adapter that doesn't even bring its prompt late is taken for dead: the link is made anew. */
  private recoverFromCommandTimeout(command: string, waitedForPrompt: boolean): void {
    const {line, record} = this
    if (!line) return
    this.hung.tell(command)
    const cause = `timeout ${command}`
    if (waitedForPrompt)
      record.log('#command_recovery', `${cause}; no late prompt, reconnecting ${line.transport}`)
    this.makeAnew(cause)
  }

  private makeAnew(cause: string): void {
    const {target, line} = this
    if (!target || !line) return
    const {log} = this.record
    log('#command_recovery', `${cause}; reconnecting ${line.transport}`)
    this.handleTransportDisconnected('command_timeout')
    this.close(target).catch(error => {
      const call = line.transport === 'ble' ? 'BLE cancel' : 'Classic disconnect'
      log('#command_recovery', `${call} failed: ${messageOf(error)}`)
    })
  }

  private async handleRestoredState([device]: BluetoothDevice[]): Promise<void> {
    if (!device || this.target) return
    const target: Target = {transport: 'ble', id: device.id, name: device.name, pin: ''}
    this.claim(target)
    try {
      await this.open(target, CONNECT_TIMEOUT_MS, device)
    } catch {
      if (this.target === target) this.end('BLE attachment failed')
    }
  }

  /** The link has ended for good. */
  addDisconnectListener = this.ended.add
  addHangListener = this.hung.add
  addReconnectingListener = this.reconnectBegins.add
  addReconnectedListener = this.reconnected.add
  /** A silent adapter's link was made anew: tells whether that worked, and after how many attempts. */
  addConnectionRecoveryListener = this.recovery.add

  sendCommand: CommandChannel['sendCommand'] = (...command) =>
    this.queue.channel.sendCommand(...command)
  sendCommandBatch = (commands: readonly string[], timeoutMs?: number): Promise<string[]> =>
    this.queue.channel.sendCommandBatch(commands, timeoutMs)
  exclusive = <Result>(work: (channel: CommandChannel) => Promise<Result>): Promise<Result> =>
    this.queue.exclusive(work)

  getSessionLog = (): SessionLogEntry[] => this.record.entries()
  logDiagnostic = (tag: `#${string}`, text: string): void => this.record.log(tag, text)
  getLinkQuality = (): LinkQuality => this.record.quality()

  getSessionInfo = (): SessionInfo | null => this.record.session()
  /** What follows over the same link is another drive. */
  beginSessionAnew = (): void => this.record.startSession(this.record.deviceName())
  /** What is known of the link that has ended, given out once: to whoever writes the drive's record. */
  consumeSessionInfo = (): SessionInfo | null => this.record.consumeSession()
}

export const bleService = new BleService({
  bluetooth,
  btPairing,
  device: app.device,
  appVersion: build.version,
  permissions: PermissionManager,
  servicesOn: location.servicesOn,
  holdTimers: runtime.holdTimers,
})
