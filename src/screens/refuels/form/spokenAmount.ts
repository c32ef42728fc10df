import type {Vehicle} from '@/api/vehicles'
import {lastSaid} from '@/recognition/corrections'
import {isNoExactAmount, withoutGuessedLitres} from '@/recognition/guesses'
import {isLitrePrice, isUsualPrice, oddness} from '@/recognition/litrePrice'
import {DIGITS} from '@/recognition/numerals'
import {withoutFuelName} from '@/recognition/spokenFields'
import {readingsOfLitres, spelledAlike} from '@/recognition/spokenForm'
import {
  amountPaid,
  amountsSaid,
  isCalledPrice,
  withLitrePrice,
  withThousands,
} from '@/recognition/spokenMoney'
import {
  type Figure,
  figuresFromSpeech,
  litresApart,
  parseNumberFromSpeech,
} from '@/recognition/spokenNumbers'
import {litersToInput, type RegionProfile} from '@/region'

/*
 * Speech is heard in Vietnamese, whatever the language of the app.
 */

const MONEY_WORDS = ['đồng', 'tiền', 'tổng', 'trả', 'chi phí', 'nghìn', 'ngàn', 'triệu', 'tỷ']

/** What the tanks of most cars and motorbikes hold, in litres. */
const USUAL_TANK = {car: 80, motorbike: 12}
/** Filled to its neck, a tank holds more than is stated. */
const UP_TO_NECK = 1.1
/** Somebody may fill a can besides, where the total bears it out. */
const MOST_TANKS = 2

type Tank = Pick<Vehicle, 'tank_capacity_l' | 'is_motorbike'>

/** As the form's fields take them, the volume in the region's unit. */
type Amounts = {total?: string; volume?: string}

/**
 * Which fields the speech fills. "Hai mươi lít, năm trăm nghìn" names both, in either order. A bare number is a
 * volume if it fits into the vehicle's tank, else money; "bảy chục" is always money. Litres said alone must fit the
 * total that the user has already entered.
 */
export function spokenAmounts(
  transcript: string,
  vehicle: Tank | undefined,
  region: RegionProfile,
  entered = '',
  litrePrice?: number | null,
): Amounts {
  const amounts = lastSaid(withoutFuelName(transcript), part => {
    const exact = withoutGuessedLitres(spelledAlike(part))
    const readings = readingsOfLitres(exact).map(said =>
      amountsIn(withLitrePrice(said), vehicle, region, litrePrice),
    )
    const [first = {}, ...others] = readings
    const [fitting = {}, ...more] = others.length
      ? readings.filter(reading => isAtPrice(reading, litrePrice))
      : [first]
    return more.length || mayBeMoney(part, fitting) ? {} : fitting
  })
  const {total = entered, volume} = amounts
  // A correction may have left one of them behind.
  const fits =
    !total || !volume || region.currency !== 'VND' || isLitrePrice(Number(total) / Number(volume))
  return fits ? amounts : {}
}

/** "Ba lít sáu lăm" are 3.65 litres, or 3 for 65,000đ. */
function mayBeMoney(said: string, {total, volume}: Amounts): boolean {
  const [, tenths = ''] = /lít (\S+ \S+|\d\d)$/.exec(said.trim()) ?? []
  const paid = Number(parseNumberFromSpeech(tenths)) * 1000
  return !total && isUsualPrice(paid / Math.trunc(Number(volume)))
}

/** What a litre costs, where that was said besides. */
export function spokenLitrePrice(transcript: string): string {
  const said = withLitrePrice(spelledAlike(withoutFuelName(transcript)))
  const price = figuresFromSpeech(said).find(isCalledPrice)?.value ?? 0
  return isLitrePrice(price) ? String(price) : ''
}

function isAtPrice({total, volume}: Amounts, litrePrice?: number | null): boolean {
  const paid = Number(total) / Number(volume)
  return litrePrice ? Math.abs(paid / litrePrice - 1) < 0.1 : isUsualPrice(paid)
}

/** "Ba lít tiền" is 300,000đ to some, and "lít hai" 1.2 litres or two. */
const SLANG = new RegExp(`lít tiền|^(?:đổ )?lít (?:\\d|${[...DIGITS.keys()].join('|')})$`)

/** Beside litres, other numbers are house numbers, points, or what else was bought: "20 lít, gửi xe 20 nghìn". */
const OF_REFUEL =
  /(?:^|[\s;])(?:(?:hết|tổng|cộng|trả|đổ|tiền|mất|tốn)(?: là| có| đúng| tròn| khoảng| tầm| thêm| cả thảy)?|được|xăng|dầu|do|diesel|bình|đưa|thối|thối lại|thừa|giảm|bớt|còn)$|^$|;(?: là)?$/
