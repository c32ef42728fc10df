/*
 * Turns questions about extremes and averages in a vehicle's expenses into a request for the
 * expense summary, paired with a function that words the answer. Spans that can't be answered are
 * mostly refused up front with a fixed text; otherwise the wording function runs later, on the
 * tool's outcome and the language, and returns null where there is nothing to tell. Named days are
 * looked up through inLog, while unnamed ones fall back on the outcome's own periods. The code
 * relies on these being listed newest first.
 */
import {sentences} from '@/data/sentences'
import {WORKSHOP} from '@/data/workshop'
import type {SpokenDays} from '@/recognition/spokenDays'
import {type Language, type Text, text, joined as together} from '../http/language'
import {dayText} from '../http/wording'
import {
  fuelOf,
  inLog,
  type Measure,
  NOT_OF_THEN,
  nameOf,
  recordAt,
  rowsAt,
  sizeOf,
  worksAt,
} from './during'
import type {Ask} from './questions'
import {figure, joined, type Outcome, type Tell} from './quoted'
import type {Sentence} from './sentence'

/*
 * What cost most, in which month that was, and what a month usually costs.
 */

const ofLog = (tell: Tell): Ask[] => [{tool: 'maintenance.expenseSummary', tell}]

const isYear = ({from, to}: Outcome): boolean => from.endsWith('-01-01') && to.endsWith('-12-31')
/**
 * Dates are ISO strings, so comparing them as text compares them in time. An end from the 28th on
 * counts as a whole month, which lets February pass: 2026-02-01 to 2026-02-28 does, 2026-11-01 to
 * 2026-11-15 doesn't.
 */
const isMonth = ({from, to}: Outcome): boolean =>
  from.endsWith('-01') && to >= `${from.slice(0, 8)}28` && to.slice(0, 7) === from.slice(0, 7)

/** "11/2026 - 01/2027" */
const monthsFrom = (from: string, to: string): Text =>
  together(
    [...new Set([from, to])].map(day => nameOf({unit: 'month', from: day, to: day})),
    ' - ',
  )

const MOST = text('Tốn nhất', 'The most went on', '高い順')
const SHOWN = 3
/** Of so many years Kivo tells where none is named: in January, one alone would say little. */
const YEARS = 2

/** "What did I pay most for in November?" */
export function dearest({days, topics}: Sentence): Ask[] | Text {
  if (days.length > 1 || days.some(({unit, ago}) => unit === 'some days' || ago < 0))
    return NOT_OF_THEN
  return ofLog((outcome, language) => {
    // Called by inLog with the path prefix of a span, to which field names are appended directly.
    const listed = (all: Outcome, path: string) => {
      const fuel = {
        cost: recordAt(all, path).fuel,
        said: `${fuelOf(all)[language]}: ${figure(all, `${path}fuel`, 'money')}`,
      }
      const isOfWorkshop = topics.has('service')
      const isOfRepairs = topics.has('repair') && !topics.has('upkeep')
      // Unless the workshop is asked about, every work counts. Asked about repairs without upkeep,
      // "bao_duong" is left out as well.
      const isMeant = ({loai}: Outcome) =>
        !isOfWorkshop || (WORKSHOP.includes(loai) && !(isOfRepairs && loai === 'bao_duong'))
      const works = worksAt(all, path, language, isMeant)
      // Fuel is no workshop cost, so it competes only in the general question. Costs of 0, 500,
      // 200, 900 and 300 leave 900, 500 and 300 after the cut to three.
      const paid = (isOfWorkshop ? works : [fuel, ...works]).filter(({cost}) => cost > 0)
      const first = paid.sort((one, other) => other.cost - one.cost).slice(0, SHOWN)
      return first.length
        ? `${MOST[language]}: ${joined(
            first.map(({said}) => said),
            language,
          )}`
        : null
    }
    const years = (outcome.periods ?? [])
      .filter((one: Outcome) => isYear(one) && one.total > 0)
      .slice(0, YEARS)
      .map(({from, to}: Outcome): SpokenDays => ({unit: 'year', ago: 0, from, to}))
    const told = (days.length ? days : years).map((span: SpokenDays) =>
      inLog(span, listed)(outcome, language),
    )
    return told.length ? sentences(...told) : null
  })
}

const DEAREST = text('Lần đổ tốn nhất', 'The dearest refuel', '最も高かった給油')
const CHEAPEST = text('Lần đổ ít tiền nhất', 'The cheapest refuel', '最も安かった給油')

