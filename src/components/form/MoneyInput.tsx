import {moneyDecimals, type RegionProfile} from '@/region'
import {useRegion} from '@/stores/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

type Props = GroupedInputProps & {region?: RegionProfile}

/** An amount of money. */
export function MoneyInput({region: own, ...props}: Props) {
  const around = useRegion()
  const region = own ?? around
  return <GroupedInput region={region} decimals={moneyDecimals(region)} {...props} />
}
