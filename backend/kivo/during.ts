/*
 * Turns a question about costs, distance or averages into tool calls, each paired with a function
 * that words the outcome in the asked language. `during` takes the measure and the days of a
 * sentence: without days it picks a ready `Ask`, otherwise `duringOne` finds one for each distinct
 * span, and a span that no tool knows makes the whole answer a plain text. The `tell` functions
 * run later, on the tool's outcome, and look figures up by dotted paths such as `last_month.fuel`.
 * A path prefix is therefore either empty or ends in a dot.
 */
import {DAY_MS} from '@/data/durations'
import {sum} from '@/data/figures'
import {sentences} from '@/data/sentences'
import {WORKSHOP} from '@/data/workshop'
import {daysApart, oneBefore, type SpokenDays} from '@/recognition/spokenDays'
import {type Language, type Text, text, joined as together} from '../http/language'
import {dayText} from '../http/wording'
import {workDone} from '../services/types'
import type {Ask} from './questions'
import {figure, figures, joined, type Outcome, type Row, type Tell} from './quoted'
import type {Sentence} from './sentence'

/*
 * What a time cost, and how far the vehicle came in it. Each tool knows other times.
 */

export type Measure =
  | 'fuel'
  | 'charge'
  | 'service'
  | 'repair'
  | 'all'
  | 'way'
  | 'trips'
  /** What 100 km take. */
  | 'economy'
  /** What a litre cost. */
  | 'price'
  /** What a refuel cost. */
  | 'refuel'

/**
 * `WHEN_CHARGED` finds the electric counterpart by this very object, so rows must use the constant
 * and not an equal text built anew.
 */
export const FUEL = text('Tiền nhiên liệu', 'Fuel', '燃料費')
/**
 * Also compared by identity: `rowsAt` drops the rows with this label for an electric vehicle.
 */
const VOLUME = text('Số lít', 'Volume', '給油量')
const REFUELS = text('Số lần đổ', 'Refuels', '給油回数')
const CHARGING = text('Tiền sạc', 'Charging', '充電費')
const CHARGES = text('Số lần sạc', 'Charges', '充電回数')
/** Insurance, parking and washing too. */
const OTHER = text('Khoản khác', 'Other costs', 'その他の費用')
const TOTAL = text('Tổng cộng', 'Total', '合計')
const DRIVEN = text('Quãng đường', 'Distance', '走行距離')
const TRIPS = text('Số chuyến', 'Trips', '走行回数')

/** The tools name the same figure differently: those that one doesn't give are left out. */
const OF_FUEL: readonly Row[] = [
  [FUEL, 'fuel', 'money'],
  [FUEL, 'tong_tien', 'money'],
  [VOLUME, 'tong_lit', 'volume'],
  [REFUELS, 'refuels', 'number'],
  [REFUELS, 'so_lan', 'number'],
]
const OF_TRIPS: Row = [TRIPS, 'trips_count', 'number']
/** Without enough refuels there are none. */
const AVERAGES: readonly Measure[] = ['economy', 'price', 'refuel']
/**
 * Names are relative to the record that the caller's path points at, and may themselves be nested,
 * as `average_refuel.tong_tien` is. The rows for `service` and `repair` serve only records without
 * `types`; with them `rowsAt` goes to `workshopAt` instead.
 */
