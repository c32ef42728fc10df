import {obdConnection} from '@/services/obd/connection'
import type {ConnectedVehicle} from '@/services/obd/connection/connection'
import {shallSwitchVehicle} from './questions'

/** By its VIN, the car that has just been linked may be another of the account's: the user decides. */
export async function whoseCar(vehicle: ConnectedVehicle): Promise<ConnectedVehicle> {
  const other = obdConnection.store.getState().suggestedVehicleSwitch
  if (!other) return vehicle
  if (await shallSwitchVehicle(other.name))
    return (await obdConnection.confirmVehicleSwitch()) ?? vehicle
  obdConnection.dismissVehicleSwitchSuggestion()
  return vehicle
}
