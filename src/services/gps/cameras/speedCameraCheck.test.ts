import {HOUR_MS} from '@/data/durations'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useSpeedCameraStore, useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {pass} from '../../../../test/fakeTime'
import {answering, failed, ok} from '../../../../test/server'
import {createSpeedCameraCheck} from './speedCameraCheck'

const {speech} = simulatedPhone
const METRE = 360 / (12_742_000 * Math.PI)
const north = (metres: number) => ({lat: metres * METRE, lng: 105})

const phone = answering(() => ({'get /speed-camera/nearby': ok({cameras: []})}))
const questions = () => phone.asked('get /speed-camera').length

/** A driver on a straight road, past cameras at so many metres. */
async function aDrive(...cameras: number[]) {
  phone.answer({'get /speed-camera/nearby': ok({cameras: cameras.map(north)})})
  const check = createSpeedCameraCheck()
  const at = async (metres: number, seconds = 15) => {
    const before = speech.voice.getState().said.length
    await check.checkSpeedCamera({...north(metres), timestampMs: Date.now()})
    await pass(seconds * 1000)
    const texts = speech.voice
      .getState()
      .said.slice(before)
      .map(({text}) => text)
    const {distanceM} = useSpeedCameraStore.getState()
    return [distanceM, ...texts.map(text => `says ${/\d+/.exec(text)?.[0]}`)].join(' ')
  }
  await at(-5000)
  return {...check, at}
}

beforeEach(() => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  useSpeedCameraStore.getState().set(null)
})
afterEach(() => {
  useSpeedLimitDisplayStore.setState({voiceMuted: false})
  jest.useRealTimers()
})

type Step = [metres: number, outcome: string, seconds?: number]

it.each<[string, number[], Step[]]>([
  [
    'shows a camera from 800 m and speaks from 600 m on',
    [0],
    [
      [-801, ''],
      [-800, '800'],
      [-650, '650'],
      [-599.6, '600 says 600'],
      [-300, '300'],
      [0, '0'],
      [700, '700'],
    ],
  ],
  [
    'speaks again to who comes back',
    [0],
    [
      [-500, '500 says 500'],
      [801, ''],
      [500, '500 says 500'],
    ],
  ],
  [
    'speaks of the next one when it is the nearest, 15 s after the last',
    [0, 300],
    [
      [-100, '100 says 100', 5],
      [160, '140', 5],
      [200, '100', 5],
      [240, '60 says 50'],
    ],
  ],
  [
    'speaks of each once to who stands between two',
    [0, 300],
    [
      [140, '140 says 150'],
      [160, '140 says 150'],
      [140, '140'],
      [160, '140'],
      [140, '140'],
    ],
  ],
])('%s', async (_, cameras, steps) => {
  const {at} = await aDrive(...cameras)
  for (const [metres, outcome, seconds] of steps) expect(await at(metres, seconds)).toBe(outcome)
})

it('asks for cameras again after 1500 m or three minutes, and keeps the old ones without an answer', async () => {
  const {at} = await aDrive(0)
  expect([await at(-3501), questions()]).toEqual(['', 1])
  expect([await at(-3499), questions()]).toEqual(['', 2])
  phone.answer({'get /speed-camera/nearby': failed})
  expect([await at(-700, 170), questions()]).toEqual(['700', 3])
  expect([await at(-700), questions()]).toEqual(['700', 3])
  phone.answer({'get /speed-camera/nearby': ok({})})
  expect([await at(-700), questions()]).toEqual(['700', 4])
  expect([await at(-700), questions()]).toEqual(['', 4])
})

it('speaks on after the clock was set back', async () => {
  const {at} = await aDrive(0, 5000)
  expect(await at(-500)).toBe('500 says 500')
  jest.setSystemTime(Date.now() - HOUR_MS)
  expect(await at(4500)).toBe('500 says 500')
})

it('goes on trying to speak while muted, and shows nothing when switched off', async () => {
  const {at, setEnabled} = await aDrive(0)
  useSpeedLimitDisplayStore.setState({voiceMuted: true})
  expect(await at(-500)).toBe('500')
  useSpeedLimitDisplayStore.setState({voiceMuted: false})
  expect(await at(-450)).toBe('450 says 450')
  setEnabled(false)
  expect(useSpeedCameraStore.getState().distanceM).toBeNull()
  expect(await at(-400)).toBe('')
  setEnabled(true)
  expect(await at(-400)).toBe('400 says 400')
})
