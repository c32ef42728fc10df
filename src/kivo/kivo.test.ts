import {queryClient} from '@/api/cache/queryClient'
import type {ChatAnswer} from '@/api/kivo'
import {useI18nStore} from '@/i18n'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {todayStr} from '@/region/day'
import {aTalkingCar, callsFor, says} from '../../test/kivo'
import {usMarket} from '../../test/regions'
import {answering, failed, late, ok} from '../../test/server'
import {KivoAgent} from './kivo'

const server = answering(() => ({
  'get /fuel-types': ok({data: [{id: 1, ten: 'RON95', kich_hoat: true, gia_hien_tai: 21000}]}),
  'post /vehicles/7/odometer': ok({data: {id: 1, odometer: 15234}}),
  'get /additions': ok({data: null}),
}))
afterEach(() => useI18nStore.getState().setLang('vi'))

/** Kivo, whose model gives these answers, one after another, the last one again and again. */
function aKivo(
  answers: ChatAnswer[],
  {confirm = async () => true, speedKmh = 0, vehicleId = 7 as number | null} = {},
) {
  const {car, vehicleIO} = aTalkingCar(speedKmh)
  const asked = jest.fn(confirm)
  const chat = jest.fn(async () => ({data: answers.shift() as ChatAnswer}))
  const kivo = new KivoAgent(vehicleIO, () => vehicleId, asked, chat)
  const results = () =>
    kivo
      .getMessages()
      .flatMap(({content}) => (typeof content === 'string' ? [] : content))
      .flatMap(block => (block.type === 'tool_result' ? [JSON.parse(block.content)] : []))
  return {kivo, car, vehicleIO, chat, asked, results}
}

const writeOdometer = callsFor(['odometer.create', {odometer: 15234}])
const writeBoth = callsFor(
  ['odometer.create', {odometer: 15234}],
  ['fuel.create', {so_lit: 5, tong_tien: 150000}],
)

it('runs the tools that the model asks for, in order, and reports them', async () => {
  const calls = callsFor(['fuel.getCurrentPrices'], ['vehicle.getRPM'], ['no.such'])
  const {kivo, results} = aKivo([calls, says('RON95: 21.000đ, 900 rpm')])
  const stages: unknown[] = []
  kivo.onProgress(stage => stages.push(stage))
  const reply = await kivo.sendMessage('giá và vòng tua?')
  expect(reply).toEqual({text: 'RON95: 21.000đ, 900 rpm', requestId: 'r1', source: 'llm'})
  expect(stages).toEqual([
    {phase: 'thinking'},
    {phase: 'calling_tool', toolNames: ['fuel.getCurrentPrices', 'vehicle.getRPM', 'no.such']},
    {phase: 'thinking'},
  ])
  expect(results()).toMatchObject([
    {fuel_types: [{gia_hien_tai: 21000}]},
    {rpm: 900},
    {status: 'unavailable', reason: 'unknown_tool'},
  ])
  expect(kivo.getMessages().map(({role}) => role)).toEqual([
    'user',
    'assistant',
    'user',
    'assistant',
  ])
})

it('tells of a battery what its car has said last, while that is not linked', async () => {
  const organ = {key: 'battery', label: 'Ắc quy', verdict: 'Không được sạc', action: 'Sửa ngay'}
  server.answer({'get /vehicles/7/health': ok({data: {organs: [organ]}})})
  const {kivo, car} = aKivo([])
  car.isConnected = false
  expect(await kivo.sendMessage('Ắc quy thế nào?')).toMatchObject({
    text: 'Ắc quy: Không được sạc. Sửa ngay.',
    source: 'local',
  })
})

it.each(['Thử lại', 'thu lai di', 'Try again, please', 'もう一度お願いします。'])(
  'asks a question that had no answer once more after "%s"',
  async again => {
    const {kivo, chat} = aKivo([says('Bạn đi 300 km.')])
    chat.mockRejectedValueOnce(new Error('Network Error'))
    await kivo.sendMessage('tháng này đi được 300 km chưa?')
    expect((await kivo.sendMessage(again)).text).toBe('Bạn đi 300 km.')
    expect(kivo.getMessages().at(-2)?.content).toBe('tháng này đi được 300 km chưa?')
    // An answered one isn't asked again by that.
    await kivo.sendMessage(again)
    expect(kivo.getMessages().at(-1)?.content).toBe(again)
  },
)

