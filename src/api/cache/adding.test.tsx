import {QueryClientProvider, useQuery} from '@tanstack/react-query'
import {act, renderHook, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {answer, useQuestions} from '@/platform/dialogs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {forget} from '@/platform/stores/stored'
import {answersOf, connectTo} from '../../../test/localBackend'
import {openServer} from '../../../test/wholeApp'
import {sessionBegins} from '../client/session'
import {addReading, odometerPage, useCreateOdometer} from '../odometer'
import {addRefuel, type Refuel, refuelPage, useCreateRefuel, useRefuels} from '../refuels'
import {useCreateReminder} from '../reminders'
import {useCreatePlace} from '../savedPlaces'
import {servicePage, useCreateService} from '../services'
import {useCreateVehicle, useVehicles, type Vehicle} from '../vehicles'
import {queryClient} from './queryClient'

jest.mock('cookie', () => ({}))

let server: Awaited<ReturnType<typeof openServer>>
beforeEach(async () => {
  server = await openServer(new Date('2026-03-02T02:00:00Z'))
  connectTo(server, server.owner)
  queryClient.clear()
  await forget('vehicles')
})
afterEach(() => {
  simulatedPhone.network.setReachability('online')
  return server.close()
})

const wrapper = ({children}: {children: ReactNode}) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
)

describe('a refuel of 50.000đ', () => {
  const amounts = {tong_tien: 50_000, gia_lit: 25_000, so_lit: 2, is_full_tank: false}
  const refuel = () => ({vehicle_id: server.id, ngay: '2026-03-02', ...amounts})
  const stored = async () =>
    (await server.owner.get(`/refuels?vehicle=${server.id}`)).body.data.length

  /** Fills in a new form, and answers by that button if it asks whether another one is meant. */
  async function save(button?: string): Promise<{asked: boolean}> {
    const list = renderHook(() => useRefuels(server.id), {wrapper})
    const form = renderHook(useCreateRefuel, {wrapper})
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    const saving = act(() => form.result.current.mutateAsync(refuel()).catch(() => {}))
    let asked = false
    const off = useQuestions.subscribe(({waiting: [question]}) => {
      if (!question) return
      asked = true
      answer(
        question,
        question.buttons?.find(({text}) => text === button),
      )
    })
    await saving
    off()
    form.unmount()
    list.unmount()
    return {asked}
  }

  it('is stored each time, and asked about only once after a lost answer', async () => {
    simulatedPhone.network.answerNext('lost')
    expect([await save(), await stored()]).toEqual([{asked: false}, 1])
    expect([await save('Lần khác, ghi thêm'), await stored()]).toEqual([{asked: true}, 2])
    expect([await save(), await stored()]).toEqual([{asked: false}, 3])
  })

  it('is stored once when it was meant to be the one from another phone', async () => {
    await server.owner.post('/refuels', refuel())
    expect([await save('Không ghi thêm'), await stored()]).toEqual([{asked: true}, 1])
    expect([await save(), await stored()]).toEqual([{asked: false}, 2])
  })
})

const day = '2026-03-02'
const refuelOf = (tong_tien: number) => ({
  vehicle_id: server.id,
  ngay: day,
  tong_tien,
  so_lit: tong_tien / 25_000,
})
const rowsAt = async (path: string) => (await server.owner.get(path)).body.data
const paid = async () =>
  (await rowsAt(`/refuels?vehicle=${server.id}`)).map(({tong_tien}: Refuel) => tong_tien).sort()

/** A form that stays open. Its outcomes are "saved" or "failed". */
function openForm<Fields>(useForm: () => {mutateAsync(fields: Fields): Promise<unknown>}) {
  const {result} = renderHook(useForm, {wrapper})
  return async (fields: Fields) => {
    let outcome = ''
    await act(async () => {
      const saving = result.current.mutateAsync(fields)
      outcome = await saving.then(
        () => 'saved',
        () => 'failed',
      )
    })
    return outcome
  }
}

