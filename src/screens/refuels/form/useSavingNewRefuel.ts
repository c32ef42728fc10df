import {CommonActions, StackActions, useNavigation, useRoute} from '@react-navigation/native'
import {useState} from 'react'
import {useCreateRefuel} from '@/api/refuels'
import {maybeShowInterstitialAfterSave} from '@/components/ads/adMob'
import {showFailure, tell, tellResult} from '@/components/dialogs/dialogs'
import {useSending} from '@/components/form/useSending'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {hasAmount, savedFields} from './refuelDraft'
import type {RefuelForm} from './useNewRefuel'

/** Saves the form; once the success mark has played, the vehicle's list takes its place. */
export function useSavingNewRefuel({draft, region, vehicle, fuelType}: RefuelForm) {
  const {mutateAsync: create} = useCreateRefuel()
  const {sending, send, errors} = useSending()
  const [isSaved, setSaved] = useState(false)
  const leave = useLeaveForList(vehicle?.id)

  function handleSubmit() {
    if (!vehicle) return showFailure('common.select_vehicle_required')
    if (!hasAmount(draft)) return showFailure('refuels.error_amount_or_liters')
    send('create', 'common.save_failed', async () => {
      const {meta, wasThere} = await create({
        vehicle_id: vehicle.id,
        fuel_type_id: fuelType?.id ?? null,
        fuel_type: fuelType?.ten ?? null,
        ...savedFields(draft, region),
      })
      if (wasThere) return leave()
      if (meta?.warning_missed_fill) tell('common.warning', 'add_refuel.warning_missed_fill')
      if (meta?.warning) tellResult('common.warning', meta.warning, () => {})
      maybeShowInterstitialAfterSave()
      setSaved(true)
    })
  }
  return {handleSubmit, leave, errors, isSaving: !!sending, isSaved}
}

/**
 * Back to the list that the form was opened from, else on to the list with "back" leading past the form.
 * Either way it shows the vehicle that was refuelled.
 */
function useLeaveForList(vehicleId: number | undefined): () => void {
  const navigation = useNavigation()
  const {key: source} = useRoute()
  const leave = useLeaveScreen()
  return () => {
    const {key: target, routes} = navigation.getState() ?? {routes: []}
    const place = routes.findIndex(({key}) => key === source)
    const below = routes[place - 1]
    if (below?.name === 'RefuelsList') {
      const source = below.key
      navigation.dispatch({...CommonActions.setParams({vehicleId}), source, target})
      leave()
    } else if (place >= 0) {
      navigation.dispatch({...StackActions.replace('RefuelsList', {vehicleId}), source, target})
    }
  }
}
