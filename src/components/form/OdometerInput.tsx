import {getRegionProfile, type RegionProfile} from '@/region'
import {GroupedInput, type GroupedInputProps} from './GroupedInput'

type Props = GroupedInputProps & {region?: RegionProfile}

/** A reading in the region's distance unit. */
export function OdometerInput({region = getRegionProfile(), ...props}: Props) {
  return <GroupedInput region={region} decimals={0} {...props} />
}
