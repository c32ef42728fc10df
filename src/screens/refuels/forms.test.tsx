import {StackActions} from '@react-navigation/native'
import {onlineManager} from '@tanstack/react-query'
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import dayjs from 'dayjs'
import {queryClient} from '@/api/cache/queryClient'
import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {useSelectedVehicleStore} from '@/stores/selectedVehicle'
import {growing, saveThroughLostAnswer} from '../../../test/lostAnswer'
import {Elsewhere, field, openScreen, press, reply, type} from '../../../test/screens'
import {answering, failed, late, ok} from '../../../test/server'
import AddRefuelScreen from './AddRefuelScreen'
import EditRefuelScreen from './EditRefuelScreen'
import RefuelsListScreen from './RefuelsListScreen'

const vios = {id: 7, ten: 'Vios', odo_hien_tai: 45_210, is_default: true}
const ron95 = {id: 1, ten: 'RON 95', nhom: 'xang', gia_hien_tai: 20_000, kich_hoat: true}
const refuel = {id: 3, vehicle_id: 7, ngay: '2026-06-01', tong_tien: 500_000, so_lit: 25}

const server = answering(() => ({
  'get /vehicles': ok({data: [vios]}),
  'get /fuel-types': ok({data: [ron95]}),
  'get /refuels': ok({data: []}),
  'get /refuels/fuel-price': ok({gia: 20_000}),
  'get /refuels/3': ok({data: {...refuel, fuel_type_id: 9, fuel_type: 'A92'}}),
  'post /refuels': {status: 201, data: {data: refuel, meta: {}}},
}))

afterEach(() => useSelectedVehicleStore.setState({selectedVehicleId: null}))

const noAnswer = 'Không nhận được trả lời nên chưa rõ đã xong hay chưa.'
const unsure = 'Chưa chắc đã lưu, nội dung đã nhập vẫn còn'

const open = (...[form, params]: ['AddRefuel', object?] | ['EditRefuel']) =>
  openScreen(
    {
      AddRefuel: AddRefuelScreen,
      EditRefuel: EditRefuelScreen,
      RefuelsList: Elsewhere,
      AddService: Elsewhere,
    },
    form,
    form === 'EditRefuel' ? {refuelId: refuel.id} : params,
  )

const reading = {id: 1, vehicle_id: 7, odometer: 45_210, ngay: '2026-06-01T08:00:00'}