const ROWS: Record<Measure, readonly Row[]> = {
  fuel: OF_FUEL,
  charge: OF_FUEL,
  service: [[OTHER, 'service', 'money']],
  repair: [[OTHER, 'service', 'money']],
  all: [
    [TOTAL, 'total', 'money'],
    [FUEL, 'fuel', 'money'],
    [OTHER, 'service', 'money'],
  ],
  way: [[DRIVEN, 'total_km', 'distance'], [DRIVEN, 'km', 'distance'], OF_TRIPS],
  trips: [OF_TRIPS, [DRIVEN, 'total_km', 'distance']],
  economy: [[text('Mức tiêu hao', 'Fuel economy', '燃費'), 'l100', 'consumption']],
  refuel: [
    [
      text('Trung bình một lần đổ', 'A refuel on average', '給油1回の平均'),
      'average_refuel.tong_tien',
      'money',
    ],
  ],
  price: [
    [
      text(
        'Giá trung bình bạn trả cho một lít',
        'You paid for a litre on average',
        '支払った平均単価',
      ),
      'gia_lit',
      'money',
    ],
  ],
}
/** What an electric vehicle is told instead. */
const WHEN_CHARGED = new Map([
  [FUEL, CHARGING],
  [REFUELS, CHARGES],
])

/** The record in an outcome: an electric vehicle's has no litres. */
export const recordAt = (outcome: Outcome, path: string): Outcome =>
  path.split('.').reduce((record, name) => (name ? record?.[name] : record), outcome)

export const fuelOf = ({is_electric}: Outcome): Text => (is_electric ? CHARGING : FUEL)

/** The figures of one record of an outcome. */
export const rowsAt =
  (measure: Measure, path: string): Tell =>
  (outcome, language) => {
    // A path that leads nowhere gives an empty record here, so the checks below simply don't
    // apply. An empty path gives the outcome itself, as `recordAt` skips blank names, also the one
    // after a trailing dot.
    const {tong_lit: litres, types} = recordAt(outcome, path) ?? {}
    // Litres mean that the money went on liquid fuel, so it can't be told as the cost of charging.
    // A record without the figure passes, since `undefined > 0` is false.
    if (measure === 'charge' && litres > 0) return null
    // An empty list is truthy too, so a record with no works gets the sentence that says so. Only
    // where the tool gives no `types` does the single sum of other costs stand in.
    if (types && (measure === 'service' || measure === 'repair'))
      return workshopAt(outcome, path, language, measure)
    // The flag stands on the whole outcome, not on the record at the path. A question about
    // charging uses the electric labels even without it.
    const isCharged = outcome.is_electric || measure === 'charge'
    const rows = isCharged ? ROWS[measure].filter(([label]) => label !== VOLUME) : ROWS[measure]
    return figures(
      ...rows.map(([label, name, kind]): Row => {
        // Labels without an electric counterpart, such as the total, keep their own.
        const own = isCharged ? WHEN_CHARGED.get(label) : undefined
        return [own ?? label, path + name, kind]
      }),
    )(outcome, language)
  }

/**
 * Begins in lower case because it follows a time and a dash, as in "Last 30 days - no maintenance
 * or repairs were logged."
 */
export const NO_WORKS = text(
  'không ghi khoản bảo dưỡng, sửa chữa nào.',
  'no maintenance or repairs were logged.',
  'メンテナンスや修理の記録はありません。',
)
const NO_REPAIRS = text(
  'không ghi khoản sửa chữa nào.',
  'no repairs were logged.',
  '修理の記録はありません。',
)

/** The types of work that are asked about. Repairs are no maintenance. */
const worksOf = (measure: 'service' | 'repair', types: readonly Outcome[]): readonly Outcome[] =>
  types.filter(
    ({loai}) => WORKSHOP.includes(loai) && !(measure === 'repair' && loai === 'bao_duong'),
  )

