import type {Language, Text} from '../http/language'
import type {Period} from './period'

type Changes = Record<'total_cost_pct' | 'l100_pct' | 'km_pct', number | null>
type Setting = {period: Period; isRunning: boolean; language: Language}

/** The changes that are told, the most important first: from how many percent on, and in which words. */
const worthTelling: [change: keyof Changes, from: number, more: Text, less: Text][] = [
  [
    'total_cost_pct',
    10,
    {
      vi: 'Chi phí cao hơn {pct}% so với {before}.',
      en: 'You spent {pct}% more than in {before}.',
      ja: '支出は{before}より{pct}%増えました。',
    },
    {
      vi: 'Chi phí thấp hơn {pct}% so với {before}.',
      en: 'You spent {pct}% less than in {before}.',
      ja: '支出は{before}より{pct}%減りました。',
    },
  ],
  [
    'l100_pct',
    7,
    {
      vi: 'Xe tốn nhiên liệu hơn {pct}% so với {before}.',
      en: 'The vehicle used {pct}% more fuel per distance than in {before}.',
      ja: '燃費は{before}より{pct}%悪くなりました。',
    },
    {
      vi: 'Xe tiết kiệm nhiên liệu hơn {pct}% so với {before}.',
      en: 'The vehicle used {pct}% less fuel per distance than in {before}.',
      ja: '燃費は{before}より{pct}%良くなりました。',
    },
  ],
  [
    'km_pct',
    20,
    {
      vi: 'Bạn đi nhiều hơn {pct}% so với {before}.',
      en: 'You drove {pct}% more than in {before}.',
      ja: '走行距離は{before}より{pct}%増えました。',
    },
    {
      vi: 'Bạn đi ít hơn {pct}% so với {before}.',
      en: 'You drove {pct}% less than in {before}.',
      ja: '走行距離は{before}より{pct}%減りました。',
    },
  ],
]

const before: Record<Period, {whole: Text; sameDays: Text}> = {
  month: {
    whole: {vi: 'tháng trước đó', en: 'the month before', ja: '前の月'},
    sameDays: {
      vi: 'cùng số ngày của tháng trước',
      en: 'the same days of last month',
      ja: '先月の同じ日数',
    },
  },
  quarter: {
    whole: {vi: 'quý trước đó', en: 'the quarter before', ja: '前の四半期'},
    sameDays: {
      vi: 'cùng số ngày của quý trước',
      en: 'the same days of last quarter',
      ja: '前四半期の同じ日数',
    },
  },
}

/** The first change that is large enough, in a sentence. */
export function insightOf(changes: Changes, {period, isRunning, language}: Setting) {
  for (const [name, from, more, less] of worthTelling) {
    const percent = changes[name]
    if (percent === null || Math.abs(percent) < from) continue
    return (percent > 0 ? more : less)[language]
      .replace('{pct}', String(Math.round(Math.abs(percent))))
      .replace('{before}', before[period][isRunning ? 'sameDays' : 'whole'][language])
  }
  return null
}
