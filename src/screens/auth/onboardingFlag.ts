import {kv} from '@/platform/stores'

export const ONBOARDING_SEEN_KEY = 'onboarding_seen'

/** A failed read counts as seen: skipping the slides is better than showing them again. */
export const onboardingSeen = (): Promise<boolean> =>
  kv.get(ONBOARDING_SEEN_KEY).then(
    value => value === '1',
    () => true,
  )

export const markOnboardingSeen = (): Promise<void> => kv.set(ONBOARDING_SEEN_KEY, '1')
