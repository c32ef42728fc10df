import {CommonActions} from '@react-navigation/native'
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import dayjs from 'dayjs'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {growing, saveThroughLostAnswer} from '../../../test/lostAnswer'
import {usMarket} from '../../../test/regions'
import {Elsewhere, field, openScreen, press, reply, type} from '../../../test/screens'
import {type Answer, answering, failed, late, ok} from '../../../test/server'
import AddServiceScreen from './AddServiceScreen'
import EditServiceScreen from './EditServiceScreen'

const {operations, permissions, system} = simulatedPhone

const vios = {id: 7, ten: 'Vios', odo_hien_tai: 45_210, is_default: true}
const rebel = {id: 8, ten: 'Rebel', odo_hien_tai: 10_001, market: usMarket}
const wash = {id: 3, vehicle_id: 7, loai: 'rua_xe', hang_muc: 'Rửa xe', ngay: '2026-06-01'}

const server = answering(() => ({
  'get /vehicles': ok({data: [vios, rebel]}),
  'get /odometer': ok({data: [{id: 1, vehicle_id: 7, odometer: 45_210, ngay: '2026-12-05'}]}),
  'get /services': ok({data: []}),
  'get /services/catalog': ok({data: ['Thay nhớt']}),
  'get /services/garages': ok({data: ['Gara Minh Phát']}),
  'get /services/3': ok({data: wash}),
  'post /services': {status: 201, data: {data: wash}},
}))

beforeAll(() => {
  // Files of the phone are read with it; jsdom has none.
  globalThis.fetch = jest.fn(async () => ({blob: async () => new Blob(['picture'])}) as Response)
})
beforeEach(() => permissions.reply('allow'))
afterEach(() => operations.heal())

const open = (name: 'AddService' | 'EditService', params: object = {serviceId: 3}) =>
  openScreen(
    {AddService: AddServiceScreen, EditService: EditServiceScreen, AddReminder: Elsewhere},
    name,
    params,
  )

async function openNew(params = {}) {
  const opened = await open('AddService', params)
  await screen.findByRole('button', {name: 'Gara Minh Phát'})
  return opened
}

/** A field below names that share its label. */
const words = (name: RegExp) => screen.getByRole<HTMLInputElement>('textbox', {name})

const parts = () => Object.fromEntries(server.asked('post').at(-1)?.data as FormData)

