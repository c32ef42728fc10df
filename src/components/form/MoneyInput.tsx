import {getRegionProfile, moneyDecimals, type RegionProfile} from '@/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

type Props = GroupedInputProps & {region?: RegionProfile}

/** An amount of money. */
export function MoneyInput({region = getRegionProfile(), ...props}: Props) {
  return <GroupedInput region={region} decimals={moneyDecimals(region)} {...props} />
}
