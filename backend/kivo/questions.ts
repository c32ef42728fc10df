import {sentences} from '@/data/sentences'
import {asksIfOpen} from '@/recognition/openCodes'
import {inOneCase, phrase} from '@/recognition/phrases'
import {type Text, text} from '../http/language'
import {RESCUE_NUMBERS} from './alarms'
import * as answers from './answers'
import {during, LAST_TRIPS, type Measure, ODOMETER, odometerOn} from './during'
import {ofEach} from './fleet'
import {lengthOf, SHORT} from './leaning'
import {dearest, greatestMonth, greatestRefuel, usualMonth} from './most'
import type {Outcome, Tell} from './quoted'
import type {Sentence, Topic} from './sentence'
import {
  allDue,
  asksOfChange,
  costOfWorks,
  costsBeside,
  lastDone,
  NOT_IN_LOG,
  whenDue,
  worksDone,
} from './works'

/** What is asked of one tool, and what its outcome tells. */
export type Ask = {
  tool: string
  input?: Record<string, unknown>
  tell: Tell
  /** Is asked where the first tool knows nothing. */
  otherwise?: Ask
  /** It tells all of one entry in the log, of which more may be asked. */
  isOfEntry?: boolean
}

/** Words that leave a question what it is. */
const NEUTRAL =
  `filler vehicle much what how left yet need total occasion record later hello thanks kivo whichMonth repair
   upkeep`.split(/\s+/)

type Question = {
  /** The sentence speaks of each of these, where "|" parts those of which one is enough. */
  of: string
  /** It may speak of these too, but of nothing else. */
  with?: string
  /** `today` is the account's. */
  ask: (sentence: Sentence, today: string) => readonly Ask[] | Text
}

const isNow = ({days}: Sentence): boolean =>
  days.every(({unit, ago}) => unit === 'day' && ago === 0)
const from =
  (tool: string, tell: Tell, otherwise?: Ask): Question['ask'] =>
  sentence =>
    isNow(sentence) ? [{tool, tell, otherwise}] : NOT_THEN
/** "Tháng nào tốn xăng hơn?" is asked of the fuel of a month, not of a hundred kilometres. */
const isEconomy = phrase(
  '\\b(?:hao|tiêu hao|tiêu thụ|lợi|tiết kiệm|100 ?(?:km|cây)|economy|economical|efficien\\w+|mpg|mileage|consumption|thirsty|per 100\\w*)\\b|燃費',
)
/** What a sentence speaks of that can be summed up. */
function measureOf({topics, text}: Sentence): Measure {
  if (topics.has('charge')) return 'charge'
  if (topics.has('consumption') && isEconomy.test(text)) return 'economy'
  if (['fuel', 'refuel', 'litres', 'consumption'].some(topic => topics.has(topic as Topic)))
    return 'fuel'
  if (['distance', 'drive', 'odometer'].some(topic => topics.has(topic as Topic))) return 'way'
  return topics.has('service') ? workshopOf(topics) : 'all'
}
/** Whoever names both means all that was done. */
const workshopOf = (topics: Sentence['topics']): Measure =>
  topics.has('repair') && !topics.has('upkeep') ? 'repair' : 'service'

const over =
  (measure: Measure): Question['ask'] =>
  (sentence, today) => {
    const {topics} = sentence
    if (measure === 'fuel' && topics.has('charge')) return during('charge', sentence, today)
    return during(measure === 'service' ? workshopOf(topics) : measure, sentence, today)
  }
const asksForRange = phrase(
  '\\b(?:đi|chạy) được bao xa\\b(?!.* rồi)|\\bhow far (?:can|will|could|would|is|to|away)\\b|\\bhow many (?:km|kms|kilomet\\w+|miles|more) .*\\b(?:can|will|could) (?:i|we|it|she)\\b|走れる|行ける',
)
const wasDriven = phrase(
  '\\b(?:rồi|đã|tổng)\\b|\\b(?:has|have|had|did|done|driven|drove|run|ran|gone|went|covered|on (?:it|the))\\b|走った|走って|走り|走行',
)
const saysDriven = ({text, topics, namesVehicle}: Sentence): boolean =>
  namesVehicle || topics.has('vehicle') || wasDriven.test(text)
/** "What was the odometer in October?", which isn't how far one drove then. */
const odometer: Question['ask'] = (sentence, today) => {
  const {days, topics} = sentence
  const isReading =
    topics.has('odometer') &&
    !topics.has('drive') &&
    !topics.has('compare') &&
    // "My mileage last month" is how far one drove.
    !sentence.text.includes('mileage')
  // "How far can it go?" is asked of no odometer, nor is "how far is that?"
  const isOfWay =
    !days.length && !['odometer', 'ever', 'total'].some(one => topics.has(one as Topic))
  if (isOfWay && (asksForRange.test(sentence.text) || !saysDriven(sentence))) return DONT_KNOW
  const isPast = days.length > 0 && days.every(({ago, unit}) => ago > 0 && unit !== 'some days')
  return isReading && isPast ? days.map(odometerOn) : over('way')(sentence, today)
}
/** No tool counts the trips of other days. */
const trips: Question['ask'] = (sentence, today) => {
  const asks = during('trips', sentence, today)
  if (!('vi' in asks)) return asks
  // "How many trips last week, and how far?"
  return sentence.topics.has('distance') ? during('way', sentence, today) : DONT_KNOW
}

