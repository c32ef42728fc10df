import type {BtPairing, ClassicDevice} from '../../btPairing/types'
import {createListeners} from '../../listeners'
import {pause} from '../../pause'
import type {Operations} from '../operations'
import type {SimulatedCentral} from './central'
import type {SimulatedCar} from './index'

export const CLASSIC_ADAPTER: ClassicDevice = {
  address: '00:1D:A5:07:32:70',
  name: 'VLINK 3270 Classic',
  bonded: true,
}
/** Paired too, and somewhere else. */
export const HEADPHONES: ClassicDevice = {
  address: 'F8:4E:17:55:0C:02',
  name: 'Headphones',
  bonded: true,
}

const PIN = '7395'
const CONNECT_MS = 600
const LIST_MS = 300
const UNREACHED_MS = 5000

type Parts = {
  operations: Operations
  car: SimulatedCar
  central: SimulatedCentral
  /** Whether its user lets the app use Bluetooth devices. */
  isAllowed?(): boolean
}

/** The same adapter over Bluetooth Classic, in place of our native module. */
export function createClassic({operations, car, central, isAllowed = () => true}: Parts) {
  const data = createListeners<{data: string}>()
  const disconnected = createListeners<{reason?: string}>()
  let open = false
  let giveUp: (() => void) | null = null

  function close(): boolean {
    const wasOpen = open
    open = false
    giveUp?.()
    return wasOpen
  }

  car.onLost(reason => {
    if (close()) disconnected.tell(reason === null ? {} : {reason})
  })
  central.settings.subscribe(({state}) => {
    if (state !== 'on' && close()) disconnected.tell({reason: 'Bluetooth is off'})
  })
  car.adapter.onBytes(text => {
    if (open) data.tell({data: btoa(text)})
  })

  const pass = (ms: number) =>
    new Promise<void>((resolve, reject) => {
      const timer = setTimeout(resolve, ms)
      giveUp = () => {
        clearTimeout(timer)
        reject(failure('connectClassic', 'The connection was closed'))
      }
    })

  function requireReady(call: string): void {
    if (central.settings.getState().state !== 'on')
      throw failure(call, 'Bluetooth đang tắt - bật Bluetooth rồi thử lại')
    if (!isAllowed())
      throw failure(call, 'java.lang.SecurityException: Need android.permission.BLUETOOTH_CONNECT')
  }

  const isThere = (address: string) =>
    address === CLASSIC_ADAPTER.address && car.adapter.isPowered()

  return {
    connectClassic: (address, pin) =>
      operations.run('btPairing.connectClassic', [address, pin], async () => {
        requireReady('connectClassic')
        close()
        await pass(CONNECT_MS)
        if (!isThere(address) || car.faults.strikes('refusedConnect'))
          throw failure('connectClassic', 'Không kết nối được với thiết bị')
        if (pin !== PIN) throw failure('connectClassic', 'The PIN is wrong')
        open = true
      }),

    writeClassic: base64 =>
      operations.run('btPairing.writeClassic', [base64], () => {
        if (!open) throw failure('writeClassic', 'There is no connection')
        if (car.faults.strikes('writeError')) throw failure('writeClassic', 'Broken pipe')
        car.adapter.receive(atob(base64))
      }),

    disconnectClassic: () =>
      operations.run('btPairing.disconnectClassic', [], () => {
        close()
      }),

    discoverDevices: () =>
      operations.run('btPairing.discoverDevices', [], async () => {
        requireReady('discoverDevices')
        await pause(LIST_MS)
        return [HEADPHONES, CLASSIC_ADAPTER]
      }),

    isInReach: address =>
      operations.run('btPairing.isInReach', [address], async () => {
        requireReady('isInReach')
        const isFree = isThere(address) && !open
        await pause(isFree ? CONNECT_MS : UNREACHED_MS)
        return isFree
      }),

    syncAutoWakeDevices: (first, second) =>
      operations.run('btPairing.syncAutoWakeDevices', [first, second], () => {}),

    onClassicData: data.add,
    onClassicDisconnected: disconnected.add,
  } satisfies BtPairing
}

/** An error as Expo passes it on from a native module. */
const failure = (call: string, cause: string) =>
  new Error(`Call to function 'TarquelBtPairing.${call}' has been rejected.\n→ Caused by: ${cause}`)
