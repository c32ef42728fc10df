import type {GpsTripRow} from '@/api/trips'
import {MINUTE_MS} from '@/data/durations'
import {during, pass} from '../../test/fakeTime'
import {openServer, startApp} from '../../test/wholeApp'

jest.mock('cookie', () => ({}))

const MORNING = new Date(2026, 2, 2, 9)

type Server = Awaited<ReturnType<typeof openServer>>

async function startWithRecorder(server: Server, kept?: ReadonlyMap<string, string>) {
  const run = await startApp(server, kept)
  const recorder = await import('@/services/gps/recorder')
  const {useObdSessionStore} = await import('@/stores/obdSession')
  const {drive, location, permissions} = run.phone
  permissions.set('location', 'granted')
  permissions.set('backgroundLocation', 'granted')
  return {
    ...run,
    armByHand: () => during(recorder.requestPermissionsAndStart(server.id)),
    /** What the connection does once the adapter answers. */
    connectAdapter() {
      useObdSessionStore.getState().patch({connected: true, vehicleId: server.id})
      return during(recorder.autoArmIfReady(server.id))
    },
    disconnectAdapter: () => useObdSessionStore.getState().clear(),
    state: () => during(recorder.getTripState()),
    drivenKm: () => drive.state().distanceKm,
    park: () => drive.setDriver('waits'),
    driveOn: () => drive.setDriver('calm'),
    driveFrom: (seconds: number) => drive.restart(seconds),
    seconds: () => drive.state().seconds,
    hearNothing: () => location.settings.setState({reception: 'none'}),
    hearAgain: () => location.settings.setState({reception: 'good'}),
    /** The car stands on a ferry, which moves. */
    async cross(minutes: number, kmh: number) {
      drive.setDriver('waits')
      const {latitude, longitude} = drive.state()
      for (let metres = 0; metres < (minutes / 60) * kmh * 1000; metres += (kmh / 3.6) * 5) {
        const place = {latitude, longitude: longitude + metres / 109_000, speed: kmh / 3.6}
        location.settings.setState({place})
        await pass(5000)
      }
      location.settings.setState({place: null})
      drive.setDriver('calm')
    },
  }
}

it('makes three trips of a day with a tunnel, a ferry, a car park and a killed app', async () => {
  jest.useFakeTimers({now: MORNING, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  const server = await openServer(MORNING)
  const trips = async (): Promise<GpsTripRow[]> =>
    (await server.owner.get(`/gps/trips?vehicle_id=${server.id}`)).body.data.reverse()
  const minutes = (count: number) => pass(count * MINUTE_MS)

  // By hand, through a tunnel, into a car park without reception.
  const first = await startWithRecorder(server)
  await first.signIn()
  const firstFrom = first.drivenKm()
  expect(await first.armByHand()).toMatchObject({ok: true})
  await minutes(8)
  first.hearNothing()
  await minutes(2)
  first.hearAgain()
  await minutes(15)
  first.hearNothing()
  const firstKm = first.drivenKm() - firstFrom
  first.park()
  await minutes(60)
  expect(await trips()).toEqual([])

  // The adapter connects, and the way leads over a river.
  first.hearAgain()
  expect(await first.connectAdapter()).toEqual({armed: true})
  const secondFrom = first.drivenKm()
  first.driveOn()
  await minutes(10)
  await first.cross(8, 12)
  await minutes(10)
  const secondKm = first.drivenKm() - secondFrom + (8 / 60) * 12
  first.park()
  first.disconnectAdapter()
  await minutes(30)
  expect(await trips()).toHaveLength(2)
  expect(first.notices()).toEqual([
    expect.stringContaining('tiết kiệm pin'),
    expect.stringContaining('mất tín hiệu'),
  ])

  // After its sleep; the system kills the app on the way, and goes on sending it positions.
  expect(await first.connectAdapter()).toEqual({armed: true})
  const thirdFrom = first.drivenKm()
  first.driveOn()
  await minutes(10)
  const killedAt = first.seconds()
  const killedKm = first.drivenKm()
  first.phone.backgroundTasks.kill({stillRunning: true})
  const second = await startWithRecorder(server, await first.whatIsKept())
  second.driveFrom(killedAt)
  const restartedKm = second.drivenKm()
  await minutes(10)
  const thirdKm = killedKm - thirdFrom + second.drivenKm() - restartedKm
  second.park()
  await minutes(10)

  const stored = await trips()
  expect(stored).toMatchObject([
    {ghi_chu: expect.stringContaining('mất tín hiệu GPS')},
    {ghi_chu: null},
    {ghi_chu: null},
  ])
  for (const [index, km] of [firstKm, secondKm, thirdKm].entries()) {
    expect((stored[index]?.distance_km ?? 0) / km).toBeCloseTo(1, 1)
  }
  const lasted = stored.map(
    ({started_at, ended_at}) => (Date.parse(ended_at) - Date.parse(started_at)) / MINUTE_MS,
  )
  expect(lasted.map(Math.round)).toEqual([25, 28, 20])
  await server.close()
})
