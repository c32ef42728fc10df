/*
 * Checks the leaderboard by its answers to signed-in accounts: who is ranked with whom, which days
 * and distances count, and what a mistaken reading does. Most tests fix the starting time, enter
 * readings and compare my_value, moving the clock on with later where days must pass. Each test
 * has a backend of its own and closes it at the end.
 */
import {aBackend} from '../testing'

type Entry = {rank: number; value: number; name: string; is_me: boolean}

it('ranks the people of one market, ties together', async () => {
  const backend = await aBackend('demo')
  const demo = await backend.signIn('demo@example.com')
  const board = async (category: string) =>
    (await demo.get(`/leaderboard?category=${category}`)).body.data

  const days = await board('total_days')
  const ranks = days.top.map(({rank}: Entry) => rank)
  // Two people share rank 4, so the next is 6: a tie uses up the places it covers.
  expect(ranks).toEqual([1, 2, 3, 4, 4, 6, 7, 8, 9, 10])
  const me = days.top.find(({is_me}: Entry) => is_me)
  expect([days.my_rank, days.my_value, days.in_top]).toEqual([me.rank, me.value, true])
  expect(days.total_participants).toBe(16)
  // An unknown category shows the first one.
  expect(await board('fastest')).toEqual(days)

  // Who has nothing to show has no rank, and who moves away leaves the board.
  const newcomer = await backend.signIn('new@example.com')
  // Null rather than 0 or a last place, and the total stays at 16 because the newcomer isn't
  // counted.
  expect((await newcomer.get('/leaderboard')).body.data).toMatchObject({
    my_rank: null,
    my_value: null,
    in_top: false,
    total_participants: 16,
  })
  backend.store.run("update accounts set quoc_gia = 'United States' where name = 'Minh Anh'")
  const abroad = await board('total_km')
  // After the move the account is alone in its market, hence first of one, and its distances are
  // in miles.
  expect(abroad).toMatchObject({my_rank: 1, total_participants: 1, category_meta: {unit: 'mi'}})
  await backend.close()
})

it('counts a month from its first day where the market is', async () => {
  // 18:00 UTC on 31 March is already 1 April in a market seven hours ahead, so the current month
  // is April.
  const backend = await aBackend('empty', '2026-03-31T18:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 1000})
  const read = (day: string, odometer: number) =>
    owner.post(`/vehicles/${id}/odometer`, {ngay: day, odometer})
  await read('2026-03-31', 1100)
  await read('2026-04-01', 1130)
  const value = async (category: string) =>
    (await owner.get(`/leaderboard?category=${category}`)).body.data.my_value
  // Both readings make logged days, but one of them lies in April, and its distance is 1,130 -
  // 1,100 = 30.
  expect(await Promise.all(['total_days', 'month_days', 'month_km'].map(value))).toEqual([2, 1, 30])
  await backend.close()
})

it('puts nobody on top for a slip of the finger', async () => {
  const backend = await aBackend('empty', '2026-03-02T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 45_000})
  const values = async () => {
    const board = async (category: string) =>
      (await owner.get(`/leaderboard?category=${category}`)).body.data.my_value
    return [await board('total_km'), await board('month_km')]
  }
  backend.later(3 * 86_400)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 45_300})
  expect(await values()).toEqual([300, 300])
  backend.later(86_400)
  // 453,500 for 45,350.
  await owner.post('/refuels', {vehicle_id: id, tong_tien: 500_000, so_lit: 20, odometer: 453_500})
  expect(await values()).toEqual([300, 300])
  backend.later(86_400)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 45_400})
  // The slip in between neither counts nor blocks the lower reading after it: 45,400 - 45,000 =
  // 400.
  expect(await values()).toEqual([400, 400])
  await backend.close()
})

it('ranks by what was read, not by how far a vehicle may have come since', async () => {
  const backend = await aBackend('empty', '2026-02-01T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 1000})
  backend.later(27 * 86_400)
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 2000})
  backend.later(10 * 86_400)
  const value = async (category: string) =>
    (await owner.get(`/leaderboard?category=${category}`)).body.data.my_value
  // The clock went from 1 to 28 February and then to 10 March. The 1,000 km were read in February,
  // so March has null, not an estimate.
  expect(await Promise.all(['total_km', 'month_km'].map(value))).toEqual([1000, null])
  await backend.close()
})
