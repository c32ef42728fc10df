import {daysBetween} from '../days'
import {carWords, codeNames, lampIsOn, readOn} from '../health/carState'
import {mayDrive, onceRepaired, unlessRepaired} from '../health/codeAdvice'
import {type Facts, worstOf} from '../health/facts'
import {measuredTrouble} from '../health/organs'
import {joined, type Language, type Text, text} from '../http/language'
import type {Market} from '../markets/markets'
import {percentWorse} from '../refuels/thirst'

type Severity = 'urgent' | 'warn' | 'info' | 'good'
type Found = {severity: Severity; icon: string; title: Text; why: Text}
type Log = {
  /** The day of the last reading. */
  lastReading: string | null
  /** Somebody has entered or driven something since the vehicle was added. */
  hasRecords: boolean
}

const MOST = 4
const UNREAD_DAYS = 30
const MUCH_MORE = 0.15
const severities: Severity[] = ['urgent', 'warn', 'info', 'good']

/**
 * What is worth doing today, the worst first. A vehicle that lacks nothing is told so, but nobody can say
 * that of one without records.
 */
export function suggestionsFor(
  facts: Facts,
  {lastReading, hasRecords}: Log,
  today: string,
  market: Market,
  language: Language,
) {
  const looked: [covers: string, found: Found | undefined][] = [
    ['legal', due(facts.papers, 'id-card', papers)],
    ['obd', trouble(facts, market)],
    ['maint', due(facts.maintenance, 'screwdriver-wrench', maintenance)],
    ['consumption', consumption(facts, market)],
    ['odo', unread(lastReading, today)],
  ]
  const worded = looked
    .flatMap(([covers, found]) => (found ? [{key: covers, covers, ...found}] : []))
    .sort((one, other) => rankOf(one) - rankOf(other))
    .slice(0, MOST)
  const nothingFound = hasRecords ? [calm(facts)] : []
  return (worded.length ? worded : nothingFound).map(({title, why, ...suggestion}) => ({
    ...suggestion,
    title: title[language],
    why: why[language],
  }))
}

/** What the car itself complains of comes before papers and upkeep, which were foreseen. */
const rankOf = ({key, severity}: {key: string; severity: Severity}) =>
  key === 'obd' ? -1 : severities.indexOf(severity)

const papers = {
  qua_han: text('Giấy tờ đã quá hạn', 'Documents overdue', '書類の期限が切れています'),
  toi_han: text('Giấy tờ đến hạn hôm nay', 'Documents due today', '書類の期限は今日です'),
  sap_toi: text('Giấy tờ sắp đến hạn', 'Documents due soon', '書類の期限が近づいています'),
}
const maintenance = {
  qua_han: text('Đã quá hạn bảo dưỡng', 'Maintenance overdue', 'メンテナンスの時期を過ぎています'),
  toi_han: text('Đến hạn bảo dưỡng', 'Maintenance due now', 'メンテナンスの時期です'),
  sap_toi: text('Sắp đến hạn bảo dưỡng', 'Maintenance due soon', 'まもなくメンテナンスの時期です'),
}

/** One suggestion for a group of reminders, which names all that are as pressing as the worst one. */
function due(watched: Facts['papers'], icon: string, titles: typeof papers): Found | undefined {
  const worst = worstOf(watched)
  if (!worst || worst === 'ok') return undefined
  const pressing = watched.filter(({status}) => status === worst)
  return {
    severity: worst === 'sap_toi' ? 'warn' : 'urgent',
    icon,
    title: titles[worst],
    why: joined(pressing.map(({name}) => name)),
  }
}

/** What the car has told and what was measured on its drives: all that stops it, else the first; and the others by name. */
function trouble(facts: Facts, market: Market): Found | undefined {
  const found = [codes(facts) ?? [], ...measured(facts, market)].flat()
  const stopping = found.filter(({severity}) => severity === 'urgent')
  const told = stopping.length ? stopping : found.slice(0, 1)
  const others = found.filter(one => !told.includes(one)).map(({title}) => title)
  return (
    told[0] && {
      ...told[0],
      title: joined(
        told.map(({title}) => title),
        '\n',
      ),
      why: joined([...told.map(({why}) => why), ...others], ' · '),
    }
  )
}

/** In the words of the health check. */
const measured = ({measured}: Facts, market: Market): Found[] =>
  (measured ? measuredTrouble(measured, market) : []).map(
    ({severity, label, verdict, detail, note, action}) => ({
      severity,
      icon: 'triangle-exclamation',
      title: joined([label, verdict], ': '),
      why: joined([action, note ?? detail], ' · '),
    }),
  )

