import {simulatedPhone} from '@/platform/simulated/phone'
import {pass} from '../../../../test/fakeTime'
import {firstMissing, fixObdBackgroundItem, getObdBackgroundStatus} from './backgroundPermissions'

const {operations, permissions, pip} = simulatedPhone

beforeEach(() => {
  jest.useFakeTimers()
  permissions.settings.setState(permissions.settings.getInitialState())
  pip.settings.setState(pip.settings.getInitialState())
  operations.forgetCalls()
})
afterEach(() => {
  operations.heal()
  jest.useRealTimers()
})

const missing = async () => firstMissing(await getObdBackgroundStatus())

it('names what is missing one after the other, and nothing that can’t be read', async () => {
  expect(await missing()).toBe('location')
  permissions.set('location', 'granted')
  expect(await missing()).toBe('notifications')
  permissions.set('notifications', 'granted')
  expect(await missing()).toBe('battery')
  operations.fail('pip.isIgnoringBatteryOptimizations')
  expect(await missing()).toBeNull()
})

it.each([
  ['was granted', 'allow', 2000, undefined],
  ['was refused in the dialog', 'refuse', 2000, undefined],
  ['was refused without a dialog', 'refuse', 0, 'app'],
  ['was refused for good', 'refuseForGood', 2000, 'app'],
] as const)('a permission that %s leads to the right place', async (_, reply, lateMs, page) => {
  permissions.reply(reply)
  operations.fail('permissions.request', {lateMs})
  fixObdBackgroundItem('location')
  await pass(3000)
  expect(operations.calls('links.openSettings')[0]?.args[0]).toBe(page)
})
