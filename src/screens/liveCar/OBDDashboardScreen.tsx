import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useEffect, useMemo, useState} from 'react'
import {createStore, useStore} from 'zustand'
import {confirm} from '@/components/dialogs/dialogs'
import {Page} from '@/components/page/Page'
import type {RootRoutes} from '@/navigation/routes'
import {whoseCar} from '@/screens/connect/whoseCar'
import {liveHistoryOf} from '@/screens/liveCar/car/liveHistory'
import {useLiveNumber} from '@/screens/liveCar/car/liveNumbers'
import {PipCompactView} from '@/screens/liveCar/cockpit/pip/PipCompactView'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {useAuthStore} from '@/stores/auth'
import {useBackground} from './background/useBackground'
import {useFirstTimePrompts} from './background/useFirstTimePrompts'
import type {LiveCar} from './car/liveCar'
import {useExtendedProbe} from './car/useExtendedProbe'
import {useLinkedCar} from './car/useLinkedCar'
import {useShownVehicle} from './car/useShownVehicle'
import {CockpitView} from './cockpit/CockpitView'
import type {LiveTab} from './cockpit/LiveTabBar'
import {useMapFeed} from './cockpit/map/useMapFeed'
import {useStyleChoice} from './cockpit/stylePicker/useStyleChoice'
import {useCockpitDisplay} from './cockpit/useCockpitDisplay'
import {useLongRest} from './cockpit/useLongRest'
import type {DemoStage} from './demo/useDemoCar'
import {useDemoCar} from './demo/useDemoCar'
import {ListView} from './list/ListView'
import {isParked} from './position/isParked'
import {PhonePositions} from './position/PhonePositions'
import type {Positions, Whereabouts} from './position/positions'
import {speedAlong, speedOf} from './position/speed'
import {useLocationAllowed} from './position/useLocationAllowed'
import {useViewMode, type ViewMode} from './useViewMode'

// Exported from here, so that all of the cockpit is one chunk: what two chunks share loads with the app.
export {StyleTile} from '@/screens/vehicles/detail/StyleTile'

type Props = NativeStackScreenProps<RootRoutes, 'OBDDashboard'>

const DEMO_STAGES: Record<DemoStage, DemoStage> = {0: 1, 1: 2, 2: 0}

