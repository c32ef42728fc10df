import {folded} from '@/data/search'

/** As in the health check, where a battery is judged by how it is charged. */
export type RepairedPart = 'battery' | 'cooling'

/** Wherever they stand in a name, these words mean the part, unless others make them mean something else. */
const called: Record<RepairedPart, string> = {
  battery: [
    'máy phát(?! (?:điện )?(?:hiện|nhạc|thanh|sóng|wifi|mini|dự phòng|gia đình|xách tay))',
    'củ phát(?! (?:nhạc|sóng|wifi))|dinamo|đi na mô|dynamo|tiết chế|ic sạc(?! (?:điện thoại|nhanh|pin))|hệ thống sạc',
    'dây (?:curoa|cu ?roa)(?! cam)|alternators?|voltage regulator|(?:serpentine|drive|fan) belt|charging system',
    'オルタネータ|発電機|ファンベルト',
  ].join('|'),
  cooling: [
    '(?<!(?:nước|mát|vào) )két nước(?! (?:rửa|gạt|xịt))',
    '(?:bơm|ống|cút) nước(?! (?:rửa|gạt|xịt|phun|vào|lốp|kính|điều))',
    'van (?:hằng )?nhiệt(?! (?:điều|dàn|lạnh))|quạt (?:làm mát|giải nhiệt|két)(?! (?:ghế|điện thoại))|hệ thống làm mát',
    '(?:mô ?tơ|motor|rơ ?le|relay) quạt(?!.* (?:gió|điều|dàn|giàn|lạnh|sưởi|ghế|trần|hút))',
    'rò(?: rỉ)? nước(?= *$| (?:làm mát|két|động cơ|ở|từ))(?!.* (?:cửa|kính|nóc|trần|đèn|cốp|điều))',
    '(?:gioăng|ron) (?:nắp )?(?:quy lát|(?:mặt|nắp) máy)',
    'radiators?(?! (?:coolant|fluid|water))|(?:water|coolant) pump|thermostat|cooling (?:fan|system)|coolant (?:hose|leak)|head gasket',
    '(?<!(?:blower|heater|cabin|seat|c|ac) )fan (?:motor|relay)',
    'ラジエ(?!ー?ター?液)|ウォーターポンプ|サーモスタット|冷却ファン|冷却水漏れ|冷却水ホース|ヘッドガスケット',
  ].join('|'),
}
/** Work after which a part is as it was. */
const mendsNothing =
  'kiểm tra|báo giá|bảo dưỡng|vệ sinh|súc|xúc|rửa|châm|thêm|check(?:ed)?|inspect(?:ed|ion)?|test(?:ed)?|quote|clean(?:ed|ing)?|flush(?:ed)?|点検|診断|見積|洗浄|清掃'

/** As whole words, since "không nước" is no "ống nước". */
const anyOf = (words: string) => new RegExp(`(?<![a-z])(?:${folded(words)})(?![a-z])`)
const parts = (['battery', 'cooling'] as const).map(part => [part, anyOf(called[part])] as const)
const looksOnly = anyOf(mendsNothing)

/** The parts that were surely repaired, by what their owner calls the work. */
export function repairedBy(typed: string): RepairedPart[] {
  const works = folded(typed.replace(/[-().]/g, ' ')).split(/[+&,;:/・、]| va | and /)
  const repairs = works.filter(work => !looksOnly.test(work))
  return parts.flatMap(([part, name]) => (repairs.some(work => name.test(work)) ? part : []))
}
