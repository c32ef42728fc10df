import type {VehicleHealth} from '@/api/health'
import type {Spending} from '@/api/home'
import type {Reminder} from '@/api/reminders'
import type {CarStatus} from '@/data/carVerdict'
import {sum} from '@/data/figures'
import {sentence, sentences} from '@/data/sentences'
import type {DtcInfo} from '@/data/troubleCodes/records'
import {WORKSHOP} from '@/data/workshop'
import {type TextKey, type Translate, translate, useI18nStore} from '@/i18n'
import {daysApart} from '@/recognition/spokenDays'
import {
  cToTemp,
  formatCostPerDistance,
  formatShort,
  formatVND,
  kmForDisplay,
  litersToVolume,
  type RegionProfile,
  TEMP_LABEL,
  translateUnits,
} from '@/region'
import {displayDate, marketToday} from '@/region/day'
import {actionOf, getDtcDisplayTitle} from '@/services/obd/troubleCodes'
import {tellOrgans} from '@/services/obd/troubleCodes/faults'
import {normalize} from './intents'
import {judgeHealth, type KivoMood} from './mood'
import {issueLabel, WEEKS_FAILED, WEEKS_TOO_SHORT} from './tools/businessTools'
import type {AgentToolContext, ToolOutcome} from './tools/types'

type Station = {
  name?: string | null
  /** The name, from some services. */
  ten?: string | null
}

/** What the tools give, as far as it is worded here. */
type Result = Partial<DtcInfo> & {
  vehicle_name?: string
  is_electric?: boolean
  age_seconds?: number | null
  speed_kmh?: number | null
  rpm?: number | null
  coolant_temp_c?: number | null
  fuel_level_pct?: number | null
  battery_voltage?: number | null
  battery_charge_pct?: number | null
  codes?: readonly {code: string}[]
  car_status?: CarStatus
  advice?: string
  score?: VehicleHealth['score']
  health_score?: VehicleHealth['health_score']
  organs?: VehicleHealth['organs']
  mood?: string
  car?: {status: string; told: string}
  top_issue?: {label: string} | null
  danger?: string
  week_comparison?: {drivingScoreDelta: number | null} | null
  week_comparison_note?: string | null
  trips_count?: number
  total_km?: number
  readings?: unknown
  reminders?: unknown
  this_month?: Spending | null
  last_month?: Spending | null
  total?: number
  fuel?: number
  service?: number
  types?: readonly {loai: string; cost: number}[]
  per_km?: number | null
  stations?: readonly Station[]
  days_left?: number | null
  next_odo?: number | null
  cost?: number | null
  verdict?: string | null
  detail?: string | null
  temp?: number
  condition?: Partial<Record<'label' | 'text' | 'description', string | null>> | null
  aqi?: {value?: number | string | null} | null
}

/** What a template is worded with: the units and the money of the vehicle that was asked about. */
type Words = {t: Translate; region: RegionProfile; asked: string}
type Template = (result: Result, words: Words) => string

const UNAVAILABLE: Readonly<Record<string, TextKey>> = {
  ble_disconnected: 'kivo.local.unavailable.disconnected',
  no_data_yet: 'kivo.local.unavailable.disconnected',
  no_active_vehicle: 'kivo.local.unavailable.no_vehicle',
  vehicles_not_loaded: 'kivo.local.server_error',
  location_permission_denied: 'kivo.local.unavailable.location',
  not_enough_refuel_history: 'kivo.local.unavailable.refuel_history',
  not_enough_data: 'kivo.local.unavailable.data',
  not_applicable_ev: 'kivo.local.unavailable.electric',
  weather_no_data: 'kivo.local.unavailable.weather',
}

const unavailableText = (reason = ''): string =>
  translate(UNAVAILABLE[reason] ?? 'kivo.local.unavailable.generic')

