import {folded} from '@/data/search'
import {dangerIn} from '@/recognition/danger'
import {asksToDrive} from '@/recognition/driveOn'
import {leadsOn} from '@/recognition/leadsOn'
import {asksIfOpen} from '@/recognition/openCodes'
import {inOneCase} from '@/recognition/phrases'
import {severalVehicles} from '@/recognition/severalVehicles'
import {daysApart, type SpokenDays} from '@/recognition/spokenDays'
import {todayStr} from '@/region/day'
import type {ToolInput} from './tools/types'

type LocalIntentMatch = {
  toolName: string
  toolInput: ToolInput
  /** The part that the health check tells of where the tool knows nothing. */
  part?: string
}

/** A question matches if it holds one of the phrases, or all texts of one group; each as whole words. */
type Intent = {
  toolName: string
  part?: string
  phrases?: readonly string[]
  allOfGroups?: readonly (readonly string[])[]
  /** Texts that rule it out, since the tool knows nothing of them. */
  exceptFor?: readonly string[]
  /** Beside another clause it may be asked of that: "dưới gầm có vũng nước, xe có sao không?" */
  isAlone?: boolean
  /** The times that the tool can tell of, besides now. */
  knows?: (days: SpokenDays) => boolean
}

const lately = ({unit, ago}: SpokenDays): boolean =>
  ago >= 0 && (unit === 'day' || unit === 'week' || unit === 'some days')
const lastMonth = ({unit, ago}: SpokenDays): boolean => unit === 'month' && (ago === 0 || ago === 1)
const toCome = ({ago}: SpokenDays): boolean => ago <= 0
const today = ({unit, ago}: SpokenDays): boolean => unit === 'day' && ago === 0
const now = ({unit, ago}: SpokenDays): boolean => ago === 0 && unit !== 'some days'