function codes({car}: Facts): Found | undefined {
  if (car?.status !== 'critical' && car?.status !== 'warn') return undefined
  const count = car.codes.length
  const codes = codeNames(car)
  const named = joined([text('Mã lỗi', 'Fault codes', '故障コード'), codes], ': ')
  const icon = 'triangle-exclamation'
  if (car.by === 'cleared') {
    const why = joined([named, onceRepaired, readOn(car)], ' · ')
    return {severity: 'urgent', icon, title: unlessRepaired, why}
  }
  const mustStop = car.status === 'critical' ? mayDrive(car.code ?? {}) : undefined
  if (mustStop) {
    return {severity: 'urgent', icon, title: mustStop, why: joined([named, readOn(car)], ' · ')}
  }
  return {
    severity: 'warn',
    icon,
    title: count
      ? text(`Xe đang có ${count} mã lỗi`, `Open fault codes: ${count}`, `故障コード: ${count}件`)
      : lampIsOn,
    why: joined([count ? codes : carWords[car.status], readOn(car)], ' · '),
  }
}

function consumption({consumption: used}: Facts, market: Market): Found | undefined {
  if (!used || used.excess < MUCH_MORE) return undefined
  const percent = percentWorse(used, market)
  return {
    severity: 'warn',
    icon: 'gas-pump',
    title: used.isOfficial
      ? text(
          `Xe tốn nhiên liệu hơn công bố ${percent}%`,
          `Fuel economy is ${percent}% worse than official`,
          `燃費がカタログ値より${percent}%悪い状態です`,
        )
      : text(
          `Xe tốn nhiên liệu hơn thường lệ ${percent}%`,
          `Fuel economy is ${percent}% worse than usual`,
          `燃費が普段より${percent}%悪くなっています`,
        ),
    why: text(
      'Kiểm tra áp suất lốp và lọc gió.',
      'Check the tire pressure and the air filter.',
      'タイヤの空気圧とエアフィルターを確認してください。',
    ),
  }
}

function unread(lastReading: string | null, today: string): Found | undefined {
  const days = lastReading === null ? null : daysBetween(lastReading, today)
  if (days !== null && days < UNREAD_DAYS) return undefined
  return {
    severity: 'info',
    icon: 'gauge-high',
    title:
      days === null
        ? text('Chưa có số ODO', 'No odometer reading yet', '走行距離が未記録です')
        : text(
            `${days} ngày chưa cập nhật ODO`,
            `No odometer reading for ${days} days`,
            `走行距離を${days}日間記録していません`,
          ),
    why: text(
      'Có số mới thì lời nhắc mới đúng lúc.',
      'With a new one, reminders come on time.',
      '記録すると、リマインダーが正しい時期に届きます。',
    ),
  }
}

/** What to say of a vehicle that seems to lack nothing. */
function calm({maintenance, car}: Facts) {
  if (!maintenance.length) return {key: 'maint', covers: 'maint', ...untracked}
  return {key: 'good', ...(car?.status === 'na' ? unsaid : fine)}
}

/** Nobody knows whether its oil is due. */
const untracked: Found = {
  severity: 'info',
  icon: 'screwdriver-wrench',
  title: text('Chưa theo dõi bảo dưỡng', 'No maintenance is tracked', 'メンテナンスが未設定です'),
  why: text(
    'Thêm hoặc xác nhận lời nhắc để biết khi nào xe cần bảo dưỡng.',
    'Add or confirm reminders to know when the vehicle needs it.',
    'リマインダーを追加または確認すると、時期がわかります。',
  ),
}

const fine: Found = {
  severity: 'good',
  icon: 'circle-check',
  title: text('Xe đang ổn', 'All is well', '良好な状態です'),
  why: text(
    'Hôm nay chưa có việc gì cần làm.',
    'Nothing to do today.',
    '今日やることはありません。',
  ),
}

/** The car hasn't told whether all is well with it. */
const unsaid: Found = {
  severity: 'info',
  icon: 'circle-info',
  title: text('Hôm nay chưa có việc gì', 'Nothing to do today', '今日やることはありません'),
  why: text(
    'Xe chưa cho biết có mã lỗi hay không.',
    "The vehicle hasn't said yet whether it has fault codes.",
    '故障コードの有無について、車両からまだ回答がありません。',
  ),
}