function ageSuffix(seconds: number | null | undefined): string {
  if (seconds == null || seconds < 5) return ''
  return seconds < 60
    ? translate('kivo.local.age.seconds', {value: seconds})
    : translate('kivo.local.age.minutes', {value: Math.round(seconds / 60)})
}

const temperature = (celsius: number, {temp}: RegionProfile): number =>
  temp === 'C' ? celsius : Math.round(cToTemp(celsius, temp))

type Reading =
  | 'speed_kmh'
  | 'rpm'
  | 'coolant_temp_c'
  | 'fuel_level_pct'
  | 'battery_voltage'
  | 'battery_charge_pct'

function readingIn(name: Reading, value: number, region: RegionProfile): number {
  if (name === 'speed_kmh') return kmForDisplay(value, region)
  return name === 'coolant_temp_c' ? temperature(value, region) : value
}

const reading =
  (name: Reading, key: TextKey): Template =>
  (result, {t, region}) => {
    const value = result[name]
    // The car doesn't say, or hasn't yet.
    if (value == null) return unavailableText()
    const age = ageSuffix(result.age_seconds)
    return sentences(result.advice, t(key, {value: readingIn(name, value, region), age}))
  }

/** An electric car has two: whoever doesn't ask for the small one means the one that it drives on. */
const battery: Template = (result, words) =>
  'battery_charge_pct' in result && !/ac quy|binh dien|dien ap|12 ?v/.test(normalize(words.asked))
    ? reading('battery_charge_pct', 'kivo.local.charge')(result, words)
    : reading('battery_voltage', 'kivo.local.battery')(result, words)

const ALL_READINGS: readonly (readonly [Reading, TextKey])[] = [
  ['speed_kmh', 'kivo.local.metric.speed'],
  ['rpm', 'kivo.local.metric.rpm'],
  ['coolant_temp_c', 'kivo.local.metric.coolant'],
  ['fuel_level_pct', 'kivo.local.metric.fuel'],
  ['battery_charge_pct', 'kivo.local.metric.charge'],
  ['battery_voltage', 'kivo.local.metric.battery'],
]

const liveData: Template = (result, {t, region}) => {
  const parts = ALL_READINGS.flatMap(([name, key]) => {
    const value = result[name]
    return value == null ? [] : [t(key, {value: readingIn(name, value, region)})]
  })
  if (!parts.length) return t('kivo.local.live.empty')
  const age = ageSuffix(result.age_seconds)
  return sentences(result.advice, t('kivo.local.live.summary', {parts: parts.join(', '), age}))
}

/** First what to do, as far as anything is wrong or unknown. */
const troubleCodes: Template = ({codes = [], car_status, advice}, {t}) => {
  const list = {count: codes.length, codes: codes.map(({code}) => code).join(', ')}
  const told = codes.length ? t('kivo.local.dtc.list', list) : t('kivo.local.dtc.none')
  return car_status === 'ok' || !advice ? told : `${sentence(advice)} ${told}`
}

const explainedCode: Template = (info, {t}) => {
  const code = info.code ?? ''
  const {lang} = useI18nStore.getState()
  const action = actionOf(info, lang, t)
  if (!info.known) return sentences(t('kivo.local.dtc.unknown', {code}), action)
  const drive = info.can_drive ?? 'caution'
  // What nobody has judged may be serious.
  const severity = info.severity ?? 'warn'
  return t('kivo.local.dtc.summary', {
    code,
    title: getDtcDisplayTitle(info, lang, t('dtc.title_unavailable')),
    severity: t(`kivo.local.dtc.severity.${severity}`),
    drive: t(`kivo.local.dtc.drive.${drive}`),
    action: action ?? '',
  }).trim()
}

