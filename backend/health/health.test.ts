import {aBackend} from '../testing'

it('remembers the last total of each day', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({odo_ban_dau: 42_000})
  const oil = {hang_muc: 'Thay nhớt', interval_km: 5000}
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
    const {score: points, worst} = score.pillars.b
    return [engine.status, points, worst]
  }
  expect(await engineWith('P0217')).toEqual(['urgent', 15, 'urgent'])
  expect(await engineWith('P0457')).toEqual(['warn', 27, 'warn'])
  await backend.close()
})

it('accuses no alternator of a moment’s dip, on which earlier versions of the app reported one', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const batteryAfter = async (summary: object) => {
    const vehicle_id = await owner.addVehicle()
    const drive = {engine_run_seconds: 900, rpm_avg: 1700, coolant_max: 90, ...summary}
    const session = {vehicle_id, connected_at: '2026-03-12T02:00:00Z', duration_seconds: 900}
    await owner.post('/obd2/sessions', {...session, summary: {mil_on: false, ...drive}})
    const {score, organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const battery = organs.find(({key}: {key: string}) => key === 'battery')
    return [battery?.status, battery?.detail, score.pillars.b.worst]
  }
  const findings = ['charging-voltage-critical-low']
  const dip = {voltage_min: 12.1, voltage_max: 14.2}
  const stayed = (charging_voltage_min: number) => ({
    charging_voltage_min,
    charging_voltage_max: 14,
  })
  expect([
    await batteryAfter({...dip, findings}),
    await batteryAfter({...dip, voltage_avg: 13.9, findings}),
    await batteryAfter({...dip, voltage_avg: 12.1, findings}),
    await batteryAfter({voltage_min: 13.6, voltage_max: 14.2}),
    await batteryAfter({...dip, ...stayed(13.7), findings: []}),
    await batteryAfter({...dip, ...stayed(12.1), findings}),
  ]).toEqual([
    [undefined, undefined, 'ok'],
    [undefined, undefined, 'ok'],
    ['urgent', undefined, 'urgent'],
    ['ok', '13,6 V', 'ok'],
    ['ok', '13,7 V', 'ok'],
    ['urgent', '12,1 V', 'urgent'],
  ])
  await backend.close()
})

it('says nothing of the cooling by a sensor that has lost its wire', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const summary = {mil_on: false, engine_run_seconds: 1200, driving_seconds: 1100, coolant_max: -40}
  const session = {vehicle_id, connected_at: '2026-03-12T02:00:00Z', duration_seconds: 1200}
  await owner.post('/obd2/sessions', {...session, summary: {...summary, ambient_temp_avg: 25}})
  const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
  expect(organs.map(({key}: {key: string}) => key)).not.toContain('cooling')
  await backend.close()
})

it('tells how slowly the engine warmed up by the drive on which it did', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const drive = (connected_at: string, summary: object) =>
    owner.post('/obd2/sessions', {vehicle_id, connected_at, duration_seconds: 1200, summary})
  const slow = {coolant_max: 66, coolant_after_ten_minutes: 58, charging_voltage_min: null}
  await drive('2026-03-12T02:00:00Z', {engine_run_seconds: 1200, coolant_max: 88})
  await drive('2026-03-13T02:00:00Z', {...slow, findings: ['thermostat-stuck-open-suspect']})
  const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
  const cooling = organs.find(({key}: {key: string}) => key === 'cooling')
  expect([cooling?.status, cooling?.detail]).toEqual(['warn', '58 °C'])
  await backend.close()
})

