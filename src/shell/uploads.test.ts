import type {User} from '@/api/account'
import {apiClient} from '@/api/client/client'
import type {GpsTrip} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useAuthStore} from '@/stores/auth'
import {enqueueTrip, flushPendingGpsTrips, pendingGpsCount} from '@/sync/GpsTripSyncQueue'
import {answering, ok} from '../../test/server'
import {beginSession} from '../../test/session'
import './backgroundTasks'
import {startNetworkStatusListener} from './networkStatus'

const {network, notifications} = simulatedPhone
const auth = useAuthStore.getState

const server = answering()
const arrived = () =>
  server
    .asked('post /gps/trips')
    .map(({data, headers}) => `${JSON.parse(data).started_at} ${headers.Authorization}`)
const record = (startedAt: string) => enqueueTrip({startedAt} as GpsTrip)

startNetworkStatusListener()

beforeEach(async () => {
  network.setReachability('online')
  await beginSession()
})
afterEach(() => jest.restoreAllMocks())

it('sends what was recorded offline once and in order when the phone is back', async () => {
  network.setReachability('offline')
  for (const trip of ['first', 'second', 'third']) {
    await record(trip)
    await flushPendingGpsTrips()
  }
  expect(arrived()).toEqual([])
  network.setReachability('online')
  await pause(30)
  expect(arrived()).toEqual(['first Bearer t1', 'second Bearer t1', 'third Bearer t1'])
  expect(await pendingGpsCount()).toBe(0)
})

describe('records that wait when a session ends', () => {
  const ends = {
    'the server ended it': () => apiClient.get('/vehicles').catch(() => {}),
    'the user logged out': () => auth().logout(),
    'the server ended it by a message': async () => {
      server.answer({'get /auth/me': {status: 401}})
      notifications.push({title: '', body: '', data: {type: 'force_logout'}})
      await pause(30)
    },
  }

  it.each<[keyof typeof ends, number, string[]]>([
    ['the server ended it', 1, ['waiting Bearer t2', 'own Bearer t2']],
    ['the server ended it', 2, ['own Bearer t2']],
    ['the user logged out', 1, ['own Bearer t2']],
    ['the server ended it by a message', 1, ['waiting Bearer t2', 'own Bearer t2']],
  ])('%s, and account %i signs in', async (end, id, expected) => {
    server.answer({'get /vehicles': {status: 401}, 'post /gps/trips': {status: 503}})
    await record('waiting')
    await flushPendingGpsTrips()
    const before = arrived().length
    await ends[end]()
    expect(auth().token).toBeNull()

    server.answer({'post /gps/trips': ok({})})
    await auth().setSession('t2', {id} as User)
    await record('own')
    await flushPendingGpsTrips()
    expect(arrived().slice(before)).toEqual(expected)
  })

  it('go with the account although the phone refuses to delete them', async () => {
    jest.spyOn(console, 'warn').mockImplementation(() => {})
    network.setReachability('offline')
    await record('waiting')
    simulatedPhone.operations.fail('stores.kv.remove', {error: new Error('busy'), times: 2})
    await auth().logout()
    await record('too late')
    network.setReachability('online')
    await auth().setSession('t2', {id: 2} as User)
    await record('own')
    await flushPendingGpsTrips()
    await pause(30)
    expect(arrived()).toEqual(['own Bearer t2'])
  })
})

it('ends nobody’s session for a message that was about the last one', async () => {
  notifications.push({title: '', body: '', data: {type: 'force_logout'}})
  await pause(30)
  expect(server.asked('get /auth/me')).toHaveLength(1)
  expect(auth().token).toBe('t1')
})

it('leaves a failing server alone, except for what is new', async () => {
  server.answer({'post /gps/trips': {status: 500}})
  for (const trip of ['first', 'second', 'third']) await record(trip)
  const browse = async () => {
    for (let times = 0; times < 30; times++) await apiClient.get('/vehicles')
    await pause(30)
    return arrived().length
  }
  expect(await browse()).toBe(3)
  await record('fourth')
  await flushPendingGpsTrips()
  expect(await browse()).toBe(7)

  const later = Date.now() + 10 * MINUTE_MS
  jest.spyOn(Date, 'now').mockImplementation(() => later)
  expect(await browse()).toBe(11)
  network.setReachability('offline')
  network.setReachability('online')
  expect(await browse()).toBe(15)
})
