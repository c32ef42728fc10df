import {HOUR_MS} from '@/data/durations'
import {during} from '../../test/fakeTime'
import {openServer, startApp} from '../../test/wholeApp'

jest.mock('cookie', () => ({}))

const MORNING = new Date(2026, 2, 2, 9)

it('closes a code that was cleared after the clock was set back between two starts of the app', async () => {
  jest.useFakeTimers({now: MORNING, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  const server = await openServer(MORNING)
  const codes = {vehicle_id: server.id, codes: [{code: 'P0301', description: null}]}

  const first = await startApp(server)
  await first.signIn()
  first.phone.network.setReachability('offline')
  await during((await import('./obdQueues')).enqueueDtcReport(codes))

  jest.setSystemTime(Date.now() - 2 * HOUR_MS)
  const second = await startApp(server, await first.whatIsKept())
  await second.signIn()
  second.phone.network.setReachability('offline')
  const queues = await import('./obdQueues')
  await during(queues.enqueueDtcResolve({vehicle_id: server.id, codes: ['P0301']}))
  second.phone.network.setReachability('online')
  await during(queues.flushPendingDtcReports())
  expect((await server.owner.get(`/obd2/dtc?vehicle_id=${server.id}`)).body.data).toEqual([])
  await server.close()
})
