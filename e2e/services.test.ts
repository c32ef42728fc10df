import type {Page} from 'playwright-core'
import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})

/** Prepares the answer to the phone's next question: the words spoken to it, or the picture to choose. */
const prepare = (page: Page, answer: string) =>
  page.evaluate(text => window.simulatedPhone?.system.prepare(text), answer)

const save = (page: Page) => button(page, 'Lưu lần bảo dưỡng').click()

it('logs services by hand, by voice and from a receipt, and lets their reminders follow', async () => {
  const page = await openVehicles('demo@example.com')
  await page.getByRole('tab', {name: 'Quản lý'}).click()
  // So far the next oil change is due in 3 km.
  await page.getByText(/^Còn 3 km ·/).waitFor()
  await page.getByRole('link', {name: 'Bảo dưỡng'}).click()

  await button(page, 'Ghi bảo dưỡng').click()
  await button(page, 'Thay gạt mưa').click()
  await page.getByLabel(/^Chi phí/).fill('250')
  await button(page, '250.000').click()
  await save(page)
  await button(page, 'Tạo lời nhắc').click()
  await button(page, 'Lưu lời nhắc').click()
  await button(page, /^Thay gạt mưa.*250\.000đ/).waitFor()

  await button(page, 'Ghi bảo dưỡng').click()
  await button(page, 'Sửa chữa').last().click()
  await page.getByRole('textbox', {name: /^Hạng mục/}).fill('Hàn ống xả')
  await prepare(page, 'ba trăm hai mươi nghìn')
  await button(page, 'Đọc số tiền').click()
  await save(page)
  await button(page, /^Hàn ống xả.*320\.000đ/).waitFor()

  await button(page, 'Ghi bảo dưỡng').click()
  await button(page, 'Quét hoá đơn bằng AI').click()
  await prepare(page, 'garage')
  await button(page, 'Chọn từ thư viện').click()
  await button(page, 'Thay nhớt').and(page.locator('[aria-pressed=true]')).waitFor()
  await prepare(page, 'garage')
  await button(page, 'Thêm ảnh hoá đơn').click()
  await button(page, 'Đổi ảnh').waitFor()
  await save(page)
  await button(page, /^Thay nhớt.*970\.000đ/).click()
  await button(page, 'Đổi ảnh').waitFor()

  await button(page, 'Quay lại').last().click()
  await button(page, 'Đổi ảnh').waitFor({state: 'detached'})
  await button(page, 'Quay lại').last().click()
  await page.getByText(/^Còn 3 km ·/).waitFor({state: 'detached'})
  // The oil was changed yesterday, so some of the 5000 km may be gone.
  await page.getByText(/^Còn (4\.9\d\d|5\.000) km ·/).waitFor()
})