/** What each type of work cost, without insurance, parking and the like. */
function workshopAt(
  outcome: Outcome,
  path: string,
  language: Language,
  measure: 'service' | 'repair',
): string {
  // Needs a record with `types` at the path; `rowsAt` checks that before it calls.
  const types: readonly Outcome[] = recordAt(outcome, path).types
  const told = (rows: readonly Outcome[]) => {
    const said = rows.map(row => {
      // The rows are filtered, but the path needs the place in the full list. If the first row
      // told is the third of `types`, its cost is at `types.2.cost`. `indexOf` works because
      // filtering keeps the same objects.
      const cost = figure(outcome, `${path}types.${types.indexOf(row)}.cost`, 'money')
      return `${workDone({hang_muc: '', loai: row.loai})[language]}: ${cost}`
    })
    // Undefined rather than an empty text lets the callers below put their own sentence with `??`.
    return said.length ? joined(said, language) : undefined
  }
  const works = told(worksOf('service', types))
  if (measure === 'service') return works ?? NO_WORKS[language]
  // When only maintenance was done, a question about repairs hears that there were none, and then
  // what the maintenance cost. Without either, `works` is undefined and the first sentence stands
  // alone.
  return told(worksOf(measure, types)) ?? sentences(NO_REPAIRS[language], works)
}

/** The same after the time that they are of. */
const told =
  (measure: Measure, time: Text, path = ''): Tell =>
  (outcome, language) => {
    const said = rowsAt(measure, path)(outcome, language)
    // With nothing to say, the null is passed on, so that no time is left standing without a
    // figure.
    return said && `${time[language]} - ${said}`
  }

const TIMES = text('lần', 'times', '回')
/**
 * Differs from `TIMES` in English only, for "1 time" against "3 times".
 */
const ONCE = text('lần', 'time', '回')

/** Each work of a period with its cost, the dearest first. */
export function worksAt(
  outcome: Outcome,
  path: string,
  language: Language,
  isMeant: (work: Outcome) => boolean = () => true,
  isCounted = false,
): {cost: number; said: string}[] {
  const works: readonly Outcome[] = recordAt(outcome, path).works ?? []
  // The index must be that of the full list, as it goes into the path of the cost. That is why
  // works which aren't meant are dropped here with an empty array and not filtered out beforehand.
  // The order stays that of the outcome.
  return works.flatMap((work, index) => {
    const cost = figure(outcome, `${path}works.${index}.cost`, 'money')
    const gap = language === 'ja' ? '' : ' '
    const unit = (work.times > 1 ? TIMES : ONCE)[language]
    // Three times give " (3 times)", in Japanese " (3回)" without the gap. A single time is left
    // unsaid unless `isCounted` asks for it.
    const times = isCounted || work.times > 1 ? ` (${work.times}${gap}${unit})` : ''
    return isMeant(work) ? {cost: work.cost, said: `${work.hang_muc_label}${times}: ${cost}`} : []
  })
}

const THIS_MONTH = text('Tháng này', 'This month', '今月')
const LAST_MONTH = text('Tháng trước', 'Last month', '先月')
const THIRTY_DAYS = text('30 ngày gần đây', 'Last 30 days', 'この30日間')
const SO_FAR = text('Từ trước tới giờ', 'So far', 'これまで')

const ODOMETER_LABEL = text('Công-tơ-mét', 'Odometer', '走行距離計')
/**
 * Takes the first of the readings as the present one, so it relies on the tool giving the newest
 * first.
 */
export const ODOMETER: Ask = {
  tool: 'vehicle.getCurrentODO',
  tell: figures([
    text('Công-tơ-mét hiện tại', 'Odometer now', '現在の走行距離'),
    'readings.data.0.odometer',
    'distance',
  ]),
}

const TODAY = text('Hôm nay', 'Today', '今日')
const TRIPS_TODAY: Ask = {
  tool: 'vehicle.getDaySummary',
  input: {day: 'today'},
  tell: told('trips', TODAY),
}

/**
 * A count of zero or none at all makes `tell` give null, and `otherwise` holds the question that
 * may be asked instead. `LAST_TRIPS` nests two of these, today with yesterday behind it.
 */
const tripsOn = (day: string, otherwise?: Ask): Ask => ({
  tool: 'vehicle.getDaySummary',
  input: {day},
  // The day is worded from the date in the outcome, not from the word "today" or "yesterday" that
  // was sent.
  tell: (outcome, language) =>
    outcome.trips_count ? told('trips', dayText(outcome.date))(outcome, language) : null,
  otherwise,
})
/** No tool has single trips, but those of the day on which the last one was, unless it is long ago. */
export const LAST_TRIPS = tripsOn('today', tripsOn('yesterday'))

