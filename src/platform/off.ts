import type {Off} from './types'

/** For the subscriptions of packages, which are ended by a method of theirs. */
export const offOf =
  (subscription: {remove(): void}): Off =>
  () =>
    subscription.remove()
