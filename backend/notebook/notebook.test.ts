import {aBackend, png} from '../testing'

/** What the owner typed that is no buyer's business. */
const SECRETS =
  /Xe của Lan|51H|RLH123|ENG456|Trả góp|Cãi nhau|12 Lê Lợi|0903|Gửi xe|\/files\/|owner@|2021/

it('opens to whoever has the link, as text that can do no harm, until it is switched off', async () => {
  const {app, signIn, send, close} = await aBackend('empty')
  const owner = await signIn('owner@example.com')
  const id = await owner.addVehicle({
    ten: 'Xe của Lan 51H-123.45',
    make: '<script>alert("Toyota")</script>',
    model: "Vios'><b>1",
    nam: 2019,
    bien_so: '51H-123.45',
    vin: 'RLH123',
    engine_no: 'ENG456',
    notes: 'Trả góp',
    ngay_mua: '2021-05-04',
    odo_ban_dau: 45_000,
  })
  const about = {vehicle_id: String(id), ghi_chu: 'Cãi nhau', noi_lam: '12 Lê Lợi'}
  const tyres = {...about, loai: 'lop', hang_muc: 'Thay lốp & cân', chi_phi: '2500000'}
  await send('POST', '/services', owner.form(tyres, {dinh_kem: png}))
  const repair = {vehicle_id: id, loai: 'sua_chua', hang_muc: 'Xem máy, anh Tư 0903 123 456'}
  await owner.post('/services', {...repair, odometer: 453_000})
  const parking = {vehicle_id: id, loai: 'phi_van_hanh', hang_muc: 'Gửi xe', chi_phi: 900_000}
  await owner.post('/services', parking)

  const share = async (enable: boolean) =>
    (await owner.post(`/vehicles/${id}/share-token`, {enable})).body.data.share_url
  const open = (url: string) =>
    app.inject({url: new URL(url).pathname, headers: {'accept-language': 'en-GB,en'}})

  const link = await share(true)
  expect(await share(true)).toBe(link)
  const {statusCode, body, headers} = await open(link)
  expect(statusCode).toBe(200)
  expect(headers['cache-control']).toBe('no-store')
  expect(body).toContain('<dd>2019</dd>')
  expect(body).toContain('<dd>45.000 km</dd>')
  expect(body).toContain('<dd>2.500.000đ</dd>')
  // In our words, and without an odometer that nobody believes.
  expect(body.match(/<li><span>[^<]*/g)).toEqual(['<li><span>Repair', '<li><span>Tire replacement'])
  expect(body).not.toContain('453.000')
  expect(body).not.toMatch(SECRETS)
  expect(body).not.toMatch(/<script|<b>1|\b0 km/)

  const american = {ten: 'Rebel', country_code: 'US', odo_ban_dau: 1609}
  const rebel = await owner.addVehicle(american)
  await owner.post('/services', {vehicle_id: rebel, hang_muc: 'Xem máy'})
  const other = (await owner.post(`/vehicles/${rebel}/share-token`, {enable: true})).body.data
  const page = (await open(other.share_url)).body
  expect(page).toContain('1,000 mi')
  expect(page).not.toContain('$0')

  expect(await share(false)).toBeNull()
  expect((await open(link)).statusCode).toBe(404)
  expect((await open(link)).body).toContain('doesn’t work')
  await close()
})

it('closes for good when the vehicle is sold or deleted, and tells its owner while it is open', async () => {
  const {app, signIn, close} = await aBackend('empty')
  const owner = await signIn('owner@example.com')
  const id = await owner.addVehicle()
  const share = (enable: boolean) => owner.post(`/vehicles/${id}/share-token`, {enable})
  const link = async () => (await owner.get(`/vehicles/${id}`)).body.meta.share_url
  const open = async (url: string) => (await app.inject({url: new URL(url).pathname})).statusCode

  expect(await link()).toBeNull()
  const first = (await share(true)).body.data.share_url
  expect([await link(), await open(first)]).toEqual([first, 200])

  await owner.post(`/vehicles/${id}/sold`, {sold: true})
  expect([await link(), await open(first), (await share(true)).status]).toEqual([null, 404, 422])
  await owner.post(`/vehicles/${id}/sold`, {sold: false})
  expect(await open(first)).toBe(404)

  const second = (await share(true)).body.data.share_url
  expect(await open(second)).toBe(200)
  await owner.delete(`/vehicles/${id}`)
  expect(await open(second)).toBe(404)
  await close()
})
