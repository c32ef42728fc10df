import {prepareTextForSpeech} from './spokenText'

test.each([
  ['**Tổng chi phí:** 1.250.000đ', 'Tổng chi phí: 1.250.000 đồng'],
  ['Đổ 35L xăng, giá 25.000đ/lít', 'Đổ 35 lít xăng, giá 25.000 đồng/lít'],
  ['Giá ~500.000 Đ.', 'Giá 500.000 đồng.'],
  ['## Kết quả\n\nXe chạy [bình thường](link)', 'Kết quả Xe chạy bình thường'],
  ['- Thay dầu: `5W-30`\n- Lọc gió', 'Thay dầu: 5W-30\nLọc gió'],
  ['* Thay dầu\n* Lọc gió', 'Thay dầu Lọc gió'],
  ['```\nATF\n``` và __dầu__ _số_', 'ATF và dầu số'],
  ['Mức tiêu hao 7.5L/100km', 'Mức tiêu hao 7.5L/100km'],
  ['Đổ 40l, 2đồng', 'Đổ 40l, 2đồng'],
  ['odo_hien_tai', 'odohientai'],
  ['Còn 3 ngày\nĐi 20 km', 'Còn 3 ngày\nĐi 20 km'],
  [undefined, ''],
])('%p is spoken as %p', (text, spoken) => {
  expect(prepareTextForSpeech(text)).toBe(spoken)
})

test.each([
  ['63.050 km, 90,753 L, 7,2 L/100km', '63,050 km, 90.753 liters, 7.2 L/100km'],
  ['$3.459/gal, $1,234.50 in 12,345 mi', '$3.459/gal, $1,234.50 in 12,345 mi'],
])('an English voice gets the figures of %p right', (text, spoken) => {
  expect(prepareTextForSpeech(text, 'en-US')).toBe(spoken)
})

test.each([
  ['en-US', 'You spent 1,250,000 dong on 35 liters.'],
  ['ja-JP', 'You spent 1,250,000ドン on 35リットル.'],
])('units have words of their own in %s', (language, spoken) => {
  expect(prepareTextForSpeech('You spent 1.250.000đ on 35 L.', language)).toBe(spoken)
})