const healthScore: Template = ({score, health_score, organs}, {t}) => {
  const total = score?.total ?? health_score
  if (total == null) return t('kivo.local.health.missing')
  const {mood, danger, topIssue} = judgeHealth({score, health_score, organs})
  let warmth = ''
  if (Number(total) >= 85 && mood === 'happy') warmth = t('kivo.local.health.good')
  if (Number(total) < 50) warmth = t('kivo.local.health.warn')
  // A figure alone says nothing of three fault codes.
  if (topIssue) warmth += ` ${t('kivo.local.mood.top_issue', {label: issueLabel(topIssue)})}`
  if (danger) warmth = ` ${danger}`
  return t('kivo.local.health.score', {score: total, warmth})
}

const MOODS: Readonly<Record<KivoMood, {mood: TextKey; opener?: TextKey}>> = {
  happy: {mood: 'kivo.local.mood.happy', opener: 'kivo.local.mood.opener.happy'},
  warn: {mood: 'kivo.local.mood.warn', opener: 'kivo.local.mood.opener.warn'},
  urgent: {mood: 'kivo.local.mood.urgent', opener: 'kivo.local.mood.opener.urgent'},
  unknown: {mood: 'kivo.local.mood.unknown'},
}

const WEEK_NOTES: Readonly<Record<string, TextKey>> = {
  [WEEKS_TOO_SHORT]: 'kivo.local.mood.week_note_insufficient',
  [WEEKS_FAILED]: 'kivo.local.mood.week_note_failed',
}

const recentIssues: Template = (result, {t}) => {
  const {danger, top_issue, week_comparison, week_comparison_note: note} = result
  if (danger) return danger
  const {mood: moodKey, opener} = MOODS[result.mood as KivoMood] ?? {
    mood: 'kivo.local.mood.unknown_state',
  }
  const mood = t(moodKey)
  const sentences = [
    opener
      ? t('kivo.local.mood.summary_open', {opener: t(opener), mood})
      : t('kivo.local.mood.summary', {mood}),
  ]
  if (top_issue) sentences.push(t('kivo.local.mood.top_issue', {label: top_issue.label}))
  else if (result.mood === 'unknown' && result.car) sentences.push(result.car.told)
  const delta = week_comparison?.drivingScoreDelta
  if (delta != null) {
    const direction = t(delta >= 0 ? 'kivo.local.mood.higher' : 'kivo.local.mood.lower')
    sentences.push(t('kivo.local.mood.week', {direction, points: Math.abs(delta)}))
  }
  if (!week_comparison && note) {
    sentences.push(`(${t(WEEK_NOTES[note] ?? 'kivo.local.mood.week_note_unavailable')})`)
  }
  return sentences.join(' ')
}

const tripToday: Template = ({trips_count: count = 0, total_km = 0}, {t, region}) =>
  count > 0
    ? t('kivo.local.trip.today', {distance: kmForDisplay(total_km, region), count})
    : t('kivo.local.trip.none')

/** The list in a server's answer, or the answer when it is one. */
function rowsIn<Row>(body: unknown): readonly Row[] {
  const rows = (body as {data?: unknown} | null | undefined)?.data ?? body
  return Array.isArray(rows) ? rows : []
}

type LoggedOdometer = {
  odometer?: number | null
  /** The odometer too, from some services. */
  so_km?: number | null
}

const odometer: Template = ({readings}, {t, region}) => {
  const [latest] = rowsIn<LoggedOdometer>(readings)
  const km = latest?.odometer ?? latest?.so_km
  return km == null
    ? t('kivo.local.odo.none')
    : t('kivo.local.odo.value', {value: kmForDisplay(km, region)})
}

type MonthSelector = 'this_month' | 'last_month' | 'both' | 'unsupported'

/** Which month a question about fuel costs means. */
function resolveRequestedMonth({asked, region}: Words): MonthSelector {
  const {days} = daysApart(asked, marketToday(region))
  const monthsAgo = days.flatMap(({unit, ago}) => (unit === 'month' ? ago : []))
  if (monthsAgo.some(ago => ago > 1)) return 'unsupported'
  if (!monthsAgo.includes(1)) return 'this_month'
  return monthsAgo.includes(0) ? 'both' : 'last_month'
}

