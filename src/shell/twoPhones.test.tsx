import {screen, waitFor} from '@testing-library/react'
import type {Family} from '@/api/cache/changes'
import {queryClient} from '@/api/cache/queryClient'
import {translate} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import EditOdometerScreen from '@/screens/odometer/EditOdometerScreen'
import EditRefuelScreen from '@/screens/refuels/EditRefuelScreen'
import EditReminderScreen from '@/screens/reminders/EditReminderScreen'
import EditServiceScreen from '@/screens/services/EditServiceScreen'
import EditVehicleScreen from '@/screens/vehicles/EditVehicleScreen'
import {connectTo} from '../../test/localBackend'
import {openScreen, press, reply, type} from '../../test/screens'
import {openServer} from '../../test/wholeApp'

jest.mock('cookie', () => ({}))

let server: Awaited<ReturnType<typeof openServer>>
beforeEach(async () => {
  server = await openServer(new Date('2026-03-02T02:00:00Z'))
  connectTo(server, server.owner)
  queryClient.clear()
  useQuestions.setState({waiting: []})
})
afterEach(() => server.close())

const ngay = '2026-03-01'
const screens = {
  EditVehicle: EditVehicleScreen,
  EditRefuel: EditRefuelScreen,
  EditService: EditServiceScreen,
  EditReminder: EditReminderScreen,
  EditOdometer: EditOdometerScreen,
}
type Screen = keyof typeof screens

/** Stores the record that the form is opened with, and tells where it stands. */
async function store(name: Screen, record: object): Promise<{path: string; id: number}> {
  const {owner, id: vehicle_id} = server
  if (name === 'EditVehicle') {
    const path = `/vehicles/${vehicle_id}`
    await owner.put(path, record)
    return {path, id: vehicle_id}
  }
  const kind = {
    EditRefuel: ['/refuels', '/refuels'],
    EditService: ['/services', '/services'],
    EditReminder: [`/vehicles/${vehicle_id}/reminders`, '/reminders'],
    EditOdometer: [`/vehicles/${vehicle_id}/odometer`, '/odometer'],
  }[name]
  const {data} = (await owner.post(kind[0] ?? '', {vehicle_id, ...record})).body
  const {id} = data.reminder ?? data
  return {path: `${kind[1]}/${id}`, id}
}

async function stored(name: Screen, {path, id}: {path: string; id: number}) {
  if (name !== 'EditReminder') return (await server.owner.get(path)).body.data
  const {data} = (await server.owner.get(`/vehicles/${server.id}/reminders`)).body
  return data.find((row: {reminder: {id: number}}) => row.reminder.id === id).reminder
}

const vehicle = {ten: 'Vios', bien_so: '30A-123.45', nam: 2018}
const refuel = {tong_tien: 500_000, so_lit: 20, odometer: 50_010, ngay}
const service = {hang_muc: 'Rửa xe', loai: 'rua_xe', chi_phi: 50_000, ngay}
const reminder = {hang_muc: 'Thay nhớt', loai: 'bao_duong', che_do: 'chu_ky', interval_km: 5000}
const reading = {odometer: 50_010, ngay}

it.each<[Screen, object, object, string | RegExp, string, object]>([
  [
    'EditVehicle',
    vehicle,
    {ten: 'Xe của mẹ', bien_so: '37A-123.45', mau: 'Xanh'},
    'Đời xe',
    '2019',
    {ten: 'Xe của mẹ', bien_so: '37A-123.45', mau: 'Xanh', nam: 2019},
  ],
  [
    'EditRefuel',
    refuel,
    {...refuel, tong_tien: 600_000, so_lit: 24, odometer: 50_020},
    /^Ghi chú/,
    'Shell',
    {tong_tien: 600_000, so_lit: 24, odometer: 50_020, ghi_chu: 'Shell'},
  ],
  [
    'EditRefuel',
    refuel,
    {...refuel, tong_tien: 600_000, so_lit: 24, ghi_chu: 'Shell'},
    /^Tổng tiền/,
    '510000',
    {tong_tien: 510_000, so_lit: 20, gia_lit: 25_500, ghi_chu: 'Shell'},
  ],
  [
    'EditService',
    service,
    {...service, chi_phi: 80_000, noi_lam: 'Gara B'},
    /^Ghi chú/,
    'Sạch',
    {chi_phi: 80_000, noi_lam: 'Gara B', ghi_chu: 'Sạch'},
  ],
  [
    'EditReminder',
    reminder,
    {...reminder, last_done_date: ngay, last_done_odo: 900},
    /^Ghi chú/,
    'Castrol',
    {last_done_date: ngay, last_done_odo: 900, ghi_chu: 'Castrol'},
  ],
  [
    'EditOdometer',
    reading,
    {...reading, odometer: 50_100},
    /^Ghi chú/,
    'Đo lại',
    {odometer: 50_100, ghi_chu: 'Đo lại'},
  ],
])('%s saves only what was changed in it over what another phone saved', async (...form) => {
  const [name, first, changedThere, field, text, expected] = form
  const record = await store(name, first)
  const {id} = record
  await openScreen(screens, name, {
    vehicleId: server.id,
    refuelId: id,
    serviceId: id,
    reminderId: id,
    odometerReadingId: id,
  })
  await screen.findByLabelText(field, {selector: 'input, textarea'})
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  expect((await server.owner.put(record.path, changedThere)).status).toBe(200)
  type(field, text)
  await press(name === 'EditVehicle' ? 'Lưu' : 'Cập nhật')
  await waitFor(async () => expect(await stored(name, record)).toMatchObject(expected))
})

it('saves what was taken back after a save without an answer', async () => {
  const record = await store('EditService', service)
  await openScreen(screens, 'EditService', {serviceId: record.id})
  await screen.findByLabelText(/^Ghi chú/, {selector: 'input, textarea'})
  type(/^Ghi chú/, 'Sạch')
  simulatedPhone.network.answerNext('lost')
  await press('Cập nhật')
  await reply(translate('common.unsaved'))
  type(/^Ghi chú/, '')
  await press('Cập nhật')
  await waitFor(async () =>
    expect(await stored('EditService', record)).toMatchObject({ghi_chu: null}),
  )
})

it.each<[Screen, Family, object]>([
  ['EditVehicle', 'vehicles', vehicle],
  ['EditRefuel', 'refuels', refuel],
  ['EditService', 'services', service],
  ['EditReminder', 'reminders', reminder],
  ['EditOdometer', 'odometer', reading],
])('%s has its list load anew once another phone has deleted the record', async (...form) => {
  const [name, lists, fields] = form
  const record = await store(name, fields)
  const {id} = record
  const params = {
    vehicleId: server.id,
    refuelId: id,
    serviceId: id,
    reminderId: id,
    odometerReadingId: id,
  }
  const field = name === 'EditVehicle' ? 'Đời xe' : /^Ghi chú/
  const list = [lists, 'shown before'] as const
  const isOld = () => queryClient.getQueryState(list)?.isInvalidated
  const {routes} = await openScreen(screens, name, params)
  await screen.findByLabelText(field, {selector: 'input, textarea'})
  queryClient.setQueryData(list, [])
  await server.owner.delete(record.path)
  type(field, '2019')
  await press(name === 'EditVehicle' ? 'Lưu' : 'Cập nhật')
  await waitFor(() => expect(isOld()).toBe(true))
  if (name === 'EditVehicle') return
  await reply('Lỗi', 'OK')
  await waitFor(() => expect(routes()).toEqual(['Home']))

  queryClient.setQueryData(list, [])
  await openScreen(screens, name, params)
  await waitFor(() => expect(isOld()).toBe(true))
})
