import {createStore} from 'zustand/vanilla'
import {vehicleName as nameOf} from '@/api/vehicleFacts'
import type {RootRoutes} from '@/navigation/routes'
import {btPairing, type ClassicDevice} from '@/platform/btPairing'
import {pickActiveVehicle} from '@/region'
import {isKnownAdapterName} from '@/services/obd/adapterNames'
import {bleService} from '@/services/obd/bleService'
import {obdConnection} from '@/services/obd/connection'
import {currentNameOf, knownVehicles} from '@/services/obd/connection/accountVehicles'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import type {AdapterInReach, ConnectedVehicle} from '@/services/obd/connection/connection'
import {type ConnectionFailure, failureOf} from '@/services/obd/connection/failure'
import {createAdapterSearch} from '@/services/obd/connection/search'
import {LinkError} from '@/services/obd/link/errors'
import {getPairingForDevice, getPairingForVehicle} from '@/services/obd/pairings'
import {onReturnToApp} from '@/services/returnToApp'
import {useObdSessionStore} from '@/stores/obdSession'
import {shallMoveAdapter} from './questions'
import {mayEndDrive} from './runningDrive'
import {whoseCarIfParked} from './whoseCar'

type Transport = AdapterInReach['transport']

/** The vehicle's own adapter may get its power only when the engine starts. */
const LOOKS_AGAIN_AFTER_MS = 15_000
const LOOKS_AT_MOST = 20

type Setup = {
  mode: Transport
  /** The search lists every device, not only adapters of known makes. */
  showAll: boolean
  /** The vehicle's own adapter is linked as soon as it is found. */
  willLinkByItself: boolean
  /** The phone may still ask its user for the permission to search. */
  isPreparing: boolean
  isBluetoothOff: boolean
  /** The devices that are paired in the phone's own settings. */
  classicDevices: ClassicDevice[]
  isLoadingClassic: boolean
  /** The vehicle's own Classic adapter is asked again and again until it answers. */
  isAwaitingClassic: boolean
  /** The adapter that was last to be linked, in the lists of now. */
  chosenId: string | null
  /** Why it wasn't or, where none was chosen, why the paired ones couldn't be listed. */
  failure: ConnectionFailure | null
}

