import {median} from '../figures'
import type {Text} from '../http/language'
import type {Fill} from './fills'

/** From so many refuels on they tell how much the tank holds. */
const ENOUGH_REFUELS = 6
/** Times the usual refuel: somebody forgot the decimal point. */
const WITHOUT_POINT = 8
const MOST_TANKS = 1.5

/** How many litres fit in, by what its owner says or by the second-largest refuel; null where nothing tells. */
export function roomFor(fills: Fill[], tank: number | null) {
  const litres = fills.map(({so_lit}) => so_lit)
  const most = WITHOUT_POINT * (median(litres) ?? 0)
  const [, second = 0] = litres.filter(one => one < most).sort((one, other) => other - one)
  return Math.max(tank ?? 0, fills.length < ENOUGH_REFUELS ? 0 : second) || null
}

export const isTooMuch = ({so_lit}: Fill, room: number | null) =>
  room !== null && so_lit > MOST_TANKS * room

/** The same refuel, entered twice. */
export const isRepeated = (fill: Fill, before: Fill | undefined) =>
  fill.odometer !== null &&
  fill.odometer === before?.odometer &&
  fill.ngay === before.ngay &&
  fill.so_lit === before.so_lit

export const tooMuch: Text = {
  vi: 'Số lít nhiều bất thường. Bạn kiểm tra lại nhé.',
  en: 'That is unusually much fuel. Please check the amount.',
  ja: '給油量が多すぎるようです。ご確認ください。',
}