it('keeps a fault until a drive on which it would have shown', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const afterDrive = async (connected_at: string, summary: object) => {
    const session = {vehicle_id, connected_at, duration_seconds: 900}
    await owner.post('/obd2/sessions', {...session, summary: {mil_on: false, ...summary}})
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const statusOf = (part: string) => organs.find(({key}: {key: string}) => key === part)?.status
    return [statusOf('battery'), statusOf('cooling')]
  }
  const drive = {engine_run_seconds: 900, coolant_max: 90, findings: []}
  const charged = {charging_voltage_min: 13.8, charging_voltage_max: 14.2}
  const dead = {charging_voltage_min: 11.8, charging_voltage_max: 12.1}
  const findings = ['charging-voltage-critical-low', 'engine-overheat']
  const inTheYard = {charging_voltage_min: null, charging_voltage_max: null, coolant_max: 35}
  const errand = {engine_run_seconds: 240, driving_seconds: 200, coolant_max: 85}
  const inTown = (engine_run_seconds: number) => ({
    ...charged,
    engine_run_seconds,
    driving_seconds: 0.8 * engine_run_seconds,
  })
  const onMotorway = {...charged, engine_run_seconds: 2400, driving_seconds: 2350}
  const onBattery = {charging_voltage_min: 12.3, charging_voltage_max: 12.4}
  expect([
    await afterDrive('2026-03-11T02:00:00Z', {...drive, ...dead, coolant_max: 115, findings}),
    await afterDrive('2026-03-12T02:00:00Z', {...drive, ...inTheYard, engine_run_seconds: 60}),
    await afterDrive('2026-03-13T02:00:00Z', {...drive, ...errand, ...onBattery}),
    await afterDrive('2026-03-13T03:00:00Z', {...drive, ...errand, ...charged}),
    await afterDrive('2026-03-13T04:00:00Z', {...drive, ...inTown(120)}),
    await afterDrive('2026-03-13T05:00:00Z', {...drive, ...onMotorway}),
    await afterDrive('2026-03-14T02:00:00Z', {...drive, ...inTown(480)}),
  ]).toEqual([
    ['urgent', 'urgent'],
    ['urgent', 'urgent'],
    ['urgent', 'urgent'],
    ['ok', 'urgent'],
    ['ok', 'urgent'],
    ['ok', 'urgent'],
    ['ok', 'ok'],
  ])
  await backend.close()
})

it('ends a fault with a repair of its part or a month, not with many moves in the yard', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const drive = (connected_at: string, summary: object) => {
    const session = {vehicle_id, connected_at, duration_seconds: 900}
    return owner.post('/obd2/sessions', {...session, summary: {mil_on: false, ...summary}})
  }
  const service = (ngay: string, hang_muc: string, ghi_chu = '') =>
    owner.post('/services', {vehicle_id, ngay, hang_muc, loai: 'sua_chua', chi_phi: 1, ghi_chu})
  const statuses = async () => {
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    return ['battery', 'cooling'].map(
      part => organs.find(({key}: {key: string}) => key === part)?.status,
    )
  }
  const findings = ['charging-voltage-critical-low', 'engine-overheat']
  const dead = {charging_voltage_min: 11.8, charging_voltage_max: 12.1}
  await drive('2026-03-01T02:00:00Z', {
    ...dead,
    engine_run_seconds: 900,
    coolant_max: 115,
    findings,
  })
  const inTheYard = {charging_voltage_min: null, engine_run_seconds: 60, coolant_max: 35}
  for (let hour = 10; hour < 21; hour++) await drive(`2026-03-02T${hour}:00:00Z`, inTheYard)
  expect(await statuses()).toEqual(['urgent', 'urgent'])

  await service('2026-02-20', 'Thay máy phát điện')
  await service('2026-03-03', 'Kiểm tra máy phát')
  await service('2026-03-03', 'Thay ắc quy')
  await service('2026-03-03', 'Thay máy phát', 'Vẫn không sạc')
  await service('2026-03-03', 'Thay bơm nước rửa kính')
  expect(await statuses()).toEqual(['urgent', 'urgent'])
  await service('2026-03-03', 'Thay dây curoa + máy phát điện Denso')
  expect(await statuses()).toEqual([undefined, 'urgent'])
  backend.later(20 * 86_400)
  expect(await statuses()).toEqual([undefined, undefined])
  await backend.close()
})

