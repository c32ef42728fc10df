import {hasCodeOf} from '@/data/carVerdict'
import {LIMITS} from '@/data/diagnosticRules'
import {joined, type Language, same, type Text, text} from '../http/language'
import {dayText, decimalText, moneyText, temperatureText} from '../http/wording'
import {type Category, itemsFor} from '../maintenance/items'
import type {Market} from '../markets/markets'
import {infoOf} from '../obd/codeSeverity'
import {percentWorse} from '../refuels/thirst'
import type {Status} from '../reminders/evaluate'
import {isElectric} from '../vehicles/vehicle'
import {type CarState, carWords, codeNames, lampIsOn, readOn} from './carState'
import {drivingAdvice, haveChecked, ifCleared} from './codeAdvice'
import {type Facts, worstOf} from './facts'
import type {Measured} from './measured'

export type Organs = ReturnType<typeof organsOf>

type Organ = {
  key: string
  label: Text
  status: 'urgent' | 'warn' | 'info' | 'ok' | 'na'
  verdict: Text
  detail?: Text
  note?: Text
  action?: Text
  cta?: 'AddService' | 'AddReminder' | 'AddOdometer' | 'Management'
  was_cleared?: boolean
  forbidding?: CarState['forbidding']
  repaired?: string[]
  left_behind?: string[]
}
type Judgement = Omit<Organ, 'key' | 'label'>
type Looked = [key: string, label: Text, judgement: Judgement | undefined]

/** Each part of the vehicle that was judged, with its verdict and what to do. */
export function organsOf(facts: Facts, market: Market, language: Language) {
  const ofCategory = (category: Category) =>
    facts.maintenance.filter(watched => watched.category === category)
  const isUnconfirmed = (category: Category) =>
    facts.unconfirmed.some(one => !one.isPaper && one.category === category)
  const ofKind = itemsFor(facts.kind)
  /** Work that such a vehicle doesn't need isn't missed. */
  const upkeep = (category: Category) =>
    ofCategory(category).length || ofKind.some(item => item.category === category)
      ? watch(ofCategory(category), isUnconfirmed(category))
      : undefined
  // Trouble comes first: among parts that are as urgent, the first one is told of.
  const looked: Looked[] = [
    ['engine', text('Mã lỗi', 'Fault codes', '故障コード'), codes(facts)],
    [
      'oil',
      text('Dầu, nhớt', 'Oil and fluids', 'オイル・液類'),
      // Electric cars only have brake fluid.
      isElectric(facts.kind) && !ofCategory('oil').length
        ? undefined
        : watch(ofCategory('oil'), isUnconfirmed('oil')),
    ],
    ['tyres', text('Lốp', 'Tires', 'タイヤ'), upkeep('tire')],
    ['filters', text('Bộ lọc', 'Filters', 'フィルター'), upkeep('filter')],
    ...(facts.measured ? measuredOrgans(facts.measured, market) : []),
    [
      'papers',
      text('Giấy tờ', 'Documents', '書類'),
      facts.papers.length || market.features.legal_reminders
        ? watch(
            facts.papers,
            facts.unconfirmed.some(({isPaper}) => isPaper),
            renew,
          )
        : undefined,
    ],
    ['chi_phi', text('Chi phí', 'Costs', '費用'), spending(facts.spending, market)],
    ['tieu_thu', text('Tiêu hao', 'Fuel consumption', '燃費'), consumption(facts, market)],
  ]
  const reported = facts.car?.codes.map(code => infoOf(code, facts.car?.make)) ?? []
  return looked.flatMap(([key, label, judgement]) => {
    if (!judgement) return []
    if (judgement.status === 'ok' && hasCodeOf(key, reported)) return []
    const {verdict, detail, note, action, ...others} = judgement
    return [
      {
        key,
        label: label[language],
        ...others,
        verdict: verdict[language],
        detail: detail?.[language],
        note: note?.[language],
        action: action?.[language],
      },
    ]
  })
}

/** What the adapter has measured. Of some parts it tells only when something is wrong with them. */
const measuredOrgans = (measured: Measured, market: Market): Looked[] => [
  ['cooling', text('Làm mát', 'Cooling', '冷却系'), cooling(measured, market)],
  ['battery', text('Ắc quy', '12 V battery', '12Vバッテリー'), charging(measured, market)],
  [
    'oil_temperature',
    text('Nhiệt độ dầu máy', 'Engine oil temperature', 'エンジン油温'),
    accused(measured, 'engine-oil-overheat-suspect', text('Quá nóng', 'Too hot', '高すぎ')),
  ],
  [
    'idle',
    text('Vòng tua không tải', 'Idle speed', 'アイドリング'),
    accused(measured, 'high-idle-warm', text('Quá cao', 'Too high', '回転が高め')),
  ],
]

/** What the adapter has measured, as far as something is wrong. */
export const measuredTrouble = (measured: Measured, market: Market) =>
  measuredOrgans(measured, market).flatMap(([, label, judgement]) => {
    const {status: severity} = judgement ?? {}
    return judgement && (severity === 'urgent' || severity === 'warn')
      ? {...judgement, severity, label}
      : []
  })

