import {DAY_MS} from '@/data/durations'
import {stripDiacritics} from '@/data/search'
import {DIGITS} from './numerals'
import {inOneCase, phrase} from './phrases'

/*
 * The days that people speak of, in Vietnamese, English and Japanese: "hôm kia", "28/12", "thứ hai
 * tuần trước", "last month", "一昨日". Without a year, the latest such day or month is meant.
 */

/**
 * `from` is the first day and `to` the last, as "2026-03-15". `ago` counts units back from today: last month is 1.
 */
export type SpokenDays = {
  unit: 'day' | 'week' | 'month' | 'year' | 'some days'
  ago: number
  from: string
  to: string
}

const dayText = (year: number, month: number, date: number): string =>
  new Date(Date.UTC(year, month - 1, date)).toISOString().slice(0, 10)
const partsOf = (day: string) => day.split('-').map(Number) as [number, number, number]
const shifted = (day: string, days: number): string =>
  new Date(Date.parse(day) + days * DAY_MS).toISOString().slice(0, 10)
/** 0 is Monday, with which weeks begin. */
const weekdayOf = (day: string): number => (new Date(day).getUTCDay() + 6) % 7

function oneDay(today: string, day: string): SpokenDays {
  const ago = Math.round((Date.parse(today) - Date.parse(day)) / DAY_MS)
  return {unit: 'day', ago, from: day, to: day}
}
const daysAgo = (today: string, ago: number) => oneDay(today, shifted(today, -ago))
function weeksAgo(today: string, ago: number): SpokenDays {
  const from = shifted(today, -weekdayOf(today) - 7 * ago)
  return {unit: 'week', ago, from, to: shifted(from, 6)}
}
function monthsAgo(today: string, ago: number): SpokenDays {
  const [year, month] = partsOf(today)
  const [from, to] = [dayText(year, month - ago, 1), dayText(year, month - ago + 1, 0)]
  return {unit: 'month', ago, from, to}
}
function yearsAgo(today: string, ago: number): SpokenDays {
  const year = partsOf(today)[0] - ago
  return {unit: 'year', ago, from: dayText(year, 1, 1), to: dayText(year, 12, 31)}
}
/** So many days that end today or so many days ago. */
const lastDays = (today: string, count: number, ago = 0): SpokenDays => ({
  unit: 'some days',
  ago,
  from: shifted(today, 1 - ago - count),
  to: shifted(today, -ago),
})

/** The month before that month, as "and the month before?" asks; undefined for days without a name. */
export function oneBefore(today: string, {unit, ago}: SpokenDays): SpokenDays | undefined {
  const counted = {day: daysAgo, week: weeksAgo, month: monthsAgo, year: yearsAgo}
  return unit === 'some days' ? undefined : counted[unit](today, ago + 1)
}

const COUNTS: Readonly<Record<string, number>> = {
  ...Object.fromEntries([...DIGITS].map(([word, digit]) => [stripDiacritics(word), Number(digit)])),
  ...{a: 1, one: 1, two: 2, three: 3, four: 4, five: 5, six: 6, seven: 7, ten: 10},
  ...{一: 1, 二: 2, 三: 3, 四: 4, 五: 5, 六: 6, 七: 7, 十: 10},
}
const WORD = `(?:${[...DIGITS.keys(), 'mười', 'mươi', 'a', 'one', 'two', 'three', 'four', 'five', 'six', 'seven', 'ten'].join('|')})`
const COUNT = `(\\d{1,3}|${WORD}(?: ${WORD})*)`

/** "Hai mươi tám" is 28. */
const countOf = (said = ''): number =>
  Number(said) ||
  stripDiacritics(said)
    .split(' ')
    .reduce((sum, word) => (word === 'muoi' ? (sum || 1) * 10 : sum + (COUNTS[word] ?? 0)), 0)

const MONTHS = 'jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec'
const MONTH = `((?:${MONTHS})[a-z]*)`
const LONG_MONTHS =
  'january|february|march|april|june|july|august|september|october|november|december'
const monthNamed = (name = ''): number => MONTHS.split('|').indexOf(name.slice(0, 3)) + 1

