import {setImmediate} from 'node:timers'
import {act, cleanup, screen} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import type {ObdSessionSummary} from '@/api/obdSummary'
import {useQuestions} from '@/platform/dialogs'
import {CARS} from '@/platform/simulated/car'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {WhoseCarCard} from '@/screens/connect/WhoseCarCard'
import {obdConnection} from '@/services/obd/connection'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {elm327} from '@/services/obd/elm327'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {noCodes, useLiveValues} from '@/services/obd/session/liveValues'
import {loadDtcLookup} from '@/services/obd/troubleCodes'
import {judgeDrive} from '@/services/obd/troubleCodes/carCondition'
import {useObdSessionStore} from '@/stores/obdSession'
import {carStateOf} from '../../../../backend/health/carState'
import {during, pass} from '../../../../test/fakeTime'
import {Elsewhere, openScreen, press, reply} from '../../../../test/screens'
import {answering, late, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import ObdSystemHealthScreen from './ObdSystemHealthScreen'
import {VerdictBox} from './VerdictBox'

Object.assign(globalThis, {setImmediate})
const {car, drive, operations} = simulatedPhone
const server = answering(() => ({
  'get /vehicles/1/health': ok({data: {score: {total: 88}}}),
}))

const VIOS = {id: 1, name: 'Vios'}

/** What is drawn follows only at the end of each step. */
async function wait(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= 500) await act(() => pass(Math.min(500, left)))
}

async function scan(purpose: 'trip' | 'diagnostics' = 'diagnostics', lookedAt = VIOS) {
  const adapter = {transport: 'ble', id: ADAPTER.id, name: 'VLINK 3270'} as const
  await during(obdConnection.connect(adapter, VIOS, purpose))
  const opened = await openScreen(
    {ObdSystemHealth: ObdSystemHealthScreen, DtcLookup: Elsewhere, Health: Elsewhere},
    'ObdSystemHealth',
    {vehicleId: lookedAt.id, vehicleName: lookedAt.name},
  )
  await wait(3000)
  return opened
}

const shared = () => JSON.stringify(operations.calls('sharing.shareText').at(-1)?.args)
const code = (name: string) => screen.queryAllByRole('button', {name: new RegExp(`^${name}`)})
const NO_CODES = 'Không có mã lỗi.'
const CLEAR = 'Xoá mã lỗi'
const UNREAD = /Xe chưa cho biết (có mã lỗi hay không|hết mã lỗi)/
const ALL_WELL = /Lần quét này không thấy vấn đề gì/

beforeEach(async () => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  operations.heal()
  operations.forgetCalls()
  car.faults.end()
  car.choose('misfires')
  car.turnKey('running')
  drive.restart(75)
  await forget('phone')
  await forget('account')
  await beginSession()
  useObdSessionStore.getState().patch({recordedDrives: [], unclaimedCars: []})
  await loadDtcLookup()
  const {make, model, vin} = CARS.misfires
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Vios', make, model, vin}]})
})
afterEach(async () => {
  cleanup()
  await during(obdConnection.disconnect())
  jest.useRealTimers()
})

