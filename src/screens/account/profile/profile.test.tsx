import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import type {User} from '@/api/account'
import {formOn} from '@/api/cache/unsentForms'
import {allVehicles, vehiclesApi} from '@/api/vehicles'
import {translate, useI18nStore} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {readState, writeState} from '@/services/gps/recorder/storage'
import {defaultTripState} from '@/services/gps/recorder/tripState'
import {connectLayers} from '@/shell/connections'
import {useAuthStore} from '@/stores/auth'
import {flushPendingGpsTrips} from '@/sync/GpsTripSyncQueue'
import {saveRescueContacts} from '@/sync/rescue/rescueContacts'
import {field, openScreen, press, reply, type} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import EditProfileScreen from './EditProfileScreen'
import {switchLanguage} from './language'
import ProfileScreen from './ProfileScreen'
import {isAppleRelayEmail} from './RelayNote'

const an: User = {id: 1, name: 'An', email: 'an@example.com', has_google: true, has_apple: true}
const hue = {code: '46', name: 'Huế'}
const hanoi = {code: '01', name: 'Hà Nội'}

const server = answering(() => ({
  'get /vehicles': ok({data: []}),
  'get /markets': ok({data: {picker: [], selectable: []}}),
  'get /geo/countries': ok({data: ['Vietnam', 'Japan']}),
  'get /geo/provinces': ok({data: [hanoi, hue]}),
  'get /geo/wards/46': ok({data: [{code: '1', name: 'Phú Xuân'}]}),
  'get /geo/wards/01': ok({data: [{code: '2', name: 'Ba Đình'}]}),
}))
beforeEach(async () => {
  await beginSession()
  useAuthStore.setState({user: an})
})

const open = (name: string) =>
  openScreen({Profile: ProfileScreen, EditProfile: EditProfileScreen}, name)
const user = () => useAuthStore.getState().user

describe('the language', () => {
  const {setLang, setLocalePendingPush} = useI18nStore.getState()
  beforeEach(() => setLocalePendingPush(an.id, null))
  afterEach(() => setLang('vi'))
  const untold = () => useI18nStore.getState().localePendingPush[an.id]

  it('reaches the account change by change, and stays marked when the last one fails', async () => {
    const first = late()
    const answers = [first.answer, {status: 500}]
    server.answer({'put /profile/locale': () => answers.shift() ?? ok({data: null})})
    await act(async () => {
      await Promise.all([switchLanguage(), switchLanguage()])
    })
    expect(useI18nStore.getState().lang).toBe('ja')
    await waitFor(() => expect(server.bodies()).toEqual([{locale: 'en'}]))
    first.give(ok({data: null}))
    await waitFor(() => expect(server.bodies()).toEqual([{locale: 'en'}, {locale: 'ja'}]))
    await waitFor(() => expect(untold()).toBe('ja'))

    await act(() => switchLanguage())
    await waitFor(() => expect(untold()).toBeUndefined())
    expect(server.sent()).toEqual({locale: 'vi'})
  })
})

describe('the ways to sign in', () => {
  it('never lets go of the only one', async () => {
    useAuthStore.setState({user: {...an, has_apple: false}})
    await open('Profile')
    await press('Tài khoản liên kết')
    await press(/^Gỡ liên kết Google/)
    await reply('Cần liên kết Apple trước')
    expect(server.changes()).toEqual([])
  })

  it('shows at once what has become of Google', async () => {
    server.answer({'post /auth/google/unlink': ok({data: {...an, has_google: false}})})
    await open('Profile')
    await press('Tài khoản liên kết')
    await press(/^Gỡ liên kết Google/)
    await reply('Gỡ liên kết Google?', 'Gỡ liên kết Google')
    await screen.findByRole('button', {name: 'Liên kết Google'})
    expect(user()).toMatchObject({name: 'An', has_google: false})
  })
})

