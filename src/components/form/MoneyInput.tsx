import {moneyDecimals} from '@/region'
import {useRegion} from '@/stores/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

export function MoneyInput(props: GroupedInputProps) {
  const region = useRegion()
  return <GroupedInput region={region} decimals={moneyDecimals(region)} {...props} />
}
