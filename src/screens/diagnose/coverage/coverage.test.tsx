import {screen} from '@testing-library/react'
import {HOUR_MS} from '@/data/durations'
import {kv} from '@/platform/stores'
import {openScreen, press, type} from '../../../../test/screens'
import {answering, failed, late, ok} from '../../../../test/server'
import {createCoverageList} from './coverageList'
import ObdCoverageScreen from './ObdCoverageScreen'

const KEY = 'obd_custom_pid_coverage_v1'
const row = (vehicle: string, more = {}) => ({
  vehicle,
  slug: vehicle.toLowerCase(),
  signal_count: 2,
  has_odometer: false,
  odometer_experimental: false,
  ...more,
})
const answer = {
  vehicle_count: 4,
  odometer_count: 2,
  vehicles: [
    row('Honda City', {has_odometer: true}),
    row('Kia Morning'),
    row('Honda Civic', {has_odometer: true, odometer_experimental: true}),
    row('Honda CR-V'),
  ],
}
const server = answering(() => ({'get /obd/custom-pids/coverage': ok(answer)}))
const asked = () => server.asked('get /obd').length

const keep = (hours: number, vehicles = answer.vehicles) =>
  kv.set(KEY, JSON.stringify({vehicles, fetchedAt: Date.now() - hours * HOUR_MS}))
afterEach(() => kv.remove(KEY))

it('shows which models are read, by make, and narrows them down', async () => {
  server.answer({'get /obd/custom-pids/coverage': ok('<html>Sign in</html>')})
  await openScreen({ObdCoverage: ObdCoverageScreen}, 'ObdCoverage')
  await screen.findByText(/^Không tải được danh sách/)
  server.answer({'get /obd/custom-pids/coverage': ok(answer)})
  await press('Thử lại')
  await screen.findByText('Honda City')
  expect(screen.getAllByText('Honda')).toHaveLength(2)

  const shown = () => screen.queryAllByText(/^(Honda|Kia) ./).map(({textContent}) => textContent)
  await press('2 đọc được ODO')
  expect(shown()).toEqual(['Honda City', 'Honda Civic'])
  await press('1 thử nghiệm')
  expect(shown()).toEqual(['Honda Civic'])
  await press('2 đọc được ODO')
  await press('1 thử nghiệm')
  type(/^Tìm theo tên xe/, 'honda-c i')
  expect(shown()).toEqual(['Honda City', 'Honda Civic'])
  type(/^Tìm theo tên xe/, 'VinFast')
  screen.getByText('Không tìm thấy xe nào phù hợp.')
})

describe('the list, after a restart', () => {
  const names = ({vehicles}: {vehicles: {vehicle: string}[]}) => vehicles.map(row => row.vehicle)
  const older = [row('Ford Ranger')]

  it('is asked for again after a day, and the old one serves where nobody answers', async () => {
    await keep(23, older)
    expect(names(await createCoverageList()())).toEqual(['Ford Ranger'])
    expect(asked()).toBe(0)
    await keep(24, older)
    server.answer({'get /obd/custom-pids/coverage': failed})
    expect(names(await createCoverageList()())).toEqual(['Ford Ranger'])
    expect(asked()).toBe(1)
    server.answer({'get /obd/custom-pids/coverage': ok(answer)})
    expect(names(await createCoverageList()())).toHaveLength(4)
    expect(names(await createCoverageList()())).toHaveLength(4)
    expect(asked()).toBe(2)
  })

  it('counts as missing where a copy or an answer is none', async () => {
    await kv.set(KEY, JSON.stringify({html: '', fetchedAt: Date.now()}))
    server.answer({'get /obd/custom-pids/coverage': ok('<html>Sign in</html>')})
    await expect(createCoverageList()()).rejects.toThrow()
    expect(asked()).toBe(1)
  })

  it('is fetched once for all who ask meanwhile', async () => {
    const slow = late()
    server.answer({'get /obd/custom-pids/coverage': slow.answer})
    const get = createCoverageList()
    const both = Promise.all([get(), get(true)])
    slow.give(ok(answer))
    const [one, other] = await both
    expect(one).toBe(other)
    expect(asked()).toBe(1)
  })
})
