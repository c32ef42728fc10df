import {DAY_MS, MINUTE_MS} from '@/data/durations'
import {refuseAll, useQuestions} from '@/platform/dialogs'
import {driveAt} from '@/platform/simulated/drive'
import {recorded} from '@/platform/simulated/drive/recorded'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {forget} from '@/platform/stores/stored'
import {drivingOn, scoreGpsTripStandalone} from '@/services/drivingScore/tripScore'
import {startObdKeepAlive} from '@/services/obd/session/keepAlive'
import {clearLiveValues, useLiveValues} from '@/services/obd/session/liveValues'
import {useNetworkStatusStore} from '@/stores/network'
import {useObdSessionStore} from '@/stores/obdSession'
import {useSpeedCameraStore, useSpeedLimitStore} from '@/stores/speedWarnings'
import {errands} from '../../../../test/errands'
import {pass} from '../../../../test/fakeTime'
import {fixAt, type Told} from '../../../../test/fixes'
import {answering, late, ok} from '../../../../test/server'
import {beginSession} from '../../../../test/session'
import {useReception} from '../reception'
import {isTrackingActive} from '../tracking'
import {
  autoArmIfReady,
  checkInterruptedTrip,
  defineRecorderTasks,
  disableAutoArm,
  endLeftOutDrive,
  getRoutePoints,
  getTripState,
  handleObdDisconnected,
  leaveOutDrive,
  maybeAutoShutdownStale,
  moveTrip,
  pauseTracking,
  requestPermissionsAndStart,
  resumeInterruptedTrip,
  resumeTracking,
  stopTracking,
} from '.'
import {runSerialized, untilNothingRunsAside} from './chain'
import {handleLocation} from './handleLocation'

const {
  app,
  backgroundTasks,
  location,
  network,
  notifications,
  operations,
  permissions,
  speech,
  system,
} = simulatedPhone
const server = answering(() => ({'post /gps/tracking-lock': ok({}), 'post /gps/trips': ok({})}))
const lockedBy = (holder_device_id: string) => ({status: 409, data: {holder_device_id}})

/** Each test has its day. */
let start = Date.UTC(2026, 2, 2, 2)
let metres = 0

