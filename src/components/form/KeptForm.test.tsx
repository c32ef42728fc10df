import {CommonActions, useRoute} from '@react-navigation/native'
import {act, cleanup, screen, waitFor} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import {recordsForgotten, sessionBegins} from '@/api/client/session'
import {useCreateService} from '@/api/services'
import {Button} from '@/components/buttons/Button'
import {useVehicleChoice} from '@/components/choices/useVehicleChoice'
import {Text} from '@/components/Text'
import {DAY_MS} from '@/data/durations'
import {useLeaveScreen} from '@/navigation/useLeaveScreen'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {text} from '@/platform/stores/shapes'
import {forget, stored} from '@/platform/stores/stored'
import {DEFAULT_REGION} from '@/region/profile'
import {connectTo} from '../../../test/localBackend'
import {usRegion} from '../../../test/regions'
import {field, openScreen, press, reply, type} from '../../../test/screens'
import {openServer} from '../../../test/wholeApp'
import {BroughtBack} from './BroughtBack'
import {emptyField, odometerInRegion, typed} from './field'
import {KeptForm, useBringBack} from './KeptForm'
import {TextField} from './TextField'
import {useDraft} from './useDraft'
import {useDraftInRegion} from './useDraftInRegion'
import {useSending} from './useSending'

jest.mock('cookie', () => ({}))

let server: Awaited<ReturnType<typeof openServer>>
let other: number
beforeEach(async () => {
  server = await openServer(new Date('2026-03-02T02:00:00Z'))
  other = await server.owner.addVehicle({ten: 'Vios'})
  connectTo(server, server.owner)
  queryClient.clear()
  await forget('upload', 'vehicles')
  sessionBegins(1)
})
afterEach(async () => {
  simulatedPhone.network.setReachability('online')
  await server.close()
})

const plain = {
  loai: 'bao_duong',
  ngay: '2026-03-02',
  odometer: null,
  ghi_chu: null,
  chi_phi: null,
  noi_lam: null,
}

let region = DEFAULT_REGION

function Service() {
  const leave = useLeaveScreen()
  const {vehicleId: askedFor} = useRoute().params as {vehicleId?: number}
  const {vehicle, choose} = useVehicleChoice(askedFor, {isForm: true})
  const [{work, odometer}, change, fill, isTouched] = useDraft({work: '', odometer: emptyField})
  useBringBack(vehicle?.id, isTouched)
  useDraftInRegion(region, fill, odometerInRegion)
  const {mutateAsync: create} = useCreateService()
  const {send} = useSending()
  const save = () =>
    send('save', 'common.save_failed', async () => {
      await create({...plain, vehicle_id: vehicle?.id ?? 0, hang_muc: work})
      leave()
    })
  return (
    <>
      <BroughtBack />
      <Text>For {vehicle?.ten}</Text>
      <Button label="Vios" onPress={() => choose(other)} />
      <TextField label="Work" value={work} onChangeText={work => change({work})} />
      <TextField
        label="Odometer"
        value={odometer.text}
        onChangeText={text => change({odometer: typed(odometer, text)})}
      />
      <Button label="Save" onPress={save} />
    </>
  )
}

const AddService = () => (
  <KeptForm>
    <Service />
  </KeptForm>
)

const LOST = 'Chưa chắc đã lưu, nội dung đã nhập vẫn còn'
const FAILED = 'Chưa lưu được, nội dung đã nhập vẫn còn'
const TWIN = 'Thay lốp ngày 02/03/2026 đã được lưu rồi'

const settled = async () => {
  await act(() => pause(50))
  await waitFor(() => field('Work'))
}
const open = async (vehicleId: number | undefined = server.id) => {
  const {navigation} = await openScreen({AddService}, 'AddService', {vehicleId})
  await screen.findByText(/^For ./)
  await settled()
  return navigation
}
const endApp = async () => {
  cleanup()
  await pause(20)
}
/** What the form opens with. Only if that was left before, it says so. */
async function found(vehicleId?: number) {
  await open(vehicleId)
  const {value} = field('Work')
  expect(screen.queryAllByText(/^Nội dung bạn nhập ngày/)).toHaveLength(value ? 1 : 0)
  return value
}
async function saveOffline(work: string) {
  type('Work', work)
  simulatedPhone.network.setReachability('offline')
  await press('Save')
  await reply(FAILED)
}
const stores = async (vehicle = server.id) =>
  (await server.owner.get(`/services?vehicle=${vehicle}`)).body.data.map(
    ({hang_muc}: {hang_muc: string}) => hang_muc,
  )

it('comes back once its saving has failed, until its user gives it up', async () => {
  await open()
  type('Work', 'T')
  await endApp()
  expect(await found()).toBe('')
  await endApp()

  await open()
  await saveOffline('Thay lốp')
  await endApp()
  expect(await found(other)).toBe('')
  screen.getByText(/^Nội dung bạn nhập cho Altis ngày .* còn dang dở/)
  await endApp()
  expect(await found()).toBe('Thay lốp')
  await endApp()
  const navigation = await open()
  await act(async () => navigation.dispatch(CommonActions.goBack()))
  await reply('Đóng mà không lưu?', 'Đóng')
  await endApp()
  expect(await found()).toBe('')
})

