/*
 * Puts the outcome of a tool into words, in Vietnamese, English or Japanese. The common shape is a
 * Tell, a function of outcome and language; where the wording depends on the question, a function
 * takes the Sentence first and returns the Tell. Many are built by figures from a label, a path
 * into the outcome and a kind of value, while others pick fields by hand and put the parts
 * together with sentences, joined or listed. A Tell may return null when it has nothing to say,
 * which callers turn into undefined before they pass it on. No state is kept between calls.
 */
import {folded} from '@/data/search'
import {sentences} from '@/data/sentences'
import {phrase} from '@/recognition/phrases'
import {fuelName} from '../fuel/types'
import {drivingAdvice} from '../health/codeAdvice'
import {type Language, same, type Text, text} from '../http/language'
import {dayText} from '../http/wording'
import {typesNamed} from './fuelTypes'
import {figure, figures, joined, listed, NO_DATA, type Outcome, type Tell} from './quoted'
import type {Sentence} from './sentence'

/*
 * What the tools' outcomes say, beside costs, distances and works.
 */

/** First what to do about a reading that is bad news. */
const advised =
  (tell: Tell): Tell =>
  (outcome, language) => {
    // Without a reading the advice is dropped too, so it doesn't stand there without the figure
    // that it is about.
    const told = tell(outcome, language)
    return told && sentences(outcome.advice, told)
  }

/**
 * The three parts of an entry are the label, the path of the value in the outcome and the kind
 * that decides how it is worded.
 */
export const speed = figures([text('Tốc độ', 'Speed', '速度'), 'speed_kmh', 'speed'])
export const revs = advised(
  figures([
    text('Vòng tua máy (RPM)', 'Engine speed (RPM)', 'エンジン回転数 (RPM)'),
    'rpm',
    'number',
  ]),
)
export const coolant = advised(
  figures([text('Nước làm mát', 'Coolant', '冷却水'), 'coolant_temp_c', 'temperature']),
)
/**
 * There is no advised around this one: an advice in the outcome isn't told with the fuel level.
 */
export const fuelLevel = figures([
  text('Nhiên liệu (%)', 'Fuel level (%)', '燃料残量 (%)'),
  'fuel_level_pct',
  'number',
])
const charge = figures([
  text('Pin xe (%)', 'Battery charge (%)', '駆動用バッテリー残量 (%)'),
  'battery_charge_pct',
  'number',
])
/**
 * Told when the outcome has the field for the charge but no figure comes of it.
 */
const CHARGE_UNKNOWN = text(
  'Xe không cho biết pin còn bao nhiêu.',
  "The car doesn't tell how much charge is left.",
  '駆動用バッテリーの残量を車から読み取れません。',
)
const smallBattery = advised(
  figures([
    text('Ắc-quy 12V (V)', '12 V battery (V)', '12Vバッテリー (V)'),
    'battery_voltage',
    'number',
  ]),
)
/**
 * The answer to a question about the voltage or the health of the drive battery, for which the
 * outcome's charge would be the wrong figure.
 */
const ONLY_CHARGE = text(
  'Về pin xe, mình chỉ đọc được còn bao nhiêu phần trăm.',
  'Of the battery that the car drives on, I can only read how much charge is left.',
  '駆動用バッテリーについては、残量しか読み取れません。',
)
const namesSmallBattery = phrase('\\b12 ?v|\\b12 volt|ắc quy|acquy|bình điện|補機')
const namesDriveBattery = phrase('cao áp|\\b(?:drive|high voltage|traction) battery|駆動')
/** An electric car is asked about the battery that it drives on, unless the small one or a voltage is named. */
export const battery =
  ({text: asked, topics}: Sentence): Tell =>
  (outcome, language) => {
    const isVoltage = topics.has('volts')
    // Naming the small battery settles it, even beside a name of the other one. A voltage alone
    // also means the small one, but "high voltage battery" together with a voltage stays with the
    // drive battery.
    const isSmall = namesSmallBattery.test(asked) || (isVoltage && !namesDriveBattery.test(asked))
    // The key is tested and not its value. An outcome without it gets the small battery whatever
    // was asked, while a key that holds null goes on to the answer that the charge is unknown.
    if (isSmall || !('battery_charge_pct' in outcome)) return smallBattery(outcome, language)
    if (isVoltage || topics.has('health')) return ONLY_CHARGE[language]
    return charge(outcome, language) ?? CHARGE_UNKNOWN[language]
  }
