import {LANG_VOICE} from '@/i18n'

type Step = readonly [pattern: RegExp, replacement: string]

/** In order: later steps work on what earlier ones leave. */
const STEPS: readonly Step[] = [
  [/```([\s\S]*?)```/g, '$1'],
  [/`([^`]+)`/g, '$1'],
  [/\*\*([^*]+)\*\*/g, '$1'],
  [/\*([^*]+)\*/g, '$1'],
  [/__([^_]+)__/g, '$1'],
  [/_([^_]+)_/g, '$1'],
  [/\[([^\]]+)\]\([^)]+\)/g, '$1'],
  // Headings and bullets.
  [/^#{1,6}\s+/gm, ''],
  [/^[-*•]\s+/gm, ''],
  [/[*_#`~]/g, ''],
]

const MONEY = /(\d[\d.,]*)\s*[đĐ](?=[\s,.;:!?)/]|$)/g
const LITRES = /(\d[\d.,]*)\s*L(?=[\s,.;:!?)]|$)/g
/** Only a Vietnamese voice takes "63.050 km" for more than 64. Dollars and litres may have three decimals. */
const MARKS: readonly Step[] = [
  [/(?<!\$[\d.,]*)(?<=\d)\.(?=\d{3}(?!\d))/g, ','],
  [/(?<=\d),(?=\d{1,2}(?!\d)|\d{3} L\b)/g, '.'],
]

/** A voice reads "đ" and "L" as letters. */
const UNITS: Readonly<Record<string, readonly Step[]>> = {
  [LANG_VOICE.vi]: [
    [MONEY, '$1 đồng'],
    [LITRES, '$1 lít'],
  ],
  [LANG_VOICE.en]: [...MARKS, [MONEY, '$1 dong'], [LITRES, '$1 liters']],
  [LANG_VOICE.ja]: [...MARKS, [MONEY, '$1ドン'], [LITRES, '$1リットル']],
}

/** The plain words of a formatted answer, for text-to-speech. */
export const prepareTextForSpeech = (
  text: string | null | undefined,
  language = LANG_VOICE.vi,
): string =>
  [...STEPS, ...(UNITS[language] ?? []), [/\s{2,}/g, ' '] as const]
    .reduce((spoken, [pattern, replacement]) => spoken.replace(pattern, replacement), text ?? '')
    .trim()
