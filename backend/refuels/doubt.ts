import {median, ratio} from '../figures'
import type {Text} from '../http/language'
import type {Fill, PlacedFill} from './fills'
import {odometerOf} from './ways'

/** What is known of a vehicle's tank. */
export type Tank = {litres: number | null; isMotorbike: boolean}

/** What a tank holds at least and at most, in litres. */
const MOTORBIKE = {least: 3.5, most: 20}
const CAR = {least: 35, most: 130}
/** Litres for 100 km, fewer than any car takes. */
const LIKE_A_MOTORBIKE = 3.5

/** From so many refuels on they tell how much the tank holds. */
const ENOUGH_REFUELS = 6
/** Times the usual refuel: somebody forgot the decimal point. */
const WITHOUT_POINT = 8
const MOST_TANKS = 1.5

/**
 * How many litres fit in, by what is known of the tank or by the second-largest refuel, among a few by the
 * largest. Who only ever fills a little shows no tank: it holds as much as the smallest of such vehicles.
 */
export function roomFor(fills: readonly Fill[], {litres: known, isMotorbike}: Tank) {
  const litres = fills.map(({so_lit}) => so_lit)
  const usual = median(litres) ?? 0
  const [first = 0, second = 0] = litres
    .filter(one => one < WITHOUT_POINT * usual)
    .sort((one, other) => other - one)
  const kind = isMotorbike || burnsLittle(fills, usual) ? MOTORBIKE : CAR
  return Math.max(known || kind.least, fills.length < ENOUGH_REFUELS ? first : second)
}

/** Litres, which no car is content with for long. */
const LITTLE = 6

/** Whether it is a motorbike, or one that passes for a car since it was entered without its make. */
export const isSmall = (fills: readonly Fill[], {isMotorbike}: Pick<Tank, 'isMotorbike'>) =>
  isMotorbike || fills.every(({so_lit}) => so_lit < LITTLE)

/** Many a motorbike is entered without its make, and so passes for a car. */
function burnsLittle(fills: readonly Fill[], usual: number) {
  const read = fills.flatMap(fill => odometerOf(fill) ?? [])
  const km = (read.at(-1) ?? 0) - (read[0] ?? 0)
  const used = ratio(100 * usual * (fills.length - 1), km)
  return used !== null && used < LIKE_A_MOTORBIKE
}

/** Refuels of more litres than fit in. As long as few tell how many do, it may be the largest of tanks. */
export function tooLargeIn(fills: readonly Fill[], tank: Tank): ReadonlySet<Fill> {
  const most = tank.litres || (tank.isMotorbike ? MOTORBIKE : CAR).most
  const room = fills.length < ENOUGH_REFUELS ? most : roomFor(fills, tank)
  return new Set(fills.filter(({so_lit}) => so_lit > MOST_TANKS * room))
}

/** So many refuels before and after one tell what a litre costs. */
const NEAR = 5
const FEWEST_PRICES = 3
/** Times the usual price, or as small a part of it: the total or the litres have a digit too many or too few. */
const FAR_FROM_USUAL = 4

/** Refuels whose total doesn't go with their litres. */
export function oddlyPricedIn(fills: readonly Fill[]): ReadonlySet<Fill> {
  const paid = fills.map(({tong_tien, so_lit}) => tong_tien / so_lit)
  return new Set(
    fills.filter(({gia_lit}, index) => {
      // Free fuel isn't mistyped, and tells no price.
      const near = paid
        .slice(Math.max(0, index - NEAR), index + NEAR + 1)
        .filter(price => price > 0)
      const usual = near.length < FEWEST_PRICES ? null : median(near)
      const isFar = (price: number) =>
        usual !== null &&
        price > 0 &&
        (price > FAR_FROM_USUAL * usual || price * FAR_FROM_USUAL < usual)
      return isFar(gia_lit) || isFar(paid[index] ?? gia_lit)
    }),
  )
}

/** Refuels with the same total, from which on they tell a habit. */
const HABIT = 4
/** Parts of the usual total, and of the usual way. */
const SAME = 0.01
const OTHER_WAY = 0.05
/** Part of all refuels, which hardly ever cost the same to three digits by chance. */
const OFTEN = 0.15
const FAR_OTHER_WAY = 0.1

