import {odometerLine} from '../odometer/line'
import {aBackend, type Client, type TestBackend} from '../testing'
import {consumptionIn, consumptionOf, type Fill, type PlacedFill, placeFills} from './fills'

describe('consumption', () => {
  let day = 0
  const fill = (odometer: number | null, so_lit: number, is_full_tank = true): Fill => ({
    id: ++day,
    ngay: new Date(Date.UTC(2026, 0, day * 10)).toISOString().slice(0, 10),
    odometer,
    so_lit,
    gia_lit: 20_000,
    tong_tien: so_lit * 20_000,
    is_full_tank,
  })
  const place = (...fills: Fill[]) =>
    placeFills(
      fills,
      odometerLine(fills.flatMap(({ngay, odometer}) => (odometer ? [{ngay, odometer}] : []))),
    )
  beforeEach(() => {
    day = 0
  })

  it('runs from full tank to full tank, with all that was filled between', () => {
    const placed = place(fill(1000, 40), fill(1300, 10, false), fill(1500, 25))
    expect(placed.map(({stretch}) => stretch?.l100km)).toEqual([undefined, undefined, 7])
  })

  it('counts what was filled without new kilometres for the next ones', () => {
    const placed = place(fill(1000, 40), fill(1000, 30), fill(1500, 10))
    expect(placed.map(({stretch}) => stretch?.l100km)).toEqual([undefined, undefined, 8])
  })

  it('ends only where the odometer was read', () => {
    const placed = place(fill(1000, 40), fill(null, 35), fill(2000, 35))
    expect(placed[1]).toMatchObject({at: 1500, stretch: null})
    expect(placed[2]?.stretch).toMatchObject({l100km: 7, fills: 2})
  })

  const usual = () => [0, 500, 1000, 1500, 2000].map(odometer => fill(odometer, 35))

  it.each<[string, () => Fill[], (number | undefined)[], PlacedFill['slip']]>([
    ['a forgotten refuel', () => [fill(3000, 35), fill(3500, 35)], [undefined, 7], 'afterMissing'],
    ['“full” left on', () => [fill(2500, 20), fill(3000, 50)], [undefined, 7], null],
    [
      'several small refuels with “full” left on',
      () => [fill(2500, 15), fill(2700, 14), fill(2900, 14)],
      [undefined, undefined],
      null,
    ],
    ['a forgotten point', () => [fill(2500, 3500), fill(3000, 35)], [undefined, 7], 'tooMuch'],
    ['a replaced odometer', () => [fill(10, 35), fill(510, 35)], [undefined, 7], null],
  ])('isn’t misled by %s', (_, more, expected, slip) => {
    const placed = place(...usual(), ...more())
    expect(placed.slice(-2).map(({stretch}) => stretch?.l100km)).toEqual(expected)
    expect(placed.at(-2)?.slip).toBe(slip)
    expect(consumptionOf(placed)).toMatchObject({min: 7, average: 7, max: 7})
  })

  const sizes = (...made: [km: number, so_lit: number][]) => made.map(([km, l]) => fill(km, l))
  it.each<[string, Fill[], number | null]>([
    ['refuels of any size', sizes([1000, 14], [1210, 37], [1700, 14]), null],
    ['an odometer read a day later', sizes([1000, 35], [1780, 38], [2010, 36]), null],
    ['a forgotten refuel', sizes([1000, 35], [1500, 35], [2000, 35], [3000, 35]), 7],
  ])('is rather unknown than misled by %s among the first', (_, fills, average) => {
    expect(consumptionOf(place(...fills)).average).toBe(average)
  })

  it('isn’t closed by refuels that the next one shows to have been small', () => {
    const placed = place(...usual(), fill(2500, 25), fill(3000, 25), fill(3300, 41), fill(3800, 35))
    expect(placed.slice(-4).map(({stretch}) => stretch?.l100km)).toEqual([
      undefined,
      undefined,
      7,
      7,
    ])
  })

  it('counts a refuel once that was entered twice', () => {
    const before = usual()
    const twice = fill(2500, 35)
    const placed = place(...before, twice, {...twice, id: 99}, fill(3000, 35))
    expect(placed.slice(-3).map(({stretch}) => stretch?.l100km)).toEqual([7, undefined, 7])
  })

  it('counts two like refuels of a day where the form had filled in the odometer of the second', () => {
    const before = usual()
    const morning = fill(2500, 35)
    const evening = {...morning, id: 99, is_filled_in: 1}
    const placed = place(...before, morning, evening, fill(3500, 35))
    expect(placed.at(-1)?.stretch).toMatchObject({litres: 70, l100km: 7})
  })

  it('counts the morning’s refuel before the evening’s, also where its odometer is only a guess', () => {
    const before = usual()
    const evening = fill(2500, 15)
    const morning = {...evening, id: 5, odometer: null, likely: 2300, so_lit: 20}
    expect(place(...before, morning, evening).at(-1)?.stretch).toMatchObject({l100km: 7})
  })

  it('is unknown where so little can’t be true', () => {
    const placed = place(fill(1000, 4), fill(1900, 4))
    expect(placed[1]?.stretch).toBeNull()
  })

  it('of a month is its own, or none, also for who never fills up', () => {
    const placed = place(
      ...Array.from({length: 25}, (_, at) => fill(1000 + 100 * at, at < 20 ? 2 : 4, false)),
    )
    const told = [2, 5].map(count => consumptionIn(placed.slice(-count), placed).average)
    expect(told).toEqual([null, 4])
  })

  it('is unknown without distance', () => {
    expect(consumptionOf(place(fill(1000, 40), fill(1000, 30))).average).toBeNull()
  })
})