it('explains the codes, clears them once the engine stands, and says so when they return', async () => {
  await scan('trip')
  expect(code('P0301 — Máy số 1 bỏ lửa')).toHaveLength(1)
  expect(code('P0420')).toHaveLength(2)
  const [moment] = screen.getAllByRole('button', {name: 'Thông số lúc xuất hiện mã lỗi'})
  await act(async () => moment?.click())
  await reply('Thông số lúc xuất hiện mã lỗi')

  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(1000)
  await reply('Không xoá được mã lỗi.')
  expect(code('P0301')).toHaveLength(1)

  car.turnKey('on')
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(3000)
  await reply('Đã xoá mã lỗi.')
  expect(code('P0301')).toHaveLength(0)
  expect(code('P0420')).toHaveLength(1)

  car.faults.start('codeReturns')
  drive.restart(drive.state().seconds + 30)
  await press('Thử lại')
  await wait(3000)
  expect(code('P0301')).toHaveLength(1)
  expect(operations.calls('notifications.show').length).toBeGreaterThan(0)

  await press('Chia sẻ kết quả')
  expect(shared()).toMatch(
    /: Vios\\n.*- P0301 — Máy số 1 bỏ lửa.*- Làm mát: Nước làm mát 60°C.*- Nhiên liệu: Chưa có dữ liệu \(/,
  )
})

it('clears no other car’s codes when the adapter was moved while it asked', async () => {
  await scan()
  await press(CLEAR)
  car.setPower(false)
  await wait(8000)
  car.chooseOther({...CARS.petrol, codes: {stored: ['P0301'], pending: [], permanent: []}})
  car.turnKey('on')
  car.setPower(true)
  await wait(20_000)
  expect(code('P0301')).toHaveLength(1)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(2000)
  expect(code('P0301')).toHaveLength(1)
  await reply('Không xoá được mã lỗi.')
})

it('asks about the linked car only, though an earlier one is still nobody’s', async () => {
  const earlier = {vin: 'WBA3A5C51DF555555', vehicleId: 1, readAt: '2027-01-02T05:00:00Z'}
  await scan()
  await act(async () => useObdSessionStore.getState().patch({unclaimedCars: [earlier]}))
  expect(screen.queryByText(/WBA3A5C51DF555555/)).toBeNull()
  cleanup()
  await openScreen({Home: WhoseCarCard}, 'Home')
  screen.getByText(/^Xe kết nối lúc 02\/01\/2027 .* là xe nào\?$/)
  screen.getByText(/WBA3A5C51DF555555/)
})

it('shares the codes that the car has by now, and says when it told them', async () => {
  car.turnKey('on')
  car.chooseOther({...CARS.misfires, codes: {stored: ['P0301'], pending: ['P0300'], permanent: []}})
  await scan()
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(3000)
  await reply('Đã xoá mã lỗi.')
  await wait(12_000)
  car.faults.start('codeReturns')
  drive.restart(drive.state().seconds + 30)
  await press('Chia sẻ kết quả')
  await wait(5000)
  const readAt = new Date(useLiveValues.getState().codes.readAt ?? 0)
  expect(shared()).toContain(`Xe báo lúc ${readAt.toLocaleString()}`)
  expect(shared()).toContain('- P0301')
})

it('waits with the report until the car has told all, also which car it is', async () => {
  car.chooseOther({...CARS.misfires, codes: {stored: ['P0301'], pending: ['P0300'], permanent: []}})
  useLiveValues.setState({codes: noCodes})
  await scan()
  await act(() => during(obdConnection.moveTo({id: 0, name: ''})))
  await press('Chia sẻ kết quả')
  await wait(5000)
  expect(shared()).toMatch(
    /: VIN RL4BT9F39D5042718.*- P0300 — .*Đèn báo lỗi động cơ đang SÁNG.*\d rpm, Tải động cơ \d+ %/,
  )
})

it.each([
  {id: 1, name: 'Vios'},
  {id: 0, name: ''},
])('doesn’t name the last car in the report of a silent one: %j', async vehicle => {
  await scan()
  await act(() => during(obdConnection.moveTo(vehicle)))
  car.turnKey('off')
  act(() => car.drop())
  await wait(40_000)
  await press('Chia sẻ kết quả')
  await wait(20_000)
  expect(shared()).toMatch(/: xe chưa rõ/)
  expect(shared()).not.toMatch(/Vios|RL4BT9F39D5042718|Xe không báo mã lỗi/)
})

it('says of all that it shows that the link is lost', async () => {
  await scan()
  const lost = 'Dữ liệu tạm dừng (mất kết nối) - đây là số đọc được lần cuối'
  expect(screen.queryByText(lost)).toBeNull()
  car.setPower(false)
  await wait(8000)
  screen.getByText(lost)
  expect(code('P0301')).toHaveLength(1)
  car.setPower(true)
  await wait(20_000)
  expect(screen.queryByText(lost)).toBeNull()
})

it('shows the lamp lit again once a later reading finds the code back', async () => {
  car.turnKey('on')
  await scan()
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(3000)
  await reply('Đã xoá mã lỗi.')
  screen.getByText('Đèn báo lỗi động cơ đang TẮT')
  car.faults.start('codeReturns')
  drive.restart(drive.state().seconds + 30)
  await act(() => during(obdLiveMonitor.readCodes()))
  await wait(1000)
  screen.getByText('Đèn báo lỗi động cơ đang SÁNG')
})

it('names a cleared code that still forbids driving on, also in the report', async () => {
  car.chooseOther({...CARS.misfires, codes: {stored: ['P0524'], pending: [], permanent: []}})
  car.turnKey('on')
  await scan()
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(3000)
  await reply('Đã xoá mã lỗi.')
  const why = 'Chưa sửa nguyên nhân thì đừng chạy tiếp'
  expect(document.body.textContent).toMatch(new RegExp(`Động cơCần xử lýP0524${why}`))
  expect(document.body.textContent).not.toContain('Máy chưa nóng')
  await press('Chia sẻ kết quả')
  await wait(1000)
  expect(shared()).toContain(`P0524: ${why}`)
})

it('speaks of no engine and no exhaust before it clears the codes of an electric car', async () => {
  const {vin} = CARS.misfires
  const electric = {id: 1, ten: 'VF 8', fuel_type: 'Điện', vin}
  server.answer({'get /vehicles': ok({data: [electric]})})
  await scan()
  await press(CLEAR)
  const [question] = useQuestions.getState().waiting
  expect(question?.message).toMatch(/^Đèn báo lỗi sẽ tắt/)
  expect(question?.message).not.toMatch(/động cơ|khí thải/)
  await reply('Xoá mã lỗi?', 'Huỷ')
})

it('doesn’t let a code that is back at once pass for a cleared one', async () => {
  await scan()
  const clear = jest.spyOn(obdLiveMonitor, 'clearDtcAndRefresh')
  clear.mockResolvedValueOnce({ok: true, reason: null})
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await reply('Vừa xoá xong, xe lại báo P0301, P0420: nguyên nhân vẫn còn.')
  clear.mockRestore()
})

it('leaves a trip a trip, and stays unlinked once it was told to unlink', async () => {
  const {routes} = await scan('trip')
  await press('Ngắt kết nối')
  await reply('Ngắt kết nối', 'Ngắt kết nối')
  await wait(3000)
  expect(routes()).toEqual(['Home'])
  expect(useObdAutoConnectSettingsStore.getState().sessionSuppressed).toBe(true)
  const [record] = server.asked('post /obd2/sessions')
  expect(JSON.parse(record?.data).purpose).toBe('trip')
})

it.each([
  ['its codes', '03', /^Xe chưa cho biết/, 'Nên theo dõi'],
  [
    'anything at all',
    '0',
    /^Đã kết nối nhưng không đọc được dữ liệu xe. Thử tắt xe/,
    'Chưa có dữ liệu',
  ],
])('never takes a car that doesn’t tell %s for one without codes', async (_, on, advice, word) => {
  car.faults.start('canError', {on})
  await scan()
  expect(screen.queryByText(NO_CODES)).toBeNull()
  expect(screen.getAllByText(UNREAD)).not.toHaveLength(0)
  expect(screen.getByRole('alert').textContent).toMatch(advice)
  expect(screen.getAllByText(word)[0]).toBeTruthy()
  await press('Chia sẻ kết quả')
  await wait(5000)
  expect(shared()).toMatch(UNREAD)
  car.faults.end()
  const [retry] = screen.getAllByRole('button', {name: 'Thử lại'})
  await act(async () => retry?.click())
  await wait(3000)
  expect(code('P0301')).toHaveLength(1)
  expect(screen.queryByText(UNREAD)).toBeNull()
})

it.each([
  ['pending', '07', UNREAD],
  ['permanent', '0A', /không báo mã lỗi nào, nhưng chưa đọc được mã lỗi thường trực/],
])('takes no car for one without codes that hasn’t told its %s ones', async (kind, on, unread) => {
  const codes = {stored: [], pending: [], permanent: [], [kind]: ['P0171']}
  car.chooseOther({...CARS.misfires, codes})
  car.faults.start('canError', {on})
  await scan()
  expect(screen.queryByText(NO_CODES)).toBeNull()
  expect(screen.getAllByText(unread)).toHaveLength(2)
  car.faults.end()
  const [retry] = screen.getAllByRole('button', {name: 'Thử lại'})
  await act(async () => retry?.click())
  await wait(3000)
  expect(code('P0171')).toHaveLength(1)
  expect(screen.queryByText(unread)).toBeNull()
})

it('believes a whole list that is shorter than the count, as two control units may share a code', async () => {
  const status = {milOn: true, dtcCount: 3, ignitionType: 'spark', monitors: []} as const
  const count = jest.spyOn(elm327, 'readReadinessStatus')
  count.mockResolvedValue({...status, monitors: []})
  await scan()
  count.mockRestore()
  screen.getByText(/3 mã lỗi/)
  expect(code('P0301')).toHaveLength(1)
  expect(screen.queryByText(UNREAD)).toBeNull()
  expect(screen.queryByText('Đang tải...')).toBeNull()
})

it('tells the codes of the car on the adapter under its own name, whichever it was opened for', async () => {
  await scan('trip', {id: 2, name: 'City'})
  expect(code('P0301')).toHaveLength(1)
  await press('Chia sẻ kết quả')
  expect(shared()).toContain(': Vios')
  expect(document.body.textContent).not.toContain('City')
})

it('shows a healthy car as such, and nothing once it is gone', async () => {
  car.choose('petrolAirFlow')
  await scan()
  screen.getByText(NO_CODES)
  expect(screen.getByRole('button', {name: CLEAR}).getAttribute('aria-disabled')).toBe('true')
  await act(() => during(obdConnection.disconnect()))
  screen.getByText('Kết nối OBD2 để xem sức khoẻ từng hệ thống.')
  expect(screen.queryByText(NO_CODES)).toBeNull()
})

it('calls no car well before it is known what earlier drives found', async () => {
  const health = late()
  server.answer({'get /vehicles/1/health': health.answer})
  car.choose('petrolAirFlow')
  const {make, model, vin} = CARS.petrolAirFlow
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Vios', make, model, vin}]})
  await scan()
  screen.getByText(NO_CODES)
  expect(screen.queryByText(ALL_WELL)).toBeNull()
  await act(async () => health.give(ok({data: {organs: []}})))
  await wait(500)
  screen.getByText(ALL_WELL)
})

it('calls no car normal right after a clear because one answer was lost', async () => {
  car.turnKey('on')
  await scan()
  car.faults.start('canError', {on: '0101'})
  await press(CLEAR)
  await reply('Xoá mã lỗi?', 'Xoá')
  await wait(4000)
  expect(screen.queryByText(ALL_WELL)).toBeNull()
})

it('remembers a lit lamp when one answer is lost', async () => {
  car.choose('petrolAirFlow')
  const lit = {milOn: true, dtcCount: 0, ignitionType: 'spark', monitors: []} as const
  const read = jest.spyOn(elm327, 'readReadinessStatus')
  read.mockResolvedValue({...lit, monitors: []})
  await scan()
  screen.getByText(/^Đèn báo lỗi động cơ đang sáng/)
  read.mockRestore()
  car.faults.start('canError', {on: '0101'})
  await act(() => during(obdLiveMonitor.readReadiness()))
  await wait(1000)
  screen.getByText(/^Đèn báo lỗi động cơ đang sáng/)
})

describe('after the drive, Home', () => {
  const only = (codes: object) =>
    car.chooseOther({...CARS.misfires, codes: {stored: [], pending: [], permanent: [], ...codes}})
  /** How the server judges the car by its record. */
  async function home() {
    await act(() => during(obdConnection.disconnect()))
    await wait(2000)
    const {summary} = JSON.parse(server.asked('post /obd2/sessions').at(-1)?.data)
    return carStateOf([], [summary])
  }

  it('tells a code that was cleared on the way from one that has come since', async () => {
    only({stored: ['P0301'], pending: ['P0217']})
    car.turnKey('on')
    await scan('trip')
    await press(CLEAR)
    await reply('Xoá mã lỗi?', 'Xoá')
    await wait(4000)
    const pending = [{code: 'P0524', description: null}]
    const read = jest.spyOn(elm327, 'readPendingDtcCodes')
    read.mockResolvedValue({ok: true, value: pending})
    await act(() => during(obdLiveMonitor.readCodes()))
    read.mockRestore()
    expect(await home()).toMatchObject({status: 'critical', codes: ['P0524']})
  })

  it('takes no car for healthy that never told its pending codes', async () => {
    only({pending: ['P0524']})
    car.faults.start('canError', {on: '07'})
    await scan('trip')
    expect(await home()).toMatchObject({status: 'na'})
  })
})

it('lets no code that allows driving speak for one that nobody has judged', async () => {
  car.chooseOther({
    ...CARS.misfires,
    codes: {stored: ['P0171', 'P1ABC'], pending: [], permanent: []},
  })
  await scan()
  expect(document.body.textContent).toContain('P1ABC: Có mã lỗi nhưng chưa rõ mức độ')
})

const OLD_DRIVE = judgeDrive({dtc_count: 2, mil_on: true} as ObdSessionSummary, [], null)
const OldDrive = () => <VerdictBox verdict={OLD_DRIVE} />

it('names no code of an old drive that has kept only their number', async () => {
  await openScreen({OldDrive}, 'OldDrive')
  screen.getByText(/^Có mã lỗi nhưng chưa rõ mức độ/)
})

it.each([
  ['Ford', 'P1299', 'critical'],
  ['Nissan', 'P1217', 'critical'],
  ['Toyota', 'P1217', 'warn'],
])('knows what the maker of a %s means by %s, as Home does', async (make, code, status) => {
  const {vin} = CARS.misfires
  queryClient.setQueryData(['vehicles'], {data: [{id: 1, ten: 'Vios', make, model: '', vin}]})
  car.chooseOther({...CARS.misfires, codes: {stored: ['P0171'], pending: [code], permanent: []}})
  await scan('trip')
  const mustStop = document.body.textContent?.includes(`${code}: Không nên chạy tiếp`)
  expect(mustStop).toBe(status === 'critical')
  await act(() => during(obdConnection.disconnect()))
  await wait(2000)
  const {summary} = JSON.parse(server.asked('post /obd2/sessions').at(-1)?.data)
  expect(carStateOf([], [summary], make).status).toBe(status)
  expect(carStateOf([{code}], [], make).status).toBe(status)
})
