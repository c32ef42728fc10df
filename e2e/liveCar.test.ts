import type {Page} from 'playwright-core'
import {eventually, openVehicles, startAndStopApp} from './app'

startAndStopApp()

const press = (page: Page, name: string | RegExp) => page.getByRole('button', {name}).last().click()

/**
 * Whether the speed's figure can be read at arm's length, with nothing over it. Until the cockpit has been laid out
 * anew, false.
 */
function speedInSight(): string | false {
  const isLarge = (element: Element) => Number.parseFloat(getComputedStyle(element).fontSize) >= 32
  const texts = [...document.querySelectorAll('[dir=auto]')]
  const speed = texts.find(text => /^\d+$/.test(text.textContent ?? '') && isLarge(text))
  if (!speed) return false
  const {left, top, right, bottom} = speed.getBoundingClientRect()
  const isInside = left >= 0 && top >= 0 && right <= innerWidth && bottom <= innerHeight
  const others = [
    ...texts,
    ...document.querySelectorAll('[role=button], [role=img], [role=status]'),
  ]
  const over = others.find(other => {
    const box = other.getBoundingClientRect()
    const isApart =
      box.right <= left || box.left >= right || box.bottom <= top + 4 || box.top >= bottom - 4
    return other !== speed && other.checkVisibility() && !other.closest('[aria-hidden]') && !isApart
  })
  return isInside && !over ? 'in sight' : false
}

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
  for (const [width, height] of [
    [640, 360],
    [360, 640],
  ] as const) {
    await page.setViewportSize({width, height})
    expect(await eventually(() => page.evaluate(speedInSight))).toBe('in sight')
  }
  await page.setViewportSize({width: 844, height: 390})

  // Nothing covers the place where cameras are told of.
  await page.evaluate(() => window.simulatedPhone?.network.setReachability('offline'))
  const toast = await page.getByText(/^Mất mạng/).boundingBox()
  const clock = await page.getByText(/^\d\d:\d\d$/).boundingBox()
  expect(toast?.y).toBeGreaterThan(2 * ((clock?.y ?? 0) + (clock?.height ?? 0)))
  expect(await page.evaluate(speedInSight)).toBe('in sight')
  await page.evaluate(() => window.simulatedPhone?.network.setReachability('online'))

  await page.evaluate(() => window.simulatedPhone?.bluetooth.setState('off'))
  await page.getByText('Tốc độ · GPS').waitFor()
  await page.evaluate(() => window.simulatedPhone?.bluetooth.setState('on'))
  await page.getByText('Vòng tua').waitFor()

  await press(page, 'Ngắt kết nối')
  await press(page, 'Ngắt kết nối')
  await page.getByText('Kết nối OBD2').last().waitFor()
})