describe('signing out', () => {
  const drive = (day: string) =>
    writeState({
      ...defaultTripState,
      status: 'active',
      vehicleId: 7,
      startedAt: `${day}T08:00:00.000Z`,
      lastTs: Date.parse(`${day}T08:30:00.000Z`),
      distanceKm: 12,
    })
  const begin = async () => {
    await open('Profile')
    await press('Đăng xuất')
    await reply('Đăng xuất', 'Đăng xuất')
  }
  const trips = () => server.asked('post /gps/trips').map(({data}) => JSON.parse(data).distance_km)
  beforeEach(connectLayers)
  afterEach(() => simulatedPhone.network.setReachability('online'))

  it('sends the running drive first', async () => {
    await drive('2026-03-01')
    await begin()
    await waitFor(() => expect(user()).toBeNull())
    expect(trips()).toEqual([12])
    expect(useQuestions.getState().waiting).toEqual([])
  })

  const leave = async (screen: 'AddRefuel' | 'AddService', key?: string) => {
    const form = formOn({screen, askedFor: '{}'})
    form.hold({draft: {total: '500000'}})
    await form.keep(7, key ? {key, fields: {}} : undefined)
  }

  it('names what was typed in and isn’t saved, or may not be', async () => {
    server.answer({'get /vehicles': ok({data: [{id: 7, ten: 'Vision'}]})})
    await act(() => allVehicles())
    simulatedPhone.network.setReachability('offline')
    await saveRescueContacts(() => [{id: '1', ten: 'Anh Ba', so_dien_thoai: '0901 234 567'}])
    await leave('AddRefuel')
    await leave('AddService', 'key1')
    await begin()
    const unsent = {records: '1 số cứu hộ · Lần đổ xăng (Vision)'}
    const unsure = {records: 'Bảo dưỡng (Vision)'}
    await reply(
      `${translate('profile.logout_unsent', unsent)} ${translate('profile.logout_unsure', unsure)}`,
      'Huỷ',
    )
    expect(user()).toEqual(an)
  })

  it('asks nothing about a form whose record turns out to be stored', async () => {
    await leave('AddRefuel', 'key1')
    server.answer({'get /additions': ok({data: {id: 3}})})
    await begin()
    await waitFor(() => expect(user()).toBeNull())
    expect(useQuestions.getState().waiting).toEqual([])
  })

  it('names what it would lose, and ends no drive of whoever then stays', async () => {
    await drive('2026-03-02')
    simulatedPhone.network.setReachability('offline')
    await begin()
    const unsent = translate('profile.logout_unsent', {records: '1 chuyến'})
    await reply(unsent, 'Huỷ')
    expect(user()).toEqual(an)
    expect(await readState()).toMatchObject({status: 'active', vehicleId: 7, distanceKm: 12})

    // Reached, the server gets the drive so far, and the recorder waits for what follows.
    simulatedPhone.network.setReachability('online')
    server.answer({'post /gps/trips': {status: 503}})
    await press('Đăng xuất')
    await reply('Đăng xuất', 'Đăng xuất')
    await reply(unsent, 'Huỷ')
    expect(await readState()).toMatchObject({status: 'idle', vehicleId: 7, distanceKm: 0})
    server.answer({'post /gps/trips': ok({})})
    const before = trips().length
    await flushPendingGpsTrips()
    expect(trips().slice(before)).toEqual([12])
  })
})

it('deletes the account for its address, and leaves nothing of it on the phone', async () => {
  await kv.set('obd_vehicle_capabilities_by_vin', '{"RLH1": {}}')
  server.answer({
    'delete /profile': ({data}) =>
      JSON.parse(data).confirm_email === an.email
        ? ok({data: null})
        : {status: 422, data: {message: 'No', errors: {confirm_email: ['Không khớp.']}}},
  })
  await open('Profile')
  await press('Xoá tài khoản')
  await reply('Xoá tài khoản', 'Tiếp tục')
  type('Email', 'someone@example.com')
  await press('Xoá tài khoản vĩnh viễn')
  await screen.findByText('Không khớp.')
  expect(user()).toEqual(an)

  type('Email', an.email)
  expect(screen.queryByText('Không khớp.')).toBeNull()
  await press('Xoá tài khoản vĩnh viễn')
  await waitFor(() => expect(user()).toBeNull())
  await waitFor(async () => expect(await kv.get('obd_vehicle_capabilities_by_vin')).toBeNull())
})

it('leaves nothing on the phone either when the answer to the deletion was lost', async () => {
  connectLayers()
  await kv.set('gps_pending_trips', '[]')
  await kv.set('obd_vehicle_capabilities_by_vin', '{"RLH1": {}}')
  await open('Profile')
  await press('Xoá tài khoản')
  await reply('Xoá tài khoản', 'Tiếp tục')
  type('Email', an.email)
  simulatedPhone.network.answerNext('lost')
  await press('Xoá tài khoản vĩnh viễn')
  await screen.findByText(/^Không nhận được trả lời/)
  await press('Huỷ')

  server.answer({'get /vehicles': {status: 401}})
  await act(() => vehiclesApi.list().catch(() => {}))
  await waitFor(() => expect(user()).toBeNull())
  for (const key of ['gps_pending_trips', 'obd_vehicle_capabilities_by_vin']) {
    await waitFor(async () => expect(await kv.get(key)).toBeNull())
  }
})

it('leaves whoever signed in during a slow deletion signed in', async () => {
  const slow = late()
  server.answer({'delete /profile': slow.answer})
  await open('Profile')
  await press('Xoá tài khoản')
  await reply('Xoá tài khoản', 'Tiếp tục')
  type('Email', an.email)
  await press('Xoá tài khoản vĩnh viễn')
  await press('Huỷ')
  await act(() => beginSession(2))
  await act(async () => slow.give(ok({data: null})))
  expect(user()).toEqual({id: 2})
  expect(useAuthStore.getState().isLoggingOut).toBe(false)
})

