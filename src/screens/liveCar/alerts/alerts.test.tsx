import {QueryClientProvider} from '@tanstack/react-query'
import {act, render, screen} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import type {Finding} from '@/data/findings'
import type {CarValues} from '@/screens/liveCar/car/liveNumbers'
import type {LiveSnapshot} from '@/services/obd/elm327'
import {testCar} from '../../../../test/liveCar'
import type {LiveCar} from '../car/liveCar'
import {DataDoubts, Findings} from './SafetyAlerts'

const overheated = {
  ruleId: 'engine_overheat',
  severity: 'critical',
  can_drive: 'stop',
  beta: true,
} as Finding

async function draw(details: Partial<LiveCar>, values?: Partial<CarValues>) {
  const {car} = testCar(details, values)
  await act(async () => {
    render(
      <QueryClientProvider client={queryClient}>
        <DataDoubts car={car} onAskWhoseCar={() => {}} />
        <Findings vehicleId={1} car={car} />
      </QueryClientProvider>,
    )
  })
}

const silent = {type: 'no_data', rawResponse: 'NO DATA\r\r', batteryVoltage: 12.46} as const

it.each<[string, Partial<LiveCar>, Partial<CarValues>, (string | RegExp)[]]>([
  ['another car', {unclaimed: {vin: 'A', vehicleId: 1}}, {}, ['Đây là xe nào?', 'Chọn xe']],
  ['a car that says nothing', {warning: silent}, {}, ['Raw: NO DATA', 'Nguồn OBD2: 12,5V']],
  ['what is wrong with it', {}, {findings: [overheated]}, [/\(.+\)$/]],
  ['a lost link', {isConnected: false}, {smoothed: {} as LiveSnapshot}, [/^Dữ liệu tạm dừng/]],
])('warns of %s', async (_, car, values, words) => {
  await draw(car, values)
  for (const text of words) expect(screen.getByText(text)).toBeTruthy()
})

it.each<[string, LiveCar['warning']]>([
  ['does well', null],
  ['has been read and is switched off', {type: 'no_data', wasRead: true}],
])('says nothing of a car that %s', async (_, warning) => {
  await draw({warning}, {smoothed: {} as LiveSnapshot})
  expect(screen.queryAllByRole('status')).toEqual([])
})

it('calls a car connected only while it is', async () => {
  await draw({warning: silent, isConnected: false})
  expect(screen.queryAllByRole('status')).toEqual([])
})
