import {openVehicles, startAndStopApp} from './app'

startAndStopApp()

it('opens a vehicle’s notebook to a buyer who has the link, until the owner turns it off', async () => {
  const page = await openVehicles('demo@example.com')
  const press = (name: string) => page.getByRole('button', {name, exact: true}).last().click()
  await page.getByRole('button', {name: /^Honda City/}).click()
  await press('Sổ tay')
  await press('Tạo link công khai cho người mua')
  await press('Tạo link')
  await press('Sao chép')
  await page.getByText('Đã sao chép link').waitFor()
  const [copied] = await page.evaluate(
    () => window.simulatedPhone?.operations.calls('sharing.copyText') ?? [],
  )
  const link = String(copied?.args[0])

  const buyer = await page.context().browser()?.newPage()
  if (!buyer) throw new Error('No browser')
  await buyer.goto(link)
  await buyer.getByRole('heading', {name: 'Honda City'}).waitFor()
  await buyer.getByText('Tire replacement').first().waitFor()
  expect(await buyer.content()).not.toMatch(/RLHGN|Quẹt cột|\/files\//)

  await press('Tắt link')
  await press('Tắt link')
  await page.getByText('Chia sẻ tóm tắt').waitFor()
  const answer = await buyer.reload()
  expect(answer?.status()).toBe(404)
  expect(await buyer.getByText('Tire replacement').count()).toBe(0)
})
