import {act, screen} from '@testing-library/react'
import {simulatedPhone} from '@/platform/simulated/phone'
import {noCodes, useLiveValues} from '@/services/obd/session/liveValues'
import {Elsewhere, openScreen, press} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import {ObdDtcListContent} from './ObdDtcListContent'
import ObdDtcListScreen from './ObdDtcListScreen'

const CODES = 'get /obd2/dtc'
const server = answering(() => ({[CODES]: ok({data: []})}))
const Live = () => <ObdDtcListContent vehicleId={1} showLive />
const open = () => openScreen({ObdDtcList: ObdDtcListScreen}, 'ObdDtcList', {vehicleId: 1})
const NONE = /^Không có mã lỗi nào/
const FAILED = 'Không tải được dữ liệu'

afterEach(() => {
  useLiveValues.setState({codes: noCodes})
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
  ['a café’s sign-in page answers', () => server.answer({[CODES]: ok('<html>Sign in</html>')})],
  ['an answer holds no list', () => server.answer({[CODES]: ok({data: null})})],
])('says that there are none only after an answer, not when %s', async (_, happen) => {
  happen()
  await open()
  await screen.findByText(FAILED, {}, {timeout: 5000})
  expect(screen.queryByText(NONE)).toBeNull()
  server.answer({[CODES]: ok({data: []})})
  await press('Thử lại')
  await screen.findByText(NONE)
})

it('shows what the car reports now before the server has answered', async () => {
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