export const drivingScore = figures([
  text('Điểm lái xe', 'Driving score', '運転スコア'),
  'driving_score',
  'number',
])
export const nextRefuel = figures(
  [
    text('Lần đổ tới, dự kiến ngày', 'Next refuel expected on', '次の給油の予定日'),
    'next_date',
    'day',
  ],
  [text('Ở mốc', 'At', '走行距離'), 'next_odo', 'distance'],
  [text('Chi phí', 'Cost', '費用'), 'cost', 'money'],
)
/**
 * All of these paths lead into all_time.last, the one refuel known here. Whether that is the day
 * asked about is for lastRefuel to check.
 */
const lastRefuelOfAll = figures(
  [text('Lần đổ gần nhất', 'Last refuel', '前回の給油'), 'all_time.last.ngay', 'day'],
  [text('Chi phí', 'Cost', '費用'), 'all_time.last.tong_tien', 'money'],
  [text('Số lít', 'Volume', '給油量'), 'all_time.last.tong_lit', 'volume'],
  [text('Ở mốc', 'At', '走行距離'), 'all_time.last.odometer', 'distance'],
  [text('Cây xăng', 'Station', 'スタンド'), 'all_time.last.cay_xang', 'number'],
)
const lastPrice = figures([
  text('Đơn giá lần đổ gần nhất', 'Unit price of the last refuel', '前回の給油の単価'),
  'all_time.last.gia_lit',
  'money',
])
/** "Hôm qua đổ ở đâu?" may have been another day. */
export const lastRefuel =
  ({days: [span], topics}: Sentence): Tell =>
  (outcome, language) => {
    const last = outcome.all_time?.last
    // Both ends of the span count as inside. Asked about the 10th with a last refuel on the 8th,
    // ngay lies before from, so it is another day. The comparison needs ngay, from and to in one
    // form that sorts by time. Without a span or a last refuel nothing is called another day.
    const isOther = span && last && (last.ngay < span.from || last.ngay > span.to)
    const none = text(
      'Mình chỉ biết lần đổ gần nhất.',
      'I only know the last refuel.',
      '前回の給油しかわかりません。',
    )
    // The price of a litre isn't among the figures of lastRefuelOfAll, so a question about it puts
    // lastPrice in front.
    const isOfPrice = topics.has('eachLitre') || topics.has('price')
    const told = sentences(
      (isOfPrice && lastPrice(outcome, language)) || undefined,
      lastRefuelOfAll(outcome, language) ?? undefined,
    )
    // The limit is stated before the figures, or the driver would take them for those of the day
    // asked about. With no figures the null goes through unchanged.
    return told && isOther ? sentences(none[language], told) : told
  }
/** Charges have no record of their own: it is the newest day on which one was paid for. */
export const lastCharge: Tell = (outcome, language) => {
  const periods: readonly Outcome[] = outcome.periods ?? []
  // A period with equal ends is a single day, so longer ones with a charge somewhere in them are
  // passed over. The first match wins, which makes it the newest day as long as the periods come
  // newest first.
  const index = periods.findIndex(({from, to, fuel}) => from === to && fuel > 0)
  const day = periods[index]?.from
  // An index of -1 finds no period and so no day. On a vehicle that isn't electric the same field
  // would be money for refuels, not for a charge.
  if (!day || !outcome.is_electric) return null
  const label = text('Lần sạc gần nhất', 'Last charge', '前回の充電')[language]
  const cost = figure(outcome, `periods.${index}.fuel`, 'money')
  return `${label} ${dayText(day)[language]}: ${joined([cost], language)}`
}
const SO_FAR = text('Trung bình từ trước tới giờ', 'On average so far', 'これまでの平均')
/**
 * Recognises questions for distance by volume, such as "km to the litre", "lít đi được" or
 * "リッター何キロ". Anything else is answered in consumption by distance.
 */
