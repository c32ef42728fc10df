import {openApp, signIn, startAndStopApp} from './app'

startAndStopApp()

it('logs a refuel that the driver tells Kivo of, once it is approved', async () => {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  const kivo = page.getByRole('button', {name: /^Kivo\./})
  await kivo.click({position: {x: 8, y: 32}})
  await page.evaluate(() =>
    window.simulatedPhone?.system.prepare('tôi vừa đổ đầy bình hết 612 nghìn'),
  )
  // The second tap of a hasty driver doesn't close what the first has opened.
  await kivo.dblclick()
  await page.getByText(/^Ghi đổ xăng: .*612\.000đ/).waitFor()
  await page.getByRole('button', {name: 'Đồng ý'}).click()
  await page.getByText('Đã lưu').first().waitFor()

  await page.evaluate(() => window.simulatedPhone?.openScreen('RefuelsList'))
  await page.getByText('612.000đ', {exact: true}).last().waitFor()
})
