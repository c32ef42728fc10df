import {useMemo, useState} from 'react'
import {useCountryFieldData} from '@/api/markets'
import {defaultCountryCode, type RegionProfile, regionForCountryChoice} from '@/region'

/** The country of a form's vehicle, and the region in which the form shows it. */
export function useFormCountry(base: RegionProfile, saved?: string) {
  const data = useCountryFieldData()
  const {shown, picker, selectable} = data
  const [choice, setChoice] = useState<string>()
  const code = choice ?? saved ?? defaultCountryCode(picker)
  const region = useSameWhileEqual(
    shown ? regionForCountryChoice(code, picker, selectable, base) : base,
  )
  return {...data, code, choose: setChoice, region}
}

export type FormCountry = ReturnType<typeof useFormCountry>

/** A late answer of the server often says what was known already, and must not start anything. */
function useSameWhileEqual(region: RegionProfile): RegionProfile {
  const value = JSON.stringify(region)
  return useMemo(() => JSON.parse(value), [value])
}