type Event = 'fault' | 'errand' | 'night' | 'repair'
it.each<[string, readonly Event[], string | undefined]>([
  ['the owner has just logged it', ['fault', 'repair'], undefined],
  ['it came before the fault', ['repair', 'fault'], 'urgent'],
  ['the car was driven to the garage', ['fault', 'fault', 'repair'], undefined],
  ['it had to cool on the way', ['fault', 'night', 'fault', 'fault', 'fault', 'repair'], undefined],
  ['in vain, by the way home', ['fault', 'repair', 'fault'], 'urgent'],
  ['in vain, by the next day', ['fault', 'repair', 'night', 'fault'], 'urgent'],
])('knows whether a repair has ended a fault of its day: %s', async (_, events, status) => {
  const backend = await aBackend('empty', '2026-03-15T01:00:00Z')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const findings = ['charging-voltage-critical-low']
  const drive = (summary: object) => {
    const connected_at = backend.now().toISOString()
    backend.later(900)
    return owner.post('/obd2/sessions', {vehicle_id, connected_at, duration_seconds: 900, summary})
  }
  const happen = {
    fault: () => drive({charging_voltage_min: 11.8, charging_voltage_max: 12.1, findings}),
    errand: () => drive({charging_voltage_min: null}),
    night: () => backend.later(20 * 3600),
    repair: () =>
      owner.post('/services', {vehicle_id, hang_muc: 'Thay máy phát', loai: 'sua_chua'}),
  }
  for (const event of events) {
    await happen[event]()
    backend.later(600)
  }
  const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
  expect(organs.find(({key}: {key: string}) => key === 'battery')?.status).toBe(status)
  await backend.close()
})

it('praises no car that mustn’t be driven on, nor one that hasn’t tested itself', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const paper = {loai: 'giay_to', che_do: 'ngay_co_dinh', due_date: '2027-03-01'}
  await owner.post(`/vehicles/${vehicle_id}/reminders`, {hang_muc: 'Đăng kiểm', ...paper})
  const afterDrive = async (connected_at: string, summary: object) => {
    const session = {vehicle_id, connected_at, duration_seconds: 600}
    await owner.post('/obd2/sessions', {...session, summary: {mil_on: false, ...summary}})
    const {score, organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const engine = organs.find(({key}: {key: string}) => key === 'engine')
    return [score.total, score.band.key, score.pillars.b.score, score.pillars.b.worst, engine.note]
  }
  const pending = {dtc_snapshot: {pending: [{code: 'P0217'}]}}
  const tests = {readiness_supported_count: 8, readiness_ready_count: 0}
  const on = (day: string) => `Đọc từ xe ngày ${day}/03/2026`
  expect([
    await afterDrive('2026-03-12T02:00:00Z', pending),
    await afterDrive('2026-03-13T02:00:00Z', {...tests, readiness_ready_count: 8}),
    await afterDrive('2026-03-14T02:00:00Z', tests),
  ]).toEqual([
    [39, 'critical', 15, 'urgent', on('12')],
    [82, 'good', 30, 'ok', on('13')],
    [69, 'caution', 21, null, on('14')],
  ])
  await backend.close()
})