/** Answers each question whether another record is meant than the one that is there. */
function answerAll(by: 'add' | 'leave') {
  const asked: string[] = []
  const messages: (string | undefined)[] = []
  const off = useQuestions.subscribe(({waiting: [question]}) => {
    if (!question) return
    asked.push(question.title)
    messages.push(question.message)
    answer(question, question.buttons?.at(by === 'add' ? 0 : 1))
  })
  return {asked, messages, off}
}

const reminder = (due_date: string) => ({
  ...{hang_muc: 'Bảo hiểm', loai: 'bao_hiem', che_do: 'mot_lan' as const, due_date},
  ...{interval_km: null, interval_thang: null, last_done_odo: null, last_done_date: null},
  ...{ghi_chu: null, notify_email: true},
})

describe('a form that is sent again after it has failed without a network', () => {
  /** Saves twice, and says what came of it. */
  async function saveTwice<Fields>(save: (fields: Fields) => Promise<string>, ...sent: Fields[]) {
    const outcomes: string[] = []
    for (const fields of sent) {
      simulatedPhone.network.setReachability(outcomes.length ? 'online' : 'offline')
      outcomes.push(await save(fields))
    }
    return outcomes
  }

  /** The phone still has the list from before another one added something. */
  async function loadList(useList: () => unknown) {
    const {unmount} = renderHook(useList, {wrapper})
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    unmount()
  }

  it('leaves another phone’s equal refuel alone', async () => {
    await loadList(() => useRefuels(server.id))
    await server.owner.post('/refuels', refuelOf(50_000))
    const save = openForm(useCreateRefuel)
    const outcomes = await saveTwice(save, refuelOf(50_000), refuelOf(60_000))
    expect([outcomes, await paid()]).toEqual([
      ['failed', 'saved'],
      [50_000, 60_000],
    ])
  })

  it('stores the evening’s refuel beside an equal one from another phone', async () => {
    await loadList(() => useRefuels(server.id))
    await server.owner.post('/refuels', refuelOf(50_000))
    const {off} = answerAll('add')
    const save = openForm(useCreateRefuel)
    const outcomes = await saveTwice(save, refuelOf(50_000), refuelOf(50_000))
    off()
    expect([outcomes, await paid()]).toEqual([
      ['failed', 'saved'],
      [50_000, 50_000],
    ])
  })

  it('leaves the odometer of a refuel alone', async () => {
    await loadList(() => useQuery(odometerPage(server.id)))
    await server.owner.post('/refuels', {...refuelOf(50_000), odometer: 1500})
    const save = openForm(useCreateOdometer)
    const reading = {vehicle_id: server.id, ngay: day}
    await saveTwice(save, {...reading, odometer: 1500}, {...reading, odometer: 1520})
    expect(await rowsAt(`/refuels?vehicle=${server.id}`)).toMatchObject([{odometer: 1500}])
  })

  it('leaves another phone’s vehicle of that name alone', async () => {
    await loadList(useVehicles)
    await server.owner.addVehicle({ten: 'Vision'})
    const save = openForm(useCreateVehicle)
    await saveTwice(save, {data: {ten: 'Vision'}}, {data: {ten: 'Vision 2026'}})
    const names = (await rowsAt('/vehicles')).map(({ten}: Vehicle) => ten)
    expect(names.sort()).toEqual(['Altis', 'Vision', 'Vision 2026'])
  })

  it('adds no reading where the odometer hasn’t moved', async () => {
    const reading = {vehicle_id: server.id, ngay: day}
    const save = openForm(useCreateOdometer)
    const outcomes = await saveTwice(
      save,
      {...reading, odometer: 1100},
      {...reading, odometer: 1000},
    )
    expect(outcomes).toEqual(['failed', 'saved'])
    expect(await rowsAt(`/odometer?vehicle=${server.id}`)).toMatchObject([{odometer: 1000}])
  })

  it('adds a reminder beside an older one of that name', async () => {
    const path = `/vehicles/${server.id}/reminders`
    await server.owner.post(path, reminder('2026-04-01'))
    const next = {vehicleId: server.id, data: reminder('2027-04-01')}
    expect(await saveTwice(openForm(useCreateReminder), next, next)).toEqual(['failed', 'saved'])
    expect(await rowsAt(path)).toHaveLength(2)
  })
})

