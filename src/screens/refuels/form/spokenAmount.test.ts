import {spokenAmount} from './spokenAmount'

test.each([
  ['20', 'hai mươi lít', 'liters'],
  ['500000', 'Năm trăm NGHÌN', 'total'],
  ['500000', '20 lít hết 500 nghìn', 'liters'],
  ['12', 'trả mười hai', 'total'],
  ['45', 'bốn mươi lăm', 'liters'],
  ['200', 'hai trăm', 'liters'],
  ['250', 'hai trăm năm mươi', 'total'],
  ['0.5', 'không phẩy năm', 'liters'],
  ['12', '12lít', 'liters'],
  ['300', 'ba trăm split', 'total'],
])('%s in "%s" fills the %s', (number, transcript, field) => {
  expect(spokenAmount(number, transcript)).toBe(field)
})
