import {useEffect, useState} from 'react'
import {profileApi, type User} from '@/api/account'
import {fieldErrors, isUnanswered, refusalText} from '@/api/client/client'
import {sessionNumber} from '@/api/client/session'
import {Button} from '@/components/buttons/Button'
import {LinkButton} from '@/components/buttons/LinkButton'
import {unexplained} from '@/components/dialogs/dialogs'
import {Sheet} from '@/components/dialogs/Sheet'
import {TextField} from '@/components/form/TextField'
import {useSending} from '@/components/form/useSending'
import {Text} from '@/components/Text'
import {useI18nStore, useT} from '@/i18n'
import {forget} from '@/platform/stores/stored'
import {useAuthStore} from '@/stores/auth'

/** The last step before everything is gone: typing the account's own address. */
export function DeleteAccount({onClose}: {onClose(): void}) {
  const t = useT()
  const user = useAuthStore(state => state.user)
  const {sending, send} = useSending<'delete'>()
  const [email, setEmail] = useState('')
  const [refusal, setRefusal] = useState('')
  const [mayBeGone, setMayBeGone] = useState(false)

  // Once the answer was lost, a session that ends is all that tells of the deletion.
  useEffect(() => {
    if (!mayBeGone) return
    return useAuthStore.subscribe(({isLoggingOut}) => {
      if (isLoggingOut) leaveNothing()
    })
  }, [mayBeGone])

  function explain(error: unknown) {
    if (isUnanswered(error)) setMayBeGone(true)
    setRefusal(
      fieldErrors(error).confirm_email ||
        refusalText(error) ||
        unexplained(error, 'common.error_occurred'),
    )
  }
  const remove = () =>
    send('delete', explain, async () => {
      const session = sessionNumber()
      await profileApi.deleteAccount(email)
      // Whoever has signed in meanwhile stays.
      if (session !== sessionNumber()) return
      onClose()
      await leaveNothing()
    })

  return (
    <Sheet visible keepsOpen title={t('auth.delete_account')} onClose={onClose}>
      <Text>{t('profile.delete_account_email_prompt', {provider: providerOf(user)})}</Text>
      <TextField
        label={t('auth.email')}
        placeholder={t('profile.confirm_email_placeholder')}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        value={email}
        error={refusal}
        onChangeText={text => {
          setEmail(text)
          setRefusal('')
        }}
      />
      <Button
        kind="danger"
        label={t('profile.delete_account_confirm_button')}
        busy={!!sending}
        disabled={!email}
        onPress={remove}
      />
      <LinkButton label={t('common.cancel')} onPress={onClose} />
    </Sheet>
  )
}

/** After a plain logout the phone still knows the vehicles, for the next sign-in. */
async function leaveNothing(): Promise<void> {
  const {user} = useAuthStore.getState()
  if (user) useI18nStore.getState().setLocalePendingPush(user.id, null)
  await useAuthStore.getState().logout()
  await forget('vehicles').catch(() => console.warn('[account] the phone kept something'))
}

function providerOf(user: User | null): string {
  if (!user?.has_apple) return 'Google'
  return user.has_google ? 'Google/Apple' : 'Apple'
}
