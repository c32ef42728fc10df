import type {User} from '@/api/account'
import type {GpsTrip} from '@/api/gpsTrips'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useAuthStore} from '@/stores/auth'
import {enqueueTrip, flushPendingGpsTrips, pendingGpsCount} from '@/sync/GpsTripSyncQueue'
import {answering} from '../../test/server'
import {connectLayers} from './connections'
import {startNetworkStatusListener} from './networkStatus'

const {network} = simulatedPhone
const auth = useAuthStore.getState

const server = answering()
const arrived = () =>
  server
    .asked('post /gps/trips')
    .map(({data, headers}) => `${JSON.parse(data).started_at} ${headers.Authorization}`)
const record = (startedAt: string) => enqueueTrip({startedAt} as GpsTrip)

connectLayers()
startNetworkStatusListener()

beforeEach(async () => {
  network.setReachability('online')
  await auth().setSession('t1', {id: 1} as User)
})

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

it('never sends the records of an account under the next one', async () => {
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
