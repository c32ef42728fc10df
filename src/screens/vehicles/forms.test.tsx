import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import type {InternalAxiosRequestConfig} from 'axios'
import {queryClient} from '@/api/queryClient'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {malaysianMarket} from '../../../test/regions'
import {field, openScreen, press, reply, type} from '../../../test/screens'
import AddVehicleScreen from './AddVehicleScreen'
import EditVehicleScreen from './EditVehicleScreen'

type Answer = {status: number; data?: unknown}

const vios = {id: 7, ten: 'Vios', tank_capacity_l: 42, country_code: 'VN', is_default: true}
const catalogue = {
  brands: [{id: 1, name: 'Toyota'}],
  models: [{id: 10, brand_id: 1, name: 'Vios'}],
  specs: [{id: 100, model_id: 10, year_from: 2020, tank: 42, comb: 5.7}],
}
const markets = {
  picker: [
    {code: 'VN', name: 'Vietnam', name_vi: 'Việt Nam', currency: 'VND', tier: 'full'},
    {code: 'MY', name: 'Malaysia', currency: 'MYR'},
  ],
  selectable: [malaysianMarket],
}

let answers: Record<string, Answer | Promise<Answer>>
let sent: InternalAxiosRequestConfig[]

beforeEach(() => {
  queryClient.clear()
  useQuestions.setState({waiting: []})
  sent = []
  answers = {
    'get /vehicles': {status: 200, data: {data: [vios]}},
    'get /vehicles/7': {status: 200, data: {data: vios}},
    'get /vehicle-specs/cascade': {status: 200, data: {data: catalogue}},
    'get /markets': {status: 200, data: {data: markets}},
    'post /vehicles': {status: 201, data: {data: {...vios, id: 8}, meta: {}}},
  }
  simulatedPhone.network.setServer(async request => {
    if (request.method !== 'get') sent.push(request)
    return answers[`${request.method} ${request.url}`] ?? {status: 200, data: {data: {}}}
  })
})
afterEach(() => queryClient.clear())

async function open(form: 'AddVehicle' | 'EditVehicle') {
  const {navigation} = await openScreen(
    {AddVehicle: AddVehicleScreen, EditVehicle: EditVehicleScreen},
    form,
    {vehicleId: 7},
  )
  await screen.findByText('Loại nhiên liệu')
  return () => navigation.getCurrentRoute()?.name
}

const alerts = () => screen.queryAllByRole('alert').map(({textContent}) => textContent)
const body = () => JSON.parse(sent.at(-1)?.data)

describe('the form of a new vehicle', () => {
  it('asks for a missing odometer, then saves and closes', async () => {
    const route = await open('AddVehicle')
    type(/^Tên xe/, 'Vios')
    await press('Thêm xe')
    await reply('Chưa nhập ODO?', 'Huỷ')
    expect(sent).toEqual([])
    await press('Thêm xe')
    await reply('Chưa nhập ODO?', 'Bỏ qua, lưu xe')
    await waitFor(() => expect(route()).toBe('Home'))
    expect(body()).toEqual({
      ten: 'Vios',
      fuel_type: 'Xăng',
      is_default: false,
      country_code: 'VN',
      vehicle_type: 'oto',
    })
  })

  it('sends an empty name without a question and shows the refusal, then saves again', async () => {
    answers['post /vehicles'] = {
      status: 422,
      data: {message: 'Xem lại nhé.', errors: {ten: ['Cần có tên xe.']}},
    }
    const route = await open('AddVehicle')
    type('Biển số', '51f167890')
    fireEvent.blur(field('Biển số'))
    await press('Thêm xe')
    await waitFor(() => expect(alerts()).toEqual(['Xem lại nhé.', 'Cần có tên xe.']))
    expect(field('Biển số').value).toBe('51F1-678.90')

    answers['post /vehicles'] = {
      status: 422,
      data: {message: 'Refused', errors: {country_code: ['Chưa hỗ trợ.']}},
    }
    await press('Thêm xe')
    await waitFor(() => expect(alerts()).toEqual(['Chưa hỗ trợ.']))

    answers['post /vehicles'] = {status: 201, data: {data: vios}}
    await press('Thêm xe')
    await waitFor(() => expect(route()).toBe('Home'))
  })

  it('offers to ask for the history of a vehicle with the same VIN before it closes', async () => {
    answers['post /vehicles'] = {
      status: 201,
      data: {data: {...vios, id: 8}, meta: {vin_duplicate: true}},
    }
    const route = await open('AddVehicle')
    await press('Thêm xe')
    await reply('Số khung trùng với xe khác', 'Gửi yêu cầu')
    await reply('OK')
    expect(sent.map(({url}) => url)).toEqual(['/vehicles', '/vehicles/8/transfer-requests'])
    expect(route()).toBe('Home')
  })

  it('keeps what was typed when the country list comes late or the country changes', async () => {
    let giveMarkets = (_: Answer) => {}
    answers['get /markets'] = new Promise(resolve => {
      giveMarkets = resolve
    })
    await open('AddVehicle')
    await press(/^Hãng xe/)
    await press('Toyota')
    await press(/^Dòng xe/)
    await press('Vios')
    expect(field('Đời xe').value).toBe('2020')
    type('Đời xe', '2021')
    await act(async () => giveMarkets({status: 200, data: {data: markets}}))
    await screen.findByText('Việt Nam')
    await press(/^Quốc gia/)
    await press(/Malaysia/)
    expect(field('Đời xe').value).toBe('2021')
    await press('Không thấy xe của bạn? Nhập tay bên dưới.')
    type('Dòng xe', 'Vios G')
    await press(/^Quốc gia/)
    await press(/Việt Nam/)
    expect(field('Dòng xe').value).toBe('Vios G')
    await press('Quay lại chọn từ danh sách')
    expect(screen.getByRole('button', {name: 'Dòng xe, Vios'})).toBeTruthy()
  })
})

describe('the form of a stored vehicle', () => {
  it('refuses a year that can’t be, and sends only what the form holds', async () => {
    const route = await open('EditVehicle')
    type('Đời xe', '1979')
    await press('Lưu')
    await reply('Thiếu thông tin')
    type('Đời xe', '2020')
    await press('Lưu')
    await waitFor(() => expect(route()).toBe('Home'))
    expect(sent.map(({method, url}) => [method, url])).toEqual([['put', '/vehicles/7']])
    expect(body()).toMatchObject({ten: 'Vios', nam: 2020, tank_capacity_l: 42})
    expect(body()).not.toHaveProperty('country_code')
    expect(body()).not.toHaveProperty('odo_ban_dau')
  })

  it('opens with what the server has now, not with what the phone remembers', async () => {
    queryClient.setQueryData(['vehicles', 7], {data: {...vios, ten: 'Old'}}, {updatedAt: 1})
    await open('EditVehicle')
    expect(field(/^Tên xe/).value).toBe('Vios')
    type(/^Tên xe/, 'Mine')
    await act(async () => queryClient.setQueryData(['vehicles', 7], {data: {...vios, ten: 'New'}}))
    expect(field(/^Tên xe/).value).toBe('Mine')
  })

  it('stays when the vehicle can’t be deleted', async () => {
    answers['delete /vehicles/7'] = {status: 500, data: {}}
    const route = await open('EditVehicle')
    await press('Xoá')
    await reply('Xoá xe', 'Xoá')
    await reply('Lỗi')
    expect(route()).toBe('EditVehicle')
    answers['delete /vehicles/7'] = {status: 200}
    await press('Xoá')
    await reply('Xoá xe', 'Xoá')
    await waitFor(() => expect(route()).toBe('Home'))
  })
})
