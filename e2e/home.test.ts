import {openApp, signIn, startAndStopApp, visitHomeAgain} from './app'

startAndStopApp()

it('shows each vehicle at a glance, and what was just logged when one comes back', async () => {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await visitHomeAgain(page)

  // The air filter is overdue by its kilometres.
  await page.getByText('CẦN CHÚ Ý').click()
  await page.getByRole('tab', {name: 'Lời nhắc', selected: true}).waitFor()
  await page.getByRole('tab', {name: 'Trang chủ'}).click()

  await page.getByRole('button', {name: /^Honda City/}).click()
  await page.getByRole('radio', {name: /^Honda Rebel/}).click()
  const odometer = page.getByRole('button', {name: /^[\d,]+ mi/})
  const before = Number((await odometer.innerText()).replace(/\D/g, ''))
  await odometer.click()
  await page.getByLabel(/^Số ODO/).fill(String(before + 100))
  await page.getByRole('button', {name: 'Lưu ODO'}).click()
  await page.getByText('OK', {exact: true}).click()
  const after = (before + 100).toLocaleString('en')
  await page.getByRole('button', {name: new RegExp(`^${after} mi`)}).waitFor()

  // Without a server, the next start shows the stored default vehicle and how old its figures are.
  await page.route('**/api/**', route => route.abort())
  await page.reload()
  await page.getByRole('button', {name: /^Honda City/}).waitFor()
  // A list that still loads can't be pulled.
  await page.waitForLoadState('networkidle')
  await page.mouse.move(180, 60)
  await page.mouse.down()
  await page.mouse.move(180, 260, {steps: 5})
  await page.mouse.up()
  await page.getByRole('button', {name: /Thử lại$/}).waitFor()
})
