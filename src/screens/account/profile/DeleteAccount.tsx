import {useState} from 'react'
import type {User} from '@/api/account'
import {fieldErrors, refusalText} from '@/api/client/client'
import {announce} from '@/components/aloud/announce'
import {Button} from '@/components/buttons/Button'
import {LinkButton} from '@/components/buttons/LinkButton'
import {unexplained} from '@/components/dialogs/dialogs'
import {Sheet} from '@/components/dialogs/Sheet'
import {TextField} from '@/components/form/TextField'
import {useSending} from '@/components/form/useSending'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import {useAuthStore} from '@/stores/auth'

/** The last step before everything is gone: typing the account's own address. */
export function DeleteAccount({onClose}: {onClose(): void}) {
  const t = useT()
  const user = useAuthStore(state => state.user)
  const {sending, send} = useSending<'delete'>()
  const [email, setEmail] = useState('')
  const [refusal, setRefusal] = useState('')

  const explain = (error: unknown) =>
    setRefusal(
      fieldErrors(error).confirm_email ||
        refusalText(error) ||
        unexplained(error, 'common.error_occurred'),
    )
  const remove = () =>
    send('delete', explain, async () => {
      await useAuthStore.getState().deleteAccount(email)
      // With its session gone, no mark is shown.
      announce(t('common.deleted'), 'assertive')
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

function providerOf(user: User | null): string {
  if (!user?.has_apple) return 'Google'
  return user.has_google ? 'Google/Apple' : 'Apple'
}