it('comes back in the units that its vehicle has by now', async () => {
  await open()
  type('Odometer', '10001')
  await saveOffline('Thay lốp')
  await endApp()
  region = usRegion
  await found()
  region = DEFAULT_REGION
  expect(field('Odometer').value).toBe('6214')
})

it('comes back when its vehicle is chosen, which stays chosen when the user begins anew', async () => {
  await open(other)
  await saveOffline('Thay lốp')
  await endApp()
  await open()
  await press('Vios')
  await settled()
  expect(field('Work').value).toBe('Thay lốp')
  await press('Xoá')
  await settled()
  expect(field('Work').value).toBe('')
  screen.getByText('For Vios')
})

it('stays away from what was typed before the phone had told of it', async () => {
  await open()
  await saveOffline('Thay lốp')
  await endApp()
  const {get} = simulatedPhone.stores.kv
  const late = jest.spyOn(simulatedPhone.stores.kv, 'get').mockImplementation(async key => {
    if (key === 'unsent_forms_v1') await pause(100)
    return get(key)
  })
  await openScreen({AddService}, 'AddService', {vehicleId: server.id})
  await screen.findByText(/^For ./)
  type('Work', 'Rửa xe')
  await act(() => pause(200))
  late.mockRestore()
  expect(field('Work').value).toBe('Rửa xe')
})

it('comes back also after another record went out in place of what never arrived', async () => {
  await open()
  await saveOffline('Thay lốp')
  await endApp()
  simulatedPhone.network.setReachability('online')
  await openScreen({Service}, 'Service', {vehicleId: server.id})
  await screen.findByText(/^For ./)
  type('Work', 'Rửa xe')
  await press('Save')
  await waitFor(async () => expect(await stores()).toEqual(['Rửa xe']))
  await endApp()
  expect(await found()).toBe('Thay lốp')
})

it('gives way to a new record with one touch', async () => {
  await open()
  await saveOffline('Thay lốp')
  await endApp()
  await open()
  await press('Xoá')
  expect(field('Work').value).toBe('')
  await endApp()
  expect(await found()).toBe('')
})

const onPhone = stored('unsent_forms_v1', text)

it.each([
  [
    'its user has logged out',
    async () => {
      recordsForgotten()
      await forget('upload')
      sessionBegins(1)
    },
  ],
  ['somebody else signs in', () => sessionBegins(2)],
  ['days have passed', () => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 31 * DAY_MS)],
  ['a version that kept it otherwise', () => onPhone.set('[{"id":"1","typed":{"work":"Lốp"}}]')],
])('opens empty after %s', async (_, happen) => {
  await open()
  await saveOffline('Thay lốp')
  await endApp()
  expect(await onPhone.get()).toContain('Thay lốp')
  await happen()
  expect(await found()).toBe('')
  jest.restoreAllMocks()
})

describe('a form whose answer was lost', () => {
  beforeEach(async () => {
    await open()
    type('Work', 'Thay lốp')
    simulatedPhone.network.answerNext('lost')
    await press('Save')
    await reply(LOST)
    await endApp()
    expect(await stores()).toEqual(['Thay lốp'])
  })

  it('opens empty once its record is known to be stored, and then asks nothing about another one', async () => {
    expect(await found()).toBe('')
    screen.getByText(/^Đã lưu nội dung bạn nhập ngày/)
    type('Work', 'Rửa xe')
    await press('Save')
    await waitFor(async () => expect((await stores()).sort()).toEqual(['Rửa xe', 'Thay lốp']))
  })

  it('is given up without being called lost, when the server can’t tell', async () => {
    simulatedPhone.network.setReachability('offline')
    const navigation = await open()
    await act(async () => navigation.dispatch(CommonActions.goBack()))
    await reply('Đóng khi chưa lưu xong?', 'Đóng')
  })

  it('stores it only for the other vehicle that it names by now', async () => {
    simulatedPhone.network.setReachability('offline')
    expect(await found()).toBe('Thay lốp')
    await press('Vios')
    simulatedPhone.network.setReachability('online')
    await press('Save')
    await waitFor(async () => expect(await stores(other)).toEqual(['Thay lốp']))
    expect(await stores()).toEqual([])
  })

  it.each([
    ['stores once what it still says', 'Thay lốp', ['Thay lốp']],
    ['adds what it says by now', 'Rửa xe', ['Rửa xe', 'Thay lốp']],
  ])('%s when it was opened without a network', async (_, work, expected) => {
    simulatedPhone.network.setReachability('offline')
    expect(await found()).toBe('Thay lốp')
    await press('Save')
    await reply(LOST)
    simulatedPhone.network.setReachability('online')
    type('Work', work)
    await press('Save')
    if (expected.length > 1) {
      await reply(TWIN, 'Quay lại')
      await press('Save')
      await reply(TWIN, 'Lần khác, ghi thêm')
    }
    await waitFor(async () => expect((await stores()).sort()).toEqual(expected))
  })
})