/** Everyday questions as `normalize` leaves them. The first row that matches wins. */
const LOCAL_INTENTS: readonly Intent[] = [
  {
    toolName: 'vehicle.getRecentIssues',
    phrases: [
      'hom qua xe',
      'tuan qua xe',
      'gan day xe',
      'may hom nay xe',
      'xe co van de gi',
      'xe co bi gi khong',
      'xe co sao khong',
    ],
    allOfGroups: [
      ['dao nay', 'xe'],
      ['xe', 'on khong'],
    ],
    // Words that ask for something else than how the car is doing.
    exceptFor: [
      'chay (?:nhieu|xa|duoc)',
      'bao nhieu',
      'may (?:km|cay|lan|chuyen|lit|tieng)',
      'o dau',
      'khi nao',
      'luc nao',
      'xang',
      'thay',
      // Nor is it asked what to do with it.
      ...['nen', 'rua', 'mua', 'ban'],
      // A part of the car.
      ...['ac quy', 'binh (?:dien|ac quy)', 'pin', 'lop', 'phanh', 'nhot', 'may lanh'],
    ],
    knows: lately,
    isAlone: true,
  },
  {
    toolName: 'vehicle.getHealthScore',
    phrases: ['suc khoe', 'diem suc khoe', 'health score'],
  },
  {
    toolName: 'fuel.findNearbyStations',
    phrases: ['cay xang gan day', 'tim cay xang', 'cay xang gan nhat', 'tram xang gan day'],
    allOfGroups: [
      ['cay xang', 'o dau'],
      ['tram xang', 'o dau'],
    ],
    // Which of them are of that brand, the model tells.
    exceptFor: ['petrolimex', 'pvoil', 'pv oil', 'saigon petro', 'mipec', 'comeco'],
  },
  {
    toolName: 'ev.findNearbyChargingStations',
    phrases: ['tram sac gan day', 'tim tram sac', 'tram sac gan nhat'],
    allOfGroups: [
      ['tram sac', 'o dau'],
      ['sac dien', 'gan day'],
    ],
  },
  {
    toolName: 'vehicle.getLifetimeCost',
    allOfGroups: [
      ['tu truoc toi gio', 'tien'],
      ['tu luc mua', 'tien'],
      ['tu luc mua', 'chi phi'],
      ['tong chi phi', 'tu truoc'],
      ['tong cong', 'het bao nhieu tien'],
    ],
    exceptFor: ['thang', 'rua', 'gui', 'bao hiem', 'dang kiem', 'lop', 'nhot', 'phi', 'va', 'thay'],
    knows: () => false,
  },
  {
    toolName: 'maintenance.expenseSummary',
    phrases: [
      'tien bao duong',
      'chi phi bao duong',
      'tien sua xe',
      'chi phi sua xe',
      'tien sua chua',
    ],
    exceptFor: ['so sanh', 'trung binh', 'tong', '(?:1|mot|moi) \\S+'],
    // It tells of thirty days, which are no month.
    knows: today,
  },
  {
    toolName: 'expense.summary',
    phrases: [
      'ton bao nhieu tien xang',
      'chi phi xang',
      'tien xang thang',
      'het bao nhieu tien xang',
      'do xang het bao nhieu',
    ],
    allOfGroups: [['thang truoc', 'thang nay']],
    exceptFor: [
      ...['trung binh', 'moi \\S+', '(?:1|mot) km', '\\S+ thang (?:qua|gan day|vua qua)'],
      ...['tu (?:hoi|luc|khi|ngay|truoc)', '(?:toi|den) (?:gio|nay)', 'xua (?:gio|nay)'],
      // Words for what this tool doesn't know.
      ...[
        'km',
        'chay',
        'quang duong',
        'bao duong',
        'sua',
        'di (?!lai|lam|hoc|duoc)\\S+',
        'day binh',
      ],
    ],
    knows: lastMonth,
  },
  {
    toolName: 'maintenance.getUpcoming',
    phrases: [
      'sap den han',
      'sap het han',
      'con han khong',
      'bao hiem xe',
      'dang kiem xe',
      'nhac nho bao duong',
    ],
    allOfGroups: [['den han', 'khi nao']],
    // No reminder tells of prices or offices, and the list of what is due answers nobody who asks for one day.
    exceptFor: [
      'loc \\S+',
      'lop',
      'phanh',
      'nhot',
      'bugi',
      'giay to',
      'bao nhieu tien',
      'gia',
      'o dau',
      'mua',
      'thay',
      'bang lai',
      'luc \\d+',
    ],
    knows: toCome,
  },
  {
    toolName: 'vehicle.getTripToday',
    allOfGroups: [
      ['hom nay', 'chay'],
      ['hom nay', 'di duoc'],
      ['hom nay', 'quang duong'],
    ],
    exceptFor: ['tien', 'xang', 'mua', 'ngon', 'diem', 'don'],
    knows: today,
    isAlone: true,
  },
  {
    toolName: 'vehicle.getCurrentODO',
    phrases: [
      'cong to met',
      'so km hien tai',
      'odo hien tai',
      'so odo',
      'da di duoc bao nhieu km',
      'tong so km da di',
    ],
    // What it says may be told to have it saved.
    exceptFor: ['hong', '\\d{2,3}[.,]?\\d{3}\\S*', '\\d+ ?(?:k|nghin|ngan)\\S*'],
    knows: today,
  },
  {
    toolName: 'vehicle.getLiveData',
    phrases: ['toan bo thong so', 'het thong so xe', 'tat ca thong so xe'],
    allOfGroups: [['thong so', 'hien tai']],
    exceptFor: ['lop'],
  },
  {
    toolName: 'vehicle.readDTC',
    phrases: ['co ma loi gi khong', 'doc ma loi', 'quet ma loi', 'kiem tra ma loi'],
  },
  {
    toolName: 'vehicle.getSpeed',
    phrases: [
      'toc do hien tai',
      'dang chay bao nhieu km/h',
      'dang chay bao nhieu km h',
      'toc do bao nhieu kmh?',
      'van toc hien tai',
      'toc do xe la bao nhieu',
    ],
  },
  {
    toolName: 'vehicle.getRPM',
    phrases: ['rpm hien tai', 'rpm bao nhieu'],
    allOfGroups: [
      ['vong tua', 'hien tai'],
      ['vong tua', 'bao nhieu'],
    ],
  },
  {
    toolName: 'vehicle.getCoolant',
    part: 'cooling',
    phrases: [
      'nhiet do nuoc lam mat',
      'nhiet do dong co hien tai',
      'may co (?:bi )?(?:qua )?nong (?:qua )?khong',
      'nhiet do may hien tai',
    ],
  },
  {
    toolName: 'fuel.predictNextRefuel',
    phrases: ['do xang lan toi', 'do xang tiep theo', 'du doan do xang'],
    allOfGroups: [
      ['bao gio', 'do xang'],
      ['khi nao', 'do xang'],
      ['con bao xa', 'het xang'],
      ['con bao lau', 'het xang'],
    ],
    exceptFor: ['gia'],
    knows: toCome,
  },
  {
    toolName: 'vehicle.getFuelConsumptionHealth',
    phrases: ['tieu hao nhien lieu', 'tieu thu nhien lieu'],
    allOfGroups: [
      ['ton xang', 'binh thuong'],
      ['an xang', 'nhieu khong'],
      ['hao xang', 'binh thuong'],
    ],
    // The phone says whether it is much, not how much it is.
    exceptFor: ['trung binh', 'bao nhieu', 'may (?:lit|cham)'],
  },
  {
    toolName: 'vehicle.getFuelLevel',
    phrases: [
      'muc xang con bao nhieu',
      'con bao nhieu % xang',
      'muc nhien lieu hien tai',
      'binh xang con bao nhieu',
      'xang con bao nhieu phan tram',
    ],
  },
  {
    toolName: 'vehicle.getBatteryVoltage',
    part: 'battery',
    phrases: ['dien ap ac quy', 'ac quy con tot khong', 'binh dien co yeu khong', 'ac quy the nao'],
  },
  {
    toolName: 'vehicle.getReadiness',
    phrases: ['san sang dang kiem', 'trang thai khi thai', 'readiness monitor'],
  },
  {
    toolName: 'weather.getCurrent',
    phrases: [
      'thoi tiet',
      'du bao thoi tiet',
      'troi co mua khong',
      'troi mua khong',
      'troi nang khong',
      'nhiet do ngoai troi',
      'nhiet do ben ngoai',
      'ngoai troi the nao',
      'chat luong khong khi',
      'chi so aqi',
    ],
    exceptFor: ['cuoi tuan'],
  },
]

