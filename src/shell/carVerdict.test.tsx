import {setImmediate} from 'node:timers'
import {act, cleanup} from '@testing-library/react'
import {queryClient} from '@/api/cache/queryClient'
import type {StoredObdSession} from '@/api/obd'
import {type CarStatus, type DriveRecord, judgeCar} from '@/data/carVerdict'
import {MINUTE_MS} from '@/data/durations'
import {DTC_DICTIONARY, infoOfEntry} from '@/data/troubleCodes'
import {translate, useI18nStore} from '@/i18n'
import {VehicleContext} from '@/kivo/tools/vehicleContext'
import {buildVehicleTools} from '@/kivo/tools/vehicleTools'
import {CARS, type Car, type CarName} from '@/platform/simulated/car'
import {TROUBLES} from '@/platform/simulated/car/troubles'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {SessionReport} from '@/screens/carHistory/session/SessionReport'
import {useDtcState} from '@/screens/diagnose/cards/useDtcState'
import {Summary} from '@/screens/diagnose/scan/Summary'
import {ObdDtcListContent} from '@/screens/diagnose/stored/ObdDtcListContent'
import {HealthCard} from '@/screens/health/HealthCard'
import {Findings} from '@/screens/liveCar/alerts/SafetyAlerts'
import {CarState} from '@/screens/liveCar/list/CarState'
import {bleService} from '@/services/obd/bleService'
import {obdLiveMonitor} from '@/services/obd/session/liveMonitor'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {loadDtcLookup} from '@/services/obd/troubleCodes'
import {adviceOf, carNow} from '@/services/obd/troubleCodes/carCondition'
import {useObdSessionStore} from '@/stores/obdSession'
import {carStateOf, carWords} from '../../backend/health/carState'
import {drivingAdvice} from '../../backend/health/codeAdvice'
import {during, pass} from '../../test/fakeTime'
import {about} from '../../test/kivo'
import {linkCar} from '../../test/linkedCar'
import {testCar} from '../../test/liveCar'
import {openScreen} from '../../test/screens'
import {answering, ok} from '../../test/server'
import {beginSession} from '../../test/session'

Object.assign(globalThis, {setImmediate})
const {car, drive} = simulatedPhone
const OUTDATED = 'Theo chuyến trước'
const server = answering(() => ({
  'get /obd2/dtc': ok({data: []}),
  'get /obd2/sessions/recent': ok({data: []}),
  'get /vehicles/1/health': ok({
    data: {organs: [{key: 'engine', label: 'Mã lỗi', status: 'warn', verdict: OUTDATED}]},
  }),
  'get /vehicles/1/health/history': ok({data: []}),
  'post /obd2/sessions': ok({}),
}))

const WORDS: Record<CarStatus, string> = {
  critical: 'Cần xử lý',
  warn: 'Nên theo dõi',
  ok: 'Bình thường',
  na: 'Chưa có dữ liệu',
}

type Props = {route: {params: {session: StoredObdSession}}}

const Check = () => <HealthCard vehicle={{id: 1, ten: ''}} highlighted={false} />

/** The scan, and the lists of codes and of live values. */
function WhileLinked() {
  const live = {...testCar().car, values: useLiveValues}
  return (
    <>
      <Summary vehicleId={1} codes={useDtcState(true)} />
      <ObdDtcListContent vehicleId={1} showLive />
      <CarState vehicleId={1} car={live} />
      <Findings vehicleId={1} car={live} />
    </>
  )
}

/** Also the health check, and the report of the same drive. */
function Everywhere({route}: Props) {
  const {session} = route.params
  return (
    <>
      <WhileLinked />
      <Check />
      <SessionReport vehicleId={1} vehicleName="" session={session} />
    </>
  )
}

beforeEach(async () => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  car.faults.end()
  car.setTrouble('none')
  car.turnKey('running')
  drive.restart(75)
  // The car of the test before was another one.
  await forget('account')
  await beginSession()
  useObdSessionStore.getState().patch({recordedDrives: []})
  await loadDtcLookup()
})
afterEach(async () => {
  cleanup()
  await during(bleService.disconnect())
  car.setTrouble('none')
  jest.useRealTimers()
})

const link = async () => {
  await during(linkCar({id: 1, make: '', model: ''}))
  useObdSessionStore.getState().patch({connected: true, isLive: true, vehicleId: 1})
  // Hot water may have stood in a parked engine.
  await pass(30_000)
}

