import dayjs from 'dayjs'
import {BackToForm} from '@/api/cache/adding'
import {
  isAnswerLost,
  isUnanswered,
  listIn,
  serverMessage,
  statusOf,
  tellSignedOut,
} from '@/api/client/client'
import {type FuelType, soldAs} from '@/api/fuelTypes'
import type {OdometerFields} from '@/api/odometer'
import type {Refuel, RefuelFields} from '@/api/refuels'
import {fuelTypeMeta} from '@/api/vehicleFacts'
import {loadedVehicles} from '@/api/vehicles'
import {round} from '@/data/figures'
import {folded} from '@/data/search'
import {translate} from '@/i18n'
import {
  formatKm,
  formatNumber,
  formatPricePerLiter,
  formatVND,
  inputToKm,
  kmToInput,
  litersToVolume,
  type RegionProfile,
  translateUnits,
  VOLUME_LABEL,
} from '@/region'
import {todayStr} from '@/region/day'
import {numberOf, textOf} from './input'
import {odometerDoubt} from './odometerDoubt'
import {
  type Amounts,
  amountsOf,
  isOtherMoney,
  refusalOf,
  regionSaid,
  tankDoubt,
} from './refuelAmounts'
import {TarquelApi} from './tarquelApi'
import {
  type AgentTool,
  type AgentToolContext,
  type Prepared,
  type ToolInput,
  type ToolOutcome,
  unavailable,
  withoutVehicle,
} from './types'

type NewRefuel = Omit<RefuelFields, 'vehicle_id'>

/** Km. */
const MOST_ODOMETER = 10_000_000

const invalid = (reason: string): Prepared => ({refused: {status: 'invalid_input', reason}})

/** Years before any vehicle are slips of the finger. */
const FIRST_DAY = '1980-01-01'

/** The day of a record, today where none was said; undefined for one that can't be. */
function dayOf(input: ToolInput): string | undefined {
  const today = todayStr()
  const day = textOf(input.ngay)?.slice(0, 10) ?? today
  const isDay = dayjs(day).format('YYYY-MM-DD') === day
  return isDay && day >= FIRST_DAY && day <= today ? day : undefined
}

/** Vehicle, day and note of a record, for the question whether to save it. */
function circumstances({ngay, ghi_chu}: ToolInput, {vehicleName}: AgentToolContext): string {
  const [day, note] = [textOf(ngay), textOf(ghi_chu)]
  return [
    vehicleName,
    day && day !== todayStr()
      ? translate('kivo.write.on_day', {day})
      : translate('kivo.write.today'),
    note && translate('kivo.write.note', {note}),
  ]
    .filter(Boolean)
    .join(', ')
}

/** With a third decimal where there is one: the sheet hides nothing of what is stored. */
function exactVolume(litres: number, region: RegionProfile): string {
  const volume = round(litersToVolume(litres, region.volume), 3)
  const decimals = volume === round(volume, 2) ? 2 : 3
  return `${formatNumber(volume, decimals, region, false)} ${VOLUME_LABEL[region.volume]}`
}

function refuelSummary(record: ToolInput, context: AgentToolContext): string {
  const {region} = context
  const [volume, total, price, odometer] = [
    record.so_lit,
    record.tong_tien,
    record.gia_lit,
    record.odometer,
  ].map(numberOf)
  const type = textOf(record.fuel_type)
  const amounts = [
    volume !== undefined && exactVolume(volume, region),
    total !== undefined && formatVND(total, region),
    price !== undefined &&
      translate('kivo.write.unit_price', {price: formatPricePerLiter(price, region)}),
    type && translate('kivo.write.fuel_type', {type: soldAs(type, translate)}),
  ].filter(Boolean)
  return translate('kivo.write.refuel', {
    refuel: [
      amounts.join(', '),
      translate(record.is_full_tank ? 'kivo.write.full_tank' : 'kivo.write.part_tank'),
      odometer !== undefined &&
        translate('kivo.write.at_odometer', {odometer: formatKm(odometer, region)}),
      textOf(record.cay_xang),
    ]
      .filter(Boolean)
      .join(' - '),
    day: circumstances(record, context),
  })
}