describe('the form of a new refuel', () => {
  it('keeps everything when it is refused, then saves once and makes way for the list', async () => {
    server.answer({
      'post /refuels': {
        status: 422,
        data: {message: 'No', errors: {so_lit: ['Cần số lít.'], ngay: ['Ngày sai.']}},
      },
    })
    const {routes, navigation} = await open('AddRefuel')
    await waitFor(() => expect(field(/^Giá mỗi lít/).value).toBe('20.000'))
    await press('Lưu lần đổ')
    await reply('Bạn chưa nhập tổng tiền hoặc số lít.')
    type(/^Tổng tiền/, '500000')
    await press('Lưu lần đổ')
    await reply('Cần số lít.\nNgày sai.')
    expect(field(/^Số lít/).value).toBe('25,00')
    expect(screen.getAllByRole('alert').map(({textContent}) => textContent)).toEqual([
      'Cần số lít.',
      'Ngày sai.',
    ])

    const meta = {warning_missed_fill: true, warning: 'ODO cao bất thường.'}
    server.answer({'post /refuels': {status: 201, data: {data: refuel, meta}}})
    await press('Lưu lần đổ')
    await press('Lưu lần đổ')
    await waitFor(() => expect(routes()).toEqual(['Home', 'RefuelsList']))
    await reply('Mức tiêu hao thấp bất thường - bạn có quên ghi lần đổ nào không?')
    await reply('Đã lưu. ODO cao bất thường.')
    expect(navigation.getCurrentRoute()?.params).toEqual({vehicleId: 7, added: refuel.id})
    expect(server.asked('post /refuels')).toHaveLength(2)
    expect(server.sent()).toMatchObject({
      vehicle_id: 7,
      fuel_type_id: 1,
      fuel_type: 'RON 95',
      tong_tien: 500_000,
      so_lit: 25,
      gia_lit: 20_000,
      odometer: 45_210,
      is_odometer_filled_in: true,
    })
  })

  it.each([
    ['before the last reading', '', '2026-05-31', ok({data: [reading]})],
    ['of the last reading', '45.210', '2026-06-01', ok({data: [reading]})],
    ['that may have later readings', '', '2026-06-01', late().answer],
  ])('has for a day %s the odometer %j', async (_, odometer, day, log) => {
    server.answer({'get /odometer': log})
    await open('AddRefuel')
    await waitFor(() => expect(field(/^ODO/).value).toBe('45.210'))
    simulatedPhone.system.prepare(day)
    await press(/^Ngày đổ/)
    await waitFor(() => expect(server.asked('get /odometer')).toHaveLength(1))
    await waitFor(() => expect(field(/^ODO/).value).toBe(odometer))
    type(/^ODO/, '44000')
    expect(screen.queryByText(/^ODO thấp hơn lần trước/) === null).toBe(!odometer)
  })

  const today = dayjs().format('YYYY-MM-DD')
  const likeIt = {...refuel, id: 1, ngay: today}
  // This phone has added it.
  beforeEach(() => kv.set('known_records_v1', '["refuel 1"]'))

  it('is stored once when its answer is lost, also beside another one like it', async () => {
    const {rows, answers} = growing([likeIt], {list: '/refuels', add: '/refuels'})
    server.answer(answers)
    const {routes} = await open('AddRefuel')
    await waitFor(() => expect(field(/^Giá mỗi lít/).value).toBe('20.000'))
    type(/^Tổng tiền/, '500000')
    await saveThroughLostAnswer(() => press('Lưu lần đổ'), reply)
    await waitFor(() => expect(routes()).toEqual(['Home', 'RefuelsList']))
    expect(rows).toHaveLength(2)
  })

  it('is stored as it was sent last when it was changed after a lost answer', async () => {
    const {rows, answers} = growing([likeIt], {list: '/refuels', add: '/refuels'})
    const correct = ({data}: {data?: string}) =>
      ok({data: Object.assign(rows[0] ?? {}, JSON.parse(data ?? ''))})
    server.answer({...answers, 'put /refuels/2': correct})
    const {routes} = await open('AddRefuel')
    await waitFor(() => expect(field(/^Giá mỗi lít/).value).toBe('20.000'))
    type(/^Tổng tiền/, '500000')
    simulatedPhone.network.answerNext('lost')
    await press('Lưu lần đổ')
    await reply(unsure)
    type(/^Tổng tiền/, '600000')
    await press('Lưu lần đổ')
    await waitFor(() => expect(routes()).toEqual(['Home', 'RefuelsList']))
    expect(rows).toMatchObject([{tong_tien: 600_000}, likeIt])
  })

  it('is stored once when its form was left without an answer and filled in again', async () => {
    const {rows, answers} = growing([likeIt], {list: '/refuels', add: '/refuels'})
    server.answer(answers)
    const {navigation, routes} = await open('AddRefuel')
    const saveAgain = async () => {
      await waitFor(() => expect(field(/^Giá mỗi lít/).value).toBe('20.000'))
      type(/^Tổng tiền/, '500000')
      await press('Lưu lần đổ')
    }
    simulatedPhone.network.answerNext('lost')
    await saveAgain()
    await reply(unsure)
    await act(async () => navigation.goBack())
    await reply(noAnswer, 'Đóng')
    await act(async () => navigation.dispatch(StackActions.push('AddRefuel')))
    await saveAgain()
    await reply('Lần đổ 500.000đ hôm nay đã được lưu rồi', 'Không ghi thêm')
    await waitFor(() => expect(routes()).toEqual(['Home', 'RefuelsList']))
    expect(rows).toHaveLength(2)
  })

  it('goes back to the list that it was opened from, which shows the vehicle that was refuelled', async () => {
    server.answer({'get /vehicles': ok({data: [vios, {id: 8, ten: 'Wave'}]})})
    const {routes} = await openScreen(
      {AddRefuel: AddRefuelScreen, RefuelsList: RefuelsListScreen},
      'RefuelsList',
      {vehicleId: 8},
    )
    await screen.findByRole('button', {name: 'Wave', pressed: true})
    await press('Vios')
    await press('Ghi đổ xăng')
    await press('Wave')
    type(/^Tổng tiền/, '50000')
    await press('Lưu lần đổ')
    await waitFor(() => expect(routes()).toEqual(['Home', 'RefuelsList']))
    expect(screen.getByRole('button', {name: 'Wave', pressed: true})).toBeTruthy()
  })

  it('offers the last vehicle once the chosen one turns out to be sold', async () => {
    const wave = {id: 8, ten: 'Wave'}
    server.answer({'get /vehicles': ok({data: [vios, wave]})})
    await open('AddRefuel')
    fireEvent.click(await screen.findByRole('button', {name: 'Vios'}))
    type(/^Tổng tiền/, '50000')
    server.answer({
      'get /vehicles': ok({data: [wave]}),
      'post /refuels': {status: 422, data: {message: 'Xe này đã bán.'}},
    })
    await press('Lưu lần đổ')
    await reply('Xe này đã bán.')
    await waitFor(() => expect(screen.queryByRole('button', {name: 'Vios'})).toBeNull())
    await press('Wave')
    expect(field(/^Tổng tiền/).value).toBe('50.000')
  })

  const vf6 = {id: 9, ten: 'VF 6', is_ev: true}
  const chargingOfVf6 = {vehicleId: 9, loai: 'phi_van_hanh', hang_muc: 'Sạc điện'}

  it('sends who drives an electric vehicle to the services, and offers it no fuel', async () => {
    server.answer({'get /vehicles': ok({data: [vf6]})})
    const {routes, navigation} = await open('AddRefuel')
    await screen.findByText(/^VF 6 chạy điện: .*"Sạc điện"/)
    expect(server.asked('get /fuel-types')).toEqual([])
    expect(screen.queryByRole('textbox')).toBeNull()
    await press('Ghi tiền sạc')
    expect(routes()).toEqual(['Home', 'AddService'])
    expect(navigation.getCurrentRoute()?.params).toEqual(chargingOfVf6)
  })

  it('leads on from the electric vehicle that Home shows, while it is about another one', async () => {
    server.answer({'get /vehicles': ok({data: [vios, vf6]})})
    useSelectedVehicleStore.setState({selectedVehicleId: vf6.id})
    const {navigation, routes} = await open('AddRefuel')
    await screen.findByRole('button', {name: 'RON 95'})
    screen.getByRole('button', {name: 'Vios', pressed: true})
    await press('Ghi tiền sạc cho VF 6')
    expect(routes()).toEqual(['Home', 'AddService'])
    expect(navigation.getCurrentRoute()?.params).toEqual(chargingOfVf6)
  })

  it.each([
    ['a motorbike', {is_motorbike: true}, false],
    ['a motorbike that burns it', {is_motorbike: true, fuel_type: 'Dầu'}, true],
    ['a car', {}, true],
  ])('offers diesel only to who may burn it: %s', async (_, kind, isOffered) => {
    const diesel = {id: 5, ten: 'Dầu DO', nhom: 'dau', kich_hoat: true}
    server.answer({
      'get /vehicles': ok({data: [{...vios, ...kind}]}),
      'get /fuel-types': ok({data: [ron95, diesel]}),
    })
    await open('AddRefuel')
    await screen.findByRole('button', {name: 'RON 95'})
    expect(!!screen.queryByRole('button', {name: 'Dầu DO'})).toBe(isOffered)
  })

  it('tells petrol from diesel in another language, and saves the name under which it is sold', async () => {
    const types = [
      {...ron95, ten: 'Xăng RON 95'},
      {...ron95, id: 5, ten: 'Dầu DO'},
    ]
    server.answer({'get /fuel-types': ok({data: types})})
    await act(() => useI18nStore.getState().setLang('en'))
    await open('AddRefuel')
    await screen.findByRole('button', {name: 'Petrol RON 95'})
    await press('Diesel DO')
    type(/^Total/, '500000')
    await press('Save refuel')
    await waitFor(() => expect(server.sent()).toMatchObject({fuel_type: 'Dầu DO'}))
    await act(() => useI18nStore.getState().setLang('vi'))
  })

  it('is saved without a fuel type when none could be loaded', async () => {
    server.answer({'get /fuel-types': failed})
    await open('AddRefuel')
    await screen.findByText(/^Không tải được loại nhiên liệu/)
    type(/^Tổng tiền/, '500000')
    await press('Lưu lần đổ')
    await waitFor(() => expect(server.asked('post /refuels')).toHaveLength(1))
    expect(server.sent()).toMatchObject({fuel_type_id: null, fuel_type: null, gia_lit: null})
  })

  it('takes a station from the map once, also while it is open', async () => {
    const {navigation} = await open('AddRefuel', {pickedStation: 'Shell - 1 Lê Lợi'})
    expect(field(/^Cây xăng/).value).toBe('Shell - 1 Lê Lợi')
    type(/^Cây xăng/, 'PVOIL')
    expect(navigation.getCurrentRoute()?.params).toEqual({pickedStation: undefined})
    await act(async () => navigation.setParams({pickedStation: 'Comeco'}))
    expect(field(/^Cây xăng/).value).toBe('Comeco')
  })
})

