import {openApp, signIn, startAndStopApp} from './app'

startAndStopApp()

it('leads from the bell to what each notice speaks of', async () => {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('button', {name: 'Thông báo (4)'}).click()
  for (const [notice, heading] of [
    [/^Xe báo mã lỗi P0301.* ngày trước$/, 'Phân tích dữ liệu OBD2'],
    [/^Chủ xe .* muốn xem lịch sử/, 'Chuyển giao xe'],
  ] as const) {
    await page.getByRole('button', {name: notice}).click()
    await page.getByRole('button', {name: 'Xem chi tiết'}).click()
    await page.getByRole('heading', {name: heading}).waitFor()
    await page.keyboard.press('Escape')
  }
  await page.getByRole('button', {name: /^Quá hạn: Thay lọc gió động cơ/}).click()
  await page.getByRole('button', {name: 'Xem chi tiết'}).click()
  await page.getByRole('button', {name: /^Thay lọc gió động cơ Bảo dưỡng/}).waitFor()
  await page.getByRole('tab', {name: 'Trang chủ'}).click()
  await page.getByRole('button', {name: 'Thông báo (1)'}).waitFor()
})
