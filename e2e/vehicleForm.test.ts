import type {Page} from 'playwright-core'
import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name})

/** Opens the form from the list of vehicles, and waits for the list when it has closed again. */
async function addVehicle(page: Page, fillIn: () => Promise<void>) {
  await button(page, 'Thêm xe').first().click()
  await fillIn()
  await button(page, 'Thêm xe').last().click()
  await page.getByText('Xe của tôi').waitFor()
}

async function pick(page: Page, field: RegExp, name: string) {
  await button(page, field).click()
  await page.getByText(name, {exact: true}).click()
}

const editVehicle = async (page: Page, index: number) => {
  await button(page, 'Sửa').nth(index).click()
  await page.getByLabel('Tên xe').waitFor()
}

it('adds a car from the catalogue and another from its paper, and edits both', async () => {
  const page = await openVehicles('owner@example.com')
  await addVehicle(page, async () => {
    await page.getByLabel('Tên xe').fill('Xe nhà')
    await pick(page, /^Hãng xe/, 'Toyota')
    await pick(page, /^Dòng xe/, 'Vios')
    await button(page, '1.5G CVT (2018)').click()
    await page.getByLabel('ODO hiện tại').fill('45210')
  })
  await page.getByText('Toyota · Vios · 2018').waitFor()
  await page.getByText('42L · ODO: 45.210km').waitFor()

  await addVehicle(page, async () => {
    await button(page, /^Quét cà vẹt xe/).click()
    await button(page, 'Chọn từ thư viện').click()
    await page.getByText('Car registration').click()
    await button(page, 'Xác nhận').click()
    // The camera gives the focus back as it closes, which scrolls the form.
    await button(page, 'Xác nhận').waitFor({state: 'detached'})
    await button(page, 'Chọn ảnh').click()
    await page.getByText('Car', {exact: true}).click()
    await button(page, 'Bỏ ảnh').waitFor()
    await page.getByLabel('ODO hiện tại').fill('100')
  })
  await page.getByText('TOYOTA VIOS').waitFor()

  await editVehicle(page, 0)
  await page.getByLabel('Dung tích bình').fill('45')
  await button(page, 'Lưu').click()
  await page.getByText('45L · ODO: 45.210km').waitFor()

  await editVehicle(page, 1)
  expect(await page.getByLabel('Biển số').inputValue()).toBe('51G-678.90')
  await page.getByLabel('Tên xe').fill('Xe mới')
  await button(page, 'Bỏ ảnh').click()
  await button(page, 'Lưu').click()
  await page.getByText('Xe mới').waitFor()
  await editVehicle(page, 1)
  expect(await button(page, 'Bỏ ảnh').count()).toBe(0)
})
