import {daysBetween} from '../days'
import type {Text} from '../http/language'
import type {Reading} from './line'

export const MOST_A_DAY = 1500

/**
 * Why a reading may be mistyped, compared with its neighbours in the log; undefined when it fits. The
 * others come in the order in which they were entered, since the last one of a day counts.
 */
export function doubtAbout({ngay, odometer}: Reading, others: Reading[]): Text | undefined {
  const ofDays = new Map(others.map(other => [other.ngay, other]))
  const sorted = [...ofDays.values()].sort((one, other) => daysBetween(other.ngay, one.ngay))
  const before = sorted.findLast(other => other.ngay < ngay)
  const after = sorted.find(other => other.ngay > ngay)
  if (before && before.odometer > odometer) return lower
  if (after && after.odometer < odometer) return higher
  const near = [before, after, ofDays.get(ngay)]
  const leaps = near.some(other => {
    const days = Math.max(1, Math.abs(daysBetween(other?.ngay ?? ngay, ngay)))
    return other && Math.abs(odometer - other.odometer) > MOST_A_DAY * days
  })
  return leaps ? leap : undefined
}

const lower: Text = {
  vi: 'Số này thấp hơn lần ghi trước đó. Bạn kiểm tra lại nhé.',
  en: 'This is lower than the reading before it. Please check it.',
  ja: '前回の記録より小さい値です。ご確認ください。',
}
const higher: Text = {
  vi: 'Số này cao hơn lần ghi sau đó. Bạn kiểm tra lại nhé.',
  en: 'This is higher than the reading after it. Please check it.',
  ja: '後の日付の記録より大きい値です。ご確認ください。',
}
const leap: Text = {
  vi: 'Quãng đường tăng quá nhanh so với lần ghi gần nhất. Bạn kiểm tra lại nhé.',
  en: 'That is a very long way since the nearest reading. Please check it.',
  ja: '前後の記録からの走行距離が長すぎるようです。ご確認ください。',
}
