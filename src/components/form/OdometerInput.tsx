import type {RegionProfile} from '@/region'
import {useRegion} from '@/stores/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

type Props = GroupedInputProps & {region?: RegionProfile}

/** A reading in the region's distance unit. */
export function OdometerInput({region: own, ...props}: Props) {
  const around = useRegion()
  return <GroupedInput region={own ?? around} decimals={0} {...props} />
}
