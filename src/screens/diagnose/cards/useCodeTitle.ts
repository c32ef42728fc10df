import {useLang, useT} from '@/i18n'
import {elm327} from '@/services/obd/elm327'
import {getDtcDisplayTitle, useDtcLookup} from '@/services/obd/troubleCodes'

/** Finds what a code of the car on the adapter is called; null where nobody knows. */
export function useCodeTitle(): (code: string) => string | null {
  const t = useT()
  const lang = useLang()
  const lookup = useDtcLookup()
  return code => {
    const {make} = elm327.getActiveVehicleMakeModel()
    const info = lookup?.lookupDtcOfflineForMake(code, make)
    return info?.known ? getDtcDisplayTitle(info, lang, t('dtc.title_unavailable')) : null
  }
}
