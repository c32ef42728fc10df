import {useMemo} from 'react'
import {create} from 'zustand'
import {secure} from '@/platform/stores'
import {setDateLanguage} from './dates'
import {isLang, type Lang, loadDictionary, lookUp, type Translate} from './translate'

export {
  isLang,
  LANG_CODE,
  LANG_CYCLE,
  LANG_FLAG,
  type Lang,
  nextLang,
  type Translate,
} from './translate'
export type {TextKey} from './vi'

const LANG_KEY = 'app_lang'
const PENDING_PUSH_KEY = 'app_lang_pending_push'

type I18nState = {
  lang: Lang
  /** A language chosen on this phone still has to be saved to the account. */
  localePendingPush: boolean
  t: Translate
  setLang(lang: Lang): Promise<void>
  setLocalePendingPush(pending: boolean): Promise<void>
  loadSaved(): Promise<void>
}

export const useI18nStore = create<I18nState>((set, get) => {
  function switchTo(lang: Lang): void {
    setDateLanguage(lang)
    set({lang})
  }

  return {
    lang: 'vi',
    localePendingPush: false,
    t: (key, params) => lookUp(get().lang, key, params),

    async setLang(lang) {
      await loadDictionary(lang)
      await secure.set(LANG_KEY, lang)
      switchTo(lang)
    },

    async setLocalePendingPush(pending) {
      await secure.set(PENDING_PUSH_KEY, pending ? '1' : '0').catch(() => {})
      set({localePendingPush: pending})
    },

    async loadSaved() {
      const saved = await secure.get(LANG_KEY)
      if (isLang(saved)) {
        await loadDictionary(saved)
        switchTo(saved)
      }
      const pending = await secure.get(PENDING_PUSH_KEY).catch(() => undefined)
      if (pending !== undefined) set({localePendingPush: pending === '1'})
    },
  }
})

export const useLang = (): Lang => useI18nStore(state => state.lang)

/** Stays the same function until the language changes, so that computed texts can depend on it. */
export function useT(): Translate {
  const lang = useLang()
  return useMemo<Translate>(() => (key, params) => lookUp(lang, key, params), [lang])
}

/** For code outside screens: reads the language at each call. */
export const translate: Translate = (key, params) => useI18nStore.getState().t(key, params)

/** Calls the listener after each real change of the language, not when the same one is set again. */
export function onLanguageChange(listener: (lang: Lang) => void): () => void {
  return useI18nStore.subscribe((state, previous) => {
    if (state.lang !== previous.lang) listener(state.lang)
  })
}