beforeEach(async () => {
  start += DAY_MS
  jest.useFakeTimers({now: start, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  operations.heal()
  await forget('phone')
  await beginSession()
  defineRecorderTasks()
  app.setState('active')
  permissions.reply('allow')
  for (const kind of ['location', 'backgroundLocation', 'notifications'] as const)
    permissions.set(kind, 'granted')
  location.settings.setState({servicesOn: true, reception: 'good'})
  notifications.settings.setState({tray: []})
  notifications.setForegroundRule(() => true)
  useObdSessionStore.getState().clear()
  metres = 0
})
afterEach(async () => {
  clearLiveValues()
  await stopTracking(false)
  backgroundTasks.kill({stillRunning: false})
  jest.useRealTimers()
})

/** A position every five seconds, at one speed. */
async function drive(minutes: number, kmh = 36): Promise<void> {
  for (let left = minutes * MINUTE_MS; left > 0; left -= 5000) {
    jest.setSystemTime(Date.now() + 5000)
    metres += (kmh / 3.6) * 5
    await arrive({kmh})
  }
}

/** By what the linked car says. */
async function driveOff(): Promise<void> {
  const fast = {rpm: 2000, speedKmh: 36, throttlePct: 20, timestamp: Date.now()}
  useLiveValues.setState({fast})
  await pass(100)
}

const arrive = (told: Told = {}) =>
  runSerialized(() => handleLocation(fixAt(Date.now(), {metres, ...told})))

const running = () => [...backgroundTasks.running]
const vanish = (minutes: number) => jest.setSystemTime(Date.now() + minutes * MINUTE_MS)
const notices = () => notifications.settings.getState().tray.map(({body}) => body)
const sent = () => server.asked('post /gps/trips').map(({data}) => JSON.parse(data))
/** The vehicles that other phones may record again. */
const releases = () =>
  server.asked('delete /gps/tracking-lock').map(({data}) => JSON.parse(data).vehicle_id)
const vehicle = (vehicleId: number) => ({vehicleId, unclaimed: null})
/** The phone takes no more trips into their queue, until the returned function is called. */
function fillPhone(): () => void {
  const {set} = kv
  const full = jest.spyOn(kv, 'set').mockImplementation(async (key, text) => {
    if (key === 'gps_pending_trips') throw new Error('disk full')
    await set(key, text)
  })
  return () => full.mockRestore()
}
/** Starts with a user who doesn't want the position known all the time. */
async function startUndisclosed() {
  const result = requestPermissionsAndStart(7)
  const off = useQuestions.subscribe(({waiting}) => waiting.length && refuseAll())
  return result.finally(off)
}
/** The app is killed, and its task with it. */
const kill = () => backgroundTasks.kill({stillRunning: false})

it('records a trip with a point for each position, and waits for the next one', async () => {
  expect(await requestPermissionsAndStart(7)).toEqual({ok: true, backgroundGranted: true})
  await drive(10)
  await drive(6, 0)
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([
    {
      vehicle_id: 7,
      started_at: new Date(start + 5000).toISOString(),
      ended_at: new Date(start + 10 * MINUTE_MS + 5000).toISOString(),
      distance_km: 5.9,
      avg_speed_kmh: 36,
      driving_time_seconds: 595,
      idle_time_seconds: 5,
      ghi_chu: null,
    },
  ])
  expect(sent()[0].route_points).toHaveLength(10 * 12 + 1)
  expect(await getTripState()).toMatchObject({status: 'idle', vehicleId: 7, distanceKm: 0})
  expect([await getRoutePoints(), await isTrackingActive()]).toEqual([[], true])
})

it.each(errands)(
  'records an errand of $km km as it was driven',
  async ({km, seconds, positions}) => {
    await requestPermissionsAndStart(7)
    const parked = Array(70).fill(positions.at(-1))
    for (const position of [...positions, ...parked]) {
      jest.setSystemTime(Date.now() + 5000)
      await arrive(position)
    }
    await untilNothingRunsAside()
    const [trip] = sent()
    expect(Math.abs(trip.distance_km / km - 1)).toBeLessThan(0.05)
    const lasted = (Date.parse(trip.ended_at) - Date.parse(trip.started_at)) / 1000
    expect(Math.abs(lasted - seconds)).toBeLessThan(15)
    const {distance_km: distanceKm, route_points: routePoints} = trip
    expect(scoreGpsTripStandalone({distanceKm, driving: drivingOn(routePoints)})?.score).toBe(100)
  },
)

it('makes of the simulated drive the trip that the simulated phone and server say', async () => {
  const states = Array.from({length: 12 * 16}, (_, look) => driveAt(look * 5))
  await requestPermissionsAndStart(7)
  for (const {latitude, longitude, speedKmh} of states) {
    const {timestamp, coords} = fixAt(Date.now(), {kmh: speedKmh, accuracy: 25})
    await runSerialized(() => handleLocation({timestamp, coords: {...coords, latitude, longitude}}))
    jest.setSystemTime(Date.now() + 5000)
  }
  await stopTracking()
  await untilNothingRunsAside()
  const {distanceKm, routePoints, ...trip} = recorded(states, start)
  expect(sent()).toMatchObject([
    {
      started_at: trip.startedAt,
      ended_at: trip.endedAt,
      avg_speed_kmh: trip.avgSpeedKmh,
      max_speed_kmh: trip.maxSpeedKmh,
      idle_time_seconds: trip.idleTimeSeconds,
      driving_time_seconds: trip.drivingTimeSeconds,
    },
  ])
  expect(sent()[0].route_points).toHaveLength(routePoints.length)
  expect(sent()[0].distance_km / distanceKm).toBeCloseTo(1, 1)
})

it('makes one trip of an errand with a halt of four minutes', async () => {
  await requestPermissionsAndStart(7)
  await drive(2)
  await drive(4, 0)
  await drive(2)
  await drive(6, 0)
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([{idle_time_seconds: 245, driving_time_seconds: 235}])
})

it('bridges 12 minutes without positions after a long light, and says so', async () => {
  await requestPermissionsAndStart(7)
  await drive(3)
  await drive(4.5, 0)
  vanish(12)
  metres += 15_000
  // In a jam at the other end.
  await drive(1, 1)
  await drive(3)
  await stopTracking()
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([
    {distance_km: 18.6, ghi_chu: expect.stringContaining('mất tín hiệu')},
  ])
  expect(sent()[0].driving_time_seconds).toBeCloseTo(18 * 60, -2)
})

it('counts the first metres of a trip also when the app is killed on them', async () => {
  await requestPermissionsAndStart(7)
  await drive(1 / 6)
  kill()
  vanish(1)
  metres += 600
  expect(await maybeAutoShutdownStale()).toBe(false)
  await requestPermissionsAndStart(7)
  await drive(5)
  const {startedAt, distanceKm} = await getTripState()
  expect([startedAt, distanceKm]).toEqual([
    new Date(start + 5000).toISOString(),
    expect.closeTo(3.65, 2),
  ])
})

it('makes two trips of two drives with an hour in a car park between them', async () => {
  await requestPermissionsAndStart(7)
  await drive(10)
  const lastSeen = Date.now()
  vanish(60)
  await drive(10)
  await stopTracking()
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([
    {distance_km: 5.9, ended_at: new Date(lastSeen).toISOString()},
    {distance_km: 5.9, started_at: new Date(lastSeen + 60 * MINUTE_MS + 5000).toISOString()},
  ])
  expect(notices()).toEqual([expect.stringContaining('5,9 km')])
})

it.each(['heard again an hour later', 'looked after meanwhile'])(
  'notes nothing on a trip that ended in a garage, %s',
  async how => {
    await requestPermissionsAndStart(7)
    await drive(10)
    await drive(1 / 12, 15)
    vanish(60)
    if (how === 'looked after meanwhile') expect(await maybeAutoShutdownStale()).toBe(true)
    else await drive(1)
    await untilNothingRunsAside()
    expect(sent()).toMatchObject([{distance_km: 6, ghi_chu: null}])
    expect(notices().join()).not.toContain('mất tín hiệu')
  },
)

it('makes two trips of two drives also when it is started by hand before the second', async () => {
  await requestPermissionsAndStart(7)
  await drive(10)
  vanish(60)
  expect(await requestPermissionsAndStart(7)).toMatchObject({ok: true})
  await untilNothingRunsAside()
  await drive(10)
  await stopTracking()
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([{distance_km: 5.9}, {distance_km: 5.9}])
})

it('ends the phone’s background job before the server answers, and keeps the timers until then', async () => {
  const define = jest.spyOn(backgroundTasks, 'defineLocationTask')
  defineRecorderTasks()
  const [, job] = define.mock.calls[0] ?? []
  define.mockRestore()
  await requestPermissionsAndStart(7)
  await drive(1)
  await untilNothingRunsAside()
  const {answer, give} = late()
  server.answer({'post /gps/tracking-lock': answer})
  operations.forgetCalls()
  const timers = () => operations.calls().filter(({operation}) => operation.startsWith('runtime.'))
  for (const seconds of [200, 205]) {
    metres += 50
    await job?.([fixAt(start + 60_000 + seconds * 1000, {metres, kmh: 36})])
  }
  expect(timers().map(({operation}) => operation)).toEqual(['runtime.holdTimers'])
  expect((await getTripState()).lastTs).toBe(start + 265_000)
  give(ok({}))
  await untilNothingRunsAside()
  await jest.advanceTimersByTimeAsync(0)
  expect(timers().at(-1)?.operation).toBe('runtime.releaseTimers')
})

it('goes no way twice for positions that others have overtaken', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const {distanceKm} = await getTripState()
  for (let count = 0; count < 30; count++) {
    const overtaken = fixAt(Date.now() - 2500, {metres: metres - 25})
    await drive(1 / 12)
    await runSerialized(() => handleLocation(overtaken))
  }
  expect((await getTripState()).distanceKm - distanceKm).toBeCloseTo(1.5, 2)
})

it('keeps the route in order when the clock is set back on the way', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  vanish(-3)
  await drive(5, 72)
  const times = (await getRoutePoints()).map(({ts}) => ts)
  expect(times).toHaveLength(10 * 12)
  expect(times).toEqual([...times].sort((one, other) => one - other))
  const {startedAt} = await getTripState()
  expect(times[0]).toBe(Date.parse(startedAt ?? ''))
})