it('runs nothing of an answer that broke off, and leaves none of its requests open', async () => {
  const calls = callsFor(['odometer.create', {odometer: 15234}], ['vehicle.getRPM'])
  const {kivo, asked} = aKivo([{...calls, stop_reason: 'max_tokens'}, says('Chào bạn')])
  await kivo.sendMessage('kể chuyện')
  await kivo.sendMessage('kể tiếp')
  expect(asked).not.toHaveBeenCalled()
  const blocks = kivo.getMessages().flatMap(({content}) => (Array.isArray(content) ? content : []))
  const requested = blocks.flatMap(block => (block.type === 'tool_use' ? [block.id] : []))
  expect(blocks.filter(({type}) => type === 'tool_result')).toMatchObject(
    requested.map(id => ({tool_use_id: id, is_error: true})),
  )
  expect(requested).toHaveLength(2)
})

it('saves no refuel of an electric vehicle, and asks nobody about it', async () => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 7, ten: 'VF 6', is_ev: true}]})
  const {kivo, asked, results} = aKivo([writeBoth, says('Xe điện')])
  await kivo.sendMessage('ghi odo 15234, đổ 5 lít hết 150 nghìn')
  expect(asked.mock.calls).toEqual([['odometer.create', expect.anything()]])
  expect(results()[1]).toEqual({status: 'unavailable', reason: 'electric_vehicle'})
})

it('gives up after six rounds of tools', async () => {
  const {kivo, chat} = aKivo(Array.from({length: 9}, () => callsFor(['vehicle.getRPM'])))
  const {text, requestId} = await kivo.sendMessage('kể chuyện')
  expect(chat).toHaveBeenCalledTimes(6)
  expect(text).toContain('nhiều bước quá')
  expect(requestId).toMatch(/^local-/)
})

it.each([
  ['breaks off', []],
  ['makes up a figure', [says('Còn 4321 km nữa.')]],
])('says what it has saved when the next answer of the model %s', async (_, next) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  server.answer({
    'get /refuels': ok({data: []}),
    'post /refuels': {status: 422, data: {message: 'Ngày ở tương lai'}},
  })
  const {kivo} = aKivo([writeBoth, ...next])
  const {text} = await kivo.sendMessage('ghi odo và đổ xăng')
  expect(text).toMatch(/^✓ Ghi số công-tơ-mét: 15234 km .*\n✗ Ghi đổ xăng: .* Mình chưa lưu được/)
  expect(kivo.getMessages().at(-1)).toEqual({role: 'assistant', content: text})
  warn.mockRestore()
})

it.each([
  ['was never sent', () => simulatedPhone.network.setReachability('offline'), 'Mình chưa lưu được'],
  ['has no answer', () => simulatedPhone.network.answerNext('lost'), 'Chưa rõ mục này đã lưu'],
])('says of an approved record that %s what became of it', async (_, breakOff, told) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  const confirm = async () => {
    breakOff()
    return true
  }
  const order = callsFor(['odometer.create', {odometer: 15300}])
  const {text} = await aKivo([order], {confirm, vehicleId: 8}).kivo.sendMessage('ghi odo 15300')
  simulatedPhone.network.setReachability('online')
  expect(text).toMatch(/Ghi số công-tơ-mét: 15300 km .*\n.*không kết nối được/)
  expect(text).toContain(told)
  warn.mockRestore()
})

it('refuses an invented figure in the language of the user, also in what the model reads later', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  await useI18nStore.getState().setLang('en')
  const {kivo} = aKivo([says('About 4321 km.')])
  const {text} = await kivo.sendMessage('how far?')
  expect(text).toMatch(/^I couldn't confirm/)
  expect(kivo.getMessages().at(-1)).toEqual({role: 'assistant', content: text})
  warn.mockRestore()
})

it('says that a cost is that of a mile', async () => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 7, ten: 'Mustang', market: usMarket}]})
  server.answer({'get /vehicles/7/cost-summary': ok({data: {total: 100, per_km: 0.0621}})})
  const {kivo, results} = aKivo([])
  await kivo.sendMessage('Từ lúc mua tới giờ tốn bao nhiêu tiền?')
  expect(results()[0].shown.per_km).toBe('$0.10/mi')
})