/**
 * Without readings this is an empty list, so a search in it ends at -1 instead of throwing.
 */
const readingsIn = (outcome: Outcome): readonly Outcome[] => outcome.readings?.data ?? []
/** The last reading by the end of some days, with its own day. */
export const odometerOn = ({to}: SpokenDays): Ask => ({
  tool: 'vehicle.getCurrentODO',
  tell: (outcome, language) => {
    // ISO dates compare correctly as strings. With the newest first, the first match is the last
    // reading by then: for `to` 2026-11-10 and readings of 11-12, 11-08 and 11-01 it is the
    // second, index 1. If none is that early, the index is -1 and the path leads to no reading.
    const index = readingsIn(outcome).findIndex(({ngay}) => ngay <= to)
    const reading = figure(outcome, `readings.data.${index}.odometer`, 'distance')
    if (!reading) return null
    // Only reached with a reading found, so the index is valid here. The day told may be earlier
    // than the one asked about.
    const day = dayText(readingsIn(outcome)[index].ngay)[language]
    return `${ODOMETER_LABEL[language]} ${day}: ${joined([reading], language)}`
  },
})

/** Early in a month it says little by itself. */
const lately =
  (measure: 'fuel' | 'charge'): Tell =>
  (outcome, language) => {
    const months = [
      told(measure, THIS_MONTH, 'this_month.'),
      told(measure, LAST_MONTH, 'last_month.'),
    ]
    // Each month may give null, which is turned into undefined for `sentences`. If neither has a
    // figure, the empty text becomes null.
    return sentences(...months.map(tell => tell(outcome, language) ?? undefined)) || null
  }

const usualEconomy = figures([
  text('Trung bình từ trước tới giờ', 'On average so far', 'これまでの平均'),
  'all_time.l100',
  'consumption',
])
/** In January, one year alone would say little. */
const paidLately =
  (measure: 'price' | 'refuel'): Tell =>
  (outcome, language) => {
    const periods: readonly Outcome[] = outcome.periods ?? []
    // Only whole calendar years with a price per litre count: `slice(5)` turns "2026-12-31" into
    // "12-31". The price is required for the average refuel as well.
    const years = periods.filter(
      ({from, to, gia_lit}) => gia_lit && to.slice(5) === '12-31' && from.slice(5) === '01-01',
    )
    // Takes the first two in the order of the outcome. The path again needs the index in
    // `periods`, not in the filtered `years`.
    const told = years.slice(0, 2).map(year => {
      const said = rowsAt(measure, `periods.${periods.indexOf(year)}.`)(outcome, language)
      // A period has no `unit` of its own. Adding one makes `nameOf` say "2026" instead of the
      // first and last day, and the cast is enough because it reads nothing beyond `unit`, `from`
      // and `to`.
      return `${nameOf({...year, unit: 'year'} as SpokenDays)[language]} - ${said}`
    })
    return told.length ? sentences(...told) : null
  }

/** Without a time: what is asked most often. */
const USUAL: Record<Measure, Ask> = {
  fuel: {tool: 'expense.summary', tell: lately('fuel')},
  charge: {tool: 'expense.summary', tell: lately('charge')},
  service: {tool: 'maintenance.expenseSummary', tell: told('service', THIRTY_DAYS)},
  repair: {tool: 'maintenance.expenseSummary', tell: told('repair', THIRTY_DAYS)},
  all: {tool: 'maintenance.expenseSummary', tell: told('all', THIRTY_DAYS)},
  way: ODOMETER,
  trips: TRIPS_TODAY,
  economy: {tool: 'expense.summary', tell: usualEconomy},
  price: {tool: 'maintenance.expenseSummary', tell: paidLately('price')},
  refuel: {tool: 'maintenance.expenseSummary', tell: paidLately('refuel')},
}
/**
 * `vehicle.getLifetimeCost` has its sums at the top of the outcome and needs no path, while
 * `expense.summary` keeps them under `all_time`. For distance the odometer is itself the figure
 * since the beginning; trips are still told of today only, and the averages are the same as
 * without "ever".
 */
