import {startBackend} from '../backend/server'
import {byEar} from './phone/byEar'
import {Phone} from './phone/phone'

let backend: Awaited<ReturnType<typeof startBackend>>
let phone: Phone
let ear: ReturnType<typeof byEar>

beforeAll(async () => {
  backend = await startBackend({data: ':memory:', port: 0})
  phone = new Phone(process.env.PHONE_BUNDLE ?? '.cache/phone', `${backend.url}`)
  phone.open()
  ear = byEar(phone.screen)
  await ear.press('Bỏ qua')
  await ear.press('Đăng nhập bằng Google')
  await ear.find('Honda City')
})
afterAll(async () => {
  phone?.stop()
  await backend?.close()
})

/** A row behind the round plus. */
async function add(what: string) {
  await ear.press('Ghi đổ xăng, Cập nhật ODO')
  await ear.press(new RegExp(`^${what}$`))
}

it('has a name for every button of Home', async () => {
  await ear.find('NHIÊN LIỆU THÁNG NÀY')
  expect(ear.names()).not.toContain('')
})

it('saves a reading of the odometer', async () => {
  await add('Cập nhật ODO')
  await ear.type('Số ODO', '49200')
  await ear.press('Lưu ODO')
  await ear.hears('Đã lưu')
  await ear.press('OK')
})

it('refuses a refuel that lacks its sums, doubts a low odometer, saves it and deletes it', async () => {
  await add('Ghi đổ xăng')
  await ear.press('Lưu lần đổ')
  // "You need to" or "you haven't", by whether today's price has come.
  await ear.hears('Bạn c')
  await ear.press('OK')
  await ear.type('ODO', '100')
  await ear.hears('ODO thấp hơn lần trước')
  await ear.type('ODO', '')
  await ear.type('Tổng tiền', '512000')
  await ear.press('Lưu lần đổ')
  await ear.hears('Đã lưu')
  await ear.press(/512\.000/)
  await ear.press('Xoá')
  await ear.hears('Bạn có chắc muốn xoá lần đổ này?')
  await ear.press('Xoá')
  await ear.hears('Đã xoá')
  phone.pressBack()
})

it('saves a service', async () => {
  await ear.press('Trang chủ')
  await add('Ghi bảo dưỡng')
  await ear.type('Hạng mục', 'Thay nhớt')
  await ear.press('Lưu lần bảo dưỡng')
  await ear.hears('Đã lưu')
})

it('marks a reminder as done, and goes on from the next one', async () => {
  await ear.press('Quản lý')
  await ear.press('Đánh dấu đã làm: Thay lọc gió động cơ')
  await ear.press('Xác nhận')
  await ear.hears('Đã lưu')
  await ear.isLedTo('Kiểm tra má phanh')
})

it('says why the server refused a reminder, and goes to its field', async () => {
  await add('Thêm lời nhắc')
  await ear.type('Hạng mục', 'Thay nhớt')
  await ear.press('Lưu lời nhắc')
  await ear.hears('Bạn chưa nhập chu kỳ')
  await ear.press('OK')
  await ear.isLedTo('Chu kỳ km')
  phone.pressBack()
  await ear.press('Đóng')
})

it('answers a question', async () => {
  await ear.press('Kivo. ')
  await ear.press('Mở rộng cuộc trò chuyện')
  await ear.type('Nhắn cho Kivo', 'ODO của xe là bao nhiêu?')
  await ear.press('Gửi')
  await ear.hears('49.200 km')
})