const formatMonthLine = (
  month: string,
  spent: Spending | null | undefined,
  isElectric: boolean | undefined,
  {t, region}: Words,
): string =>
  spent
    ? t(isElectric ? 'kivo.local.expense.charging' : 'kivo.local.expense.summary', {
        month,
        amount: formatVND(spent.tong_tien, region),
        liters: formatShort(litersToVolume(spent.tong_lit ?? 0, region.volume), 2, region),
        count: spent.so_lan ?? 0,
      })
    : t('kivo.local.expense.none', {month})

const fuelCosts: Template = ({this_month, last_month, is_electric}, words) => {
  const {t} = words
  const selected = resolveRequestedMonth(words)
  if (selected === 'unsupported') return t('kivo.local.expense.unsupported')
  const lines = []
  if (selected !== 'last_month')
    lines.push(formatMonthLine(t('kivo.local.month.this'), this_month, is_electric, words))
  if (selected !== 'this_month')
    lines.push(formatMonthLine(t('kivo.local.month.last'), last_month, is_electric, words))
  return lines.join(' ')
}

/** Without insurance, parking and washing. */
const serviceCosts: Template = ({types = [], fuel = 0}, {t, region}) => {
  const service = sum(types.flatMap(({loai, cost}) => (WORKSHOP.includes(loai) ? cost : [])))
  return service
    ? t('kivo.local.maintenance.summary', {
        service: formatVND(service, region),
        fuel: formatVND(fuel, region),
      })
    : t('kivo.local.maintenance.none')
}

type DueReminder = {
  eval?: {status?: string; predicted_due_date?: string | null}
  reminder?: Partial<Reminder>
}

const itemOf = ({reminder}: DueReminder): string =>
  reminder?.hang_muc_label ?? reminder?.hang_muc ?? ''

/** Papers that a question may name. It asks for their day, however far away that is. */
const PAPERS: readonly (readonly [named: RegExp, type: string])[] = [
  [/\bbao hiem\b/, 'bao_hiem'],
  [/\bdang kiem\b/, 'dang_kiem'],
]

const upcoming: Template = ({reminders}, {t, asked}) => {
  const all = rowsIn<DueReminder>(reminders)
  const paper = PAPERS.find(([named]) => named.test(normalize(asked)))?.[1]
  const ofPaper = all.flatMap(row => {
    const day = displayDate(row.eval?.predicted_due_date)
    const isMeant = row.reminder?.loai === paper && day
    return isMeant ? t('kivo.local.reminder.on_day', {item: itemOf(row), day}) : []
  })
  if (paper && ofPaper.length) return t('kivo.local.reminder.of_paper', {items: ofPaper.join(', ')})

  if (paper) return t('kivo.local.reminder.no_paper')
  const named = (...statuses: readonly string[]) =>
    all.filter(row => statuses.includes(row.eval?.status ?? '')).map(itemOf)
  const [due, soon] = [named('qua_han', 'toi_han'), named('sap_toi')]
  if (!due.length && !soon.length) return t('kivo.local.reminder.none')
  return sentences(
    due.length ? t('kivo.local.reminder.due', {items: due.join(', ')}) : undefined,
    soon.length
      ? t('kivo.local.reminder.upcoming', {count: soon.length, items: soon.join(', ')})
      : undefined,
  )
}

const nearby =
  (kind: 'station' | 'charger'): Template =>
  ({stations = []}, {t}) => {
    if (!stations.length) return t(`kivo.local.${kind}.none`)
    const names = stations
      .slice(0, 3)
      .map(({name, ten}) => name ?? ten ?? t(`kivo.local.${kind}.label`))
    return t(`kivo.local.${kind}.found`, {count: stations.length, names: names.join(', ')})
  }

const lifetimeCost: Template = ({total = 0, fuel = 0, service = 0, per_km}, {t, region}) =>
  t('kivo.local.lifetime', {
    total: formatVND(total, region),
    fuel: formatVND(fuel, region),
    service: formatVND(service, region),
    perKm:
      per_km == null ? '' : t('kivo.local.per_km', {amount: formatCostPerDistance(per_km, region)}),
  })