const word = (text: string) => `(?<![\\p{L}\\p{N}])(?:${text})(?![\\p{L}\\p{N}])`

/** Something is to be recorded, which only the model may do. */
const WANTS_TO_WRITE = [
  new RegExp(word('ghi|cap nhat|vua do'), 'u'),
  new RegExp(`(?:^|[.,:;!?] ?)${word('nhap|luu|them')}`, 'u'),
]
/** The phone knows what is now and what comes next, not a year, the last time or that one. */
const ASKS_FOR_THE_PAST = new RegExp(
  word(
    '(?:luc|khi|hoi|hom|bua|lan) (?:do|ay)|lan (?:\\S+ ){0,3}(?:cuoi|truoc|gan (?:nhat|day))|nam (?:nay|ngoai|truoc|qua)|(?:19|20)\\d\\d',
  ),
  'u',
)
/** "Riêng tiền sửa chữa thôi" is of the time that was spoken of before, which the phone doesn't know. */
const GOES_ON =
  /^(?:(?:the|vay) )?(?:rieng|chi|con) (?:tien|chi phi) |(?<!\S)(?:thoi|thi sao)\W*$|(?<!\S)(?:tinh|cong|ke) (?:ca|luon|them) /

/** "U 100 km" is none. */
const TROUBLE_CODE = new RegExp(
  `${word('[PBCU]\\s?0?\\d{3,4}')}(?! ?(?:km|k|ngàn|nghìn|triệu|đồng|đ|lít)(?!\\p{L}))`,
  'iu',
)

const CODES = /(?<!\S)[pbcu]\d{4}(?!\d)/g