const dong = {code: 'VND', symbol: 'đ', decimals: 0, thousands: '.', decimal: ','}

it.each([
  ['1,000 mi', usMarket],
  ['1.000 mi', {...usMarket, code: 'VN', currency: dong}],
])('answers in the units of the vehicle that is asked about: %s', async (written, market) => {
  queryClient.setQueryData(['vehicles'], {data: [{id: 7, ten: 'Mustang', market}]})
  server.answer({'get /odometer': ok({data: [{id: 1, odometer: 1609}]})})
  const {kivo, results} = aKivo([])
  const {text, source} = await kivo.sendMessage('số odo?')
  expect([text, source]).toEqual(['Số công-tơ-mét gần nhất: 1000 mi.', 'local'])
  // What the model reads of it later needs no conversion either.
  expect(results()[0].shown).toEqual({readings: {data: [{odometer: written}]}})
})

it('leaves a short question about costs to the model after one about last year', async () => {
  const {kivo} = aKivo([says('Không rõ'), says('Không rõ')])
  await kivo.sendMessage('Năm ngoái tốn hết bao nhiêu tiền?')
  expect(await kivo.sendMessage('Tiền bảo dưỡng?')).toMatchObject({source: 'llm'})
})

describe('which vehicle is meant', () => {
  const vehicles = [
    {id: 7, ten: 'Honda Wave'},
    {id: 8, ten: 'Vios'},
    {id: 9, ten: 'Honda Rebel'},
  ]
  beforeEach(() =>
    server.answer({
      'get /vehicles': ok({data: vehicles}),
      'get /odometer': ({params}) =>
        ok({data: [{id: 1, odometer: 1000 * params.vehicle, ngay: '2026-03-01'}]}),
    }),
  )

  it('is the named one, for that question', async () => {
    const {kivo} = aKivo([])
    const texts = []
    for (const question of ['Số odo của Vios?', 'Số odo?', 'Số odo Rebel?'])
      texts.push((await kivo.sendMessage(question)).text)
    expect(texts).toEqual([
      'Vios - Số công-tơ-mét gần nhất: 8000 km.',
      'Honda Wave - Số công-tơ-mét gần nhất: 7000 km.',
      'Honda Rebel - Số công-tơ-mét gần nhất: 9000 km.',
    ])
  })

  it('stays the same for what makes no sense alone', async () => {
    const questions = [
      'November?',
      'How many miles on it?',
      'When was the last one?',
      'Tháng 10 thì sao?',
      'Tháng trước xe tôi tốn bao nhiêu?',
    ]
    const {kivo} = aKivo(questions.flatMap(() => [callsFor(['vehicle.getCurrentODO']), says('…')]))
    for (const question of ['Số odo Rebel?', ...questions]) await kivo.sendMessage(question)
    expect(server.asked('get /odometer').map(({params}) => params.vehicle)).toEqual([
      9, 9, 9, 9, 9, 7,
    ])
  })

  it('is the one in use again for a short question or order of its own', async () => {
    const said = ['odo nhiêu', 'オイル交換いつ？', 'any trouble codes', 'hết bao nhiêu?']
    const {kivo} = aKivo(said.flatMap(() => [callsFor(['vehicle.getCurrentODO']), says('…')]))
    for (const question of said) {
      await kivo.sendMessage('Số odo Rebel?')
      await kivo.sendMessage(question)
    }
    expect(server.asked('get /odometer').map(({params}) => params.vehicle)).toEqual([
      ...[9, 7, 9, 7, 9, 7],
      // What that cost leaves out of what it speaks.
      ...[9, 9],
    ])
  })

  it.each([
    ['à nhầm, 15234', 'Vios'],
    ['đổ 200k', 'Honda Wave'],
  ])('stays the same after a declined order only to correct it: %s', async (said, vehicle) => {
    const {kivo, asked} = aKivo(
      [writeOdometer, says('Chưa ghi.'), writeOdometer, says('Chưa ghi.')],
      {confirm: async () => false},
    )
    for (const one of ['Ghi odo cho Vios 15243', said]) await kivo.sendMessage(one)
    expect(asked).toHaveBeenLastCalledWith(
      'odometer.create',
      expect.stringContaining(`(${vehicle}, hôm nay)`),
    )
  })

  it.each([
    ['Xe máy odo bao nhiêu, số odo?', /^Honda Rebel - /],
    ['Số odo ô tô?', /^Honda Wave - /],
    ['And the other one?', /^Bạn đang nói tới xe nào: Vios, Honda Rebel, VF 6\?$/],
    ['Số odo xe điện?', /^Bạn đang nói tới xe nào: Vios, VF 6\?$/],
  ])('is the one of that kind: %s', async (question, text) => {
    const kinds = [
      {id: 7, ten: 'Honda Wave', is_motorbike: false},
      {id: 8, ten: 'Vios', is_ev: true},
      {id: 9, ten: 'Honda Rebel', is_motorbike: true},
      {id: 10, ten: 'VF 6', is_ev: true},
    ]
    server.answer({'get /vehicles': ok({data: kinds})})
    expect((await aKivo([]).kivo.sendMessage(question)).text).toMatch(text)
  })

  it('is the one in use again once its kind is named', async () => {
    const kinds = [
      {id: 7, ten: 'Honda City', is_motorbike: false},
      {id: 9, ten: 'Honda Rebel', is_motorbike: true},
    ]
    server.answer({'get /vehicles': ok({data: kinds})})
    const {kivo} = aKivo([])
    expect((await kivo.sendMessage('Số odo xe máy?')).text).toMatch(/^Honda Rebel - /)
    expect((await kivo.sendMessage('Còn số odo ô tô?')).text).toMatch(/^Honda City - /)
  })

  it('is asked where the words fit two, and the answer takes up the question', async () => {
    const {kivo} = aKivo([])
    const {text} = await kivo.sendMessage('Số odo xe Honda?')
    expect(text).toBe('Bạn đang nói tới xe nào: Honda Wave, Honda Rebel?')
    expect((await kivo.sendMessage('con Rebel nhé')).text).toMatch(/^Honda Rebel - .* 9000 km/)
  })

  it('is no answer where something new is said of it', async () => {
    const {kivo, chat} = aKivo([says('OK')])
    await kivo.sendMessage('Số odo xe Honda?')
    await kivo.sendMessage('Rebel đổ 50k')
    expect(chat).toHaveBeenCalledTimes(1)
    expect(kivo.getMessages()[0]?.content).toBe('Rebel đổ 50k')
  })

  it('stays the same while Kivo asks for what is missing in an order', async () => {
    const typo = callsFor(['odometer.create', {odometer: -1}])
    const question = says('Công-tơ-mét đang ở số bao nhiêu?')
    const {kivo, asked} = aKivo([question, typo, says('Chưa ghi.'), writeOdometer, says('OK')])
    for (const said of ['Ghi odo cho Vios', '-1', 'à 15234']) await kivo.sendMessage(said)
    expect(asked).toHaveBeenCalledWith(
      'odometer.create',
      expect.stringContaining('(Vios, hôm nay)'),
    )
    expect(server.changes()).toEqual(['post /vehicles/8/odometer'])
  })

  it('has no live values of another car', async () => {
    const {kivo, vehicleIO} = aKivo([])
    vehicleIO.getActiveVehicleId = () => 7
    expect((await kivo.sendMessage('Vòng tua hiện tại?')).text).toContain('900 RPM')
    const {text} = await kivo.sendMessage('Vòng tua hiện tại của Vios?')
    expect(text).toMatch(/^Vios - Xe hiện không kết nối/)
  })

  it('is awaited while the vehicles load', async () => {
    const {answer, give} = late()
    server.answer({'get /vehicles': answer})
    const {kivo} = aKivo([])
    const reply = kivo.sendMessage('Số odo của Vios?')
    await pause(20)
    give(ok({data: vehicles}))
    expect((await reply).text).toMatch(/^Vios - /)
  })

  it.each([
    ['has none', ok({data: []}), 'no_active_vehicle'],
    ['can not be asked', failed, 'vehicles_not_loaded'],
  ])('asks for no approval where the account %s', async (_, list, reason) => {
    server.answer({'get /vehicles': list})
    const {kivo, asked, results} = aKivo([writeBoth, says('OK')], {vehicleId: null})
    await kivo.sendMessage('ghi odo 15234')
    expect(asked).not.toHaveBeenCalled()
    expect(results()).toEqual([
      {status: 'unavailable', reason},
      {status: 'unavailable', reason},
    ])
  })
})

