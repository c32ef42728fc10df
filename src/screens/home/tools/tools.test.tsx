import {act, fireEvent, screen, within} from '@testing-library/react'
import {kv} from '@/platform/stores'
import {DEFAULT_REGION, setRegionProfile} from '@/region'
import {malaysianRegion} from '../../../../test/regions'
import {Elsewhere, openScreen, press, reply} from '../../../../test/screens'
import HomeToolsCustomizeScreen from './HomeToolsCustomizeScreen'
import {ALL_HOME_TOOLS} from './tools'
import {offeredTools, useHomeToolsStore} from './toolsStore'

const KEY = 'home_tools_prefs_v1'
const everything = ALL_HOME_TOOLS.map(({key}) => key)
const tools = () => useHomeToolsStore.getState()
const offered = () => offeredTools(tools().order).map(({key}) => key)

beforeEach(async () => {
  await kv.remove(KEY)
  useHomeToolsStore.setState(useHomeToolsStore.getInitialState())
})
afterEach(() => setRegionProfile(DEFAULT_REGION))

it.each([
  [
    '{"order":["service","gone","rescue"],"hidden":["gone","rescue"]}',
    {order: [...new Set(['service', 'rescue', ...everything])], hidden: ['rescue']},
  ],
  ['{"hidden":["service"]}', {order: everything, hidden: ['service']}],
  ['{"order":"service"}', {order: everything, hidden: []}],
  ['{"order":', {order: everything, hidden: []}],
])('takes what it can of the saved %s', async (text, loaded) => {
  await kv.set(KEY, text)
  await tools().loadSaved()
  expect(tools()).toMatchObject(loaded)
  expect(await kv.get(KEY)).toBe(text)
})

it('moves a tool past its neighbour on the screen, whatever the market leaves out between them', async () => {
  setRegionProfile(malaysianRegion)
  const shown = offered()
  const place = shown.indexOf('rescue')
  expect(everything.indexOf('maintenance_schedule')).toBeGreaterThan(
    everything.indexOf('rescue') + 1,
  )
  tools().moveUp('maintenance_schedule')
  expect(offered()).toEqual(shown.toSpliced(place, 2, 'maintenance_schedule', 'rescue'))
  tools().moveDown('maintenance_schedule')
  expect(offered()).toEqual(shown)
  expect([...tools().order].sort()).toEqual([...everything].sort())

  const {order} = tools()
  tools().moveUp(shown[0] ?? '')
  tools().moveDown(shown.at(-1) ?? '')
  tools().moveUp('gone')
  expect(tools().order).toBe(order)
})

describe('the screen that arranges them', () => {
  const open = () =>
    openScreen(
      {
        HomeToolsCustomize: HomeToolsCustomizeScreen,
        AddVehicle: Elsewhere,
        OBDDashboard: Elsewhere,
      },
      'HomeToolsCustomize',
      {vehicleId: 7, vehicleName: 'Vios'},
    )
  const eyes = () => screen.getAllByRole('switch')
  const stored = async () => JSON.parse((await kv.get(KEY)) ?? 'null')

  it('hides tools until four are left, opens a hidden one, and restores them all', async () => {
    setRegionProfile(malaysianRegion)
    const {navigation} = await open()
    const hidden = offered().slice(0, -4)
    // The last one, too many, comes before the screen has drawn those before.
    await act(async () => {
      for (const eye of eyes().slice(0, hidden.length + 1)) fireEvent.click(eye)
    })
    await reply('Phải giữ ít nhất 4 tiện ích trên Trang chủ')
    expect(await stored()).toEqual({order: everything, hidden})
    const stuck = eyes().filter(eye => eye.getAttribute('aria-disabled') === 'true')
    expect(stuck).toEqual(eyes().slice(-4))

    await press(/^Màn hình lái xe.*Đang ẩn/)
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'OBDDashboard',
      params: {vehicleId: 7, vehicleName: 'Vios', startMode: 'gauge'},
    })
    await act(async () => navigation.goBack())

    await press('Khôi phục mặc định')
    await reply('Khôi phục mặc định?', 'Khôi phục mặc định')
    expect(within(document.body).queryByText(/Đang ẩn/)).toBeNull()
    expect(await kv.get(KEY)).toBeNull()
  })
})
