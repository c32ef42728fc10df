import {aBackend} from '../testing'

it('tells of reminders as the account wants them', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const stranger = await backend.signIn('stranger@example.com')
  const id = await owner.addVehicle()
  const inspection = {hang_muc: 'Đăng kiểm', loai: 'dang_kiem', che_do: 'ngay_co_dinh'}
  await owner.post(`/vehicles/${id}/reminders`, {...inspection, due_date: '2026-03-20'})
  const settings = '/profile/notification-settings'
  const {data: first} = (await owner.get(settings)).body
  expect(first).toEqual({
    notify_reminders: true,
    reminder_level: 'all',
    notify_reports: true,
    notify_driving_safety: true,
    notify_speed_limit_warning: true,
    notify_speed_camera_warning: true,
  })
  const count = async (wanted: object) => {
    await owner.put(settings, {...first, ...wanted})
    return (await owner.get('/notifications')).body.data.length
  }

  expect(await count({notify_reminders: false})).toBe(0)
  expect(await count({reminder_level: 'off'})).toBe(0)
  expect(await count({reminder_level: 'urgent'})).toBe(0)
  backend.later(2 * 86_400)
  expect(await count({reminder_level: 'urgent'})).toBe(1)

  // 100 km a day, and 250 km left.
  const oil = {hang_muc: 'Thay nhớt', interval_km: 5000, last_done_odo: 1250}
  await owner.post(`/vehicles/${id}/reminders`, {...oil, last_done_date: '2026-01-20'})
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 4000, ngay: '2026-02-25'})
  await owner.post(`/vehicles/${id}/odometer`, {odometer: 6000})
  expect(await count({reminder_level: 'urgent'})).toBe(2)
  expect((await stranger.get(settings)).body.data).toEqual(first)
  await backend.close()
})

it('tells of each fact once, keeps what was read, and tells anew when it gets worse', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  const inspection = {hang_muc: 'Đăng kiểm', loai: 'dang_kiem', che_do: 'ngay_co_dinh'}
  await owner.post(`/vehicles/${id}/reminders`, {...inspection, due_date: '2026-03-20'})
  const inbox = async () => (await owner.get('/notifications', {'accept-language': 'en'})).body

  const first = await inbox()
  expect(first.meta.unread_count).toBe(1)
  expect(first.data).toMatchObject([
    {title: 'Due soon: Vehicle inspection', severity: 'warn', url: `/vehicles/${id}/reminders`},
  ])
  await owner.post('/notifications/read', {key: first.data[0].key})
  expect((await inbox()).data).toMatchObject([{read: true}])

  backend.later(6 * 86_400)
  const worse = await inbox()
  expect(worse.data).toMatchObject([{severity: 'urgent', read: false}, {read: true}])
  await owner.post('/notifications/read-all')
  expect((await inbox()).meta.unread_count).toBe(0)

  await owner.post(`/vehicles/${id}/rest`)
  await owner.post('/obd2/dtc', {vehicle_id: id, codes: [{code: 'P0301'}]})
  expect((await inbox()).data).toHaveLength(2)
  await backend.close()
})

it('calls for nobody any more once the work was done, but again after a rest', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  const oil = {hang_muc: 'Thay nhớt', loai: 'bao_duong'}
  const cycle = {che_do: 'chu_ky', interval_thang: 6, last_done_date: '2025-09-20'}
  await owner.post(`/vehicles/${id}/reminders`, {...oil, ...cycle})
  const unread = async () => (await owner.get('/notifications')).body.meta.unread_count
  expect(await unread()).toBe(1)
  await owner.post(`/vehicles/${id}/rest`)
  expect(await unread()).toBe(0)
  await owner.post(`/vehicles/${id}/rest`)
  expect(await unread()).toBe(1)

  await owner.post('/services', {vehicle_id: id, ...oil, ngay: '2026-03-10'})
  expect(await unread()).toBe(0)
  await backend.close()
})

it('tells once of each month that is over, unless nothing was paid or no reports are wanted', async () => {
  const backend = await aBackend('empty', '2026-02-20T05:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  await owner.post('/refuels', {vehicle_id: id, tong_tien: 500_000, so_lit: 20})
  const inbox = async () => (await owner.get('/notifications')).body.data
  expect(await inbox()).toEqual([])
  backend.later(10 * 86_400)
  const settings = '/profile/notification-settings'
  const {data: wanted} = (await owner.get(settings)).body
  await owner.put(settings, {...wanted, notify_reports: false})
  expect(await inbox()).toEqual([])
  await owner.put(settings, wanted)
  await inbox()
  backend.later(40 * 86_400)
  expect(await inbox()).toMatchObject([
    {title: 'Đã có báo cáo tháng 02/2026', url: `/reports?vehicle=${id}&ky=thang&at=2026-02-01`},
  ])

  // A sold vehicle keeps its reports.
  await owner.post('/obd2/dtc', {vehicle_id: id, codes: [{code: 'P0217'}]})
  await inbox()
  const links = async () => (await inbox()).map(({url}: {url: string}) => url?.split('?')[0])
  expect(await links()).toEqual(['/obd2-history', '/reports'])
  await owner.post(`/vehicles/${id}/sold`, {sold: true})
  expect(await links()).toEqual(['/reports'])
  await owner.delete(`/vehicles/${id}`)
  expect(await links()).toEqual([undefined])
  await backend.close()
})

it('has many notices on the one page that the app shows', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  const codes = Array.from({length: 40}, (_, index) => ({code: `P03${10 + index}`}))
  await owner.post('/obd2/dtc', {vehicle_id: id, codes})
  const {data, meta} = (await owner.get('/notifications')).body
  expect(data).toHaveLength(meta.unread_count)
  expect(data.length).toBeGreaterThan(codes.length - 1)
  await backend.close()
})