export const DONT_KNOW = text(
  'Câu này mình không biết. Bạn hỏi mình về chi phí, quãng đường, bảo dưỡng hay tình trạng xe nhé.',
  "I don't know that one. Ask me about costs, distances, maintenance or how the vehicle is doing.",
  'それはわかりません。費用、走行距離、メンテナンス、車の状態についてお聞きください。',
)
export const NOT_THE_REST = text(
  'Phần còn lại thì mình không biết.',
  "I don't know the rest.",
  'その他のことはわかりません。',
)
const ASK_CODE = text(
  'Tiền sửa tuỳ từng mã lỗi. Bạn hỏi mình về mã nào?',
  'That depends on the trouble code. Which one do you mean?',
  '修理費は故障コードによって違います。どのコードですか？',
)
const NOT_THEN = text(
  'Mình chỉ biết việc này ở thời điểm hiện tại thôi.',
  'I only know how that is right now.',
  'それは現在のことしかわかりません。',
)
const ONLY_WEATHER_NOW = text(
  'Mình chỉ biết thời tiết lúc này, không có dự báo.',
  'I only know the weather right now, not a forecast.',
  '今の天気しかわかりません。予報はありません。',
)
const NO_REMINDER = text(
  'Mình không thấy lời nhắc nào về việc này.',
  'I see no reminder about that.',
  'それについてのリマインダーはありません。',
)
const health = (tell: Tell): Ask => ({tool: 'vehicle.getHealthScore', tell})
/** Whoever asks whether to drive on is told what the codes of the car allow. */
const drivable: Tell = (outcome, language) =>
  outcome.danger ??
  outcome.organs?.find(({key}: Outcome) => key === 'engine')?.action ??
  answers.organ('engine')(outcome, language)
const nextRefuel: Ask = {tool: 'fuel.predictNextRefuel', tell: answers.nextRefuel}

const pricePaid: Question['ask'] = (sentence, today) => during('price', sentence, today)
const prices: Question['ask'] = (sentence, today) => {
  if (!isNow(sentence)) {
    const isPast = sentence.days.every(({unit, ago}) => unit !== 'day' && ago > 0)
    return isPast ? pricePaid(sentence, today) : NOT_THEN
  }
  const {topics, amounts, units, isUnclear} = sentence
  // "17 litres of 95 and 12 of E5" are two sums.
  if (isUnclear && topics.has('volume')) return DONT_KNOW
  const {tong_tien, so_lit} = amounts
  // "How many litres for 500k?"
  const isOfAmount = topics.has('sum') || (topics.has('volume') && so_lit !== 1)
  const input = isOfAmount ? {...(tong_tien ? {tong_tien} : {so_lit}), ...units} : undefined
  return [{tool: 'fuel.getCurrentPrices', input, tell: answers.prices(sentence)}]
}
/** "How much is gas?" is asked of its price, "how much was gas last month?" of one's own. */
const pricesOrCosts: Question['ask'] = (sentence, today) =>
  (isNow(sentence) ? prices : over('fuel'))(sentence, today)
const thanBefore = phrase(
  [
    '\\bhơn (?:(?:hồi|lúc|ngày|khi|dạo|đợt) )?(?:trước|xưa|cũ|đó|đầu)\\b|\\b(?:tăng|giảm|tốn|hao) (?:lên|thêm|đi)\\b',
    '\\b(?:than|from|like|to) (?:before|it (?:used to|did|was)|earlier)\\b|\\bused to\\b|\\b(?:getting|gotten|got|become|gone) (?:worse|better|up|down)\\b|\\b(?:worse|better) (?:lately|recently|now)\\b|\\b(?:worsen|improv|chang)\\w*\\b',
    '(?:前|以前|昔|これまで)より|悪く|わるく|悪化|落ち|下が|良くな|よくな|変わ',
  ].join('|'),
)
const asksForMoney = phrase('\\b(?:tiền|đồng|cost|money)\\b|代|費用|いくら')
const consumption: Question['ask'] = (sentence, today) => {
  if (sentence.days.length) return during(measureOf(sentence), sentence, today)
  if (sentence.topics.has('charge'))
    return [{tool: 'vehicle.getLifetimeCost', tell: answers.fuelPerKm}]
  // "Chạy 100 cây tốn bao nhiêu tiền xăng?"
  if (asksForMoney.test(sentence.text) && WAY.test(sentence.text)) return tripFuel(sentence, today)
  const soFar: Ask = {tool: 'expense.summary', tell: answers.usualConsumption(sentence)}
  const usual: Ask[] = [
    {tool: 'vehicle.getFuelConsumptionHealth', tell: answers.consumption, otherwise: soFar},
    soFar,
  ]
  return thanBefore.test(sentence.text)
    ? [{tool: 'maintenance.expenseSummary', tell: answers.usedLately, otherwise: usual[0]}]
    : usual
}

const WAY = phrase(
  '(\\d[\\d.,]*) ?(?:km|kms|kilomet\\w+|cây(?: số)?|ki|miles?|mi|dặm|キロ|マイル)(?!\\p{Script=Latin})',
)
/** "Đi 300 cây hết bao nhiêu tiền xăng?" */
const tripFuel: Question['ask'] = sentence => {
  const km = Number(
    (WAY.exec(sentence.text)?.[1] ?? '').replace(/[.,](?=\d{3})/g, '').replace(',', '.'),
  )
  if (!km || sentence.days.some(({ago}) => ago > 0)) return DONT_KNOW
  // Without a price, what a kilometre has cost so far says most.
  const soFar: Ask = {tool: 'vehicle.getLifetimeCost', tell: answers.fuelPerKm}
  if (sentence.topics.has('charge')) return [soFar]
  const {distance_unit} = sentence.units
  const input = {km, ...(distance_unit && {distance_unit})}
  const tell = answers.fuelForTrip(sentence)
  return [{tool: 'fuel.getCurrentPrices', input, tell, otherwise: soFar}]
}
const dueOfAll: Question['ask'] = sentence => [
  {tool: 'maintenance.getUpcoming', tell: allDue(sentence)},
]
/** What the car reports, and what is due. */
const toMend: Question['ask'] = (sentence, today) => [
  {tool: 'vehicle.getRecentIssues', tell: answers.issues},
  ...(dueOfAll(sentence, today) as Ask[]),
]
/** "Is there anything to fix?" isn't asked of what was done. */
const isToMend = phrase('\\bto (?:fix|repair|mend|sort)\\b|[直修].*(?:ところ|ほうが|方が)')