it('says that the server is out of reach, and logs nothing of the request', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  server.answer({'post /ai/kivo/chat': failed})
  const kivo = new KivoAgent(aTalkingCar().vehicleIO, () => 7)
  expect((await kivo.sendMessage('kể chuyện')).text).toContain('không kết nối được')
  expect(warn.mock.calls).toEqual([[expect.any(String), 'Request failed with status code 426']])

  const organs = [{key: 'cooling', label: 'Làm mát', status: 'urgent', verdict: 'Quá nhiệt'}]
  queryClient.setQueryData(['dashboard', 7, 'home'], {data: {organs}})
  const mayDrive = await kivo.sendMessage('Đi tiếp được không?')
  expect(mayDrive.text).toMatch(/^Làm mát: Quá nhiệt\. .*không kết nối được/)
  warn.mockRestore()
})

it.each([
  'can I drive to the office with these codes',
  'mai chạy xe về quê được không?',
  'このままハイフォンまで走れる？',
])('warns of a danger whatever the model would make of "%s"', async question => {
  const organs = [{key: 'cooling', label: 'Làm mát', status: 'urgent', verdict: 'Quá nhiệt'}]
  server.answer({'get /vehicles/7/health': ok({data: {organs}})})
  const {kivo} = aKivo([says('Câu này mình không biết.')])
  expect((await kivo.sendMessage(question)).text).toBe('Làm mát: Quá nhiệt.')
})

