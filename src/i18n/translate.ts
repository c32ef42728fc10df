import {fillIn, type TextParams} from './fillIn'
import {type Dictionary, type TextKey, viDictionary} from './vi'

export type Lang = 'vi' | 'en' | 'ja'
export type Translate = (key: TextKey, params?: TextParams) => string

export const LANG_CYCLE: readonly Lang[] = ['vi', 'en', 'ja']
export const LANG_FLAG: Record<Lang, string> = {vi: '🇻🇳', en: '🇬🇧', ja: '🇯🇵'}
export const LANG_CODE: Record<Lang, string> = {vi: 'VI', en: 'EN', ja: 'JA'}
/** For a screen reader, which can't make much of a flag and two letters. */
export const LANG_SPOKEN: Record<Lang, string> = {
  vi: 'VI, Tiếng Việt',
  en: 'EN, English',
  ja: 'JA, 日本語',
}
export const LANG_VOICE: Record<Lang, string> = {vi: 'vi-VN', en: 'en-US', ja: 'ja-JP'}

/** Vietnamese stands in for a language that hasn't loaded yet. */
export const DICTIONARIES: Record<Lang, Dictionary> = {
  vi: viDictionary,
  en: viDictionary,
  ja: viDictionary,
}

/** Most users read one language, so the start carries one. */
export async function loadDictionary(lang: Lang): Promise<void> {
  if (lang === 'en') DICTIONARIES.en = (await import('./en')).enDictionary
  if (lang === 'ja') DICTIONARIES.ja = (await import('./ja')).jaDictionary
}

export const isLang = (value: unknown): value is Lang => LANG_CYCLE.includes(value as Lang)

export function nextLang(lang: string): Lang {
  const next = LANG_CYCLE.indexOf(lang as Lang) + 1
  return LANG_CYCLE[next % LANG_CYCLE.length] ?? 'vi'
}

/** The language's text, else the Vietnamese one, else the key itself. */
export const lookUp = (lang: Lang, key: string, params?: TextParams): string =>
  fillIn(ownText(DICTIONARIES[lang], key) ?? ownText(viDictionary, key) ?? key, params)

const ownText = (dictionary: Record<string, string>, key: string): string | undefined =>
  Object.hasOwn(dictionary, key) ? dictionary[key] : undefined
