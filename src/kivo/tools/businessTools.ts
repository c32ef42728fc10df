import {sessionNumber} from '@/api/client/session'
import {type HealthOrgan, loadedHealth} from '@/api/health'
import {isElectric, vehicleName} from '@/api/vehicleFacts'
import {allVehicles} from '@/api/vehicles'
import {round} from '@/data/figures'
import {translate, useI18nStore} from '@/i18n'
import {
  distanceToKm,
  getRegionProfile,
  litersToVolume,
  type RegionProfile,
  regionOfVehicle,
  roundMoney,
} from '@/region'
import {areServicesOn, getLocationFast} from '@/services/location'
import {compareWeeks, groupSessionsByDay} from '@/services/obd/sessionDays'
import {carNow, isUntold} from '@/services/obd/troubleCodes/carCondition'
import {tellOrgans} from '@/services/obd/troubleCodes/faults'
import {healthNow} from '@/services/obd/troubleCodes/healthNow'
import {PermissionManager} from '@/services/permissions'
import {judgeHealth} from '../mood'
import {numberOf, textOf} from './input'
import {amountsOf, isOtherMoney, regionSaid} from './refuelAmounts'
import {shownIn} from './shown'
import {TarquelApi} from './tarquelApi'
import {
  type AgentTool,
  type AgentToolContext,
  type ToolInput,
  type ToolOutcome,
  unavailable,
  withoutVehicle,
} from './types'
import {NO_INPUT} from './vehicleTools'

const fresh = (fields: object): ToolOutcome => ({status: 'ok', ...fields, age_seconds: 0})

type OfVehicle = (vehicleId: number, input: ToolInput) => Promise<ToolOutcome>

/** Says whose figures they are: the user may have asked about another of their vehicles, or one without fuel. */
const named =
  (run: AgentTool['execute']): AgentTool['execute'] =>
  async (input, context) => ({
    ...(await run(input, context)),
    vehicle_name: context.vehicleName,
    is_electric: context.isElectric || undefined,
  })

const ofVehicle = (run: OfVehicle): AgentTool['execute'] =>
  named(async (input, context) =>
    context.vehicleId ? run(context.vehicleId, input) : withoutVehicle(context),
  )

/** Where the user is, and what there is to know around that. */
const aroundUser =
  (run: (latitude: number, longitude: number) => Promise<ToolOutcome>) =>
  async (): Promise<ToolOutcome> => {
    const session = sessionNumber()
    const {granted} = await PermissionManager.requestLocationForeground()
    if (!granted) return unavailable('location_permission_denied')
    if (!(await areServicesOn())) return unavailable('location_or_network_error')
    try {
      const {latitude, longitude} = (await getLocationFast()).coords
      if (session !== sessionNumber()) return unavailable('location_or_network_error')
      return await run(latitude, longitude)
    } catch {
      return unavailable('location_or_network_error')
    }
  }

/** Why the last two weeks can't be compared, in words for the model. */
export const WEEKS_TOO_SHORT = 'chưa đủ 14 ngày dữ liệu để so sánh tuần'
export const WEEKS_FAILED = 'không lấy được dữ liệu so sánh tuần'

async function compareLastWeeks(vehicleId: number) {
  try {
    const sessions = await TarquelApi.getSessionHistory(vehicleId, 30)
    const comparison = compareWeeks(groupSessionsByDay(sessions, 30))
    return {
      week_comparison: comparison,
      week_comparison_note: comparison ? null : WEEKS_TOO_SHORT,
    }
  } catch {
    return {week_comparison: null, week_comparison_note: WEEKS_FAILED}
  }
}

/**
 * What so much money buys at this price and how far that goes, or what so much fuel or so long a way costs: the model
 * works nothing out. `l100` is what the vehicle usually takes.
 */
