import {type Lang, useI18nStore} from '@/i18n'
import {DEFAULT_REGION} from '@/region'
import {usRegion} from '../../test/regions'
import {buildLocalReply} from './localReply'

beforeEach(() => jest.useFakeTimers({now: new Date(2026, 3, 10)}))
afterEach(() => {
  jest.useRealTimers()
  useI18nStore.getState().setLang('vi')
})

const reply = (tool: string, fields: object, asked = '', region = DEFAULT_REGION) =>
  buildLocalReply(tool, {status: 'ok', ...fields}, asked, {region})

const march = {tong_tien: 500000, tong_lit: 24.5, so_lan: 2}
const due = (status: string, hang_muc: string) => ({reminder: {hang_muc}, eval: {status}})

test.each([
  ['vehicle.getSpeed', {speed_kmh: 42, age_seconds: 3}, 'Xe bạn đang chạy 42 km/h.'],
  [
    'vehicle.getSpeed',
    {speed_kmh: 42, age_seconds: 12},
    'Xe bạn đang chạy 42 km/h(12 giây trước).',
  ],
  ['vehicle.getSpeed', {speed_kmh: 0, age_seconds: 150}, 'Xe bạn đang chạy 0 km/h(3 phút trước).'],
  ['vehicle.getSpeed', {speed_kmh: null}, expect.stringContaining('chưa lấy được')],
  [
    'vehicle.getLiveData',
    {rpm: 812.25, coolant_temp_c: 88, speed_kmh: null},
    'Thông số xe hiện tại: vòng tua 812.25 RPM, nước làm mát 88°C.',
  ],
  [
    'fuel.predictNextRefuel',
    {days_left: -3, next_odo: 25_400},
    'Dự đoán lần đổ xăng tiếp theo: đã quá ngày dự kiến khoảng 3 ngày, mốc ODO khoảng 25400 km.',
  ],
  ['vehicle.getBatteryVoltage', {battery_voltage: 14.1}, 'Điện áp ắc-quy: 14,1V.'],
  ['vehicle.getBatteryVoltage', {battery_voltage: 14.1, battery_charge_pct: 78}, 'Pin xe còn 78%.'],
  ['vehicle.getHealthScore', {score: {total: 84}}, 'Điểm sức khoẻ xe hiện tại: 84/100.'],
  ['vehicle.getHealthScore', {score: {total: 49}}, expect.stringContaining('đừng lo')],
  [
    'vehicle.getHealthScore',
    {
      score: {total: 63},
      organs: [
        {key: 'air', label: 'Lọc gió', status: 'warn', verdict: 'Đến hạn'},
        {key: 'engine', label: 'Mã lỗi', status: 'warn', verdict: 'Theo dõi', detail: 'P0301'},
      ],
    },
    'Điểm sức khoẻ xe hiện tại: 63/100. Đáng chú ý nhất: Mã lỗi (P0301).',
  ],
  [
    'vehicle.getHealthScore',
    {
      score: {total: 85},
      organs: [
        {key: 'engine', label: 'Mã lỗi', status: 'ok', verdict: 'Bình thường'},
        {key: 'cooling', label: 'Làm mát', status: 'urgent', verdict: 'Quá nhiệt', action: 'Đợi'},
      ],
    },
    'Điểm sức khoẻ xe hiện tại: 85/100. Làm mát: Quá nhiệt. Đợi.',
  ],
  ['vehicle.getRecentIssues', {mood: 'urgent', danger: 'Dừng xe.'}, 'Dừng xe.'],
  [
    'vehicle.getRecentIssues',
    {mood: 'unknown', week_comparison: {drivingScoreDelta: -3}},
    'Xe bạn chưa đủ dữ liệu để đánh giá. Điểm lái xe tuần này thấp hơn tuần trước 3 điểm.',
  ],
  [
    'maintenance.getUpcoming',
    {reminders: {data: [due('ok', 'Lốp'), due('toi_han', 'Dầu máy'), due('qua_han', 'Bảo hiểm')]}},
    'Đã đến hạn: Dầu máy, Bảo hiểm.',
  ],
  [
    'maintenance.getUpcoming',
    {reminders: {data: [due('toi_han', 'Dầu máy'), due('sap_toi', 'Lốp')]}},
    'Đã đến hạn: Dầu máy. Có 1 mục sắp đến hạn: Lốp.',
  ],
  [
    'maintenance.expenseSummary',
    {service: 90000, types: [{loai: 'rua_xe', cost: 90000}]},
    expect.stringContaining('chưa có chi phí'),
  ],
  [
    'maintenance.expenseSummary',
    {
      service: 350000,
      types: ['bao_hiem', 'sua_chua', 'lop'].map((loai, at) => ({loai, cost: (at + 1) * 10000})),
    },
    expect.stringContaining('đã chi 50.000đ cho bảo dưỡng/sửa chữa'),
  ],
  [
    'expense.summary',
    {this_month: {...march, tong_lit: 72.124}},
    'Tháng này bạn đã chi 500.000đ tiền nhiên liệu (72,12L, 2 lần đổ).',
  ],
  [
    'expense.summary',
    {this_month: {...march, tong_lit: 0}, is_electric: true},
    'Tháng này bạn đã chi 500.000đ tiền sạc (2 lần sạc).',
  ],
  [
    'fuel.findNearbyStations',
    {stations: [{name: 'A'}, {}, {ten: 'C'}, {name: 'D'}]},
    'Tìm thấy 4 cây xăng gần bạn, gần nhất: A, Cây xăng, C.',
  ],
])('%s says %j', (tool, fields, text) => {
  expect(reply(tool, fields)).toEqual(text)
})

