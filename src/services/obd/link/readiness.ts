import type {Device} from '@/platform/app'
import type {Bluetooth, BluetoothState} from '@/platform/bluetooth'
import {inTime} from '@/platform/inTime'
import {pause} from '@/platform/pause'
import type {PermissionAnswer} from '@/platform/permissions'
import type {Off} from '@/platform/types'
import {bleError, messageOf} from './errors'
import type {Log, Transport} from './serialLine'

export type ReadinessPhone = {
  bluetooth: Bluetooth
  device: Device
  permissions: {requestBluetooth(): Promise<PermissionAnswer>; hasBluetooth(): Promise<boolean>}
  servicesOn(): Promise<boolean>
}

const READY_WITHIN_MS = 5000
const SWITCHED_WITHIN_MS = 2000
const PAUSE_MS = 500
/**
 * From then on scanning has permissions of its own and needs no location services, and only the user switches
 * Bluetooth on.
 */
const ANDROID_12 = 31

const final: readonly BluetoothState[] = ['on', 'off', 'unsupported']

/** Whether the phone can talk to an adapter, and what the app can do about it. */
export function createReadiness(phone: ReadinessPhone, log: Log) {
  const {bluetooth, device, permissions} = phone

  const getBluetoothState = (): Promise<BluetoothState> =>
    bluetooth.state().catch(() => 'unknown' as const)

  async function switched(tag: '#enable_bluetooth' | '#restart_bluetooth', work: Promise<void>) {
    try {
      await work
      log(tag, 'ok')
      return true
    } catch (error) {
      log(tag, `failed: ${messageOf(error)}`)
      return false
    }
  }

  /** Waits while Bluetooth is on its way to one of the final states. */
  async function finalState(): Promise<BluetoothState | null> {
    let timer: ReturnType<typeof setTimeout> | undefined
    let off: Off | undefined
    try {
      return await new Promise(resolve => {
        timer = setTimeout(() => resolve(null), READY_WITHIN_MS)
        off = bluetooth.onState(state => {
          if (final.includes(state)) resolve(state)
        })
      })
    } finally {
      clearTimeout(timer)
      off?.()
    }
  }

  /** No limit runs while the phone asks its user. */
  const enable = () =>
    device.apiLevel >= ANDROID_12
      ? bluetooth.enable()
      : inTime(bluetooth.enable(), SWITCHED_WITHIN_MS, new Error('ENABLE_TIMEOUT'))

  /** Older phones ask their user about a search alone. */
  const needsPermission = (transport: Transport) =>
    transport === 'ble' || device.apiLevel >= ANDROID_12

  return {
    getBluetoothState,

    onBluetoothStateChange: (listener: (state: BluetoothState) => void) =>
      bluetooth.onState(listener),

    async waitForBleReady(): Promise<void> {
      const first = await getBluetoothState()
      log('#ble_state', first)
      const state = final.includes(first) ? first : await finalState()
      if (state === 'off') throw bleError('BT_OFF')
      if (state === 'unsupported') throw bleError('BT_UNSUPPORTED')
      if (!state) {
        log('#ble_state', `timeout - kẹt ở ${first}`)
        throw bleError('BT_TIMEOUT')
      }
      if (state !== first) log('#ble_state', `${state} (sau ${first})`)
    },

    tryEnableBluetooth: () => switched('#enable_bluetooth', enable()),

    restartBluetooth: () =>
      switched(
        '#restart_bluetooth',
        inTime(bluetooth.disable(), SWITCHED_WITHIN_MS, new Error('DISABLE_TIMEOUT'))
          .then(() => pause(PAUSE_MS))
          .then(enable),
      ),

    async requestPermissions(transport: Transport = 'ble'): Promise<boolean> {
      if (!needsPermission(transport)) return true
      const {granted, canAskAgain} = await permissions.requestBluetooth()
      log('#permission', `granted=${granted} canAskAgain=${canAskAgain}`)
      return granted
    },

    hasPermissions: async (transport: Transport): Promise<boolean> =>
      !needsPermission(transport) || (await permissions.hasBluetooth()),

    async isLocationServicesEnabled(): Promise<boolean> {
      if (device.apiLevel >= ANDROID_12) return true
      const on = await phone.servicesOn().catch(() => true)
      log('#location_services', String(on))
      return on
    },
  }
}

export type Readiness = ReturnType<typeof createReadiness>