/** "What was my cheapest fill-up last year?" */
export function greatestRefuel({days, topics}: Sentence): Ask[] | Text {
  // The name serves twice: as the key of the refuel in a period's record and as part of the path
  // to its figures.
  const [name, label] = topics.has('least')
    ? (['least_refuel', CHEAPEST] as const)
    : (['most_refuel', DEAREST] as const)
  // Unlike in dearest, several spans may be named here, but a single day may not.
  if (days.some(({unit, ago}) => unit === 'some days' || unit === 'day' || ago < 0))
    return NOT_OF_THEN
  const at = (outcome: Outcome, path: string, language: Language) => {
    const refuel = recordAt(outcome, path)?.[name]
    if (!refuel) return null
    const of = (field: string, kind: 'money' | 'volume') =>
      figure(outcome, `${path}${name}.${field}`, kind)
    const perLitre = text('một lít', 'a litre', '1リットル')[language]
    const facts = [of('tong_tien', 'money'), of('tong_lit', 'volume')]
    const price = `${of('gia_lit', 'money')} ${perLitre}`
    const told = [...facts, price, refuel.cay_xang].filter(Boolean)
    return `${label[language]}, ${dayText(refuel.ngay)[language]}: ${joined(told, language)}`
  }
  return ofLog((outcome, language) => {
    // Years without such a refuel are dropped before the cut, so they don't use up one of the two
    // places.
    const years = (outcome.periods ?? []).filter((one: Outcome) => isYear(one) && one[name])
    const spans = days.length
      ? days
      : years.slice(0, YEARS).map(({from, to}: Outcome) => ({unit: 'year', ago: 0, from, to}))
    const told = spans.map((span: SpokenDays) => inLog(span, at)(outcome, language))
    return told.length ? sentences(...told) : null
  })
}

const THE_MOST = text('Nhiều nhất', 'The most', '最も多い月')
const THE_LEAST = text('Ít nhất', 'The least', '最も少ない月')

/** "In which month did I drive most?" */
export function greatestMonth(measure: Measure, {days, topics}: Sentence): Ask[] | Text {
  const isLeast = topics.has('least')
  // One month alone has nothing to be compared with, so months need at least two spans. With no
  // days named this holds too.
  const isKnown = days.every(({unit}) => unit === 'year' || (unit === 'month' && days.length > 1))
  if (!isKnown) return NOT_OF_THEN
  return ofLog((outcome, language) => {
    const periods: readonly Outcome[] = outcome.periods ?? []
    const months = periods.filter(isMonth)
    // Newest first, the last month gives the start and the first one the end.
    const all = {from: months.at(-1)?.from, to: months[0]?.to}
    // A month that isn't over, or was logged in part, is the least by that alone.
    const known = isLeast ? outcome.usual_month : all
    const isIn = (month: Outcome, span: Outcome) => month.from >= span.from && month.to <= span.to
    // Without a known span nothing passes the filter, and the answer is null. The sign flips the
    // order for the least: of 300 and 500, the most is 500 and the least 300.
    const [most] = months
      .filter(
        month =>
          known && isIn(month, known) && (!days.length || days.some(one => isIn(month, one))),
      )
      .sort((one, other) => (sizeOf(measure, other) - sizeOf(measure, one)) * (isLeast ? -1 : 1))
    if (!most || !sizeOf(measure, most)) return null
    // The path needs the index in the unfiltered periods: with a year, November and October
    // listed, October is second among the months but is read at "periods.2.".
    const rows = rowsAt(measure, `periods.${periods.indexOf(most)}.`)(outcome, language)
    const label = (isLeast ? THE_LEAST : THE_MOST)[language]
    const among = days.length ? '' : ` (${monthsFrom(known.from, known.to)[language]})`
    return `${label}${among} - ${nameOf({...most, unit: 'month'})[language]} - ${rows}`
  })
}

/** "What do I spend a month?" */
export const usualMonth = (measure: Measure, {days}: Sentence): Ask[] =>
  ofLog((outcome, language) => {
    const usual = outcome.usual_month
    // What a petrol car burns is no charging.
    if (measure === 'charge' && !outcome.is_electric) return null
    const rows = usual && rowsAt(measure, 'usual_month.')(outcome, language)
    if (!rows) return null
    // The average exists for one span only, so named days must match both its ends exactly. The
    // check on rows above also ensures that there is a usual month to read here.
    if (days.some(({from, to}) => from !== usual.from || to !== usual.to))
      return NOT_OF_THEN[language]
    const label = text('Trung bình một tháng', 'A month on average', 'ひと月の平均')[language]
    return `${label} (${monthsFrom(usual.from, usual.to)[language]}) - ${rows}`
  })