const asksPerLitre = phrase(
  '\\b(?:km|kilomet\\w+|miles|cây|cây số|mấy|bao nhiêu) (?:per|an?|to the|each|một|1|mỗi|trên) (?:lit(?:re|er)|lít)\\b|\\blít (?:\\S+ )?được\\b|(?:リッター|リットル)(?:で)?何(?:キロ|km)',
)
/** "How many km do I get from a litre?" */
export const usualConsumption = ({text: asked}: Sentence): Tell =>
  figures(
    asksPerLitre.test(asked)
      ? [SO_FAR, 'all_time.km_per_l', 'way a litre']
      : [SO_FAR, 'all_time.l100', 'consumption'],
  )
const USED_LATELY = text('Gần đây', 'Lately', '最近')
/** So small a part more or less tells only how full the tank was. */
const ALIKE = 0.03
/** "Does it use more than before?" */
export const usedLately: Tell = (outcome, language) => {
  const [lately, usually] = [outcome.used_lately?.l100, outcome.used_usually?.l100]
  // A zero counts as missing as well, which also keeps the division below from a zero divisor.
  if (!lately || !usually) return null
  // The share by which the latest figure lies above the usual one. 6.6 against 6 gives 0.1, so it
  // uses more; 5.4 gives -0.1, so less; 6.1 gives about 0.017, which is under ALIKE and counts as
  // unchanged.
  const more = lately / usually - 1
  const change =
    Math.abs(more) < ALIKE
      ? text('Gần như không đổi.', 'That is about the same.', 'ほとんど変わっていません。')
      : more > 0
        ? text(
            'Xe đang tốn hơn trước.',
            'It uses more than before.',
            '以前より燃料を使っています。',
          )
        : text(
            'Xe đang tốn ít hơn trước.',
            'It uses less than before.',
            '以前より燃費が良くなっています。',
          )
  return sentences(
    change[language],
    figures(
      [USED_LATELY, 'used_lately.l100', 'consumption'],
      [SO_FAR, 'used_usually.l100', 'consumption'],
    )(outcome, language) ?? undefined,
  )
}

/** "What does petrol cost me for 300 km?" */
export const fuelForTrip =
  ({text: asked}: Sentence): Tell =>
  (outcome, language) => {
    const types: readonly Outcome[] = outcome.fuel_types ?? []
    const [type] = typesNamed(types, asked)
    // The figures are read by path, so the place in the outcome's own list is needed. indexOf
    // compares by identity: typesNamed has to hand back the very entries of types, not copies. The
    // 0 merely completes the path when no type was found.
    const path = `fuel_types.${type ? types.indexOf(type) : 0}`
    const [litres, money] = [
      figure(outcome, `${path}.tong_lit`, 'volume'),
      figure(outcome, `${path}.tong_tien`, 'money'),
    ]
    // Both figures are required, since half an estimate wouldn't answer the question. Without a
    // type nothing read at index 0 gets told.
    if (!type || !litres || !money) return null
    const label = text(
      'Theo mức tiêu hao của xe và giá hiện tại',
      'By what the vehicle uses and current prices',
      'この車両の燃費と現在の価格から',
    )[language]
    return `${label}: ${joined([`~${litres}`, `~${money}`, fuelName(type.ten, language)], language)}`
  }

export const costPerKm = figures([
  text(
    'Trung bình, không tính lần đổ hoặc sạc đầu tiên và các lần sau khi ghi ODO lần cuối',
    'On average, without the first refuel or charge and those after the last odometer reading',
    '走行距離あたり (最初の給油・充電と、最後に走行距離を記録した後の分を除く)',
  ),
  'per_km',
  'money',
])

