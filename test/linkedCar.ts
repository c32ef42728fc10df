import {ADAPTER} from '@/platform/simulated/car/central'
import {bleService} from '@/services/obd/bleService'
import {type ElmInitResult, elm327} from '@/services/obd/elm327'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {obdSessionStateMachine as states} from '@/services/obd/session/stateMachine'
import {useObdSessionStore} from '@/stores/obdSession'

type Vehicle = {id: number; make: string; model: string}

/** Links the simulated car's adapter and begins its session, as the connection does. */
export async function linkCar({id, make, model}: Vehicle): Promise<ElmInitResult> {
  states.setConnecting()
  await bleService.connect(ADAPTER.id)
  states.setConnected()
  const result = await elm327.initializeElm327()
  if (!result.ok) throw new Error(result.error)
  states.setElmReady()
  const capability = result.dataAvailable ? await elm327.discoverCapability(bleService, id) : null
  elm327.setActivePidWhitelist(capability?.supportedPids ?? null)
  elm327.setActiveVehicleId(id)
  elm327.setActiveVehicleMakeModel(make, model)
  obdLiveMonitor.setSessionCapability(capability)
  obdLiveMonitor.setFuelProfile(true)
  useObdSessionStore.getState().patch({vehicleId: id, vehicleName: null})
  obdLiveMonitor.start(id)
  return result
}
