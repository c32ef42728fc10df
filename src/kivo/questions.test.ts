import dayjs from 'dayjs'
import {type Lang, useI18nStore} from '@/i18n'
import {location} from '@/platform/location'
import {simulatedPhone} from '@/platform/simulated/phone'
import {formatVND} from '@/region'
import {PermissionManager} from '@/services/permissions'
import {openDemo} from '../../test/wholeApp'
import {KivoAgent} from './kivo'
import {VehicleContext} from './tools/vehicleContext'

jest.mock('cookie', () => ({}))

const NOW = new Date('2026-03-15T05:00:00Z')

type Period = {from: string; to: string}

/** What the records say, asked directly. */
async function factsOf({get}: Awaited<ReturnType<typeof openDemo>>['owner'], id: number) {
  const read = async (path: string) => (await get(path)).body.data
  const {this_month, last_month, prediction, consumption} = await read(`/dashboard?vehicle=${id}`)
  const {periods} = await read(`/vehicles/${id}/cost-summary`)
  const lifetime = await read(`/vehicles/${id}/cost-summary?scope=lifetime`)
  const yesterday = await read(`/vehicles/${id}/day-summary?at=2026-03-14`)
  const reminders = await read(`/vehicles/${id}/reminders`)
  const oil = reminders.find(({reminder}: {reminder: {category: string}}) => {
    return reminder.category === 'oil'
  })
  const overdue = reminders.find((row: {eval: {status: string}}) => row.eval.status === 'qua_han')
  const {latitude, longitude} = (await location.current()).coords
  const [lastRefuel] = await read(`/refuels?vehicle=${id}`)
  const {body: around} = await get(`/refuels/nearby-stations?lat=${latitude}&lon=${longitude}`)
  return {
    fuelThisMonth: this_month.tong_tien,
    refuelsThisMonth: this_month.so_lan,
    fuelLastMonth: last_month.tong_tien,
    lifetimeCost: lifetime.total,
    costPerKm: Math.round(lifetime.per_km),
    maintenanceLastYear: periods
      .find(({from, to}: Period) => from === '2025-01-01' && to === '2025-12-31')
      .types.find(({loai}: {loai: string}) => loai === 'bao_duong').cost,
    consumption,
    kmPerLitre: Math.round(1000 / consumption) / 10,
    nextRefuelOdometer: prediction.next_odo,
    kmYesterday: yesterday.total_km,
    odometer: (await read(`/odometer?vehicle=${id}`))[0].odometer,
    health: (await read(`/vehicles/${id}/health`)).score.total,
    petrolPrice: (await read('/fuel-types'))[0].gia_hien_tai,
    oilChange: dayjs(oil.eval.predicted_due_date),
    overdue: overdue.reminder.hang_muc_label,
    lastRefuel: dayjs(lastRefuel.ngay),
    lastRefuelCost: lastRefuel.tong_tien,
    fuelLastYear: (await read(`/vehicles/${id}/report?nam=2025`)).total_refuel_cost,
    stations: around.stations.length,
    catalyst: 'P0420',
  }
}

type Fact = keyof Awaited<ReturnType<typeof factsOf>>

/**
 * Each question with the fact that its answer must hold; null where nobody can know, and Kivo says
 * so.
 */