it('corrects the record whose answer was lost, which is there all the time', async () => {
  const save = openForm(useCreateRefuel)
  const {network} = simulatedPhone
  network.answerNext('lost')
  const outcomes = [await save(refuelOf(50_000))]
  const [{id}] = await rowsAt(`/refuels?vehicle=${server.id}`)
  network.answerNext({status: 422})
  outcomes.push(await save(refuelOf(60_000)))
  expect(await paid()).toEqual([50_000])
  outcomes.push(await save(refuelOf(70_000)))
  expect(outcomes).toEqual(['failed', 'failed', 'saved'])
  expect(await rowsAt(`/refuels?vehicle=${server.id}`)).toMatchObject([{id, tong_tien: 70_000}])
})

describe('after a lost answer, the form hears what the server had to say', () => {
  async function saveAfterLoss<Fields, Answer>(
    useForm: () => {mutateAsync(fields: Fields): Promise<Answer>},
    ...[first, second]: [Fields, Fields]
  ) {
    const {result} = renderHook(useForm, {wrapper})
    simulatedPhone.network.answerNext('lost')
    await act(() => result.current.mutateAsync(first).catch(() => {}))
    return act(() => result.current.mutateAsync(second))
  }

  it('of an odometer with a digit too many', async () => {
    const reading = {vehicle_id: server.id, ngay: day, odometer: 304_000}
    const answer = await saveAfterLoss(useCreateOdometer, reading, reading)
    expect(answer).toMatchObject({data: {odometer: 304_000}, meta: {warning: expect.any(String)}})
  })

  it.each([900_000, 950_000])('of an oil change for %d', async chi_phi => {
    const noted = {odometer: null, noi_lam: null, ghi_chu: null}
    const work = {vehicle_id: server.id, ngay: day, loai: 'bao_duong', hang_muc: 'Thay nhớt'}
    const first = {...noted, ...work, chi_phi: 900_000}
    const answer = await saveAfterLoss(useCreateService, first, {...first, chi_phi})
    expect(answer).toMatchObject({
      data: {chi_phi},
      meta: {suggested_reminder: {hang_muc: expect.any(String)}},
    })
  })
})

it('leaves what another phone has added to the record whose answer was lost', async () => {
  const save = openForm(useCreateRefuel)
  const typed = {...refuelOf(50_000), ghi_chu: null, cay_xang: 'Chợ'}
  simulatedPhone.network.answerNext('lost')
  await save(typed)
  const [{id}] = await rowsAt(`/refuels?vehicle=${server.id}`)
  await server.owner.put(`/refuels/${id}`, {...typed, ghi_chu: 'Hoá đơn ở cốp xe'})
  expect(await save({...typed, ...refuelOf(60_000), cay_xang: null})).toBe('saved')
  expect(await rowsAt(`/refuels?vehicle=${server.id}`)).toMatchObject([
    {id, tong_tien: 60_000, ghi_chu: 'Hoá đơn ở cốp xe', cay_xang: null},
  ])
})

it('corrects a record back to what was sent first, when nobody heard of the correction between', async () => {
  const {network} = simulatedPhone
  const answers = answersOf(server)
  network.setServer(async request => {
    const answer = await answers(request)
    return request.method === 'put' ? {status: 502, data: {message: 'Bad gateway'}} : answer
  })
  const save = openForm(useCreateRefuel)
  network.answerNext('lost')
  const outcomes = [await save(refuelOf(50_000)), await save(refuelOf(60_000))]
  expect(await paid()).toEqual([60_000])
  network.setServer(answers)
  outcomes.push(await save(refuelOf(50_000)))
  expect([outcomes, await paid()]).toEqual([['failed', 'failed', 'saved'], [50_000]])
})