describe('the form', () => {
  const pick = async (label: string, name: string) => {
    await press(new RegExp(`^${label}`))
    await press(name)
  }

  it('picks an address without accents and shows the new name everywhere', async () => {
    server.answer({'put /profile': ok({data: {...an, name: 'Bình'}})})
    const {routes} = await open('EditProfile')
    type('Họ và tên', ' Bình ')
    await press(/^Tỉnh\/Thành phố/)
    type('Tìm kiếm', 'ha noi')
    expect(screen.queryByRole('button', {name: 'Huế'})).toBeNull()
    await press('Hà Nội')
    await waitFor(() => screen.getByRole('button', {name: /^Phường\/Xã/}))
    await pick('Phường/Xã', 'Ba Đình')
    await press('Lưu thông tin')
    await reply('Thành công', 'OK')
    await waitFor(() => expect(routes()).toEqual(['Home']))
    expect(server.sent()).toMatchObject({name: 'Bình', tinh: 'Hà Nội', phuong_xa: 'Ba Đình'})
    expect(user()).toMatchObject({name: 'Bình', email: an.email})
  })

  it('undoes nothing that another phone has saved, also if that is heard of late', async () => {
    const slow = late()
    server.answer({'get /auth/me': slow.answer, 'put /profile': failed})
    await open('Profile')
    await press(/^Chỉnh sửa hồ sơ/)
    type('Họ và tên', 'Bình')
    await act(async () => slow.give(ok({data: {...an, phone: '0912345678', dia_chi: '1 Lê Lợi'}})))
    expect(field('Số điện thoại').value).toBe('0912345678')
    server.answer({'get /auth/me': ok({data: {...an, phone: '0987654321', dia_chi: '1 Lê Lợi'}})})
    await press('Lưu thông tin')
    await waitFor(() => expect(server.changes()).toEqual(['put /profile']))
    expect(server.sent()).toMatchObject({name: 'Bình', phone: '0987654321', dia_chi: '1 Lê Lợi'})
  })

  it('keeps what was changed while the account was still being asked for', async () => {
    const slow = late()
    server.answer({'get /auth/me': slow.answer, 'put /profile/locale': ok({data: null})})
    const refreshing = useAuthStore.getState().refresh()
    await act(switchLanguage)
    useAuthStore.getState().setUser({...an, name: 'Bình'})
    slow.give(ok({data: {...an, locale: 'vi'}}))
    await act(() => refreshing)
    expect([useI18nStore.getState().lang, user()?.name]).toEqual(['en', 'Bình'])
    await act(() => useI18nStore.getState().setLang('vi'))
  })

  it('shows nobody else what was asked for the account before', async () => {
    const slow = late()
    server.answer({'get /auth/me': slow.answer})
    await open('Profile')
    await act(() => beginSession(2))
    await act(async () => slow.give(ok({data: an})))
    expect(user()).toEqual({id: 2})
  })

  it('tells nobody else of a change that took until they had signed in', async () => {
    const slow = late()
    server.answer({'put /profile': slow.answer})
    await open('EditProfile')
    await press('Lưu thông tin')
    await act(() => beginSession(2))
    await act(async () => slow.give(ok({data: {...an, name: 'Bình'}})))
    expect(user()).toEqual({id: 2})
    expect(useQuestions.getState().waiting).toEqual([])
  })

  it('offers Vietnam once, and sends no province from abroad', async () => {
    useAuthStore.setState({user: {...an, tinh: 'Huế', phuong_xa: 'Phú Xuân'}})
    await open('EditProfile')
    await press(/^Quốc gia/)
    await screen.findByRole('button', {name: 'Japan'})
    expect(screen.getAllByRole('button', {name: 'Việt Nam'})).toHaveLength(1)
    await press('Japan')
    await press('Lưu thông tin')
    await waitFor(() => expect(server.changes()).toEqual(['put /profile']))
    expect(Object.keys(server.sent())).toEqual(['name', 'phone', 'quoc_gia', 'dia_chi'])
  })

  it('keeps what was typed when it is refused, and tells a list that failed from an empty one', async () => {
    server.answer({
      'get /geo/provinces': failed,
      'put /profile': {status: 422, data: {message: 'No', errors: {phone: ['Sai số.']}}},
    })
    await open('EditProfile')
    type('Số điện thoại', '12')
    await press('Lưu thông tin')
    await screen.findByText('Sai số.')
    expect(field('Số điện thoại').value).toBe('12')
    await press(/^Tỉnh\/Thành phố/)
    await screen.findByText('Đã có lỗi xảy ra')
    expect(screen.queryByText('Chưa có dữ liệu')).toBeNull()
    server.answer({'get /geo/provinces': ok({data: [hue]})})
    await press('Thử lại')
    fireEvent.click(await screen.findByRole('button', {name: 'Huế'}))
  })
})

it.each([
  ['x1@privaterelay.appleid.com', true],
  [' X1@PrivateRelay.AppleID.com ', true],
  ['x1@notprivaterelay.appleid.com', false],
  [undefined, false],
])('knows whether Apple made up %s', (email, isRelay) => {
  expect(isAppleRelayEmail(email)).toBe(isRelay)
})