/** What the server made of the record, or why there is none. */
async function saved(
  request: Promise<object>,
  {vehicleName}: AgentToolContext,
): Promise<ToolOutcome> {
  try {
    return {status: 'ok', ...(await request), vehicle_name: vehicleName}
  } catch (error) {
    if (error instanceof BackToForm) return {status: 'cancelled', reason: 'user_declined'}
    // It ends the conversation too.
    if (statusOf(error) === 401) tellSignedOut()
    const reason = serverMessage(error)
    if (reason) return {status: 'rejected', reason}
    const isUnsent = isUnanswered(error) && !isAnswerLost(error)
    return unavailable(isUnsent ? 'not_sent' : 'save_failed')
  }
}

const ON_FIGURES_AND_FAILURE =
  'Các con số giữ nguyên như user nói - KHÔNG tự quy đổi, app tự quy đổi khi lưu. User có nói đơn vị hoặc loại tiền thì ghi vào trường riêng của nó; không nói thì bỏ trống, app hiểu theo xe. Kết quả save_failed nghĩa là KHÔNG biết đã lưu hay chưa: nói đúng như vậy; user muốn thì gọi lại y như cũ, app không ghi trùng. Kết quả not_sent nghĩa là chắc chắn CHƯA lưu.'

/** In the tools' input: what the user said with a figure, where that may differ from the vehicle's own. */
const DISTANCE_UNIT = {
  type: 'string',
  enum: ['km', 'mi'],
  description: 'Đơn vị của odometer, CHỈ khi user nói rõ km hay dặm (mile)',
}
const VOLUME_UNIT = {
  type: 'string',
  enum: ['L', 'gal'],
  description: 'Đơn vị của so_lit và gia_lit, CHỈ khi user nói rõ lít hay gallon',
}
const CURRENCY = {
  type: 'string',
  description:
    'Mã ISO của loại tiền, CHỈ khi user nói rõ, vd "VND", "USD", "JPY". Khác với tiền của xe thì app không ghi: hỏi lại user số tiền theo tiền của xe.',
}

const createOdometer: AgentTool = {
  name: 'odometer.create',
  description: `GHI (tạo/cập nhật) số công-tơ-mét (odometer) hiện tại của xe - dùng khi user nói kiểu "ghi công-tơ-mét 15234 km", "cập nhật odo 20000". Chỉ gọi khi user đã cho số ODO cụ thể - nếu chưa có số, hỏi lại user trước, KHÔNG tự đoán. ${ON_FIGURES_AND_FAILURE}`,
  authority: 'mutating',
  requiresConfirmation: true,
  inputSchema: {
    type: 'object',
    properties: {
      odometer: {type: 'integer', description: 'Số công-tơ-mét, ví dụ 15234'},
      distance_unit: DISTANCE_UNIT,
      ngay: {
        type: 'string',
        description:
          'Ngày ghi nhận, định dạng YYYY-MM-DD. Bỏ trống nếu user không nói ngày cụ thể (mặc định hôm nay).',
      },
      ghi_chu: {type: 'string', description: 'Ghi chú thêm, nếu user có nói'},
    },
    required: ['odometer'],
    additionalProperties: false,
  },
  async prepare(input, context) {
    const {vehicleId, region} = context
    if (!vehicleId) return {refused: withoutVehicle(context)}
    const said = numberOf(input.odometer)
    if (said === undefined || said < 0) return invalid('missing_odometer')
    const odometer = inputToKm(said, regionSaid(input, region))
    if (odometer > MOST_ODOMETER) return invalid('impossible_odometer')
    const ngay = dayOf(input)
    if (!ngay) return invalid('impossible_day')
    return {
      record: {odometer, ngay, ghi_chu: textOf(input.ghi_chu)},
      doubt: await odometerDoubt(vehicleId, {odometer, ngay}, region),
    }
  },
  confirmationSummary: (record, context) =>
    translateUnits(translate, context.region)('kivo.write.odometer', {
      // In Vietnamese, 15.234 would read as thousands.
      odometer: kmToInput(numberOf(record.odometer), context.region),
      day: circumstances(record, context),
    }),
  execute: async (record, context) =>
    context.vehicleId
      ? saved(
          TarquelApi.createOdometerReading(context.vehicleId, record as OdometerFields),
          context,
        )
      : withoutVehicle(context),
}