it('records one trip at its right time when the phone learns the time only on the way', async () => {
  jest.setSystemTime(MINUTE_MS)
  await requestPermissionsAndStart(7)
  await drive(2)
  jest.setSystemTime(start)
  await drive(8)
  await drive(6, 0)
  await untilNothingRunsAside()
  const [{started_at, distance_km, driving_time_seconds, route_points}, ...others] = sent()
  expect(others).toEqual([])
  expect((Date.parse(started_at) - start) / MINUTE_MS).toBeCloseTo(-2, 0)
  expect(route_points[0].ts).toBe(Date.parse(started_at))
  expect([distance_km, driving_time_seconds]).toEqual([5.9, 590])
})

it('measures the whole way of positions that come all at once, and stays awake for their drive', async () => {
  const define = jest.spyOn(backgroundTasks, 'defineLocationTask')
  defineRecorderTasks()
  const deliver = define.mock.calls[0]?.[1]
  define.mockRestore()
  await requestPermissionsAndStart(7)
  const fixes = Array.from({length: 25 * 12}, (_, count) => {
    const driven = Math.max(0, count - 5 * 12)
    return fixAt(start + count * 5000, {metres: driven * 50, kmh: driven && 36})
  })
  vanish(25)
  await deliver?.(fixes)
  expect(await getTripState()).toMatchObject({status: 'active', hadGap: false})
  expect((await getTripState()).distanceKm).toBeCloseTo(11.9, 1)
  expect(await isTrackingActive()).toBe(true)
})

