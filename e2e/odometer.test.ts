import type {Page} from 'playwright-core'
import {eventually, openApp, signIn, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})

/** Signs in and taps a notification that leads to that address of the app. */
async function openFromNotice(url: string): Promise<Page> {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByText('Trang chủ').first().waitFor()
  await page.evaluate(
    data => window.simulatedPhone?.notifications.tap({id: 0, title: '', body: '', data}),
    {url},
  )
  return page
}

/** Prepares the answer to the phone's next question: the words spoken to it, or the picture to choose. */
const prepare = (page: Page, answer: string) =>
  page.evaluate(text => window.simulatedPhone?.system.prepare(text), answer)

/** The figure in the box of that name above a list. */
async function figure(page: Page, name: string): Promise<number> {
  const box = page.getByText(name).locator('..')
  return Number((await box.innerText()).replace(/\D/g, ''))
}

/** Waits for a figure, which the server works out after the new record is in the list. */
const figureBecomes = (page: Page, name: string, value: number) =>
  eventually(async () => (await figure(page, name)) === value)

/** Adds a reading from the list, and waits until the list shows it. */
async function addReading(page: Page, digits: string, enter: () => Promise<unknown>) {
  await button(page, 'Cập nhật ODO').click()
  await enter()
  await page.waitForFunction(
    text => [...document.querySelectorAll('input')].some(({value}) => value === text),
    digits,
  )
  await button(page, 'Lưu ODO').click()
  await button(page, 'OK').click()
  await button(page, new RegExp(`${digits} km`)).waitFor()
}

it('logs readings typed, from a photo and by voice, then edits one and deletes one', async () => {
  const page = await openFromNotice('/odometer')
  await button(page, /Honda City$/)
    .first()
    .click()

  await addReading(page, '49.300', () => page.getByLabel(/^Số ODO/).fill('49300'))
  await addReading(page, '102.345', async () => {
    await button(page, 'ODO: Chụp đồng hồ ODO').click()
    await prepare(page, 'odometer')
    await button(page, 'Chọn từ thư viện').click()
    await button(page, 'Xác nhận').click()
  })
  await addReading(page, '49.400', async () => {
    await prepare(page, 'bốn mươi chín nghìn bốn trăm')
    await button(page, 'Đọc số ODO').click()
  })

  // Deletes the reading from the photo, which was of another car.
  await button(page, /102\.345 km/).click()
  await button(page, 'Xoá').click()
  await button(page, 'Xoá').last().click()
  await button(page, 'OK').click()
  await button(page, /102\.345 km/).waitFor({state: 'detached'})

  await button(page, /49\.400 km/).click()
  await page.getByLabel(/^Số ODO/).fill('49410')
  await page.getByLabel('Ghi chú').fill('Trước Tết')
  await button(page, 'Cập nhật').last().click()
  await button(page, 'OK').click()
  await button(page, /49\.410 km.*Trước Tết/).waitFor()
  await figureBecomes(page, 'ODO hiện tại', 49_410)
})

it('finds a refuel in the list, in its month and in the statistics', async () => {
  const page = await openFromNotice('/refuels')
  await page.getByText('Tổng chi phí').waitFor()
  const before = await figure(page, 'Tổng chi phí')

  await button(page, 'Ghi đổ xăng').last().click()
  await page
    .getByLabel(/^Tổng tiền/)
    .last()
    .fill('632000')
  // The litres follow from the price, which the server sends.
  await eventually(() =>
    page
      .getByLabel(/^Số lít/)
      .last()
      .inputValue(),
  )
  await button(page, 'Lưu lần đổ').last().click()
  await page.getByText('632.000đ', {exact: true}).last().waitFor()
  await figureBecomes(page, 'Tổng chi phí', before + 632_000)

  await page.getByRole('tab', {name: 'Theo tháng'}).click()
  await page.getByText(/^Đang xem: /).waitFor()
  await page.getByText('632.000đ', {exact: true}).last().waitFor()
  await button(page, 'Giá xăng dầu').click()
  await page.getByText(/^Xăng E10 RON 95.III$/).waitFor()
})