const QUESTIONS: readonly [Lang, string, Fact | null][] = [
  ['vi', 'Tháng này tốn bao nhiêu tiền xăng?', 'fuelThisMonth'],
  ['vi', 'Tháng này tôi tốn bao nhiêu tiền?', 'fuelThisMonth'],
  ['vi', 'Tháng trước tôi đổ xăng hết bao nhiêu tiền?', 'fuelLastMonth'],
  ['vi', 'Xe mình tháng này đổ xăng mấy lần?', 'refuelsThisMonth'],
  ['vi', 'Xe tôi đi được bao nhiêu km rồi?', 'odometer'],
  ['vi', 'Số công-tơ-mét hiện tại?', 'odometer'],
  ['vi', 'Từ lúc mua xe đến giờ tốn bao nhiêu tiền?', 'lifetimeCost'],
  ['vi', 'Trung bình mỗi cây số tốn bao nhiêu tiền?', 'costPerKm'],
  ['vi', 'Tiền bảo dưỡng năm ngoái bao nhiêu?', 'maintenanceLastYear'],
  ['vi', 'Bao giờ phải đổ xăng tiếp?', 'nextRefuelOdometer'],
  ['vi', 'Hôm qua tôi đi mấy chuyến, bao nhiêu km?', 'kmYesterday'],
  ['vi', 'Hôm qua xe tôi chạy bao nhiêu km?', 'kmYesterday'],
  ['vi', 'Sức khoẻ xe thế nào?', 'health'],
  ['vi', 'Xăng 95 giá nhiêu?', 'petrolPrice'],
  ['vi', 'Có gì sắp đến hạn không?', 'overdue'],
  ['vi', 'Xe tôi sắp phải làm gì?', 'overdue'],
  ['vi', 'Khi nào tới hạn thay nhớt?', 'oilChange'],
  ['vi', 'Tìm cây xăng gần đây', 'stations'],
  ['vi', 'P0420 là lỗi gì?', 'catalyst'],
  ['vi', 'Lần cuối đổ xăng khi nào?', 'lastRefuel'],
  ['vi', 'Lần đổ xăng gần đây nhất hết bao nhiêu?', 'lastRefuelCost'],
  ['vi', 'Năm 2025 tốn bao nhiêu tiền xăng?', 'fuelLastYear'],
  ['vi', 'Tuần này tốn bao nhiêu tiền xăng?', 'lastRefuelCost'],
  ['vi', 'Tổng cộng tháng này hết bao nhiêu tiền?', 'fuelThisMonth'],
  ['vi', 'Xe chạy được bao nhiêu km 1 lít?', 'kmPerLitre'],
  ['vi', 'Tốc độ hiện tại?', null],
  ['vi', 'Xe đang chạy bao nhiêu km một giờ?', null],
  ['vi', 'Áp suất lốp bao nhiêu?', null],
  ['vi', 'Ngày hôm qua chạy bao nhiêu km?', 'kmYesterday'],
  ['vi', 't trước đổ xăng hết nhiu zậy mn', 'fuelLastMonth'],
  ['vi', 'khi mô phải thay nhớt rứa', 'oilChange'],
  ['vi', 'giá gas bình 12kg', null],
  ['en', 'How much did I spend on gas this month?', 'fuelThisMonth'],
  ['en', 'How much did I spend on gas last month?', 'fuelLastMonth'],
  ['en', 'How many km does my car have?', 'odometer'],
  ['en', 'What does my odometer say?', 'odometer'],
  ['en', 'How much has this car cost me so far?', 'lifetimeCost'],
  ['en', 'How much do I pay per km?', 'costPerKm'],
  ['en', 'When do I need to fill up next?', 'nextRefuelOdometer'],
  ['en', 'How far did I drive yesterday?', 'kmYesterday'],
  ['en', 'When is my next oil change?', 'oilChange'],
  ['en', "What's the health of my car?", 'health'],
  ['en', 'How much is a litre of 95?', 'petrolPrice'],
  ['en', 'When did I last refuel?', 'lastRefuel'],
  ['en', 'Any trouble codes?', 'catalyst'],
  ['en', 'How far is it to Dalat?', null],
  ['en', 'Will it rain tomorrow?', null],
  ['ja', '今月のガソリン代はいくら？', 'fuelThisMonth'],
  ['ja', '先月のガソリン代は？', 'fuelLastMonth'],
  ['ja', '走行距離は？', 'odometer'],
  ['ja', 'これまでに全部でいくらかかった？', 'lifetimeCost'],
  ['ja', '去年のメンテナンス代はいくら？', 'maintenanceLastYear'],
  ['ja', '次の給油はいつ？', 'nextRefuelOdometer'],
  ['ja', '昨日どのくらい走った？', 'kmYesterday'],
  ['ja', '昨日は何km走った？', 'kmYesterday'],
  ['ja', '1kmあたりいくら？', 'costPerKm'],
  ['ja', '車の健康状態を教えて', 'health'],
  ['ja', '愛車の調子はどう？', 'health'],
  ['ja', '去年のガソリン代は？', 'fuelLastYear'],
  ['ja', '前回の給油はいつ？', 'lastRefuel'],
  ['ja', 'タイヤの空気圧は？', null],
  ['ja', '駐車違反の罰金はいくら？', null],
]

const DAYS = {vi: 'DD/MM/YYYY', en: 'D MMM YYYY', ja: 'YYYY年M月D日'}
const written = (fact: unknown, lang: Lang): string =>
  dayjs.isDayjs(fact) ? fact.locale('en').format(DAYS[lang]) : String(fact)

/** Digits as records hold them, whatever the language puts between them. */
const plain = (answer: string) =>
  answer.replace(/(\d)[.,](?=\d{3}(?!\d))/g, '$1').replace(/(\d),(?=\d)/g, '$1.')

it('gives the right figure, or says that it has none', async () => {
  // Only the clock stands still.
  jest.useFakeTimers({
    now: NOW,
    doNotFake: [
      'setTimeout',
      'setInterval',
      'setImmediate',
      'nextTick',
      'queueMicrotask',
      'clearTimeout',
      'clearInterval',
      'clearImmediate',
      'performance',
      'hrtime',
    ],
  })
  const {owner} = await openDemo(NOW)
  // Stands still, since the nearest stations would change on a drive.
  simulatedPhone.location.settings.setState({place: {latitude: 10.77, longitude: 106.69}})
  await PermissionManager.requestLocationForeground()
  const facts = await factsOf(owner, 1)
  const kivo = new KivoAgent(new VehicleContext(), () => 1)
  const wrong = []
  for (const [lang, question, fact] of QUESTIONS) {
    await useI18nStore.getState().setLang(lang)
    const {text} = await kivo.sendMessage(question)
    const isRight = fact
      ? plain(text).includes(written(facts[fact], lang))
      : !/\d/.test(text.replaceAll('OBD2', '')) &&
        text !== useI18nStore.getState().t('kivo.local.server_error')
    if (!isRight) wrong.push({question, text, expected: fact && facts[fact]})
  }
  expect(wrong).toEqual([])
  await useI18nStore.getState().setLang('en')
  const {text} = await kivo.sendMessage('How much did I spend on gas this month?')
  expect(text).toContain(formatVND(facts.fuelThisMonth))
  expect(Object.values(facts).every(Boolean)).toBe(true)
})