const EVER: Record<Measure, Ask> = {
  fuel: {tool: 'expense.summary', tell: told('fuel', SO_FAR, 'all_time.')},
  charge: {tool: 'expense.summary', tell: told('charge', SO_FAR, 'all_time.')},
  service: {tool: 'vehicle.getLifetimeCost', tell: told('service', SO_FAR)},
  repair: {tool: 'vehicle.getLifetimeCost', tell: told('repair', SO_FAR)},
  all: {tool: 'vehicle.getLifetimeCost', tell: told('all', SO_FAR)},
  way: ODOMETER,
  trips: TRIPS_TODAY,
  economy: USUAL.economy,
  price: USUAL.price,
  refuel: USUAL.refuel,
}

/** "11/2026" */
export function nameOf({unit, from, to}: Pick<SpokenDays, 'unit' | 'from' | 'to'>): Text {
  // From "2026-03-01" come "2026" and "03". `Number` drops the leading zero for Japanese, which
  // gives 2026年3月.
  const [year = '', month = ''] = from.split('-')
  if (unit === 'year') return text(`Năm ${year}`, year, `${year}年`)
  if (unit === 'month')
    return text(`Tháng ${month}/${year}`, `${month}/${year}`, `${year}年${Number(month)}月`)
  // Days and spans of other units are named by their dates, and by just one when both ends are the
  // same.
  return together(from === to ? [dayText(from)] : [dayText(from), dayText(to)], ' - ')
}

const NONE_THEN = text('mình không có dữ liệu.', "I don't have any data.", 'データがありません。')

const NOT_MEASURED = text(
  'chưa đủ lần đổ để tính.',
  'too few refuels to tell.',
  '給油の記録が足りず計算できません。',
)
const NO_COSTS = text(
  'không ghi khoản chi nào.',
  'no costs were logged.',
  '費用の記録はありません。',
)

/** What is told of a period in the log, whose figures stand at a path. */
type TellAt = (outcome: Outcome, path: string, language: Language) => string | null

/** Of days without a bill the log says nothing, and nothing of those that are too old for it. */
export const inLog =
  (days: SpokenDays, tell: TellAt): Tell =>
  (outcome, language) => {
    const {unit, from, to} = days
    const periods: readonly Outcome[] = outcome.periods ?? []
    // Both ends must match exactly. A period that merely overlaps the days would give figures of
    // another time.
    const index = periods.findIndex(one => one.from === from && one.to === to)
    const said = index >= 0 && tell(outcome, `periods.${index}.`, language)
    // Tells "nothing was spent" from "not known". A period that is there but gave no text was
    // empty, and so was a single day since `days_since`. If that is 2026-10-01, a missing
    // 2026-11-05 had no costs, while for 2026-09-20 there is no data. Longer spans that are
    // missing always count as not known.
    const isEmpty = index >= 0 || (unit === 'day' && from >= outcome.days_since)
    return `${nameOf(days)[language]} - ${said || (isEmpty ? NO_COSTS : NONE_THEN)[language]}`
  }

/**
 * Both ends are included, so thirty days lie 29 apart, as from the 1st to the 30th. Dates without
 * a time are parsed as UTC, which keeps the difference a whole number of days when clocks change.
 */
const isLastThirty = ({unit, ago, from, to}: SpokenDays) =>
  unit === 'some days' && ago === 0 && (Date.parse(to) - Date.parse(from)) / DAY_MS === 29

