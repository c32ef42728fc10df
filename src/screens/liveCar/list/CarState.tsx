import {useStore} from 'zustand'
import {judgeCar} from '@/data/carVerdict'
import {useT} from '@/i18n'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useFaults} from '@/services/obd/troubleCodes/faults'
import {STATUS_LOOKS} from '../../diagnose/scan/looks'
import {AlertBanner, BANNER_COLORS} from '../alerts/AlertBanner'
import {useShownFaults} from '../alerts/useShownFaults'
import type {LiveCar} from '../car/liveCar'
import {tellsValues} from '../car/liveNumbers'

/** That all is well with the car, where that is known; `Findings` tells what isn't. */
export function CarState({vehicleId, car}: {vehicleId: number; car: LiveCar}) {
  const {values, isConnected, warning} = car
  const t = useT()
  const hasReading = useStore(values, tellsValues)
  const hasFaults = useShownFaults(vehicleId, values).length > 0
  const {car: told, isKnown} = useFaults(vehicleId)
  // The demo's car has no codes to tell.
  const isDemo = values !== useLiveValues
  const isWell = isDemo || (isKnown && !!told && judgeCar(told).status === 'ok')
  if (!isConnected || warning || !hasReading || hasFaults || !isWell) return null
  return (
    <AlertBanner
      icon={STATUS_LOOKS.ok.icon}
      color={BANNER_COLORS.ok}
      text={t('obd.live_all_good')}
    />
  )
}