const having = (codes: Partial<Car['codes']>): Car => ({
  ...CARS.petrolAirFlow,
  codes: {stored: [], pending: [], permanent: [], ...codes},
})

async function clearCodes(): Promise<void> {
  await link()
  await during(obdLiveMonitor.clearDtcAndRefresh())
  await during(bleService.disconnect())
}

function overheat(): void {
  drive.restart(900)
  car.setTrouble('overheats')
  drive.restart(1000)
}

type Row = [name: string, CarStatus, Car, prepare?: () => void | Promise<void>]

const SIMULATED: Partial<Record<CarName, CarStatus>> = {
  petrol: 'warn',
  petrolAirFlow: 'ok',
  misfires: 'warn',
  oldKLine: 'warn',
  kLine: 'warn',
  j1850: 'warn',
  longAddresses: 'warn',
  twoUnits: 'warn',
  answersElsewhere: 'ok',
  electric: 'ok',
  motorbike: 'ok',
}

it.each<Row>([
  ...Object.entries(SIMULATED).map(([name, status]): Row => [name, status, CARS[name as CarName]]),
  ['must not drive on', 'critical', having({stored: ['P0133', 'P0524']})],
  ['may soon have to stop', 'critical', having({pending: ['P0217']})],
  ['has a code that nobody knows', 'warn', having({stored: ['P1ABC']})],
  ['has only a pending code', 'warn', having({pending: ['P0171']})],
  ['has only a permanent code', 'warn', having({permanent: ['P0420']})],
  ['had its codes cleared a minute ago', 'na', having({stored: ['P0133']}), clearCodes],
  ['doesn’t tell its codes', 'na', having({}), () => car.faults.start('canError', {on: '03'})],
  ['overheats beside its codes', 'critical', CARS.misfires, overheat],
])('judges a car alike everywhere: %s', async (_, status, chosen, prepare = () => {}) => {
  car.chooseOther(chosen)
  await prepare()
  await link()
  const kivo = new VehicleContext()
  const tool = buildVehicleTools(kivo).find(({name}) => name === 'vehicle.readDTC')
  const answer = await during(Promise.resolve(tool?.execute({}, about(1))).catch(() => null))
  kivo.dispose()
  // Where the car doesn't tell its codes, Kivo says that it couldn't read them.
  expect(answer?.car_status ?? 'na').toBe(status)
  const summary = obdLiveMonitor.buildSessionSummary()
  const {confirmed, pending} = useLiveValues.getState().codes

  const session = {summary, duration_seconds: 600, connected_at: '2026-03-05T14:07'}
  await openScreen({Everywhere}, 'Everywhere', {session})
  await act(() => pass(5000))
  const said = document.body.textContent?.match(new RegExp(Object.values(WORDS).join('|'), 'g'))
  // Until the car has told its codes, the server's word of the last drive stands, except for this one.
  const {readAt} = useLiveValues.getState().codes
  const earlier = readAt === null ? [WORDS.warn] : []
  // The engine's heat has an entry of its own beside them.
  const {findings} = useLiveValues.getState()
  const ofCodes = findings?.length ? [WORDS.warn] : []
  expect(new Set(said)).toEqual(new Set([WORDS[status], ...earlier, ...ofCodes]))
  expect(document.body.textContent?.includes(OUTDATED)).toBe(readAt === null)
  const counted = confirmed.length + pending.length
  if (counted) expect(document.body.textContent).toContain(`${counted} mã lỗi hiện tại`)

  const onServer = carStateOf(confirmed, [{...summary}])
  if (!findings?.length) expect(carWords[onServer.status].vi).toBe(WORDS[status])
})

it('says nowhere that all is well while a fault of an earlier drive stands', async () => {
  const overheated = {key: 'cooling', label: 'Làm mát', status: 'urgent', verdict: 'Quá nhiệt'}
  const well = {key: 'engine', label: 'Mã lỗi', status: 'ok', verdict: WORDS.ok}
  server.answer({'get /vehicles/1/health': ok({data: {organs: [well, overheated]}})})
  car.chooseOther(CARS.petrolAirFlow)
  await link()
  await openScreen({WhileLinked}, 'WhileLinked')
  await act(() => pass(5000))
  const said = document.body.textContent ?? ''
  expect(said.match(/Làm mát: Quá nhiệt/g)).toHaveLength(3)
  expect(said).not.toMatch(/Bình thường|Mọi thông số|không thấy vấn đề/)
})

