import {useEffect} from 'react'
import {obdApi} from '@/api/obd'
import {useVehicle, type Vehicle} from '@/api/vehicles'
import {bleService} from '@/services/obd/bleService'
import {elm327} from '@/services/obd/elm327'
import {useAuthStore} from '@/stores/auth'

const MONITORS = 10

/** Has a tester's car tell more than any screen shows, once a connection; the session log keeps it. */
export function useExtendedProbe(vehicleId: number, isLinked: boolean): void {
  const isTester = useAuthStore(({user}) => user?.can_export_obd_log === true)
  const {data, isLoading} = useVehicle(isTester ? vehicleId : null)
  const vehicle = data?.vehicle
  useEffect(() => {
    // Without the vehicle's make nobody could use what is found.
    if (!isLinked || !isTester || isLoading) return
    if (elm327.claimExtendedProbeForSession()) probe(vehicle).catch(() => {})
  }, [isLinked, isTester, isLoading, vehicle])
}

async function probe(vehicle: Vehicle | undefined): Promise<void> {
  const monitors = await elm327.readMode06SupportedMids(bleService)
  for (const monitor of monitors.slice(0, MONITORS)) {
    await elm327.readMode06TestResults(bleService, monitor)
  }
  const found = await elm327.probeEcuHeaders()
  const make = vehicle?.make?.trim()
  const model = vehicle?.model?.trim()
  if (!make || !model || !found.length) return
  const results = found.map(({module, header, responded}) => ({module, header, responded}))
  await obdApi.ecuHeaders.report(make, model, results)
}
