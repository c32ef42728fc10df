import {startBackend} from '../backend/server'
import {eventually} from './app'
import {Phone} from './phone/phone'

let backend: Awaited<ReturnType<typeof startBackend>>
let phone: Phone

beforeAll(async () => {
  backend = await startBackend({data: ':memory:', port: 0})
  phone = new Phone(process.env.PHONE_BUNDLE ?? '.cache/phone', `${backend.url}`)
})
afterAll(async () => {
  phone?.stop()
  await backend?.close()
})

const shown = (text: string) => eventually(async () => phone.screen.texts().includes(text))

it('starts on an Android phone, signs in and opens a form', async () => {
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
