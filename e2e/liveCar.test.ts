import type {Page} from 'playwright-core'
import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

const press = (page: Page, name: string | RegExp) => page.getByRole('button', {name}).last().click()

it('drives with the car’s own speed, with the phone’s while the link is lost, and ends by the cross', async () => {
  const page = await openVehicles('demo@example.com')
  await page.evaluate(async () => {
    for (const name of ['location', 'backgroundLocation'] as const)
      window.simulatedPhone?.permissions.set(name, 'granted')
    // Switches the map off: without a graphics card it is too slow.
    await window.simulatedPhone?.stores.kv.set('obd_live_map_on', '0')
  })
  await press(page, /^Honda City/)
  await press(page, /^Kết nối OBD2/)
  await press(page, /VLINK 3270/)
  await page.getByText(/^\d+ km\/h$/).waitFor()

  await press(page, 'Xem đồng hồ trực tiếp')
  await page.setViewportSize({width: 844, height: 390})
  await page.getByText('Vòng tua').waitFor()
  await page.evaluate(() => window.simulatedPhone?.bluetooth.setState('off'))
  await page.getByText('Tốc độ · GPS').waitFor()
  await page.evaluate(() => window.simulatedPhone?.bluetooth.setState('on'))
  await page.getByText('Vòng tua').waitFor()

  await press(page, 'Ngắt kết nối')
  await press(page, 'Ngắt kết nối')
  await page.getByText('Kết nối OBD2').last().waitFor()
})
