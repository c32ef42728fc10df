import type {MapCameraEvent, MapMove} from '@/platform/vectorMap/types'
import {baseZoom, createFollowCamera} from './followCamera'

const at = (speedKmh: number) => ({lat: 10.77, lng: 106.69, heading: 45, speedKmh})

/** A camera on a map that is 300 points high, above a vehicle, and where it was moved. */
function following(speedKmh: number) {
  const moves: {to: MapMove; ms?: number}[] = []
  const camera = createFollowCamera()
  const stop = camera.start()
  camera.follow(at(speedKmh))
  camera.resize({width: 600, height: 300})
  camera.attach({move: (to, how) => moves.push({to, ms: how?.ms}), features: async () => []})
  const gesture = (phase: MapCameraEvent['phase'], zoom: number) =>
    camera.onCamera({phase, byUser: true, center: [106, 10], zoom, bearing: 0, pitch: 60})
  return {camera, moves, gesture, stop, last: () => moves.at(-1)}
}

beforeEach(() => jest.useFakeTimers())

it.each([
  [0, 17.2],
  [30, 16.4],
  [60, 15.6],
  [120, 15.6],
])('shows more of the road the faster the vehicle goes: %s km/h', (speedKmh, zoom) => {
  expect(baseZoom(speedKmh)).toBeCloseTo(zoom)
})

it('jumps to the vehicle, then glides along with it, and keeps it below the middle while tilted', () => {
  const {camera, moves, stop} = following(30)
  camera.follow(at(0))
  expect(moves).toEqual([
    {to: expect.objectContaining({center: [106.69, 10.77], bearing: 45, pitch: 60}), ms: undefined},
    {to: expect.objectContaining({padding: {top: 48, right: 0, bottom: 0, left: 0}}), ms: 900},
  ])
  camera.cycleMode()
  camera.cycleMode()
  expect(moves.at(-1)).toMatchObject({to: {bearing: 0, pitch: 0, padding: {top: 0}}, ms: 350})
  stop()
})

it('nears by four steps at most, and then only shows its controls', () => {
  const {camera, moves, stop} = following(0)
  jest.advanceTimersByTime(5000)
  for (let press = 0; press < 4; press++) camera.zoomBy(1)
  expect(moves.at(-1)?.to.zoom).toBeCloseTo(21.2)
  jest.advanceTimersByTime(5000)
  expect(camera.state.getState().isAwake).toBe(false)
  const before = moves.length
  camera.zoomBy(1)
  expect(moves).toHaveLength(before)
  expect(camera.state.getState().isAwake).toBe(true)
  stop()
})

it.each([
  [60, 14, 14],
  [0, 9, 12.2],
])(
  'leaves the map to a finger, and comes back 15 s later with its zoom',
  (speed, pinched, kept) => {
    const {camera, moves, gesture, stop, last} = following(speed)
    gesture('will', 15)
    gesture('done', pinched)
    const before = moves.length
    jest.advanceTimersByTime(14_000)
    camera.follow(at(speed))
    expect(moves).toHaveLength(before)
    jest.advanceTimersByTime(2000)
    expect(last()?.ms).toBe(700)
    expect(last()?.to.zoom).toBeCloseTo(kept)
    // The arrow waits for the camera.
    expect(camera.state.getState()).toMatchObject({isFollowing: true, isArrowReady: false})
    jest.advanceTimersByTime(850)
    expect(camera.state.getState().isArrowReady).toBe(true)
    stop()
  },
)