/**
 * The label depends on the outcome, so figures is called anew for each answer instead of once for
 * the module.
 */
export const fuelPerKm: Tell = (outcome, language) => {
  const label = outcome.is_electric
    ? text('Tiền sạc trung bình', 'Charging, on average', '充電費の平均')
    : text('Tiền nhiên liệu trung bình', 'Fuel, on average', '燃料費の平均')
  return figures([label, 'fuel_per_km', 'money'])(outcome, language)
}

export const consumption: Tell = ({detail, verdict}, language) => {
  const label = text('Mức tiêu hao gần đây', 'Fuel economy lately', '最近の燃費')[language]
  // The verdict carries the answer: a detail without one yields null, while a verdict without
  // detail is told alone.
  return verdict ? sentences(joined([`${label}: ${verdict}`], language), detail ?? '') : null
}

export const codes: Tell = ({codes = [], car_status, advice}, language) => {
  const list = listed(
    text('Mã lỗi trên xe', 'Trouble codes on the car', '車の故障コード'),
    codes.map(({code}: Outcome) => code),
    text(
      'Xe không báo mã lỗi nào.',
      'The car reports no trouble codes.',
      '故障コードはありません。',
    ),
    language,
  )
  // First what to do, as far as anything is wrong or unknown.
  return advice && car_status !== 'ok' ? sentences(advice, list) : list
}

/** "Is P0171 gone?" is answered by the codes that the car told last. */
export const isCodeOpen =
  ({codes: asked}: Sentence): Tell =>
  (outcome, language) => {
    // Two shapes of outcome are understood. One has a list of codes with car_status, the other has
    // organs, where the engine's detail holds the codes as text.
    const engine = outcome.organs?.find(({key}: Outcome) => key === 'engine')
    // The engine's status steps in where car_status is undefined, so the checks below work on
    // either shape.
    const {codes: told, car_status: status = engine?.status, advice} = outcome
    // NEVER_READ and UNSURE are declared further down. That works because they are read when the
    // answer is made, after the module has loaded.
    if (!told && !engine) return NEVER_READ[language]
    // None of its codes is gone that a car hasn't told.
    if (status === 'na')
      return sentences(UNSURE[language], advice ?? organ('engine')(outcome, language))
    // A list is compared code by code, the engine's detail by whether the text contains the code.
    // Without a list the engine is sure to be there, because the case with neither has returned
    // above.
    const names = (code: string) =>
      told ? told.some((one: Outcome) => one.code === code) : engine.detail?.includes(code)
    const said = asked.flatMap(code => {
      // Such a code still counts, though the car no longer has it: the check says both.
      if (names(code) && engine?.was_cleared) return []
      return names(code)
        ? text(
            `Lần đọc gần nhất, xe vẫn báo ${code}.`,
            `When it was last read, the car still reported ${code}.`,
            `最後の読み取りでは、${code}がまだ出ています。`,
          )[language]
        : text(
            `Lần đọc gần nhất, xe không báo ${code}.`,
            `When it was last read, the car didn't report ${code}.`,
            `最後の読み取りでは、${code}は出ていません。`,
          )[language]
    })
    // What else the car reports follows, through the teller that fits the shape. Asked for P0171
    // when the list holds only P0420, the answer first says that P0171 wasn't reported and then
    // lists P0420.
    const all = (told ? codes : organ('engine'))(outcome, language)
    // With the status "ok" the closing part is left out, and the sentences about the codes asked
    // for stand alone.
    return sentences(...said, status === 'ok' ? undefined : (all ?? undefined))
  }

export const readiness: Tell = ({monitors = []}, language) =>
  listed(
    text('Chưa sẵn sàng', 'Not ready yet', '準備未完了'),
    monitors.filter(({ready}: Outcome) => !ready).map(({key}: Outcome) => key),
    text(
      'Các hệ thống khí thải đều sẵn sàng.',
      'All emission monitors are ready.',
      '排ガス関連のモニターはすべて準備完了です。',
    ),
    language,
  )

