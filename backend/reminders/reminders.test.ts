import {odometerLine} from '../odometer/line'
import {aBackend, type Client, type TestBackend} from '../testing'
import {evaluate, type Schedule} from './evaluate'
import type {Told} from './followLog'

type Row = {reminder: {id: number; hang_muc: string}}

describe('how a reminder stands', () => {
  const line = odometerLine([
    {ngay: '2026-01-01', odometer: 40_000},
    {ngay: '2026-02-20', odometer: 42_000},
  ])
  const none = {interval_km: null, interval_thang: null, last_done_odo: null, last_done_date: null}
  const state = (schedule: Partial<Schedule>, today = '2026-02-20', log = line) =>
    evaluate(
      {
        che_do: 'chu_ky',
        ...none,
        due_date: null,
        is_active: true,
        counts_from: '2026-01-01',
        typed_on: '2026-01-01',
        ...schedule,
      },
      log,
      today,
    )
  const oil = {interval_km: 5000, last_done_odo: 38_000, last_done_date: '2025-11-20'}
  const doneLate = {interval_km: 5000, last_done_date: '2026-06-01'}

  it.each([
    // 1,000 km left, of which 40 a day are likely driven since the last reading.
    [{...oil, last_done_odo: 38_200}, '2026-02-20', 'ok', {predicted_due_date: '2026-03-22'}],
    [oil, '2026-02-28', 'sap_toi', {remaining_km: 680, predicted_due_date: '2026-03-17'}],
    // However long ago that was, no estimate makes it overdue.
    [oil, '2026-03-17', 'toi_han', {remaining_km: 0, likely_km: 5000}],
    [oil, '2026-06-01', 'toi_han', {remaining_km: 0, predicted_due_date: null}],
    // Done long after the last reading, it begins anew on that day.
    [doneLate, '2026-06-01', 'ok', {remaining_km: 5000, predicted_due_date: '2026-10-04'}],
    // The pace tells as well how far it came before the log began.
    [{...oil, last_done_odo: null}, '2026-02-20', 'ok', {remaining_km: 1320, likely_km: 3680}],
    [{...oil, last_done_odo: null, last_done_date: '2025-10-20'}, '2026-02-20', 'sap_toi', {}],
  ] as const)('%j on %s is %s by its pace', (schedule, today, status, figures) => {
    expect(state(schedule, today)).toMatchObject({status, ...figures})
  })

  it('is unknown without a pace when it was last done before the log began', () => {
    const young = odometerLine([{ngay: '2026-02-20', odometer: 42_000}])
    const schedule = {...oil, last_done_odo: null}
    expect(state(schedule, '2026-02-20', young)).toMatchObject({status: null, remaining_km: null})
  })

  it.each([
    // Whichever ends first decides.
    [
      {...oil, last_done_odo: 39_000, interval_thang: 6},
      'ok',
      {remaining_km: 2000, remaining_days: 89, percent_elapsed: 60},
    ],
    [{...oil, interval_thang: 3}, 'toi_han', {remaining_km: 1000, remaining_days: 0}],
    [{...oil, last_done_odo: 36_000}, 'qua_han', {remaining_km: -1000, predicted_due_date: null}],
    [
      {...oil, last_done_odo: 36_000, interval_thang: 2},
      'qua_han',
      {remaining_km: -1000, predicted_due_date: '2026-01-20'},
    ],
    [{...oil, last_done_odo: 37_400}, 'sap_toi', {remaining_km: 400}],
    // "Soon" is at most a fifth of the cycle.
    [{interval_km: 1000, last_done_odo: 41_250}, 'ok', {remaining_km: 250}],
    [{interval_km: 1000, last_done_odo: 41_200}, 'sap_toi', {remaining_km: 200}],
    // Never done: counted from when it was set up.
    [{interval_km: 5000}, 'ok', {remaining_km: 3000, predicted_due_date: '2026-05-06'}],
    [{interval_km: 900_000}, 'ok', {predicted_due_date: null}],
    [{che_do: 'ngay_co_dinh', due_date: '2026-03-22'}, 'sap_toi', {remaining_days: 30}],
    [{che_do: 'mot_lan', due_date: '2026-02-19'}, 'qua_han', {remaining_days: -1}],
    [{...oil, is_active: false}, null, {remaining_km: null, percent_elapsed: null}],
    [{}, null, {predicted_due_date: null, percent_elapsed: null}],
  ] as const)('%j is %s', (schedule, status, figures) => {
    expect(state(schedule)).toMatchObject({status, ...figures})
  })
})

