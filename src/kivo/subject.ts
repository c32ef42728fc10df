import {isElectric, vehicleName, vehiclePlate} from '@/api/vehicleFacts'
import type {Vehicle} from '@/api/vehicles'
import {translate} from '@/i18n'
import {leadsOn} from '@/recognition/leadsOn'
import {inOneCase, phrase} from '@/recognition/phrases'
import {daysApart} from '@/recognition/spokenDays'
import {TAKES_BACK} from '@/recognition/takesBack'
import {vehiclesNamed} from '@/recognition/vehicleNames'
import {todayStr} from '@/region/day'
import type {OpenOrder} from './conversation'
import {isOrder, matchLocalIntent} from './intents'

/** A question without the vehicle's name, which its other words may not be mixed up with. */
type Question = {text: string; keywords: string}
type Heard = Question | {askBack: string}

/** "Còn tháng trước?" goes on about the same vehicle, "còn bao nhiêu xăng?" and "and my car?" don't. */
const GOES_ON = phrase(
  '^(?:(?:thế|vậy) )?còn (?!bao|mấy|xe)|^(?:more|less|nhiều hơn|ít hơn)\\b|^その前|\\b(?:that|the (?:last|next|first)) one\\b|^(?:and|what about|how about)\\b(?! (?:my|the) car\\b)|^(?:じゃあ?|では|それ)|\\b(?:its|(?:on|in|do|does|did|done|(?<!, .*)is|has|drive|drove|driven|ride|rode|ridden|fill|filled|charge|charged) it|n\\u00f3|xe (?:đó|này|ấy)|con (?:đó|này|ấy)|thì sao)\\b|その(?:車|バイク)|も(?:教えて|見せて|お願い)?\\W*$|\\b(?:too|as well|also)\\b',
)
/** "Was that more than the month before?" is asked of what was just told. */
const pointsBack = phrase(
  '\\b(?:that|those|\\u0111ó|ấy)\\b|\\b(?:month|week|year|one) before\\b|\\bwhich (?:was|is|one)\\b|^(?:(?:thế|vậy) )?(?:tháng|năm|tuần|lần|cái) nào (?:nhiều|ít|cao|thấp|tốn|đắt|mắc|rẻ|hơn)|^(?:and )?(?:which|what) (?:month|year|week)\\b|^どっち|[そあ]の|前の(?:月|週|年)',
)
/** Speaks of a vehicle anew: "xe ổn không?" */
const SPEAKS_OF_VEHICLE = phrase('\\b(?:xe|car|bike|vehicle|my)\\b|車|バイク')
/** Beside the days: "November?", "thay nhớt?" and "11月は?" make no sense alone. */
const MOST_WORDS_OF_FRAGMENT = 3
const MOST_LETTERS_IN_JAPANESE = 7
const ASKS_BACK = /[?？]$|(?:教えて|お伝え)ください。?$/
const asks = phrase(
  "\\b(?:any|last|next|(?:bao )?nhiêu|mấy|bao (?:lâu|xa|giờ)|(?:khi|hồi|lúc|bữa|hôm|chừng) nào|(?:ở )?đâu|what(?:'?s)?|how(?: (?:much|many|far|long))?|when(?:'?s)?|where(?:'?s)?)\\b|いつ|いくら|どこ|何|ある",
  'g',
)
/** "Hết bao nhiêu?" doesn't say what is asked about. */
const namesNothing = phrase(
  '\\b(?:hết|tốn|mất|tiền|vậy|thế|rồi|thay|làm|đổi|trước|sau|tiếp|đó|được|tới|kỳ|phải|is|was|were|did|does|do|it|that|this|cost|then|time|one|more|month|week|year|the|i|pay|paid|lít|lit(?:er|re)s|lần|cuối|là|đổ(?! xăng)|fill(?:ed)?)\\b|入れ|リットル|キロ|走れ|最後|前回|次|回|頃|ごろ|交換|[替換]え|前|今度',
  'g',
)
const asksToSave = phrase('^(?:please )?(?:add|log|save|record|enter)\\b|記録|追加')
/** Whoever has turned an order down may correct it; with one of these another begins. */
const beginsOrder = phrase(
  '\\b(?:đổ|xăng|odo|gas|fuel|petrol|refuel\\w*|fill\\w*|put)\\b|給油|ガソリン|入れ',
)
/** Words of "cái xe Rebel nhé", beside the name. */
const MOST_WORDS_OF_CHOICE = 4