it('says nowhere that all is well after an overheating on this drive, or beside a hot engine', async () => {
  const change = jest.spyOn(TROUBLES.none, 'change')
  const runsAt = (coolantTempC: number) => change.mockReturnValue({coolantTempC})
  server.answer({'get /vehicles/1/health': ok({data: {organs: []}})})
  car.chooseOther(CARS.petrolAirFlow)
  const told = async () => {
    await act(() => pass(MINUTE_MS))
    expect(document.body.textContent).not.toMatch(
      /Bình thường|Mọi thông số|không thấy vấn đề|Không có mã lỗi nào/,
    )
    return document.body.textContent
  }
  runsAt(106)
  await link()
  await openScreen({WhileLinked}, 'WhileLinked')
  expect((await told())?.match(/có số đo trực tiếp cần để ý/g)).toHaveLength(2)
  runsAt(116)
  await told()
  runsAt(90)
  await act(() => pass(10 * MINUTE_MS))
  expect((await told())?.match(/máy bị quá nóng/g)).toHaveLength(3)
  expect((await carNow(1))?.findings).toMatchObject([{ruleId: 'engine-overheat', isPast: true}])
  change.mockRestore()
})

it('keeps what the car has told while its lost link may come back', async () => {
  car.chooseOther(CARS.misfires)
  await link()
  car.setPower(false)
  await pass(3000)
  await openScreen({Check}, 'Check')
  await act(() => pass(3000))
  car.setPower(true)
  expect(useObdSessionStore.getState().reconnecting).toBe(true)
  expect(document.body.textContent).toContain(WORDS.warn)
  expect(document.body.textContent).not.toContain(OUTDATED)
})

it('calls no car well whose link was lost right after a clear, until it has tested itself', () => {
  const tests = (done: number) => ({readiness_supported_count: 8, readiness_ready_count: done})
  const before = {has_told_codes: true, mil_on: false, ...tests(8)}
  const cleared = {has_told_codes: false, dtc_snapshot: {confirmed: [{code: 'P0133', gone: true}]}}
  const later = (done: number) => ({has_told_codes: false, ...tests(done)})
  const judged = [[], [later(3)], [later(8)]].map(since => {
    const {status, by} = carStateOf([], [...since, cleared, before])
    return [status, by]
  })
  expect(judged).toEqual([
    ['na', 'untested'],
    ['na', 'untested'],
    ['ok', 'health'],
  ])
})

it('calls no car well right after a clear that makes no tests of itself', async () => {
  car.chooseOther({...CARS.electric, codes: {stored: ['P0A80'], pending: [], permanent: []}})
  await link()
  await during(obdLiveMonitor.clearDtcAndRefresh())
  await pass(5000)
  const now = await carNow(1)
  expect(now && judgeCar(now)).toMatchObject({status: 'na', by: 'untested'})
  const summary = obdLiveMonitor.buildSessionSummary()
  expect(carStateOf([], [{...summary}])).toMatchObject({status: 'na', by: 'untested'})
})

it('believes no lamp of a drive whose codes were cleared since, nor calls the car well', () => {
  const confirmed = [{code: 'P0133'}]
  const drive = {has_told_codes: true, mil_on: true, dtc_snapshot: {confirmed}}
  expect(carStateOf(confirmed, [drive])).toMatchObject({status: 'warn', by: 'trouble'})
  for (const mil_on of [true, false])
    expect(carStateOf([], [{...drive, mil_on}])).toMatchObject({status: 'na', by: 'unread'})
})

it('keeps a code whose drive was followed by one that told nothing, as the server does', async () => {
  const confirmed = [{code: 'P0301'}]
  const found = {...told(7), mil_on: true, dtc_count: 1, dtc_snapshot: {confirmed}}
  const short = {has_told_codes: false, mil_on: null, dtc_count: 0, dtc_snapshot: {confirmed: []}}
  const went = {...short, dtc_snapshot: {confirmed: [{code: 'P0301', gone: true}]}}
  const judged = async (...drives: DriveRecord[]) => {
    const recordedDrives = drives.map(summary => ({vehicle_id: 1, toldAt: null, summary}))
    useObdSessionStore.getState().patch({recordedDrives: recordedDrives as never})
    const car = await carNow(1)
    return car && {...judgeCar(car), isLampOn: car.isLampOn}
  }
  const standing = {status: 'warn', by: 'trouble', code: {code: 'P0301'}, isLampOn: true}
  expect(await judged(short, found)).toMatchObject(standing)
  expect(carStateOf(confirmed, [short, found])).toMatchObject({status: 'warn', by: 'trouble'})
  expect(await judged(short, went, found)).toMatchObject({by: 'untested', isLampOn: null})
  expect(carStateOf([], [short, went, found])).toMatchObject({by: 'untested'})
})

