import {createListeners} from '@/platform/listeners'
import {DEFAULT_REGION, type Feature, type RegionProfile} from './profile'

let active = DEFAULT_REGION
const changes = createListeners<RegionProfile>()

/** The profile that counts wherever no other is given. */
export const getRegionProfile = (): RegionProfile => active

export function setRegionProfile(profile: RegionProfile): void {
  if (JSON.stringify(profile) === JSON.stringify(active)) return
  active = profile
  changes.tell(profile)
}

export const subscribeRegionProfile = changes.add

export const hasFeature = (name: Feature, profile = active): boolean =>
  profile.features[name] === true

export const isDefaultMarket = (profile = active): boolean =>
  profile.country === DEFAULT_REGION.country
