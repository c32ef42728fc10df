import {aBackend} from '../testing'

it('counts money and way over the same days, today among them', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  for (const [ngay, odometer] of [
    ['2026-02-12', 1000],
    ['2026-02-13', 1300],
    ['2026-02-14', 1600],
    ['2026-03-15', 2000],
  ]) {
    const fill = {tong_tien: 500_000, so_lit: 20}
    await owner.post('/refuels', {vehicle_id: id, ...fill, ngay, odometer})
  }
  const costs = async (query: string) =>
    (await owner.get(`/vehicles/${id}/cost-summary?${query}`)).body.data
  const month = {total: 1_000_000, fuel: 1_000_000, service: 0, km: 700, per_km: 1428.57}
  const lately = await costs('days=30')
  expect(lately).toMatchObject(month)
  // Whoever is asked about February reads it there.
  const february = {
    ...{from: '2026-02-01', to: '2026-02-28', total: 1_500_000, refuels: 3, km: 793},
    ...{
      l100: 6.666_667,
      gia_lit: 25_000,
      most_refuel: expect.objectContaining({tong_tien: 500_000}),
    },
  }
  expect(lately.periods).toContainEqual(expect.objectContaining(february))
  expect(await costs('scope=lifetime')).toMatchObject({total: 2_000_000, km: 1000, per_km: 1500})
  await backend.close()
})

it('counts no way beyond the last reading, however long the vehicle stood', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 45_000})
  backend.later(10 * 86_400)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 46_000})
  backend.later(30 * 86_400)
  const get = async (path: string) => (await owner.get(`/vehicles/${id}/${path}`)).body.data
  expect((await get('cost-summary?scope=lifetime')).km).toBe(1000)
  expect((await get('report')).total_km).toBe(1000)
  const month = async (day: string) => (await get(`reports?at=${day}`)).summary
  expect(await month('2026-03-31')).toMatchObject({km: 1000, km_until: '2026-03-25'})
  // Unknown isn't 0.
  expect(await month('2026-04-01')).toMatchObject({km: null, km_until: null})
  await backend.close()
})

it('begins to count the costs of a way at the first odometer that can be right', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  for (const [ngay, odometer] of [
    ['2026-02-01', 80_000],
    ['2026-02-08', 8500],
    ['2026-02-15', 9000],
    ['2026-02-22', 9500],
  ]) {
    const fill = {tong_tien: 500_000, so_lit: 20}
    await owner.post('/refuels', {vehicle_id: id, ...fill, ngay, odometer})
  }
  const {km, per_km} = (await owner.get(`/vehicles/${id}/cost-summary?scope=lifetime`)).body.data
  const {extended_stats} = (await owner.get(`/refuels?vehicle=${id}`)).body.meta
  expect([km, per_km, extended_stats.cost_per_km]).toEqual([1000, 1000, 1000])
  await backend.close()
})

it.each<
  [
    string,
    [ngay: string, odometer: number, so_lit: number, is_full_tank?: boolean][],
    number | null,
  ]
>([
  [
    'counts no way on which nobody logged anything, in any period',
    [
      ['2025-07-01', 10_000, 30],
      ['2025-07-11', 10_500, 30],
      ['2025-07-21', 11_000, 30],
      ['2025-07-31', 11_500, 30],
      ['2025-08-10', 12_000, 30],
      ['2026-02-10', 22_000, 30],
      ['2026-02-20', 22_500, 30],
      ['2026-03-02', 23_000, 30],
      ['2026-03-12', 23_500, 30],
    ],
    1200,
  ],
  [
    'doesn’t know what a way cost after which the tank was not filled again',
    [
      ['2026-03-01', 10_000, 30],
      ['2026-03-08', 10_500, 5, false],
    ],
    null,
  ],
])('%s', async (_, fills, perKm) => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  for (const [ngay, odometer, so_lit, is_full_tank] of fills) {
    const fill = {ngay, odometer, so_lit, is_full_tank, tong_tien: so_lit * 20_000}
    await owner.post('/refuels', {vehicle_id: id, ...fill})
  }
  const costs = async (span: string) =>
    (await owner.get(`/vehicles/${id}/cost-summary?${span}`)).body.data.per_km
  const {extended_stats} = (await owner.get(`/refuels?vehicle=${id}`)).body.meta
  const all = [await costs('days=30'), await costs('scope=lifetime'), extended_stats.cost_per_km]
  expect(all).toEqual([perKm, perKm, perKm])
  await backend.close()
})

it('counts what an electric car was charged for as its fuel, wherever costs are told', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({fuel_type: 'Điện', odo_ban_dau: 10_000})
  for (const [ngay, hang_muc, chi_phi] of [
    ['2026-02-20', 'Sạc VinFast', 120_000],
    ['2026-03-10', 'Sạc ở nhà', 80_000],
    ['2026-03-15', 'Rửa xe', 50_000],
  ]) {
    await owner.post('/services', {vehicle_id: id, loai: 'phi_van_hanh', ngay, hang_muc, chi_phi})
  }
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 9000, ngay: '2026-02-10'})
  const get = async (path: string) => (await owner.get(path)).body
  const {this_month, last_month, all_time, charge_per_km} = (await get(`/dashboard?vehicle=${id}`))
    .data
  // 80.000đ took it through 18 of 33 days, in which it came 1000 km.
  expect(charge_per_km).toBeCloseTo(146.67)
  const home = [this_month, last_month, all_time].map(({tong_tien, so_lan}) => [tong_tien, so_lan])
  expect(home).toEqual([
    [80_000, 1],
    [120_000, 1],
    [200_000, 2],
  ])
  const year = (await get(`/vehicles/${id}/report`)).data
  expect(year).toMatchObject({
    total_refuel_cost: 200_000,
    total_service_cost: 50_000,
    tco: {fuel: 200_000, service: 50_000},
    by_category: {'Sạc điện': 200_000, 'Phí vận hành': 50_000},
    year_review: {fuel_cost: 200_000, fill_count: 2, service_cost: 50_000, service_count: 1},
  })
  const month = (await get(`/vehicles/${id}/reports`)).data.summary
  expect(month).toMatchObject({fuel_cost: 80_000, fill_count: 1, service_cost: 50_000})
  const ever = (await get(`/vehicles/${id}/cost-summary?scope=lifetime`)).data
  expect(ever).toMatchObject({fuel: 200_000, service: 50_000, total: 250_000})
  expect(ever.fuel_per_km).toBe(charge_per_km)
  const day = (await get(`/vehicles/${id}/day-summary?at=2026-03-10`)).data
  expect(day).toMatchObject({fuel: 80_000, service: 0})
  // The notebook, which tells of no refuels either.
  const notebook = await get(`/services?vehicle=${id}&scope=without_fuel`)
  expect([notebook.data.length, notebook.meta.total_cost]).toEqual([1, 50_000])
  await backend.close()
})