const createRefuel: AgentTool = {
  name: 'fuel.create',
  description: `GHI 1 lần đổ xăng mới cho xe - dùng khi user nói kiểu "ghi đổ xăng 5 lít hết 150 nghìn", "vừa đổ đầy bình 200 nghìn, giá 20 nghìn 1 lít". Backend yêu cầu ÍT NHẤT 2 TRONG 3 số: số lít (so_lit), đơn giá (gia_lit), tổng tiền (tong_tien). Nếu user chỉ cho 1 số, vd chỉ có tổng tiền như "đổ 1 triệu tiền xăng", TUYỆT ĐỐI KHÔNG tự bịa đơn giá: gọi fuel.getCurrentPrices trước để lấy giá thật theo loại xăng, hỏi user đổ loại nào (hoặc lấy loại đầu tiên nếu user không quan tâm), rồi gọi fuel.create với tong_tien và gia_lit (giá lấy từ fuel.getCurrentPrices, không phải đoán) kèm fuel_type_id / fuel_type tương ứng. KHÔNG cần tự tính số lít, backend tự suy ra. Không áp dụng cho xe điện: tiền sạc do user tự ghi như một lần bảo dưỡng, hạng mục "Sạc điện". ${ON_FIGURES_AND_FAILURE}`,
  authority: 'mutating',
  requiresConfirmation: true,
  inputSchema: {
    type: 'object',
    properties: {
      so_lit: {
        type: 'number',
        description: 'Số lít (hoặc gallon) đã đổ, nếu user có nói',
      },
      volume_unit: VOLUME_UNIT,
      tong_tien: {type: 'number', description: 'Tổng số tiền đã trả, nếu user có nói'},
      currency: CURRENCY,
      gia_lit: {
        type: 'number',
        description:
          'Đơn giá mỗi lít (hoặc gallon) - nếu user không nói rõ, lấy từ kết quả fuel.getCurrentPrices theo loại xăng đã chọn, KHÔNG tự bịa số',
      },
      fuel_type_id: {
        type: 'integer',
        description:
          'id loại xăng (lấy từ kết quả fuel.getCurrentPrices) nếu đã xác định được loại xăng dùng để tra gia_lit',
      },
      fuel_type: {
        type: 'string',
        description: 'Tên loại xăng (vd "RON95-III"), lấy từ kết quả fuel.getCurrentPrices',
      },
      odometer: {
        type: 'integer',
        description: 'Số công-tơ-mét tại thời điểm đổ xăng, nếu user có nói',
      },
      distance_unit: DISTANCE_UNIT,
      ngay: {
        type: 'string',
        description:
          'Ngày đổ xăng, định dạng YYYY-MM-DD. Bỏ trống nếu user không nói (mặc định hôm nay).',
      },
      is_full_tank: {
        type: 'boolean',
        description: 'true nếu user nói đổ đầy bình, false nếu đổ lửng/1 phần',
      },
      cay_xang: {type: 'string', description: 'Tên/địa điểm cây xăng, nếu user có nói'},
      ghi_chu: {type: 'string', description: 'Ghi chú thêm, nếu user có nói'},
    },
    required: [],
    additionalProperties: false,
  },
  async prepare(input, context) {
    const {vehicleId, isElectric, region} = context
    if (!vehicleId) return {refused: withoutVehicle(context)}
    if (isElectric) return {refused: unavailable('electric_vehicle')}
    if (isOtherMoney(textOf(input.currency), region)) {
      const {currency} = region
      return {refused: {status: 'invalid_input', reason: 'other_currency', currency}}
    }
    const [types, refuels] = await Promise.all([
      TarquelApi.getFuelTypes(vehicleId).catch(() => []),
      TarquelApi.getRefuels(vehicleId).catch(() => undefined),
    ])
    const asSaid = regionSaid(input, region)
    const said = amountsOf(input, asSaid)
    // Not every country has a price list.
    const prices = [
      ...types.map(({gia_hien_tai: price}) => price),
      ...listIn<Refuel>(refuels).map(({gia_lit: price}) => price),
    ].flatMap(price => price || [])
    const refusal = refusalOf(said, prices, region)
    if (refusal) return invalid(refusal)
    const reading = numberOf(input.odometer)
    const odometer = reading === undefined ? undefined : inputToKm(reading, asSaid)
    if (odometer !== undefined && (odometer < 0 || odometer > MOST_ODOMETER))
      return invalid('impossible_odometer')
    const ngay = dayOf(input)
    if (!ngay) return invalid('impossible_day')
    const type = fuelTypeOf(input, types)
    const sold = types.find(({id}) => id === type.fuel_type_id)
    const amounts = await pricedOn(ngay, said, sold)
    const record = {
      ngay,
      odometer,
      is_odometer_filled_in: false,
      ...amounts,
      ...type,
      cay_xang: textOf(input.cay_xang),
      // What a vehicle uses is counted between full tanks, so nobody is taken to have filled up.
      is_full_tank: String(input.is_full_tank) === 'true',
      ghi_chu: textOf(input.ghi_chu),
    }
    const doubts = [
      tankDoubt(amounts, context),
      fuelDoubt(vehicleId, sold),
      odometer !== undefined && (await odometerDoubt(vehicleId, {odometer, ngay}, region)),
    ]
    return {record, doubt: doubts.filter(Boolean).join('\n') || undefined}
  },
  confirmationSummary: refuelSummary,
  execute: async (record, context) =>
    context.vehicleId
      ? saved(TarquelApi.createRefuel(context.vehicleId, record as NewRefuel), context)
      : withoutVehicle(context),
}