describe('where the server knows no keys', () => {
  beforeEach(() => {
    const answer404 = {status: 404, data: {message: 'Not found'}}
    const answers = answersOf(server)
    simulatedPhone.network.setServer(request =>
      request.url === '/additions' ? answer404 : answers(request),
    )
  })

  it.each([
    ['add', [50_000, 60_000]],
    ['leave', [60_000]],
  ] as const)(
    'asks about what was sent before it was changed in the form, and does as told: %s',
    async (by, expected) => {
      const {asked, messages, off} = answerAll(by)
      const save = openForm(useCreateRefuel)
      simulatedPhone.network.answerNext('lost')
      await save(refuelOf(50_000))
      expect(await save(refuelOf(60_000))).toBe('saved')
      off()
      expect([asked, await paid()]).toEqual([
        ['Lần đổ 50.000đ ngày 02/03/2026 đã được lưu rồi'],
        expected,
      ])
      expect(messages).toEqual(['Bạn vừa nhập: Lần đổ 60.000đ. Đây là lần khác phải không?'])
    },
  )

  it('asks little before it saves an old reading again whose answer was lost', async () => {
    // Five years with the recorder: one automatic reading a day.
    server.store.transaction(() => {
      for (let day = 0; day < 1825; day++) {
        const ngay = new Date(Date.UTC(2026, 2, 1 - day)).toISOString().slice(0, 10)
        const values = {odometer: 90_000 - day * 40, ngay, entered_at: '2026-03-01T00:00:00.000Z'}
        server.store.insert('readings', {vehicle_id: server.id, source: 'typed', ...values})
      }
    })
    const reading = {vehicle_id: server.id, odometer: 20_123, ngay: '2021-04-01'}
    const {operations, network} = simulatedPhone
    network.answerNext('lost')
    await addReading(reading).catch(() => {})
    operations.forgetCalls()
    const {off} = answerAll('leave')
    expect((await addReading(reading)).data).toMatchObject({odometer: 20_123})
    off()
    const requests = operations.calls('network.request')
    expect(requests.filter(({args}) => args[0] === 'post')).toEqual([])
    expect(requests.length).toBeLessThanOrEqual(12)
  })

  it('asks about an equal refuel', async () => {
    const {asked, off} = answerAll('add')
    const save = openForm(useCreateRefuel)
    simulatedPhone.network.answerNext('lost')
    await save(refuelOf(50_000))
    expect(await save(refuelOf(50_000))).toBe('saved')
    off()
    expect([asked, await paid()]).toEqual([
      ['Lần đổ 50.000đ ngày 02/03/2026 đã được lưu rồi'],
      [50_000, 50_000],
    ])
  })
})

it.each([
  ['add', 50_000, [50_000, 50_000]],
  ['leave', 50_000, [50_000]],
  ['leave', 60_000, [60_000]],
] as const)(
  'asks about a refuel whose form was left while it was being sent, and does as told: %s, %d',
  async (by, tong_tien, expected) => {
    const answers = answersOf(server)
    let goOn: (() => void) | undefined
    simulatedPhone.network.setServer(async request => {
      if (request.method === 'post')
        await new Promise<void>(resolve => {
          goOn = resolve
        })
      return answers(request)
    })
    const left = renderHook(useCreateRefuel, {wrapper})
    act(() => left.result.current.mutate(refuelOf(50_000)))
    await waitFor(() => expect(goOn).toBeDefined())
    left.unmount()
    simulatedPhone.network.setServer(answers)
    const {asked, off} = answerAll(by)
    const saving = openForm(useCreateRefuel)(refuelOf(tong_tien))
    setTimeout(() => goOn?.(), 50)
    expect(await saving).toBe('saved')
    off()
    expect([asked.length, await paid()]).toEqual([1, expected])
  },
)

