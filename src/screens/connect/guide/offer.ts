import {number} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {hasAnyPairing} from '@/services/obd/pairings'
import {restingOffer} from '@/services/restingOffer'

const dismissedAt = stored('obd_hw_banner_dismissed_at', number)
const offer = restingOffer(stored('obd_hw_banner_dismiss_count', number), dismissedAt)
/** Several screens make the offer; whoever closes it has closed it on all. */
export const onOfferDismissed = dismissedAt.onChange
export const dismissOffer = offer.dismiss

/**
 * Never to who has one, which the server only knows after the first drive with it. True also where the phone can't
 * tell.
 */
export const isOfferDue = async (): Promise<boolean> =>
  !(await hasAnyPairing()) && (await offer.isRested().catch(() => true))
