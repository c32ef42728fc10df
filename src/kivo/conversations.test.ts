import {queryClient} from '@/api/cache/queryClient'
import {type Lang, useI18nStore} from '@/i18n'
import {connectTo} from '../../test/localBackend'
import {openDemo, openServer} from '../../test/wholeApp'
import {KivoAgent} from './kivo'
import {VehicleContext} from './tools/vehicleContext'

jest.mock('cookie', () => ({}))

type Turn = readonly [said: string, told: RegExp]

/** What is said one after the other, where the sheet of each order is approved or not. */
const CONVERSATIONS: readonly [Lang, isApproved: boolean, ...Turn[]][] = [
  // What was ordered is something to speak of, whatever came of it.
  [
    'vi',
    true,
    ['mới đổ 300k xăng cho City, odo 49180', /^Đã lưu/],
    ['lưu chưa đó', /Honda City - Đã lưu.*300\.000đ.*49\.180 km/],
    ['được mấy lít vậy', /Số lít: 1\d,\d+ L/],
    ['à khoan, là 350k chứ ko phải 300', /không sửa.*được gì đã lưu/],
    ['thôi bỏ đi', /Lần ghi đã lưu vẫn giữ nguyên/],
    ['rửa xe 60k sáng nay', /chỉ ghi được lần đổ xăng/],
    ['thôi khỏi, bỏ đi', /không ghi gì cả/],
    ['rửa xe nãy có ghi vô chưa', /^Chưa được lưu/],
  ],
  [
    'en',
    true,
    ['filled up the city today, 700k, full tank', /^Saved/],
    ['did that get saved?', /It's saved.*700\.000đ.*Full tank/],
    ['how many litres was it', /Volume: 3\d,\d+ L/],
    ['what did I spend on petrol in 2024?', /2024 - (?!.*saved)/],
  ],
  [
    'ja',
    false,
    ['昨日シティに20万ドン給油した', /何も記録していません/],
    ['ちゃんと記録された？', /保存していません/],
    ['満タンじゃなかったよね？', /保存していません/],
  ],
  // What was saved for the wrong vehicle stands there until it is deleted.
  [
    'vi',
    true,
    ['vừa đổ 300 nghìn cho City', /^Đã lưu/],
    ['sai rồi, 250k', /không sửa.*được gì đã lưu/],
    ['à nhầm, con Rebel', /^Honda City - Lần ghi đó đã lưu cho xe này/],
    ['nhầm xe rồi', /^Honda City - Lần ghi đó đã lưu cho xe này/],
    ['không phải ô tô, là xe máy', /^Honda City - Lần ghi đó đã lưu cho xe này/],
  ],
  // The sheet of the other vehicle is made next.
  [
    'vi',
    false,
    ['đổ 300k', /không ghi gì cả/],
    ['không phải ô tô, là xe máy', /Bạn đổ bao nhiêu lít/],
  ],
  [
    'ja',
    true,
    ['30万ドン給油した', /^保存しました/],
    ['車じゃなくてバイク', /^Honda City - その記録はこの車両に保存/],
  ],
  [
    'en',
    true,
    ['filled up the City for 320k', /^Saved/],
    ['wrong car', /^Honda City - That entry is saved for this vehicle/],
    ['no, the Rebel', /^Honda City - That entry is saved for this vehicle/],
    ['oh, and when is the Rebel due for an oil change?', /^Honda Rebel - Due/],
  ],
  // A question that leaves out the vehicle is asked of the one that was spoken of.
  [
    'ja',
    true,
    ['VF 6に去年いくら使った？', /^VinFast VF 6 - 2\d+年/],
    ['そのうち修理代は？', /^VinFast VF 6 - .*修理/],
    ['レブルのオイル交換はいつやった？', /^Honda Rebel - 前回/],
    ['次はいつ頃？', /^Honda Rebel - 期限/],
  ],
  [
    'vi',
    true,
    ['còn bao lâu phải thay nhớt con Rebel', /^Honda Rebel - Hạn/],
    ['lần trước thay hết bao nhiêu', /^Honda Rebel - Lần gần nhất/],
  ],
  [
    'en',
    true,
    ['how many times did I charge the vinfast last month', /^VinFast VF 6/],
    ['was that more than the month before', /^VinFast VF 6 - .*: (?:more|less|as much) /],
    ['when was my last service and what did they do', /Last time - /],
    ['how much did that set me back', /Last time - /],
  ],
  [
    'ja',
    true,
    ['レブルの先月のガソリン代は？', /^Honda Rebel/],
    ['前の月より増えた？', /^Honda Rebel - .*(?:多い|少ない|同じ)。$/],
  ],
  [
    'vi',
    true,
    ['tháng 12 con vf6 sạc hết bao nhiêu', /^VinFast VF 6/],
    ['còn tháng 11', /^VinFast VF 6/],
    ['tháng nào nhiều hơn', /^VinFast VF 6 - .* (?:nhiều hơn|ít hơn|bằng) /],
  ],
  [
    'en',
    true,
    ['how much did the rebel cost last year', /^Honda Rebel/],
    ['and the vf 6?', /^VinFast VF 6/],
    ['and both together', /VinFast VF 6: .* Honda Rebel: /],
    ['which one was cheaper', /VinFast VF 6: .* Honda Rebel: /],
  ],
  // All vehicles are told apart, each in its own money.
  [
    'vi',
    true,
    [
      'cả 3 xe tháng trước tốn bao nhiêu tiền xăng',
      / - Honda City: .*đ.* VinFast VF 6: .*đ.* Honda Rebel: .*\$/,
    ],
    ['năm ngoái chiếc nào chạy nhiều nhất', /Năm 2\d+ - Honda City: .* km.* Honda Rebel: .* mi/],
  ],
  // What was just told is judged, not the car.
  [
    'en',
    true,
    ['how much fuel does the City use per 100 km', /Fuel economy lately/],
    ['is that normal?', /Fuel economy lately/],
    ["what's petrol going for today", /Current prices/],
    ['so 500k gets me how much', /22,2 L/],
    ['and how far does that take me', /22,2 L \(~\d+ km\)/],
    ['what did I spend last month', /Total/],
    ['is that a lot?', /A month on average/],
  ],
  [
    'en',
    true,
    ['how many km to the litre am I getting', /km\/L/],
    ['is that normal for a City?', /official figure/],
    ['filled up for 300k', /^Saved/],
    ['when did I last change the tyres', /Tire replacement/],
    ['where did I get that done', /Tire replacement/],
    ['can I get that back', /don't know that one/],
  ],
  [
    'ja',
    true,
    ['2月10日にタイヤ交換って教えて', /それはできません。.*リマインダーはアプリで/],
    ['あ、やっぱ20日で', /それはできません/],
  ],
  [
    'vi',
    true,
    ['tháng trước đổ xăng hết nhiêu', /Tiền nhiên liệu/],
    ['tính cả tiền sửa xe luôn thì sao', /Tổng cộng: .*Tiền nhiên liệu: /],
    ['tháng trước nữa đổ xăng hết nhiêu', /Tiền nhiên liệu/],
    ['tính hết mọi thứ', /Tổng cộng: .*Tiền nhiên liệu: /],
  ],
  [
    'en',
    true,
    ['how much did i spend on gas last month', /Last month - Fuel/],
    ['and the month before?', /\d - Fuel/],
    ['and in total on everything?', /^Honda City - \d+\/\d+ - Total: .*Other costs: [^/]*$/],
    ["never mind, i didn't buy any gas today", /haven't saved anything/],
    ['filled up for 300k', /^Saved/],
    ['scratch that, i didnt get any gas today', /What was saved stays/],
  ],
  [
    'ja',
    true,
    ['先月のガソリン代は？', /燃料費/],
    ['全部込みだと？', /合計: .*燃料費: /],
    ['やっぱり、今日はガソリン入れてない', /何も記録していません/],
  ],
]

it('keeps to what was just spoken of', async () => {
  await openDemo(new Date())
  const lost = []
  for (const [lang, isApproved, ...turns] of CONVERSATIONS) {
    await useI18nStore.getState().setLang(lang)
    const kivo = new KivoAgent(
      new VehicleContext(),
      () => 1,
      async () => isApproved,
    )
    for (const [said, told] of turns) {
      const {text} = await kivo.sendMessage(said)
      if (!told.test(text)) lost.push({said, text, told: String(told)})
    }
  }
  expect(lost).toEqual([])
})

it('fills a vehicle up with what it runs on, whatever heads the list of prices', async () => {
  const server = await openServer(new Date())
  connectTo(server, server.owner)
  queryClient.clear()
  await server.owner.addVehicle({ten: 'Ranger', fuel_type: 'Dầu'})
  const vehicle_id = await server.owner.addVehicle({ten: 'Vision'})
  const E5 = {fuel_type_id: 3, fuel_type: 'Xăng E5 RON 92'}
  await server.owner.post('/refuels', {vehicle_id, tong_tien: 70_000, so_lit: 3, ...E5})
  await useI18nStore.getState().setLang('vi')
  const sheets: string[] = []
  const kivo = new KivoAgent(
    new VehicleContext(),
    () => server.id,
    async (_, sheet) => {
      sheets.push(sheet)
      return false
    },
  )
  await kivo.sendMessage('vừa đổ xăng con Ranger 800k')
  await kivo.sendMessage('vừa đổ 60k cho Vision')
  expect(sheets).toEqual([
    expect.stringContaining('Dầu DO 0,05S'),
    expect.stringContaining('Xăng E5 RON 92'),
  ])
  await server.close()
})
