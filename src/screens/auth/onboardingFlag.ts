import {flag} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'

const seen = stored('onboarding_seen', flag)

/** A failed read counts as seen: skipping the slides is better than showing them again. */
export const onboardingSeen = (): Promise<boolean> =>
  seen.get().then(
    value => value === true,
    () => true,
  )

export const markOnboardingSeen = (): Promise<void> => seen.set(true)