describe('the form of a new service', () => {
  it('keeps everything when it is refused, then saves and leads to the reminder it suggests', async () => {
    const refused = {chi_phi: ['Chi phí sai.'], ngay: ['Ngày sai.']}
    server.answer({'post /services': {status: 422, data: {message: 'No', errors: refused}}})
    const {navigation, routes} = await openNew()
    await press('Lưu lần bảo dưỡng')
    await reply('Bạn chưa nhập hạng mục.')
    await press('Thay nhớt')
    type(/^Chi phí/, '1050000')
    await press('Gara Minh Phát')
    await press('Lưu lần bảo dưỡng')
    await reply('Chi phí sai.\nNgày sai.')
    expect(words(/^Hạng mục/).value).toBe('Thay nhớt')

    const suggested_reminder = {
      hang_muc: 'Thay nhớt',
      loai: 'bao_duong',
      che_do: 'chu_ky',
      interval_km: 5000,
      last_done_odo: 45_210,
    }
    const meta = {suggested_reminder, warning: 'Số km quá cao.'}
    server.answer({'post /services': {status: 201, data: {data: wash, meta}}})
    await press('Lưu lần bảo dưỡng')
    await reply('Đã lưu. Số km quá cao.', 'OK')
    await reply('Tạo lời nhắc?', 'Tạo lời nhắc')
    expect(server.sent()).toEqual({
      vehicle_id: 7,
      hang_muc: 'Thay nhớt',
      loai: 'bao_duong',
      chi_phi: 1_050_000,
      odometer: null,
      ngay: dayjs().format('YYYY-MM-DD'),
      noi_lam: 'Gara Minh Phát',
      ghi_chu: null,
    })
    await waitFor(() => expect(routes()).toEqual(['Home', 'AddReminder']))
    expect(navigation.getCurrentRoute()?.params).toMatchObject({
      vehicleId: 7,
      ...suggested_reminder,
    })
  })

  it('is stored once when its answer is lost', async () => {
    const {rows, answers} = growing([], {list: '/services', add: '/services'})
    server.answer(answers)
    const {routes} = await openNew({hang_muc: 'Vá lốp'})
    await saveThroughLostAnswer(() => press('Lưu lần bảo dưỡng'), reply)
    await waitFor(() => expect(routes()).toEqual(['Home']))
    expect(rows).toHaveLength(1)
  })

  it('tells the latest reading of the vehicle that is chosen, and saves only a typed one', async () => {
    await openNew({hang_muc: 'Vá lốp'})
    screen.getByText('Số gần nhất: 45.210 km')
    expect(field(/^ODO \(km\)/).value).toBe('')
    await press('Rebel')
    screen.getByText('Số gần nhất: 6,214 mi')
    type(/^ODO/, '7000')
    expect(screen.queryByText(/^Số gần nhất/)).toBeNull()
    await press('Vios')
    expect(field(/^ODO \(km\)/).value).toBe('11.265')
    await press('Rebel')
    await press('Lưu lần bảo dưỡng')
    expect(server.sent()).toMatchObject({vehicle_id: 8, odometer: 11_265})
  })

  it('has nothing to lose while only another vehicle was chosen', async () => {
    const {navigation, routes} = await openNew()
    await press('Rebel')
    await act(async () => navigation.dispatch(CommonActions.goBack()))
    expect(routes()).toEqual(['Home'])
  })

  it('asks about a cost without its thousand', async () => {
    server.answer({'post /services': failed})
    await openNew({hang_muc: 'Vá lốp'})
    type(/^Chi phí/, '50')
    await press('Lưu lần bảo dưỡng')
    await reply('50đ hay 50.000đ?', '50.000đ')
    await waitFor(() => expect(server.asked('post')).toHaveLength(1))
    expect(server.sent()).toMatchObject({chi_phi: 50_000})
    expect(field(/^Chi phí/).value).toBe('50.000')
  })

  it('takes no amount into another currency, and says so', async () => {
    await openNew({hang_muc: 'Vá lốp'})
    type(/^Chi phí/, '1234500')
    await press('Rebel')
    expect(field(/^Chi phí/).value).toBe('')
    await screen.findByText(/^1.234.500đ đã nhập không đổi sang USD được/)
    type(/^Chi phí/, '74.5')
    await press('Vios')
    expect(field(/^Chi phí/).value).toBe('1.234.500')
    expect(screen.queryByText(/đã nhập không đổi/)).toBeNull()
    type(/^Chi phí/, '')
    await press('Rebel')
    expect(field(/^Chi phí/).value).toBe('74.5')
    type(/^Chi phí/, '')
    await press('Vios')
    await press('Rebel')
    expect(field(/^Chi phí/).value).toBe('')
    type(/^Chi phí/, '80')
    await press('Lưu lần bảo dưỡng')
    expect(server.sent()).toMatchObject({vehicle_id: 8, chi_phi: 80})
  })

  it('sends its receipt along', async () => {
    await openNew({hang_muc: 'Vá lốp'})
    system.prepare('garage')
    await press('Thêm ảnh hoá đơn')
    await screen.findByRole('button', {name: 'Đổi ảnh'})
    await press('Lưu lần bảo dưỡng')
    await waitFor(() => expect(server.asked('post')).toHaveLength(1))
    expect(Object.keys(parts())).toEqual(['vehicle_id', 'hang_muc', 'loai', 'ngay', 'dinh_kem'])
  })
})

describe('a receipt that the server reads', () => {
  const AI = 'Quét hoá đơn bằng AI'

  async function send(answer: Answer | Promise<Answer>) {
    server.answer({'post /services/receipt-ocr': answer})
    await openNew()
    await press(AI)
    system.prepare('garage')
    await reply(AI, 'Chọn từ thư viện')
  }

  it('fills the form, but for what was typed meanwhile', async () => {
    const {answer, give} = late()
    await send(answer)
    await screen.findByRole('button', {name: 'Đang đọc hoá đơn...'})
    type(/^Chi phí/, '900000')
    const read = {tong_tien: '970000', ngay: '2026-12-01', hang_muc: 'Thay nhớt'}
    await act(async () => give(ok({data: read})))
    await waitFor(() => expect(words(/^Hạng mục/).value).toBe('Thay nhớt'))
    expect(field(/^Chi phí/).value).toBe('900.000')
    screen.getByText('01/12/2026')
    // The latest reading is of a later day.
    await waitFor(() => expect(screen.queryByText(/^Số gần nhất/)).toBeNull())
  })

  it('takes its date, but no đồng for a vehicle that counts in dollars', async () => {
    const {answer, give} = late()
    await send(answer)
    await press('Rebel')
    const read = {tong_tien: 970_000, currency: 'VND', ngay: '2026-12-01'}
    await act(async () => give(ok({data: read})))
    await screen.findByText('01/12/2026')
    expect(field(/^Chi phí/).value).toBe('')
  })

  it.each([
    ['nothing can be read', ok({data: {tong_tien: 0, ngay: null}}), /^Không đọc được gì/],
    ['it fails', failed, /^Không đọc được hoá đơn/],
  ])('says so when %s', async (_, answer, message) => {
    await send(answer)
    await waitFor(() => expect(useQuestions.getState().waiting[0]?.message).toMatch(message))
  })

  it('says so when there is no picture to send', async () => {
    operations.fail('pictures.pick')
    await send(failed)
    await reply('Không lấy được ảnh, vui lòng thử lại')
    expect(server.asked('post')).toEqual([])
  })
})

