import {simulatedPhone} from '@/platform/simulated/phone'
import {
  ASK_EVERY_TIME,
  getSelectedDashboardStyleId,
  isStyleUsable,
  pickDashboardStyle,
  setSelectedDashboardStyleId,
} from './styles'

it('remembers a style for each vehicle', async () => {
  await setSelectedDashboardStyleId(7, 'racing')
  await setSelectedDashboardStyleId(8, ASK_EVERY_TIME)
  expect(await Promise.all([7, 8, 9].map(getSelectedDashboardStyleId))).toEqual([
    'racing',
    ASK_EVERY_TIME,
    'analog',
  ])

  const {operations} = simulatedPhone
  operations.fail('stores.kv.get', {error: new Error('locked')})
  expect(await getSelectedDashboardStyleId(7)).toBe('analog')
  operations.heal('stores.kv.get')
})

it('draws needles where a style is unknown, and offers all but one', () => {
  expect(['fan', 'gone', ASK_EVERY_TIME].map(id => pickDashboardStyle(id).id)).toEqual([
    'fan',
    'analog',
    'analog',
  ])
  expect(isStyleUsable(pickDashboardStyle('fleet'))).toBe(false)
})