/** Undefined for days that no tool knows. */
function duringOne(measure: Measure, days: SpokenDays): Ask | undefined {
  // `ago` counts units back: 0 is today or this month, 1 the one before, and below zero lies
  // ahead, where there is nothing to tell. The checks that follow go from the narrowest tool to
  // the widest, so their order matters.
  const {unit, ago} = days
  if (ago < 0) return undefined
  if (unit === 'day') {
    // Undefined for days further back, which then go on to the periods below.
    const day = ['today', 'yesterday'][ago]
    // Which day that is, the phone decides: abroad it may be another than at home.
    const tell: Tell = (outcome, language) => {
      // The default applies only if the outcome has no date.
      const {date = days.from} = outcome
      return told(measure, dayText(date))(outcome, language)
    }
    const isOfDay = !AVERAGES.includes(measure)
    // An average isn't asked of the summary of a day, but is looked for among the periods, even
    // for today.
    if (day && isOfDay) return {tool: 'vehicle.getDaySummary', input: {day}, tell}
    // Distance of a single day is known for today and yesterday only.
    if (measure === 'way') return undefined
  }
  if (measure === 'trips') return undefined
  // Must come before the next check, which turns away spans of several days. The tool is that of
  // the usual question about all costs; only the telling is replaced by that of the measure.
  if (isLastThirty(days)) return {...USUAL.all, tell: told(measure, THIRTY_DAYS)}
  if (unit === 'some days') return undefined
  // These two months have records of their own in `expense.summary`. Older months and whole years
  // are looked up among the periods.
  if (['fuel', 'charge'].includes(measure) && unit === 'month' && ago < 2) {
    const [time, path] = ago ? [LAST_MONTH, 'last_month.'] : [THIS_MONTH, 'this_month.']
    return {tool: 'expense.summary', tell: told(measure, time, path)}
  }
  const tell = inLog(days, (outcome, path, language) => {
    const sums = rowsAt(measure, path)(outcome, language)
    // Without this, `inLog` would say that no costs were logged, though there may be some and
    // merely too few refuels for an average.
    if (!sums && AVERAGES.includes(measure)) return NOT_MEASURED[language]
    // What was paid on one day is few enough to be named.
    const isListed = unit === 'day' && measure === 'all'
    const works = isListed ? worksAt(outcome, path, language).map(({said}) => said) : []
    // If there are neither sums nor works, `inLog` puts its own words in place of the empty text.
    return sentences(sums ?? undefined, works.length ? joined(works, language) : undefined)
  })
  return {tool: 'maintenance.expenseSummary', tell}
}

/**
 * Names as they stand in the records of `periods`. `service`, `repair` and `refuel` are missing
 * because `sizeOf` handles them before it looks here.
 */
const SIZES = {
  fuel: 'fuel',
  charge: 'fuel',
  all: 'total',
  way: 'km',
  trips: 'trips_count',
  economy: 'l100',
  price: 'gia_lit',
}

/** How much there is of it in a period. */
export function sizeOf(measure: Measure, {types = [], ...period}: Outcome): number {
  // Counts the same types that `workshopAt` tells, so that the comparison fits the figures. With
  // 300 for `bao_duong` and 200 for another type of workshop work, `service` gives 500 and
  // `repair` 200.
  if (measure === 'service' || measure === 'repair')
    return sum(worksOf(measure, types).map(({cost}) => cost))
  if (measure === 'refuel') return period.average_refuel?.tong_tien ?? 0
  // A missing figure counts as 0, which `compared` reads as not measured when it is an average.
  return period[SIZES[measure]] ?? 0
}

