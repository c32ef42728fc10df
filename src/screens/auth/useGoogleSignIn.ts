import {isAxiosError} from 'axios'
import {useState} from 'react'
import {authApi} from '@/api/account'
import {useOneAtATime} from '@/components/buttons/useOneAtATime'
import {reasonOf} from '@/components/dialogs/dialogs'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {google} from '@/platform/google'
import {useAuthStore} from '@/stores/auth'

/** Signs in with a Google account; what goes wrong is told in a dialog. */
export function useGoogleSignIn() {
  const [busy, setBusy] = useState(false)

  const start = useOneAtATime(async () => {
    setBusy(true)
    try {
      const answer = await google.signIn()
      if (answer === 'cancelled') return
      if (!answer.idToken) throw new Error()
      const token = await authApi.loginWithGoogle(answer.idToken)
      await useAuthStore.getState().setSession(token, await authApi.me(token))
    } catch (error) {
      // The phone says itself what it lacks, such as Google's services.
      const saidByPhone = error instanceof Error && !isAxiosError(error) && error.message
      ask({
        title: translate('common.error'),
        message: saidByPhone || reasonOf(error, 'auth.login_google_failed'),
      })
    } finally {
      setBusy(false)
    }
  })

  return {busy, start}
}