function atPrice(price: number, input: ToolInput, region: RegionProfile, l100: number) {
  const {tong_tien, so_lit} = amountsOf(input, regionSaid(input, region))
  const perLitre = price * litersToVolume(1, region.volume)
  const way = numberOf(input.km)
  if (way) {
    const litres = (distanceToKm(way, regionSaid(input, region).distance) * l100) / 100
    return l100
      ? {tong_lit: round(litres, 1), tong_tien: roundMoney(litres * perLitre, region)}
      : {}
  }
  if (tong_tien && !isOtherMoney(textOf(input.currency), region)) {
    const litres = tong_tien / perLitre
    return {tong_lit: round(litres, 1), km: l100 ? round((litres / l100) * 100, 0) : undefined}
  }
  return so_lit ? {tong_tien: roundMoney(so_lit * perLitre, region)} : {}
}

async function currentPrices(input: ToolInput, context: AgentToolContext): Promise<ToolOutcome> {
  const {vehicleId, region, tankLitres} = context
  const [types, l100] = await Promise.all([
    TarquelApi.getFuelTypesWithPrices(context),
    input.tong_tien || input.km ? TarquelApi.getUsualConsumption(vehicleId).catch(() => 0) : 0,
  ])
  const fuel_types = types.map(type => ({
    ...type,
    ...atPrice(type.gia_hien_tai, input, region, l100),
  }))
  const tank_l = tankLitres ?? undefined
  return fuel_types.length ? fresh({fuel_types, tank_l}) : unavailable('no_fuel_price_data')
}

/** As the screens show it, also without a network. */
async function healthOf(vehicleId: number) {
  const {health, answeredAt} = await TarquelApi.getHealthScore(vehicleId).then(
    asked => ({health: asked ?? undefined, answeredAt: Date.now()}),
    (error: unknown) => {
      const known = loadedHealth(vehicleId)
      if (known.health) return known
      throw error
    },
  )
  const car = await carNow(vehicleId, {health, answeredAt})
  const now = healthNow(health, car, {lang: useI18nStore.getState().lang, t: translate})
  return isUntold(vehicleId) ? {...now, organs: now?.organs?.map(withoutOldCalm)} : now
}

/** What a car said on its last drive calms nobody who sits in it now. */
const withoutOldCalm = (organ: HealthOrgan): HealthOrgan =>
  organ.key === 'engine' && organ.status === 'ok'
    ? {
        key: 'engine',
        label: organ.label,
        status: 'na',
        verdict: translate('obd.sys_status_na'),
        note: translate('obd.dtc_unread'),
      }
    : organ

/** What is wrong with a car that mustn't be driven on, by what the phone knows without a server. */
export async function dangerKnown(vehicleId: number): Promise<string | undefined> {
  const {health} = loadedHealth(vehicleId)
  const car = await carNow(vehicleId)
  const words = {lang: useI18nStore.getState().lang, t: translate}
  return judgeHealth(healthNow(health, car, words)).danger
}

/** With the codes where the car has any. */
export const issueLabel = ({key, label, detail}: HealthOrgan): string =>
  key === 'engine' && detail ? `${label} (${detail})` : label

async function recentIssues(vehicleId: number): Promise<ToolOutcome> {
  // Requested together, so that neither is sent after a logout.
  const [health, weeks] = await Promise.all([healthOf(vehicleId), compareLastWeeks(vehicleId)])
  const {mood, score, topIssue, danger} = judgeHealth(health)
  const car = health?.organs?.find(({key}) => key === 'engine')
  return fresh({
    danger,
    mood,
    health_score: score,
    top_issue: topIssue && {label: issueLabel(topIssue), status: topIssue.status},
    // What it has said of itself, which good records say nothing of.
    car: car && {status: car.status, told: tellOrgans(car)},
    ...weeks,
  })
}

async function consumptionHealth(vehicleId: number): Promise<ToolOutcome> {
  const organ = await TarquelApi.getFuelConsumptionOrgan(vehicleId)
  if (!organ) return unavailable('not_enough_data')
  const {verdict, detail, note, status} = organ
  if (status === 'na') return unavailable('not_applicable_ev')
  return fresh({verdict, detail, note, health_status: status})
}

