import {RELAY_MAIL_DOMAIN} from '@/api/addresses'

/** Whether Apple made up the address for somebody who hides their own. */
export const isAppleRelayEmail = (email: string | null | undefined): boolean =>
  !!email?.trim().toLowerCase().endsWith(`@${RELAY_MAIL_DOMAIN}`)