it('believes a logged repair of whatever part, until a later drive has the code again', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const engine = async () => {
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    return organs.find(({key}: {key: string}) => key === 'engine')
  }
  const drive = async (gone?: true) => {
    backend.later(3600)
    const connected_at = backend.now().toISOString()
    if (!gone) await owner.post('/obd2/dtc', {vehicle_id, codes: [{code: 'P0524'}]})
    const dtc_snapshot = {confirmed: [{code: 'P0524', gone}]}
    const summary = {has_told_codes: true, mil_on: false, dtc_snapshot}
    backend.later(600)
    await owner.post('/obd2/sessions', {vehicle_id, connected_at, duration_seconds: 600, summary})
    const [open] = (await owner.get(`/obd2/dtc?vehicle_id=${vehicle_id}`)).body.data
    if (gone) await owner.post(`/obd2/dtc/${open.id}/resolve`, {})
    return engine()
  }
  const log = async (hang_muc: string, loai = 'sua_chua', ghi_chu?: string) => {
    backend.later(600)
    await owner.post('/services', {vehicle_id, hang_muc, loai, ghi_chu})
    return engine()
  }
  const forbids = {status: 'urgent', forbidding: [{code: 'P0524'}]}
  expect(await drive()).toMatchObject(forbids)
  expect(await log('Thay nhớt')).toMatchObject(forbids)
  expect(await log('Rửa xe')).toMatchObject(forbids)
  expect(await log('Thay bơm nhớt', 'sua_chua', 'Vẫn báo lỗi')).toMatchObject(forbids)
  // The car isn't on the adapter, so that nobody knows whether the garage has cleared it.
  const believed = await log('Thay bơm nhớt', 'bao_duong')
  expect(believed).toMatchObject({status: 'warn', detail: 'P0524', repaired: ['P0524']})
  expect(believed.action).not.toMatch(/Không nên chạy tiếp|nhớt/)
  expect((await drive()).status).toBe('urgent')
  // What the garage has left is often cleared only after the repair was logged.
  expect((await drive(true)).status).toBe('ok')
  backend.later(86_400)
  await drive()
  const note = 'Xe không còn báo mã này'
  expect(await drive(true)).toMatchObject({...forbids, was_cleared: true, note})
  backend.store.update('vehicles', vehicle_id, {is_sold: 1})
  expect((await engine()).status).toBe('ok')
  backend.store.update('vehicles', vehicle_id, {is_sold: 0})
  expect((await log('Hộp số')).status).toBe('ok')
  await backend.close()
})

it('calls no code repaired that the car has had again, or that nobody has repaired', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const engineWith = async (code: string) => {
    const vehicle_id = await owner.addVehicle()
    const report = () => owner.post('/obd2/dtc', {vehicle_id, codes: [{code}]})
    const connected_at = backend.now().toISOString()
    await report()
    backend.later(600)
    const dtc_snapshot = {confirmed: [{code}], pending: [{code}]}
    const summary = {has_told_codes: true, mil_on: true, make: null, dtc_snapshot}
    await owner.post('/obd2/sessions', {vehicle_id, connected_at, duration_seconds: 600, summary})
    if (code === 'P0524') await owner.post('/services', {vehicle_id, hang_muc: 'Thay bơm nhớt'})
    else backend.store.update('vehicles', vehicle_id, {make: 'Nissan'})
    backend.later(86_400)
    await report()
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const {status, repaired} = organs.find(({key}: {key: string}) => key === 'engine')
    return [status, repaired]
  }
  expect([await engineWith('P0524'), await engineWith('P1217')]).toEqual([
    ['urgent', undefined],
    ['urgent', undefined],
  ])
  await backend.close()
})

type Told = 'had' | 'cleared' | 'without' | 'back, cleared' | 'repair' | 'night'
it.each<[string, forbids: boolean, events: Told[]]>([
  ['it came after the repair', true, ['repair', 'cleared']],
  ['it came back on the way home', true, ['had', 'repair', 'back, cleared']],
  ['it came back on the next drive', true, ['had', 'repair', 'without', 'cleared']],
  ['it came back after it was cleared', true, ['cleared', 'repair', 'cleared']],
  ['the garage has left it', false, ['had', 'repair', 'night', 'cleared']],
  ['it was left, and seen once more', false, ['had', 'repair', 'had', 'night', 'cleared']],
  ['it was cleared before', false, ['cleared', 'without', 'repair']],
])(
  'lets a repair end only a code that the car has had since before: %s',
  async (_, forbids, events) => {
    const backend = await aBackend('empty')
    const owner = await backend.signIn('owner@example.com')
    const vehicle_id = await owner.addVehicle()
    const code = 'P0524'
    const report = () => owner.post('/obd2/dtc', {vehicle_id, codes: [{code}]})
    const close = async () => {
      const open = (await owner.get(`/obd2/dtc?vehicle_id=${vehicle_id}`)).body.data
      for (const {id} of open) await owner.post(`/obd2/dtc/${id}/resolve`, {})
      backend.later(120)
    }
    const drive = async (event: Told) => {
      const connected_at = backend.now().toISOString()
      backend.later(120)
      if (event === 'without' || event === 'back, cleared') await close()
      if (event !== 'without') await report()
      backend.later(120)
      if (event.endsWith('cleared')) await close()
      const confirmed = event === 'without' ? [] : [{code, gone: event !== 'had'}]
      const summary = {has_told_codes: true, mil_on: false, dtc_snapshot: {confirmed}}
      await owner.post('/obd2/sessions', {vehicle_id, connected_at, duration_seconds: 600, summary})
      backend.later(600)
    }
    for (const event of events) {
      if (event === 'night') backend.later(86_400)
      else if (event !== 'repair') await drive(event)
      else await owner.post('/services', {vehicle_id, hang_muc: 'Thay bơm nhớt', loai: 'sua_chua'})
      backend.later(60)
    }
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    const engine = organs.find(({key}: {key: string}) => key === 'engine')
    expect(engine.status === 'urgent').toBe(forbids)
    await backend.close()
  },
)

