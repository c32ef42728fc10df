import {act, cleanup, fireEvent, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {writeState} from '@/services/gps/recorder/storage'
import {defaultTripState} from '@/services/gps/recorder/tripState'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {growing, saveThroughLostAnswer} from '../../../test/lostAnswer'
import {usMarket} from '../../../test/regions'
import {field, openScreen, press, reply, type} from '../../../test/screens'
import {answering, failed, ok} from '../../../test/server'
import {beginSession} from '../../../test/session'
import AddOdometerScreen from './AddOdometerScreen'
import EditOdometerScreen from './EditOdometerScreen'
import OdometerListScreen from './OdometerListScreen'

const vios = {id: 7, ten: 'Vios', odo_hien_tai: 45_210, is_default: true}
const rebel = {id: 8, ten: 'Rebel', odo_hien_tai: 10_001, market: usMarket}
const reading = (id: number, ngay: string, odometer: number, more = {}) => ({
  id,
  vehicle_id: 7,
  ngay,
  odometer,
  ...more,
})

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, rebel]}),
  'get /odometer': ok({data: []}),
  'get /odometer/3': ok({data: reading(3, '2026-06-01', 45_000, {ghi_chu: 'Trước Tết'})}),
  'post /vehicles/7/odometer': {status: 201, data: {meta: {changed: true}}},
  'post /vehicles/8/odometer': {status: 201, data: {meta: {changed: true}}},
  'put /odometer/3': ok({meta: {}}),
  'delete /odometer/3': ok({data: null}),
}))
afterEach(() => {
  jest.useRealTimers()
  useSelectedVehicleStore.setState({selectedVehicleId: null})
})

const open = (name: string, params?: object) =>
  openScreen(
    {
      AddOdometer: AddOdometerScreen,
      EditOdometer: EditOdometerScreen,
      OdometerList: OdometerListScreen,
    },
    name,
    params,
  )

