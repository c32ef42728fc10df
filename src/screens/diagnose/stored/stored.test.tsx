import {act, screen} from '@testing-library/react'
import {changed} from '@/api/cache/changes'
import {simulatedPhone} from '@/platform/simulated/phone'
import {noCodes, useLiveValues} from '@/services/obd/session/liveValues'
import {useObdSessionStore} from '@/stores/obdSession'
import {Elsewhere, openScreen, press} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import {ObdDtcListContent} from './ObdDtcListContent'
import ObdDtcListScreen from './ObdDtcListScreen'

const CODES = 'get /obd2/dtc'
const DRIVES = 'get /obd2/sessions/recent'
const HEALTH = 'get /vehicles/1/health'
const told = {id: 1, duration_seconds: 600, summary: {mil_on: false}}
const server = answering(() => ({[CODES]: ok({data: []}), [DRIVES]: ok({data: [told]})}))
const Live = () => <ObdDtcListContent vehicleId={1} showLive />
const LiveOfNobody = () => <ObdDtcListContent vehicleId={0} showLive />
const open = () => openScreen({ObdDtcList: ObdDtcListScreen}, 'ObdDtcList', {vehicleId: 1})
const NONE = /^Không có mã lỗi nào/
const FAILED = 'Không tải được dữ liệu'

afterEach(() => {
  useLiveValues.setState({codes: noCodes})
  useObdSessionStore.getState().clear()
  simulatedPhone.network.setReachability('online')
})

it('lists what was ever read from the vehicle, each with its day and its meaning', async () => {
  const at = '2026-03-05T14:07'
  const dtc = {code: 'P0301', known: true, title_en: 'Cylinder 1 misfire'}
  server.answer({
    [CODES]: ok({
      data: [
        {id: 1, code: 'P0301', severity: 'critical', detected_at: at, dtc},
        {id: 2, code: 'P1999', severity: 'strange', detected_at: at},
      ],
    }),
  })
  const {routes} = await openScreen(
    {ObdDtcList: ObdDtcListScreen, DtcLookup: Elsewhere},
    'ObdDtcList',
    {vehicleId: 1},
  )
  await screen.findByText('Cylinder 1 misfire')
  screen.getByText('Mã này chưa có mô tả chi tiết.')
  expect(screen.getAllByText('05/03/2026 14:07')).toHaveLength(2)
  await press(/^P0301/)
  expect(routes()).toEqual(['Home', 'ObdDtcList', 'DtcLookup'])
})

it.each([
  ['the server fails', () => server.answer({[CODES]: failed})],
  ['its health can’t be loaded', () => server.answer({[HEALTH]: failed})],
  ['a café’s sign-in page answers', () => server.answer({[CODES]: ok('<html>Sign in</html>')})],
  ['an answer holds no list', () => server.answer({[CODES]: ok({data: null})})],
])('says that there are none only after an answer, not when %s', async (_, happen) => {
  happen()
  await open()
  await screen.findByText(FAILED)
  expect(screen.queryByText(NONE)).toBeNull()
  server.answer({[CODES]: ok({data: []}), [HEALTH]: ok({data: {}})})
  await press('Thử lại')
  await screen.findByText(NONE)
})

it.each([
  ['its latest drive was too short to show it', () => {}],
  ['it says now that all is well', () => linkSoundCar()],
  ['its codes can’t be loaded', () => server.answer({[CODES]: failed})],
])('tells like Health of a fault that stands, though %s', async (_, happen) => {
  const dead = {key: 'battery', label: 'Ắc quy', status: 'urgent', verdict: 'Không được sạc'}
  server.answer({[HEALTH]: ok({data: {organs: [dead]}})})
  happen()
  await openScreen({Live}, 'Live')
  await screen.findByText(/^Ắc quy: Không được sạc/)
  screen.getByText('Cần xử lý')
  expect(screen.queryByText(NONE)).toBeNull()
})

function linkSoundCar(): void {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 1})
  useLiveValues.setState({
    codes: {
      ...noCodes,
      vehicleId: 1,
      readAt: 1,
      hasToldPending: true,
      hasToldPermanent: true,
      readiness: null,
    },
  })
}

it.each([
  ['was cleared', [{code: 'P0524', known: true, can_drive: 'stop'}], 'Cần xử lý'],
  ['was repaired since', undefined, NONE],
])('tells of a code that went as Health does: it %s', async (_, forbidding, said) => {
  const summary = {mil_on: false, dtc_snapshot: {confirmed: [{code: 'P0524', gone: true}]}}
  const organ = {key: 'engine', label: 'Mã lỗi', status: 'ok', verdict: '', forbidding}
  server.answer({
    [DRIVES]: ok({data: [{...told, summary}]}),
    [HEALTH]: ok({data: {organs: [organ]}}),
  })
  await open()
  await screen.findByText(said)
})

