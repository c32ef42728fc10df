import type {SpokenDays} from '@/recognition/spokenDays'
import {type Language, type Text, text} from '../http/language'
import {type Measure, NOT_OF_THEN, nameOf, rowsAt, sizeOf} from './during'
import type {Ask} from './questions'
import type {Outcome} from './quoted'

/*
 * All vehicles side by side: "xe nào tốn nhất?", "what did all three cost last year?"
 */

const A_MONTH = text('Trung bình một tháng', 'A month on average', 'ひと月の平均')
const SO_FAR = text('Trung bình từ trước tới giờ', 'On average so far', 'これまでの平均')
const NOTHING = text('không có dữ liệu.', 'no data.', 'データがありません。')

/** What each vehicle cost or how far it came, the most first. */
export function ofEach(measure: Measure, days: readonly SpokenDays[]): Ask[] | Text {
  const [span, ...others] = days
  const isKnown = !span || ['week', 'month', 'year'].includes(span.unit)
  if (others.length || !isKnown || (span && span.ago < 0)) return NOT_OF_THEN
  const tell = (outcome: Outcome, language: Language) => {
    const vehicles: readonly Outcome[] = outcome.vehicles ?? []
    const told = vehicles.map(vehicle => {
      const periods: readonly Outcome[] = vehicle.periods ?? []
      const index = periods.findIndex(one => one.from === span?.from && one.to === span?.to)
      const usual = measure === 'economy' ? 'used_usually' : 'usual_month'
      const [record, path] = span
        ? [periods[index], `periods.${index}.`]
        : [vehicle[usual], `${usual}.`]
      const said = record && rowsAt(measure, path)(vehicle, language)
      return {
        size: record ? sizeOf(measure, record) : 0,
        currency: vehicle.currency,
        words: `${vehicle.vehicle_name}: ${said || NOTHING[language]}`,
      }
    })
    // Ways are compared as they are, but money only with the same.
    const isOfMoney = !['way', 'economy'].includes(measure)
    const first = told[0]?.currency
    const isOther = ({currency}: Outcome) => Number(isOfMoney && currency !== first)
    const sorted = told.sort((one, other) => isOther(one) - isOther(other) || other.size - one.size)
    const usually = measure === 'economy' ? SO_FAR : A_MONTH
    const time = (span ? nameOf(span) : usually)[language]
    return sorted.length ? `${time} - ${sorted.map(({words}) => words).join(' ')}` : null
  }
  return [{tool: 'maintenance.expenseSummary', input: {all_vehicles: true}, tell}]
}
