import type {TextKey, Translate} from '@/i18n'
import {fengShui} from '@/i18n/vi/fengShui'

const KINDS =
  /^phong_thuy\.((element|color|zodiac|heavenly_stem|direction|trigram|group|star|fortune|item)\.|(plate_eval|relationship)_)/

/** The readings speak Vietnamese, and the Vietnamese dictionary knows each of their terms by its key. */
const keys = new Map(
  Object.entries(fengShui).flatMap(([key, term]) =>
    KINDS.test(key) ? [[term, key as TextKey] as const] : [],
  ),
)

export function localizeTerm(term: string, t: Translate): string {
  const key = keys.get(term)
  return key ? t(key) : term
}

/** Stem and branch of a year. */
export const localizeCanChi = (text: string, t: Translate): string =>
  text
    .split(' ')
    .map(term => localizeTerm(term, t))
    .join(' ')