describe('what a form that was left has sent without an answer', () => {
  const answers = () => answersOf(server)
  const busy = {status: 503, data: {message: 'Busy'}}

  /** Saves in a new form, and says how often it asked whether another record is meant. */
  async function saveAnew(by: 'add' | 'leave', tong_tien: number): Promise<number> {
    const {asked, off} = answerAll(by)
    expect(await openForm(useCreateRefuel)(refuelOf(tong_tien))).toBe('saved')
    off()
    return asked.length
  }

  it.each([
    ['add', [50_000, 60_000]],
    ['leave', [60_000]],
  ] as const)('is asked about when the new one says something else: %s', async (by, expected) => {
    simulatedPhone.network.answerNext('lost')
    await openForm(useCreateRefuel)(refuelOf(50_000))
    expect([await saveAnew(by, 60_000), await paid()]).toEqual([1, expected])
    expect(await saveAnew(by, 70_000)).toBe(0)
  })

  it('is asked about when only its correction has failed', async () => {
    const {network} = simulatedPhone
    const save = openForm(useCreateRefuel)
    network.answerNext('lost')
    await save(refuelOf(50_000))
    const answer = answers()
    network.setServer(request => (request.method === 'put' ? busy : answer(request)))
    expect(await save(refuelOf(60_000))).toBe('failed')
    network.setServer(answer)
    expect([await saveAnew('leave', 60_000), await paid()]).toEqual([1, [60_000]])
  })

  it('is corrected, also when the new one was changed after it had failed', async () => {
    const {network} = simulatedPhone
    network.answerNext('lost')
    await openForm(useCreateRefuel)(refuelOf(50_000))
    const save = openForm(useCreateRefuel)
    network.setReachability('offline')
    await save(refuelOf(50_000))
    network.setReachability('online')
    const {off} = answerAll('leave')
    expect([await save(refuelOf(60_000)), await paid()]).toEqual(['saved', [60_000]])
    off()
  })

  it.each([
    ['before', 50_000],
    ['before', 60_000],
    ['after', 50_000],
    ['after', 60_000],
  ])('adds nothing when it arrives late, just %s the new one of %d', async (when, tong_tien) => {
    const answer = answers()
    let late: (() => Promise<unknown>) | undefined
    simulatedPhone.network.setServer(async request => {
      if (request.method !== 'post') return answer(request)
      if (!late) {
        late = () => answer(request)
        return {status: 504, data: {message: 'Gateway timeout'}}
      }
      if (when === 'before') await late()
      return answer(request)
    })
    await openForm(useCreateRefuel)(refuelOf(50_000))
    expect(await saveAnew('add', tong_tien)).toBe(0)
    if (when === 'after') await late?.()
    expect(await paid()).toEqual([tong_tien])
  })

  it('stays in doubt while somebody else uses the phone', async () => {
    const user = (client: typeof server.owner, account: number) => {
      connectTo(server, client)
      queryClient.clear()
      sessionBegins(account)
    }
    user(server.owner, 1)
    simulatedPhone.network.answerNext('lost')
    await addRefuel(refuelOf(50_000)).catch(() => {})
    const other = await server.signIn('other@example.com')
    const vehicle_id = await other.addVehicle()
    user(other, 2)
    await addRefuel({...refuelOf(70_000), vehicle_id})
    user(server.owner, 1)
    expect([await saveAnew('leave', 50_000), await paid()]).toEqual([1, [50_000]])
  })

  it('gets the picture that only the new form has', async () => {
    globalThis.fetch = jest.fn(async () => ({blob: async () => new Blob(['x'])}) as Response)
    simulatedPhone.network.answerNext('lost')
    await openForm(useCreateVehicle)({data: {ten: 'Vision'}})
    const {off} = answerAll('leave')
    const photo = {uri: 'file:///a.jpg'}
    expect(await openForm(useCreateVehicle)({data: {ten: 'Vision'}, photo})).toBe('saved')
    off()
    expect(await rowsAt('/vehicles')).toMatchObject([
      {ten: 'Altis'},
      {ten: 'Vision', anh_url: expect.any(String)},
    ])
  })
})