const told = (done: number, all = 8): DriveRecord => ({
  has_told_codes: true,
  engine_run_seconds: 1300,
  readiness_supported_count: all,
  readiness_ready_count: done,
})
const withCode = (code: string, gone?: true, kind = 'confirmed'): DriveRecord => ({
  ...told(0),
  dtc_snapshot: {[kind]: [{code, gone}]},
})
const [heat, cleared] = [withCode('P0217'), withCode('P0217', true)]

it.each<[string, forbids: boolean, drives: DriveRecord[]]>([
  ['it was cleared in the app', true, [cleared]],
  ['it was cleared while nobody read the car', true, [heat, told(0)]],
  ['it was only pending', true, [withCode('P0217', true, 'pending')]],
  ['it never forbade driving', false, [withCode('P0171', true)]],
  ['one quick test has ended', true, [cleared, told(4)]],
  ['all tests but the tank’s have ended', false, [cleared, told(7), told(0)]],
  ['a heater’s is the only one', true, [cleared, told(4, 4)]],
  ['all have ended, and it is still there', true, [{...heat, ...told(8)}]],
  ['the car has none that take a drive', true, [cleared, told(3, 3), told(0, 0)]],
  ['it stays away on two drives', true, [cleared, told(0), told(0)]],
  ['it stays away on three', false, [cleared, told(0), told(0), told(0)]],
  ['three were errands', true, [cleared, ...Array(3).fill({...told(0), engine_run_seconds: 300})]],
  ['three told no codes', true, [cleared, ...Array(3).fill({...told(8), has_told_codes: false})]],
  ['it came back and went again', true, [cleared, told(0), told(0), cleared, told(0)]],
  ['a repair was logged since', false, [{...cleared, repaired: ['P0217']}, told(0)]],
])(
  'keeps the order of a code that went, also where the server knows only some drives: %s',
  async (_, forbids, drives) => {
    const latestFirst = drives.toReversed()
    const mild = {code: 'P0171'}
    const left_behind = drives.flatMap(({repaired = []}) => repaired)
    expect(carStateOf([mild], latestFirst).status === 'critical').toBe(forbids)
    for (const [count] of [...drives, null].entries()) {
      const {forbidding} = carStateOf([], latestFirst.slice(count))
      const organs = [
        {key: 'engine', label: '', status: 'ok', verdict: '', forbidding, left_behind},
      ]
      queryClient.setQueryData(['vehicles', 1, 'health'], {data: {organs}})
      const recordedDrives = latestFirst
        .slice(0, count)
        .map(summary => ({vehicle_id: 1, toldAt: null, duration_seconds: 1300, summary}))
      useObdSessionStore.getState().patch({recordedDrives: recordedDrives as never})
      const car = await carNow(1)
      const isForbidden = car ? judgeCar(car).status === 'critical' : forbidding.length > 0
      // Of what the server has counted, the phone knows only the outcome: it may be more careful.
      expect(isForbidden || !forbids).toBe(true)
      if (count === drives.length) expect(isForbidden).toBe(forbids)
    }
  },
)

it('keeps the meaning of a code that the server has only named, once it was cleared', async () => {
  const organ = {key: 'engine', label: '', status: 'urgent', verdict: '', detail: 'P0217'}
  queryClient.setQueryData(['vehicles', 1, 'health'], {data: {organs: [organ]}})
  for (const summary of [cleared, told(0)]) {
    const drive = {vehicle_id: 1, toldAt: null, duration_seconds: 1300, summary}
    useObdSessionStore.getState().patch({recordedDrives: [drive] as never})
    const known = {
      code: 'P0217',
      severity: 'critical',
      title_en: expect.stringContaining('coolant'),
    }
    expect((await carNow(1))?.cleared).toMatchObject([known])
  }
})

