import {CountryField} from './CountryField'
import type {FormCountry} from './useFormCountry'
import type {SavingVehicle} from './useSavingVehicle'

type Props = {
  country: FormCountry
  saving: SavingVehicle
  /** Whether to point at the country where the user seems to be. */
  hints?: boolean
}

/** Only for accounts that have a choice. */
export function CountrySection({country, saving, hints}: Props) {
  if (!country.shown) return null
  return (
    <CountryField
      value={country.code}
      onChange={code => {
        country.choose(code)
        saving.forgetError('country_code')
      }}
      picker={country.picker}
      currencySymbols={country.symbols}
      detected={hints ? country.detected : null}
    />
  )
}
