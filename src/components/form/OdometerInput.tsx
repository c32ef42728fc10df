import {useRegion} from '@/stores/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

/** A reading in the region's distance unit. */
export const OdometerInput = (props: GroupedInputProps) => (
  <GroupedInput region={useRegion()} decimals={0} {...props} />
)
