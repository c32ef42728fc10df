import {extractReceiptData, extractReceiptDate} from './receipt'

beforeAll(() => {
  jest.useFakeTimers({now: new Date(2026, 11, 17, 9)})
})
afterAll(() => {
  jest.useRealTimers()
})

test.each([
  [
    [
      'HOA DON BAN LE',
      'Ngay: 05/12/2026 14:30',
      'So luong: 25,38 Lit',
      'Don gia: 23.450',
      'Thanh tien: 595.161 d',
    ],
    ['595161', '25.38', '2026-12-05'],
  ],
  // An amount with its unit glued on isn't read, and "LIT" isn't taken for litres.
  [
    ['Don gia 23.450', 'Thanh tien 500.000VND', '25.5 LIT'],
    ['23450', '23.45', ''],
  ],
  [
    ['TONG 1.250.000 d', 'Luong 24,5L', 'Ngay 31/02/2026 01/03/26'],
    ['1250000', '24.5', '2026-03-01'],
  ],
  [['9.999'], ['', '10.00', '']],
  [['123.45 lít'], ['', '23.45', '']],
  [[], ['', '', '']],
])('%p', (lines, [tongTien, soLit, ngayHd]) => {
  const blocks = lines.map(text => ({text}))
  expect(extractReceiptData(blocks)).toEqual({tongTien, soLit, ngayHd})
})

test.each([
  ['18/12/2026 17/12/2024', '2024-12-17'],
  ['16/12/2024', ''],
  ['17/12/2026', '2026-12-17'],
  ['5-11.26', '2026-11-05'],
  ['2026/12/05', ''],
  ['14:30 1.500.000', ''],
])('%p is dated %p', (text, date) => {
  expect(extractReceiptDate(text)).toBe(date)
})
