import {sum} from '@/data/figures'
import type {SpokenDays} from '@/recognition/spokenDays'
import {type Text, text, joined as together} from '../http/language'
import {
  fuelOf,
  inLog,
  type Measure,
  NOT_OF_THEN,
  nameOf,
  recordAt,
  rowsAt,
  worksAt,
  worksOf,
} from './during'
import type {Ask} from './questions'
import {figure, joined, type Outcome, type Tell} from './quoted'
import type {Sentence} from './sentence'

/*
 * What cost most, in which month that was, and what a month usually costs.
 */

const ofLog = (tell: Tell): Ask[] => [{tool: 'maintenance.expenseSummary', tell}]

const isYear = ({from, to}: Outcome): boolean => from.endsWith('-01-01') && to.endsWith('-12-31')
const isMonth = ({from, to}: Outcome): boolean =>
  from.endsWith('-01') && from.slice(0, 7) === to.slice(0, 7) && from !== to

/** The newest year in which anything was paid. */
function yearOf({periods = []}: Outcome): SpokenDays | undefined {
  const year = periods.find((one: Outcome) => isYear(one) && one.total > 0)
  return year && {unit: 'year', ago: 0, from: year.from, to: year.to}
}

const MOST = text('Tốn nhất', 'The most went on', '高い順')
const SHOWN = 3

/** "What did I pay most for in November?" */
export function dearest({days}: Sentence): Ask[] | Text {
  if (days.length > 1 || days.some(({unit, ago}) => unit === 'some days' || ago < 0))
    return NOT_OF_THEN
  return ofLog((outcome, language) => {
    const span = days[0] ?? yearOf(outcome)
    const listed = (all: Outcome, path: string) => {
      const fuel = {
        cost: recordAt(all, path).fuel,
        said: `${fuelOf(all)[language]}: ${figure(all, `${path}fuel`, 'money')}`,
      }
      const paid = [fuel, ...worksAt(all, path, language)].filter(({cost}) => cost > 0)
      const first = paid.sort((one, other) => other.cost - one.cost).slice(0, SHOWN)
      return first.length
        ? `${MOST[language]}: ${joined(
            first.map(({said}) => said),
            language,
          )}`
        : null
    }
    return span ? inLog(span, listed)(outcome, language) : null
  })
}

/** How much there is of it in a period. */
function sizeOf(measure: Measure, {types = [], ...period}: Outcome): number {
  if (measure === 'service' || measure === 'repair')
    return sum(worksOf(measure, types).map(({cost}) => cost))
  const name = {fuel: 'fuel', charge: 'fuel', all: 'total', way: 'km', trips: 'trips_count'}
  return period[name[measure]] ?? 0
}
const THE_MOST = text('Nhiều nhất', 'The most', '最も多い月')
const THE_LEAST = text('Ít nhất', 'The least', '最も少ない月')

/** "In which month did I drive most?" */
export function greatestMonth(measure: Measure, {days, topics}: Sentence): Ask[] | Text {
  const isLeast = topics.has('least')
  const [said, ...more] = days
  if (more.length || (said && said.unit !== 'year')) return NOT_OF_THEN
  return ofLog((outcome, language) => {
    const span = said ?? yearOf(outcome)
    const periods: readonly Outcome[] = outcome.periods ?? []
    const [most] = periods
      .filter(one => span && isMonth(one) && one.from >= span.from && one.to <= span.to)
      .sort((one, other) => (sizeOf(measure, other) - sizeOf(measure, one)) * (isLeast ? -1 : 1))
    if (!most || !sizeOf(measure, most)) return null
    const rows = rowsAt(measure, `periods.${periods.indexOf(most)}.`)(outcome, language)
    return `${(isLeast ? THE_LEAST : THE_MOST)[language]} - ${nameOf({...most, unit: 'month'})[language]} - ${rows}`
  })
}

/** "What do I spend a month?" */
export const usualMonth = (measure: Measure, {days}: Sentence): Ask[] =>
  ofLog((outcome, language) => {
    const usual = outcome.usual_month
    const rows = usual && rowsAt(measure, 'usual_month.')(outcome, language)
    if (!rows) return null
    if (days.some(({from, to}) => from !== usual.from || to !== usual.to))
      return NOT_OF_THEN[language]
    const [first, last] = [usual.from, usual.to].map(day =>
      nameOf({unit: 'month', from: day, to: day}),
    )
    const label = text('Trung bình một tháng', 'A month on average', 'ひと月の平均')[language]
    return `${label} (${together([first, last], ' - ')[language]}) - ${rows}`
  })