async function daySummary(vehicleId: number, input: ToolInput): Promise<ToolOutcome> {
  const day = input.day === 'today' ? 'today' : 'yesterday'
  const summary = await TarquelApi.getDaySummary(vehicleId, day)
  return summary ? fresh({day, ...summary}) : unavailable('no_data')
}

async function weather(latitude: number, longitude: number): Promise<ToolOutcome> {
  const report = await TarquelApi.getWeather(latitude, longitude)
  return report?.temp == null ? unavailable('weather_no_data') : fresh(report)
}

/** What each vehicle costs, side by side: they may be paid for in other money, so that nothing is summed up. */
async function costsOfAll(): Promise<ToolOutcome> {
  const own = (await allVehicles()).filter(({is_sold}) => !is_sold)
  const vehicles = await Promise.all(
    own.map(async vehicle => {
      const {
        periods = [],
        usual_month,
        used_usually,
      } = await TarquelApi.getCostSummary(vehicle.id, 30)
      const region = regionOfVehicle(vehicle, getRegionProfile())
      const costs = {
        // Single days and works would make it long.
        periods: periods
          .filter(({from, to}) => from !== to)
          .map(({works: _, types: _types, ...period}) => period),
        usual_month,
        used_usually,
      }
      return {
        vehicle_name: vehicleName(vehicle),
        currency: region.currency,
        is_electric: isElectric(vehicle) || undefined,
        ...costs,
        shown: shownIn(costs, region),
      }
    }),
  )
  return fresh({vehicles})
}

const costsOfOne = ofVehicle(async id =>
  // With the 30 in it: the model may only say numbers that an outcome holds.
  fresh({days: 30, ...(await TarquelApi.getCostSummary(id, 30))}),
)

type Row = Pick<AgentTool, 'name' | 'description' | 'execute'> & Partial<AgentTool>