/** Finds an adapter and links it, by a tap or by itself. `onLive` goes on to the car. */
export function createSetup(
  {
    vehicleId = 0,
    vehicleName = '',
    purpose = 'trip',
    autoConnectDeviceId,
    suppressAutoConnect,
  }: NonNullable<RootRoutes['OBDSetup']>,
  onLive: (vehicle: ConnectedVehicle, deviceName: string) => void,
) {
  const vehicle: ConnectedVehicle = {id: vehicleId, name: vehicleName}
  const search = createAdapterSearch(bleService)
  const store = createStore<Setup>(() => ({
    mode: 'ble',
    showAll: false,
    willLinkByItself: false,
    isPreparing: true,
    isBluetoothOff: false,
    classicDevices: [],
    isLoadingClassic: false,
    isAwaitingClassic: false,
    chosenId: null,
    failure: null,
  }))
  /** The adapter that is linked without a tap. */
  let target: {id: string; transport: Transport} | null = null
  let isLeftToUser = false
  let isLinking = false
  let isOpen = false
  /** The screen turns to Classic by itself once at most, and never against the user's choice. */
  let mayTurnToClassic = !autoConnectDeviceId
  let looks = 0
  let nextLook: ReturnType<typeof setTimeout> | undefined
  /** An adapter takes one connection at a time, and asking it is one. */
  let asking: Promise<boolean> = Promise.resolve(false)

  /** The adapter that the screen was opened for, such as by a tag, else the vehicle's own. */
  async function findTarget(): Promise<typeof target> {
    if (isLeftToUser) return null
    if (autoConnectDeviceId) {
      const known = await getPairingForDevice(autoConnectDeviceId)
      return {id: autoConnectDeviceId, transport: known?.transport ?? 'ble'}
    }
    const {enabled, sessionSuppressed} = useObdAutoConnectSettingsStore.getState()
    if (!enabled || sessionSuppressed || suppressAutoConnect) return null
    const own = await getPairingForVehicle(vehicleId)
    if (!own || own.autoConnect === false) return null
    return {id: own.bleDeviceId, transport: own.transport ?? 'ble'}
  }

  async function chooseTarget(): Promise<void> {
    target = await findTarget()
    store.setState({willLinkByItself: !!target && !autoConnectDeviceId})
    if (!target) store.setState({isAwaitingClassic: false})
  }

  async function scan(): Promise<void> {
    store.setState({chosenId: null, failure: null, isPreparing: true})
    await chooseTarget()
    const own = target ?? (mayTurnToClassic ? await getPairingForVehicle(vehicleId) : null)
    if (!isOpen) return
    if (own?.transport === 'classic') await showMode('classic')
    else await search.start(store.getState().showAll)
    store.setState({isPreparing: false})
  }

  /** The phone lists a paired adapter wherever it is: only one that answers is in reach. */
  function isInReach(address: string): Promise<boolean> {
    asking = btPairing.isInReach(address).catch(() => false)
    return asking
  }

  async function loadClassic(hasAnswered = false): Promise<void> {
    store.setState({isLoadingClassic: true, chosenId: null, failure: null})
    try {
      if (!(await bleService.requestPermissions('classic')))
        throw new LinkError('obd.permission_denied')
      const classicDevices = await btPairing.discoverDevices()
      store.setState({classicDevices, isLoadingClassic: false})
      const wanted = classicDevices.find(({address}) => address === target?.id)
      const wasLinked = !isIn('disconnected')
      store.setState({isAwaitingClassic: !!wanted})
      const isThere = !!wanted && (hasAnswered || (await isInReach(wanted.address)))
      // The user may have chosen another one meanwhile.
      if (isThere && (wasLinked || awaited()))
        await linkByItself({transport: 'classic', id: wanted.address, name: wanted.name})
      else stayLinked()
      if (target?.transport === 'classic') lookAgain()
    } catch (error) {
      store.setState({isLoadingClassic: false, failure: failureOf(error)})
    }
  }

  async function showMode(mode: Transport): Promise<void> {
    mayTurnToClassic = false
    store.setState({mode, chosenId: null, failure: null})
    if (mode === 'ble') return
    search.stop()
    await loadClassic()
  }

  /** For a user who comes back from the phone's settings, where they may have allowed the search. */
  async function searchWhenAllowed(): Promise<void> {
    const {mode} = store.getState()
    const {failure} = (mode === 'ble' ? search.store : store).getState()
    const isForbidden =
      failure?.key === 'obd.permission_denied' || failure?.key === 'obd.location_services_off'
    if (!isForbidden) return
    const isAllowed =
      (await bleService.hasPermissions(mode)) && (await bleService.isLocationServicesEnabled())
    if (isAllowed && isOpen) await searchAgain()
  }

  const searchAgain = () => (store.getState().mode === 'ble' ? scan() : loadClassic())

  /** Turns to Classic on a phone without Bluetooth LE, and for an adapter that only speaks Classic. */
  async function considerClassic(): Promise<void> {
    const hasNoLe = search.store.getState().failure?.key === 'obd.bluetooth_unsupported'
    const paired = hasNoLe ? [] : await btPairing.discoverDevices().catch(() => [])
    const isBetter = hasNoLe || paired.some(({name}) => isKnownAdapterName(name))
    if (isBetter && mayTurnToClassic && isOpen) await showMode('classic')
  }

  function linkFound(): void {
    const {isScanning, foundDevices} = search.store.getState()
    const wanted = isScanning && foundDevices.find(({id}) => id === target?.id)
    if (wanted) linkByItself({...wanted, transport: 'ble'})
  }

  /** Keeps what the screen, or a tag, has promised: the adapter is linked once it is found. */
  function lookAgain(): void {
    if (looks++ >= LOOKS_AT_MOST) {
      store.setState({isAwaitingClassic: false})
      return
    }
    clearTimeout(nextLook)
    nextLook = setTimeout(async () => {
      const wanted = awaited()
      if (wanted?.transport === 'ble') search.start(store.getState().showAll)
      if (wanted?.transport !== 'classic') return
      if (!(await isInReach(wanted.id))) lookAgain()
      else if (awaited()) loadClassic(true)
    }, LOOKS_AGAIN_AFTER_MS)
  }

  function awaited(): typeof target {
    const {mode, isBluetoothOff} = store.getState()
    const isWanted = isOpen && !isLinking && !isLeftToUser && target?.transport === mode
    // The search itself would ask its user to switch Bluetooth on.
    return isWanted && !isBluetoothOff && isIn('disconnected') ? target : null
  }

  async function linkByItself(adapter: AdapterInReach): Promise<void> {
    if (isOpen && !isLeftToUser) await link(adapter)
  }

  async function link(adapter: AdapterInReach): Promise<void> {
    if (isLinking) return
    isLinking = true
    search.stop()
    store.setState({chosenId: adapter.id, failure: null})
    try {
      const mayLink = !autoConnectDeviceId || (await mayEndDrive(vehicle))
      if (!mayLink || !(await mayTake(adapter))) {
        isLeftToUser = true
        isLinking = false
        if (!isIn('disconnected')) showLinked()
        else if (adapter.transport === 'ble') scan()
        return
      }
      if (!isIn('disconnected')) await obdConnection.disconnect()
      if (adapter.transport === 'classic') await asking
      const car = vehicleId
        ? {...vehicle, isChosen: !autoConnectDeviceId}
        : await likelyVehicle(adapter)
      if (!(await obdConnection.connect(adapter, car, purpose))) return
      const whose = isOpen ? await whoseCarIfParked() : car
      if (isOpen) onLive(whose, adapter.name)
    } catch (error) {
      store.setState({failure: failureOf(error)})
    } finally {
      isLinking = false
    }
  }

  /** For a screen opened without a vehicle, such as from the guide: the drive would be nobody's, and lost. */
  async function likelyVehicle({id}: AdapterInReach): Promise<ConnectedVehicle> {
    const paired = await getPairingForDevice(id)
    const likely = pickActiveVehicle(await knownVehicles(), [paired?.vehicleId])
    return likely ? {id: likely.id, name: nameOf(likely)} : vehicle
  }

  /** An adapter that has served another vehicle moves only by the user's will. */
  async function mayTake({id}: AdapterInReach): Promise<boolean> {
    const before = vehicleId ? await getPairingForDevice(id) : null
    if (!before || before.vehicleId === vehicleId) return true
    const owner = await currentNameOf(before)
    return !owner || shallMoveAdapter(owner, vehicleName)
  }

  /** A car linked before this screen, or meanwhile by the app itself, needs no search. */
  async function followLink(): Promise<void> {
    if (isLinking) return
    isLinking = true
    const {vehicleId: id, vehicleName: name} = useObdSessionStore.getState()
    let car: ConnectedVehicle = {id: id ?? 0, name: name ?? ''}
    const isSameCar = obdConnection.rememberCar()
    if (vehicleId && car.id && car.id !== vehicleId) {
      if (autoConnectDeviceId) {
        const isNamed = autoConnectDeviceId === bleService.getDeviceId()
        if (!isNamed && !isLeftToUser && !isIn('disconnected')) {
          // The user may have changed cars. The first stays linked until the second is found.
          isLinking = false
          if (!target) await scan()
          return
        }
      } else if (
        isIn('connected') &&
        (await shallMoveAdapter(car.name, vehicleName)) &&
        isSameCar()
      ) {
        await obdConnection.moveTo(vehicle)
        car = vehicle
      }
    }
    if (isOpen && isIn('connected')) onLive(car, bleService.getDeviceName() ?? 'OBD2')
    isLinking = false
    if (isOpen && isIn('disconnected')) await scan()
  }

  /** The adapter that the link names isn't in reach: the one that is linked goes on. */
  function stayLinked(): void {
    if (!autoConnectDeviceId || isIn('disconnected')) return
    isLeftToUser = true
    showLinked()
  }

  function showLinked(): void {
    if (isIn('connected')) followLink()
  }

  const isIn = (state: ReturnType<typeof obdConnection.store.getState>['state']) =>
    obdConnection.store.getState().state === state

  return {
    store,
    search: search.store,
    link,
    scan,
    loadClassic: () => loadClassic(),
    showMode,
    async setShowAll(showAll: boolean): Promise<void> {
      store.setState({showAll})
      await scan()
    },

    /** For a user who has switched whether the vehicle's adapter links by itself. */
    async followSwitch(): Promise<void> {
      await chooseTarget()
      linkFound()
      if (!awaited() || search.store.getState().isScanning) return
      looks = 0
      await searchAgain()
    },

    /** For a user who forgets the adapter: it would be remembered again as soon as it is linked. */
    async leaveToUser(): Promise<void> {
      isLeftToUser = true
      await chooseTarget()
      const isItsLink = isLinking || useObdSessionStore.getState().vehicleId === vehicleId
      if (isItsLink && (isIn('connecting') || isIn('reconnecting'))) await obdConnection.cancel()
    },

    /** For a user who comes back from another screen, behind which a car was linked. */
    showLinked,

    /** Begins to search. The returned function ends that; a link stays. */
    open(): () => void {
      isOpen = true
      const offs = [
        obdConnection.store.subscribe(({state}, before) => {
          if (state !== before.state) followLink()
        }),
        search.store.subscribe(({isScanning, foundDevices, failure}, before) => {
          linkFound()
          const hasEnded = before.isScanning && !isScanning && !isLinking
          const awaitsTarget = target?.transport === 'ble' && !failure
          if (hasEnded && awaitsTarget) lookAgain()
          else if (hasEnded && !foundDevices.length && mayTurnToClassic) considerClassic()
          if (hasEnded) stayLinked()
        }),
        bleService.onBluetoothStateChange(state => {
          // Android also tells that it is switching Bluetooth on: only "on" and "off" count.
          if (state === 'off') store.setState({isBluetoothOff: true})
          if (state !== 'on' || !store.getState().isBluetoothOff) return
          store.setState({isBluetoothOff: false})
          if (isIn('disconnected')) searchAgain()
        }),
        onReturnToApp(searchWhenAllowed),
      ]
      followLink()
      return () => {
        isOpen = false
        clearTimeout(nextLook)
        for (const off of offs) off()
        search.stop()
      }
    },
  }
}
