import {STREETS} from '@/platform/simulated/drive'
import {aBackend} from '../testing'
import {boxOf} from './speedLimits'

it('knows where a cell lies', () => {
  const {lat, lng} = boxOf('u4pruy')
  const edges = [...lat, ...lng].map(degrees => Number(degrees.toFixed(4)))
  expect(edges).toEqual([57.6453, 57.6508, 10.4041, 10.415])
})

it('serves the roads of a cell once, without a token', async () => {
  const {app, signIn, close} = await aBackend('empty')
  const phone = await signIn('driver@example.com')
  const ask = async (tiles: string) =>
    (await phone.get(`/speed-limit/tiles?tiles=${tiles}`)).body.tiles

  const [tile, empty, ...others] = await ask('w3gvk1:0,u4pruy:0,nowhere:0')
  expect(others).toEqual([])
  const read = async (url: string) => (await app.inject(new URL(url).pathname)).json()
  const {segments, ...head} = await read(tile.url)
  expect(head).toEqual({tile_key: 'w3gvk1', version: tile.version})
  const limits = segments.map(({maxspeed_kmh}: {maxspeed_kmh: number}) => maxspeed_kmh)
  expect(limits).toEqual([50, 40, 40])
  expect((await read(empty.url)).segments).toEqual([])
  expect(await ask(`w3gvk1:${tile.version},u4pruy:${empty.version}`)).toEqual([])
  expect((await app.inject('/roads/nowhere')).statusCode).toBe(404)
  await close()
})

it('lists the cameras around a place, and each reported one once', async () => {
  const {signIn, close} = await aBackend('empty')
  const phone = await signIn('driver@example.com')
  const [lat, lng] = STREETS[0]?.points[0] ?? [0, 0]
  const nearby = async (query: string) =>
    (await phone.get(`/speed-camera/nearby?${query}`)).body.cameras
  expect(await nearby(`lat=${lat}&lon=${lng}`)).toHaveLength(6)
  expect(await nearby('lat=21&lon=105.8')).toEqual([])

  for (const shift of [0, 0.0002])
    expect((await phone.post('/speed-camera/report', {lat: 21 + shift, lng: 105.8})).status).toBe(
      201,
    )
  expect(await nearby('lat=21&lon=105.8')).toEqual([{lat: 21, lng: 105.8}])
  await close()
})