/** Its age says less of a battery than how it charges. */
const dueOfBattery: Question['ask'] = (sentence, today) => {
  const state = battery(sentence, today)
  if ('vi' in state) return state
  const last: Tell = (outcome, language) => lastDone(sentence)(outcome, language) ?? ''
  const otherwise: Ask = {tool: 'maintenance.expenseSummary', tell: last}
  return [...state, {tool: 'maintenance.getUpcoming', tell: whenDue(sentence), otherwise}]
}

const dueOf: Question['ask'] = (sentence, today) => {
  // "Thay ắc quy" is one name.
  const isOfBattery = sentence.heard.some(({item}) => item === 'battery')
  if ((isOfBattery || sentence.topics.has('battery')) && !sentence.days.length)
    return dueOfBattery(sentence, today)
  // "Any papers that expire in March?"
  if (sentence.topics.has('papers') && sentence.days.length) return dueOfAll(sentence, today)
  return [
    {
      tool: 'maintenance.getUpcoming',
      tell: whenDue(sentence),
      otherwise: {
        tool: 'maintenance.expenseSummary',
        tell: (outcome, language) =>
          sentences(
            NO_REMINDER[language],
            lastDone(sentence)(outcome, language) ?? NOT_IN_LOG[language],
          ),
      },
    },
  ]
}
const costOf: Question['ask'] = sentence => [
  {
    tool: 'maintenance.expenseSummary',
    tell: costOfWorks(sentence),
    isOfEntry: !sentence.days.length,
  },
]
const lastOf: Question['ask'] = sentence => [
  {
    tool: 'maintenance.expenseSummary',
    tell: lastDone(sentence),
    otherwise: {tool: 'maintenance.getUpcoming', tell: whenDue(sentence)},
    isOfEntry: true,
  },
]

const lastOfAll: Question['ask'] = sentence => [
  {tool: 'maintenance.expenseSummary', tell: lastDone(sentence, true), isOfEntry: true},
]

/** "Did the tyres get replaced this year?" */
const lastOrDue: Question['ask'] = (sentence, today) =>
  (sentence.days.every(({ago}) => ago >= 0) ? costOf : dueOf)(sentence, today)
const explained: Question['ask'] = sentence => {
  // "How much to get P0420 fixed?" asks for its price.
  const isOfPrice = ['money', 'much', 'price'].some(topic => sentence.topics.has(topic as Topic))
  if (asksIfOpen.test(sentence.text) && !isOfPrice) {
    const tell = answers.isCodeOpen(sentence)
    return [{tool: 'vehicle.readDTC', tell, otherwise: health(tell)}]
  }
  return sentence.codes.map(code => ({
    tool: 'knowledge.explainDTC',
    input: {code},
    tell: answers.explainedCode(sentence),
  }))
}

/** Of the battery that it drives on the server knows nothing, only of the small one. */
const battery: Question['ask'] = sentence => {
  const {topics} = sentence
  const otherwise = topics.has('charge') ? undefined : health(answers.organ('battery'))
  return from('vehicle.getBatteryVoltage', answers.battery(sentence), otherwise)(sentence, '')
}
const lastFuelled: Question['ask'] = sentence =>
  sentence.topics.has('charge')
    ? [{tool: 'maintenance.expenseSummary', tell: answers.lastCharge, isOfEntry: true}]
    : [{tool: 'expense.summary', tell: answers.lastRefuel(sentence), isOfEntry: true}]

/** "Where did I fill up?" asks for no station near by. */
const wasFilled = phrase(
  '\\b(?:did|was)\\b|(?:った|た)(?:っけ|の|んだ|か|\\?|$)|\\b(?:đổ|bơm)(?: xăng)? (?:ở )?(?:đâu|chỗ nào|cây nào) (?:vậy|thế|rồi|nhỉ|đấy|đó|ta|á|ấy)\\b',
)
/** Without a word of the engine, "is it hot today?" is asked of the weather. */
const ofEngine = phrase(
  '\\b(?:xe|máy|động cơ|nước|nhiệt độ|car|bike|engine|motor|temp\\w*)\\b|車|エンジン|水温|温度',
)
const wasNeeded = phrase('\\b(?:did|had|needed|was|đã)\\b|った')
/** "What does a fill-up cost on average?" isn't asked of a month. */
const eachRefuel = phrase(
  '\\b(?:an?|per|each|every|one|my|the|cost of) (?:average )?(?:fill ?up|refuel|tank|fill)\\b|\\baverage (?:fill ?up|refuel|fill)\\b|\\b(?:lần|bận|cữ|bữa) (?:\\S+ )?đổ\\b|[1一]回',
)
const saysHot = phrase('\\b(?:nóng|quá nhiệt|sôi|hot|overheat\\w*)\\b|熱|暑')
/** "Did it rain after that?" */
const rained = phrase('^(?:did|was)\\b|(?:った|でした)(?:の|か|っけ)?\\W*$')

