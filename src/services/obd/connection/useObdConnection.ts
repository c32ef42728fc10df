import {useEffect, useMemo, useState} from 'react'
import {useStore} from 'zustand'
import {useVehicles} from '@/api/vehicles'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {bleService} from '../bleService'
import type {SessionPurpose} from '../session/session'
import {obdConnection} from '.'
import type {AdapterInReach} from './connection'
import {failureOf} from './failure'
import {createAdapterSearch} from './search'

/**
 * The car's connection as a screen shows it, with a search of the screen's own. The connection itself is
 * one for the whole app, and outlives the screen. Live values come from `useLiveValues`.
 */
export function useObdConnection(
  vehicleId: number,
  vehicleName = '',
  purpose: SessionPurpose = 'trip',
) {
  const [search] = useState(() => createAdapterSearch(bleService))
  const {isScanning, failure, ...found} = useStore(search.store)
  const {state, ...car} = useStore(obdConnection.store)
  const {data: vehicles} = useVehicles()

  const actions = useMemo(() => {
    const vehicle = {id: vehicleId, name: vehicleName}
    return {
      adopt: () => obdConnection.adopt(vehicle, purpose),
      /** Whether the car is being read now. */
      async connect(adapter: AdapterInReach): Promise<boolean> {
        search.stop()
        search.fail(null)
        try {
          return await obdConnection.connect(adapter, vehicle, purpose)
        } catch (error) {
          search.fail(failureOf(error))
          return false
        }
      },
    }
  }, [search, vehicleId, vehicleName, purpose])

  useEffect(() => search.stop, [search])
  useEffect(() => {
    actions.adopt()
  }, [actions])
  useEffect(() => {
    if (vehicles) obdConnection.followFuel()
  }, [vehicles])

  const idle = failure ? 'error' : 'disconnected'
  return {
    ...found,
    ...car,
    connectionState: isScanning ? 'scanning' : state === 'disconnected' ? idle : state,
    isConnected: state === 'connected',
    failure,
    startScan: search.start,
    stopScan: search.stop,
    connect: actions.connect,
    cancel: obdConnection.cancel,
    disconnect: obdConnection.disconnect,
    refreshCapability: obdConnection.refreshCapability,
    confirmVehicleSwitch,
    dismissVehicleSwitchSuggestion: obdConnection.dismissVehicleSwitchSuggestion,
  } as const
}

/** The vehicle that the car turned out to be is the one that the user means from now on. */
async function confirmVehicleSwitch() {
  const vehicle = await obdConnection.confirmVehicleSwitch()
  if (vehicle) useSelectedVehicleStore.getState().setSelectedVehicleId(vehicle.id)
  return vehicle
}
