import {plain} from './said'

/** Asks for something to be recorded. */
const ASKS = new RegExp(
  [
    '\\b(?:ghi|cap nhat|vua do|nhap|luu|them)\\b',
    '(?:^|kivo,? |please |can you |could you )(?:log|record|save|add|update|enter|set)\\b',
    '(?:記録|入力|保存|追加|更新|登録)(?:して|する|を?お願い|:)',
  ].join('|'),
)
/** Tells of something that is worth recording. */
const TELLS =
  /\bdo (?:xang |day binh )?\d|\bi(?:.ve)? (?:just )?(?:filled|refuel|put|bought|got)|^fill(?:ed)? up|(?:給油し|入れ|満タンにし)(?:た|まし)/
const IS_QUESTION = /\?|何|いつ|いくら|どの/
const REFUEL =
  /xang|\blit\b|lit(?:er|re)|gallon|リットル|ガロン|do dau|do day|vua do|\bdo \d|refuel|fuel|\bgas\b|petrol|diesel|filled|給油|ガソリン|軽油|満タン/
const ODOMETER = /\bodo|cong to met|so km|odometer|mileage|走行距離|メーター/

export type Wish = 'odometer.create' | 'fuel.create' | 'something else'

/** What is to be recorded; null for a question. */
export function wishIn(text: string): Wish | null {
  const said = plain(text)
  if (!ASKS.test(said) && (!TELLS.test(said) || IS_QUESTION.test(said))) return null
  if (REFUEL.test(said)) return 'fuel.create'
  return ODOMETER.test(said) ? 'odometer.create' : 'something else'
}

const TODAY = 'hom nay|today|今日'

/** The time that a question is about; the first one found counts. */
const SPANS = {
  last_time: /\blan (?:\S+ ){0,3}(?:cuoi|truoc|gan)|last (?:time|refuel|fill|service)|前回|最後に/,
  year: /\bnam (?:nay|ngoai|truoc|qua|\d)|\b(?:19|20)\d\d\b|year|今年|去年|昨年|年/,
  week: /\btuan\b|week|週/,
  tomorrow: /\bmai\b|tomorrow|明日/,
  yesterday: /hom qua|yesterday|昨日/,
  today: new RegExp(TODAY),
  last_month: /thang (?:truoc|roi)|last month|先月/,
  this_month: /thang nay|this month|今月/,
  other_month:
    /\bthang \d|\d+月|\b(?:in|for|of) (?:jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)/,
} as const satisfies Record<string, RegExp>

export type Span = keyof typeof SPANS

const spanIn = (text: string): Span | null => {
  const said = plain(text)
  return (Object.keys(SPANS) as Span[]).find(span => SPANS[span].test(said)) ?? null
}

type Topic = {
  tool: string
  said: RegExp
  /** The times that its tool can tell of. A tool without this always tells of now. */
  knows?: readonly Span[]
}

const MONEY =
  '(?:tien|may lan|how many times|bill|何回|chi phi|het bao nhieu|ton bao nhieu|cost|spen[dt]|pa(?:y|id)|how much|代|費|いくら)'
const both = (one: string, other: string) => new RegExp(`(?=[^]*(?:${one}))(?=[^]*(?:${other}))`)

const DRIVEN =
  '(?:chay|di) (?:duoc )?(?:tong cong )?(?:bao nhieu|bao xa|may)|quang duong|how (?:far(?! (?:to|is|from|away)\\b)|many (?:km|miles|trips))|did i drive|driven|キロ走|くらい走|何(?:キロ|km)'