/**
 * Vietnamese words for dear and cheap, which count as asking for the cost beside the topics of the
 * sentence.
 */
const isDear = phrase('\\b(?:mắc|đắt|rẻ|tốn kém)\\b')
export const explainedCode =
  ({text: asked, topics}: Sentence): Tell =>
  ({known, ...info}, language) => {
    if (!known) return null
    // The Vietnamese title is used for Vietnamese where there is one. Japanese gets the English
    // title too.
    const title = (language === 'vi' && info.title_vi) || info.title_en
    const [least, most] = ['cost_min', 'cost_max'].map(path => figure(info, path, 'money'))
    const cost = text('Tiền sửa thường từ', 'A repair usually costs', '修理費の目安')[language]
    // The cast is there for the type checker alone; at run time the topics are looked up as plain
    // strings.
    const isCostAsked =
      ['money', 'much', 'price', 'cheaper'].some(topic => topics.has(topic as 'money')) ||
      isDear.test(asked)
    // A lowest cost of 0 would read oddly as a range, so the wording becomes "up to". Either
    // wording is told only if figure gave a text for both ends.
    const range = info.cost_min
      ? `${cost} ${least} - ${most}.`
      : text(
          `Tiền sửa thường tới ${most}.`,
          `A repair usually costs up to ${most}.`,
          `修理費の目安は${most}まで。`,
        )[language]
    return sentences(
      `${info.code}: ${title}.`,
      drivingAdvice(info)[language],
      isCostAsked && least && most ? range : undefined,
    )
  }

export const healthScore: Tell = ({danger, score, health_score}, language) => {
  // The score comes either inside score or as a field of its own; the nested one goes first.
  const total = score?.total ?? health_score
  const label = text('Điểm sức khoẻ xe', 'Health score', '健康スコア')[language]
  // The loose comparison catches null and undefined but lets 0 through, so the worst score is told
  // as 0/100.
  return total == null ? null : sentences(danger, joined([`${label}: ${total}/100`], language))
}

const NO_ISSUE = text(
  'Xe không có gì đáng lo.',
  'Nothing to worry about.',
  '心配な点はありません。',
)
const UNSURE = text('Mình chưa chắc được.', "I can't tell for sure.", 'はっきりとは言えません。')
const NEVER_READ = text(
  'Mình chưa đọc được gì từ xe, nên chưa biết xe có báo lỗi hay không.',
  "Nothing has been read from the vehicle yet, so I can't tell whether it reports any faults.",
  '車両からまだ何も読み取っていないため、異常の有無はわかりません。',
)

export const issues: Tell = (outcome, language) => {
  const {danger, top_issue: top, car} = outcome
  // A danger is the whole answer, with neither the top issue nor the score beside it to soften it.
  if (danger) return danger
  // listed takes a text for all languages, so same wraps the sentence that is already in the right
  // one. Without a car in the outcome nothing has been read so far.
  const unsure = car ? same(sentences(UNSURE[language], car.told)) : NEVER_READ
  const first = listed(
    text('Đáng chú ý nhất', 'Look at this first', '一番気になる点'),
    top ? [top.label] : [],
    // Only a car that says so itself is well.
    car?.status === 'ok' ? NO_ISSUE : unsure,
    language,
  )
  // healthScore puts the danger in front of the score, but none is left at this point, so it can't
  // be told twice.
  return sentences(first, healthScore(outcome, language) ?? undefined)
}

const CAUSE_UNKNOWN = text(
  'Nguyên nhân thì gara phải kiểm tra mới biết chắc.',
  'Only a workshop can find the cause for sure.',
  '原因は整備工場で調べないとはっきりしません。',
)
/** Of what a driver feels, the phone knows at most what the car reports beside it. */
export const causes: Tell = (outcome, language) =>
  sentences(CAUSE_UNKNOWN[language], issues(outcome, language) ?? undefined)