export const NAMED = 'part|battery|coolant|chore|insurance|licence|papers'

const isDriven = phrase(
  '\\b(?:how far|how many (?:k|km|miles|kilomet\\w+)) .*\\bon\\b|\\brồi (?:đã )?(?:đi|chạy) (?:được )?(?:bao nhiêu|nhiêu|mấy)|\\b(?:(?:đi|chạy|xài|dùng) được|thay\\b(?!.*\\bquá\\b).*) (?:bao nhiêu|nhiêu|mấy) (?:km|cây|ki)\\b.* rồi|で.*走った',
)

/** What people ask. Of those that fit a sentence, the one that takes up most of it is meant. */
const QUESTIONS: readonly Question[] = [
  // "What did I spend in November without the tyres?"
  {
    of: `except money|much|service|fuel ${NAMED}|fuel|service`,
    with: 'days total ever money change fuel service refuel',
    ask: sentence => [{tool: 'maintenance.expenseSummary', tell: costsBeside(sentence)}],
  },
  // Before the prices: "how much gas is left?"
  {
    of: 'left|yet fuel|tank|runOut',
    with: 'fuelType fuel tank litres eachLitre',
    ask: from('vehicle.getFuelLevel', answers.fuelLevel, nextRefuel),
  },
  // What is most, and what is usual.
  {
    of: 'most|least refuel',
    with: 'money fuel days ever when where price eachLitre litres what last least most',
    ask: greatestRefuel,
  },
  {
    of: 'average refuel money|much',
    with: 'money much days ever fuel occasion price count',
    ask: (sentence, today) => {
      if (eachRefuel.test(sentence.text)) return during('refuel', sentence, today)
      // "What do I usually put in?"
      const asksWhat = sentence.topics.has('what') && !sentence.topics.has('money')
      return asksWhat ? DONT_KNOW : usualMonth(measureOf(sentence), sentence)
    },
  },
  {
    of: 'average price|eachLitre',
    with: 'price eachLitre fuel fuelType refuel money days ever litres',
    ask: pricePaid,
  },
  {
    of: 'way fuel|litres|refuel|charge money|much|litres|price|eachLitre',
    with: 'eachLitre fuel litres refuel money price drive trip distance need fuelType days later if vehicle consumption charge',
    ask: tripFuel,
  },
  // "How much would 200 miles cost?"
  {of: 'way money', with: 'drive trip distance later vehicle much', ask: tripFuel},
  {of: 'most money|service', with: 'days ever part change fuel drive', ask: dearest},
  {
    of: 'most|least whichMonth money|fuel|refuel|distance|drive|service|charge|consumption',
    with: 'consumption days when ever fuel refuel distance drive service charge money',
    ask: sentence => greatestMonth(measureOf(sentence), sentence),
  },
  {
    of: 'monthly|average money|much|distance|fuel|refuel',
    with: 'monthly average days drive distance fuel refuel money charge service compare consumption',
    // "Is that more than usual?"
    ask: (sentence, today) => {
      const {topics} = sentence
      // "What do I usually put in?"
      const asksWhat = topics.has('what') && topics.has('refuel')
      if (asksWhat && !topics.has('money') && !topics.has('litres')) return DONT_KNOW
      const measure = measureOf(sentence)
      const usual = usualMonth(measure, {...sentence, days: []})
      const then = sentence.topics.has('compare') && during(measure, sentence, today)
      if (!then) return usualMonth(measure, sentence)
      return 'vi' in then ? then : [...then, ...usual]
    },
  },
  // "Has petrol gone up today?" asks of its price, of which Kivo knows that of now.
  {
    of: 'cheaper|compare days fuel',
    with: 'fuelType eachLitre price compare cheaper',
    ask: (sentence, today) => {
      if (isNow(sentence) && !sentence.topics.has('compare')) return prices(sentence, today)
      return sentence.days.every(({unit}) => unit === 'day')
        ? NOT_THEN
        : over('fuel')(sentence, today)
    },
  },
  // Prices at the pump.
  {
    of: 'cheaper fuelType|fuel',
    with: 'fuel fuelType price compare eachLitre money refuel',
    ask: prices,
  },
  {of: 'eachLitre much|price', with: 'money days', ask: pricesOrCosts},
  {of: 'price station', with: 'eachLitre much money fuel fuelType', ask: prices},
  {of: 'compare fuelType', with: 'fuel much money price eachLitre cheaper', ask: prices},
  {
    of: 'price|eachLitre fuel',
    with: 'fuelType refuel money days station trouble',
    ask: prices,
  },
  {of: 'fuelType much|money', with: 'fuel refuel days eachLitre price', ask: pricesOrCosts},
  {of: 'fuel much', with: 'days', ask: pricesOrCosts},
  {of: 'fuel days', with: 'fuelType', ask: pricesOrCosts},
  {
    of: 'sum station|fuel|refuel what|litres',
    with: 'if refuel fuel station fuelType litres',
    ask: prices,
  },
  // "How far does 200k take me?"
  {
    of: 'sum distance',
    with: 'if drive refuel fuel fuelType left money later litres eachLitre where',
    ask: prices,
  },
  // "Would 300k fill the tank?"
  {of: 'sum fullTank|tank', with: 'if refuel fuel fuelType tank fullTank later', ask: prices},
  {of: 'sum litres|eachLitre', with: 'if refuel fuel fuelType money price', ask: prices},
  {of: 'sum fuel|refuel much', with: 'fuelType eachLitre station', ask: prices},
  {
    of: 'volume money|much|price',
    with: 'if refuel fuel fuelType eachLitre litres last occasion days',
    ask: prices,
  },

  // "Did you save it?"
  {
    of: 'yet record',
    ask: (sentence, today) => [...(lastFuelled(sentence, today) as Ask[]), ODOMETER],
  },
  // "Did I add 300k of gas today?", "did I log gas today?"
  {
    of: 'yet sum|volume|record refuel|fuel|charge',
    with: 'days fuel fuelType refuel',
    ask: (sentence, today) => (sentence.days.length ? over('fuel') : lastFuelled)(sentence, today),
  },
  // "How many litres do 300 km take?"
  {of: 'way litres|money fuel', with: 'drive distance consumption if refuel', ask: consumption},

  // "How many more times this month?" no tool foresees.
  {
    of: 'count left|need|next refuel|fuel|charge',
    with: 'days when money tank fuel drive next later',
    ask: () => DONT_KNOW,
  },

  // The tank.
  {
    of: 'fullTank yet|tank',
    with: 'refuel fuel tank',
    ask: from('vehicle.getFuelLevel', answers.fuelLevel, nextRefuel),
  },
  {of: 'tank', with: 'where', ask: from('vehicle.getFuelLevel', answers.fuelLevel, nextRefuel)},
  {
    of: 'next refuel|fuel|tank',
    with: 'when money drive distance fullTank',
    ask: () => [nextRefuel],
  },
  // "Am I going to need gas this week?"
  {
    of: 'need|left fuel|refuel|charge days',
    with: 'fuel refuel charge when next station tank due',
    ask: (sentence, today) =>
      !wasNeeded.test(sentence.text)
        ? [nextRefuel]
        : sentence.topics.has('left')
          ? DONT_KNOW
          : over('fuel')(sentence, today),
  },
  // "When am I due at the pump again?"
  {
    of: 'when need|due|next|left refuel|station|charge|charger|fuel|tank',
    with: 'need due next left refuel station charge charger fuel tank money drive',
    ask: () => [nextRefuel],
  },
  {of: 'when refuel|runOut', with: 'fuel next tank drive money', ask: () => [nextRefuel]},
  // "Can I do another 200 km before I refuel?"
  {of: 'way refuel|left', with: 'drive distance need fuel tank danger', ask: () => [nextRefuel]},
  {of: 'need refuel|charge', with: 'fuel next tank days when battery', ask: () => [nextRefuel]},
  // "How long till I need petrol?"
  {of: 'when need fuel', with: 'next left tank days money what', ask: () => [nextRefuel]},
  {of: 'when|next charge', with: 'next when', ask: () => [nextRefuel]},
  {
    of: 'left|runOut distance|drive',
    with: 'fuel tank refuel next danger',
    ask: () => [nextRefuel],
  },
  // "Is there petrol enough for the rest of today?"
  {
    of: 'left fuel distance|drive days',
    with: 'distance drive tank refuel next need danger',
    ask: (sentence, today) =>
      sentence.days.every(({ago}) => ago <= 0) ? [nextRefuel] : over('fuel')(sentence, today),
  },
  // "How far will this tank take me?"
  {
    of: 'tank|charge|battery distance|way',
    with: 'drive refuel fuel battery left charge tank',
    ask: () => [nextRefuel],
  },
  // "How far can I go with the gas I have?"
  {
    of: 'distance fuel|danger',
    with: 'drive refuel tank left',
    ask: ({text}) => (asksForRange.test(text) ? [nextRefuel] : DONT_KNOW),
  },
  {of: 'fullTank much|money|price', with: 'refuel fuel fuelType tank', ask: () => [nextRefuel]},
  {
    of: 'last occasion refuel|fuel|charge|eachLitre|tank|station',
    with: 'when money litres eachLitre where price station fullTank refuel fuel tank days',
    // "Bữa trước đổ ở cây nào?"
    ask: (sentence, today) =>
      sentence.days.every(({unit}) => unit === 'some days')
        ? lastFuelled(sentence, today)
        : over('fuel')(sentence, today),
  },
  // "How far have I driven since I last filled up?"
  {
    of: 'last occasion refuel|fuel|charge distance',
    with: 'refuel fuel charge drive ever',
    ask: (sentence, today) => [...(lastFuelled(sentence, today) as Ask[]), ODOMETER],
  },
  {
    of: 'last when refuel|fuel|charge',
    with: 'occasion where money litres price eachLitre station refuel fuel',
    ask: lastFuelled,
  },
  {
    // "Hôm trước đổ ở đâu?"
    of: 'where|price|eachLitre refuel days',
    with: 'when money litres price fuel station where eachLitre',
    ask: lastFuelled,
  },
  {
    // "1 lít chạy được mấy cây?"
    of: 'eachLitre distance',
    with: 'drive fuel refuel days yet',
    ask: (sentence, today) =>
      sentence.days.length ? during('economy', sentence, today) : consumption(sentence, today),
  },
  // "Is there enough for 100 km?"
  {of: 'left consumption', with: 'fuel tank drive distance refuel', ask: () => [nextRefuel]},
  {
    of: 'consumption',
    with: 'fuel money trouble ever health average compare distance eachLitre drive fuelType litres last days what much charge',
    ask: consumption,
  },

  // "Is there anything I should get fixed?"
  {
    of: 'what need service',
    with: 'days change due later',
    ask: (sentence, today) => (sentence.topics.has('upkeep') ? dueOfAll : toMend)(sentence, today),
  },

  // Costs.
  {
    of: 'what service',
    with: 'days change',
    ask: (sentence, today) =>
      isToMend.test(sentence.text)
        ? toMend(sentence, today)
        : [{tool: 'maintenance.expenseSummary', tell: worksDone(sentence)}],
  },
  {
    of: 'money fuel|refuel|charge',
    with: 'fuelType litres count ever days compare drive eachLitre fullTank',
    ask: over('fuel'),
  },
  {of: 'count station', with: 'days drive refuel fuel', ask: over('fuel')},
  {
    of: 'count|litres|ever fuel|refuel|charge',
    with: 'days fuelType',
    ask: over('fuel'),
  },
  {of: 'litres days', with: 'ever money', ask: over('fuel')},
  {of: 'compare days fuel|refuel|charge', ask: over('fuel')},
  {of: 'compare fuel|refuel|charge', ask: over('fuel')},
  {of: 'days refuel|charge', with: 'fuel fuelType fullTank eachLitre', ask: over('fuel')},
  {of: 'refuel much', with: 'fuel fuelType', ask: over('fuel')},
  // "How often was it repaired last year?": each is listed.
  {
    of: 'count service days',
    with: 'change',
    ask: sentence => [{tool: 'maintenance.expenseSummary', tell: worksDone(sentence)}],
  },
  {of: 'money|count|ever|much service', with: 'days compare change', ask: over('service')},
  {of: 'days service', with: 'compare', ask: over('service')},
  {
    // "Petrol or repairs, what cost more?"
    of: 'money|total fuel service',
    with: 'refuel days ever compare drive what left most cheaper',
    ask: (sentence, today) => {
      const {topics} = sentence
      if (!topics.has('compare') && !topics.has('left')) return over('all')(sentence, today)
      const alone = new Set([...topics].filter(topic => topic !== 'compare'))
      const each = (['fuel', 'service'] as const).map(one =>
        during(one, {...sentence, topics: alone}, today),
      )
      return each.every(asks => !('vi' in asks)) ? (each as Ask[][]).flat() : NOT_THEN
    },
  },
  // "What do I have to pay soon?"
  {of: 'need what money', with: 'due later days next', ask: dueOfAll},
  {of: 'money', with: 'ever days compare drive', ask: over('all')},
  {of: 'ever much', with: 'days', ask: over('all')},
  {of: 'total days', ask: over('all')},
  {of: 'compare days', ask: over('all')},
  // "September or October, which month cost more?"
  {
    of: 'whichMonth money|distance|drive|consumption|fuel|refuel days',
    with: 'when compare cheaper consumption fuel refuel charge service drive distance money eachLitre litres',
    ask: (sentence, today) =>
      sentence.days.length > 1
        ? during(measureOf(sentence), sentence, today)
        : greatestMonth(measureOf(sentence), sentence),
  },
  // "Was December cheaper than November?"
  {
    of: 'cheaper days',
    with: 'compare money fuel refuel charge service',
    ask: (sentence, today) =>
      sentence.days.length > 1 ? during(measureOf(sentence), sentence, today) : DONT_KNOW,
  },
  {
    of: 'eachKm fuel|refuel|charge',
    with: 'money price much average drive ever distance',
    ask: () => [{tool: 'vehicle.getLifetimeCost', tell: answers.fuelPerKm}],
  },
  // "Per km?"
  {
    of: 'eachKm',
    with: 'average',
    ask: () => [{tool: 'vehicle.getLifetimeCost', tell: answers.costPerKm}],
  },
  {
    of: 'eachKm money|price|much|cheaper',
    with: 'average drive ever distance',
    ask: () => [{tool: 'vehicle.getLifetimeCost', tell: answers.costPerKm}],
  },
  {
    of: 'battery|charge trouble|volts|how|much|left|tank|health',
    with: 'battery charge tank health trouble volts danger',
    ask: battery,
  },
  {of: 'chore when|yet|last|need', with: 'where', ask: lastOf},
  // "Is that before or after tax?" only mentions it.
  {
    of: 'chore',
    with: 'where',
    ask: (sentence, today) => (lengthOf(sentence) > SHORT ? DONT_KNOW : lastOf(sentence, today)),
  },
  {
    of: `when|due|next|left|distance ${NAMED}`,
    with: 'odometer money change service days trouble drive runOut way',
    ask: (sentence, today) => {
      // "How far have I driven on those tyres?"
      if (isDriven.test(sentence.text)) return [...(lastOf(sentence, today) as Ask[]), ODOMETER]
      const {topics} = sentence
      return topics.has('money') || (topics.has('much') && !topics.has('left'))
        ? [...(dueOf(sentence, today) as Ask[]), ...(costOf(sentence, today) as Ask[])]
        : dueOf(sentence, today)
    },
  },
  {
    of: `money|price|much|count|total ${NAMED}`,
    with: 'last where service change days count ever due when runOut',
    ask: costOf,
  },
  // "Is 100k for a wash a lot?"
  {of: `sum ${NAMED}`, with: 'money change service cheaper', ask: costOf},
  {
    of: `last occasion ${NAMED}`,
    with: 'where when service change days due odometer distance drive',
    // "How many km since the last oil change?"
    ask: (sentence, today) => {
      const last = lastOf(sentence, today) as Ask[]
      const isSince = sentence.topics.has('distance') && !sentence.topics.has('due')
      return isSince ? [...last, ODOMETER] : last
    },
  },
  {
    of: `sinceThen ${NAMED}`,
    with: 'service change distance',
    ask: (sentence, today) => [...(lastOf(sentence, today) as Ask[]), ODOMETER],
  },
  {of: `odometer ${NAMED}`, with: 'change service when where distance', ask: lastOf},
  // "Đi 5000 cây rồi, thay nhớt chưa?"
  {of: `need|yet ${NAMED}`, with: 'change service trouble drive distance way', ask: dueOf},
  // "Thay lốp ở đâu vậy?"
  {
    of: 'where part|battery|coolant',
    with: 'service change drive',
    ask: (sentence, today) =>
      asksOfChange.test(sentence.text) ? lastOf(sentence, today) : DONT_KNOW,
  },
  // "Has the battery ever been replaced?"
  {of: `ever change ${NAMED}`, with: 'service', ask: lastOf},
  {of: `days ${NAMED}`, with: 'service change', ask: lastOrDue},
  {
    // "What was the last thing done to the car?"
    of: 'last occasion vehicle|change what',
    with: 'service change',
    ask: lastOfAll,
  },
  {
    of: 'last occasion service',
    with: 'when money where what',
    ask: lastOfAll,
  },

  // Distances.
  {
    of: 'distance|drive days',
    with: 'compare ever odometer',
    ask: odometer,
  },
  // "Where did I drive yesterday?": no tool tells the places, but how many trips and how far.
  {of: 'where drive|trip days', with: 'distance trip drive', ask: trips},
  {
    of: 'last trip|drive',
    with: 'occasion where when distance trip drive',
    ask: () => [LAST_TRIPS],
  },
  {of: 'trip|count days', with: 'drive distance', ask: trips},
  {of: 'odometer|distance', with: 'drive ever days', ask: odometer},
  {of: 'drive much', with: 'ever', ask: over('way')},
  {
    of: 'score days|drive',
    ask: ({days}) => [
      {
        tool: 'vehicle.getDaySummary',
        input: {day: days[0]?.ago === 1 ? 'yesterday' : 'today'},
        tell: answers.drivingScore,
      },
    ],
  },

  // What comes round again.
  {
    of: 'battery',
    with: 'volts trouble service charge',
    ask: battery,
  },
  {
    of: 'coolant',
    with: 'heat trouble drive',
    ask: from('vehicle.getCoolant', answers.coolant, health(answers.organ('cooling'))),
  },
  {
    of: 'part|coolant|insurance|licence|papers',
    with: 'chore when due next change service distance days trouble drive runOut',
    ask: dueOf,
  },
  {of: 'due', with: 'where when next change papers service days trouble money', ask: dueOfAll},
  {of: 'need what', with: 'days change drive distance sum way service', ask: dueOfAll},
  {
    of: 'service when|next|need|yet|left|due',
    with: 'change days distance drive',
    ask: dueOfAll,
  },
  {of: 'service', with: 'when next change', ask: dueOfAll},

  // "What did I do on 14 September?"
  {
    of: 'what days',
    with: 'service change',
    ask: (sentence, today) =>
      sentence.days.every(({ago}) => ago > 0)
        ? [{tool: 'maintenance.expenseSummary', tell: worksDone(sentence)}]
        : during('all', sentence, today),
  },
  // "How was December?"
  {
    of: 'days how',
    ask: (sentence, today) => {
      const [costs, way] = [during('all', sentence, today), during('way', sentence, today)]
      return 'vi' in costs || 'vi' in way ? costs : [...costs, ...way]
    },
  },

  // The running car, and how it does.
  {
    of: 'codes',
    with: 'danger trouble drive days why person due most',
    ask: sentence =>
      isNow(sentence)
        ? [
            {
              tool: 'vehicle.readDTC',
              tell: answers.codes,
              otherwise: health(answers.codesBefore),
            },
          ]
        : [health(answers.codesBefore)],
  },
  {
    of: 'codes money|price|cheaper|service',
    with: 'danger trouble drive much if person why change',
    ask: () => ASK_CODE,
  },
  {of: 'readiness', with: 'part trouble due', ask: from('vehicle.getReadiness', answers.readiness)},
  {of: 'speed', with: 'drive distance days', ask: from('vehicle.getSpeed', answers.speed)},
  {of: 'revs', with: 'days', ask: from('vehicle.getRPM', answers.revs)},
  {
    of: 'heat',
    with: 'coolant trouble days drive',
    ask: (sentence, today) => {
      const isOutside = sentence.days.length > 0 && !ofEngine.test(sentence.text)
      if (isOutside) return from('weather.getCurrent', answers.weather)(sentence, today)
      // Whoever says that something is hot must not be calmed by an older reading.
      return sentence.act === 'remark' && saysHot.test(sentence.text)
        ? DONT_KNOW
        : from(
            'vehicle.getCoolant',
            answers.coolant,
            health(answers.organ('cooling')),
          )(sentence, today)
    },
  },
  {
    of: 'volts',
    with: 'battery trouble',
    ask: battery,
  },
  {
    of: 'weather',
    // "Will it rain tomorrow? I want to wash the car."
    with: 'heat trouble days danger chore later',
    ask: (sentence, today) =>
      rained.test(sentence.text) || !isNow(sentence)
        ? ONLY_WEATHER_NOW
        : from('weather.getCurrent', answers.weather)(sentence, today),
  },
  {
    of: 'symptom',
    with: 'why how what when trouble danger drive if days fuel service need change',
    ask: ({topics}) => [
      {tool: 'vehicle.getRecentIssues', tell: answers.causes},
      ...(['danger', 'service', 'need'].some(topic => topics.has(topic as Topic))
        ? [health(drivable)]
        : []),
    ],
  },
  {
    of: 'symptom money|price|cheaper',
    with: 'why how what trouble danger drive if service need change money',
    ask: () => ASK_CODE,
  },
  {
    of: 'trouble|danger',
    with: 'drive days health service person',
    ask: ({topics}) => [
      {tool: 'vehicle.getRecentIssues', tell: answers.issues},
      ...(topics.has('danger') ? [health(drivable)] : []),
    ],
  },
  // "Xe có khoẻ không?"
  {
    of: 'health hello vehicle',
    ask: () => [{tool: 'vehicle.getRecentIssues', tell: answers.issues}],
  },
  {of: 'health|score', with: 'trouble', ask: () => [health(answers.healthScore)]},
  {
    of: 'how vehicle',
    with: 'drive days',
    ask: () => [{tool: 'vehicle.getRecentIssues', tell: answers.issues}],
  },

  // Places.
  {of: 'rescue', with: 'where what need danger', ask: () => RESCUE_NUMBERS},
  {
    of: 'runOut',
    with: 'fuel where station',
    ask: sentence => [{tool: 'fuel.findNearbyStations', tell: answers.stations(sentence)}],
  },
  {
    of: 'station',
    with: 'where last fuel refuel drive fuelType distance',
    ask: (sentence, today) =>
      // "Which petrol station did I use last?"
      sentence.topics.has('last') && !sentence.topics.has('where')
        ? lastFuelled(sentence, today)
        : [{tool: 'fuel.findNearbyStations', tell: answers.stations(sentence)}],
  },
  {
    of: 'where|need fuel|refuel',
    with: 'fuelType drive last',
    // "Do I need gas?" isn't "I need gas".
    ask: (sentence, today) => {
      if (sentence.topics.has('where') && wasFilled.test(sentence.text))
        return lastFuelled(sentence, today)
      const isAsked = sentence.act === 'question' || /[?？]\s*$/.test(sentence.said)
      return isAsked && !sentence.topics.has('where')
        ? [nextRefuel]
        : [{tool: 'fuel.findNearbyStations', tell: answers.stations(sentence)}]
    },
  },
  {
    of: 'charger',
    with: 'where last charge drive',
    ask: sentence => [{tool: 'ev.findNearbyChargingStations', tell: answers.stations(sentence)}],
  },
  {
    of: 'where charge',
    with: 'drive last',
    ask: sentence => [{tool: 'ev.findNearbyChargingStations', tell: answers.stations(sentence)}],
  },
]

