import {restingOffer} from '@/components/restingOffer'
import {number} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'

const offer = restingOffer(
  stored('obd_hw_banner_dismiss_count', number),
  stored('obd_hw_banner_dismissed_at', number),
)
export const dismissOffer = offer.dismiss
/** Also where the phone can't tell. */
export const isOfferDue = (): Promise<boolean> => offer.isRested().catch(() => true)