it.each([
  ['on a phone whose clock is behind', -30],
  ['after a short silence', 14],
  ['after an hour in a car park', 60],
])('ends a trip by hand when the drive ended, %s', async (_, silence) => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const lastSeen = Date.now()
  vanish(silence)
  await stopTracking()
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([{ended_at: new Date(lastSeen).toISOString()}])
})

it('goes on while the server takes its time with the last trip', async () => {
  const {answer, give} = late()
  server.answer({'post /gps/trips': answer})
  await requestPermissionsAndStart(7)
  await drive(10)
  await drive(6, 0)
  await drive(1)
  expect((await getTripState()).status).toBe('active')
  give(ok({}))
  await untilNothingRunsAside()
})

it('keeps a trip that the full phone refuses to queue, apart from the next one', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const lastSeen = Date.now()
  server.answer({'post /gps/trips': {status: 503}})
  const makeRoom = fillPhone()
  expect(await stopTracking()).toBeNull()
  vanish(5)
  expect(await requestPermissionsAndStart(7)).toMatchObject({reason: 'no_room'})
  expect(notices()).toEqual([expect.stringContaining('hết dung lượng')])

  makeRoom()
  server.answer({'post /gps/trips': ok({})})
  expect(await requestPermissionsAndStart(7)).toMatchObject({ok: true})
  await drive(5)
  await stopTracking()
  await untilNothingRunsAside()
  const ends = new Map(sent().map(({started_at, ended_at}) => [started_at, ended_at]))
  expect([...ends.values()]).toEqual([lastSeen, Date.now()].map(at => new Date(at).toISOString()))
})

it('leaves a trip that waits for room to its vehicle when the next car turns out to be another, and yet another', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  server.answer({'post /gps/trips': {status: 503}})
  const makeRoom = fillPhone()
  await drive(11, 0)
  await moveTrip(vehicle(7), vehicle(8))
  await moveTrip(vehicle(8), vehicle(9))
  makeRoom()
  server.answer({'post /gps/trips': ok({})})
  await drive(5)
  await stopTracking()
  await untilNothingRunsAside()
  expect([...new Set(sent().map(({vehicle_id}) => vehicle_id))]).toEqual([7, 9])
})

it('stays off once a trip is queued that was ended by hand on a full phone', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  await autoArmIfReady(7)
  await drive(5)
  server.answer({'post /gps/trips': {status: 503}})
  const makeRoom = fillPhone()
  // Behind a dark screen, positions go on for the sake of the adapter's link.
  app.setState('background')
  expect(await stopTracking()).toBeNull()
  await drive(1)
  makeRoom()
  await drive(5)
  expect(await getTripState()).toMatchObject({status: 'idle', vehicleId: null, ended: null})
})

it('records the whole drive on a phone without any room, and keeps it until there is some', async () => {
  server.answer({'post /gps/trips': {status: 503}})
  operations.fail('stores.kv.set')
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  expect(await autoArmIfReady(7)).toEqual({armed: true})
  await drive(30)
  await drive(6, 0)
  expect(notices()).toEqual([expect.stringContaining('hết dung lượng')])

  operations.heal()
  server.answer({'post /gps/trips': ok({})})
  await drive(1, 0)
  await untilNothingRunsAside()
  expect(sent().at(-1)).toMatchObject({distance_km: 17.9, ghi_chu: null})
  expect(sent().at(-1).route_points).toHaveLength(361)
})

it('loses no trip while the phone cannot be read', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const {distanceKm} = await getTripState()
  operations.fail('stores.kv.get')
  await expect(arrive()).rejects.toThrow()
  operations.heal()
  await drive(1)
  expect((await getTripState()).distanceKm).toBeGreaterThan(distanceKm)
})

it.each([16, 9, 0.5, -9, -16])(
  'records all of a drive, by the time of the satellites, on a phone %p minutes ahead',
  async ahead => {
    await requestPermissionsAndStart(7)
    await untilNothingRunsAside()
    /** Positions have the time of the satellites, but for those that the phone finds without them. */
    async function driveBySatellites(minutes: number) {
      for (let left = minutes * MINUTE_MS; left > 0; left -= 5000) {
        jest.setSystemTime(Date.now() + 5000)
        metres += 50
        await runSerialized(() => handleLocation(fixAt(Date.now() - ahead * MINUTE_MS, {metres})))
      }
    }
    await driveBySatellites(3)
    await pauseTracking()
    await resumeTracking()
    await driveBySatellites(2)
    expect(await maybeAutoShutdownStale()).toBe(false)
    vanish(-60)
    expect(await maybeAutoShutdownStale()).toBe(false)
    await stopTracking()
    await untilNothingRunsAside()
    const [{started_at, ended_at}] = sent()
    expect(Date.parse(ended_at) - Date.parse(started_at)).toBe(59 * 5000)
  },
)

