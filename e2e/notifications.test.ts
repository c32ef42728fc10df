import {readFile} from 'node:fs/promises'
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
  await page.getByRole('button', {name: /^Thay lọc gió động cơ đã quá hạn/}).click()
  await page.getByRole('button', {name: 'Xem chi tiết'}).click()
  await page.getByRole('button', {name: /^Thay lọc gió động cơ/}).waitFor()
  await page.getByRole('tab', {name: 'Trang chủ'}).click()
  await page.getByRole('button', {name: 'Thông báo (1)'}).waitFor()
})

it('hands out everything that the server keeps of an account', async () => {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('button', {name: 'Hồ sơ'}).click()
  await page.getByRole('button', {name: 'Xuất dữ liệu'}).click()
  await page.getByRole('button', {name: 'Tải dữ liệu'}).click()
  const saved = page.waitForEvent('download')
  await page.getByRole('button', {name: 'Chia sẻ / Lưu JSON'}).click()
  const {vehicles, refuels, trips} = JSON.parse(await readFile(await (await saved).path(), 'utf8'))
  expect(vehicles.map(({ten}: {ten: string}) => ten)).toContain('Honda City')
  for (const records of [
    refuels,
    trips,
    vehicles[0].service_logs,
    vehicles[0].odometer_readings,
    vehicles[0].reminders,
  ]) {
    expect(records.length).toBeGreaterThan(10)
  }
})
