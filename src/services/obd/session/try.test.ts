import {TextDecoder, TextEncoder} from 'node:util'
import {setImmediate, clearImmediate} from 'node:timers'
import {simulatedPhone} from '@/platform/simulated/phone'
Object.assign(globalThis, {TextDecoder, TextEncoder, setImmediate, clearImmediate})
jest.mock('cookie', () => ({}))
it('runs', async () => {
  const {aBackend} = await import('../../../../backend/testing')
  const b = await aBackend('empty')
  const me = await b.signIn('demo@example.com')
  console.log(JSON.stringify((await me.get('/vehicles')).body), simulatedPhone.drive.state().seconds)
  jest.useFakeTimers({doNotFake: ['setImmediate', 'clearImmediate', 'nextTick', 'queueMicrotask']})
  console.log(JSON.stringify((await me.get('/vehicles')).body), simulatedPhone.drive.state().seconds)
  await b.close()
})