/** How much of a sentence a question takes up; 0 where it isn't meant. */
function weightOf({of, with: also = ''}: Question, {topics}: Sentence): number {
  const groups = of.split(' ').map(group => group.split('|'))
  if (!groups.every(group => group.some(topic => topics.has(topic as Topic)))) return 0
  const known = new Set([...groups.flat(), ...also.split(' '), ...NEUTRAL])
  return [...topics].every(topic => known.has(topic)) ? groups.length : 0
}

const ONE_AT_A_TIME = text(
  'Mình chỉ xem được từng xe một. Bạn hỏi riêng từng xe nhé.',
  'I can only look at one vehicle at a time. Ask me about each by its name.',
  '一度に一台の車両しか調べられません。車両ごとにお聞きください。',
)

/** Of these the log tells for each vehicle. */
const OF_EACH = new Set(
  `fleet money fuel refuel charge service repair upkeep distance drive consumption days litres
   total ever most least compare cheaper average monthly what when way trip`.split(/\s+/),
)
const OF_COSTS = [
  'compare',
  'money',
  'fuel',
  'refuel',
  'charge',
  'distance',
  'drive',
  'consumption',
  'cheaper',
]
function ofFleet(sentence: Sentence): readonly Ask[] | Text {
  const {topics, days} = sentence
  const isKnown =
    [...topics].every(topic => OF_EACH.has(topic) || NEUTRAL.includes(topic)) &&
    OF_COSTS.some(topic => topics.has(topic as Topic))
  return isKnown ? ofEach(measureOf(sentence), days) : ONE_AT_A_TIME
}

