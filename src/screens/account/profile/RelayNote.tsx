import {RELAY_MAIL_DOMAIN} from '@/api/client/addresses'
import {IconButton} from '@/components/buttons/IconButton'
import {tell} from '@/components/dialogs/dialogs'
import {useT} from '@/i18n'
import {useColors} from '@/stores/theme'

/** Whether Apple made up the address for somebody who hides their own. */
export const isAppleRelayEmail = (email: string | null | undefined): boolean =>
  !!email?.trim().toLowerCase().endsWith(`@${RELAY_MAIL_DOMAIN}`)

/** Beside an address that its owner has never seen: says whose it is. */
export function RelayNote({email}: {email: string | undefined}) {
  const t = useT()
  const {textSecondary} = useColors()
  if (!isAppleRelayEmail(email)) return null
  return (
    <IconButton
      icon="user-secret"
      label={t('profile.apple_relay_email_title')}
      color={textSecondary}
      onPress={() => tell('profile.apple_relay_email_title', 'profile.apple_relay_email_note')}
    />
  )
}