it('measures again when the user goes on with a trip that was paused when the app was killed', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await pauseTracking()
  kill()
  expect(await resumeInterruptedTrip()).toMatchObject({ok: true})
  const {distanceKm} = await getTripState()
  await drive(1)
  expect((await getTripState()).distanceKm - distanceKm).toBeGreaterThan(0.5)
})

it('counts no way of a pause in which the app was killed, also without reception', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await pauseTracking()
  kill()
  vanish(8)
  metres += 6000
  location.settings.setState({reception: 'none'})
  const {distanceKm} = await getTripState()
  const resumed = resumeInterruptedTrip()
  await jest.advanceTimersByTimeAsync(20_000)
  expect(await resumed).toMatchObject({ok: true})
  await drive(2)
  // The first position only tells from where the way counts.
  expect((await getTripState()).distanceKm - distanceKm).toBeCloseTo(1.15, 1)
})

it('counts nothing while paused, and resumes without reception', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const {distanceKm} = await getTripState()
  await pauseTracking()
  location.settings.setState({reception: 'none'})
  await drive(5)
  const resumed = resumeTracking()
  await jest.advanceTimersByTimeAsync(10_000)
  await resumed
  await drive(1)
  expect((await getTripState()).distanceKm - distanceKm).toBeCloseTo(0.6, 1)
})

it('keeps the running trip of its vehicle at a new start, and ends that of another', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await requestPermissionsAndStart(7)
  expect((await getTripState()).distanceKm).toBeGreaterThan(2)
  await requestPermissionsAndStart(8)
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([{vehicle_id: 7}])
  expect(await getTripState()).toMatchObject({status: 'idle', vehicleId: 8, distanceKm: 0})
})

it("says of a killed recorder's trip that it may be short, also when another vehicle ends it", async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  kill()
  await requestPermissionsAndStart(8)
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([
    {vehicle_id: 7, ghi_chu: expect.stringContaining('có thể dài hơn')},
  ])
})

it.each([
  ['vehicle_locked', () => server.answer({'post /gps/tracking-lock': lockedBy('other')})],
  ['foreground_denied', () => permissions.set('location', 'refusedForGood')],
  [
    'location_off',
    () => {
      location.settings.setState({servicesOn: false})
      system.prepare(null)
    },
  ],
  ['start_failed', () => operations.fail('backgroundTasks.startLocation')],
  [
    'background_denied',
    () => {
      permissions.set('backgroundLocation', 'refusedForGood')
      operations.fail('backgroundTasks.startLocation')
    },
  ],
])('says why it could not start: %s', async (reason, obstruct) => {
  obstruct()
  expect(await startUndisclosed()).toMatchObject({ok: false, reason})
  expect(await isTrackingActive()).toBe(false)
  await untilNothingRunsAside()
  expect(releases()).toEqual(reason === 'vehicle_locked' ? [] : [7])
})

it('holds only the vehicle that the running trip turns out to be of', async () => {
  await requestPermissionsAndStart(7)
  await drive(1)
  await moveTrip(vehicle(7), vehicle(8))
  await drive(1)
  await untilNothingRunsAside()
  expect(releases()).toEqual([7])
  const claims = server.asked('post /gps/tracking-lock').map(({data}) => JSON.parse(data))
  expect(claims.at(-1).vehicle_id).toBe(8)
})

it('keeps hold of a vehicle that it records when another start of it fails', async () => {
  await requestPermissionsAndStart(7)
  await drive(1)
  location.settings.setState({servicesOn: false})
  system.prepare(null)
  expect(await requestPermissionsAndStart(7)).toMatchObject({reason: 'location_off'})
  await untilNothingRunsAside()
  expect(releases()).toEqual([])
})

it('frees a vehicle that was given up offline with the next network, unless it is recorded again', async () => {
  const turn = async (reachability: 'online' | 'offline') => {
    network.setReachability(reachability)
    useNetworkStatusStore.getState().patch({isOnline: reachability === 'online'})
    await untilNothingRunsAside()
  }
  for (const vehicleId of [7, 8]) {
    await turn('online')
    await requestPermissionsAndStart(vehicleId)
    await turn('offline')
    await stopTracking()
    await untilNothingRunsAside()
  }
  expect(releases()).toEqual([7])
  await requestPermissionsAndStart(8)
  await turn('online')
  expect(releases()).toEqual([7])
})

it('records with the app open when it may not in the background', async () => {
  permissions.set('backgroundLocation', 'refusedForGood')
  expect(await startUndisclosed()).toEqual({ok: true, backgroundGranted: false})
})