/** What the user's records say. The model reads the descriptions, in this order. */
const BUSINESS_TOOLS: readonly Row[] = [
  {
    name: 'vehicle.getHealthScore',
    description:
      'Lấy điểm sức khoẻ tổng quát của xe (health score) do backend tính từ lịch sử bảo dưỡng/chẩn đoán.',
    execute: ofVehicle(async id => {
      const health = await healthOf(id)
      return fresh({danger: judgeHealth(health).danger, ...health})
    }),
  },
  {
    name: 'vehicle.getTripToday',
    description:
      'Lấy tổng quãng đường và thời gian lái xe TRONG NGÀY HÔM NAY (tính từ dữ liệu hành trình GPS đã ghi nhận) để trả lời câu hỏi kiểu "hôm nay chạy bao nhiêu km".',
    execute: ofVehicle(async id => fresh(await TarquelApi.getTodayTrips(id))),
  },
  {
    name: 'vehicle.getCurrentODO',
    description: 'Lấy số công-tơ-mét (odometer) gần nhất đã ghi nhận cho xe.',
    execute: ofVehicle(async id => fresh({readings: await TarquelApi.getCurrentOdometer(id)})),
  },
  {
    name: 'expense.summary',
    description:
      'Lấy tổng hợp chi phí NHIÊN LIỆU (xăng/điện) của xe theo tháng này/tháng trước/toàn bộ thời gian - vd "tháng này tốn bao nhiêu tiền xăng". KHÔNG bao gồm chi phí bảo dưỡng/sửa chữa.',
    execute: named(async (_, {vehicleId}) =>
      fresh(await TarquelApi.getFuelExpenseSummary(vehicleId)),
    ),
  },
  {
    name: 'maintenance.expenseSummary',
    description:
      'Lấy tổng chi phí BẢO DƯỠNG/SỬA CHỮA (và xăng, để so sánh) trong 30 ngày gần nhất - vd "tổng tiền bảo dưỡng tháng trước", "tháng này tốn bao nhiêu tiền sửa xe". Khác với expense.summary (chỉ tính xăng). Khi user hỏi về nhiều xe cùng lúc ("cả 3 xe", "xe nào tốn nhất"), truyền all_vehicles: true để có số liệu của từng xe.',
    inputSchema: {
      type: 'object',
      properties: {
        all_vehicles: {type: 'boolean', description: 'true khi user hỏi về tất cả các xe'},
      },
      additionalProperties: false,
    },
    execute: (input, context) =>
      input.all_vehicles === true ? costsOfAll() : costsOfOne(input, context),
  },
  {
    name: 'maintenance.getUpcoming',
    description: 'Lấy danh sách nhắc nhở bảo dưỡng/giấy tờ sắp đến hạn của xe.',
    execute: ofVehicle(async id => fresh({reminders: await TarquelApi.getUpcomingReminders(id)})),
  },
  {
    name: 'vehicle.getDaySummary',
    description:
      'Tổng kết hoạt động của xe trong 1 NGÀY cụ thể (hôm nay hoặc hôm qua): chi phí xăng/bảo dưỡng, số chuyến và quãng đường GPS, điểm lái xe OBD2 - dùng cho câu hỏi kiểu "hôm qua xe tôi thế nào", "hôm nay xe chạy sao rồi". Khác vehicle.getTripToday (chỉ có GPS) và expense.summary (chỉ có chi phí xăng theo tháng) - tool này gộp đủ trong đúng 1 ngày.',
    inputSchema: {
      type: 'object',
      properties: {
        day: {
          type: 'string',
          enum: ['today', 'yesterday'],
          description:
            'Ngày cần tổng kết: "today" (hôm nay) hoặc "yesterday" (hôm qua). Mặc định "yesterday" khi user không nói rõ.',
        },
      },
      additionalProperties: false,
    },
    execute: ofVehicle(daySummary),
  },
  {
    name: 'vehicle.getRecentIssues',
    description:
      'Xe có vấn đề gì đáng chú ý gần đây không, và so sánh tình trạng lái xe tuần này với tuần trước - dùng cho câu hỏi kiểu "hôm qua/tuần qua xe tôi có vấn đề gì không", "xe tôi dạo này thế nào". TÁI DÙNG đúng logic "tâm trạng Kivo" hiển thị ở Trang chủ (mood/organ nổi bật nhất), không phải nguồn riêng.',
    execute: ofVehicle(recentIssues),
  },
  {
    name: 'fuel.findNearbyStations',
    description:
      'Tìm cây xăng gần vị trí hiện tại của người dùng (bán kính ~1.5km) - dùng cho câu hỏi kiểu "tìm cây xăng gần đây".',
    execute: aroundUser(async (...here) =>
      fresh({stations: await TarquelApi.findNearbyFuelStations(...here)}),
    ),
  },
  {
    name: 'ev.findNearbyChargingStations',
    description:
      'Tìm trạm sạc xe điện gần vị trí hiện tại của người dùng - dùng cho câu hỏi kiểu "tìm trạm sạc gần đây". Chỉ có ý nghĩa với xe điện.',
    execute: aroundUser(async (...here) =>
      fresh({stations: await TarquelApi.findNearbyChargingStations(...here)}),
    ),
  },
  {
    name: 'vehicle.getLifetimeCost',
    description:
      'Lấy TỔNG chi phí xăng + bảo dưỡng từ trước đến giờ (toàn bộ vòng đời xe, không giới hạn theo ngày/tháng) và chi phí trung bình mỗi km - dùng cho câu hỏi kiểu "tổng cộng xe tôi tốn bao nhiêu tiền từ trước tới giờ". Khác với expense.summary (chỉ xăng, theo tháng) và maintenance.expenseSummary (30 ngày gần nhất).',
    execute: ofVehicle(async id => fresh(await TarquelApi.getLifetimeCost(id))),
  },
  {
    name: 'fuel.predictNextRefuel',
    description:
      'Dự đoán khi nào cần đổ xăng/sạc điện lần tiếp theo (còn bao nhiêu km/ngày, mốc ODO dự kiến, chi phí ước tính) dựa trên lịch sử đổ gần đây - dùng cho câu hỏi kiểu "bao giờ tôi phải đổ xăng tiếp", "còn bao xa thì hết xăng". Cần ít nhất 2 lần đổ có ghi ODO mới dự đoán được.',
    execute: named(async (_, {vehicleId}) => {
      const prediction = await TarquelApi.getFuelPrediction(vehicleId)
      return prediction ? fresh(prediction) : unavailable('not_enough_refuel_history')
    }),
  },
  {
    name: 'fuel.getCurrentPrices',
    description:
      'Lấy danh sách LOẠI NHIÊN LIỆU đang bán (RON95-III, RON95-V, E5 RON92, Dầu DO...) kèm GIÁ HIỆN TẠI (đồng/lít) theo bảng giá tham chiếu thật của app - gọi tool này TRƯỚC khi ghi đổ xăng (fuel.create) nếu user CHỈ nói tổng số tiền (vd "đổ 1 triệu tiền xăng") mà CHƯA cho biết số lít hoặc đơn giá cụ thể, để hỏi user chọn loại xăng (hoặc mặc định loại đầu tiên nếu user không quan tâm) rồi tự tính ra số lít từ tổng tiền/giá - TUYỆT ĐỐI không tự bịa giá khi chưa gọi tool này. Với câu hỏi kiểu "500k được mấy lít", "20 lít hết bao nhiêu" hoặc "đi 300 km hết bao nhiêu xăng", truyền tong_tien, so_lit hoặc km để tool tính sẵn tong_lit hoặc tong_tien cho từng loại.',
    inputSchema: {
      type: 'object',
      properties: {
        tong_tien: {type: 'number', description: 'Số tiền mà user hỏi mua được bao nhiêu'},
        so_lit: {
          type: 'number',
          description: 'Số lít (hoặc gallon) mà user hỏi hết bao nhiêu tiền',
        },
        km: {type: 'number', description: 'Quãng đường mà user hỏi tốn bao nhiêu xăng'},
        volume_unit: {
          type: 'string',
          enum: ['L', 'gal'],
          description: 'Đơn vị của so_lit, nếu user nói',
        },
        distance_unit: {
          type: 'string',
          enum: ['km', 'mi'],
          description: 'Đơn vị của km, nếu user nói',
        },
        currency: {type: 'string', description: 'Mã ISO của loại tiền, nếu user nói'},
      },
      additionalProperties: false,
    },
    execute: currentPrices,
  },
  {
    name: 'weather.getCurrent',
    description:
      'Lấy thời tiết hiện tại (nhiệt độ, chất lượng không khí) tại vị trí GPS hiện tại của người dùng - dùng cho câu hỏi kiểu "thời tiết hôm nay thế nào", "ngoài trời có mưa không", "nhiệt độ ngoài trời bao nhiêu".',
    execute: aroundUser(weather),
  },
  {
    name: 'vehicle.getFuelConsumptionHealth',
    description:
      'Xe có đang tốn xăng/nhiên liệu bất thường so với mức bình thường của chính xe này (hoặc mức hãng công bố) không - dùng cho câu hỏi kiểu "xe tôi có tốn xăng hơn bình thường không", "tiêu hao nhiên liệu có ổn không". Không áp dụng cho xe điện.',
    execute: ofVehicle(consumptionHealth),
  },
]

export const buildBusinessTools = (): AgentTool[] =>
  BUSINESS_TOOLS.map(row => ({authority: 'read-only', inputSchema: NO_INPUT, ...row}))