/** "Bao nhiêu là bình thường?" isn't about the user's vehicle, and fines are in no record. */
const ASKS_IN_GENERAL = new RegExp(
  word(
    [
      'thi (?:tot|bi|nen|lam)|la (?:binh thuong|tot|hong|vua|du)|lam sao|loai nao|giay to gi|phat',
      // Nor is what others pay.
      '(?:vo|chong|em (?:gai|trai)|anh trai|chi gai|con (?:gai|trai)|ban|bo|me|ba|sep|hang xom) (?:toi|tui|minh|em|anh)',
    ].join('|'),
  ),
  'u',
)
/** What a repair costs, only the model tells. */
const ASKS_FOR_PRICE =
  /(?<!\S)(?:(?:het|ton|mat) (?:\S+ )?(?:bao )?nhieu|bao nhieu tien|gia|chi phi|sua nhieu|(?:mac|dat|re|ton kem) (?:khong|ko|k|hong|hok|hay)|how much|costs?|price|expensive|cheap|pricey)(?!\S)|いくら|費用|修理代|高い/
/** Beside what only looks like a code, one of these tells that it is meant for one. */
const ASKS_ABOUT_CODE = new RegExp(`^\\S+( \\d+)?\\W*$|${word('ma|loi|code|la gi|bao')}`, 'u')

/** A question as the phrases are written: folded, and without hyphens. */
export const normalize = (text: string): string => folded(text.replace(/[-–—]/g, ' '))

/** The trouble code that a question names, or what looks like one: a C200 is a car. */
export const troubleCodeIn = (text: string): string | undefined =>
  // A letter apart from its accents would end the word before it.
  TROUBLE_CODE.exec(text.normalize('NFKC'))?.[0].replace(/\s/, '').toUpperCase()

const holding = (phrase: string) => new RegExp(word(phrase), 'u')
const PATTERNS = LOCAL_INTENTS.map(
  ({phrases = [], allOfGroups = [], exceptFor = [], ...intent}) => ({
    ...intent,
    groups: [...phrases.map(phrase => [phrase]), ...allOfGroups].map(group => group.map(holding)),
    exceptions: exceptFor.map(holding),
  }),
)

/** "And P0171?" may go on with such a question. */
const isOfOpenCode = (text: string): boolean =>
  [asksIfOpen, leadsOn].some(one => one.test(inOneCase(text)))

/** "Kivo ơi, …" only calls. */
const BETWEEN_CLAUSES = /(?<!^(?:\S+ ){0,3}(?:oi|a|kivo))[,;.!?]\s+\S/

export const isOrder = (text: string): boolean =>
  WANTS_TO_WRITE.some(request => request.test(normalize(text)))

/**
 * The tool that answers a question without the model; null when the model is needed. A code that nobody
 * knows gives way to what else was asked.
 */
export function matchLocalIntent(text: string, isKnownCode = true): LocalIntentMatch | null {
  // Whatever else it says, failing brakes aren't answered with the health score.
  if (isOrder(text) || dangerIn(inOneCase(text))) return null
  // Nor is one vehicle's sum that of all.
  if (inOneCase(text).search(severalVehicles) >= 0) return null
  const asked = normalize(text)
  const code = troubleCodeIn(text)
  // Of several codes, and whether one is gone, the model tells.
  if (code && ((asked.match(CODES) ?? []).length > 1 || isOfOpenCode(text))) return null
  const explained =
    code && (isKnownCode || ASKS_ABOUT_CODE.test(asked))
      ? {toolName: 'knowledge.explainDTC', toolInput: {code}}
      : null
  if (explained && isKnownCode) return ASKS_FOR_PRICE.test(asked) ? null : explained
  if ([ASKS_FOR_THE_PAST, ASKS_IN_GENERAL, GOES_ON].some(one => one.test(asked))) return explained
  // "Hôm nay chạy đi Đà Lạt được không?" isn't asked of today's trips.
  if (asksToDrive(text)) return explained

  const {days} = daysApart(text, todayStr())
  const holds = (phrase: RegExp) => phrase.test(asked)
  const hasClauses = BETWEEN_CLAUSES.test(asked)
  const intent = PATTERNS.find(
    ({groups, exceptions, isAlone, knows = now}) =>
      !(isAlone && hasClauses) &&
      groups.some(group => group.every(holds)) &&
      !exceptions.some(holds) &&
      days.every(knows),
  )
  return intent ? {toolName: intent.toolName, toolInput: {}, part: intent.part} : explained
}