/** What people call a vehicle of which they have one. */
const KINDS: readonly (readonly [said: RegExp, isOfKind: (vehicle: Vehicle) => boolean])[] = [
  [
    phrase(
      '\\b(?:xe máy(?! (?:km|cây|lần|lít))|mô tô|moto|motorbikes?|motorcycles?|scooters?|bike)\\b|バイク',
    ),
    ({is_motorbike}) => !!is_motorbike,
  ],
  [phrase('\\b(?:ô tô|oto|xe hơi)\\b'), ({is_motorbike}) => !is_motorbike],
  [
    phrase(
      '\\b(?:xe (?:chạy )?điện|electric (?:car|vehicle|one)|ev|sạc (?:(?:xe|điện|pin) )?(?:lần|hết|bao nhiêu|mấy|khi)|(?:lần|tiền) (?:sạc|điện)|số điện|kwh|last charged?|charge it|(?:me|costs?|paid?) to charge|charging)\\b|充電(?:代|費)|電気自動車|電気の(?:ほう|方|やつ)|充電した',
    ),
    isElectric,
  ],
]

/** "Không phải xe máy, là ô tô" */
const denied = phrase(
  '\\b(?:không phải|not)(?: (?:là|cho|con|chiếc|for|the|my|a))* (?:xe (?:máy|điện|hơi)|\\S+(?: tô)?)\\b|[^、。\\s]+(?:じゃなくて|ではなくて?|じゃなく)',
)

/** "And the other one?" is any but the one that was spoken of. */
const isOfOther = phrase(
  '\\bthe other (?:one|car|bike|vehicle)\\b|\\b(?:xe|chiếc) (?:kia|còn lại)\\b|もう(?:一|1)台|(?:別|他|ほか)の車',
)
/** "Which costs more, the City or the Rebel?" is asked of both. */
const compares = phrase(
  '\\b(?:hay|hơn|or|than|versus|vs|compared?|both)\\b|どっち|どちら|より|比べ',
)

/**
 * The vehicles of the kind that was said; of these the one in use, unless another was spoken of. None where that
 * is one of them.
 */
function ofKind(
  text: string,
  vehicles: readonly Vehicle[],
  inUse: number | null,
  spokenOf: number | null,
): Vehicle[] {
  const meant = inOneCase(text).replace(denied, ' ')
  const kind = KINDS.find(([said]) => said.test(meant))?.[1]
  const fitting = kind ? vehicles.filter(vehicle => !vehicle.is_sold && kind(vehicle)) : []
  const used = fitting.filter(({id}) => id === inUse)
  if (!used.length) return fitting
  return fitting.some(({id}) => id === spokenOf) ? [] : used
}

/** "The Honda bike", where there is a Honda car too. */
function amongNamed(rest: string, named: Vehicle[]): Vehicle[] {
  const fitting = named.length > 1 ? ofKind(rest, named, null, null) : []
  return fitting.length ? fitting : named
}

/** Which vehicle the conversation is about, as far as the user has named one. */
export class Subject {
  private vehicle: Vehicle | undefined
  private order: OpenOrder | undefined
  private isAsked = false
  /** What was asked about one of these. */
  private open: (Question & {vehicles: readonly Vehicle[]}) | undefined

  /** Undefined while it is the one on screen. */
  get vehicleId(): number | undefined {
    return this.vehicle?.id
  }