describe('stations around the phone', () => {
  const found = {name: 'Shell', addr: '1 Lê Lợi', dist: 1200}

  test.each([
    ['none', {stations: []}, 'Không có cây xăng nào trong vòng 5 km.'],
    [
      'an unknown country',
      {supported: false},
      'Tính năng này chưa có dữ liệu cho quốc gia của xe đang chọn.',
    ],
    ['a failure', undefined, 'Không lấy được vị trí, vui lòng thử lại sau.'],
  ])('%s is told', async (_, data, message) => {
    server.answer({'get /refuels/nearby-stations': data ? ok(data) : failed})
    await open('AddRefuel')
    await press('Gần đây')
    await reply(message)
  })

  it('fill the field with the name of the one that is chosen', async () => {
    server.answer({'get /refuels/nearby-stations': ok({stations: Array(9).fill(found)})})
    await open('AddRefuel')
    await press('Gần đây')
    const stations = await screen.findAllByRole('button', {name: /1.2km/})
    expect(stations).toHaveLength(6)
    fireEvent.click(stations[0] as HTMLElement)
    expect(field(/^Cây xăng/).value).toBe('Shell')
    expect(screen.queryByText('1 Lê Lợi')).toBeNull()
  })

  it('are found also by a phone whose location was off', async () => {
    server.answer({'get /refuels/nearby-stations': ok({stations: [found]})})
    simulatedPhone.location.settings.setState({servicesOn: false})
    simulatedPhone.system.prepare('on')
    await open('AddRefuel')
    await press('Gần đây')
    await screen.findByText('1 Lê Lợi')
  })
})

