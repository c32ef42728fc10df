import {eventually, openApp, signIn, startAndStopApp, store} from './app'

startAndStopApp()

it('saves a rescue number in flight mode, and brings it to the driver’s next phone', async () => {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await page.getByRole('button', {name: 'Cứu hộ khẩn cấp'}).waitFor()
  const setNetwork = (to: 'online' | 'offline') =>
    page.evaluate(reachability => window.simulatedPhone?.network.setReachability(reachability), to)
  await setNetwork('offline')
  await page.getByRole('button', {name: 'Cứu hộ khẩn cấp'}).click()
  await page.getByRole('button', {name: 'Thêm số'}).click()
  await page.getByLabel('Tên').fill('Anh Ba')
  await page.getByLabel('Số điện thoại').fill('0901 234 567')
  await page.getByRole('button', {name: 'Lưu'}).click()
  await page.getByRole('button', {name: /^Anh Ba/}).waitFor()

  await setNetwork('online')
  await page.evaluate(() => window.simulatedPhone?.app.pressBack())
  await page.getByRole('button', {name: 'Cứu hộ khẩn cấp'}).click()
  await page.getByRole('button', {name: /^Gara Minh Phát/}).waitFor()
  await eventually(
    async () => store().one("select id from rescue_contacts where ten = 'Anh Ba'") ?? false,
  )

  const next = await openApp()
  await next.getByText('Bỏ qua').click()
  await signIn(next)
  await next.getByRole('button', {name: 'Cứu hộ khẩn cấp'}).click()
  for (const name of [/^Gara Minh Phát/, /^Bảo hiểm xe/, /^Anh Ba/])
    await next.getByRole('button', {name}).waitFor()
})
