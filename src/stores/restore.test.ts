import {translate} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv, secure} from '@/platform/stores'
import {formatKm} from '@/region'
import {usMarket} from '../../test/regions'
import {useAuthStore} from './auth'
import {restoreSaved} from './restore'
import {useThemeStore} from './theme'

const {operations} = simulatedPhone

const known = () => [
  translate('common.save'),
  useThemeStore.getState().mode,
  useAuthStore.getState().user?.id,
  formatKm(100),
]

it('restores all that work without a screen needs, once, and again only what could not be read', async () => {
  await secure.set('auth_token', 't1')
  await secure.set('auth_user', '{"id":1}')
  await secure.set('app_lang', 'en')
  await secure.set('app_theme', 'light')
  const vehicles = {data: [{id: 3, market: usMarket}]}
  await kv.set('tarquel_vehicles_offline_cache_v1', JSON.stringify(vehicles))

  operations.fail('stores.secure.get')
  await restoreSaved()
  expect(known()).toEqual(['Lưu', 'dark', undefined, '100 km'])
  expect(useAuthStore.getState().isLoading).toBe(false)

  operations.heal()
  operations.forgetCalls()
  await Promise.all([restoreSaved(), restoreSaved()])
  await restoreSaved()
  expect(known()).toEqual(['Save', 'light', 1, '62 mi'])
  const keys = operations.calls('stores.secure.get').map(({args}) => args[0])
  expect(keys).toHaveLength(new Set(keys).size)
})
