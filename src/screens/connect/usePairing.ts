import {useEffect, useState} from 'react'
import {confirm, showFailure, tell} from '@/components/dialogs/dialogs'
import {useT} from '@/i18n'
import {
  getPairingForVehicle,
  type Pairing,
  removePairingForVehicle,
  setAutoConnect,
} from '@/services/obd/pairings'
import type {createSetup} from './setup'

type Setup = Pick<ReturnType<typeof createSetup>, 'followSwitch' | 'leaveToUser'>

/** The adapter remembered for a vehicle, and what the user can say about it. */
export function usePairing(vehicleId: number, vehicleName: string, setup: Setup) {
  const t = useT()
  const [pairing, setPairing] = useState<Pairing | null>()
  const [isForgetting, setForgetting] = useState(false)

  useEffect(() => {
    let isWanted = true
    setPairing(undefined)
    getPairingForVehicle(vehicleId)
      .catch(() => null)
      .then(found => isWanted && setPairing(found))
    return () => {
      isWanted = false
    }
  }, [vehicleId])

  async function remove() {
    setForgetting(true)
    try {
      await setup.leaveToUser()
      await removePairingForVehicle(vehicleId)
      setPairing(null)
      tell('common.done', 'obd.forget_device_done')
    } catch {
      showFailure()
    } finally {
      setForgetting(false)
    }
  }

  return {
    /** Undefined until it has been read. */
    pairing,
    isForgetting,
    switchAutoConnect(autoConnect: boolean) {
      setPairing(before => before && {...before, autoConnect})
      setAutoConnect(vehicleId, autoConnect)
        .then(setup.followSwitch)
        .catch(() => {})
    },
    forget: () =>
      confirm({
        title: 'obd.forget_device_title',
        message: 'obd.forget_device_body',
        params: {vehicle: vehicleName || t('obd.pair_this_vehicle')},
        action: 'common.confirm',
        isDestructive: true,
        onConfirm: remove,
      }),
  }
}
