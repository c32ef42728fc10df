import {createPollingScheduler, type PollingTask} from './pollingScheduler'
import {ewmaStep} from './smoothedValues'

const link = {connected: true, quality: 'good' as 'good' | 'poor'}
let scheduler: ReturnType<typeof createPollingScheduler>
let runs: string[]
let started: number

/** Notes when it starts, in ms since the scheduler did. */
const task = (id: string, more: Partial<PollingTask> = {}, takesMs = 0): PollingTask => ({
  id,
  tier: 'medium',
  run: async () => {
    runs.push(`${id} ${Date.now() - started}`)
    if (takesMs) await new Promise(resolve => setTimeout(resolve, takesMs))
  },
  ...more,
})

beforeEach(() => {
  jest.useFakeTimers()
  Object.assign(link, {connected: true, quality: 'good'})
  runs = []
  started = Date.now()
  scheduler = createPollingScheduler({
    isConnected: () => link.connected,
    getLinkQuality: () => link.quality,
  })
})
afterEach(() => {
  scheduler.stop()
  jest.useRealTimers()
})

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

it('runs all at once in their order, then each an interval after its last end', async () => {
  scheduler.register(task('slow', {}, 1200))
  scheduler.register(task('always', {intervalMs: 0}))
  scheduler.start()
  await pass(1900)
  expect(runs).toEqual(['slow 0', 'always 1200', 'always 1250', 'always 1500', 'always 1750'])
  scheduler.unregister('always')
  await pass(3000)
  expect(runs.slice(5)).toEqual(['slow 4250'])
})

it('gives a task that is waited for its turn at once', async () => {
  scheduler.register(task('slow', {tier: 'slow'}))
  scheduler.start()
  await pass(9900)
  scheduler.hasten('slow')
  await pass(30_000)
  expect(runs).toEqual(['slow 0', 'slow 10000'])
})

it('rests without a link, and spares a poor one the fast tasks', async () => {
  scheduler.register(task('fast', {tier: 'fast'}))
  scheduler.register(task('medium'))
  link.connected = false
  scheduler.start()
  await pass(1000)
  expect(runs).toEqual([])
  Object.assign(link, {connected: true, quality: 'poor'})
  await pass(1000)
  expect(runs).toEqual(['medium 1250'])
  link.quality = 'good'
  await pass(250)
  expect(runs).toEqual(['medium 1250', 'fast 2250'])
})

it('goes on after a task that fails, and tells of it', async () => {
  const told = jest.spyOn(console, 'error').mockImplementation()
  scheduler.register(task('broken', {run: () => Promise.reject(new Error('NO DATA'))}))
  scheduler.register(task('next'))
  scheduler.start()
  await pass(3500)
  expect(runs).toEqual(['next 250', 'next 3250'])
  expect(told).toHaveBeenCalledWith('[obd:scheduler]', 'broken', 'failed', new Error('NO DATA'))
  told.mockRestore()
})

it('never runs two tasks at once, however often it is stopped and started', async () => {
  scheduler.register(task('long', {}, 2000))
  scheduler.register(task('other'))
  scheduler.start()
  await pass(300)
  scheduler.stop()
  scheduler.start()
  await pass(1700)
  expect(runs).toEqual(['long 0'])
  await pass(2700)
  // The task that was running belongs to what was stopped: all are due anew.
  expect(runs).toEqual(['long 0', 'long 2050', 'other 4050'])
  scheduler.stop()
  expect(scheduler.isRunning()).toBe(false)
  await pass(60_000)
  expect(runs).toHaveLength(3)
})

it('keeps the place and the last end of a task that is replaced', async () => {
  scheduler.register(task('first'))
  scheduler.register(task('second'))
  scheduler.start()
  await pass(0)
  await pass(300)
  scheduler.register(task('first', {tier: 'fast'}))
  await pass(3000)
  expect(runs.slice(0, 3)).toEqual(['first 0', 'second 0', 'first 500'])
  expect(runs.slice(-2)).toEqual(['first 3000', 'second 3000'])
})

it.each([
  [null, null, null],
  [10, null, 10],
  [null, 7, 7],
  [10, 20, 13],
])('smooths %p and %p to %p', (before, reading, after) => {
  expect(ewmaStep(before, reading, 0.3)).toBe(after)
})
