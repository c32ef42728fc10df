import {moneyDecimals} from '@/region'
import {useRegion} from '@/stores/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

/** An amount of money. */
export function MoneyInput(props: GroupedInputProps) {
  const region = useRegion()
  return <GroupedInput region={region} decimals={moneyDecimals(region)} {...props} />
}
