import {vehicleName} from '@/api/vehicleFacts'
import {loadedVehicles} from '@/api/vehicles'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {obdConnection} from '@/services/obd/connection'
import {findVehicleByVin, knownVehicles} from '@/services/obd/connection/accountVehicles'
import type {ConnectedVehicle} from '@/services/obd/connection/connection'
import {type UnclaimedCar, useObdSessionStore} from '@/stores/obdSession'

/** The vehicle of the car that has just been linked. Where only the user can say whose it is, they are asked. */
export async function whoseCar(): Promise<ConnectedVehicle> {
  const {unclaimed} = obdConnection.store.getState()
  if (unclaimed) await askWhoseCar(unclaimed)
  const {vehicleId, vehicleName} = useObdSessionStore.getState()
  return {id: vehicleId ?? 0, name: vehicleName ?? ''}
}

/** Resolves once the answer counts. Put off, the question stays open wherever `WhoseCarCard` stands. */
export async function askWhoseCar(car: UnclaimedCar): Promise<void> {
  const all = await knownVehicles()
  const linkedFor = all.filter(({id}) => id === car.vehicleId)
  const likely = findVehicleByVin(all, car.vin, car.vehicleId)
  const first = likely ? [...linkedFor, likely] : linkedFor
  const vehicles = [...first, ...all.filter(vehicle => !first.includes(vehicle))]
  const answer = await new Promise<ConnectedVehicle | null>(resolve =>
    ask({
      title: likely
        ? translate('obd.vehicle_switch_suggestion_title', {name: vehicleName(likely)})
        : translate('obd.whose_car_title'),
      message: whyAsked(car),
      buttons: [
        ...vehicles.map(vehicle => ({
          text: vehicleName(vehicle),
          onPress: () => resolve({id: vehicle.id, name: vehicleName(vehicle)}),
        })),
        {text: translate('obd.whose_car_none'), onPress: () => resolve({id: 0, name: ''})},
        {text: translate('common.later'), style: 'cancel', onPress: () => resolve(null)},
      ],
    }),
  )
  if (answer) await obdConnection.claim(car, answer)
}

/** What speaks against the vehicle for which the car was linked. */
export function whyAsked({vin, vehicleId}: UnclaimedCar): string {
  const linkedFor = loadedVehicles().find(({id}) => id === vehicleId)
  const name = vehicleName(linkedFor) || translate('obd.vehicle_this')
  return translate('obd.whose_car_ask', {vin, name})
}
