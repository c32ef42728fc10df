import {aBackend} from '../testing'

it('remembers the last total of each day', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 42_000})
  const oil = {hang_muc: 'Thay dầu máy', interval_km: 5000}
  const history = async () => (await owner.get(`/vehicles/${id}/health/history?limit=30`)).body.data
  const total = async () => (await owner.get(`/vehicles/${id}/health`)).body.data.score?.total

  expect([await total(), await history()]).toEqual([undefined, []])
  await owner.post(`/vehicles/${id}/reminders`, {...oil, last_done_odo: 41_000})
  const sound = await total()
  await owner.post(`/vehicles/${id}/reminders`, {...oil, last_done_odo: 30_000})
  const overdue = await total()
  expect(overdue).toBeLessThan(sound)
  backend.later(86_400)
  await owner.get('/vehicles')
  expect(await history()).toEqual([
    {date: '2026-03-16', total: overdue},
    {date: '2026-03-15', total: overdue},
  ])
  await backend.close()
})

it('takes an overheated engine more seriously than a loose fuel cap', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const engineWith = async (code: string) => {
    const vehicle_id = await owner.addVehicle()
    await owner.post('/obd2/dtc', {vehicle_id, codes: [{code}]})
    const {score, organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const engine = organs.find(({key}: {key: string}) => key === 'engine')
    return [engine.status, score.pillars.b.score]
  }
  expect(await engineWith('P0217')).toEqual(['urgent', 15])
  expect(await engineWith('P0457')).toEqual(['info', 27])
  await backend.close()
})
