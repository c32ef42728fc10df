import type {User} from '@/api/account'
import type {GpsTrip} from '@/api/gpsTrips'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useAuthStore} from '@/stores/auth'
import {enqueueTrip, flushPendingGpsTrips, pendingGpsCount} from '@/sync/GpsTripSyncQueue'
import {connectLayers} from './connections'
import {startNetworkStatusListener} from './networkStatus'

const {network} = simulatedPhone
const auth = useAuthStore.getState

const arrived: string[] = []
const record = (startedAt: string) => enqueueTrip({startedAt} as GpsTrip)
const settle = () => new Promise(resolve => setTimeout(resolve, 30))

connectLayers()
startNetworkStatusListener()

beforeEach(async () => {
  arrived.length = 0
  network.setReachability('online')
  network.setServer(async ({url, data, headers}) => {
    if (url === '/gps/trips')
      arrived.push(`${JSON.parse(data).started_at} ${headers.Authorization}`)
    return {status: 200, data: {}}
  })
  await auth().setSession('t1', {id: 1} as User)
})

it('sends what was recorded offline once and in order when the phone is back', async () => {
  network.setReachability('offline')
  for (const trip of ['first', 'second', 'third']) {
    await record(trip)
    await flushPendingGpsTrips()
  }
  expect(arrived).toEqual([])
  network.setReachability('online')
  await settle()
  expect(arrived).toEqual(['first Bearer t1', 'second Bearer t1', 'third Bearer t1'])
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
  await settle()
  expect(arrived).toEqual(['own Bearer t2'])
})