/** "2 lít, vá xe hết 40 nghìn" */
const BOUGHT_BESIDES = /(?:^|\s)(?:gửi|rửa|vá|mua|thay|sửa|ăn|uống)\s(?!.*đổ)/
/** "20 lít, còn 300 nghìn" may tell what is left in the purse. */
const NO_TOTAL = /(?:đưa|thối|lại|thừa|còn)$/
/** How many times off today's price a total and its litres may be. */
const MOST_OFF = 1.5

function amountsIn(
  said: string,
  vehicle: Tank | undefined,
  region: RegionProfile,
  litrePrice?: number | null,
): Amounts {
  if (SLANG.test(said.trim())) return {}
  const {currency} = region
  const tank = tankOf(vehicle)
  const {liters, rest} = litresApart(said, tank * UP_TO_NECK)
  if (isNoExactAmount(rest, currency)) return {}
  const all = amountsSaid(rest, currency)
  const amounts = liters ? ofRefuel(all) : all
  if (liters) {
    // Of "20 lít 25 lít", nobody knows which it was.
    const isOne = Number(litresApart(rest).liters || 1) === 1
    if (!isOne || Number(liters) > tank * MOST_TANKS) return {}
    const volume = litersToInput(liters, 3, region)
    if (!amounts.length) return Number(liters) > tank * UP_TO_NECK ? {} : {volume}
    const total =
      currency === 'VND' ? paidFor(Number(liters), amounts) : amountPaid(amounts, currency)
    const isOff =
      currency === 'VND' &&
      litrePrice &&
      !amounts.some(isCalledPrice) &&
      oddness(Number(total) / Number(liters), litrePrice) > Math.log(MOST_OFF)
    // "100 cây hết 7 lít, đổ 700 nghìn"
    if (total && isOff) return {total: String(total)}
    // "Hai lít bảy trăm" are 700 millilitres or 700,000đ: nobody knows.
    return total ? {volume, total: String(total)} : {}
  }

  const [only, ...others] = amounts
  if (!only) return {}
  // "70,000" is a sum, but "22,212" may be litres.
  const isRound = only.value % 500 === 0
  const number = isRound ? String(only.value) : parseNumberFromSpeech(said)
  const isMoney =
    others.length > 0 ||
    only.words.includes('chục') ||
    MONEY_WORDS.some(word => said.includes(word)) ||
    Number(number) > Number(litersToInput(tank * UP_TO_NECK, 2, region))
  if (!isMoney) return {volume: number}
  const paid = amounts.filter(
    figure => !isCalledPrice(figure) || !isLitrePrice(withThousands(figure.value, currency)),
  )
  const total = paid.length > 0 && amountPaid(paid, currency)
  return total ? {total: String(total)} : {}
}

function ofRefuel(said: readonly Figure[]): Figure[] {
  const amounts = said.filter(
    figure =>
      isCalledPrice(figure) ||
      (OF_REFUEL.test(figure.before) && !BOUGHT_BESIDES.test(figure.before)),
  )
  const [only, ...others] = amounts
  const isTotal = others.length || (only && (isCalledPrice(only) || !NO_TOTAL.test(only.before)))
  return isTotal ? amounts : []
}

/** The said amount that the litres can cost, or what they cost at the price that was said. */
function paidFor(liters: number, said: readonly Figure[]): number | undefined {
  const paid = said.length > 1 ? amountPaid(said, 'VND') : undefined
  if (Number.isNaN(paid)) return undefined
  if (paid && isLitrePrice(paid / liters)) return paid
  const totals = said.flatMap(figure => {
    const amount = withThousands(figure.value, 'VND')
    const perLitre = amount / liters
    const isPrice =
      isCalledPrice(figure) &&
      isLitrePrice(amount) &&
      (!isLitrePrice(perLitre) || oddness(amount) < oddness(perLitre))
    if (isPrice) return {total: Math.round(amount * liters), isWorkedOut: true}
    return isLitrePrice(perLitre) ? {total: amount, isWorkedOut: false} : []
  })
  const named = totals.filter(({isWorkedOut}) => !isWorkedOut)
  const [found, ...others] = named.length ? named : totals
  return others.length ? undefined : found?.total
}

/** How many litres the tank holds. */
const tankOf = ({tank_capacity_l, is_motorbike}: Tank = {}): number =>
  tank_capacity_l || USUAL_TANK[is_motorbike ? 'motorbike' : 'car']