/**
 * Refuels for a fixed amount of money. Who mostly pays the same, however far the vehicle came, doesn't fill
 * it up, though “full” may be left on. Nor does who often pays one of a few amounts, or another rider who does.
 */
export function boughtByAmount(fills: readonly PlacedFill[]): ReadonlySet<Fill> {
  const paid = fills.filter(({tong_tien}) => tong_tien > 0)
  const usual = median(fills.map(({tong_tien}) => tong_tien)) ?? 0
  const mostly = paid.filter(({tong_tien}) => Math.abs(tong_tien - usual) <= SAME * usual)
  if (mostly.length > fills.length / 2 && wayVaries(mostly, OTHER_WAY)) return new Set(mostly)
  const amounts = new Map<string, PlacedFill[]>()
  for (const fill of paid) {
    const amount = fill.tong_tien.toPrecision(3)
    amounts.set(amount, [...(amounts.get(amount) ?? []), fill])
  }
  const often = [...amounts.values()].filter(same => same.length > OFTEN * fills.length)
  return new Set(often.filter(same => wayVaries(same, FAR_OTHER_WAY)).flat())
}

function wayVaries(fills: readonly PlacedFill[], least: number) {
  const ways = fills.flatMap(({way}) => (way ? way.km / way.fills : []))
  const middle = median(ways) ?? 0
  const off = median(ways.map(km => Math.abs(km - middle))) ?? 0
  return ways.length >= HABIT && off > least * middle
}

/**
 * Refuels that were entered twice. Some buy the same in the morning and in the evening, so only an odometer that
 * they read proves it.
 */
export const repeatedIn = (fills: readonly Fill[]): ReadonlySet<Fill> =>
  new Set(
    fills.filter((fill, index) => {
      const before = fills[index - 1]
      const isRead = fill.odometer !== null && !fill.is_filled_in
      return (
        isRead &&
        fill.odometer === before?.odometer &&
        fill.ngay === before.ngay &&
        fill.so_lit === before.so_lit
      )
    }),
  )

/**
 * Whether somebody enters the refuels of one day from the last to the first. Then what seems to be missing
 * before one may be about to come.
 */
export function entersLastFirst(fills: readonly Fill[], {ngay: today}: Fill) {
  const first = fills.findLastIndex(
    ({ngay}, index) => ngay < today && ngay === fills[index + 1]?.ngay,
  )
  return (fills[first]?.id ?? 0) > (fills[first + 1]?.id ?? 0)
}

/** In litres; whoever stops at a pump buys more. A total that lacks a digit doesn't. */
export const LEAST_LITRES = 0.3

/** What to check in a refuel. */
export const doubts: Partial<Record<string, Text>> = {
  tooMuch: {
    vi: 'Lượng nhiên liệu nhiều bất thường. Bạn kiểm tra lại nhé.',
    en: 'That is unusually much fuel. Please check the amount.',
    ja: '給油量が多すぎるようです。ご確認ください。',
  },
  tooLittle: {
    vi: 'Lượng nhiên liệu ít bất thường. Bạn kiểm tra lại tổng tiền và số lít nhé.',
    en: 'That is unusually little fuel. Please check the total and the volume.',
    ja: '給油量が少なすぎるようです。合計金額と給油量をご確認ください。',
  },
  oddPrice: {
    vi: 'Giá mỗi lít khác hẳn mọi lần. Bạn kiểm tra lại tổng tiền và số lít nhé.',
    en: 'The unit price is far from the usual one. Please check the total and the volume.',
    ja: '単価がいつもと大きく違います。合計金額と給油量をご確認ください。',
  },
  repeated: {
    vi: 'Lần đổ này đã có trong lịch sử. Nếu ghi trùng, bạn xoá bớt một lần nhé.',
    en: 'This refuel is in the log already. If you entered it twice, delete one of them.',
    ja: '同じ給油がすでに記録されています。重複している場合は、片方を削除してください。',
  },
}
