import {simulatedPhone} from '@/platform/simulated/phone'
import {secure} from '@/platform/stores'
import {getDeviceId} from './device'

const {operations} = simulatedPhone

it('gives a phone without an id of its own one that stays', async () => {
  operations.fail('app.androidId')
  operations.fail('stores.secure.get')
  expect(await getDeviceId()).toBe('fallback-device')

  operations.heal('stores.secure.get')
  const [first, second] = await Promise.all([getDeviceId(), getDeviceId()])
  expect(first).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/)
  expect([second, await secure.get('app_device_id')]).toEqual([first, first])
})
