import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

it('points out a battery that is charged less and less, and leads from a drive to its trip', async () => {
  const page = await openVehicles('demo@example.com')
  await page.getByRole('button', {name: /^Honda City/}).click()
  await page.getByRole('button', {name: /^Phân tích dữ liệu OBD2/}).click()
  await page
    .getByText(/^Điện áp sạc thấp/)
    .first()
    .waitFor()

  await page.getByRole('tab', {name: 'Xu hướng'}).click()
  const chart = page.getByRole('slider', {name: /^Điện áp trung bình/})
  const [, lowest] = /Thấp ([\d,]+)V/.exec((await chart.getAttribute('aria-valuetext')) ?? '') ?? []
  expect(Number(lowest?.replace(',', '.'))).toBeLessThan(13.4)

  await page.getByRole('tab', {name: 'Lịch sử'}).click()
  await page
    .getByRole('button', {name: /OBDII.*Điện áp sạc thấp/})
    .first()
    .click()
  await page.getByText(/^00:\d\d:\d\d · nổ máy/).waitFor()
  await page.getByRole('button', {name: /^1 chuyến GPS cùng lúc/}).click()
  await page.getByRole('heading', {name: 'Hành trình'}).first().waitFor()
})
