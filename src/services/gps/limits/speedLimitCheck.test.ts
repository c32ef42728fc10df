import {HOUR_MS} from '@/data/durations'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSpeedLimitDisplayStore, useSpeedLimitStore} from '@/stores/speedWarnings'
import {pass} from '../../../../test/fakeTime'
import {answering, ok} from '../../../../test/server'
import {cellsAround} from './cells'
import {createSpeedLimitCheck} from './speedLimitCheck'
import {__seedForDemo} from './tiles'

answering(() => ({'get /speed-limit/tiles': ok({tiles: []})}))

const {speech} = simulatedPhone
const METRE = 1 / 111_320
/** Roads northwards, 200 m apart. */
const LIMITS = [50, 70, 50]
const WEST = 106.6

const roads = LIMITS.map((maxspeedKmh, index) => ({
  id: index + 1,
  maxspeedKmh,
  highway: 'primary',
  oneway: false,
  layer: 0,
  source: 'inferred',
  points: [
    [10, WEST + 200 * index * METRE],
    [10.1, WEST + 200 * index * METRE],
  ] as [number, number][],
}))

/** A driver who is on one of the roads, or on none. */
function aDrive() {
  const check = createSpeedLimitCheck()
  let lat = 10.05
  const fix = async (seconds: number, speedKmh: number, road = 0, isFirst = false) => {
    const before = speech.voice.getState().said.length
    const prevLat = isFirst ? null : lat
    lat += 20 * METRE
    const lng = WEST + 200 * road * METRE
    const place = {lat, lng, prevLat, prevLng: isFirst ? null : lng, accuracyM: 5}
    const timestampMs = Date.now()
    await check.checkSpeedLimit({...place, heading: null, gpsSpeedKmh: speedKmh, timestampMs})
    await pass(1000)
    const {limitKmh, isOver} = useSpeedLimitStore.getState()
    await pass((seconds - 1) * 1000)
    const texts = speech.voice
      .getState()
      .said.slice(before)
      .map(({text}) => text)
    return [limitKmh, isOver, ...texts.map(text => /\d+/.exec(text)?.[0] ?? 'over')].join(' ')
  }
  return {...check, fix}
}

beforeEach(() => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  const {set} = useSpeedLimitStore.getState()
  set(null, false, null, null, null)
  __seedForDemo(cellsAround(10.05, WEST)[0] ?? '', roads)
})
afterEach(async () => {
  useSpeedLimitDisplayStore.setState({voiceMuted: false})
  useObdSessionStore.getState().clear()
  await kv.remove('speed_limit_warning_enabled')
  jest.useRealTimers()
})

type Step = [seconds: number, speedKmh: number, road: number, outcome: string]

it.each<[string, Step[]]>([
  [
    'says a limit once',
    [
      [5, 40, 0, '50 false 50'],
      [5, 50, 0, '50 false'],
      [5, 51, 0, '50 true'],
    ],
  ],
  [
    'warns after 6 s, then every 25 s',
    [
      [5, 60, 0, '50 true 50'],
      [5, 60, 0, '50 true'],
      [10, 60, 0, '50 true over'],
      [10, 60, 0, '50 true'],
      [5, 60, 0, '50 true'],
      [5, 60, 0, '50 true over'],
    ],
  ],
  [
    'starts its patience anew when the speed was right, and under another limit',
    [
      [5, 80, 0, '50 true 50'],
      [5, 50, 0, '50 false'],
      [5, 80, 0, '50 true'],
      [5, 80, 1, '70 true 70'],
      [5, 80, 1, '70 true'],
      [5, 80, 1, '70 true over'],
    ],
  ],
  [
    'keeps its patience where a street goes on as another way',
    [
      [5, 60, 0, '50 true 50'],
      [5, 60, 2, '50 true'],
      [5, 60, 0, '50 true over'],
    ],
  ],
  [
    'says a limit again after no road was known',
    [
      [5, 40, 0, '50 false 50'],
      [5, 40, 0.5, ' false'],
      [5, 40, 1, '70 false 70'],
      [5, 40, 0.5, ' false'],
      [5, 40, 1, '70 false 70'],
    ],
  ],
])('%s', async (_, steps) => {
  const {fix} = aDrive()
  expect(await fix(5, 60, 0, true)).toBe(' false')
  for (const [seconds, speed, road, outcome] of steps)
    expect(await fix(seconds, speed, road)).toBe(outcome)
})

it('warns on after the clock was set back', async () => {
  const {fix} = aDrive()
  const speeding = async () => [await fix(10, 60), await fix(10, 60)].at(-1)
  expect(await speeding()).toBe('50 true over')
  jest.setSystemTime(Date.now() - HOUR_MS)
  expect(await speeding()).toBe('50 true over')
})

it('knows the road at the end of a bent tunnel by the phone’s heading', async () => {
  const place = {lat: 10.05, lng: WEST, prevLat: 10.05, prevLng: WEST - 1000 * METRE, heading: 0}
  const timestampMs = Date.now()
  await aDrive().checkSpeedLimit({...place, accuracyM: 5, gpsSpeedKmh: 45, timestampMs})
  expect(useSpeedLimitStore.getState().limitKmh).toBe(50)
  await pass(5000)
})

it('shows what it may not say, and says it as soon as it may', async () => {
  const {fix} = aDrive()
  useSpeedLimitDisplayStore.setState({voiceMuted: true})
  expect(await fix(10, 60)).toBe('50 true')
  expect(await fix(10, 60)).toBe('50 true')
  useSpeedLimitDisplayStore.setState({voiceMuted: false})
  expect(await fix(10, 60)).toBe('50 true 50')
  expect(await fix(10, 60)).toBe('50 true over')
})

it('believes the car rather than the satellites, as long as the car answers', async () => {
  const {fix} = aDrive()
  const tell = (speedKmh: number | null) =>
    useLiveValues.setState({fast: {speedKmh, rpm: 0, throttlePct: 0, timestamp: Date.now()}})
  useObdSessionStore.getState().patch({connected: true})
  tell(60)
  expect(await fix(1, 40)).toBe('50 true 50')
  tell(null)
  expect(await fix(1, 40)).toBe('50 false')
  tell(60)
  useObdSessionStore.getState().patch({connected: false})
  expect(await fix(10, 40)).toBe('50 false')
  useObdSessionStore.getState().patch({connected: true})
  expect(await fix(1, 40)).toBe('50 false')
})

it('clears the sign when switched off, stays off, and begins anew when switched on', async () => {
  const {fix, setEnabled} = aDrive()
  expect(await fix(5, 40)).toBe('50 false 50')
  setEnabled(false)
  expect(await fix(5, 40)).toBe(' false')
  expect(await kv.get('speed_limit_warning_enabled')).toBe('false')
  expect(await aDrive().isEnabled()).toBe(false)
  setEnabled(true)
  expect(await fix(5, 40)).toBe('50 false 50')
})