describe('the refuel log', () => {
  let backend: TestBackend
  let owner: Client
  let vehicle_id: number

  beforeEach(async () => {
    backend = await aBackend('empty')
    owner = await backend.signIn('owner@example.com')
    vehicle_id = await owner.addVehicle()
  })
  afterEach(() => backend.close())

  const log = (fields: object) => owner.post('/refuels', {vehicle_id, ...fields})

  it.each([
    [{tong_tien: 500_000, gia_lit: 24_000}, {so_lit: 20.833}],
    [{so_lit: 20, gia_lit: 24_990.4}, {tong_tien: 499_808}],
    [{tong_tien: 500_000, so_lit: 16}, {gia_lit: 31_250}],
    [
      {tong_tien: 500_000, so_lit: 16, gia_lit: 1},
      {tong_tien: 500_000, so_lit: 16, gia_lit: 1},
    ],
    [
      {tong_tien: 0, so_lit: 16, gia_lit: 24_000},
      {tong_tien: 0, so_lit: 16, gia_lit: 24_000},
    ],
  ])('completes %j', async (amounts, expected) => {
    expect((await log(amounts)).body.data).toMatchObject({
      ...expected,
      ngay: '2026-03-15',
      is_full_tank: true,
    })
  })

  it('refuses a total alone', async () => {
    const {status, body} = await log({tong_tien: 500_000, so_lit: 0})
    expect(status).toBe(422)
    expect(body.errors).toHaveProperty('so_lit')
  })

  it.each([
    [5000, 'ít bất thường'],
    [20_000, undefined],
  ])('asks whether %i đ lack a digit: %s', async (tong_tien, doubt) => {
    const {warning} = (await log({tong_tien, gia_lit: 22_510})).body.meta
    expect(warning).toEqual(doubt && expect.stringContaining(doubt))
  })

  it('warns of a forgotten refuel and of too many litres, and shows no figure for them', async () => {
    const answers = []
    for (const [week, [odometer, so_lit]] of [
      [10_000, 30],
      [10_500, 30],
      [11_000, 30],
      [11_500, 30],
      [12_000, 30],
      [13_000, 30],
      [13_500, 1163],
    ].entries()) {
      const day = new Date(Date.UTC(2026, 0, 10 + week * 7)).toISOString().slice(0, 10)
      answers.push((await log({tong_tien: 600_000, so_lit, odometer, ngay: day})).body)
    }
    const shown = answers.map(({data, meta}) => [
      data.l100km,
      meta.warning_missed_fill,
      Boolean(meta.warning),
    ])
    expect(shown.slice(-3)).toEqual([
      [6, false, false],
      [null, true, false],
      [null, false, true],
    ])
  })

  it('counts litres without their point nowhere, from the first refuel on', async () => {
    vehicle_id = await owner.addVehicle({make: 'Honda', model: 'Vision'})
    const {meta} = (await log({tong_tien: 69_000, so_lit: 300, ngay: '2026-03-01'})).body
    expect(meta.warning).toBeTruthy()
    await log({tong_tien: 69_000, so_lit: 3, ngay: '2026-03-08'})
    const listed = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
    const marks = listed.data.map(({warning}: {warning?: string}) => warning)
    expect(marks).toEqual([undefined, meta.warning])
    expect(listed.meta).toMatchObject({
      consumption: {tong_lit: 3, tong_tien: 138_000},
      extended_stats: {price_per_liter_min: 23_000, price_per_liter_avg: 23_000},
    })
    const report = (await owner.get(`/vehicles/${vehicle_id}/reports?period=month`)).body.data
    expect(report.summary.liters).toBe(3)
  })

  it.each([
    {tong_tien: 6_000_000, so_lit: 30},
    {tong_tien: 60_000, so_lit: 30},
    {tong_tien: 600_000, so_lit: 3},
  ])('doubts the price of %j, and believes it in no average', async amounts => {
    const fill = (week: number, more?: object) => {
      const ngay = `2026-02-${String(1 + week * 7).padStart(2, '0')}`
      const odometer = 10_000 + week * 500
      return log({tong_tien: 600_000, so_lit: 30, ngay, odometer, ...more})
    }
    const figures = async () => {
      const {consumption, extended_stats} = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
        .meta
      const {price_per_liter_min, price_per_liter_max, cost_per_km} = extended_stats
      return [consumption.l100km, price_per_liter_min, price_per_liter_max, cost_per_km]
    }
    for (const week of [0, 1, 2]) expect((await fill(week)).body.meta.warning).toBeUndefined()
    const before = await figures()
    expect((await fill(3, amounts)).body.meta.warning).toMatch(/Giá/)
    expect(await figures()).toEqual(before)
    const free = {tong_tien: 0, ngay: '2026-02-28', gia_lit: 20_000}
    expect((await fill(4, free)).body.meta.warning).toBeUndefined()
  })

  it('adds litres up to what is shown of them', async () => {
    const {data} = (await log({so_lit: 43.275, tong_tien: 40})).body
    const {meta} = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
    expect(meta.consumption.tong_lit).toBe(data.so_lit)
  })

  it('shares its odometer with the odometer log', async () => {
    const refuel = (await log({tong_tien: 1, so_lit: 1, odometer: 1200, ngay: '2026-03-10'})).body
      .data
    const [reading] = (await owner.get(`/odometer?vehicle=${vehicle_id}`)).body.data
    await owner.put(`/odometer/${reading.id}`, {odometer: 1250, ngay: '2026-03-11'})
    const changed = (await owner.get(`/refuels/${refuel.id}`)).body.data
    expect(changed).toMatchObject({odometer: 1250, ngay: '2026-03-11'})

    await owner.put(`/refuels/${refuel.id}`, {tong_tien: 1, so_lit: 1, cay_xang: ' '})
    expect((await owner.get(`/refuels/${refuel.id}`)).body.data).toMatchObject({
      odometer: null,
      cay_xang: null,
      ngay: '2026-03-11',
    })
    expect((await owner.get(`/vehicles/${vehicle_id}`)).body.data.odo_hien_tai).toBeNull()
  })

  it('spreads over the way since the first reading only what was filled for it', async () => {
    const fill = {tong_tien: 600_000, so_lit: 30}
    await log({...fill, ngay: '2025-12-01'})
    await log({...fill, ngay: '2026-03-01', odometer: 10_000})
    await log({...fill, ngay: '2026-03-15', odometer: 11_000})
    const {meta} = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
    expect(meta.consumption.tong_tien).toBe(1_800_000)
    expect(meta.extended_stats.cost_per_km).toBe(600)
  })

  it('tells no way that other refuels paid for too', async () => {
    const ways = []
    for (const [ngay, odometer] of [
      ['2026-02-01', 10_000],
      ['2026-02-08', undefined],
      ['2026-02-15', 11_000],
      ['2026-02-22', 11_500],
    ]) {
      const {data} = (await log({tong_tien: 600_000, so_lit: 30, ngay, odometer})).body
      ways.push([data.l100km, data.km_since_last])
    }
    expect(ways.slice(2)).toEqual([
      [6, null],
      [6, 500],
    ])
  })

  it('tells what a day costs only once a refuel was used up', async () => {
    const perDay = async () =>
      (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body.meta.extended_stats.cost_per_day
    await log({tong_tien: 700_000, so_lit: 35, ngay: '2026-03-08'})
    expect(await perDay()).toBeNull()
    await log({tong_tien: 500_000, so_lit: 25, ngay: '2026-03-15'})
    expect(await perDay()).toBe(100_000)
  })

  it('asks a rider once about the refuel that he enters after a later one of the same day', async () => {
    vehicle_id = await owner.addVehicle({make: 'Honda', model: 'Wave'})
    const asked = []
    for (let day = 1; day <= 14; day++) {
      const ngay = `2026-03-${String(day).padStart(2, '0')}`
      for (const odometer of [day * 300, day * 300 - 150]) {
        const {meta} = (await log({tong_tien: 69_000, so_lit: 3, odometer, ngay})).body
        if (meta.warning_missed_fill) asked.push(ngay)
      }
    }
    expect(asked.length).toBeLessThanOrEqual(1)
  })

  it.each([
    ['tells a rider to delete no equal refuel of the evening', true, undefined],
    [
      'doubts a refuel that was entered twice with the same odometer',
      false,
      expect.stringContaining('trùng'),
    ],
  ])('%s', async (_, is_odometer_filled_in, warning) => {
    vehicle_id = await owner.addVehicle({odo_ban_dau: 12_000, is_motorbike: true})
    const refuel = {tong_tien: 50_000, so_lit: 2.4, odometer: 12_000, is_odometer_filled_in}
    await log(refuel)
    const told = (await log(refuel)).body.meta.warning
    const [evening] = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body.data
    expect([told, evening.warning]).toEqual([warning, warning])
  })

  it('isn’t misled by a bill from long before the others', async () => {
    const fill = {tong_tien: 600_000, so_lit: 30}
    await log({...fill, ngay: '2024-01-01', odometer: 1000})
    for (const [day, odometer] of [
      ['2026-02-15', 30_000],
      ['2026-02-22', 30_500],
      ['2026-03-01', 31_000],
      ['2026-03-08', 31_500],
      ['2026-03-15', 32_000],
    ]) {
      await log({...fill, ngay: day, odometer})
    }
    const {data, meta} = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
    expect(data.at(-2)).toMatchObject({odometer: 30_000, l100km: null, km_since_last: null})
    expect(meta.consumption.l100km).toBe(6)
    expect(meta.extended_stats).toMatchObject({
      consumption_min: 6,
      cost_per_day: 85_714,
      cost_per_km: 1200,
      avg_distance_between_refuels: 500,
    })
  })

  it('is paged, newest first, with figures of the asked period', async () => {
    for (let week = 0; week < 17; week++) {
      const day = new Date(Date.UTC(2025, 10, 10 + week * 7)).toISOString().slice(0, 10)
      await log({tong_tien: 600_000, so_lit: 30, odometer: 10_000 + week * 500, ngay: day})
    }
    const all = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
    expect(all.data).toHaveLength(15)
    expect(all.data[0]).toMatchObject({ngay: '2026-03-02', l100km: 6, km_since_last: 500})
    expect(all.next_page_url).toContain('page=2')
    // 13 days at 71.4 km a day: the next 500 km were over six days ago.
    expect(all.meta.prediction).toEqual({
      days_left: -6,
      next_date: '2026-03-09',
      next_odo: 18_500,
      cost: 600_000,
    })
    // Nobody calls a car late that stands in winter.
    backend.later(14 * 86_400)
    expect((await owner.get(`/refuels?vehicle=${vehicle_id}`)).body.meta.prediction).toEqual({
      days_left: null,
      next_date: null,
      next_odo: 18_500,
      cost: 600_000,
    })
    const month = `/refuels?vehicle=${vehicle_id}&from=2026-02-01&to=2026-02-28`
    expect((await owner.get(month)).body.meta).toMatchObject({
      consumption: {l100km: 6, l100km_estimated: false, tong_lit: 120, tong_tien: 2_400_000},
      extended_stats: {
        total_count: 4,
        cost_per_day: 85_714,
        cost_per_km: 1200,
        monthly_cost_projection: null,
        price_per_liter_avg: 20_000,
        avg_distance_between_refuels: 500,
      },
    })
  })
})
