import {aBackend} from '../testing'

it('lists everything that was logged once, by day, or one kind of it', async () => {
  const {signIn, close} = await aBackend('empty')
  const owner = await signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle({odo_ban_dau: 900})
  const refuel = {vehicle_id, tong_tien: 500_000, so_lit: 20, odometer: 1000, cay_xang: 'Số 5'}
  await owner.post('/refuels', {...refuel, ngay: '2026-03-12'})
  await owner.post('/services', {vehicle_id, hang_muc: 'Rửa xe', ngay: '2026-03-14'})
  await owner.post(`/vehicles/${vehicle_id}/odometer`, {odometer: 1200, ngay: '2026-03-13'})
  for (let day = 10; day < 28; day++) {
    await owner.post('/services', {vehicle_id, hang_muc: 'Gửi xe', ngay: `2026-02-${day}`})
  }

  const timeline = async (more = '') =>
    (await owner.get(`/timeline?vehicle=${vehicle_id}${more}`, {'accept-language': 'en'})).body
  const {data, meta} = await timeline()
  expect(meta).toEqual({current_page: 1, last_page: 2})
  expect(data.slice(0, 5)).toMatchObject([
    {type: 'odometer', date: '2026-03-15', odometer: 900},
    {type: 'service', date: '2026-03-14', title: 'Car wash', hang_muc: 'Rửa xe', est_odo: 1200},
    {type: 'odometer', date: '2026-03-13', title: 'Odometer reading', odometer: 1200},
    {type: 'refuel', date: '2026-03-12', cost: 500_000, detail: 'Số 5', gia_lit: 25_000},
    {type: 'service', date: '2026-02-27'},
  ])
  expect((await timeline('&page=2')).data).toHaveLength(2)
  expect((await timeline('&type=refuel')).data).toHaveLength(1)
  expect((await timeline('&type=service')).data[0]).toMatchObject({hang_muc: 'Rửa xe'})
  await close()
})

it('lists an electric car’s charging where others have their refuels', async () => {
  const {signIn, close} = await aBackend('empty')
  const owner = await signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle({fuel_type: 'Điện'})
  const log = (hang_muc: string, loai: string) =>
    owner.post('/services', {vehicle_id, hang_muc, loai, ngay: '2026-03-14'})
  await log('充電費', 'phi_van_hanh')
  await log('Sạc ga điều hoà', 'sua_chua')
  const named = async (type: string) =>
    (await owner.get(`/timeline?vehicle=${vehicle_id}&type=${type}`)).body.data.map(
      ({title}: {title: string}) => title,
    )
  expect([await named('refuel'), await named('service')]).toEqual([['充電費'], ['Sạc ga điều hoà']])
  await close()
})
