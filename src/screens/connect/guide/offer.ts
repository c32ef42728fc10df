import {number} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {restingOffer} from '@/services/restingOffer'

const dismissedAt = stored('obd_hw_banner_dismissed_at', number)
const offer = restingOffer(stored('obd_hw_banner_dismiss_count', number), dismissedAt)
/** Several screens make the offer; whoever closes it has closed it on all. */
export const onOfferDismissed = dismissedAt.onChange
export const dismissOffer = offer.dismiss
/** True also where the phone can't tell. */
export const isOfferDue = (): Promise<boolean> => offer.isRested().catch(() => true)
