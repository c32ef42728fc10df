import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {installGlobalErrorHandler, persistFatalError, readLastFatalError} from './crashLog'

const {app, operations} = simulatedPhone

it('remembers the newest crash, whatever was thrown', async () => {
  installGlobalErrorHandler()
  app.crash(new Error('first'))
  expect(await readLastFatalError()).toEqual({
    message: 'first',
    stack: expect.stringContaining('crashLog.test'),
    isFatal: true,
    at: expect.stringMatching(/^2.*\.\d{3}Z$/),
  })
  app.crash('a text', false)
  const {at, ...second} = (await readLastFatalError()) ?? {}
  expect(second).toEqual({message: 'a text', isFatal: false})
})

it('makes nothing worse when the phone refuses to keep it', async () => {
  operations.fail('stores.kv.setAtOnce')
  expect(() => persistFatalError(new Error('lost'), true)).not.toThrow()
  operations.heal()
  await kv.set('last_fatal_error', '{broken')
  expect(await readLastFatalError()).toBeNull()
})
