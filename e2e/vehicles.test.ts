import type {Page} from 'playwright-core'
import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

/** The VIN of the demo account's Honda City. */
const VIN = 'RLHGN2680MY012345'

/** Where the simulated phone stores the server's answers. */
const LOADED_ANSWERS = 'fast:tarquel-cache:tarquel-query-cache-v1'

const shown = (page: Page, text: string | RegExp) => page.getByText(text).first().waitFor()
const press = (page: Page, name: string | RegExp) => page.getByRole('button', {name}).last().click()

it('lays a vehicle up and sells it', async () => {
  const page = await openVehicles('demo@example.com')
  await press(page, /^VinFast VF 6/)
  await page.getByRole('switch', {name: 'Tạm không dùng xe'}).click()
  await page.getByRole('switch', {checked: true}).waitFor()
  await press(page, 'Đã bán xe')
  await press(page, 'Xác nhận')
  await shown(page, 'Đã bán, không theo dõi hằng ngày nữa')
  await page.getByRole('button', {name: 'Quay lại'}).last().click()
  await shown(page, 'Honda Rebel')
  await page.getByText('VinFast VF 6').first().waitFor({state: 'detached'})
})

it('hands a history from one owner to the next', async () => {
  const buyer = await openVehicles('buyer@example.com')
  await press(buyer, 'Thêm xe')
  await buyer.getByLabel('Tên xe').fill('City mua lại')
  await buyer.getByLabel('ODO hiện tại').fill('49200')
  await press(buyer, /^Thêm thông tin xe/)
  await buyer.getByLabel(/^Số khung/).fill(VIN)
  await press(buyer, 'Thêm xe')
  await press(buyer, 'Gửi yêu cầu')
  await press(buyer, 'OK')

  const owner = await openVehicles('demo@example.com')
  await press(owner, /^Chuyển giao xe/)
  await shown(owner, 'Chủ xe City mua lại muốn xem lịch sử bảo dưỡng')
  await owner.getByRole('button', {name: 'Đồng ý', exact: true}).first().click()
  await press(owner, 'Xác nhận')
  await shown(owner, 'Đã đồng ý')

  await press(buyer, /^Chuyển giao xe/)
  await press(buyer, new RegExp(VIN))
  await shown(buyer, /· Thay nhớt$/)
})

it('tells an account without vehicles from vehicles that can’t be loaded', async () => {
  const newcomer = await openVehicles('newcomer@example.com')
  await shown(newcomer, 'Chưa có xe nào')

  const page = await openVehicles('demo@example.com')
  await page.waitForFunction(
    key => localStorage.getItem(key)?.includes('Honda City'),
    LOADED_ANSWERS,
  )
  const startAgain = async () => {
    await page.reload()
    await page.getByRole('tab', {name: 'Xe'}).click()
  }

  // A start without a network shows the stored vehicles.
  await page.route('**/api/v1/**', route => route.abort())
  await startAgain()
  await shown(page, 'Honda City')

  await page.evaluate(key => {
    // An app that is left writes down what it has.
    window.simulatedPhone?.app.setState('background')
    localStorage.removeItem(key)
  }, LOADED_ANSWERS)
  await startAgain()
  await shown(page, 'Không tải được danh sách xe')
  expect(await page.getByText('Chưa có xe nào').count()).toBe(0)
  await page.unroute('**/api/v1/**')
  await press(page, 'Thử lại')
  await shown(page, 'Honda City')
})

it('finds the next milestone of a catalogue car', async () => {
  const page = await openVehicles('demo@example.com')
  await press(page, /^Honda City/)
  await press(page, 'Lịch bảo dưỡng')
  await page.getByText(/^Đang ở .* nữa đến mốc [\d.]+ km/).waitFor()
  await page.getByLabel('Thử với ODO:').fill('61000')
  await page.getByText(/nữa đến mốc 65\.000 km/).waitFor()
})
