import {profileApi} from '@/api/account'
import {sessionNumber} from '@/api/client/session'
import {type Lang, nextLang, useI18nStore} from '@/i18n'
import {oneByOne} from '@/platform/oneByOne'
import {useAuthStore} from '@/stores/auth'

const switching = oneByOne()
const telling = oneByOne()

/** The app changes at once; the account hears of every change in turn. */
export function switchLanguage(): Promise<void> {
  const session = sessionNumber()
  const account = useAuthStore.getState().user?.id
  return switching(async () => {
    const {lang, setLang, setLocalePendingPush} = useI18nStore.getState()
    const next = nextLang(lang)
    await setLang(next)
    if (account === undefined) return
    // Until the account has the language, the mark makes its next start tell it.
    await setLocalePendingPush(account, next)
    telling(() => tellAccount(account, next, session)).catch(() => {})
  })
}

async function tellAccount(account: number, lang: Lang, session: number): Promise<void> {
  if (session !== sessionNumber()) return
  await profileApi.setLocale(lang)
  const {localePendingPush, setLocalePendingPush} = useI18nStore.getState()
  if (localePendingPush[account] === lang) await setLocalePendingPush(account, null)
}
