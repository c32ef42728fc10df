import {DEFAULT_REGION, type Feature, type RegionProfile} from './profile'

type Listener = (profile: RegionProfile) => void

let active = DEFAULT_REGION
const listeners = new Set<Listener>()

/** The profile that counts wherever none is named. */
export const getRegionProfile = (): RegionProfile => active

export function setRegionProfile(profile: RegionProfile): void {
  if (JSON.stringify(profile) === JSON.stringify(active)) return
  active = profile
  for (const listener of listeners) listener(profile)
}

export function subscribeRegionProfile(listener: Listener): () => void {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

export const hasFeature = (name: Feature, profile = active): boolean =>
  profile.features[name] === true

export const isDefaultMarket = (profile = active): boolean =>
  profile.country === DEFAULT_REGION.country