test.each([
  ['Bảo hiểm xe khi nào hết hạn?', 'Hạn: Bảo hiểm ngày 26/01/2027.'],
  ['Đăng kiểm xe còn hạn không?', 'Mình không thấy lời nhắc nào về giấy tờ này.'],
])('tells of the paper that is asked about: %s', (asked, text) => {
  const reminder = {hang_muc: 'Bảo hiểm', loai: 'bao_hiem'}
  const reminders = [
    {reminder, eval: {status: 'ok', predicted_due_date: '2027-01-26'}},
    due('qua_han', 'Dầu'),
  ]
  expect(reply('maintenance.getUpcoming', {reminders}, asked)).toBe(text)
})

test.each([
  ['chi phí xăng', /^Tháng này chưa có/],
  ['tiền xăng tháng 3', /^Tháng trước bạn đã chi 500.000đ/],
  ['tiền xăng tháng 12', /chưa hỗ trợ/],
  ['tháng trước và tháng này', /^Tháng này .* Tháng trước /],
])('"%s" names its month', (asked, text) => {
  expect(reply('expense.summary', {this_month: null, last_month: march}, asked)).toMatch(text)
})

test.each<[Lang, string]>([
  ['vi', 'P0301: Máy bỏ lửa. Mức độ cảnh báo, lái cẩn thận. Thay bugi.'],
  ['en', 'P0301: Misfire. Severity: warning; drive with care.'],
])('explains a code in %s', async (lang, text) => {
  await useI18nStore.getState().setLang(lang)
  const texts = {title_vi: 'Máy bỏ lửa', title_en: 'Misfire', action_vi: 'Thay bugi.'}
  const info = {code: 'P0301', known: true, severity: 'warn', can_drive: 'caution', ...texts}
  expect(reply('knowledge.explainDTC', info)).toBe(text)
})

it('speaks of a vehicle elsewhere in its own units and money', async () => {
  await useI18nStore.getState().setLang('en')
  const said = [
    reply('vehicle.getCurrentODO', {readings: {data: [{odometer: 1609}]}}, '', usRegion),
    reply('vehicle.getCoolant', {coolant_temp_c: 90}, '', usRegion),
    reply('vehicle.getLifetimeCost', {total: 45.5, fuel: 45.5, per_km: 1}, '', usRegion),
  ]
  expect(said).toEqual([
    'Latest odometer reading: 1000 mi.',
    'Coolant temperature: 194°F.',
    'Your vehicle has cost $45.50 in total so far (fuel or charging: $45.50, other costs: $0.00), averaging $1.61/mi without the first refuel or charge and those after the last odometer reading.',
  ])
})