describe('a write', () => {
  it('is done once the user has agreed to its words', async () => {
    const {kivo, asked} = aKivo([writeOdometer, says('Đã lưu.')])
    await kivo.sendMessage('ghi odo 15234')
    expect(asked).toHaveBeenCalledWith('odometer.create', 'Ghi số công-tơ-mét: 15234 km (hôm nay).')
    expect(server.bodies()).toEqual([{odometer: 15234, ngay: todayStr()}])
  })

  it('is left when the user declines', async () => {
    const {kivo, results} = aKivo([writeOdometer, says('OK')], {confirm: async () => false})
    await kivo.sendMessage('ghi odo 15234')
    expect(results()).toEqual([{status: 'cancelled', reason: 'user_declined'}])
    expect(server.changes()).toEqual([])
  })

  it('is refused while the vehicle moves, also when it set off during the question', async () => {
    const blocked = {status: 'blocked', reason: 'blocked_while_driving'}
    const moving = aKivo([writeBoth, says('OK')], {speedKmh: 12})
    await moving.kivo.sendMessage('ghi odo 15234')
    expect(moving.asked).not.toHaveBeenCalled()

    const standing = aKivo([writeOdometer, says('OK')])
    standing.asked.mockImplementation(async () => {
      standing.car.speedKmh = 12
      return true
    })
    await standing.kivo.sendMessage('ghi odo 15234')
    expect([...moving.results(), ...standing.results()]).toEqual([blocked, blocked, blocked])
    expect(server.changes()).toEqual([])
  })
})

it('does nothing more once its user has signed out, whatever it waits for', async () => {
  const waitsForModel = aKivo([])
  waitsForModel.chat.mockImplementation(async () => {
    waitsForModel.kivo.dispose()
    return {data: writeOdometer}
  })
  const waitsForUser = aKivo([writeOdometer])
  waitsForUser.asked.mockImplementation(async () => {
    waitsForUser.kivo.dispose()
    return true
  })
  const answered = jest.fn()
  for (const {kivo} of [waitsForModel, waitsForUser])
    kivo.sendMessage('ghi odo 15234').then(answered, answered)
  await pause(50)
  expect(waitsForModel.asked).not.toHaveBeenCalled()
  expect(waitsForUser.chat).toHaveBeenCalledTimes(1)
  expect(answered).not.toHaveBeenCalled()
  expect(server.changes()).toEqual([])
})
