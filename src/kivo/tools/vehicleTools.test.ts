import {DIAGNOSTIC_RULES} from '@/data/diagnosticRules'
import {findingOf} from '@/data/findings'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {SOUND} from '@/services/obd/troubleCodes/carCondition'
import {useObdSessionStore} from '@/stores/obdSession'
import {about, aTalkingCar} from '../../../test/kivo'
import {buildLocalReply} from '../localReply'
import type {AgentToolContext, ToolOutcome} from './types'
import {VehicleContext} from './vehicleContext'
import {buildVehicleTools} from './vehicleTools'

const ask = (
  vehicleIO: Parameters<typeof buildVehicleTools>[0],
  name: string,
  vehicle: Partial<AgentToolContext> = {},
) =>
  buildVehicleTools(vehicleIO)
    .find(tool => tool.name === name)
    ?.execute({}, {...about(1), ...vehicle})

it('takes a failed read for no answer, never for a car without codes', async () => {
  const {vehicleIO} = aTalkingCar()
  expect(await ask(vehicleIO, 'vehicle.readDTC')).toMatchObject({status: 'ok', codes: []})
  vehicleIO.readCondition = async () => null
  await expect(ask(vehicleIO, 'vehicle.readDTC')).rejects.toThrow()
})

it('tells what the codes mean for driving on', async () => {
  const {vehicleIO} = aTalkingCar()
  const code = {code: 'P0524', known: true, can_drive: 'stop'} as const
  vehicleIO.readCondition = async () => ({...SOUND, codes: [code]})
  const outcome = (await ask(vehicleIO, 'vehicle.readDTC')) as ToolOutcome
  expect(buildLocalReply('vehicle.readDTC', outcome, '', about(1))).toMatch(
    /^Không nên chạy tiếp - kiểm tra ngay. .*P0524/,
  )
})

it('keeps the latest values of the live session, each from its own reading', async () => {
  jest.useFakeTimers({now: 100_000})
  const context = new VehicleContext()
  const connect = (connected: boolean) => useObdSessionStore.getState().patch({connected})
  const slow = {oilTempC: null, ambientAirTempC: null, fuelRateLPerHour: null, chargePct: 76}
  const regular = {rpm: 900, speedKmh: 0, coolantTempC: 88, controlModuleVoltage: 14.1}

  connect(true)
  expect(await ask(context, 'vehicle.getSpeed')).toMatchObject({reason: 'no_data_yet'})
  useLiveValues.setState({slow: {...slow, fuelLevelPct: 63, timestamp: 90_000}})
  expect(await ask(context, 'vehicle.getSpeed')).toEqual({
    status: 'ok',
    speed_kmh: null,
    age_seconds: 10,
  })
  useLiveValues.setState({regular: {...regular, fuelLevelPct: 50, timestamp: 97_500} as never})
  expect(await ask(context, 'vehicle.getLiveData')).toEqual({
    status: 'ok',
    rpm: 900,
    speed_kmh: 0,
    coolant_temp_c: 88,
    fuel_level_pct: 63,
    battery_voltage: 14.1,
    age_seconds: 3,
  })
  const battery = () => ask(context, 'vehicle.getBatteryVoltage', {isElectric: true})
  // By the standard value, until the maker's own is read.
  expect(await battery()).toMatchObject({battery_charge_pct: 76})
  const values = {hkmc_ev_soh_niroev: 98, hkmc_ev_soc_bms_niroev: 78}
  useLiveValues.setState({custom: {values, timestamp: 98_000}})
  expect(await battery()).toMatchObject({battery_voltage: 14.1, battery_charge_pct: 78})
  const [overheating] = DIAGNOSTIC_RULES.rules.filter(({id}) => id === 'engine-overheat')
  useLiveValues.setState({findings: overheating && [findingOf(overheating)]})
  const outcome = await ask(context, 'vehicle.getCoolant')
  expect(buildLocalReply('vehicle.getCoolant', outcome as ToolOutcome, '', about(1))).toMatch(
    /^Động cơ quá nhiệt. .*dừng xe.* 88°C/,
  )
  expect(await ask(context, 'vehicle.getBatteryVoltage')).toMatchObject({advice: undefined})
  connect(false)
  expect(await ask(context, 'vehicle.getSpeed')).toMatchObject({reason: 'ble_disconnected'})
  // Otherwise a car whose link broke on the road would count as moving from then on.
  expect(context.getSnapshot()).toBeNull()
  context.dispose()
  jest.useRealTimers()
})