/** What a question is about; the first row that fits. */
const TOPICS: readonly Topic[] = [
  {tool: 'knowledge.explainDTC', said: /\b[pbcu]\d{4}\b/},
  {
    tool: 'fuel.getCurrentPrices',
    said: /gia (?:xang|dau)|(?:fuel|gas|petrol|diesel) prices?|price of (?:fuel|gas|petrol|diesel)|xang.* gia|(?:lit(?:er|re)|gallon) of|(?:レギュラー|ハイオク).*(?:いくら|値段)|(?:ガソリン|燃料|軽油)の?(?:価格|値段)/,
    knows: ['today'],
  },
  {
    tool: 'fuel.findNearbyStations',
    said: /(?:cay|tram) xang|do xang o dau|(?:gas|petrol|fuel|filling) station|where.*(?:fill up|refuel|get (?:gas|petrol|fuel))|ガソリンスタンド|給油所/,
  },
  {tool: 'ev.findNearbyChargingStations', said: /tram sac|charg(?:er|ing)|充電(?!代|費|料)/},
  {
    tool: 'vehicle.getReadiness',
    said: /san sang dang kiem|khi thai|readiness|emissions?|smog|排(?:出)?ガス/,
  },
  {
    tool: 'vehicle.readDTC',
    said: /\bloi\b|den check|check engine|(?:trouble|fault|error) codes?|engine light|(?:故障|エラー)コード|警告灯/,
  },
  {
    tool: 'vehicle.getLifetimeCost',
    said: both(
      'tong cong|moi (?:km|cay so)|per (?:km|mile)|(?:キロ|km)あたり|tu truoc|tu (?:luc|khi|ngay) mua|so far|in total|altogether|since i bought|lifetime|ever|これまで|合計|買ってから|購入してから|全部で',
      MONEY,
    ),
    knows: [],
  },
  {
    tool: 'maintenance.expenseSummary',
    said: both(
      'bao duong|sua|thay dau|maintenance|repairs?|servic(?:e|ing)|整備|修理|メンテ',
      MONEY,
    ),
    knows: ['this_month'],
  },
  {
    tool: 'fuel.predictNextRefuel',
    said: /(?:bao (?:gio|lau|xa)|khi nao|may ngay).*(?:do xang|het xang|phai do)|next (?:refuel|fill)|when.*(?:refuel|fill up|run out|need (?:gas|fuel|petrol))|次の給油|いつ.*給油|給油.*いつ/,
    knows: [],
  },
  {
    tool: 'vehicle.getFuelLevel',
    said: /(?:xang|nhien lieu).*con|con.*xang|fuel level|(?:fuel|gas|petrol).*left|(?:left|much).*tank|(?:ガソリン|燃料).*(?:残|あと)/,
  },
  {
    tool: 'vehicle.getFuelConsumptionHealth',
    said: /(?:ton|hao|an|tieu hao|tieu thu) (?:xang|nhien lieu)|km (?:1|mot|moi) lit|lit tram|fuel (?:economy|consumption|efficien)|mpg|gas mileage|燃費/,
    knows: [],
  },
  {
    // Asks how much was spent without saying on what: the answer says that it is about fuel.
    tool: 'expense.summary',
    said: /^thang (?:nay|truoc)(?: (?:toi|minh|xe|da))* (?:ton|het|chi|tieu)(?: het)? bao nhieu(?: tien)?\W*$|^how much did i spend (?:this|last) month\W*$|^(?:今月|先月)はいくら(?:使った|かかった)/,
    knows: ['this_month', 'last_month'],
  },
  {
    tool: 'expense.summary',
    said: both(
      'xang|nhien lieu|fill up|\\bdau\\b|fuel|\\bgas|petrol|diesel|ガソリン|燃料|給油',
      MONEY,
    ),
    knows: ['this_month', 'last_month'],
  },
  {
    tool: 'maintenance.getUpcoming',
    said: /^(?!.*(?:bao nhieu tien|how much|cost|いくら|費用)).*(?:(?:den|het|con) han|sap phai lam|coming up|nhac|dang kiem|bao hiem|bao duong|thay (?:dau|nhot|lop)|\bdue\b|expir|remind|insurance|inspection|next service|oil change|期限|車検|保険|点検|交換|メンテ)/,
    knows: [],
  },
  {
    tool: 'vehicle.getSpeed',
    said: /(?:toc do|van toc)(?! toi da)|(?:km|cay so) ?(?:\/|mot|1)? ?(?:h|gio)\b|how fast|\bspeed(?! limit)|\bmph\b|速度|スピード|時速/,
    knows: ['today'],
  },
  {tool: 'vehicle.getTripToday', said: both(TODAY, DRIVEN)},
  {
    tool: 'vehicle.getCurrentODO',
    said: new RegExp(`\\bodo|cong to met|so km|odometer|mileage|走行距離|メーター|${DRIVEN}`),
    knows: [],
  },
  {tool: 'vehicle.getRPM', said: /vong tua|\brpm\b|revs|回転数/, knows: ['today']},
  {
    tool: 'vehicle.getCoolant',
    said: /nuoc lam mat|(?:may|dong co).*nong|nhiet do (?:may|dong co)|coolant|overheat|engine.*(?:hot|temp)|水温|冷却水|エンジン.*(?:熱|温度)|オーバーヒート/,
    knows: ['today'],
  },
  {
    tool: 'vehicle.getBatteryVoltage',
    said: /ac quy|dien ap|battery|voltage|バッテリー|電圧/,
    knows: ['today'],
  },
  {
    tool: 'weather.getCurrent',
    said: /thoi tiet|troi|mua khong|ngoai troi|weather|rain|outside|umbrella|天気|雨|気温|外は/,
    knows: ['today'],
  },
  {
    tool: 'vehicle.getRecentIssues',
    said: /van de|co (?:sao|bi gi)|on khong|problem|issue|wrong|問題|異常|大丈夫/,
    knows: ['week'],
  },
  {tool: 'vehicle.getHealthScore', said: /khoe|health|健康|スコア|状態|調子/, knows: []},
]

type Question = {tool: string; input: Record<string, unknown>; span: Span | null}

/** The day that a question is about, if it is about one. */
const dayOf = (span: Span | null) => (span === 'today' || span === 'yesterday' ? span : null)
const ABOUT_A_DAY = ['expense.summary', 'maintenance.expenseSummary', 'vehicle.getCurrentODO']

/** The tool that knows the answer; null when none does. */
export function questionIn(text: string): Question | null {
  const said = plain(text)
  const span = spanIn(text)
  const topic = TOPICS.find(({said: words}) => words.test(said))
  const day = dayOf(span)
  const isAboutDay = topic
    ? ABOUT_A_DAY.includes(topic.tool)
    : /\bxe\b|car|bike|車|バイク/.test(said)
  if (topic && (!span || !topic.knows || topic.knows.includes(span))) {
    const code = /\b[pbcu]\d{4}\b/.exec(said)?.[0].toUpperCase()
    return {tool: topic.tool, input: code ? {code} : {}, span}
  }
  return day && isAboutDay ? {tool: 'vehicle.getDaySummary', input: {day}, span} : null
}
