import {clearImmediate, setImmediate} from 'node:timers'
import {TextDecoder, TextEncoder} from 'node:util'
import type {User} from '@/api/account'
import type {StoredObdSession} from '@/api/obd'
import {MINUTE_MS} from '@/data/durations'
import {CARS} from '@/platform/simulated/car'
import {driveAt} from '@/platform/simulated/drive'
import {during, pass} from '../../test/fakeTime'

// The server runs beside the app, and needs what Node has and a browser's world hasn't.
Object.assign(globalThis, {TextDecoder, TextEncoder, setImmediate, clearImmediate})
jest.mock('cookie', () => ({}))

const MORNING = new Date(2026, 2, 2, 9)

async function openServer() {
  const {aBackend} = await import('../../backend/testing')
  const backend = await aBackend('empty', MORNING.toISOString())
  const owner = await backend.signIn('owner@example.com')
  const {body} = await owner.post('/vehicles', {ten: 'Altis', odo_ban_dau: 1000})
  const id: number = body.data.id
  const token = String(owner.headers.authorization).replace('Bearer ', '')
  const sessions = async (): Promise<StoredObdSession[]> =>
    (await owner.get(`/obd2/sessions/history?vehicle_id=${id}`)).body.data
  return {...backend, owner, id, token, sessions}
}

type Server = Awaited<ReturnType<typeof openServer>>

/** One run of the app: of an earlier one only that is left which the phone keeps. */
async function startApp(server: Server, kept: ReadonlyMap<string, string> = new Map()) {
  const now = Date.now()
  jest.clearAllTimers()
  // Clearing them sets the clock back too.
  jest.setSystemTime(now)
  jest.resetModules()
  const {kv} = await import('@/platform/stores')
  for (const [key, text] of kept) await kv.set(key, text)

  const {simulatedPhone} = await import('@/platform/simulated/phone')
  const {answersOf} = await import('../../test/localServer')
  const {linkCar} = await import('../../test/linkedCar')
  const {bleService} = await import('@/services/obd/bleService')
  const {restoreSaved} = await import('@/stores/restore')
  const {useAuthStore} = await import('@/stores/auth')
  const {useObdSessionStore} = await import('@/stores/obdSession')
  await import('./backgroundTasks')
  const {car, drive, network, notifications} = simulatedPhone
  network.setServer(answersOf(server))

  return {
    car,
    signIn: () => during(useAuthStore.getState().setSession(server.token, {id: 1} as User)),
    restore: () => during(restoreSaved()),
    link: () => during(linkCar({...CARS.petrol, id: server.id})),
    unlink: () => during(bleService.disconnect()),
    /** The car drives on although nobody reads it. */
    driveTo: (minute: number) => drive.restart(minute * 60),
    drivenKm: () => drive.state().distanceKm,
    setCodes: (...stored: string[]) =>
      car.chooseOther({...CARS.petrol, codes: {stored, pending: [], permanent: []}}),
    notices: () => notifications.settings.getState().tray.map(({body}) => body),
    pendingCount: () => useObdSessionStore.getState().pendingSyncCount,
    async whatIsKept() {
      const keys = await kv.keys()
      return new Map(
        await Promise.all(keys.map(async key => [key, String(await kv.get(key))] as const)),
      )
    },
  }
}

const P0301 = expect.stringContaining('P0301')

it('stores an eventful hour as two drives, before and after the end of the app', async () => {
  jest.useFakeTimers({now: MORNING, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  const server = await openServer()
  const until = (minute: number) => pass(MORNING.getTime() + minute * MINUTE_MS - Date.now())

  const first = await startApp(server)
  await first.signIn()
  first.setCodes()
  await first.link()
  await until(5)
  first.car.drop('GATT 8')
  await until(8)
  first.setCodes('P0301')
  await until(15)
  first.car.setPower(false)
  await until(15.4)
  first.car.setPower(true)
  await until(18)
  first.setCodes()
  await until(25)
  first.setCodes('P0301')
  await until(33.5)
  expect(first.notices()).toEqual([P0301, P0301])
  expect(await server.sessions()).toEqual([])

  const second = await startApp(server, await first.whatIsKept())
  await second.restore()
  second.setCodes('P0301')
  await until(35)
  second.driveTo(35)
  const kmBefore = second.drivenKm()
  await second.link()
  await until(40)
  second.car.setTrouble('losesVoltage')
  await until(50)
  second.car.drop()
  await until(60)
  await second.unlink()
  const km = second.drivenKm() - kmBefore
  await until(61)
  expect(second.notices()).toEqual([])

  const sessions = await server.sessions()
  expect(sessions).toMatchObject([
    {
      connected_at: new Date(2026, 2, 2, 9, 0, 0, 370).toISOString(),
      summary: {findings: [], dtc_count: 1, voltage_min: 13.9, speed_max: 63, driving_score: 100},
    },
    {
      connected_at: new Date(2026, 2, 2, 9, 35, 0, 370).toISOString(),
      duration_seconds: 1500,
      summary: {
        findings: ['charging-voltage-low', 'charging-voltage-critical-low'],
        dtc_count: 1,
        voltage_min: 11.1,
        speed_max: 63,
        driving_score: 100,
        session_state: 'STOPPED',
      },
    },
  ])
  const [before, after] = sessions
  // Up to the last minute before the end of the app.
  expect((before?.duration_seconds ?? 0) / 60).toBeCloseTo(33, 0)
  for (const [session, driven] of [
    [before, driveAt(before?.duration_seconds ?? 0).distanceKm],
    [after, km],
  ] as const) {
    const {obd_distance_km = 0, engine_run_seconds = 0} = session?.summary ?? {}
    expect(engine_run_seconds / (session?.duration_seconds ?? 0)).toBeCloseTo(1, 2)
    // A lost link leaves a gap.
    expect(obd_distance_km / driven).toBeCloseTo(1, 1)
  }
  expect(await second.pendingCount()).toBe(0)
  await server.close()
}, 60_000)
