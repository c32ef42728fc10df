import type {Page} from 'playwright-core'
import {eventually, openVehicles, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name})

it('links a new adapter to a car once, and the app finds it by itself from then on', async () => {
  const page = await openVehicles('demo@example.com')
  // A driver would be asked nothing.
  await page.evaluate(() => {
    window.simulatedPhone?.drive.setDriver('waits')
    window.simulatedPhone?.drive.restart()
  })
  await button(page, /^Honda City/).click()
  await button(page, /^Kết nối OBD2/).click()
  await button(page, /VLINK 3270/).click()
  await page.getByText('Đã kết nối OBD2 · Honda City').waitFor()
  // A question that each phone gets once. Unanswered, it would cover the form below after the restart.
  await button(page, 'Để sau').click()
  await eventually(() =>
    page.evaluate(async () => !!(await window.simulatedPhone?.stores.kv.get('obd_paired_devices'))),
  )

  // In its holder a phone lies on its side, and whoever isn't ready has five seconds to say so.
  await page.setViewportSize({width: 640, height: 320})
  await page.reload()
  const cross = await button(page, /^Đóng: Thiết bị OBD2/).boundingBox()
  expect(cross?.y).toBeGreaterThan(0)
  await button(page, 'Kết nối ngay').click()
  await page.getByText('Đã kết nối OBD2 · Honda City').waitFor()

  // The form for a reading offers the odometer that the adapter has read.
  await page.evaluate(() => window.simulatedPhone?.openScreen('AddOdometer', {vehicleId: 1}))
  // By key, since a notification may cover the button.
  await button(page, /^OBD2 đọc 49\.1\d\d km/).press('Enter')
  const odometer = page.getByRole('textbox', {name: 'Số ODO'})
  await eventually(async () => (await odometer.inputValue()).startsWith('49.1'))
})