  /** `inUse` is the vehicle that is meant where none is named. */
  hear(text: string, vehicles: readonly Vehicle[], inUse: number | null): Heard {
    const {open} = this
    this.open = undefined
    const choice = open && vehiclesNamed(text, open.vehicles)
    const [chosen, ...more] = choice?.vehicles ?? []
    if (open && choice && chosen && !more.length && isChoiceAlone(choice.rest)) {
      this.vehicle = chosen
      return open
    }

    const {vehicles: byName, isOther, rest} = vehiclesNamed(text, vehicles)
    const own = vehicles.filter(({is_sold}) => !is_sold)
    // Never the one in use in place of one that Kivo doesn't know.
    if (byName.length > 1 && !isOther && compares.test(inOneCase(text))) {
      this.vehicle = undefined
      return {text, keywords: ''}
    }
    const spokenOf = this.vehicle?.id ?? inUse
    const named = isOther
      ? own
      : byName.length
        ? amongNamed(rest, byName)
        : isOfOther.test(inOneCase(rest))
          ? own.filter(({id}) => id !== spokenOf)
          : ofKind(rest, vehicles, inUse, spokenOf)
    if (named.length > 1 || (isOther && named.length)) {
      this.vehicle = undefined
      this.open = {text, keywords: rest, vehicles: named}
      const question = isOther ? 'kivo.unknown_vehicle' : 'kivo.which_vehicle'
      return {askBack: translate(question, {vehicles: told(named)})}
    }
    if (named.length || !this.goesOn(text)) this.vehicle = named[0]
    return {text, keywords: rest}
  }

  /** `order` is what was to be saved and isn't yet. */
  noteAnswer(answer: string, order: OpenOrder | undefined): void {
    this.order = order
    this.isAsked = ASKS_BACK.test(answer)
  }

  private goesOn(text: string): boolean {
    const said = inOneCase(text.trim())
    const isNew = isOrder(text) || asksToSave.test(said) || !!matchLocalIntent(text)
    const isAnswer = !ASKS_BACK.test(said) && said.search(asks) < 0 && !isNew
    const isOpen =
      this.order === 'declined' ? TAKES_BACK.test(said) || !beginsOrder.test(said) : !!this.order
    return (
      ((isOpen || this.isAsked) && isAnswer) ||
      GOES_ON.test(said) ||
      ([leadsOn, pointsBack].some(one => one.test(said)) && !SPEAKS_OF_VEHICLE.test(said)) ||
      (!isNew && isFragment(text))
    )
  }
}

const NAMES_ANY = /\p{Script=Latin}|[\u30a0-\u30ff\u4e00-\u9fff]/u

/** What makes no sense without what was said before. */
function isFragment(text: string): boolean {
  const {rest} = daysApart(text, todayStr())
  if (/\d/.test(rest) || SPEAKS_OF_VEHICLE.test(rest)) return false
  const thing = rest.replace(asks, ' ')
  // "Lần trước thay hết bao nhiêu?" names nothing of which it is asked.
  if (thing !== rest) return !NAMES_ANY.test(thing.replace(namesNothing, ' '))
  const words = rest.match(/\p{L}+/gu) ?? []
  return /[\u3040-\u30ff\u4e00-\u9fff]/.test(rest)
    ? words.join('').length <= MOST_LETTERS_IN_JAPANESE
    : words.length <= MOST_WORDS_OF_FRAGMENT
}

/** Not a new question or order that names the vehicle too. */
const isChoiceAlone = (rest: string): boolean =>
  !/\d/.test(rest) &&
  !matchLocalIntent(rest) &&
  (rest.match(/\p{L}+/gu) ?? []).length <= MOST_WORDS_OF_CHOICE

/** With the number plates of those that have the same name. */
function told(vehicles: readonly Vehicle[]): string {
  const names = vehicles.map(vehicleName)
  return vehicles
    .map((vehicle, index) => {
      const name = names[index] ?? ''
      const plate = vehiclePlate(vehicle)
      return names.indexOf(name) !== names.lastIndexOf(name) && plate ? `${name} (${plate})` : name
    })
    .join(', ')
}
