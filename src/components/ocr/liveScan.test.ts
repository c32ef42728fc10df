import {pause} from '@/platform/pause'
import {extractOdo} from '@/recognition/odometerPhoto'
import {startLiveScan} from './liveScan'

// Each still is named after what it shows.
jest.mock('@/platform/pictures', () => ({
  pictures: {readText: async (still: string) => [{text: still}]},
}))

const onReading = jest.fn()
const onSteady = jest.fn()
const onTimeout = jest.fn()
let stop: () => void

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
})
afterEach(() => {
  stop()
  jest.useRealTimers()
})

function scan(takeStill: () => Promise<string>) {
  const stills = jest.fn(takeStill)
  stop = startLiveScan({takeStill: stills, read: extractOdo, onReading, onSteady, onTimeout})
  return stills
}

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

it.each([
  ['the second equal reading', ['23456', '23456', '99999'], '23456', 2],
  ['nothing before a reading repeats', ['23456', '23457', '23457'], '23457', 3],
  ['no reading across one that failed to show', ['23456', '-', '23456', '23456'], '23456', 4],
  ['a reading in spite of a broken still', ['23456', 'broken', '23456'], '23456', 3],
])('locks in on %s', async (_, shown, reading, count) => {
  const stills = scan(async () => {
    const still = shown[stills.mock.calls.length - 1] ?? ''
    if (still === 'broken') throw new Error('out of focus')
    return still
  })
  await pass(5000)
  expect(onSteady.mock.calls).toEqual([[reading, reading]])
  expect(stills).toHaveBeenCalledTimes(count)
})

it('gives up after 45 seconds and keeps what it read last', async () => {
  let kilometres = 10_000
  const stills = scan(async () => String(kilometres++))
  await pass(46_000)
  expect(onTimeout).toHaveBeenCalledTimes(1)
  expect(onSteady).not.toHaveBeenCalled()
  const count = stills.mock.calls.length
  await pass(10_000)
  expect(stills).toHaveBeenCalledTimes(count)
})

it('gives a slow phone longer pauses, and drops a reading that comes after its end', async () => {
  const at: number[] = []
  const begun = Date.now()
  scan(async () => {
    at.push(Date.now() - begun)
    await pause(1600)
    return '23456'
  })
  await pass(600 + 1600 + 700)
  expect(at).toEqual([600, 2900])
  expect(onReading).toHaveBeenCalledTimes(1)
  stop()
  await pass(5000)
  expect(onReading).toHaveBeenCalledTimes(1)
  expect(onSteady).not.toHaveBeenCalled()
})