/** The running car, as a list of its values or as a cockpit to drive with. */
export default function OBDDashboardScreen({route, navigation}: Props) {
  const params: Partial<RootRoutes['OBDDashboard']> = route.params ?? {}
  const {deviceName = 'OBD', startMode} = params
  const isDemo = useAuthStore(({user}) => user?.can_export_obd_log === true) && params.demo === true
  const opensAsCockpit = startMode === 'gauge'

  const [demoStage, setDemoStage] = useState<DemoStage>(0)
  const demo = useDemoCar(isDemo, demoStage, params.demoRoute)
  const linked = useLinkedCar(params.vehicleId ?? 0, params.vehicleName)
  const car = isDemo ? demo.car : linked
  const {isConnected, connectionState} = car
  const isLinked = !isDemo && isConnected
  const vehicle = useShownVehicle(params, isDemo)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the next car's charts begin anew
  useEffect(() => liveHistoryOf(car.values).start(), [car.values, vehicle.id])
  const [phone] = useState(() => createStore<Whereabouts>(() => NOWHERE))
  const positions: Positions = (demoStage === 0 && demo.drive) || phone
  const map = useMapFeed(vehicle, positions)
  const isSimulated = isDemo && demoStage === 0
  const location = useLocationAllowed(
    !isSimulated && (opensAsCockpit || map.isOn),
    // Without a car only the phone can tell whether anybody drives.
    async isOver =>
      isDemo || connectionState === 'disconnected' || isParked(car.values, positions, isOver),
  )

  const background = useBackground({
    vehicleId: vehicle.id,
    isLinked,
    isLocationOff: location.isOff,
  })
  useFirstTimePrompts({
    vehicleId: vehicle.id,
    isDemo,
    isConnected,
    drivesByPhone: opensAsCockpit,
    values: car.values,
    positions,
    allowTrips: background.allowTrips,
    isPhoneAsking: location.isAsking,
  })
  useExtendedProbe(vehicle.id, isLinked)

  const [mode, showMode] = useViewMode(vehicle.id, opensAsCockpit ? 'gauge' : 'grid')
  const choice = useStyleChoice(vehicle.id, mode === 'gauge')
  const [tab, setTab] = useState<LiveTab>('gauges')
  const isInPip = useCockpitDisplay({
    isCockpit: mode === 'gauge',
    isLinked: isConnected || connectionState === 'reconnecting',
    isLeft: useLongRest(car.values, positions),
  })

  function show(chosen: ViewMode): void {
    // Without a car, the gauges alone have something to show.
    if (chosen === 'gauge' && !isConnected) setTab('gauges')
    showMode(chosen)
  }

  const isWithoutCar = opensAsCockpit && connectionState === 'disconnected'

  function leaveCockpit(): void {
    // The list of the car's values would be empty, and open in place of the cockpit from then on.
    if (isWithoutCar) navigation.goBack()
    else show('grid')
  }

  function handleConnect(): void {
    navigation.navigate('OBDSetup', {vehicleId: vehicle.id, vehicleName: vehicle.name})
  }

  function handleDisconnect(): void {
    if (isDemo) navigation.goBack()
    else
      confirm({
        title: 'obd.disconnect_title',
        message: 'obd.disconnect_confirm',
        action: 'obd.disconnect_title',
        isDestructive: true,
        onConfirm: disconnect,
      })
  }

  async function disconnect(): Promise<void> {
    await linked.disconnect().catch(() => {})
    useObdAutoConnectSettingsStore.getState().suppressForSession()
    // The user may have left this screen meanwhile.
    if (!navigation.isFocused()) return
    navigation.replace('OBDSetup', {
      vehicleId: vehicle.id,
      vehicleName: vehicle.name,
      suppressAutoConnect: true,
    })
  }

  async function handleWhoseCar(): Promise<void> {
    const {id: vehicleId, name: vehicleName} = await whoseCar()
    if (vehicleId) navigation.replace('OBDDashboard', {...params, vehicleId, vehicleName})
  }

  const shown = {
    vehicle,
    car,
    onConnect: handleConnect,
    onDisconnect: handleDisconnect,
    onAskWhoseCar: handleWhoseCar,
  }
  return (
    <Page>
      <PhonePositions isWanted={!isSimulated && location.isAllowed} into={phone} />
      {isInPip ? (
        <Pip car={car} positions={positions} />
      ) : mode === 'gauge' ? (
        <CockpitView
          key={vehicle.id}
          {...shown}
          positions={positions}
          map={map}
          choice={choice}
          hindrance={location.hindrance}
          tab={tab}
          onTab={setTab}
          demo={
            isDemo
              ? {stage: demoStage, onPress: () => setDemoStage(DEMO_STAGES[demoStage])}
              : undefined
          }
          onBack={leaveCockpit}
        />
      ) : (
        <ListView
          {...shown}
          deviceName={deviceName}
          background={background}
          onShowCockpit={() => show('gauge')}
        />
      )}
    </Page>
  )
}

const NOWHERE = {position: null}

type PipProps = {car: Pick<LiveCar, 'values' | 'isConnected'>; positions: Positions}

/** All that the small picture over other apps has room for. */
function Pip({car: {values, isConnected}, positions}: PipProps) {
  const speed = useMemo(
    () => (isConnected ? speedOf(values, positions) : speedAlong(positions)),
    [values, isConnected, positions],
  )
  const speedKmh = useLiveNumber(speed, value => value)
  const rpm = useStore(values, ({fast, smoothed}) => fast?.rpm ?? smoothed?.rpm)
  return <PipCompactView speedKmh={speedKmh} rpm={isConnected ? (rpm ?? null) : null} />
}