describe('the form of a new reading', () => {
  it('keeps everything when it is refused, then saves, says so and closes', async () => {
    server.answer({
      'post /vehicles/7/odometer': {
        status: 422,
        data: {message: 'No', errors: {odometer: ['Quá lớn.'], ngay: ['Ngày sai.']}},
      },
    })
    const {routes} = await open('AddOdometer')
    await screen.findByText('45.210 km')
    await press('Lưu ODO')
    await reply('Bạn chưa nhập số ODO.')
    type(/^Số ODO \(km\)/, '45300')
    await press('Lưu ODO')
    await reply('Quá lớn.\nNgày sai.')
    expect(field(/^Số ODO/).value).toBe('45.300')

    const slip = {data: reading(3, '2026-06-01', 453_000), meta: {warning: 'Lạ quá.'}}
    server.answer({
      'post /vehicles/7/odometer': {status: 201, data: slip},
      'get /odometer/3': ok(slip),
    })
    const save = screen.getByRole('button', {name: 'Lưu ODO'})
    await act(async () => {
      fireEvent.click(save)
      fireEvent.click(save)
    })
    await reply('Đã lưu. Lạ quá.', 'Sửa lại')
    expect(server.asked('post')).toHaveLength(2)
    expect(server.sent()).toEqual({odometer: 45_300, ngay: expect.stringMatching(/^\d{4}-/)})

    await waitFor(() => expect(field(/^Số ODO/).value).toBe('453.000'))
    expect(routes()).toEqual(['Home', 'EditOdometer'])
    server.answer({'put /odometer/3': ok(slip)})
    await press('Cập nhật')
    await reply('Đã lưu. Lạ quá.', 'OK')
    await waitFor(() => expect(routes()).toEqual(['Home']))
  })

  it('is stored once when its answer is lost', async () => {
    const {rows, answers} = growing([], {list: '/odometer', add: '/vehicles/7/odometer'})
    server.answer(answers)
    const {routes} = await open('AddOdometer')
    await screen.findByText('45.210 km')
    type(/^Số ODO/, '45300')
    await saveThroughLostAnswer(() => press('Lưu ODO'), reply)
    await reply('Đã lưu số ODO.', 'OK')
    await waitFor(() => expect(routes()).toEqual(['Home']))
    expect(rows).toHaveLength(1)
  })

  it('takes miles where the vehicle has them, and an odometer that did not move', async () => {
    server.answer({'post /vehicles/8/odometer': ok({meta: {changed: false}})})
    const {routes} = await open('AddOdometer', {vehicleId: 8})
    await screen.findByText('6,214 mi')
    type(/^Số ODO \(mi\)/, '1000')
    type('Ghi chú', ' Đi xa ')
    await press('Lưu ODO')
    await reply('Số ODO không đổi - không có gì mới để lưu.', 'OK')
    expect(server.sent()).toMatchObject({odometer: 1609, ghi_chu: 'Đi xa'})
    await waitFor(() => expect(routes()).toEqual(['Home']))
  })

  it('writes only to vehicles of the account, whatever was remembered', async () => {
    useSelectedVehicleStore.setState({selectedVehicleId: 99})
    await open('AddOdometer', {vehicleId: 98})
    await screen.findByText('45.210 km')
    type(/^Số ODO/, '45300')
    await press('Lưu ODO')
    await reply('Đã lưu số ODO.', 'OK')
    expect(server.asked('post').map(({url}) => url)).toEqual(['/vehicles/7/odometer'])
  })

  it('keeps the vehicle that it has named, whichever Home shows or is the default one by now', async () => {
    await open('AddOdometer')
    await screen.findByText('45.210 km')
    type(/^Số ODO/, '45300')
    server.answer({
      'get /vehicles': ok({
        data: [
          {...vios, is_default: false},
          {...rebel, is_default: true},
        ],
      }),
    })
    await act(async () => {
      useSelectedVehicleStore.getState().setSelectedVehicleId(8)
      await queryClient.invalidateQueries({queryKey: ['vehicles']})
    })
    await press('Lưu ODO')
    await waitFor(() => expect(server.changes()).toEqual(['post /vehicles/7/odometer']))
  })

  it.each([
    ['today while it was empty', false, '2026-06-02'],
    ['the day on which it was filled in', true, '2026-06-01'],
  ])('dates a reading after a night with the form open: %s', async (_, isFilledIn, ngay) => {
    jest.useFakeTimers({now: new Date(2026, 5, 1, 21), advanceTimers: true})
    await open('AddOdometer')
    await screen.findByText('45.210 km')
    if (isFilledIn) type(/^Số ODO/, '45300')
    jest.setSystemTime(new Date(2026, 5, 2, 8))
    act(() => {
      simulatedPhone.app.setState('background')
      simulatedPhone.app.setState('active')
    })
    type(/^Số ODO/, '45300')
    await press('Lưu ODO')
    await waitFor(() => expect(server.sent()).toMatchObject({ngay}))
  })

  it('says what a photo of the dashboard must show', async () => {
    await open('AddOdometer')
    await press('Chụp đồng hồ ODO')
    await screen.findByRole('heading', {name: 'Chụp bảng đồng hồ để đọc số ODO'})
    expect(screen.getByText('Chụp rõ dãy số ODO trên bảng đồng hồ.')).toBeTruthy()
  })

  it('warns while a trip of that vehicle is being recorded, not while the recorder waits for one', async () => {
    await beginSession()
    const recorder = {...defaultTripState, vehicleId: 7}
    await writeState({...recorder, status: 'waiting_start'})
    await open('AddOdometer')
    await screen.findByText('45.210 km')
    expect(screen.queryByText(/^Bạn đang ghi hành trình GPS/)).toBeNull()
    cleanup()
    await writeState({...recorder, status: 'active'})
    await open('AddOdometer')
    await screen.findByText(/^Bạn đang ghi hành trình GPS/)
    type(/^Số ODO/, '45300')
    await press('Lưu ODO')
    await reply('Đang ghi hành trình', 'Huỷ')
    expect(server.asked('post')).toEqual([])
    await press('Lưu ODO')
    await reply('Đang ghi hành trình', 'Vẫn nhập')
    await reply('Đã lưu số ODO.', 'OK')
  })
})

