import {gunzipSync} from 'node:zlib'
import {aBackend} from '../testing'

it('packs a long answer for whoever can unpack it', async () => {
  const {app, close, signIn} = await aBackend('empty')
  const {headers} = await signIn('owner@example.com')
  const answerTo = (encodings: string) =>
    app.inject({url: '/api/v1/markets', headers: {...headers, 'accept-encoding': encodings}})
  const [plain, packed] = [await answerTo('identity'), await answerTo('gzip, deflate, br')]
  expect(plain.headers).not.toHaveProperty('content-encoding')
  expect(packed.headers['content-encoding']).toBe('gzip')
  expect(packed.headers['content-length']).toBe(String(packed.rawPayload.length))
  expect(gunzipSync(packed.rawPayload).toString()).toBe(plain.body)
  expect(packed.rawPayload.length).toBeLessThan(plain.body.length / 2)
  await close()
})