it('stores a refuel only for the vehicle that its form names last, however late the other arrives', async () => {
  const other = await server.owner.addVehicle({ten: 'Vision'})
  const answer = answersOf(server)
  const late = {status: 504, data: {message: 'Gateway timeout'}}
  const waiting: (() => Promise<unknown>)[] = []
  simulatedPhone.network.setServer(async request => {
    if (request.method !== 'post' || waiting.length > 1) return answer(request)
    waiting.push(() => answer(request))
    if (waiting.length > 1) for (const arrive of waiting) await arrive()
    return late
  })
  const save = openForm(useCreateRefuel)
  expect(await save(refuelOf(50_000))).toBe('failed')
  const moved = {...refuelOf(50_000), vehicle_id: other}
  expect(await save(moved)).toBe('failed')
  expect([await save(moved), await paid()]).toEqual(['saved', []])
  expect((await server.owner.get(`/refuels?vehicle=${other}`)).body.data).toHaveLength(1)
})

it('never takes a record that was added without the form for its own', async () => {
  const {network} = simulatedPhone
  const save = openForm(useCreateRefuel)
  network.setReachability('offline')
  await save(refuelOf(50_000))
  network.setReachability('online')
  await addRefuel(refuelOf(60_000))
  expect([await save(refuelOf(50_000)), await paid()]).toEqual(['saved', [50_000, 60_000]])
})

it('stores both of two refuels that are saved at once after one that didn’t get through', async () => {
  const {network} = simulatedPhone
  network.setReachability('offline')
  await addRefuel(refuelOf(50_000)).catch(() => {})
  network.setReachability('online')
  const {off} = answerAll('add')
  await Promise.all([addRefuel(refuelOf(60_000)), addRefuel(refuelOf(70_000))])
  off()
  expect(await paid()).toEqual([60_000, 70_000])
})

it('adds to the refuel that is meant what only the form says', async () => {
  const other = {...refuelOf(50_000), ghi_chu: 'Chợ', is_full_tank: false}
  await server.owner.post('/refuels', other)
  const list = renderHook(() => useRefuels(server.id), {wrapper})
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  const {off} = answerAll('leave')
  const typed = {
    ...refuelOf(50_000),
    odometer: 12_100,
    is_odometer_filled_in: false,
    ghi_chu: null,
    is_full_tank: true,
  }
  expect(await openForm(useCreateRefuel)(typed)).toBe('saved')
  off()
  list.unmount()
  const rows = await rowsAt(`/refuels?vehicle=${server.id}`)
  expect(rows).toMatchObject([{...other, odometer: 12_100}])
  expect(rows).toHaveLength(1)
})

it.each([
  [
    'refuel of 310.000đ, whose litres one of them has rounded',
    '/refuels',
    useCreateRefuel,
    {tong_tien: 310_000, so_lit: 13.668},
    {tong_tien: 310_000, so_lit: 13.67},
  ],
  [
    'oil change, which one of them calls by its English name',
    '/services',
    useCreateService,
    {loai: 'bao_duong', hang_muc: 'Thay nhớt', chi_phi: 900_000},
    {loai: 'bao_duong', hang_muc: 'Engine oil change', chi_phi: 900_000},
  ],
])(
  'asks when two phones save the same %s, within a minute',
  async (_, path, use, first, second) => {
    // This phone has looked at both logs just before.
    await queryClient.fetchQuery(refuelPage(server.id))
    await queryClient.fetchQuery(servicePage(server.id))
    const own = {vehicle_id: server.id, ngay: day}
    await server.owner.post(path, {...own, ...first})
    const {asked, off} = answerAll('leave')
    const save = openForm(use as () => {mutateAsync(fields: object): Promise<unknown>})
    expect(await save({...own, ...second})).toBe('saved')
    off()
    expect(asked).toHaveLength(1)
    expect(await rowsAt(`${path}?vehicle=${server.id}`)).toMatchObject([first])
  },
)

