import type {Page} from 'playwright-core'
import {round} from '../src/data/figures'
import {eventually, openApp, PHONE, signIn, startAndStopApp, store} from './app'

startAndStopApp()

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', {name, exact: typeof name === 'string'})
const field = (page: Page, label: string | RegExp) => page.getByLabel(label)

async function openForm(): Promise<Page> {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await signIn(page)
  await button(page, /^Ghi đổ xăng, /).click()
  await page.getByText('Ghi đổ xăng', {exact: true}).click()
  // The form has loaded when it shows the fuel that it has chosen.
  await button(page, 'Xăng E10 RON 95-III').waitFor()
  return page
}

/** Prepares the answer to the phone's next question: the words spoken to it, or the picture to choose. */
const prepare = (page: Page, answer: string) =>
  page.evaluate(text => window.simulatedPhone?.system.prepare(text), answer)

async function say(page: Page, words: string, filled: string) {
  await prepare(page, words)
  await button(page, 'Đọc: Nhập bằng giọng nói').click()
  await page.getByText(filled).waitFor()
}

const LITRES_PER_GALLON = 3.785411784

/** Total, volume and price as they stand in the form. */
async function amountsShown(page: Page, isInDollars: boolean): Promise<number[]> {
  const labels = [/^Tổng tiền/, /^Số (lít|gallon)/, /^Giá mỗi/]
  const texts = await Promise.all(labels.map(label => field(page, label).inputValue()))
  return texts.map(text =>
    Number(isInDollars ? text.replace(',', '') : text.replaceAll('.', '').replace(',', '.')),
  )
}

/** The same of the newest refuel that the server holds, as the form would show them. */
function amountsSaved(isInDollars: boolean): number[] {
  const {tong_tien, so_lit, gia_lit} =
    store().one<Record<string, number>>('select * from refuels order by id desc') ?? {}
  const unit = isInDollars ? LITRES_PER_GALLON : 1
  const price = (gia_lit ?? 0) * unit
  return [tong_tien ?? 0, round((so_lit ?? 0) / unit, 3), round(price, isInDollars ? 3 : 0)]
}

/** Saves the form exactly as it stands, and has the refuel in sight in the list. */
async function save(page: Page, total: string) {
  const isInDollars = total.startsWith('$')
  const shown = await amountsShown(page, isInDollars)
  await button(page, 'Lưu lần đổ').click()
  await page.getByText('Lịch sử đổ xăng').waitFor()
  const row = page.getByText(total, {exact: true}).last()
  await eventually(async () => {
    const {y = -1} = (await row.boundingBox()) ?? {}
    return y > 0 && y < PHONE.viewport.height
  })
  expect(amountsSaved(isInDollars)).toEqual(shown)
}

it('logs refuels in dong: typed, spoken and from a receipt, then edits one and deletes one', async () => {
  const page = await openForm()
  await page.keyboard.type('500')
  await button(page, '500.000').click()
  const [total = 0, litres = 0, price = 0] = await amountsShown(page, false)
  expect(price).toBeGreaterThan(15_000)
  expect(litres).toBe(round(total / price, 2))
  await save(page, '500.000đ')

  await button(page, 'Ghi đổ xăng').click()
  await say(page, 'ba trăm hai mươi nghìn', 'Đã điền: Tổng tiền: 320.000đ')
  await save(page, '320.000đ')

  await button(page, 'Ghi đổ xăng').click()
  await button(page, 'Quét: Chụp hoá đơn đổ xăng').click()
  await prepare(page, 'receipt')
  await button(page, 'Chọn từ thư viện').click()
  await button(page, 'Xác nhận').click()
  await save(page, '595.161đ')

  await button(page, 'Ghi đổ xăng').click()
  await field(page, /^Số lít/).fill('20')
  await field(page, /^Tổng tiền/).fill('470000')
  expect(await amountsShown(page, false)).toEqual([470_000, 20, 23_500])
  await save(page, '470.000đ')

  await page.getByText('320.000đ', {exact: true}).click()
  await field(page, /^Tổng tiền/).fill('330000')
  await field(page, /^Ghi chú/).fill('Đi Vũng Tàu')
  await button(page, 'Cập nhật').last().click()
  await page.getByText('330.000đ', {exact: true}).waitFor()
  await page.getByText('Đi Vũng Tàu').click()

  await button(page, 'Xoá').click()
  await button(page, 'Xoá').last().click()
  for (const gone of ['Sửa lần đổ', 'Đi Vũng Tàu']) {
    await page.getByText(gone).waitFor({state: 'detached'})
  }
  expect(await page.getByText('500.000đ', {exact: true}).count()).toBeGreaterThan(0)
})

it('logs a refuel in dollars, gallons and miles', async () => {
  const page = await openForm()
  await button(page, 'Honda Rebel').click()
  await button(page, 'Regular').waitFor()
  await field(page, /^Giá mỗi/).fill('3.50')
  await say(page, 'tám lít', 'Đã điền: Số gallon: 2.113 gal')
  expect(await field(page, /^Tổng tiền \(\$\)/).inputValue()).toBe('7.4')
  await field(page, /^ODO \(mi\)/).fill('7500')
  await save(page, '$7.40')

  await page.getByText('$7.40', {exact: true}).click()
  expect(await field(page, /^Giá mỗi/).inputValue()).toBe('3.5')
  expect(await field(page, /^ODO \(mi\)/).inputValue()).toBe('7,500')
})