it('asks for notices when somebody starts it in a parked car, and runs also without them', async () => {
  const asked = () => operations.calls('permissions.request').map(({args}) => args[0])
  permissions.set('notifications', 'unasked')
  permissions.reply('refuse')
  operations.forgetCalls()
  await autoArmIfReady(7)
  await stopTracking()
  location.settings.setState({place: {latitude: 10.8, longitude: 106.7, speed: 12}})
  await location.current()
  await requestPermissionsAndStart(7)
  await stopTracking()
  expect(asked()).toEqual([])
  location.settings.setState({place: {latitude: 10.8, longitude: 106.7}})
  await location.current()
  operations.forgetCalls()
  expect(await requestPermissionsAndStart(7)).toMatchObject({ok: true})
  expect(asked()).toEqual(['notifications'])
  // Behind the question it couldn't start.
  const steps = ['backgroundTasks.startLocation', 'permissions.request']
  const taken = operations.calls().map(({operation}) => operation)
  expect(taken.filter(operation => steps.includes(operation))).toEqual(steps)
  location.settings.setState({place: null})
})

it('asks for the precise position, and says so when it gets only the approximate one', async () => {
  permissions.set('location', 'approximate')
  permissions.reply('approximate')
  expect(await requestPermissionsAndStart(7)).toMatchObject({reason: 'foreground_denied'})
  expect(await autoArmIfReady(7)).toEqual({armed: false, reason: 'missing_permission'})
  await driveOff()
  // Whoever starts by hand is told in a dialog.
  expect(notices()).toEqual([expect.stringContaining('vị trí chính xác')])
  permissions.reply('allow')
  expect(await requestPermissionsAndStart(7)).toMatchObject({ok: true})
})

it.each([
  ['missing_permission', () => permissions.set('backgroundLocation', 'refused'), 'Luôn cho phép'],
  [
    'vehicle_locked',
    () => server.answer({'post /gps/tracking-lock': lockedBy('other')}),
    'thiết bị khác',
  ],
  ['location_off', () => location.settings.setState({servicesOn: false}), 'Định vị'],
  ['start_failed', () => operations.fail('backgroundTasks.startLocation'), 'thủ công'],
])('leaves word once when an adapter connects in vain: %s', async (reason, obstruct, word) => {
  operations.forgetCalls()
  obstruct()
  expect(await autoArmIfReady(7)).toEqual({armed: false, reason})
  // Before anybody drives, no trip is lost.
  expect(notices()).toHaveLength(reason === 'vehicle_locked' ? 1 : 0)
  await driveOff()
  expect(await autoArmIfReady(7)).toEqual({armed: false, reason})
  await pass(100)
  expect(notices()).toEqual([expect.stringContaining(word)])
  // Whoever drives can't answer, and each of the phone's questions pauses the app.
  const asked = ['permissions.request', 'location.askServicesOn'].flatMap(operations.calls)
  expect(asked).toEqual([])
})

it('begins when the location is switched on while the car is linked', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  location.settings.setState({servicesOn: false})
  await autoArmIfReady(7)
  await jest.advanceTimersByTimeAsync(MINUTE_MS)
  expect(await isTrackingActive()).toBe(false)
  location.settings.setState({servicesOn: true})
  await jest.advanceTimersByTimeAsync(10_000)
  expect([await isTrackingActive(), (await getTripState()).vehicleId]).toEqual([true, 7])
  expect(operations.calls('location.askServicesOn')).toEqual([])
})

it('records the rest of a drive that began while another phone still held the car', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  server.answer({'post /gps/tracking-lock': {status: 409, data: {}}})
  await autoArmIfReady(7)
  await jest.advanceTimersByTimeAsync(10 * MINUTE_MS)
  expect([await isTrackingActive(), notices()]).toEqual([
    false,
    [expect.stringContaining('thiết bị khác')],
  ])
  server.answer({'post /gps/tracking-lock': ok({})})
  await jest.advanceTimersByTimeAsync(2 * MINUTE_MS)
  expect([await isTrackingActive(), (await getTripState()).vehicleId]).toEqual([true, 7])
})

it.each([
  ['a look at the app', {isNewLink: false}, () => {}, false],
  ['the next drive', {isNewLink: false}, endLeftOutDrive, true],
  ['the next link', {}, () => {}, true],
])('once ended by hand, begins again with: %s', async (_, options, event, begins) => {
  await autoArmIfReady(7)
  leaveOutDrive()
  await stopTracking()
  event()
  await autoArmIfReady(7, options)
  expect(await isTrackingActive()).toBe(begins)
})