const YEAR = '(?:,? (?:năm )?((?:19|20)\\d\\d|ngoái|nay|trước)\\b)?'
const JAPANESE_YEAR = '(?:(20\\d\\d|去|昨|今)年の?)?'
function yearSaid(said: string | undefined, today: string): number | undefined {
  if (!said) return
  return Number(said) || partsOf(today)[0] - (/nay|今/.test(said) ? 0 : 1)
}

/** The latest such date until today; any in a year that was said. No month has a 32nd. */
function dateSaid(today: string, date: number, month?: number, year?: string) {
  const [thisYear, thisMonth] = partsOf(today)
  const exact = yearSaid(year, today)
  const back = exact ? [0] : [0, 1, 2, 3, 4]
  const day = back
    .map(count =>
      month
        ? dayText((exact ?? thisYear) - count, month, date)
        : dayText(thisYear, thisMonth - count, date),
    )
    .find(one => partsOf(one)[2] === date && (exact || one <= today))
  return day && (!month || partsOf(day)[1] === month) ? oneDay(today, day) : undefined
}

function monthSaid(today: string, month: number, said?: string) {
  if (month < 1 || month > 12) return
  const [thisYear, thisMonth] = partsOf(today)
  const year = yearSaid(said, today) ?? (month > thisMonth ? thisYear - 1 : thisYear)
  return monthsAgo(today, (thisYear - year) * 12 + thisMonth - month)
}

const WEEKDAYS = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday']
function weekdayNamed(said: string): number {
  const [place = -1] = [WEEKDAYS.indexOf(said), '月火水木金土日'.indexOf(said)].filter(
    at => at >= 0,
  )
  return place >= 0 ? place : /^c/.test(said) ? 6 : countOf(said) - 2
}
/** "Monday": that of the week that was said, else the last one before today. */
function weekday(today: string, said = '', week = '') {
  const day = weekdayNamed(said)
  const isComing = /next|tới|toi|sau|来/.test(week)
  if (!isComing && !/tu[ầa]n|week|週/.test(week)) {
    return daysAgo(today, ((weekdayOf(today) - day + 6) % 7) + 1)
  }
  const ago = isComing ? -1 : /nay|này|this|今/.test(week) ? 0 : 1
  return oneDay(today, shifted(weeksAgo(today, ago).from, day))
}

const DAYS_IN: Readonly<Record<string, number>> = {
  ...{tuan: 7, thang: 30, nam: 365},
  ...{week: 7, month: 30, year: 365},
  ...{週: 7, 月: 30, 年: 365},
}
const PAST = '(?:trước|rồi|qua|vừa rồi|vừa qua)'
const COMING = '(?:sau|tới)'
const DAY = '(?:ngày|hôm|bữa|hum)'

type Rule = readonly [
  said: string,
  read: (
    today: string,
    ...parts: (string | undefined)[]
  ) => SpokenDays | readonly SpokenDays[] | undefined,
]