export const due: Record<Status, Pick<Judgement, 'status' | 'verdict'>> = {
  ok: {status: 'ok', verdict: text('Tốt', 'Good', '良好')},
  sap_toi: {status: 'warn', verdict: text('Sắp đến hạn', 'Due soon', 'まもなく期限')},
  toi_han: {status: 'urgent', verdict: text('Đến hạn', 'Due now', '期限です')},
  qua_han: {status: 'urgent', verdict: text('Quá hạn', 'Overdue', '期限切れ')},
}

const bookWork: Pick<Judgement, 'action' | 'cta'> = {
  action: text(
    'Đặt lịch, rồi ghi lại khi đã làm xong.',
    'Make an appointment, and log it once it’s done.',
    '予約をして、終わったら記録してください。',
  ),
  cta: 'AddService',
}
const renew: Pick<Judgement, 'action' | 'cta'> = {
  action: text(
    'Gia hạn, rồi ghi lại khi đã xong.',
    'Renew it, and log it once it’s done.',
    '手続きが済んだら記録してください。',
  ),
  cta: 'Management',
}

const unconfirmed: Judgement = {
  status: 'info',
  verdict: text('Chờ xác nhận', 'Waits for confirmation', '確認待ち'),
  detail: text(
    'Xác nhận lời nhắc để bắt đầu theo dõi.',
    'Confirm its reminders to track it.',
    'リマインダーを確認すると、管理が始まります。',
  ),
  cta: 'AddReminder',
}

/** A group of reminders is judged by its most pressing one. */
function watch(
  watched: Facts['maintenance'],
  isUnconfirmed: boolean,
  advice: Pick<Judgement, 'action' | 'cta'> = bookWork,
): Judgement {
  const worst = worstOf(watched)
  if (!worst && isUnconfirmed) return unconfirmed
  if (!worst) {
    return {
      status: 'info',
      verdict: text('Chưa theo dõi', 'Not tracked', '未設定'),
      detail: text(
        'Thêm lời nhắc để không bỏ lỡ.',
        'Add a reminder so you don’t miss it.',
        'リマインダーを追加すると、時期を逃しません。',
      ),
      cta: 'AddReminder',
    }
  }
  if (worst === 'ok') return due.ok
  const pressing = watched.filter(({status}) => status === worst)
  return {...due[worst], detail: joined(pressing.map(({name}) => name)), ...advice}
}

const urgency = {critical: 'urgent', warn: 'warn', ok: 'ok', na: 'na'} as const

const reasons: Partial<Record<CarState['by'], Text>> = {
  lamp: lampIsOn,
  untested: text(
    'Xe chưa tự kiểm tra xong.',
    'The vehicle hasn’t tested itself yet.',
    '車両の自己診断がまだ完了していません。',
  ),
}

function codes({car}: Facts): Judgement | undefined {
  if (!car) return undefined
  const {status, by, codes: listed, forbidding, repaired, leftBehind} = car
  const wasCleared = by === 'cleared'
  const ofCode = car.code ? drivingAdvice(car.code) : haveChecked
  const advice = wasCleared ? ifCleared : ofCode
  const isTrouble = status === 'critical' || status === 'warn'
  return {
    status: urgency[status],
    verdict: carWords[status],
    detail: reasons[by] ?? (listed.length ? codeNames(car) : undefined),
    note: readOn(car),
    // A code that outlasts a clear goes by itself.
    action: isTrouble && by !== 'permanent' ? advice : undefined,
    ...(wasCleared && {was_cleared: true, cta: 'AddService'}),
    ...(forbidding.length && {forbidding}),
    ...(repaired.length && {repaired}),
    ...(leftBehind?.length && {left_behind: leftBehind}),
  }
}

/** Words for what a rule has found; undefined where it has found nothing. */
function accused(
  {faults}: Measured,
  rule: string,
  verdict: Text,
  {detail, action = haveChecked}: Pick<Judgement, 'detail' | 'action'> = {},
): Judgement | undefined {
  const fault = faults.find(found => found.rule === rule)
  if (!fault) return undefined
  const day = dayText(fault.day)
  const note = text(
    `Thấy khi chạy ngày ${day.vi}`,
    `Seen on a drive on ${day.en}`,
    `${day.ja}の走行で検出`,
  )
  return {status: fault.urgency, verdict, detail, note, action}
}

/** A battery is judged by how the running engine charges it. */
function charging(measured: Measured, market: Market): Judgement | undefined {
  const {lowest, highest} = measured.charging ?? {}
  const {weak, charges} = LIMITS.chargingVolts
  const tooLow = Number(lowest) < weak ? lowest : undefined
  const detailOf = (volts: number | undefined) =>
    volts === undefined ? undefined : same(`${decimalText(volts, 1, market)} V`)
  const found =
    accused(measured, 'charging-voltage-high', text('Sạc quá cao', 'Overcharged', '過充電'), {
      detail: detailOf(highest),
    }) ??
    accused(
      measured,
      'charging-voltage-critical-low',
      text('Không được sạc', 'Not charging', '充電不良'),
      {detail: detailOf(tooLow), action: mayNotRestart},
    ) ??
    accused(measured, 'charging-voltage-low', text('Sạc yếu', 'Charging weakly', '充電が弱め'), {
      detail: detailOf(tooLow),
    })
  if (found) return found
  // Many alternators let a full battery rest, but charge it now and then.
  return Number(highest) >= charges
    ? {
        status: 'ok',
        verdict: text('Sạc tốt', 'Charging well', '充電は良好'),
        detail: detailOf(tooLow ? highest : lowest),
      }
    : undefined
}