it('stays off when the user switches it off while it is being armed', async () => {
  const {answer, give} = late()
  server.answer({'post /gps/tracking-lock': answer})
  const armed = autoArmIfReady(7)
  await jest.advanceTimersByTimeAsync(1000)
  await disableAutoArm()
  await stopTracking()
  give(ok({}))
  expect(await armed).toEqual({armed: false, reason: 'user_disabled'})
  expect(await isTrackingActive()).toBe(false)
})

it('goes over to the car that connects, with the trip that it has begun', async () => {
  expect(await autoArmIfReady(7)).toEqual({armed: true})
  await arrive({kmh: 0})
  expect(await autoArmIfReady(8)).toEqual({armed: false, reason: 'already_active'})
  await drive(1)
  await autoArmIfReady(9)
  expect(await getTripState()).toMatchObject({status: 'active', vehicleId: 9})
})

it.each([
  ['stands', true, [7, 8]],
  ['stands at a red light while the app is opened', false, [7]],
])('when another vehicle’s car is linked and the trip %s', async (_, isNewLink, vehicles) => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await drive(3, 0)
  await autoArmIfReady(8, {isNewLink})
  await drive(10)
  await stopTracking()
  await untilNothingRunsAside()
  expect(sent().map(({vehicle_id}) => vehicle_id)).toEqual(vehicles)
  expect(sent().at(-1).distance_km).toBeCloseTo(isNewLink ? 6 : 9, 0)
})

it.each([
  [8, 'a halt of 3 minutes', 3, {first: 3, second: 6.3}],
  [8, 'a halt of 8 minutes', 8, {first: 3, second: 6.3}],
  [0, 'a halt of 3 minutes', 3, {first: 3, second: 0}],
])('gives car %d, linked while it drives, its whole way since %s', async (id, _, halt, km) => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await drive(halt, 0)
  await drive(0.5)
  await autoArmIfReady(id)
  await drive(10)
  await drive(6, 0)
  await untilNothingRunsAside()
  const [first, second] = sent()
  expect(first).toMatchObject({vehicle_id: 7, distance_km: expect.closeTo(km.first, 0)})
  expect(second?.distance_km ?? 0).toBeCloseTo(km.second, 0)
  if (!second) return
  expect(second).toMatchObject({vehicle_id: id, max_speed_kmh: 36, avg_speed_kmh: 36})
  expect(second.driving_time_seconds).toBeCloseTo(630, -2)
  expect(second.idle_time_seconds).toBeLessThan(10)
  expect(second.route_points[0].ts).toBe(Date.parse(second.started_at))
})

it('ends with the trip before when the car that is linked next is none of the account’s', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await drive(3, 0)
  await autoArmIfReady(0)
  await drive(5)
  await untilNothingRunsAside()
  expect(sent()).toMatchObject([{vehicle_id: 7, distance_km: expect.closeTo(3, 0)}])
  expect(await isTrackingActive()).toBe(false)
})

it('gives the vehicle up to the phone that has taken it over', async () => {
  await requestPermissionsAndStart(7)
  await drive(2)
  server.answer({'post /gps/tracking-lock': lockedBy('other')})
  await drive(2)
  await untilNothingRunsAside()
  expect([await isTrackingActive(), (await getTripState()).vehicleId]).toEqual([false, null])
  expect(sent()).toHaveLength(1)
  expect(notices()).toEqual([expect.stringContaining('thiết bị khác')])
})

it.each<[string, number, boolean, number, string | undefined]>([
  ['a signal lost for 14 minutes', 14, true, 5, undefined],
  ['a signal lost for 15 minutes', 15, true, 5, 'GPS mất tín hiệu'],
  ['an app killed 9 minutes ago', 9, false, 5, undefined],
  ['an app killed 10 minutes ago', 10, false, 5, 'tắt tối ưu pin'],
  ['a short trip of a killed app', 10, false, 0.5, 'quá ngắn'],
])('puts in order %s', async (_, silence, isRunning, minutes, word) => {
  await requestPermissionsAndStart(7)
  await drive(minutes)
  const lastSeen = Date.now()
  if (!isRunning) kill()
  vanish(silence)
  const {hasInterrupted, canResume} = await checkInterruptedTrip()
  expect([hasInterrupted, canResume]).toEqual([!isRunning, !isRunning && silence < 10])
  expect(await maybeAutoShutdownStale()).toBe(word !== undefined)
  await untilNothingRunsAside()
  expect(notices()).toEqual(word ? [expect.stringContaining(word)] : [])
  const ended = word && minutes > 1 ? [{ended_at: new Date(lastSeen).toISOString()}] : []
  expect(sent()).toMatchObject(ended)
})