describe('reminders of a vehicle', () => {
  let backend: TestBackend
  let owner: Client
  let list: string

  beforeEach(async () => {
    backend = await aBackend('empty')
    owner = await backend.signIn('owner@example.com')
    const id = await owner.addVehicle({odo_ban_dau: 42_000})
    list = `/vehicles/${id}/reminders`
  })
  afterEach(() => backend.close())

  const add = async (fields: object) =>
    (await owner.post(list, {hang_muc: 'Thay nhớt', ...fields})).body.data.reminder.id
  const done = async (id: number, marks?: object) =>
    (await owner.post(`/reminders/${id}/done`, marks)).body.data

  it('are labelled in the language of the phone and grouped', async () => {
    await add({interval_km: 5000})
    const [{reminder}] = (await owner.get(list, {'accept-language': 'en'})).body.data
    expect(reminder).toMatchObject({hang_muc_label: 'Engine oil change', category: 'oil'})
  })

  it('come in the order in which they fall due, whatever share of their time has passed', async () => {
    const once = (due_date: string) => ({che_do: 'mot_lan', due_date})
    await add({hang_muc: 'Bảo hiểm', ...once('2027-03-01')})
    await add({hang_muc: 'Thay lốp', interval_km: 40_000})
    // Nobody knows the pace of this vehicle yet.
    await add({hang_muc: 'Thay nhớt', interval_km: 2000})
    await add({hang_muc: 'Rửa xe', ...once('2026-07-01')})
    const {data} = (await owner.get(list)).body
    const names = data.map((row: Row) => row.reminder.hang_muc)
    expect(names).toEqual(['Thay nhớt', 'Rửa xe', 'Bảo hiểm', 'Thay lốp'])
  })

  it.each([
    [{}, 'interval_km'],
    [{che_do: 'ngay_co_dinh', interval_km: 5000}, 'due_date'],
    [{che_do: 'mot_lan'}, 'due_date'],
  ])('are refused when they would never fall due: %j', async (fields, field) => {
    const {status, body} = await owner.post(list, {hang_muc: 'Thay nhớt', ...fields})
    expect([status, Object.keys(body.errors)]).toEqual([422, [field]])
  })

  it('start a new cycle when done: today at the current odometer, unless told otherwise', async () => {
    const id = await add({interval_km: 5000, last_done_odo: 36_000, last_done_date: '2025-08-01'})
    expect(await done(id)).toMatchObject({
      reminder: {last_done_odo: null, last_done_date: '2026-03-15'},
      eval: {remaining_km: 5000},
    })
    // The workshop read it, and nobody had logged it yet.
    const vehicle = list.split('/')[2]
    const read = {last_done_odo: 42_600.4}
    // Sent again, since the first answer was lost; then by another phone, whose user didn't look.
    for (const marks of [read, read, {}]) {
      expect((await done(id, marks)).eval.remaining_km).toBe(5000)
    }
    const {data} = (await owner.get(`/odometer?vehicle=${vehicle}`)).body
    expect(data.map(({odometer}: {odometer: number}) => odometer)).toEqual([42_600, 42_000])
  })

  it.each([
    // A digit too many would silence it, one too few would make it overdue.
    {last_done_odo: 9_999_999},
    {last_done_odo: 4200, last_done_date: '2026-03-15'},
  ])('refuse an odometer that was mistyped: %j', async mistyped => {
    const id = await add({interval_km: 5000, last_done_odo: 38_000})
    const refused = [
      await owner.post(`/reminders/${id}/done`, mistyped),
      await owner.put(`/reminders/${id}`, {hang_muc: 'Dầu', interval_km: 5000, ...mistyped}),
    ]
    expect(refused.map(({status, body}) => [status, Object.keys(body.errors)])).toEqual(
      Array(2).fill([422, ['last_done_odo']]),
    )
    expect((await owner.get(list)).body.data[0].eval.remaining_km).toBe(1000)
  })

  it('take a last time that a replaced odometer showed, also without its day', async () => {
    for (const odometer of [10, 250]) {
      backend.later(7 * 86_400)
      await owner.post(list.replace('reminders', 'odometer'), {odometer})
    }
    await add({hang_muc: 'Thay lốp', interval_km: 30_000, last_done_odo: 32_000})
    expect((await owner.get(list)).body.data[0].eval.remaining_km).toBe(30_000 - 10_000 - 240)
  })

  it('are not refused for what only another mode asks', async () => {
    const slips = {interval_km: 50_000_000, interval_thang: 6, last_done_date: '0206-03-01'}
    const inspection = {hang_muc: 'Đăng kiểm', che_do: 'ngay_co_dinh', due_date: '2026-09-01'}
    const {status, body} = await owner.post(list, {...inspection, ...slips})
    expect(status).toBe(201)
    const kept = {interval_km: null, interval_thang: 6, last_done_date: null}
    expect(body.data.reminder).toMatchObject({...inspection, ...kept})
  })

  it('renew a fixed date, and turn a single task off until it is edited', async () => {
    const fixed = await add({che_do: 'ngay_co_dinh', due_date: '2026-03-20'})
    expect((await done(fixed)).reminder.due_date).toBe('2026-09-20')
    const renewed = await done(fixed, {last_done_date: '2027-01-31'})
    expect(renewed.reminder.due_date).toBe('2027-01-31')

    const once = {hang_muc: 'Trả xe', che_do: 'mot_lan', due_date: '2026-03-20'}
    const single = await add(once)
    expect(await done(single)).toMatchObject({reminder: {is_active: false}, eval: {status: null}})
    // From a form that was opened before it was done.
    const noted = {...once, ghi_chu: 'Mang theo giấy tờ', is_active: false}
    expect((await owner.put(`/reminders/${single}`, noted)).body.data.reminder).toMatchObject({
      ghi_chu: 'Mang theo giấy tờ',
      is_active: false,
    })
    const edited = await owner.put(`/reminders/${single}`, once)
    expect(edited.body.data.reminder.is_active).toBe(true)
    await done(single)
    const cycle = {hang_muc: 'Trả xe', che_do: 'chu_ky', interval_thang: 6}
    const recurring = await owner.put(`/reminders/${single}`, cycle)
    expect(recurring.body.data).toMatchObject({reminder: {is_active: true}, eval: {status: 'ok'}})
  })

  it('renew a paper of 29 February for that day whenever there is one', async () => {
    const typed = {che_do: 'ngay_co_dinh', hang_muc: 'Bảo hiểm thân vỏ', due_date: '2028-02-29'}
    const id = await add(typed)
    const next = async (marks?: object) => (await done(id, marks)).reminder.due_date
    expect([await next(), await next({last_done_date: '2030-02-28'})]).toEqual([
      '2029-02-28',
      '2030-02-28',
    ])
    expect([await next(), await next()]).toEqual(['2031-02-28', '2032-02-29'])
    // Another day is meant as it is.
    await owner.put(`/reminders/${id}`, {...typed, due_date: '2031-02-28'})
    expect(await next()).toBe('2032-02-28')
  })

  describe('follow the log', () => {
    const inspection = {hang_muc: 'Đăng kiểm', che_do: 'ngay_co_dinh', due_date: '2026-04-19'}
    const single = {hang_muc: 'Thay gạt mưa', che_do: 'mot_lan', due_date: '2026-04-01'}
    const mark = {last_done_odo: 38_000, last_done_date: '2025-11-20'}
    const vehicle_id = () => Number(list.split('/')[2])
    const log = async (hang_muc: string, ngay: string, odometer?: number): Promise<number> =>
      (await owner.post('/services', {vehicle_id: vehicle_id(), hang_muc, ngay, odometer})).body
        .data.id
    const shown = async () => {
      const {data} = (await owner.get(list)).body
      return data[0].reminder
    }

    it.each([
      ['Thay nhớt', '2026-03-10', {last_done_date: '2026-03-10', last_done_odo: 41_900}],
      ['Thay nhớt', '2025-06-01', mark],
      ['Thay lọc nhớt', '2026-03-10', mark],
    ])('of cycles: %s on %s', async (item, day, last) => {
      await add({interval_km: 5000, ...mark})
      const service = await log(item, day, 41_900)
      expect(await shown()).toMatchObject(last)
      await owner.delete(`/services/${service}`)
      expect(await shown()).toMatchObject(mark)
    })

    it.each([
      ['last October, as history', '2025-10-20', '2026-04-19'],
      ['two months ahead', '2026-02-18', '2027-02-18'],
      ['just before', '2026-02-17', '2026-04-19'],
      ['late', '2026-04-25', '2027-04-25'],
    ])('of papers renewed %s', async (_, day, due_date) => {
      await add(inspection)
      backend.later(60 * 86_400)
      const service = await log('đăng kiểm', day)
      expect(await shown()).toMatchObject({due_date})
      await owner.delete(`/services/${service}`)
      expect(await shown()).toMatchObject(inspection)
    })

    it.each([4200, 420_000])('by the day alone, where its odometer says %d km', async slip => {
      await add({interval_km: 5000, ...mark})
      await log('Thay nhớt', '2026-03-15', slip)
      expect(await shown()).toMatchObject({last_done_date: '2026-03-15', last_done_odo: null})
      backend.later(90 * 86_400)
      await owner.post(list.replace('reminders', 'odometer'), {odometer: 48_000})
      expect((await owner.get(list)).body.data[0].eval.remaining_km).toBe(-1000)
    })

    it('but for what it says wasn’t done', async () => {
      await add({interval_km: 5000, ...mark})
      await add(inspection)
      for (const name of ['Báo giá thay nhớt', 'Đăng kiểm không đạt']) await log(name, '2026-03-15')
      const {data} = (await owner.get(list)).body
      const last = data.map(
        ({reminder}: {reminder: Told}) => reminder.due_date ?? reminder.last_done_date,
      )
      expect(last.sort()).toEqual([mark.last_done_date, inspection.due_date])
    })

    it('of a single task, and what was done before somebody set it up or edited it is over', async () => {
      await log('Thay gạt mưa', '2026-03-15')
      const id = await add(single)
      expect((await shown()).is_active).toBe(true)
      await log('Thay gạt mưa', '2026-03-15')
      expect((await shown()).is_active).toBe(false)
      await owner.put(`/reminders/${id}`, single)
      expect((await shown()).is_active).toBe(true)
    })

    it('also when a form returned what a service had told it', async () => {
      const service = await log('Thay nhớt', '2026-03-10', 41_900)
      const {suggestions} = (await owner.get(list)).body.meta
      const suggested = suggestions.find(({hang_muc}: Told) => hang_muc.startsWith('Thay nhớt'))
      expect(suggested).toMatchObject({last_done_odo: 41_900})
      const {reminder} = (await owner.post(list, suggested)).body.data
      await owner.put(`/reminders/${reminder.id}`, {...reminder, ghi_chu: '5W-30'})
      await owner.put(`/services/${service}`, {hang_muc: 'Thay nhớt', ngay: '2026-03-01'})
      expect(await shown()).toMatchObject({last_done_odo: null, last_done_date: '2026-03-01'})
      await owner.delete(`/services/${service}`)
      expect(await shown()).toMatchObject({last_done_odo: null, last_done_date: null})
    })

    it.each([
      ['emptied', {last_done_date: null}, mark],
      ['changed to what it was', {last_done_date: mark.last_done_date}, mark],
      ['corrected', {last_done_odo: 42_100}, {last_done_odo: 42_100, last_done_date: '2026-03-15'}],
    ])('until a “done” is %s', async (_, change, last) => {
      const id = await add({interval_km: 5000, ...mark})
      const {reminder} = await done(id, {last_done_odo: 42_200})
      await owner.put(`/reminders/${id}`, {...reminder, ...change})
      expect(await shown()).toMatchObject(last)
      const {data} = (await owner.get(`/vehicles/${vehicle_id()}`)).body
      expect(data.odo_hien_tai).toBe(last === mark ? 42_000 : 42_100)
    })

    it('and the “done” before counts again when the next one is taken back', async () => {
      const id = await add({interval_km: 5000, ...mark})
      await done(id)
      backend.later(40 * 86_400)
      const {reminder} = await done(id)
      await owner.put(`/reminders/${id}`, {...reminder, last_done_date: null})
      expect(await shown()).toMatchObject({last_done_date: '2026-03-15'})
    })

    it('also under another name, which the services didn’t have', async () => {
      await add({interval_km: 5000, ...mark})
      await add(inspection)
      await log('Thay nhớt', '2026-03-15', 42_000)
      await log('Đăng kiểm', '2026-03-15')
      for (const {reminder} of (await owner.get(list)).body.data) {
        await owner.put(`/reminders/${reminder.id}`, {...reminder, hang_muc: `Việc ${reminder.id}`})
      }
      const {data} = (await owner.get(list)).body
      const [cycle, papers] = data.sort(
        (one: Row, other: Row) => one.reminder.id - other.reminder.id,
      )
      expect(cycle.reminder).toMatchObject({last_done_odo: 42_000, last_done_date: '2026-03-15'})
      expect(papers.reminder.due_date).toBe('2027-03-15')
    })

    it('by the owner’s own cycle, where papers hold for less than usual', async () => {
      const id = await add(inspection)
      backend.later(33 * 86_400)
      const renewed = await done(id, {last_done_date: '2026-10-19'})
      expect(renewed.eval.renewal_months).toBe(6)
      backend.later(184 * 86_400)
      await log('Đăng kiểm', '2026-10-18')
      expect(await shown()).toMatchObject({due_date: '2027-04-18'})
    })
  })

  it('begin on the day that it is where the vehicle is', async () => {
    backend.later(22 * 3600)
    const american = {ten: 'Rebel', country_code: 'US'}
    const vehicle_id = await owner.addVehicle(american)
    list = `/vehicles/${vehicle_id}/reminders`
    await add({interval_thang: 1})
    await add({hang_muc: 'Trả xe', che_do: 'mot_lan', due_date: '2026-03-20'})
    await owner.post('/services', {vehicle_id, hang_muc: 'Trả xe', ngay: '2026-03-15'})
    const [monthly, single] = (await owner.get(list)).body.data
    expect(monthly.eval.remaining_days).toBe(31)
    expect(single.reminder.is_active).toBe(false)
  })

  it('are guessed from the purchase as done on time, and for papers on its very day', async () => {
    backend.later(350 * 86_400)
    const overdue: string[] = []
    // Today is 28 February 2027.
    for (const ngay_mua of ['2026-02-28', '2017-02-23', '2007-02-18', '2024-02-29']) {
      const id = await owner.addVehicle({ten: 'Vios', ngay_mua})
      await owner.post(`/vehicles/${id}/reminders/seed`)
      const {data} = (await owner.get(`/vehicles/${id}/reminders`)).body
      for (const {reminder, eval: state} of data) {
        if (!['ok', 'sap_toi'].includes(state.status ?? 'ok')) overdue.push(reminder.hang_muc)
        if (reminder.due_date) expect(reminder.due_date.slice(5)).toBe(ngay_mua.slice(5))
      }
    }
    expect(overdue).toEqual([])
  })

  it('can be created by default once, and wait to be confirmed', async () => {
    await add({interval_km: 5000})
    const {created} = (await owner.post(`${list}/seed`)).body.data
    expect(created).toBeGreaterThan(10)
    expect((await owner.post(`${list}/seed`)).body.data.created).toBe(0)
    const waiting = async () => {
      const {data} = (await owner.get(list)).body
      return data.filter((one: {reminder: Told}) => one.reminder.cho_xac_nhan)
    }
    const [first] = await waiting()
    // Nobody knows on which day the work was done to a car that has just been entered.
    expect(first.reminder).toMatchObject({last_done_odo: expect.any(Number), last_done_date: null})
    await owner.post(`${list}/confirm-all`, {ids: [first.reminder.id]})
    expect(await waiting()).toHaveLength(created - 1)
    await owner.post(`${list}/confirm-all`)
    expect(await waiting()).toEqual([])
  })
})