const nextRefuel: Template = ({days_left, next_odo, cost}, {t, region}) => {
  const parts = []
  if (days_left != null) {
    const late = days_left < 0 ? 'kivo.local.predict.overdue' : 'kivo.local.predict.days'
    const text = days_left === 0 ? 'kivo.local.predict.today' : late
    parts.push(t(text, {value: Math.abs(days_left)}))
  }
  if (next_odo != null)
    parts.push(t('kivo.local.predict.odo', {value: kmForDisplay(next_odo, region)}))
  if (cost != null) parts.push(t('kivo.local.predict.cost', {value: formatVND(cost, region)}))
  return parts.length
    ? t('kivo.local.predict.summary', {parts: parts.join(', ')})
    : t('kivo.local.predict.none')
}

const weather: Template = ({temp = 0, condition, aqi}, {t, region}) => {
  const sky = condition?.label ?? condition?.text ?? condition?.description
  const summary = t('kivo.local.weather.summary', {
    temp: temperature(temp, region),
    condition: sky ? `, ${sky.toLowerCase()}` : '',
  })
  return aqi?.value == null ? summary : summary + t('kivo.local.weather.aqi', {value: aqi.value})
}

const TEMPLATES: Readonly<Record<string, Template>> = {
  'vehicle.getSpeed': reading('speed_kmh', 'kivo.local.speed'),
  'vehicle.getRPM': reading('rpm', 'kivo.local.rpm'),
  'vehicle.getCoolant': reading('coolant_temp_c', 'kivo.local.coolant'),
  'vehicle.getFuelLevel': reading('fuel_level_pct', 'kivo.local.fuel_level'),
  'vehicle.getBatteryVoltage': battery,
  'vehicle.getLiveData': liveData,
  'vehicle.readDTC': troubleCodes,
  'knowledge.explainDTC': explainedCode,
  'vehicle.getHealthScore': healthScore,
  'vehicle.getRecentIssues': recentIssues,
  'vehicle.getTripToday': tripToday,
  'vehicle.getCurrentODO': odometer,
  'expense.summary': fuelCosts,
  'maintenance.expenseSummary': serviceCosts,
  'maintenance.getUpcoming': upcoming,
  'fuel.findNearbyStations': nearby('station'),
  'ev.findNearbyChargingStations': nearby('charger'),
  'vehicle.getLifetimeCost': lifetimeCost,
  'fuel.predictNextRefuel': nextRefuel,
  'vehicle.getFuelConsumptionHealth': ({detail, verdict}, {t}) =>
    detail || verdict || t('kivo.local.fuel_health.unknown'),
  'weather.getCurrent': weather,
}

/** One part of the vehicle, as the server judged it from what the car said last; null where it doesn't know it. */
export function buildPartReply(part: string, {organs, vehicle_name}: Result): string | null {
  const organ = organs?.find(({key}) => key === part)
  if (!organ) return null
  const answer = tellOrgans(organ)
  return vehicle_name ? `${vehicle_name} - ${answer}` : answer
}

/** Words a tool's outcome without the model, in the interface language. */
export function buildLocalReply(
  toolName: string,
  result: ToolOutcome,
  asked: string,
  {region}: Pick<AgentToolContext, 'region'>,
): string {
  const inUnits = translateUnits(translate, region)
  const t: Translate = (key, params) =>
    inUnits(key, params).replaceAll(TEMP_LABEL.C, TEMP_LABEL[region.temp])
  const template = TEMPLATES[toolName]
  const told = () => (template ? template(result, {t, region, asked}) : t('kivo.local.default'))
  const answer = result.status === 'unavailable' ? unavailableText(result.reason) : told()
  return result.vehicle_name ? `${result.vehicle_name} - ${answer}` : answer
}