it('asks when two phones save the same reminder', async () => {
  const path = `/vehicles/${server.id}/reminders`
  await server.owner.post(path, reminder('2027-04-01'))
  const {asked, off} = answerAll('leave')
  const next = {vehicleId: server.id, data: reminder('2027-04-01')}
  expect(await openForm(useCreateReminder)(next)).toBe('saved')
  off()
  expect([asked.length, await rowsAt(path)]).toMatchObject([1, [{}]])
})

it('asks again about an equal refuel when the app was closed with the question open', async () => {
  await server.owner.post('/refuels', refuelOf(50_000))
  const list = renderHook(() => useRefuels(server.id), {wrapper})
  await waitFor(() => expect(queryClient.isFetching()).toBe(0))
  const asked = () => useQuestions.getState().waiting.map(({title}) => title)
  for (const ghi_chu of ['', 'Chợ']) {
    const {result} = renderHook(useCreateRefuel, {wrapper})
    act(() => result.current.mutate({...refuelOf(50_000), ghi_chu}))
    await waitFor(() => expect(asked()).toEqual(['Lần đổ 50.000đ ngày 02/03/2026 đã được lưu rồi']))
    act(() => useQuestions.setState({waiting: []}))
  }
  list.unmount()
  expect(await paid()).toEqual([50_000])
})

/** The form and what it sends, first and after the restart, and where the records are. */
const kinds = {
  refuel: () => [useCreateRefuel, refuelOf(50_000), {ghi_chu: 'Bến Thành'}, 'refuels'],
  reading: () => {
    const sent = {vehicle_id: server.id, ngay: '2026-02-01', odometer: 900}
    return [useCreateOdometer, sent, {ghi_chu: 'Bến Thành'}, 'odometer']
  },
  reminder: () => {
    const sent = {vehicleId: server.id, data: reminder('2026-04-01')}
    const data = {...sent.data, ghi_chu: 'Bến Thành'}
    return [useCreateReminder, sent, {data}, `vehicles/${server.id}/reminders`]
  },
  vehicle: () => [
    useCreateVehicle,
    {data: {ten: 'Vision'}},
    {data: {ten: 'Vision', notes: 'Bến Thành'}},
    'vehicles',
  ],
  place: () => {
    const sent = {type: 'other', name: 'Chợ', addr: null, lat: 10.77, lng: 106.7}
    return [useCreatePlace, sent, {addr: 'Bến Thành'}, 'saved-places']
  },
} as const satisfies Record<string, () => readonly [unknown, object, object, string]>

it.each(Object.entries(kinds))(
  'asks about an equal %s when the app was closed before the answer, though no list has loaded',
  async (_, kind) => {
    const [useCreate, sent, more, path] = kind()
    const useForm = useCreate as () => {mutate(fields: object): void}
    const list = `/${path}?vehicle=${server.id}`
    const before = (await rowsAt(list)).length
    const answers = answersOf(server)
    simulatedPhone.network.setServer(async request => {
      const answer = await answers(request)
      return request.method === 'post' ? new Promise(() => {}) : answer
    })
    const first = renderHook(useForm, {wrapper})
    act(() => first.result.current.mutate(sent))
    await waitFor(async () => expect(await rowsAt(list)).toHaveLength(before + 1))
    queryClient.clear()
    const {asked, off} = answerAll('leave')
    const {result} = renderHook(useForm, {wrapper})
    act(() => result.current.mutate({...sent, ...more}))
    await waitFor(() => expect(result.current).toMatchObject({isSuccess: true}))
    off()
    expect(asked).toHaveLength(1)
    const rows = await rowsAt(list)
    expect(rows).toHaveLength(before + 1)
    expect(JSON.stringify(rows)).toContain('Bến Thành')
  },
)