/** The more exact come first: a rule finds only what those before it have left. */
const RULES: readonly Rule[] = [
  // Dates.
  [
    '\\b(20\\d\\d)[-/](\\d{1,2})[-/](\\d{1,2})\\b',
    (today, year, month, date) => dateSaid(today, Number(date), Number(month), year),
  ],
  [
    `(?<![\\d.,/])(?:${DAY} )?(\\d{1,2})[-/.](\\d{1,2})[-/.](20\\d\\d|\\d\\d)\\b`,
    (today, date, month, year = '') =>
      dateSaid(today, Number(date), Number(month), year.padStart(4, '20')),
  ],
  [
    `(?:\\b(?:${DAY}|mùng|mồng) ${COUNT}|\\b(\\d{1,2})) tháng ${COUNT}\\b(?! (?:lần|lít|triệu|trăm|nghìn|ngàn))${YEAR}`,
    (today, named, date, month, year) =>
      dateSaid(today, countOf(named ?? date), countOf(month), year),
  ],
  [
    // In English the month may come first: both days are told where both are possible.
    '(?<=\\b(?:on|for|from|since|log|filled|refuel\\w*|gas|fuel|liters?|put|bought|paid)\\b[ -~]*)(?<![\\d.,/])(\\d{1,2})/(\\d{1,2})(?![\\d/]| (?:tank|of|a)\\b)',
    (today, one, other) => {
      const [date, month] = [Number(one), Number(other)]
      const days = [dateSaid(today, date, month), dateSaid(today, month, date)]
      return days.flatMap(day => day ?? []).slice(0, date === month ? 1 : 2)
    },
  ],
  [
    // "1/2 bình" is half a tank.
    `(?<![\\d.,/])(?:\\b(?:${DAY}|mùng|mồng) )?(\\d{1,2})/(\\d{1,2})(?![\\d/]| (?:bình|tank|of|a)\\b)${YEAR}`,
    (today, date, month, year) =>
      dateSaid(today, Number(date), Number(month), year) ??
      dateSaid(today, Number(month), Number(date), year),
  ],
  [
    `\\b${DAY} (\\d{1,2})[-.](\\d{1,2})\\b`,
    (today, date, month) => dateSaid(today, Number(date), Number(month)),
  ],
  [
    `\\b${MONTH}\\.? (\\d{1,2})(?:st|nd|rd|th)?\\b${YEAR}`,
    (today, month, date, year) => dateSaid(today, Number(date), monthNamed(month), year),
  ],
  [
    `\\b(?:the )?(\\d{1,2})(?:st|nd|rd|th)? (?:of )?${MONTH}\\b${YEAR}`,
    (today, date, month, year) => dateSaid(today, Number(date), monthNamed(month), year),
  ],
  [
    `${JAPANESE_YEAR}(\\d{1,2})月(\\d{1,2})日`,
    (today, year, month, date) => dateSaid(today, Number(date), Number(month), year),
  ],
  // Weekdays. "Lần thứ hai" is no Monday.
  [
    `(?<!lần |cái )(?:\\b${DAY} )?\\b(?:thứ (hai|ba|tư|năm|sáu|bảy|bẩy|[2-7])|t([2-7])|(chủ nhật|cn))\\b(?: ((?:tuần )?(?:${PAST}|${COMING}|này))\\b)?`,
    (today, word, digit, sunday, week) => weekday(today, word ?? digit ?? sunday, week),
  ],
  [
    `\\b((?:last|this|next) )?(${WEEKDAYS.join('|')})((?: of)? (?:last|this|next) week)?\\b`,
    (today, before, day, week) => weekday(today, day, week ?? before),
  ],
  ['([今先来]週の?)?([月火水木金土日])曜日?', (today, week, day) => weekday(today, day, week)],
  // Days counted from today.
  [
    `\\b${COUNT} ${DAY} trước\\b|\\bcách đây ${COUNT} ${DAY}\\b|\\b${COUNT} (?:days?|nights?) (?:ago|back|earlier)\\b|([\\d一二三四五六七十]+)日(?:くらい|ぐらい|ほど|程|程度)?前`,
    (today, ...counts) => daysAgo(today, countOf(counts.find(Boolean))),
  ],
  // Some days, of which nobody knows which.
  [
    `\\b${COUNT} (tuần|tháng|năm) (?:qua|gần đây|gần nhất|vừa qua|vừa rồi|nay)\\b|\\b(?:last|past) ${COUNT} (week|month|year)s\\b|(?:この|ここ|過去|直近)([\\d一二三四五六七十]+)(?:[かヶケカヵ箇](月)|(週)間|(年)間?)`,
    (today, count, unit, more, other, inJapanese, month, week) =>
      lastDays(
        today,
        countOf(count ?? more ?? inJapanese) *
          (DAYS_IN[stripDiacritics(unit ?? other ?? month ?? week ?? '年')] ?? 1),
      ),
  ],
  [
    `\\b${COUNT} (?:ngày nay|${DAY} (?:qua|gần đây|gần nhất|vừa qua|vừa rồi))\\b|\\b(?:last|past) ${COUNT} days\\b|(?:この|ここ|過去|直近)(\\d+)日`,
    (today, ...counts) => lastDays(today, countOf(counts.find(Boolean))),
  ],
  [
    `\\b(?:mấy|vài) ${DAY} (?:nay|qua|gần đây|trước)\\b|\\b${DAY} (?:trước|nọ|rồi|bữa|h\\u1ed5m)\\b|the other day|few days ago|先日|この前|この間|数日前`,
    today => lastDays(today, 14, 1),
  ],
  [`\\b${DAY} kia\\b|day before yesterday|一昨日|おととい|おとつい`, today => daysAgo(today, 2)],
  [`\\b${DAY} kìa\\b`, today => daysAgo(today, 3)],
  [
    `(?:\\bngày )?\\b(?:${DAY}|sáng|trưa|chiều|tối|đêm) (?:qua|wa)\\b|\\bh(?:om)?qu?a\\b|yesterday|last night|昨日|昨夜|昨晩|きのう`,
    today => daysAgo(today, 1),
  ],
  [
    `(?:\\bngày )?\\b(?:${DAY}|sáng|trưa|chiều|tối|đêm|khuya) nay\\b|\\bhnay\\b|^nay\\b|\\b(?:hồi|lúc|ban|vừa|mới) (?:nãy|sáng|trưa|chiều)\\b|\\bnãy giờ\\b|\\btoday\\b|this (?:morning|afternoon|evening)|tonight|今日|本日|今朝|今夜|さっき|きょう`,
    today => daysAgo(today, 0),
  ],
  ['day after tomorrow|\\bngày mốt\\b|^m\\u1ed1t\\b|明後日|あさって', today => daysAgo(today, -2)],
  ['(?:\\b(?:ngày|sáng|chiều|tối) )?\\bmai\\b|tomorrow|明日|あした', today => daysAgo(today, -1)],
  [
    `\\b(?:${DAY}|mùng|mồng) ${COUNT}\\b(?! (?:${DAY}|lần|lít|km|triệu|trăm|nghìn|ngàn|k)\\b)(?: (tháng ${PAST}))?|\\bthe (\\d{1,2})(?:st|nd|rd|th)\\b|(\\d{1,2})日(?!間|ぶり|目|分|以|連続|後|おき)`,
    (today, date, lastMonth, ...others) => {
      const latest = lastMonth ? monthsAgo(today, 1).to : today
      const found = dateSaid(latest, countOf(date ?? others.find(Boolean)))
      return found && oneDay(today, found.from)
    },
  ],
  // Weeks.
  ['(?:[今先]|この|先週の)?週末', today => lastDays(today, 7, 1)],
  ['\\btuần này\\b|this week|今週', today => weeksAgo(today, 0)],
  ['\\btuần trước nữa\\b|week before last|先々週', today => weeksAgo(today, 2)],
  [
    `\\b${COUNT} (?:tuần trước|weeks? ago)\\b|(\\d)週間前`,
    (today, ...counts) => weeksAgo(today, countOf(counts.find(Boolean))),
  ],
  [
    `\\btuần ${PAST}\\b(?! (?:\\u0111\\u00f3|nữa|do (?:thì|là)|do\\W*$))|(?:last|past|previous) week|先週`,
    today => weeksAgo(today, 1),
  ],
  [`\\b(?:tuần ${COMING}|sang tuần)\\b|next week|来週`, today => weeksAgo(today, -1)],
  // Months. "Xăng dầu tháng 11" is of the whole.
  [
    `\\b(?!d\\u1ea7u)(nửa đầu|nửa cuối|nửa sau|đầu|cuối|giữa) tháng (?:(này|${PAST})|${COUNT})\\b|\\b(first half|second half|beginning|end) of (?:(this|last) month|${MONTH}\\b)`,
    (today, part = '', named, number, half = '', month, name) => {
      const ago = /này|nay|this/.test(named ?? month ?? '') ? 0 : 1
      const isNumbered = number ?? name
      const whole = isNumbered
        ? monthSaid(today, number ? countOf(number) : monthNamed(name))
        : monthsAgo(today, ago)
      const isFirst = /đầu|dau|first|beginning/.test(part + half)
      return (
        whole && {
          unit: 'some days',
          ago: whole.ago,
          from: isFirst ? whole.from : `${whole.from.slice(0, 8)}16`,
          to: isFirst ? `${whole.from.slice(0, 8)}15` : whole.to,
        }
      )
    },
  ],
  ['\\btháng này\\b|\\b(?!d\\u1ea7u)đầu tháng\\b|this month|今月', today => monthsAgo(today, 0)],
  ['\\btháng trước nữa\\b|month before last|先々月', today => monthsAgo(today, 2)],
  [
    `\\b${COUNT} (?:tháng trước|months? ago)\\b|(\\d)[かヶケ]月前`,
    (today, ...counts) => monthsAgo(today, countOf(counts.find(Boolean))),
  ],
  [
    `\\btháng ${PAST}\\b(?! (?:\\u0111\\u00f3|nữa|do (?:thì|là)|do\\W*$))|(?:last|past|previous) month|先月`,
    today => monthsAgo(today, 1),
  ],
  [`\\b(?:tháng ${COMING}|sang tháng)\\b|next month|来月`, today => monthsAgo(today, -1)],
  [
    `\\btháng ${COUNT}(?!/20)\\b${YEAR}|\\btháng (\\d{1,2})/(20\\d\\d)\\b|\\bth?(\\d{1,2})\\b${YEAR}`,
    (today, named, year, digits, itsYear, short, lastYear) =>
      monthSaid(today, countOf(named ?? digits ?? short), year ?? itsYear ?? lastYear),
  ],
  [
    '(?<![\\d/])(\\d{1,2})/(20\\d\\d)\\b',
    (today, month, year) => monthSaid(today, Number(month), year),
  ],
  [
    `\\b(?:in|for|of|during|since|last|this) ${MONTH}\\b${YEAR}|\\b(${LONG_MONTHS}|(?<=\\b(?:or|and|to|vs|than|until|before|after) )(?:jan|feb|apr|jun|jul|aug|sept?|oct|nov|dec))\\b${YEAR}`,
    (today, name, year, long, itsYear) =>
      monthSaid(today, monthNamed(name ?? long), year ?? itsYear),
  ],
  [`${JAPANESE_YEAR}(\\d{1,2})月`, (today, year, month) => monthSaid(today, Number(month), year)],
  // Years.
  [
    '\\bnăm nay\\b|\\bđầu năm\\b(?! (?:\\d|ngoái|trước))|this year|今年',
    today => yearsAgo(today, 0),
  ],
  ['\\bnăm kia\\b|year before last|一昨年|おととし', today => yearsAgo(today, 2)],
  [
    `\\bnăm (?:ngoái|${PAST})\\b|(?:last|past|previous) year|去年|昨年`,
    today => yearsAgo(today, 1),
  ],
  [`\\b(?:năm ${COMING}|sang năm)\\b|next year|来年`, today => yearsAgo(today, -1)],
  [
    '(?:^|\\b(?:năm|in|for|of|during|since|mean|meant) )((?:19|20)\\d\\d)\\b|((?:19|20)\\d\\d)年',
    (today, year, other) => yearsAgo(today, partsOf(today)[0] - Number(year ?? other)),
  ],
]
const PATTERNS = RULES.map(([said, read]) => [phrase(said, 'g'), read] as const)

/** The days that were said, in their order, and all else that was. */
export function daysApart(said: string, today: string): {days: SpokenDays[]; rest: string} {
  const found: (SpokenDays & {place: number})[] = []
  let rest = inOneCase(said)
  for (const [pattern, read] of PATTERNS) {
    rest = rest.replace(pattern, (words, ...more) => {
      const place = more.findIndex(part => typeof part === 'number')
      const days = [read(today, ...more.slice(0, place)) ?? []].flat()
      if (!days.length) return words
      found.push(...days.map(one => ({...one, place: more[place]})))
      // All else stays in its place.
      return ' '.repeat(words.length)
    })
  }
  found.sort((one, other) => one.place - other.place)
  // "Cuối năm rồi, tháng 12" is one month.
  const exact = found.filter(
    ({unit, from, to}) =>
      unit !== 'year' ||
      !found.some(other => other.unit !== 'year' && other.from >= from && other.to <= to),
  )
  return {
    days: exact.map(({place: _, ...days}) => days),
    rest: rest.replace(/\s+/g, ' ').trim(),
  }
}
