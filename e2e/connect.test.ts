import type {Page} from 'playwright-core'
import {eventually, openGarage, startAndStopApp} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) => page.getByRole('button', {name})

it('links a new adapter to a car once, and the app finds it by itself from then on', async () => {
  const page = await openGarage('demo@example.com')
  await button(page, /^Honda City/).click()
  await button(page, /^Kết nối OBD2/).click()
  await button(page, /VLINK 3270/).click()
  await page.getByText('Đã kết nối OBD2 · Honda City').waitFor()
  // Asked once on each phone; left open, it would come back over the log below.
  await button(page, 'Để sau').click()
  await eventually(() =>
    page.evaluate(async () => !!(await window.simulatedPhone?.stores.kv.get('obd_paired_devices'))),
  )

  await page.reload()
  await button(page, 'Kết nối ngay').click()
  await page.getByText('Đã kết nối OBD2 · Honda City').waitFor()

  // The log needs no look at the instruments any more.
  await page.evaluate(() => window.simulatedPhone?.openScreen('AddOdometer', {vehicleId: 1}))
  // Whatever the phone announces lies above the form.
  await button(page, /^OBD2 đọc 49\.1\d\d km/).press('Enter')
  const odometer = page.getByRole('textbox', {name: 'Số ODO'})
  await eventually(async () => (await odometer.inputValue()).startsWith('49.1'))
})