const MEASURED_BEFORE = text(
  'Đo được khi chạy lần trước',
  'Measured on an earlier drive',
  '以前の走行で計測',
)

/** One part of the vehicle, as the server judged it from what the car said last. */
export const organ =
  (key: string): Tell =>
  ({organs = []}, language) => {
    const found = organs.find((one: Outcome) => one.key === key)
    if (!found) return null
    const {label, verdict, detail, note, action} = found
    // Cooling and battery figures without a note would pass for current ones, so they get the
    // words that they were measured on an earlier drive.
    const isUndated = !note && ['cooling', 'battery'].includes(key)
    return sentences(
      `${label}: ${[verdict, detail].filter(Boolean).join(', ')}`,
      action,
      isUndated ? MEASURED_BEFORE[language] : note,
    )
  }

/** A car without codes may still be one that mustn't be driven on. */
export const codesBefore: Tell = (outcome, language) => {
  const told = organ('engine')(outcome, language)
  const {danger} = outcome
  // The danger goes before the engine's verdict unless the two are the same text. Without an
  // engine among the organs the answer is null, even if there is a danger.
  return told && danger && told !== danger ? sentences(danger, told) : told
}

/** What the phone has worked out is told before the prices of a litre. */
const PRICED = [
  [
    'tong_lit',
    'volume',
    text('Theo giá hiện tại được', 'At current prices you get', '現在の価格で買える量'),
  ],
  [
    'tong_tien',
    'money',
    text('Theo giá hiện tại hết', 'At current prices that costs', '現在の価格での金額'),
  ],
  ['gia_hien_tai', 'money', text('Giá hiện tại một lít', 'Current prices', '現在の価格')],
] as const
const tankHolds = figures([
  text('Bình xe chứa', 'The tank holds', 'タンク容量'),
  'tank_l',
  'volume',
])
export const prices =
  ({text: asked, topics}: Sentence): Tell =>
  (outcome, language) => {
    const types: readonly Outcome[] = outcome.fuel_types ?? []
    // The order of PRICED decides, and the first type speaks for all of them. If it has both
    // tong_tien and gia_hien_tai, the total is told and the price of a litre isn't.
    const told = PRICED.find(([field]) => types[0]?.[field] !== undefined)
    if (!told) return NO_DATA[language]
    const [field, kind, label] = told
    const isOfTank = topics.has('fullTank') || topics.has('tank')
    const isOfWay = topics.has('distance')
    const meant = typesNamed(types, asked)
    // "Is diesel cheaper?" than the others.
    const isAlone = topics.has('cheaper') && new Set(meant.map(({nhom}) => nhom)).size < 2
    // Types of a single nhom leave nothing to compare with, so all types are listed. Naming diesel
    // alone gives one group and the full list; naming petrol and diesel gives two, and just those
    // are told.
    const named = isAlone ? types : meant
    // One answer is enough for the vehicle's own tank: the first fuel is the one that it takes.
    const items = (isOfTank || isOfWay ? named.slice(0, 1) : named).map(type => {
      // The place is looked up in types and not in the shortened list, because the path leads into
      // the outcome.
      const path = `fuel_types.${types.indexOf(type)}`
      const way = isOfWay && figure(outcome, `${path}.km`, 'distance')
      const price = figure(outcome, `${path}.${field}`, kind)
      return `${fuelName(type.ten, language)} ${price}${way ? ` (~${way})` : ''}`
    })
    // No type left to tell ends in NO_DATA, which listed gets as the text for an empty list.
    const priced = listed(label, items, NO_DATA, language)
    return sentences(priced, (isOfTank && tankHolds(outcome, language)) || undefined)
  }