describe('the form of a stored reading', () => {
  it('saves what changed and leaves the exact figure behind rounded miles alone', async () => {
    const stored = reading(3, '2026-06-01T05:00:00Z', 10_001, {vehicle_id: 8, ghi_chu: 'Cũ'})
    server.answer({'get /odometer/3': ok({data: stored})})
    const {routes} = await open('EditOdometer', {odometerReadingId: 3})
    await waitFor(() => expect(field(/^Số ODO \(mi\)/).value).toBe('6,214'))
    type('Ghi chú', '')
    await press('Cập nhật')
    await reply('Đã cập nhật số ODO.', 'OK')
    expect(server.sent()).toEqual({odometer: 10_001, ngay: '2026-06-01', ghi_chu: null})
    await waitFor(() => expect(routes()).toEqual(['Home']))
  })

  it('wants a day where the server had none', async () => {
    server.answer({'get /odometer/3': ok({data: reading(3, '', 45_000)})})
    await open('EditOdometer', {odometerReadingId: 3})
    await screen.findByDisplayValue('45.000')
    await press('Cập nhật')
    await reply('Bạn chưa chọn ngày.')
  })

  it('deletes after a question, but not what the server works out by itself', async () => {
    const {routes} = await open('EditOdometer', {odometerReadingId: 3})
    await screen.findByDisplayValue('45.000')
    await press('Xoá')
    await reply('Xoá số ODO', 'Xoá')
    await reply('Đã xoá số ODO.', 'OK')
    await waitFor(() => expect(routes()).toEqual(['Home']))

    const estimate = reading(3, '2026-06-01', 45_000, {ghi_chu: 'OBD2 - tự động'})
    server.answer({'get /odometer/3': ok({data: estimate})})
    await open('EditOdometer', {odometerReadingId: 3})
    await screen.findByText(/^Đây là số ODO ước tính/)
    expect(screen.queryByRole('button', {name: 'Xoá'})).toBeNull()
  })

  it('tells in the driver’s language what the server has worked out, and stores it as it was', async () => {
    await act(() => useI18nStore.getState().setLang('en'))
    const ghi_chu = 'GPS - tự động'
    server.answer({'get /odometer/3': ok({data: reading(3, '2026-06-01', 45_000, {ghi_chu})})})
    await open('EditOdometer', {odometerReadingId: 3})
    await screen.findByDisplayValue('Automatic (GPS)')
    await press('Update')
    await waitFor(() => expect(server.sent()).toMatchObject({ghi_chu}))
    await act(() => useI18nStore.getState().setLang('vi'))
  })
})

describe('the history', () => {
  const pageOf = (rows: object[], current_page: number, last_page: number) =>
    ok({data: rows, meta: {current_page, last_page, odo_current: 45_210, total_km_tracked: 0}})
  const cards = () =>
    screen.getAllByRole('button').filter(({textContent}) => /\d{4}/.test(textContent ?? ''))

  it('shows pages below each other, and a reading of an older page as it is after a change', async () => {
    let old = reading(3, '2026-06-01', 45_000, {delta: 120})
    server.answer({
      'get /odometer': ({params}) =>
        params.page === 1
          ? pageOf([reading(4, '2026-06-09', 45_210)], 1, 2)
          : pageOf([reading(4, '2026-06-09', 45_210), old], 2, 2),
      'get /odometer/3': () => ok({data: old}),
      'put /odometer/3': () => {
        old = {...old, odometer: 44_900}
        return ok({})
      },
    })
    await open('OdometerList', {vehicleId: 7})
    await screen.findByText('45.210 km', {selector: 'div'})
    await press('Tải thêm')
    const card = await screen.findByRole('button', {name: /45\.000 km/})
    expect(card.textContent).toContain('+120 km')
    expect(cards()).toHaveLength(2)
    expect(screen.queryByRole('button', {name: 'Tải thêm'})).toBeNull()

    await press(/45\.000 km/)
    await screen.findByDisplayValue('45.000')
    await press('Cập nhật')
    await reply('Đã cập nhật số ODO.', 'OK')
    await screen.findByText(/44\.900/)
    expect(screen.queryByText(/45\.000/)).toBeNull()
  })

  it('mixes all vehicles by date, each in its own unit', async () => {
    server.answer({
      'get /odometer': ({params}) =>
        params.vehicle === 7
          ? pageOf([reading(5, '2026-06-09', 45_210), reading(3, '2026-06-01', 45_000)], 1, 1)
          : pageOf([reading(4, '2026-06-05', 10_001, {vehicle_id: 8, warning: 'Lạ quá.'})], 1, 1),
    })
    await open('OdometerList')
    await screen.findByText(/6,214/)
    expect(cards().map(({textContent}) => textContent)).toEqual([
      '09/06/2026Vios45.210 km',
      '05/06/2026Rebel6,214 miLạ quá.',
      '01/06/2026Vios45.000 km',
    ])
  })

  it('tells a failed load from an empty log, and tries again', async () => {
    server.answer({'get /odometer': failed})
    await open('OdometerList', {vehicleId: 7})
    await screen.findByText('Không tải được dữ liệu')
    expect(screen.queryByText('Chưa ghi số ODO nào')).toBeNull()
    server.answer({'get /odometer': pageOf([], 1, 1)})
    await press('Thử lại')
    await screen.findByText('Chưa ghi số ODO nào')
  })

  it('asks for no vehicle of another account', async () => {
    useSelectedVehicleStore.setState({selectedVehicleId: 99})
    server.answer({'get /odometer': pageOf([], 1, 1)})
    await open('OdometerList')
    await screen.findByText('Chưa ghi số ODO nào')
    expect(server.asked('get /odometer').map(({params}) => params.vehicle)).toEqual([7, 8])
  })
})
