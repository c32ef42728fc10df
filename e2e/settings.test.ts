import type {Page} from 'playwright-core'
import {openApp, signIn, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})

async function openHome(): Promise<Page> {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await button(page, 'Hồ sơ').waitFor()
  return page
}

const back = (page: Page) => button(page, 'Quay lại').last().click()

it('shows what lies below in new units, and signs the account’s other phone out', async () => {
  const other = await openHome()
  const phone = await openHome()
  const odometer = phone.getByText(/^[\d.]{5,} (km|mi)$/).first()
  const distance = async () => Number((await odometer.innerText()).replace(/\D/g, ''))
  const km = await distance()
  await button(phone, 'Hồ sơ').click()

  await button(phone, 'Đơn vị đo').click()
  await button(phone, 'Dặm (mi)').click()
  await button(phone, 'Lưu').click()
  await button(phone, 'OK').click()
  await back(phone)

  await button(phone, 'Thiết bị đăng nhập').click()
  // The first below this phone is the one that was in touch last.
  await button(phone, 'Đăng xuất').first().click()
  await button(phone, 'Đăng xuất').last().click()
  await other.getByRole('tab', {name: 'Xe'}).click()
  await button(other, /Google/).waitFor()

  await back(phone)
  await back(phone)
  expect(await distance()).toBe(Math.round(km / 1.609344))
})