/** As urgent as what the app says while such a car is driven. */
const mayNotRestart = text(
  'Xe có thể chết máy và không đề lại được: kiểm tra máy phát và dây curoa ngay.',
  'The engine may stall and not restart: have the alternator and belt checked right away.',
  'エンジンが止まり、再始動できなくなるおそれがあります。オルタネーターとベルトをすぐに点検してください。',
)
const letItCool = text(
  'Đợi máy nguội rồi kiểm tra nước làm mát trước khi đi tiếp.',
  'Let it cool and check the coolant before you drive again.',
  '次の走行の前に、エンジンが冷えた状態で冷却水を確認してください。',
)

function cooling(measured: Measured, market: Market): Judgement | undefined {
  const {highestCoolant: hottest, coolantAfterTenMinutes} = measured
  const {warm, high} = LIMITS.coolantC
  const detailOf = (celsius: number | null) =>
    celsius === null ? undefined : same(temperatureText(celsius, market))
  const isHigh = Number(hottest) >= high
  const overheated = accused(
    measured,
    'engine-overheat',
    text('Quá nhiệt', 'Overheated', 'オーバーヒート'),
    // An engine that has lost its water needn't have been seen hot.
    {detail: isHigh ? detailOf(hottest) : undefined, action: letItCool},
  )
  if (overheated) return overheated
  if (isHigh) {
    const verdict = text('Hơi cao, nên theo dõi', 'A bit high, monitor it', 'やや高め (様子見)')
    return {status: 'warn', verdict, detail: detailOf(hottest)}
  }
  const slow = accused(
    measured,
    'thermostat-stuck-open-suspect',
    text('Máy lâu nóng', 'Warms up slowly', '暖まりが遅い'),
    {detail: detailOf(coolantAfterTenMinutes ?? hottest)},
  )
  // A cold engine shows nothing.
  return slow ?? (Number(hottest) >= warm ? {...due.ok, detail: detailOf(hottest)} : undefined)
}

const MUCH_MORE = 1.5

/** High spending is no fault of the vehicle, so it is never worse than "info". */
function spending(spent: Facts['spending'], market: Market): Judgement | undefined {
  if (!spent) return undefined
  const isMore = spent.lately > spent.usually * MUCH_MORE
  const [lately, usually] = [moneyText(spent.lately, market), moneyText(spent.usually, market)]
  return {
    status: isMore ? 'info' : 'ok',
    verdict: isMore
      ? text('Cao hơn thường lệ', 'Higher than usual', 'いつもより多め')
      : text('Như thường lệ', 'As usual', 'いつもどおり'),
    detail: text(
      `30 ngày qua: ${lately}, thường là ${usually}`,
      `Last 30 days: ${lately}, usually ${usually}`,
      `直近30日: ${lately}、通常: ${usually}`,
    ),
  }
}

function consumption({consumption: used, kind}: Facts, market: Market): Judgement | undefined {
  if (isElectric(kind)) {
    return {status: 'na', verdict: text('Không áp dụng', 'Not applicable', '対象外')}
  }
  if (!used) return undefined
  const more = Math.round(used.excess * 100)
  const percent = percentWorse(used, market)
  // The detail is a whole sentence, since Kivo answers with it alone.
  if (percent <= 0) {
    const detail = text(
      'Xe không tốn nhiên liệu bất thường.',
      'The vehicle uses no more fuel than it should.',
      '燃費に異常はありません。',
    )
    return {...due.ok, detail}
  }
  const detail = used.isOfficial
    ? text(
        `Xe tốn nhiên liệu hơn mức hãng công bố ${percent}%.`,
        `Fuel economy is ${percent}% worse than the official figure.`,
        `燃費はカタログ値より${percent}%悪い状態です。`,
      )
    : text(
        `Xe tốn nhiên liệu hơn trung bình của chính nó ${percent}%.`,
        `Fuel economy is ${percent}% worse than the vehicle’s own average.`,
        `燃費はこの車両の平均より${percent}%悪い状態です。`,
      )
  if (more < 15) return {...due.ok, detail}
  return {
    status: more < 30 ? 'warn' : 'urgent',
    verdict: text(`Tốn hơn ${percent}%`, `${percent}% worse`, `${percent}%悪化`),
    detail,
    action: text(
      'Kiểm tra áp suất lốp và lọc gió.',
      'Check the tire pressure and the air filter.',
      'タイヤの空気圧とエアフィルターを確認してください。',
    ),
  }
}
