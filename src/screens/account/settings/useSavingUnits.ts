import {useState} from 'react'
import {queryClient} from '@/api/cache/queryClient'
import {sessionNumber} from '@/api/client/session'
import {marketsApi} from '@/api/markets'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {showRefusal, tell} from '@/components/dialogs/dialogs'
import {ECONOMY_TO_SERVER, VOLUME_TO_SERVER} from '@/region'
import {useAuthStore} from '@/stores/auth'
import type {Units} from './unitChoices'

/** Gives the account new units, and every figure on the phone with them. */
export function useSavingUnits(units: Units) {
  const [isSaving, setSaving] = useState(false)
  const save = useOneAtATime(async () => {
    setSaving(true)
    try {
      if (await adopt(units)) tell('units.title', 'units.saved')
    } catch (error) {
      showRefusal(error, 'units.save_failed', 'units.title')
    } finally {
      setSaving(false)
    }
  })
  return {isSaving, save}
}

/** Answers whether the session is still the one that asked. */
async function adopt({distance, volume, economy}: Units): Promise<boolean> {
  const session = sessionNumber()
  const user = await marketsApi.setUnits({
    distance_unit: distance,
    volume_unit: VOLUME_TO_SERVER[volume],
    consumption_unit: ECONOMY_TO_SERVER[economy],
  })
  if (sessionNumber() !== session) return false
  // Without a vehicle, the account's own market decides.
  if (user?.id) useAuthStore.getState().setUser(user)
  await queryClient.invalidateQueries()
  return sessionNumber() === session
}
