import {EMPTY_CAVET_FIELDS, extractCavet} from './registration'

test('a car’s certificate gives all six fields', () => {
  const text = [
    'GIẤY CHỨNG NHẬN ĐĂNG KÝ XE Ô TÔ',
    'Nhãn hiệu (Brand): HONDA  Số loại (Model code): CITY',
    'Loại xe (Type): Ô tô con',
    'Màu sơn (Color): Trắng',
    'Số máy (Engine N°): G4FC987650',
    'Số khung (Chassis N°):',
    'RL4GD5783MX902816',
    'Biển số đăng ký: 30A-123.45',
  ].join('\n')
  expect(extractCavet(text)).toEqual({
    fields: {
      bien_so: '30A-123.45',
      make: 'HONDA',
      model: 'CITY',
      mau: 'Trắng',
      engine_no: 'G4FC987650',
      vin: 'RL4GD5783MX902816',
    },
    rejected: false,
    fieldsFound: 6,
    isWhole: true,
  })
})

test('a label without a value doesn’t take the next one', () => {
  const text = 'Nhãn hiệu: HONDA\nMàu sơn:\nSố máy: G4FC987650.\n51G 67890'
  expect(extractCavet(text)).toEqual({
    fields: {
      ...EMPTY_CAVET_FIELDS,
      make: 'HONDA',
      engine_no: 'G4FC987650',
      bien_so: '51G-67890',
    },
    rejected: false,
    fieldsFound: 3,
    isWhole: false,
  })
})

const LABELS = [
  'Tên chủ xe (Owner’s full name):',
  'Địa chỉ (Address):',
  'Nhãn hiệu (Brand):',
  'Màu sơn (Color):',
  'Số máy (Engine N°):',
  'Số khung (Chassis N°):',
]
const OWNER = ['NGUYỄN VĂN AN', '12 Lê Lợi, Bến Nghé']
const CODES = {engine_no: '2NRX123456', vin: 'RL4B23F35J5012345'}

test.each([
  ['So loai: X', {model: 'X'}],
  ['SỐ LOẠI : Số máy 12', {}],
  ['SỐLOẠI: VIOS', {model: 'VIOS'}],
  // The misread "İ" becomes two characters when lower-cased.
  ['ĐĂNG KİỂM Số loại: VIOS', {model: 'VIOS'}],
  [
    'Nhãn hiệu (Brand): HONDA Số loại (Model code): CITY Màu sơn (Color): Đỏ',
    {make: 'HONDA', model: 'CITY', mau: 'Đỏ'},
  ],
  // All labels first, then their values.
  [
    [...LABELS, ...OWNER, 'TOYOTA', 'Trắng', ...Object.values(CODES)].join('\n'),
    {make: 'TOYOTA', mau: 'Trắng', ...CODES},
  ],
  // An address of two lines moves what follows, and looks like a make where it has no accents.
  [
    [...LABELS, ...OWNER, 'DA NANG', 'TOYOTA', 'Trắng', ...Object.values(CODES)].join('\n'),
    {make: 'TOYOTA', mau: 'Trắng', ...CODES},
  ],
  ['Địa chỉ:\nNhãn hiệu:\nSố loại:\n25 LE LOI\nDA NANG\nMAZDA\nCX5', {make: 'MAZDA', model: 'CX5'}],
  ['Nhãn hiệu:\nSố loại:\nMàu sơn:\nHYUNDAI\nBạc', {make: 'HYUNDAI', mau: 'Bạc'}],
  ['Nhãn hiệu: Số loại:\nKIA MORNING', {make: 'KIA', model: 'MORNING'}],
  ['Số loại: VIOS\nCONG AN TP HO CHI MINH', {model: 'VIOS'}],
  // A frame number is known by its looks: read first, cut in two, beside another one, or incomplete.
  [['Số máy:', 'Số khung:', CODES.vin, CODES.engine_no].join('\n'), CODES],
  ['Số khung: RL4B23F35J5012\n345', {vin: CODES.vin}],
  ['Số khung: RL4B 23F3 5J50 12345', {vin: CODES.vin}],
  ['Số khung:\nRL4B23F35J5012\n345', {vin: CODES.vin}],
  [`Số động cơ Số khung\n${CODES.engine_no} ${CODES.vin}`, CODES],
  ['Số máy: RL4B23F35J5012345\nSố khung: 2NRX123456', {}],
  ['Số loại: SANTA\nFE\nMàu sơn: Trắng -\nĐen', {model: 'SANTA FE', mau: 'Trắng - Đen'}],
  // Neither a name nor an address, a plate or a date is a code.
  [[...LABELS.slice(-2), ...OWNER].join('\n'), {}],
  ['Số máy:\nSố khung:\n51G 67890\n05-10-2026', {bien_so: '51G-67890'}],
])('%p', (text, fields) => {
  expect(extractCavet(text).fields).toEqual({...EMPTY_CAVET_FIELDS, ...fields})
})

test.each([
  ['XE MÔ TÔ, XE GẮN MÁY\nNhãn hiệu: HONDA', true],
  ['Nhãn hiệu: HONDA\nDung tích (Capacity): 124,9 cm3', true],
  ['Nhãn hiệu:\nDung tích:\nMàu sơn:\nYAMAHA\n113\nĐen', true],
  ['Nhãn hiệu: HONDA\nBiển số: 59X3-012.34', true],
  ['Nhãn hiệu: VINFAST\nBiển số: 29MĐ1-123.45', true],
  ['Nhãn hiệu: TOYOTA\nDung tích (Capacity): 1.496 cm3\nBiển số: 51LD-012.34', false],
  ['Tên chủ xe: CÔNG TY TNHH XE MÁY HÒA BÌNH\nNhãn hiệu: TOYOTA', false],
  ['Nhãn hiệu: VINFAST\nDung tích: 0\nCông suất: 150 kW', false],
])('%p is a motorbike’s: %p', (text, rejected) => {
  expect(extractCavet(text).rejected).toBe(rejected)
})
