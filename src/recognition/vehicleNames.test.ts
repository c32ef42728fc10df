import {vehiclesNamed} from './vehicleNames'

const GARAGE = [
  {ten: 'Honda City', make: 'Honda', model: 'City'},
  {ten: 'Honda Rebel 500'},
  {ten: 'VinFast VF 6', make: 'VinFast', model: 'VF 6'},
  {ten: 'VinFast VF 8', make: 'VinFast', model: 'VF 8'},
  {ten: 'Xe của vợ', make: 'Kia', model: 'Morning', bien_so: '51G-123.45'},
  {ten: 'Bé Đỏ', make: 'Honda', model: 'Air Blade'},
  {ten: 'SH Mode', bien_so: '59X1-234.56'},
  {ten: 'Mercedes C200'},
  {ten: 'プリウス'},
]

test.each<[string, ...string[]]>([
  ['Ghi odo 15234 cho xe Rebel', 'Honda Rebel 500'],
  ['VF6 hôm nay chạy bao nhiêu km?', 'VinFast VF 6'],
  ['vf 8 còn bao nhiêu pin', 'VinFast VF 8'],
  ['VF 9 đi được bao xa?'],
  ['Rebel 8 lít 8 đô', 'Honda Rebel 500'],
  ['Con Vinfast tháng này tốn bao nhiêu?', 'VinFast VF 6', 'VinFast VF 8'],
  ['Sức khoẻ honda city thế nào', 'Honda City'],
  ['How is my City doing?', 'Honda City'],
  ['Vios hay City tốn xăng hơn?', 'Honda City'],
  ['Honda City so với Rebel', 'Honda City', 'Honda Rebel 500'],
  ['So sánh Rebel và SH', 'Honda Rebel 500', 'SH Mode'],
  ['Xe vợ tôi bao giờ thay nhớt?', 'Xe của vợ'],
  ['Xe 51G-123.45 hết hạn đăng kiểm chưa', 'Xe của vợ'],
  ['59X1 234.56', 'SH Mode'],
  ['Thay vỏ xe hết bao nhiêu?'],
  ['new brake pads, 1.2 million, at the Honda dealer, on 28 December'],
  ['Bảo dưỡng ở hãng Honda hết bao nhiêu?'],
  ['How far did I drive this morning?'],
  ['When is my air filter due?'],
  ['đổ xăng hết 100k, odo 49300'],
  ['do xang 6 lit'],
  ['Bé Đỏ đổ 3 lít', 'Bé Đỏ'],
  ['xe C200 tháng này hết bao nhiêu tiền xăng', 'Mercedes C200'],
  ['Rebelの走行距離は？', 'Honda Rebel 500'],
  ['プリウスの調子はどう？', 'プリウス'],
  // Slips of the finger.
  ['đổ con reble 8 lít', 'Honda Rebel 500'],
  ['put 2 gallons in the rebell', 'Honda Rebel 500'],
  ['đổ vin fast 200k', 'VinFast VF 6', 'VinFast VF 8'],
  ['Xe của tôi có ổn không?'],
  ['Tình trạng xe hiện tại?'],
])('%s', (sentence, ...names) => {
  expect(vehiclesNamed(sentence, GARAGE).vehicles.map(({ten}) => ten)).toEqual(names)
})

test.each([
  ['レブルの走行距離は？', 'Honda Rebel 500'],
  ['シティに20リットル給油', 'Honda City'],
  ['おとといレベルに15万ドン入れた', 'Honda Rebel 500'],
  ['今朝レベルのメーター7440', 'Honda Rebel 500'],
  ['昨日れぶるに2ガロン入れた', 'Honda Rebel 500'],
  ['燃料レベルは？'],
  ['オイルのレベルを見て'],
  ['ビンファストの調子は？', 'VinFast VF 6', 'VinFast VF 8'],
])('%s, in Japanese letters', (sentence, ...names) => {
  const {vehicles, isOther} = vehiclesNamed(sentence, GARAGE)
  expect([vehicles.map(({ten}) => ten), isOther]).toEqual([names, false])
})

test.each([
  'đổ 100k cho xe Wave',
  'xe Toyota tháng trước đổ xăng hết bao nhiêu',
  'log 200k of gas for the Toyota',
  "log 200k gas for my husband's car",
  '昨日、妻の車に30万ドン給油',
  '昨日リボルに50万入れた',
  'đổ con ribel 8 lít',
  'put 500k in the rabel',
  'đổ xăng 100k cho xe của sếp',
])('"%s" names a vehicle that is none of them', sentence => {
  expect(vehiclesNamed(sentence, GARAGE)).toMatchObject({vehicles: [], isOther: true})
})

test.each([
  'giá xe Toyota Vios bao nhiêu',
  'xe em đi được bao nhiêu km',
  'đổ 100k cho xe ở city',
  'What does the future of my car look like?',
  'ホーチミンシティの天気',
  'スクーターに2リットル入れた',
  'コメコに寄って50万入れた',
  'What does the warning mean?',
])('"%s" speaks of no other vehicle', sentence => {
  expect(vehiclesNamed(sentence, [{ten: 'Kia Morning'}])).toMatchObject({isOther: false})
})

test.each(['What range do I have left?', 'Is it in danger?', 'give it back'])(
  '"%s" is no slip of a name',
  sentence => {
    const {vehicles} = vehiclesNamed(sentence, [{ten: 'Ford Ranger'}, {ten: 'Black'}])
    expect(vehicles).toEqual([])
  },
)

it('gives the rest of the sentence, in which a name is no figure', () => {
  const {rest} = vehiclesNamed('Odo xe VF 6 là 12000'.normalize('NFD'), GARAGE)
  expect(rest).toBe('Odo xe là 12000')
  // Else it would be what is left: "còn 7 lít".
  expect(vehiclesNamed('đổ con Rebel 7 lít', GARAGE).rest).toBe('đổ 7 lít')
})
