import {startBackend} from '../backend/server'
import {eventually} from './app'
import {Phone} from './phone/phone'

let backend: Awaited<ReturnType<typeof startBackend>>
let phone: Phone

const start = () => new Phone(process.env.PHONE_BUNDLE ?? '.cache/phone', `${backend.url}`)

beforeAll(async () => {
  backend = await startBackend({data: ':memory:', port: 0})
  phone = start()
})
afterAll(async () => {
  phone?.stop()
  await backend?.close()
})

const shown = (text: string) => eventually(async () => phone.screen.texts().includes(text))

it('starts on an Android phone, signs in and opens a form', async () => {
  phone.open()
  for (const text of ['Bỏ qua', 'Đăng nhập bằng Google', 'Xe', 'Sửa']) {
    await shown(text)
    phone.screen.tap(text)
  }
  await shown('Biển số')
  expect(phone.faults).toEqual([])
})

it('has every native module that any screen needs', () => {
  phone.loadEverything()
  expect(phone.faults).toEqual([])
})

it('obeys a notification in a start without a screen, with the session that was stored', async () => {
  const woken = start()
  for (const [key, text] of phone.secrets) woken.secrets.set(key, text)
  const headers = {authorization: `Bearer ${woken.secrets.get('auth_token')}`}
  await fetch(`${backend.url}/api/v1/auth/logout`, {method: 'POST', headers})
  woken.receive({type: 'force_logout'})
  await eventually(async () => !woken.secrets.has('auth_token'))
  expect(woken.screen.texts()).toEqual([])
  expect(woken.faults).toEqual([])
  woken.stop()
})
