import type {User} from '@/api/account'
import {apiClient} from '@/api/client'
import {queryClient, queryPersister} from '@/api/queryClient'
import {VEHICLES_OFFLINE_CACHE_KEY} from '@/api/vehicles'
import {useI18nStore} from '@/i18n'
import {useQuestions} from '@/platform/dialogs'
import {pause} from '@/platform/pause'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv, secure} from '@/platform/stores'
import {bleService} from '@/services/obd/bleService'
import {useAuthStore} from '@/stores/auth'
import {useObdSessionStore} from '@/stores/obdSession'
import {answering, late, ok} from '../../test/server'
import {connectLayers} from './connections'

const ann = {id: 1, name: 'Ann', email: 'ann@example.com'} as User
const binh = {id: 2, name: 'Bình', email: 'binh@example.com'} as User

const server = answering()

const auth = useAuthStore.getState
const storedToken = () => secure.get('auth_token')

connectLayers()

beforeEach(async () => {
  simulatedPhone.operations.heal()
  useAuthStore.setState({token: null, user: null, isLoading: true, isLoggingOut: false})
  await secure.remove('auth_token')
  await secure.remove('auth_user')
})

const settle = () => pause(20)

describe('a restart', () => {
  it('shows the stored account at once and refreshes it', async () => {
    await auth().setSession('t1', ann)
    useAuthStore.setState({token: null, user: null, isLoading: true})
    const me = late()
    server.answer({'get /auth/me': me.answer})
    const restoring = auth().initialize()
    await settle()
    expect(auth()).toMatchObject({token: 't1', user: ann, isLoading: false})
    me.give(ok({data: {...ann, name: 'Anna'}}))
    await restoring
    expect(auth().user?.name).toBe('Anna')
    expect(await storedToken()).toBe('t1')
  })

  it('stays signed out when half of the session is missing or unreadable', async () => {
    await secure.set('auth_token', 't1')
    await auth().initialize()
    expect(auth()).toMatchObject({token: null, isLoading: false})
    await secure.set('auth_user', '{broken')
    await auth().initialize()
    expect(auth()).toMatchObject({token: null, isLoading: false})
  })

  it('does not sign in again after a logout that overtook it', async () => {
    await auth().setSession('t1', ann)
    useAuthStore.setState({token: null, user: null})
    simulatedPhone.operations.fail('stores.secure.remove', {lateMs: 10, times: 1})
    const me = late()
    server.answer({'get /auth/me': me.answer})
    const restoring = auth().initialize()
    await settle()
    await auth().logout()
    me.give(ok({data: ann}))
    await restoring
    await settle()
    expect(auth().token).toBeNull()
    expect(await storedToken()).toBeNull()
    expect(await secure.get('auth_user')).toBeNull()
  })

  it('takes the account language, unless one chosen here still has to reach the account', async () => {
    server.answer({'get /auth/me': ok({data: {...ann, locale: 'ja'}})})
    await auth().setSession('t1', ann)
    await auth().initialize()
    expect(useI18nStore.getState().lang).toBe('ja')

    await useI18nStore.getState().setLang('en')
    await useI18nStore.getState().setLocalePendingPush(true)
    await auth().initialize()
    expect(useI18nStore.getState()).toMatchObject({lang: 'en', localePendingPush: false})
    expect(server.asked('put /profile/locale').map(({data}) => data)).toEqual(['{"locale":"en"}'])
  })
})

it('shows nobody the vehicles of a session that ended without a logout', async () => {
  await kv.set(VEHICLES_OFFLINE_CACHE_KEY, '{}')
  await auth().setSession('t2', binh)
  await settle()
  expect(await kv.get(VEHICLES_OFFLINE_CACHE_KEY)).toBeNull()
})

describe('a logout', () => {
  it('tells the server once and leaves nothing of the account', async () => {
    await auth().setSession('t1', ann)
    queryClient.setQueryData(['vehicles'], {data: [{id: 1}]})
    await kv.set(VEHICLES_OFFLINE_CACHE_KEY, '{}')
    const lastSessionSaved = {samples: 9, durationSeconds: 60, drivingScore: 88, ts: 0}
    useObdSessionStore.getState().patch({lastSessionSaved})
    await Promise.all([auth().logout(), auth().logout()])
    expect(server.asked('post /auth/logout')).toHaveLength(1)
    expect(auth()).toMatchObject({token: null, user: null, isLoggingOut: false})
    expect(await storedToken()).toBeNull()
    expect(queryClient.getQueryCache().getAll()).toEqual([])
    expect(await queryPersister.restoreClient()).toBeUndefined()
    expect(await kv.get(VEHICLES_OFFLINE_CACHE_KEY)).toBeNull()
    expect(useObdSessionStore.getState().lastSessionSaved).toBeNull()
  })

  it('ends an adapter link that is only just being made', async () => {
    await auth().setSession('t1', ann)
    const connecting = bleService.connect(ADAPTER.id)
    await Promise.all([expect(connecting).rejects.toThrow(), auth().logout()])
    expect(bleService.isConnected()).toBe(false)
  })

  it('ends the session although the phone refuses to delete', async () => {
    jest.spyOn(console, 'warn').mockImplementation(() => {})
    await auth().setSession('t1', ann)
    simulatedPhone.operations.fail('stores.secure.remove')
    await auth().logout()
    expect(auth()).toMatchObject({token: null, isLoggingOut: false})
  })
})

describe('a refused request', () => {
  it('ends the session that it was sent for', async () => {
    server.answer({'get /vehicles': {status: 401}})
    await auth().setSession('t1', ann)
    await expect(apiClient.get('/vehicles')).rejects.toMatchObject({response: {status: 401}})
    expect(auth().token).toBeNull()
  })

  it('leaves the next account alone when it comes late', async () => {
    const refusal = late()
    server.answer({'get /vehicles': refusal.answer})
    await auth().setSession('t1', ann)
    const request = apiClient.get('/vehicles').catch(error => error)
    await settle()
    await auth().logout()
    await auth().setSession('t2', binh)
    refusal.give({status: 401})
    await request
    expect(auth()).toMatchObject({token: 't2', user: binh})
  })

  it.each(['just before', 'right after'])(
    'leaves the next account alone when it comes %s that one begins to sign in',
    async when => {
      const both = [() => auth().logout(), () => auth().setSession('t2', binh)]
      if (when === 'right after') both.reverse()
      await Promise.all(both.map(begin => begin()))
      expect([auth().token, await storedToken()]).toEqual(['t2', 't2'])
    },
  )

  it('asks for the update once at a time', async () => {
    server.answer({'get /vehicles': {status: 426, data: {code: 'client_update_required'}}})
    await Promise.allSettled([apiClient.get('/vehicles'), apiClient.get('/vehicles')])
    const {waiting} = useQuestions.getState()
    expect(waiting).toEqual([expect.objectContaining({cancelable: true})])
  })
})

it('signs a request with the session, else as its caller says, else with a stored token', async () => {
  const authorization = async () => {
    await apiClient.get('/x', {headers: {Authorization: 'Bearer new'}})
    await apiClient.get('/x')
    return server
      .asked('get /x')
      .slice(-2)
      .map(({headers}) => headers.Authorization)
  }
  expect(await authorization()).toEqual(['Bearer new', undefined])
  await secure.set('auth_token', 'left over')
  expect(await authorization()).toEqual(['Bearer new', 'Bearer left over'])
  await auth().setSession('t1', ann)
  expect(await authorization()).toEqual(['Bearer t1', 'Bearer t1'])
})
