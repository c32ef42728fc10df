import {useEffect} from 'react'
import {loadedVehicles, useVehicles} from '@/api/vehicles'
import {useKivoAgentStore} from '@/kivo/store'
import {pickActiveVehicle} from '@/region'
import {useAuthStore} from '@/stores/auth'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'

/** Wakes Kivo for this user, unless another screen has done so. */
export function useInitKivoAgent(): void {
  const init = useKivoAgentStore(state => state.init)
  const name = useAuthStore(({user}) => user?.name)
  // Keeps the vehicles loaded for `vehicleInQuestion`.
  useVehicles()
  useEffect(() => init(vehicleInQuestion, name), [init, name])
}

/** The car that is linked, else the one that Home shows. Asked anew with each question. */
function vehicleInQuestion(): number | null {
  const {selectedVehicleId} = useSelectedVehicleStore.getState()
  return (
    useObdSessionStore.getState().vehicleId ||
    (pickActiveVehicle(loadedVehicles(), [selectedVehicleId])?.id ?? null)
  )
}