it('believes no repair while the server lacks what the car has told since', async () => {
  const organ = {key: 'engine', label: '', status: 'ok', verdict: '', left_behind: ['P0217']}
  queryClient.setQueryData(['vehicles', 1, 'health'], {data: {organs: [organ]}})
  const drive = {vehicle_id: 1, toldAt: null, duration_seconds: 1300, summary: cleared}
  const statusWith = async (pendingSyncCount: number) => {
    useObdSessionStore.getState().patch({recordedDrives: [drive] as never, pendingSyncCount})
    const car = await carNow(1)
    return car && judgeCar(car).status
  }
  expect([await statusWith(1), await statusWith(0)]).toEqual(['critical', 'na'])
})

it('says in every language whether one may drive on and when to stop, on the server too', async () => {
  const infos = DTC_DICTIONARY.entries.map(infoOfEntry)
  for (const lang of ['vi', 'en', 'ja'] as const) {
    await useI18nStore.getState().setLang(lang)
    const advice = infos.map(code =>
      adviceOf({status: 'warn', by: 'trouble', code}, lang, translate),
    )
    expect(infos.map(info => drivingAdvice(info)[lang])).toEqual(advice)
    const may = infos.map(({can_drive}) => translate(`dtc.can_drive_${can_drive ?? 'stop'}`))
    expect(advice.filter((text, place) => !text.startsWith(may[place] ?? '?'))).toEqual([])
  }
  await useI18nStore.getState().setLang('en')
  const inEnglish = (wanted: string) =>
    drivingAdvice(infos.find(({code}) => code === wanted) ?? {}).en
  expect(inEnglish('P0301')).toMatch(/with care, repair soon\. If the check engine light flashes/)
  expect(inEnglish('P0521')).toMatch(/dipstick .* red oil light .* turn the engine off/)
  expect(inEnglish('P0298')).toMatch(/too hot: .* red oil light .* turn the engine off/)
  expect(inEnglish('P0341')).toMatch(/may lose power or stall/)
  expect(inEnglish('P0555')).toMatch(/brake pedal is hard .* don't drive/)
  await useI18nStore.getState().setLang('vi')
})

it('says in every language what a driver must do, or must not, with a code that is dangerous', () => {
  const orders = [
    {vi: /cứu hộ/, en: /tow truck|flatbed/, ja: /レッカー車|積載車/},
    {vi: /nổ lại/, en: /start it again/, ja: /再始動/},
    {vi: /dây màu cam/, en: /orange cables/, ja: /オレンジ色の配線/},
    {vi: /không mở nắp máy/, en: /Don't open the hood/, ja: /ボンネットを開け/},
    {vi: /rửa xe/, en: /wash the car/, ja: /洗車/},
    {vi: /không mở nắp két nước/i, en: /radiator cap/, ja: /ラジエーターキャップ/},
    {vi: /không tải/, en: /let the engine idle/, ja: /エンジンをかけたまま/},
    {vi: /đừng nhấp nhả/, en: /don't pump/, ja: /踏み直さない/},
  ]
  const dangerous = DTC_DICTIONARY.entries.filter(
    ({severity, warning}) => severity === 'critical' || warning === 'driveBattery',
  )
  const unsaid = dangerous.flatMap(entry => {
    const {vi, en, ja} = drivingAdvice(infoOfEntry(entry))
    return orders
      .filter(order => order.vi.test(vi) && !(order.en.test(en) && order.ja.test(ja)))
      .map(order => `${entry.code} ${order.en}`)
  })
  expect(unsaid).toEqual([])
  const electric = dangerous.find(({code}) => code === 'P0AA6')
  expect(electric && drivingAdvice(infoOfEntry(electric)).ja).not.toMatch(/エンジン/)
})

it('says when to stop also with a code that nobody has judged', async () => {
  const {lookupDtcOfflineForMake} = await loadDtcLookup()
  // The maker's own, one of the standard's, and one that no table knows.
  const codes = ['P1300', 'C0051', 'C1201'].map(code => lookupDtcOfflineForMake(code, 'Toyota'))
  expect(codes.map(({known}) => known)).toEqual([true, true, false])
  for (const code of codes) {
    const said = adviceOf({status: 'warn', by: 'trouble', code}, 'vi', translate)
    for (const advice of [said, drivingAdvice(code).vi])
      expect(advice).toMatch(/đèn báo lỗi động cơ nhấp nháy, hay phanh, vô lăng/)
  }
})
