import {MINUTE_MS} from '@/data/durations'
import {oneByOne} from '@/platform/oneByOne'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import type {ClearDtcResult, DtcCode, FreezeFrame, Reading} from '@/services/obd/elm327'
import type {ElmLayer} from '@/services/obd/elm327/layer'
import {answering, ok} from '../../../../../test/server'
import {beginSession} from '../../../../../test/session'
import {liveSubscriptions, noCodes, useLiveValues} from '../liveValues'
import {createSessionCodes} from './sessionCodes'

const {operations} = simulatedPhone
const server = answering(() => ({
  'get /obd2/dtc': ok({data: ['P0301', 'P0420'].map((code, id) => ({id, code}))}),
}))

const listOf = (codes: string): DtcCode[] =>
  codes
    .split(' ')
    .filter(Boolean)
    .map(code => ({code, description: null}))
const answered = (codes = ''): Reading<DtcCode[]> => ({ok: true, value: listOf(codes)})
const lost = (codes = ''): Reading<DtcCode[]> => ({ok: false, arrived: listOf(codes)})

let lastVehicle = 0

/** A session with a car that says what the test wants it to. */
function aCar() {
  const car = {
    confirmed: answered(),
    pending: answered(),
    permanent: answered(),
    clears: {ok: true, reason: null} as ClearDtcResult,
    afterClear: answered(),
    codeOfFrame: null as string | null,
    frames: 0,
    isCurrent: true,
    /** How long the car's answer is on its way. */
    delay: Promise.resolve(),
  }
  const elm: Partial<ElmLayer> = {
    getActiveVehicleMakeModel: () => ({make: null, model: null}),
    readDtcCodes: async () => {
      const {confirmed, delay} = car
      await delay
      return confirmed
    },
    readPendingDtcCodes: async () => car.pending,
    readPermanentDtcCodes: async () => car.permanent,
    readReadinessStatus: async () => null,
    readFreezeFrame: async () => ({
      code: car.codeOfFrame,
      frame: {rpm: ++car.frames} as FreezeFrame,
    }),
    clearDtcCodes: async () => {
      car.confirmed = car.afterClear
      return car.clears
    },
  }
  const heard: string[] = []
  liveSubscriptions.onDtcFound(codes => heard.push(codes.map(({code}) => code).join(' ')))
  const vehicleId = ++lastVehicle
  const codes = createSessionCodes({
    vehicleId,
    whose: {vehicle_id: vehicleId},
    gone: {confirmed: [], pending: []},
    identify: async () => false,
    isLinked: async () => true,
    elm: elm as ElmLayer,
    next: oneByOne(),
    isCurrent: () => car.isCurrent,
    channel: {sendCommand: async () => '', sendCommandBatch: async () => []},
  })
  return {
    ...codes,
    car,
    heard,
    async read(confirmed: Reading<DtcCode[]>) {
      car.confirmed = confirmed
      await codes.refresh()
      await pause(20)
    },
    confirmed: () =>
      codes
        .lists()
        .confirmed.map(({code}) => code)
        .join(' '),
    notices: () => operations.calls('notifications.show').length,
  }
}

beforeEach(async () => {
  await beginSession()
  operations.forgetCalls()
})
afterEach(() => jest.restoreAllMocks())

function fiveMinutesPass(): void {
  const later = performance.now() + 5 * MINUTE_MS
  jest.spyOn(performance, 'now').mockReturnValue(later)
}

it('takes an unanswered read for nothing', async () => {
  const session = aCar()
  await session.read(lost())
  expect(session.lists().readAt).toBeNull()
  await session.read(answered('P0301'))
  await session.read(lost())
  expect(session.confirmed()).toBe('P0301')
  await session.read(answered('P0301'))
  expect(session.notices()).toBe(1)
  expect(server.changes().filter(request => request === 'post /obd2/dtc')).toHaveLength(1)
})

it('believes the codes that came through, and no more', async () => {
  const session = aCar()
  await session.read(answered('P0301'))
  await session.read(lost('P0420'))
  expect(session.confirmed()).toBe('P0301 P0420')
  await session.read(answered('P0420'))
  expect(session.confirmed()).toBe('P0420')
})

it('says so each time a code appears', async () => {
  const session = aCar()
  for (const codes of ['P0301', 'P0301', '', 'P0301']) await session.read(answered(codes))
  expect(session.notices()).toBe(2)
  expect(session.heard).toEqual(['P0301', 'P0301', 'P0301'])
  expect(session.recorded().confirmed).toEqual(listOf('P0301'))
})

it('keeps to itself what comes when another session has taken its place', async () => {
  useLiveValues.setState({codes: noCodes})
  const session = aCar()
  const reading = session.read(answered('P0301'))
  session.car.isCurrent = false
  await reading
  expect(session.heard).toEqual([])
  expect(session.notices()).toBe(0)
  expect(useLiveValues.getState().codes).toBe(noCodes)
})