it('goes to sleep after four minutes without a drive, and leaves no warning on screen', async () => {
  await autoArmIfReady(7)
  await drive(4, 0)
  useSpeedLimitStore.getState().set(50, true, 'sign', 10, 106)
  useSpeedCameraStore.getState().set(300)
  await drive(0.2, 0)
  expect(await isTrackingActive()).toBe(false)
  expect(useSpeedLimitStore.getState()).toMatchObject({limitKmh: null, isOver: false})
  expect(useSpeedCameraStore.getState().distanceM).toBeNull()
  expect(notices()).toEqual([expect.stringContaining('không di chuyển 4 phút')])
})

it('lets the driving display know that positions fail to come, until it is stopped', async () => {
  await autoArmIfReady(7)
  location.settings.setState({reception: 'none'})
  const isLost = () => useReception.getState().isLost
  await drive(1)
  expect(isLost()).toBe(false)
  await jest.advanceTimersByTimeAsync(15_000)
  expect(isLost()).toBe(true)
  await arrive({accuracy: 800})
  expect(isLost()).toBe(true)
  await stopTracking()
  expect(isLost()).toBe(false)
})

it('says nothing to somebody who walks away from the parked car, and warns again on the next drive', async () => {
  const {latitude: lat, longitude: lng} = fixAt(0, {metres: 6700}).coords
  server.answer({'get /speed-camera/nearby': ok({cameras: [{lat, lng}]})})
  const {said} = speech.voice.getState()
  const heard = () => speech.voice.getState().said.length - said.length
  await requestPermissionsAndStart(7)
  await drive(10)
  for (const parkedMinutes of [1, 11]) {
    await drive(parkedMinutes, 0)
    await drive(2, 4.5)
    await untilNothingRunsAside()
    expect(heard()).toBe(0)
  }
  await drive(0.5)
  await untilNothingRunsAside()
  expect(heard()).toBe(1)
})

it('waits on while a car is linked, also behind a dark screen, and records its next drive', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  await autoArmIfReady(7)
  app.setState('background')
  await drive(30, 0)
  useObdSessionStore.getState().patch({connected: false, reconnecting: true})
  await drive(5, 0)
  expect([await isTrackingActive(), notices()]).toEqual([true, []])
  useObdSessionStore.getState().patch({connected: true, reconnecting: false})
  await drive(5)
  expect((await getTripState()).distanceKm).toBeGreaterThan(2)
  await drive(6, 0)
  app.setState('active')
  await drive(21, 0)
  expect(running()).toEqual(['GPS_TRIP_TRACKING'])
  useObdSessionStore.getState().patch({connected: false})
  await drive(21, 0)
  expect(running()).toEqual([])
  expect(notices()).toEqual([expect.stringContaining('không di chuyển 20 phút')])
})

it('gives a vehicle up behind a dark screen without cutting off its link', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  await autoArmIfReady(7)
  app.setState('background')
  await stopTracking()
  await drive(5)
  expect([running(), (await getTripState()).status]).toEqual([['GPS_TRIP_TRACKING'], 'idle'])
  useObdSessionStore.getState().clear()
  await arrive()
  expect(running()).toEqual([])
})

it('takes the place of the keep-alive only where it can start', async () => {
  useObdSessionStore.getState().patch({connected: true, vehicleId: 7})
  await startObdKeepAlive()
  const start = async () => {
    const result = requestPermissionsAndStart(7)
    await jest.advanceTimersByTimeAsync(5000)
    return (await result).ok
  }
  app.setState('background')
  expect([await start(), running()]).toEqual([false, ['OBD_KEEPALIVE_TRACKING']])
  app.setState('active')
  operations.forgetCalls()
  expect([await start(), running()]).toEqual([true, ['GPS_TRIP_TRACKING']])
  const [first] = operations
    .calls()
    .filter(({operation}) => /(start|stop)Location$/.test(operation))
  expect(first?.args).toEqual(['OBD_KEEPALIVE_TRACKING'])
})

it('ends with the link that its user ends, and tells of the trip', async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  await handleObdDisconnected(8)
  expect(await isTrackingActive()).toBe(true)
  await handleObdDisconnected(7)
  expect(notifications.settings.getState().tray).toMatchObject([
    {data: {type: 'gps_trip_saved', vehicleId: 7}},
  ])
})

it('stops for good when it was only a guess whose trip that was', async () => {
  await autoArmIfReady(7, {guessed: true})
  await drive(5)
  await drive(6, 0)
  expect([await isTrackingActive(), (await getTripState()).vehicleId]).toEqual([false, null])
})

it("shows nobody another account's trip", async () => {
  await requestPermissionsAndStart(7)
  await drive(5)
  const {sessionBegins} = await import('@/api/client/session')
  sessionBegins(2)
  expect((await getTripState()).status).toBe('idle')
  expect(await getRoutePoints()).toEqual([])
})
