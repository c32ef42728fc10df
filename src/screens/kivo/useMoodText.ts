import {vehicleName} from '@/api/vehicleFacts'
import {useListedVehicle} from '@/api/vehicles'
import {useT} from '@/i18n'
import type {useKivoSummary} from './useKivoSummary'

type Summary = Pick<ReturnType<typeof useKivoSummary>, 'mood' | 'mustStop'>

/** What the colour of Kivo's dot says, and of which vehicle: another one may be linked, and in danger. */
export function useMoodText(vehicleId: number, {mood, mustStop}: Summary): string {
  const t = useT()
  const name = vehicleName(useListedVehicle(vehicleId)) || t('obd.vehicle_this')
  return t('kivo.mood_of', {name, mood: t(`kivo.local.mood.${mustStop ? 'stop' : mood}`)})
}
