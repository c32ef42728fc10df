import {EMPTY_CAVET_FIELDS, extractCavet, extractField} from './registration'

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
  })
})

test('a motorbike’s certificate is rejected', () => {
  expect(extractCavet('XE MÔ TÔ, XE GẮN MÁY\nNhãn hiệu: HONDA').rejected).toBe(true)
})

test.each([
  ['So loai: X', 'X'],
  ['SỐ LOẠI : Số máy 12', ''],
  ['SỐLOẠI: VIOS', 'VIOS'],
  // The misread "İ" becomes two characters when lower-cased.
  ['ĐĂNG KİỂM\nSố loại: VIOS', 'VIOS'],
])('%p names the model %p', (text, model) => {
  expect(extractField(text, 'số loại')).toBe(model)
})
