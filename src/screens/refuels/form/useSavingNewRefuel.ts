import {CommonActions, StackActions, useNavigation, useRoute} from '@react-navigation/native'
import {useCreateRefuel} from '@/api/refuels'
import {maybeShowInterstitialAfterSave} from '@/components/ads/adMob'
import {showFailure, tell} from '@/components/dialogs/dialogs'
import {useSending} from '@/components/form/useSending'
import {useTellDoubt} from '@/components/form/useTellDoubt'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {amountsToSave} from './amountsToSave'
import {missingAmount, savedFields} from './refuelDraft'
import type {RefuelForm} from './useNewRefuel'

/** Saves the form; once the success mark has played, the vehicle's list takes its place. */
export function useSavingNewRefuel({draft, change, region, vehicle, fuelType}: RefuelForm) {
  const {mutateAsync: create} = useCreateRefuel()
  const tellDoubt = useTellDoubt()
  const {sending, send, errors, refuse} = useSending()
  const leaveFor = useLeaveForList(vehicle?.id)

  async function handleSubmit() {
    if (!vehicle) return showFailure('common.select_vehicle_required')
    const missing = missingAmount(draft)
    if (missing) return refuse('tong_tien', missing)
    const amounts = await amountsToSave(draft, region)
    if (!amounts) return
    change(amounts)
    const saved = await send('create', 'common.save_failed', async () => {
      const {data, meta, wasThere} = await create({
        vehicle_id: vehicle.id,
        fuel_type_id: fuelType?.id ?? null,
        fuel_type: fuelType?.ten ?? null,
        ...savedFields({...draft, ...amounts}, region),
      })
      if (wasThere) return data
      if (meta?.warning_missed_fill) tell('common.warning', 'add_refuel.warning_missed_fill')
      if (meta?.warning) {
        tellDoubt(meta.warning, {name: 'EditRefuel', params: {refuelId: data.id}}, () => {})
      }
      maybeShowInterstitialAfterSave()
      return data
    })
    if (saved) leaveFor(saved.id)
  }
  return {handleSubmit, errors, isSaving: !!sending}
}

/**
 * Back to the list that the form was opened from, else on to the list with "back" leading past the form.
 * Either way it shows the new refuel.
 */
function useLeaveForList(vehicleId: number | undefined): (added?: number) => void {
  const navigation = useNavigation()
  const {key: source} = useRoute()
  const leave = useLeaveScreen()
  return added => {
    const params = {vehicleId, added}
    const {key: target, routes} = navigation.getState() ?? {routes: []}
    const place = routes.findIndex(({key}) => key === source)
    const below = routes[place - 1]
    if (below?.name === 'RefuelsList') {
      const source = below.key
      navigation.dispatch({...CommonActions.setParams(params), source, target})
      leave()
    } else if (place >= 0) {
      navigation.dispatch({...StackActions.replace('RefuelsList', params), source, target})
    }
  }
}
