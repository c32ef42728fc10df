import {eventually, openApp, signIn, startAndStopApp} from './app'

startAndStopApp()

it('records a drive by hand, finds it in the list, and shows where it was driven hard', async () => {
  const page = await openApp()
  const button = (name: string | RegExp) =>
    page.getByRole('button', {name, exact: typeof name === 'string'})
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('tab', {name: 'Xe'}).click()
  await button(/^Honda City/)
    .first()
    .click()
  await button(/^Hành trình GPS/)
    .last()
    .click()

  await button('Bật theo dõi').click()
  // Two notes: what the position is used for, and a tip about the battery.
  await button('Tiếp tục').click()
  await button('Để sau').click()
  await page.evaluate(() => window.simulatedPhone?.backgroundTasks.driveOn(240))
  await page.getByText('Đang ghi hành trình', {exact: true}).waitFor()
  await button('Tạm dừng').click()
  await page.getByText('Đã tạm dừng', {exact: true}).waitFor()
  await button('Tiếp tục').click()
  await button('Dừng theo dõi').click()
  await button('Lưu').click()
  await page.getByText(/^Đã ghi nhận \d/).waitFor()
  await button('OK').click()

  await button(/^Chi tiết: Hôm nay/).click()
  await button(/\/100 · Tốt/)
    .first()
    .click()
  await button('Ghi chú').click()
  await page.getByRole('textbox').fill('Chạy thử')
  await button('Lưu').click()
  await page.getByText('“Chạy thử”').waitFor()
  await page.getByRole('tab', {name: 'Năm'}).click()
  await page.getByText(String(new Date().getFullYear()), {exact: true}).first().waitFor()

  await button(/^Xem chi tiết từng lần/).click()
  await button(/^Phanh gấp/)
    .first()
    .click()
  await page.frameLocator('iframe').last().locator('.leaflet-container').waitFor()
  // The mouse wheel scrolls the list also while it is over the map.
  const map = page.locator('iframe').last()
  const top = async () => (await map.boundingBox())?.y
  await map.hover()
  const before = await top()
  await eventually(async () => {
    await page.mouse.wheel(0, 50)
    return (await top()) !== before
  })
})