it('tells of the one overdue paper that the mean hides', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle()
  const papers = {'Đăng kiểm': '2027-03-01', 'Phí đường bộ': '2027-03-01', 'Bảo hiểm': '2026-03-14'}
  for (const [hang_muc, due_date] of Object.entries(papers)) {
    const paper = {hang_muc, loai: 'giay_to', che_do: 'ngay_co_dinh', due_date}
    await owner.post(`/vehicles/${id}/reminders`, paper)
  }
  const {pillars} = (await owner.get(`/vehicles/${id}/health`)).body.data.score
  expect(pillars.d).toMatchObject({score: 7, max: 10, worst: 'urgent'})
  // Nothing is known of these.
  expect([pillars.a, pillars.b, pillars.c].map(({worst}) => worst)).toEqual([null, null, null])
  await backend.close()
})

it('asks for nothing that such a vehicle doesn’t have', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const untold = await owner.addVehicle({fuel_type: 'Xăng', make: 'Honda', model: 'Vision'})
  const {score} = (await owner.get(`/vehicles/${untold}/health`)).body.data
  expect([score.total, score.missing_data.length]).toEqual([undefined, 3])
  const missing = async (fields: object) => {
    const id = await owner.addVehicle(fields)
    const oil = {hang_muc: 'Bôi trơn xích', interval_km: 1000, last_done_odo: 0}
    await owner.post(`/vehicles/${id}/reminders`, {...oil, interval_thang: 6})
    const {body} = await owner.get(`/vehicles/${id}/health`, {'accept-language': 'en'})
    return body.data.score.missing_data.map(({label}: {label: string}) => label)
  }
  const [adapter, fuel] = ['Connect an OBD2 adapter', 'Log full tanks with the odometer']
  const [papers, insurance] = ['Add inspection and insurance dates', 'Add the insurance date']
  expect(await missing({fuel_type: 'Xăng'})).toEqual([adapter, fuel, papers])
  expect(await missing({fuel_type: 'Xăng', country_code: 'US'})).toEqual([adapter, fuel, insurance])
  expect(await missing({fuel_type: 'Điện'})).toEqual([adapter, papers])
  const wave = {fuel_type: 'Xăng', make: 'Honda', model: 'Wave Alpha'}
  expect(await missing(wave)).toEqual([fuel, insurance])
  await backend.close()
})

it('calls nothing the usual spending after months without any', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle()
  const costs = async () => {
    const {organs} = (await owner.get(`/vehicles/${vehicle_id}/health`)).body.data
    return organs.find(({key}: {key: string}) => key === 'chi_phi')
  }
  for (const ngay of ['2025-06-01', '2026-03-10']) {
    await owner.post('/refuels', {vehicle_id, ngay, so_lit: 30, tong_tien: 600_000})
  }
  expect(await costs()).toBeUndefined()
  for (const ngay of ['2025-10-20', '2025-11-20', '2025-12-20', '2026-01-20']) {
    await owner.post('/refuels', {vehicle_id, ngay, so_lit: 30, tong_tien: 600_000})
  }
  expect(await costs()).toMatchObject({status: 'ok'})
  await backend.close()
})
