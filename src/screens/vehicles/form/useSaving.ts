import {useRef, useState} from 'react'
import type {ScrollView} from 'react-native'
import {fieldErrors, serverMessage} from '@/api/client'
import {countryErrorFrom} from '@/api/markets'
import {sessionNumber} from '@/api/session'
import type {VehicleAnswer} from '@/api/vehicles'
import {useSendTransferRequest} from '@/api/vehicleTransfers'
import {showRefusal} from '@/components/showFailure'
import {translate, useT} from '@/i18n'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {ask} from '@/platform/dialogs'
import {isYearAccepted, lastYear, type VehicleDraft} from './vehicleDraft'

type Outcome = {busy?: boolean; message?: string; countryError?: string; nameError?: string}

/**
 * Saves a vehicle form and closes it. A refusal is shown in the form, which stays as it was filled in.
 */
export function useSaving(draft: VehicleDraft, send: () => Promise<VehicleAnswer>) {
  const t = useT()
  const leave = useLeaveScreen()
  const offerHistory = useHistoryOffer(leave)
  const [page, setPage] = useState<ScrollView | null>(null)
  const [outcome, setOutcome] = useState<Outcome>({})
  // A form that was saved stays busy until it has closed, so that nothing is saved twice.
  const saving = useRef(false)

  async function save() {
    if (saving.current) return
    if (!isYearAccepted(draft.year)) {
      ask({
        title: t('vehicles.missing_info_title'),
        message: t('vehicles.year_invalid_msg', {max: lastYear()}),
      })
      return
    }
    saving.current = true
    setOutcome({busy: true})
    const session = sessionNumber()
    try {
      const {data, meta} = await send()
      if (session !== sessionNumber()) return
      if (meta?.vin_duplicate) offerHistory(data?.id)
      else leave()
    } catch (error) {
      saving.current = false
      setOutcome(refusal(error))
      page?.scrollTo({y: 0})
    }
  }

  return {
    ...outcome,
    save,
    /** For the form's page, which scrolls up to a refusal. */
    setPage,
    forgetCountryError: () => setOutcome(({countryError, ...rest}) => rest),
  }
}

export type Saving = ReturnType<typeof useSaving>

function refusal(error: unknown): Outcome {
  const countryError = countryErrorFrom(error)
  if (countryError) return {countryError}
  return {
    message: serverMessage(error) ?? translate('vehicles.error_generic'),
    nameError: fieldErrors(error).ten,
  }
}

/** Another vehicle has the same VIN: its owner may let the new one see what was done to it. */
function useHistoryOffer(leave: () => void) {
  const t = useT()
  const {mutateAsync} = useSendTransferRequest()

  async function request(vehicleId: number) {
    try {
      await mutateAsync(vehicleId)
      ask({title: t('common.ok'), message: t('vehicles.vin_duplicate_request_sent')})
    } catch (error) {
      showRefusal(error, 'vehicles.error_generic')
    }
    leave()
  }

  return (vehicleId: number | undefined) => {
    const title = t('vehicles.vin_duplicate_title')
    if (!vehicleId) {
      ask({
        title,
        message: t('vehicles.vin_duplicate_warning'),
        buttons: [{text: t('common.ok'), onPress: leave}],
      })
      return
    }
    ask({
      title,
      message: t('vehicles.vin_duplicate_send_request'),
      buttons: [
        {text: t('common.cancel'), style: 'cancel', onPress: leave},
        {text: t('vehicles.vin_duplicate_send_request_btn'), onPress: () => request(vehicleId)},
      ],
    })
  }
}
