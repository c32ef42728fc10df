import {profileApi} from '@/api/account'
import {sessionNumber} from '@/api/client/session'
import {type Lang, nextLang, useI18nStore} from '@/i18n'
import {oneByOne} from '@/platform/oneByOne'

const switching = oneByOne()
const telling = oneByOne()

/** The app changes at once; the account hears of every change in turn. */
export function switchLanguage(): Promise<void> {
  const session = sessionNumber()
  return switching(async () => {
    const {lang, setLang} = useI18nStore.getState()
    const next = nextLang(lang)
    await setLang(next)
    telling(() => tellAccount(next, session)).catch(() => {})
  })
}

/** Until the account has the language on screen, a mark stays that makes the next start tell it. */
async function tellAccount(lang: Lang, session: number): Promise<void> {
  const {setLocalePendingPush} = useI18nStore.getState()
  if (session !== sessionNumber()) return
  await setLocalePendingPush(true)
  await profileApi.setLocale(lang)
  if (useI18nStore.getState().lang === lang) await setLocalePendingPush(false)
}
