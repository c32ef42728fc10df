import {inflateRawSync} from 'node:zlib'
import {SERVICE_TYPES} from '@/data/serviceTypes'
import {aBackend} from '../testing'

/** The files of a zip, found as programs do: by the directory at its end. */
function unzipped(zip: Buffer): Record<string, string> {
  const end = zip.lastIndexOf(Buffer.from('PK\x05\x06'))
  const files: Record<string, string> = {}
  let at = zip.readUInt32LE(end + 16)
  for (let left = zip.readUInt16LE(end + 10); left > 0; left -= 1) {
    const [size, length] = [zip.readUInt32LE(at + 20), zip.readUInt16LE(at + 28)]
    const entry = zip.readUInt32LE(at + 42)
    const content = entry + 30 + zip.readUInt16LE(entry + 26) + zip.readUInt16LE(entry + 28)
    const name = zip.toString('utf8', at + 46, at + 46 + length)
    files[name] = inflateRawSync(zip.subarray(content, content + size)).toString()
    at += 46 + length + zip.readUInt16LE(at + 30) + zip.readUInt16LE(at + 32)
  }
  return files
}

it('gives an account all of its records and nobody else’s, also of a sold vehicle', async () => {
  const backend = await aBackend('demo')
  const owner = await backend.signIn('demo@example.com')
  const {data: before} = (await owner.get('/account/export')).body
  const [car] = before.vehicles
  const count = (table: string) =>
    backend.store.one<{count: number}>(
      `select count(*) as count from ${table} where vehicle_id = ?`,
      car.id,
    )?.count
  const ofCar = ({vehicle_id}: {vehicle_id: number}) => vehicle_id === car.id
  expect(car.service_logs).toHaveLength(count('services') ?? 0)
  expect(car.odometer_readings).toHaveLength(count('readings') ?? 0)
  expect(car.reminders).toHaveLength(count('reminders') ?? 0)
  expect(before.refuels.filter(ofCar)).toHaveLength(count('refuels') ?? 0)
  expect(before.trips.filter(ofCar)).toHaveLength(count('gps_trips') ?? 0)
  expect(car.service_logs.length * before.refuels.length * before.trips.length).toBeGreaterThan(0)

  backend.store.update('vehicles', car.id, {is_sold: true})
  expect((await owner.get('/account/export')).body.data.vehicles).toHaveLength(
    before.vehicles.length,
  )
  const stranger = await backend.signIn('stranger@example.com')
  expect((await stranger.get('/account/export')).body.data).toMatchObject({
    vehicles: [],
    refuels: [],
    trips: [],
  })
  await backend.close()
})

it('packs tables that a spreadsheet opens without running what somebody typed', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const id = await owner.addVehicle({ten: '=1+1', notes: 'Xe "cũ", đỏ\ncủa mẹ'})
  await owner.addVehicle({ten: 'City', vehicle_spec_id: 1})
  await owner.post('/refuels', {vehicle_id: id, tong_tien: 500_000, gia_lit: 25_000})

  const files = unzipped((await owner.get('/account/export?format=csv')).body)
  expect(Object.keys(files)).toEqual(
    ['vehicles', 'refuels', 'services', 'odometer', 'reminders', 'trips'].map(
      name => `${name}.csv`,
    ),
  )
  expect(files['vehicles.csv']).toContain(",'=1+1,")
  expect(files['vehicles.csv']).toContain('"Xe ""cũ"", đỏ\ncủa mẹ"')
  expect(Object.values(files).join()).not.toContain('[object')
  const [names = '', refuel = ''] = files['refuels.csv']?.split('\r\n') ?? []
  expect(refuel.split(',')[names.split(',').indexOf('Số lít')]).toBe('20')
  await backend.close()
})

it.each([
  ['vi', 'Vietnam', '"23,42"'],
  ['en', 'Vietnam', '23.42'],
  ['en', 'Germany', '"23,42"'],
])(
  'writes figures and times as the spreadsheet of a reader of %s in %s takes them',
  async (language, quoc_gia, liters) => {
    const backend = await aBackend('empty')
    const owner = await backend.signIn('owner@example.com')
    await owner.put('/profile', {name: 'An', phone: '', quoc_gia, dia_chi: ''})
    const vehicle_id = await owner.addVehicle({country_code: 'VN'})
    await owner.post('/refuels', {vehicle_id, so_lit: 23.419, gia_lit: 21_350, tong_tien: 500_000})
    const started_at = '2026-03-13T23:30:00.000Z'
    const drive = {started_at, ended_at: '2026-03-14T00:10:00.000Z', distance_km: 12, ends: '[]'}
    backend.store.insert('gps_trips', {vehicle_id, ...drive})

    const headers = {'accept-language': language}
    const files = unzipped((await owner.get('/account/export?format=csv', headers)).body)
    expect(files['refuels.csv']).toContain(`,${liters},`)
    expect(files['trips.csv']).toContain(',2026-03-14 06:30:00,2026-03-14 07:10:00,12,')
    await backend.close()
  },
)

it('speaks the reader’s language, also in what we wrote ourselves', async () => {
  const backend = await aBackend('empty')
  const owner = await backend.signIn('owner@example.com')
  const vehicle_id = await owner.addVehicle({ten: 'うちのVF6', fuel_type: 'Điện'})
  for (const loai of SERVICE_TYPES) await owner.post('/services', {vehicle_id, loai, hang_muc: '1'})
  const fuel_type = 'Xăng E10 RON 95-III'
  await owner.post('/refuels', {vehicle_id, tong_tien: 500_000, so_lit: 20, fuel_type})
  const headers = {'accept-language': 'ja'}
  const files = unzipped((await owner.get('/account/export?format=csv', headers)).body)
  const tables = Object.values(files).join()
  expect(tables).toContain('ナンバー')
  expect(tables).toContain(',ガソリン E10 RON 95-III,')
  expect(tables).toContain(',電気,')
  // Every column has a heading, and none is a name from the code.
  expect(tables.match(/[a-z]+_[a-z_]+/g)).toEqual(null)
  await backend.close()
})

it('names the same columns for somebody who has nothing in a table yet', async () => {
  const namesOf = async (log: 'demo' | 'empty') => {
    const backend = await aBackend(log)
    const owner = await backend.signIn('demo@example.com')
    if (log === 'empty') await owner.addVehicle({ten: 'Xe của mẹ'})
    const files = unzipped((await owner.get('/account/export?format=csv')).body)
    await backend.close()
    return Object.entries(files).map(([name, table]) => [name, table.split('\r\n')[0]])
  }
  expect(await namesOf('empty')).toEqual(await namesOf('demo'))
})
