import type {Off} from './types'

/** Turns a package's subscription, which has a method `remove`, into our `Off`. */
export const offOf =
  (subscription: {remove(): void}): Off =>
  () =>
    subscription.remove()
