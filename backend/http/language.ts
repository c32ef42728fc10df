import type {FastifyRequest} from 'fastify'

const languages = ['vi', 'en', 'ja'] as const
export type Language = (typeof languages)[number]
export type Text = Readonly<Record<Language, string>>

export const text = (vi: string, en: string, ja: string): Text => ({vi, en, ja})

/** A text that is the same in every language, such as a code. */
export const same = (words: string) => text(words, words, words)

export function joined(texts: readonly (Text | undefined)[], separator = ', '): Text {
  const all = (language: Language) =>
    texts.flatMap(one => (one ? [one[language]] : [])).join(separator)
  return text(all('vi'), all('en'), all('ja'))
}

const isLanguage = (value: unknown): value is Language => languages.includes(value as Language)

export function languageOf(request: FastifyRequest): Language {
  const asked = request.headers['accept-language']?.slice(0, 2).toLowerCase()
  return isLanguage(asked) ? asked : 'vi'
}
