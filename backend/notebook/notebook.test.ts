import {aBackend, png} from '../testing'

const SECRETS = /RLH123|ENG456|Trả góp|Cãi nhau|\/files\/|chi_phi|owner@/

it('opens to whoever has the link, as text that can do no harm, until it is switched off', async () => {
  const {app, signIn, send, close} = await aBackend('empty')
  const owner = await signIn('owner@example.com')
  const id = await owner.addVehicle({
    ten: '<script>alert("Vios")</script>',
    bien_so: "51H-'><b>1",
    vin: 'RLH123',
    engine_no: 'ENG456',
    notes: 'Trả góp',
    odo_ban_dau: 45_000,
  })
  const service = {vehicle_id: String(id), hang_muc: 'Thay lốp & cân', ghi_chu: 'Cãi nhau'}
  const receipt = owner.form({...service, chi_phi: '2500000'}, {dinh_kem: png})
  await send('POST', '/services', receipt)
  await owner.post('/services', {vehicle_id: id, hang_muc: 'Xem máy'})

  const share = async (enable: boolean) =>
    (await owner.post(`/vehicles/${id}/share-token`, {enable})).body.data.share_url
  const open = (url: string) =>
    app.inject({url: new URL(url).pathname, headers: {'accept-language': 'en-GB,en'}})

  const link = await share(true)
  expect(await share(true)).toBe(link)
  const {statusCode, body, headers} = await open(link)
  expect(statusCode).toBe(200)
  expect(headers['cache-control']).toBe('no-store')
  expect(body).toContain('45.000 km')
  expect(body).toContain('2.500.000đ')
  expect(body).toContain('Thay lốp &#38; cân')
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
  const renewed = await share(true)
  expect(renewed).not.toBe(link)
  expect((await open(link)).body).toContain('doesn’t work')
  await owner.delete(`/vehicles/${id}`)
  expect((await open(renewed)).statusCode).toBe(404)
  await close()
})