/** The tools that know the answer, or what Kivo says where none does; undefined where it doesn't understand. */
export function asksOf(sentence: Sentence, today: string): readonly Ask[] | Text | undefined {
  // Whatever is said of a code, its meaning helps.
  if (sentence.code) return explained(sentence, today)
  if (sentence.unknown.length) return undefined
  if (sentence.topics.has('fleet')) return ofFleet(sentence)
  let [best, most]: [Question | undefined, number] = [undefined, 0]
  for (const question of QUESTIONS) {
    const weight = weightOf(question, sentence)
    if (weight > most) [best, most] = [question, weight]
  }
  const asks = best?.ask(sentence, today)
  // How far it came since then, the odometers of then and of now tell.
  return sentence.isSinceThen && asks && !('vi' in asks) ? [...asks, ODOMETER] : asks
}

/** "When did I last refuel?" */
export function isOfEntry(sentence: Sentence, today: string): boolean {
  const asks = asksOf(sentence, today)
  return !!asks && !('vi' in asks) && asks.some(one => one.isOfEntry)
}

const asksForMore = phrase('[?？]\\s*$|は$|^(?:thế|vậy|còn|and|what about|how about)\\b')

/** "And December?", where nothing was said before, is asked of all that it cost. */
export function asksOfDays(sentence: Sentence, today: string): readonly Ask[] | Text | undefined {
  const {said, topics, unknown} = sentence
  const isOfThese = [...topics].every(topic => topic === 'days' || NEUTRAL.includes(topic))
  const isAsked = sentence.act === 'question' || asksForMore.test(inOneCase(said.trim()))
  return topics.has('days') && isOfThese && isAsked && !unknown.length
    ? during('all', sentence, today)
    : undefined
}