const compact = (name: string): string => folded(name).replace(/[^\p{L}\p{N}]/gu, '')

/**
 * The type that was named, as it is sold. Its number alone would be stored without being read, and one that
 * contradicts the name isn't meant.
 */
function fuelTypeOf(input: ToolInput, sold: readonly FuelType[]) {
  const [id, name = ''] = [numberOf(input.fuel_type_id), textOf(input.fuel_type)]
  const type =
    sold.find(one => one.id === id && compact(one.ten).includes(compact(name))) ??
    sold.find(({ten}) => compact(ten) === compact(name))
  return type ? {fuel_type_id: type.id, fuel_type: type.ten} : {fuel_type: name || undefined}
}

/** A past refuel that was worked out with today's list price has that of its own day, if it can be had. */
async function pricedOn(day: string, amounts: Amounts, type?: FuelType): Promise<Amounts> {
  const {so_lit, gia_lit, tong_tien} = amounts
  const isListed = gia_lit !== undefined && gia_lit === type?.gia_hien_tai
  if (!type || !isListed || (so_lit && tong_tien) || day === todayStr()) return amounts
  const price = await TarquelApi.getFuelPrice(type.id, day).catch(() => undefined)
  return price ? {...amounts, gia_lit: price} : amounts
}

/** Petrol for a diesel is a slip: of the tongue, of the model, or at the pump. */
function fuelDoubt(vehicleId: number, type: FuelType | undefined): string | undefined {
  const vehicle = loadedVehicles().find(({id}) => id === vehicleId)
  const own = vehicle?.fuel_type ? fuelTypeMeta(vehicle).key : undefined
  if (!type?.nhom || (own !== 'xang' && own !== 'dau') || own === type.nhom) return undefined
  const fuel = translate(own === 'dau' ? 'vehicles.fuel_diesel' : 'vehicles.fuel_petrol')
  return translate('kivo.write.other_fuel', {fuel})
}

/** The only tools that change the user's records. */
export const buildWriteTools = (): AgentTool[] => [createOdometer, createRefuel]