describe('the form of a stored service', () => {
  const stored = {
    ...wash,
    hang_muc_label: 'Car wash',
    ngay: '2026-06-01T17:30:00Z',
    chi_phi: '40.00',
    noi_lam: 'Gara',
  }

  it('keeps its day and a cost of 40, proposes no odometer and clears what was emptied', async () => {
    server.answer({
      'get /services/3': ok({data: stored}),
      'put /services/3': ok({data: stored, meta: {warning: 'Số km quá cao.'}}),
    })
    const {routes} = await open('EditService')
    await screen.findByText('01/06/2026')
    expect(field(/^ODO/).value).toBe('')
    fireEvent.change(words(/^Nơi làm/), {target: {value: ' '}})
    await press('Cập nhật')
    expect(server.changes()).toEqual(['put /services/3'])
    expect(server.sent()).toMatchObject({
      hang_muc: 'Rửa xe',
      ngay: '2026-06-01',
      chi_phi: 40,
      odometer: null,
      noi_lam: null,
    })
    await reply('Đã lưu. Số km quá cao.', 'OK')
    await waitFor(() => expect(routes()).toEqual(['Home']))
  })

  it('leaves the exact figure behind rounded miles alone, and takes it to no other vehicle', async () => {
    server.answer({
      'get /services/3': ok({data: {...wash, vehicle_id: 8, odometer: 10_001}}),
      'put /services/3': failed,
    })
    await open('EditService')
    await waitFor(() => expect(field(/^ODO \(mi\)/).value).toBe('6,214'))
    await press('Vios')
    expect(field(/^ODO \(km\)/).value).toBe('')
    await press('Cập nhật')
    expect(server.sent()).toMatchObject({vehicle_id: 7, odometer: null})
    await reply('Không lưu được')
    await press('Rebel')
    await press('Cập nhật')
    expect(server.sent()).toMatchObject({vehicle_id: 8, odometer: 10_001})
  })

  it('asks before it drops that the stored cost was emptied', async () => {
    server.answer({'get /services/3': ok({data: {...wash, chi_phi: 40_000}})})
    const {navigation, routes} = await open('EditService')
    await waitFor(() => expect(field(/^Chi phí/).value).toBe('40.000'))
    type(/^Chi phí/, '')
    await act(async () => navigation.goBack())
    await reply('Đóng mà không lưu?', 'Đóng')
    expect(routes()).toEqual(['Home'])
  })

  it('can be corrected after its vehicle was sold', async () => {
    server.answer({
      'get /vehicles': ok({data: [rebel]}),
      'get /services/3': ok({data: {...wash, odometer: 45_000}}),
    })
    await open('EditService')
    await screen.findByRole('button', {name: 'Rebel'})
    type(/^Chi phí/, '70000')
    await press('Cập nhật')
    expect(server.sent()).toMatchObject({vehicle_id: 7, chi_phi: 70_000, odometer: 45_000})
  })

  it('opens without the list of vehicles, and is saved once that has come', async () => {
    server.answer({'get /vehicles': failed})
    await open('EditService')
    await screen.findByDisplayValue('Rửa xe')
    server.answer({'get /vehicles': ok({data: [vios]})})
    await press('Thử lại')
    await screen.findByRole('button', {name: 'Vios'})
    await press('Cập nhật')
    expect(server.changes()).toEqual(['put /services/3'])
  })

  it('loses its receipt, unless another one takes its place', async () => {
    const receipt = {...wash, dinh_kem_url: 'https://example.com/receipt.jpg'}
    server.answer({'get /services/3': ok({data: receipt}), 'post /services/3': failed})
    await open('EditService')
    const [ofReceipt] = await screen.findAllByRole('button', {name: 'Xoá'})
    await act(async () => ofReceipt?.click())
    await press('Cập nhật')
    await reply('Không lưu được')
    expect(parts()).toMatchObject({_method: 'PUT', hang_muc: 'Rửa xe', dinh_kem_xoa: '1'})

    system.prepare('garage')
    await press('Thêm ảnh hoá đơn')
    await screen.findByRole('button', {name: 'Đổi ảnh'})
    await press('Cập nhật')
    await reply('Không lưu được')
    expect(parts()).toMatchObject({dinh_kem: expect.objectContaining({name: 'receipt.jpg'})})
    expect(parts()).not.toHaveProperty('dinh_kem_xoa')
  })

  it('is deleted after a question, and closes when it is gone', async () => {
    const {routes} = await open('EditService')
    await screen.findByDisplayValue('Rửa xe')
    server.answer({'delete /services/3': failed})
    await press('Xoá')
    await reply('Xoá lần bảo dưỡng', 'Xoá')
    await reply('Không xoá được')
    const gone = {status: 404, data: {message: 'Không còn nữa.'}}
    server.answer({'delete /services/3': ok({data: null}), 'get /services/3': gone})
    await press('Xoá')
    await reply('Xoá lần bảo dưỡng', 'Xoá')
    await waitFor(() => expect(routes()).toEqual(['Home']))

    const again = await open('EditService')
    await reply('Không còn nữa.')
    await waitFor(() => expect(again.routes()).toEqual(['Home']))
  })
})
