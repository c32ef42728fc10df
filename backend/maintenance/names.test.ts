import {folded} from '@/data/search'
import {itemKeys, itemName} from './items'

it.each([
  ['Thay nhớt Castrol 5W-30', 'engine_oil'],
  ['thay nhot', 'engine_oil'],
  ['Engine oil', 'engine_oil'],
  ['Changed the oil', 'engine_oil'],
  ['Replaced tyres', 'tyres'],
  ['Battery replaced', 'battery'],
  ['エンジンオイル', 'engine_oil'],
  ['Thay nhớt + lọc nhớt', 'engine_oil oil_filter'],
  ['Rửa xe, thay nhớt và lọc gió', 'engine_oil air_filter'],
  ['Bảo dưỡng thay dầu', 'engine_oil'],
  ['Thay dầu thắng', 'brake_fluid'],
  ['Thay má phanh trước', 'brake_pads'],
  ['Thay nhớt láp', 'gearbox_oil'],
  ['Thay lọc gió (điều hoà)', 'cabin_filter'],
  ['Thay 2 lốp Michelin', 'tyres'],
  ['Thay ắc-quy', 'battery'],
  ['Thay bình', 'battery'],
  ['Thay dây cu roa', 'drive_belt'],
  ['Đóng phí đường bộ 2026', 'road_tax'],
  ['Phí đăng kiểm', 'inspection'],
  ['Mua bảo hiểm', 'liability_insurance'],
  ['thay nhông sên dĩa', 'nhong sen dia'],
  ['Nhông sên dĩa', 'nhong sen dia'],
  // Other work on the same things, or other things with the same words.
  ...[
    'Thay dầu trợ lực',
    'Châm nước làm mát',
    'Rửa xe, vá lốp',
    'Thay bình xăng',
    'Thay vỏ khoá',
    'Thay dây đai an toàn',
    'Bảo hiểm thân vỏ',
    'Engine oil pump',
    'Coolant hose',
  ].map(name => [name, undefined]),
])('reads %s as %s', (name = '', items) => {
  expect(itemKeys(name).join(' ')).toBe(items ?? folded(name.replace('Thay ', '')))
})

it('shows an item by its name of today, whatever the server called it before', () => {
  expect(itemName('Thay dầu máy')).toMatchObject({vi: 'Thay nhớt', en: 'Engine oil change'})
  expect(itemKeys('Thay dầu máy')).toEqual(['engine_oil'])
  expect(itemName('バッテリー交換')).toMatchObject({ja: '12Vバッテリー交換'})
  expect(itemKeys('バッテリー交換, 12Vバッテリー交換')).toEqual(['battery'])
})