it.each([
  ['the code that it names', 'P0420', 'P0301 P0420', 'P0420'],
  ['a single code when it names none', null, 'P0301', 'P0301'],
  ['none of several when it names none', null, 'P0301 P0420', ''],
])('gives a freeze frame to %s', async (_, codeOfFrame, codes, expected) => {
  const session = aCar()
  Object.assign(session.car, {codeOfFrame})
  await session.read(answered(codes))
  expect([...session.freezeFrames().keys()].join(' ')).toBe(expected)
})

it('keeps of a code that comes back after a clear only the readings of that time', async () => {
  const session = aCar()
  const revs = () => session.freezeFrames().get('P0301')?.rpm
  await session.read(answered('P0301'))
  await session.read(answered('P0301'))
  expect(revs()).toBe(1)
  await session.clear()
  await session.read(answered('P0301'))
  expect(revs()).toBe(2)
})

it('asks for the permanent codes until the car has answered', async () => {
  const session = aCar()
  session.car.permanent = lost()
  await session.read(answered())
  session.car.permanent = answered('P0420')
  await session.read(answered())
  session.car.permanent = answered()
  await session.read(answered())
  expect(session.lists().permanent).toEqual(listOf('P0420'))
})

it('resolves what the car has forgotten by itself, or in a garage, once it is sure', async () => {
  const session = aCar()
  // The diagnosis reads codes at once, when the car may still be taken for the wrong vehicle.
  for (const codes of ['P0420', 'P0420']) await session.read(answered(codes))
  fiveMinutesPass()
  await session.read(lost())
  expect(server.changes()).toEqual(['post /obd2/dtc'])
  await session.read(answered('P0420'))
  expect(server.changes()).toEqual(['post /obd2/dtc', 'post /obd2/dtc/0/resolve'])
})

it('reports a code anew that the car has forgotten and found again', async () => {
  const session = aCar()
  await session.read(answered('P0301 P0420'))
  fiveMinutesPass()
  for (const codes of ['P0420', 'P0301 P0420']) await session.read(answered(codes))
  const report = 'post /obd2/dtc'
  expect(server.changes()).toEqual([report, `${report}/0/resolve`, report])
  expect(server.sent()).toMatchObject({codes: listOf('P0301')})
})

const done: ClearDtcResult = {ok: true, reason: null}
const refused: ClearDtcResult = {ok: false, reason: 'engine_running'}
const silent: ClearDtcResult = {ok: false, reason: 'no_response'}

it.each<[string, ClearDtcResult, Reading<DtcCode[]>, ClearDtcResult, string, number[]]>([
  ['all are gone', done, answered(), done, '', [0, 1]],
  ['one is back at once', done, answered('P0420'), done, 'P0420', [0]],
  ['the read after it is lost', done, lost(), done, '', [0, 1]],
  ['the car refuses', refused, answered('P0301 P0420'), refused, 'P0301 P0420', []],
  ['only the gearbox clears', refused, answered('P0301'), refused, 'P0301', [1]],
  ['only the answer is lost', silent, answered(), done, '', [0, 1]],
  ['the car has fallen silent', silent, lost(), silent, 'P0301 P0420', []],
])(
  'tells and resolves after a clear only what is gone: %s',
  async (_, clears, afterClear, told, left, resolved) => {
    const session = aCar()
    await session.read(answered('P0301 P0420'))
    Object.assign(session.car, {clears, afterClear})
    expect(await session.clear()).toEqual(told)
    await pause(20)
    expect(session.confirmed()).toBe(left)
    expect(session.heard.at(-1)).toBe(left)
    const resolves = server.changes().filter(request => request.includes('resolve'))
    expect(resolves).toEqual(resolved.map(id => `post /obd2/dtc/${id}/resolve`))
    expect(session.notices()).toBe(1)
  },
)

it('closes with a clear also what a garage had removed, and keeps the code for the drive', async () => {
  const session = aCar()
  await session.read(answered('P0301'))
  await session.clear()
  await pause(20)
  const resolves = server.changes().filter(request => request.includes('resolve'))
  expect(resolves).toEqual(['post /obd2/dtc/0/resolve', 'post /obd2/dtc/1/resolve'])
  expect(session.lists().confirmed).toEqual([])
  expect(session.recorded().confirmed).toMatchObject([{code: 'P0301', gone: true}])
})

it.each([
  ['still brings', '', 'P0301'],
  ['misses already', 'P0301', ''],
])('clears also what a read under way %s', async (_, known, brought) => {
  const session = aCar()
  await session.read(answered(known))
  session.car.afterClear = lost()
  let arrive = () => {}
  session.car.confirmed = answered(brought)
  session.car.delay = new Promise(resolve => {
    arrive = resolve
  })
  const reading = session.refresh()
  await pause(5)
  const clearing = session.clear()
  await pause(5)
  arrive()
  await Promise.all([reading, clearing])
  await pause(20)
  expect(session.confirmed()).toBe('')
  expect(server.changes()).toContain('post /obd2/dtc/0/resolve')
})
