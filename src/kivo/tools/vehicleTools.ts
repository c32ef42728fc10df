import {judgeCar} from '@/data/carVerdict'
import {type Finding, partOfRule} from '@/data/findings'
import {sentences} from '@/data/sentences'
import {translate, useI18nStore} from '@/i18n'
import {msSince} from '@/platform/clock'
import {diagnosticRuleText} from '@/services/obd/troubleCodes'
import {adviceOf} from '@/services/obd/troubleCodes/carCondition'
import {
  type AgentTool,
  type AgentToolContext,
  type AgentVehicleSnapshot,
  type ToolOutcome,
  unavailable,
  type VehicleIO,
} from './types'

export const NO_INPUT = {type: 'object', properties: {}, additionalProperties: false} as const

/** What each reading is called in an outcome. */
const READINGS = {
  rpm: 'rpm',
  speed_kmh: 'speedKmh',
  coolant_temp_c: 'coolantTempC',
  fuel_level_pct: 'fuelLevelPct',
  battery_voltage: 'controlModuleVoltage',
  battery_charge_pct: 'chargePct',
} as const satisfies Record<string, keyof AgentVehicleSnapshot>

type Reading = keyof typeof READINGS

/** Whose faults each of them shows, as the health check names the parts. */
const PARTS: Partial<Record<Reading, string>> = {
  rpm: 'idle',
  coolant_temp_c: 'cooling',
  battery_voltage: 'battery',
}

/** Nobody may be left alone with a number that is bad news. */
function adviceOn(readings: readonly Reading[], findings: readonly Finding[]): string | undefined {
  const parts = readings.map(name => PARTS[name])
  const told = findings
    .filter(({ruleId}) => parts.includes(partOfRule(ruleId)))
    .flatMap(finding => [
      diagnosticRuleText(finding, 'title', translate),
      diagnosticRuleText(finding, 'action', translate),
    ])
  return told.length ? sentences(...told) : undefined
}

const ofEveryCar = (name: Reading) => name !== 'battery_charge_pct'
const ALL = Object.keys(READINGS) as Reading[]

const LIVE_TOOLS: readonly (readonly [
  name: string,
  description: string,
  readings: readonly Reading[],
])[] = [
  [
    'vehicle.getLiveData',
    'Lấy toàn bộ snapshot dữ liệu sống của xe (tốc độ, vòng tua, nhiệt độ nước làm mát, mức nhiên liệu, điện áp ắc-quy) tại thời điểm gần nhất OBD đọc được.',
    ALL,
  ],
  ['vehicle.getSpeed', 'Lấy tốc độ hiện tại của xe (km/h).', ['speed_kmh']],
  ['vehicle.getRPM', 'Lấy vòng tua máy hiện tại (RPM).', ['rpm']],
  ['vehicle.getCoolant', 'Lấy nhiệt độ nước làm mát động cơ hiện tại (°C).', ['coolant_temp_c']],
  ['vehicle.getFuelLevel', 'Lấy mức nhiên liệu hiện tại (%).', ['fuel_level_pct']],
  [
    'vehicle.getBatteryVoltage',
    'Lấy điện áp ắc-quy/hệ thống điện hiện tại (V); với xe điện, cả mức pin còn lại (%).',
    ['battery_voltage', 'battery_charge_pct'],
  ],
]

function latest(
  vehicleIO: VehicleIO,
  readings: readonly Reading[],
  {isElectric}: AgentToolContext,
): ToolOutcome {
  const snapshot = vehicleIO.getSnapshot()
  if (!snapshot) return unavailable('no_data_yet')
  const told = isElectric ? readings : readings.filter(ofEveryCar)
  return {
    status: 'ok',
    ...Object.fromEntries(told.map(name => [name, snapshot[READINGS[name]]])),
    advice: adviceOn(told, snapshot.findings ?? []),
    age_seconds: Math.round(msSince(snapshot.timestamp) / 1000),
  }
}

async function readCodes(vehicleIO: VehicleIO): Promise<ToolOutcome> {
  const car = await vehicleIO.readCondition()
  // Without an answer, an empty list would wrongly say that the car has no codes.
  if (!car) throw new Error('The car has not told its codes')
  const verdict = judgeCar(car)
  const {lang} = useI18nStore.getState()
  return {
    status: 'ok',
    codes: car.codes.map(({code}) => ({code})),
    car_status: verdict.status,
    advice: adviceOf(verdict, lang, translate),
    age_seconds: 0,
  }
}

async function readReadiness(vehicleIO: VehicleIO): Promise<ToolOutcome> {
  const status = await vehicleIO.readReadinessStatus()
  if (!status) return unavailable('no_data_yet')
  return {
    status: 'ok',
    mil_on: status.milOn,
    dtc_count: status.dtcCount,
    ignition_type: status.ignitionType,
    monitors: status.monitors
      .filter(({supported}) => supported)
      .map(({key, ready}) => ({key, ready})),
    age_seconds: 0,
  }
}

type Read = (context: AgentToolContext) => ToolOutcome | Promise<ToolOutcome>

/** What the car itself says, by its adapter: never of a vehicle that it isn't in. */
export function buildVehicleTools(vehicleIO: VehicleIO): AgentTool[] {
  async function ofLinked(read: Read, context: AgentToolContext): Promise<ToolOutcome> {
    const {vehicleId, vehicleName, isNamed} = context
    const linked = vehicleIO.isConnected() ? vehicleIO.getActiveVehicleId() : null
    const isMeant = linked ? linked === vehicleId : !isNamed
    const outcome =
      vehicleIO.isConnected() && isMeant ? await read(context) : unavailable('ble_disconnected')
    return {...outcome, vehicle_name: isNamed || linked ? vehicleName : undefined}
  }
  const tool = (name: string, description: string, read: Read): AgentTool => ({
    name,
    description,
    authority: 'read-only',
    inputSchema: NO_INPUT,
    execute: (_, context) => ofLinked(read, context),
  })

  return [
    ...LIVE_TOOLS.map(([name, description, readings]) =>
      tool(name, description, context => latest(vehicleIO, readings, context)),
    ),
    tool(
      'vehicle.readDTC',
      'Đọc mã lỗi (DTC) thô hiện có trên xe qua OBD. Trả về danh sách mã, chưa giải nghĩa - dùng knowledge.explainDTC để giải nghĩa từng mã.',
      () => readCodes(vehicleIO),
    ),
    tool(
      'vehicle.getReadiness',
      'Đọc trạng thái đèn check engine (MIL) và các monitor khí thải sẵn sàng/chưa sẵn sàng (Mode 01 PID 01) - dùng để trả lời câu hỏi kiểu "xe có đủ điều kiện đăng kiểm không". Không giải nghĩa DTC, dùng knowledge.explainDTC riêng cho việc đó.',
      () => readReadiness(vehicleIO),
    ),
  ]
}