export const weather: Tell = (outcome, language) => {
  const outside = figures(
    [text('Ngoài trời lúc này', 'Outside right now', '現在の外気温'), 'temp', 'temperature'],
    [same('AQI'), 'aqi.value', 'number'],
  )(outcome, language)
  // The condition is an addition to the figures: without temperature and air quality it isn't told
  // by itself.
  return outside && [outside, outcome.condition?.label].filter(Boolean).join(' ')
}

export const stations =
  ({text: asked}: Sentence): Tell =>
  ({stations = []}, language) => {
    // Only words in Latin script are taken, so a question written wholly in Japanese names no
    // station. match gives null when it finds nothing, hence the empty list.
    const words = folded(asked).match(/\p{Script=Latin}+/gu) ?? []
    // Whole words are compared, folded on both sides. A name's words of one or two letters are
    // passed over, or a mere "so" in the question would pick stations by chance.
    const named = stations.filter(({name}: Outcome) =>
      folded(name)
        .split(' ')
        .some(word => word.length > 2 && (words as readonly string[]).includes(word)),
    )
    // If no station was named, all of them are candidates. The first three are taken without
    // sorting, so the label holds true only if the stations arrive nearest first. One without a
    // distance is told by name alone.
    return listed(
      text('Gần bạn nhất', 'Closest to you', '近い順'),
      (named.length ? named : stations)
        .slice(0, 3)
        .map(({name, dist}: Outcome) => (dist == null ? name : `${name} (${dist} m)`)),
      text(
        'Không tìm thấy trạm nào gần bạn.',
        'I found none near you.',
        '近くには見つかりませんでした。',
      ),
      language,
    )
  }

export const WELCOME = text('Không có gì, bạn cứ hỏi nhé!', "You're welcome!", 'どういたしまして。')
export const GOODBYE = text(
  'Hẹn gặp lại bạn, đi đường cẩn thận nhé!',
  'See you, and drive safely!',
  'またいつでもどうぞ。お気をつけて！',
)
/**
 * Names what can be asked and the two things that can be saved, so it has to change along with
 * what the assistant is able to do.
 */
export const CAN_DO = text(
  'Mình là Kivo, trợ lý của app! Bạn hỏi mình về chi phí, quãng đường, bảo dưỡng hay tình trạng xe, hoặc nhờ mình ghi lần đổ xăng và số công-tơ-mét nhé.',
  "I'm Kivo, the app's assistant! Ask me about costs, distances, maintenance or how the vehicle is doing, or have me save a refuel or an odometer reading.",
  'アプリのアシスタント、Kivoです。費用、走行距離、メンテナンス、車の状態についてお聞きください。給油と走行距離の記録もできます。',
)

/** The answer when a tool had nothing to say, by its reason. */
const REASONS: Readonly<Record<string, Text>> = {
  ble_disconnected: text(
    'Xe chưa kết nối OBD2 nên mình chưa đọc được.',
    "The car isn't connected over OBD2, so I can't read it.",
    'OBD2で車とつながっていないため、読み取れません。',
  ),
  no_active_vehicle: text(
    'Bạn chưa có xe nào trong app.',
    'There is no vehicle in the app yet.',
    'アプリに車両がまだありません。',
  ),
  not_applicable_ev: text(
    'Xe này chạy điện nên không có mức tiêu hao xăng.',
    'This vehicle is electric, so it uses no fuel.',
    'この車両は電気自動車のため、燃料を使いません。',
  ),
  location_permission_denied: text(
    'Mình cần quyền vị trí để trả lời.',
    'I need your location for that.',
    '位置情報の許可が必要です。',
  ),
  tool_execution_error: text(
    'Mình chưa lấy được thông tin này, bạn thử lại sau nhé.',
    "I couldn't get that right now. Please try again later.",
    '今は取得できませんでした。あとでもう一度お試しください。',
  ),
}

/**
 * Unlike a Tell this gives a text in any case: a reason that is missing or not listed falls back
 * to NO_DATA.
 */
export const reasonText = ({reason}: Outcome, language: Language): string =>
  (REASONS[reason] ?? NO_DATA)[language]