/** Which of two periods had more, the later one first. */
const compared =
  (measure: Measure, spans: readonly SpokenDays[]): Tell =>
  (outcome, language) => {
    const periods: readonly Outcome[] = outcome.periods ?? []
    // Sorts a copy, since the list belongs to the caller. The smaller `ago` is the later time,
    // whichever was named first.
    const [later, earlier] = [...spans].sort((one, other) => one.ago - other.ago)
    // Undefined means that the outcome has no such period, unlike 0 for one without any costs. The
    // check below stays silent on the former.
    const sizes = [later, earlier].map(span => {
      const period = periods.find(({from, to}) => from === span?.from && to === span?.to)
      return period && sizeOf(measure, period)
    })
    const [now, before] = sizes
    // Sums are compared even if one of them is 0: nothing against 500 is less. An average of 0 was
    // never measured, so either one missing is enough to say nothing.
    const isMeasured = !AVERAGES.includes(measure)
    // Nothing is neither more nor less than nothing.
    if (isMeasured ? !now && !before : !now || !before) return ''
    if (!later || !earlier || now === undefined || before === undefined) return ''
    const [one, other] = [nameOf(later)[language], nameOf(earlier)[language]]
    const [vi, en, ja] =
      now > before
        ? ['nhiều hơn', 'more than', 'より多い']
        : now < before
          ? ['ít hơn', 'less than', 'より少ない']
          : ['bằng', 'as much as', 'と同じ']
    // For November against October the English is "11/2026: more than 10/2026." The second name is
    // put in lower case in Vietnamese, as it stands within the sentence there.
    return text(
      `${one} ${vi} ${other.toLowerCase()}.`,
      `${one}: ${en} ${other}.`,
      `${one}は${other}${ja}。`,
    )[language]
  }

export const NOT_OF_THEN = text(
  'Khoảng thời gian đó mình không tra được. Bạn hỏi mình hôm nay, hôm qua, hoặc theo tuần, tháng, năm nhé.',
  "I can't look at those days. Ask me about today, yesterday, or a week, month or year.",
  'その期間のことはわかりません。今日、昨日、または週、月、年ごとにお聞きください。',
)

/** This one and the last. */
const recentMonths = (today: string) => daysApart('this month, last month', today).days

/** What the days of a sentence cost, or how far the vehicle came in them. */
export function during(measure: Measure, sentence: Sentence, today: string): Ask[] | Text {
  // Gives either the questions to ask, in the order of the days, or a text to say at once without
  // asking any tool.
  const {days, topics} = sentence
  const [first] = days
  // Calls itself again with this month and the last as the days, so the second pass takes the path
  // for named days. Distance is left out and goes on to its usual question.
  if (!first && topics.has('compare') && measure !== 'way')
    return during(measure, {...sentence, days: recentMonths(today)}, today)
  if (!first) return [topics.has('ever') ? EVER[measure] : USUAL[measure]]
  // "Is it more than last month?"
  const isAlone = topics.has('compare') && days.length === 1 && first.ago < 2
  // A lone span needs a partner to be compared with. It is asked for first, ahead of the days that
  // were named, and may be absent, which is why it is checked at each use.
  const other = isAlone && oneBefore(today, first.ago ? {...first, ago: -1} : first)
  // The same days named twice, or a partner equal to a named span, are asked about once; the first
  // one stays.
  const asks = [...(other ? [other] : []), ...days]
    .filter(
      ({from, to}, index, all) =>
        index === all.findIndex(one => one.from === from && one.to === to),
    )
    .map(one => duringOne(measure, one))
  // One span that no tool knows turns down the whole question, rather than answering a part of it
  // as if that were all.
  if (!asks.every(ask => ask !== undefined)) return NOT_OF_THEN
  const spans = [...(other ? [other] : []), ...days]
  // A month isn't judged against a year: both are told, but which had more would mean little.
  const isAlike = spans.length === 2 && spans[0]?.unit === spans[1]?.unit
  const isJudged = topics.has('compare') && isAlike && measure !== 'trips'
  // The verdict comes after the figures, as a question of its own. It looks for both spans among
  // `periods`, even where the figures came from another tool, and says nothing if one isn't there.
  return isJudged
    ? [...asks, {tool: 'maintenance.expenseSummary', tell: compared(measure, spans)}]
    : asks
}
