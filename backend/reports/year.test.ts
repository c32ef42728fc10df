import {aBackend} from '../testing'

it('tells a running year month by month, beside the one before and as it would end', async () => {
  const backend = await aBackend('empty', '2026-03-14T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({fuel_type: 'Dầu'})
  for (const [ngay, tong_tien, odometer, cay_xang] of [
    ['2025-12-31', 600_000, 10_000, 'PVOIL'],
    ['2026-01-01', 500_000, 10_010, 'Petrolimex'],
    ['2026-01-31', 400_000, 10_310, 'Petrolimex'],
    ['2026-02-28', 900_000, 10_590, 'PVOIL'],
  ]) {
    await owner.post('/refuels', {vehicle_id: id, ngay, tong_tien, so_lit: 20, odometer, cay_xang})
  }
  const tyres = {vehicle_id: id, hang_muc: 'Thay lốp', loai: 'lop', chi_phi: 2_000_000}
  await owner.post('/services', {...tyres, ngay: '2026-02-01'})

  const {data} = (await owner.get(`/vehicles/${id}/report`)).body
  const of = (months: object[], name: string) =>
    months.slice(0, 2).map(month => (month as Record<string, number>)[name])
  expect(data.years).toEqual([2026, 2025])
  expect(of(data.monthly, 'tong_tien')).toEqual([900_000, 900_000])
  expect(of(data.monthly, 'chi_phi')).toEqual([900_000, 2_900_000])
  expect(of(data.monthly_distance, 'km')).toEqual([310, 280])
  expect(data.monthly_prev_year.at(-1)).toMatchObject({thang: 12, tong_tien: 600_000})
  expect(data.stations).toEqual([
    {ten: 'Petrolimex', so_lan: 2, tong_tien: 900_000},
    {ten: 'PVOIL', so_lan: 1, tong_tien: 900_000},
  ])
  expect(Object.entries(data.by_category)).toEqual([
    ['Lốp', 2_000_000],
    ['Dầu', 1_800_000],
  ])
  // On day 73 of 365, a fifth of the year.
  expect(data.spend_forecast).toEqual({
    total: 19_000_000,
    fuel: 9_000_000,
    service: 10_000_000,
    pct_elapsed: 20,
  })
  expect((await owner.get(`/vehicles/${id}/report?nam=2025`)).body.data).not.toHaveProperty(
    'spend_forecast',
  )
  await backend.close()
})

it('tells the same of a month, a year and a life in every place, and what of it isn’t whole', async () => {
  const backend = await aBackend('empty', '2025-08-20T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle({odo_ban_dau: 10_000})
  for (let odometer = 10_000; odometer <= 13_650; odometer += 73) {
    await owner.post('/refuels', {vehicle_id, odometer, tong_tien: 50_000, so_lit: 2})
    backend.later(9 * 86_400)
  }
  backend.later(30 * 86_400)
  const {meta} = (await owner.get(`/refuels?vehicle=${vehicle_id}`)).body
  const {data} = (await owner.get(`/vehicles/${vehicle_id}/report`)).body
  const {data: last} = (await owner.get(`/vehicles/${vehicle_id}/report?nam=2025`)).body
  const {summary} = (await owner.get(`/vehicles/${vehicle_id}/reports`)).body.data

  type Month = {
    /** From 1 to 12. */
    thang: number
    km: number | null
    is_whole: boolean
  }
  const whole = (months: Month[]) => months.flatMap(one => (one.is_whole ? one.thang : []))
  const km = (months: Month[]) => months.reduce((all, one) => all + (one.km ?? 0), 0)
  expect([km(data.monthly_distance), km(last.monthly_distance)]).toEqual([
    data.total_km,
    last.total_km,
  ])
  expect(data.total_km + last.total_km).toBe(data.tco.km)
  expect(data.monthly_distance.at(-1).km).toBeNull()
  expect([whole(last.monthly), whole(last.monthly_distance)]).toEqual(
    Array(2).fill([9, 10, 11, 12]),
  )
  expect(whole(data.monthly)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11])
  // Of last August, the log has only a part.
  expect(whole(data.monthly_prev_year)).toEqual([9, 10, 11, 12])
  expect(meta.extended_stats.monthly_cost_projection).toBe(data.month_forecast)
  expect(summary.km).toBeNull()
  await backend.close()
})

it('foresees a year from the day on which its log began', async () => {
  const backend = await aBackend('empty', '2026-10-03T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 10_000})
  // 100,000 a day for 50 days, and 40 days to go.
  for (let day = 0; day < 50; day += 10) {
    const refuel = {vehicle_id: id, tong_tien: 1_000_000, so_lit: 45, odometer: 10_500 + day * 50}
    await owner.post('/refuels', refuel)
    backend.later((day < 40 ? 10 : 9) * 86_400)
  }
  const foreseen = async () => (await owner.get(`/vehicles/${id}/report`)).body.data.spend_forecast
  expect(await foreseen()).toMatchObject({total: 9_000_000, pct_elapsed: 89})
  // The next refuel, made when it was due, is no reason to expect another one.
  backend.later(86_400)
  const refuel = {vehicle_id: id, tong_tien: 1_000_000, so_lit: 45, odometer: 13_000}
  await owner.post('/refuels', refuel)
  expect((await foreseen()).total).toBeLessThan(10_000_000)
  // What is paid once a year isn't expected again, nor is a fine.
  const insurance = {vehicle_id: id, loai: 'bao_hiem', hang_muc: 'Bảo hiểm thân vỏ'}
  await owner.post('/services', {...insurance, chi_phi: 7_000_000})
  const fine = {vehicle_id: id, loai: 'khac', hang_muc: 'Phạt vượt đèn đỏ'}
  await owner.post('/services', {...fine, chi_phi: 5_000_000})
  expect(await foreseen()).toMatchObject({service: 12_000_000})
  // Nobody pays for the days ahead of a vehicle that isn't driven.
  for (const state of [{dang_nghi: true}, {dang_nghi: false, is_sold: true}]) {
    backend.store.update('vehicles', id, state)
    expect(await foreseen()).toBeUndefined()
    const {meta} = (await owner.get(`/refuels?vehicle=${id}`)).body
    expect(meta).toMatchObject({prediction: null, extended_stats: {monthly_cost_projection: null}})
  }
  await backend.close()
})

it('compares with others of the same model and country, unless they are too few to stay unknown', async () => {
  const backend = await aBackend('empty')
  /** Two full tanks, 1000 km apart. */
  async function drive(name: string, so_lit: number, more: object = {}) {
    const driver = await backend.signIn(`${name}@example.com`)
    const car = {ten: 'Car', make: 'Honda', model: 'City', ...more}
    const vehicle_id = await driver.addVehicle(car)
    for (const [ngay, odometer] of [
      ['2026-02-01', 1000],
      ['2026-03-01', 2000],
    ]) {
      await driver.post('/refuels', {vehicle_id, ngay, odometer, so_lit, tong_tien: 1_000_000})
    }
    const session = {connected_at: '2026-03-01T05:00:00Z', duration_seconds: 60, purpose: 'trip'}
    if (car.ten === 'Car') {
      await driver.post('/obd2/sessions', {...session, vehicle_id, idempotency_key: name})
    }
    return async () => (await driver.get(`/vehicles/${vehicle_id}/report`)).body.data
  }
  await drive('owner', 90)
  const report = await drive('owner', 66)
  await drive('abroad', 90, {country_code: 'JP'})
  for (const neighbour of ['an', 'binh', 'chi', 'dung']) await drive(neighbour, 60)
  const among = await report()
  expect([among.benchmark, among.issue_rate]).toEqual([undefined, undefined])
  await drive('em', 60)
  expect(await report()).toMatchObject({
    benchmark: {model: 'Honda City', sample: 5, mine: 6.6, avg: 6, diff_pct: 10},
    issue_rate: {own_has_issue: false, peer_rate_pct: 0},
  })
  // Nobody can say that of a car that no adapter has read.
  const unread = await drive('owner', 90, {ten: 'Never read'})
  expect(await unread()).not.toHaveProperty('issue_rate')
  await backend.close()
})