it('names a code that was cleared, and lets its repair be logged', async () => {
  const forbidding = [
    {code: 'P0524', known: true, can_drive: 'stop', title_vi: 'Áp suất nhớt quá thấp'},
  ]
  const organ = {key: 'engine', label: 'Mã lỗi', status: 'urgent', was_cleared: true, forbidding}
  server.answer({[HEALTH]: ok({data: {organs: [organ]}})})
  const {routes} = await openScreen(
    {ObdDtcList: ObdDtcListScreen, AddService: Elsewhere},
    'ObdDtcList',
    {vehicleId: 1},
  )
  await screen.findByRole('button', {name: /^P0524.*Áp suất nhớt.*Xe không còn báo mã này/})
  await press('Ghi việc sửa chữa')
  expect(routes()).toEqual(['Home', 'ObdDtcList', 'AddService'])
})

it('lists a new code that the server can’t have heard of, and asks for nothing more', async () => {
  linkSoundCar()
  const confirmed = [{code: 'P0217', description: null}]
  useLiveValues.setState(({codes}) => ({codes: {...codes, confirmed}}))
  server.answer({[CODES]: failed, [DRIVES]: failed, [HEALTH]: failed})
  await open()
  await screen.findByRole('button', {name: /^P0217/})
  expect(screen.queryByText(FAILED)).toBeNull()
})

it('calls no car healthy that was never asked', async () => {
  server.answer({[DRIVES]: ok({data: [{...told, summary: {mil_on: null}}]})})
  await open()
  await screen.findByText('Xe chưa cho biết có mã lỗi hay không.')
  expect(screen.queryByText(NONE)).toBeNull()
})

it('shows what the car reports now before the server has answered', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 1})
  const slow = late()
  server.answer({[CODES]: slow.answer})
  await openScreen({Live}, 'Live')
  const confirmed = [{code: 'P0301', description: null}]
  act(() => useLiveValues.setState({codes: {...noCodes, vehicleId: 2, confirmed, readAt: 1}}))
  expect(screen.queryByText('P0301')).toBeNull()
  act(() => useLiveValues.setState({codes: {...noCodes, vehicleId: 1, confirmed, readAt: 1}}))
  await screen.findByText('Máy số 1 bỏ lửa')
  await act(async () => slow.give(failed))
  await screen.findByText(FAILED)
  expect(screen.getAllByRole('button', {name: /^P0301.*đang có trên xe/})).toHaveLength(1)

  server.answer({[CODES]: ok({data: []})})
  await press('Thử lại')
  act(() => useLiveValues.setState({codes: noCodes}))
  await screen.findByText('Xe chưa cho biết có mã lỗi hay không.')
  expect(screen.queryByText(NONE)).toBeNull()
})

it('names the code that is left after a clear', async () => {
  linkSoundCar()
  const permanent = [{code: 'P0420', description: null}]
  useLiveValues.setState(({codes}) => ({codes: {...codes, permanent}}))
  await open()
  await screen.findByRole('button', {name: /^P0420.*Mã lỗi thường trực/})
})

it('says that a car on the adapter has a code, though it is none of the account’s', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: null})
  const confirmed = [{code: 'P0301', description: null}]
  useLiveValues.setState({codes: {...noCodes, vehicleId: 0, confirmed, readAt: 1}})
  await openScreen({LiveOfNobody}, 'LiveOfNobody')
  await screen.findByRole('button', {name: /^P0301.*đang có trên xe/})
})

it('says when a car that is gone reported a code, until the server lists it', async () => {
  const readAt = new Date(2026, 2, 5, 14, 7).getTime()
  const confirmed = [{code: 'P0301', description: null}]
  useLiveValues.setState({codes: {...noCodes, vehicleId: 1, confirmed, readAt}})
  await openScreen({Live}, 'Live')
  await screen.findByRole('button', {name: /^P0301.*05\/03\/2026 14:07/})
  expect(screen.queryByText(/đang có trên xe/)).toBeNull()

  const detected_at = '2026-03-05T14:08'
  server.answer({[CODES]: ok({data: [{id: 1, code: 'P0301', severity: 'warn', detected_at}]})})
  await act(async () => changed('troubleCode'))
  await screen.findByText('05/03/2026 14:08')
  expect(screen.getAllByRole('button', {name: /^P0301/})).toHaveLength(1)
})