describe('the form of a stored refuel', () => {
  it('keeps a fuel type that is no longer sold, shows it and sends it back', async () => {
    await open('EditRefuel')
    await screen.findByRole('button', {name: 'A92', pressed: true})
    screen.getByText('Vios')
    type(/^Ghi chú/, 'Đi Vũng Tàu')
    await press('Cập nhật')
    expect(server.sent()).toMatchObject({
      fuel_type_id: 9,
      fuel_type: 'A92',
      tong_tien: 500_000,
      ghi_chu: 'Đi Vũng Tàu',
    })
  })

  it('keeps what was typed when the account turns out to speak another language', async () => {
    await open('EditRefuel')
    await waitFor(() => expect(field(/^Tổng tiền/).value).toBe('500.000'))
    type(/^Tổng tiền/, '600000')
    server.answer({'get /refuels/3': failed})
    await act(() => useI18nStore.getState().setLang('en'))
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    expect(field(/^Total/).value).toBe('600.000')
    await act(() => useI18nStore.getState().setLang('vi'))
  })

  it('is deleted, also by a second attempt after answers were lost', async () => {
    const {routes} = await open('EditRefuel')
    await waitFor(() => expect(field(/^Tổng tiền/).value).toBe('500.000'))
    for (const _ of [1, 2]) simulatedPhone.network.answerNext('lost')
    await press('Xoá')
    await reply('Xoá lần đổ', 'Xoá')
    await reply(noAnswer)
    server.answer({'delete /refuels/3': {status: 404}})
    await press('Xoá')
    await reply('Xoá lần đổ', 'Xoá')
    await waitFor(() => expect(routes()).toEqual(['Home']))
  })

  it('stays open, with what was typed, when the connection comes and goes', async () => {
    const {routes} = await open('EditRefuel')
    await waitFor(() => expect(field(/^Tổng tiền/).value).toBe('500.000'))
    type(/^Tổng tiền/, '510000')
    server.answer({'get /refuels/3': failed})
    await queryClient.invalidateQueries({refetchType: 'none'})
    await act(async () => {
      onlineManager.setOnline(false)
      onlineManager.setOnline(true)
    })
    await waitFor(() => expect(server.asked('get /vehicles')).toHaveLength(2))
    expect(routes()).toEqual(['Home', 'EditRefuel'])
    expect(field(/^Tổng tiền/).value).toBe('510.000')
  })

  it('can be loaded again after a failure, and closes only when the refuel is gone', async () => {
    server.answer({'get /refuels/3': failed})
    const {routes} = await open('EditRefuel')
    await screen.findByText('Không tải được dữ liệu')
    expect(routes()).toEqual(['Home', 'EditRefuel'])
    server.answer({'get /refuels/3': ok({data: refuel})})
    await press('Thử lại')
    await waitFor(() => expect(field(/^Tổng tiền/).value).toBe('500.000'))

    queryClient.clear()
    server.answer({'get /refuels/3': {status: 404, data: {message: 'Không còn nữa.'}}})
    const again = await open('EditRefuel')
    await reply('Không còn nữa.')
    await waitFor(() => expect(again.routes()).toEqual(['Home']))
  })
})
