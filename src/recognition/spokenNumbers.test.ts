import {parseNumberFromSpeech, wordsToNumber} from './spokenNumbers'

test.each([
  ['500 nghìn', '500000'],
  ['khoảng 300 nghìn đồng', '300000'],
  ['2,5 triệu', '2500000'],
  ['1.5 tỷ', '1500000000'],
  ['3 trăm', '300'],
  ['1.250.000', '1250000'],
  ['45,5', '45.5'],
  ['3.75 lít', '3.75'],
  ['20 lít', '20'],
  ['9 8 4 4 3', '98443'],
  ['98443', '98443'],
  ['hai trăm năm mươi nghìn', '250000'],
  ['Hai Mươi Lăm Nghìn', '25000'],
  ['hai triệu năm trăm nghìn', '2500000'],
  ['ba tỷ hai trăm triệu', '3200000000'],
  ['hai nghìn không trăm năm mươi', '2050'],
  ['năm chục nghìn', '50000'],
  ['một trăm linh năm', '105'],
  ['mười lăm', '15'],
  ['hai mươi mốt', '21'],
  ['hai triệu rưỡi', '2500000'],
  ['một nghìn rưỡi', '1500'],
  ['0', '0'],
  ['không', ''],
  ['trăm nghìn', ''],
  ['abc', ''],
  ['', ''],
])('%p says %p', (transcript, number) => {
  expect(parseNumberFromSpeech(transcript)).toBe(number)
})

test.each([
  // Digits and words of one amount belong together.
  ['2 triệu 500 nghìn', '2500000'],
  ['hai triệu 500 nghìn', '2500000'],
  ['2 triệu 500.000', '2500000'],
  ['2 trăm 50 nghìn', '250000'],
  ['1,1 triệu', '1100000'],
  ['500nghin', '500000'],
  // Said digit by digit.
  ['chín tám bốn bốn ba', '98443'],
  ['chín tám linh ba', '9803'],
  // "Rưỡi" adds half of the unit said just before.
  ['1 triệu rưỡi', '1500000'],
  ['một triệu hai nghìn rưỡi', '1002500'],
  ['hai trăm rưỡi', '250'],
  ['hai trăm rưỡi nghìn', '250000'],
  ['một lít rưỡi', '1.5'],
  ['hai mươi lít rưỡi', '20.5'],
  ['hai mươi rưỡi', '20.5'],
  ['triệu rưỡi', '1500000'],
  ['nửa triệu', '500000'],
  ['nửa vạn', '5000'],
  // Digits without a unit continue the unit before them.
  ['một triệu hai', '1200000'],
  ['triệu hai', '1200000'],
  ['1 triệu 2', '1200000'],
  ['triệu hai lăm', '1250000'],
  ['triệu hai rưỡi', '1250000'],
  ['hai triệu năm trăm', '2500000'],
  ['2 triệu 500', '2500000'],
  ['một triệu lẻ năm mươi', '1050000'],
  ['ba tỷ mốt', '3100000000'],
  ['hai trăm tư', '240'],
  ['trăm hai nghìn', '120000'],
  ['một trăm lẻ hai nghìn', '102000'],
  ['một trăm hai lăm nghìn', '125000'],
  ['bốn mươi lăm nghìn hai', '45200'],
  ['bốn mươi lăm nghìn hai trăm', '45200'],
  ['bốn mươi lăm nghìn không trăm linh bảy', '45007'],
  ['hai nghìn lẻ năm', '2005'],
  ['20 ngàn lẻ 10', '20010'],
  // A vạn is ten thousand.
  ['năm vạn', '50000'],
  ['5 vạn 2', '52000'],
  ['bảy vạn rưỡi', '75000'],
  ['5 vạn lẻ 3 trăm', '50300'],
  ['hai triệu mười', '2010000'],
  // In the South.
  ['ba triệu rưởi', '3500000'],
  ['hăm lăm ngàn', '25000'],
  ['hai xị', '200000'],
  // What follows the litres are their decimals.
  ['hai lít bảy', '2.7'],
  ['3 lít 4', '3.4'],
  ['ba lít hai lăm', '3.25'],
  ['ba lít không năm', '3.05'],
  ['nửa lít', '0.5'],
  ['3.526 lít', '3.526'],
  // Typed without accents.
  ['hai tram muoi lam nghin', '215000'],
  // Decimals.
  ['ba mươi hai phẩy năm', '32.5'],
  ['32 phẩy 5 lít', '32.5'],
  ['không phẩy bảy mươi lăm', '0.75'],
  ['hai mươi chấm không năm', '20.05'],
  ['hai phẩy năm triệu', '2500000'],
  // Short words for thousands and millions.
  ['500k', '500000'],
  ['năm trăm k', '500000'],
  ['500km', '500'],
  ['2tr5', '2500000'],
  ['hai củ rưỡi', '2500000'],
  // Another word ends a number, and so does one that can't go on; the largest one is meant.
  ['xăng 95 hết 500 nghìn', '500000'],
  ['xăng 95 500 nghìn', '500000'],
  ['xăng 95 năm trăm nghìn', '500000'],
  ['xăng chín mươi lăm năm trăm nghìn', '500000'],
  ['đổ 20 lít hết 500 nghìn', '500000'],
  ['mười hai lít hết ba trăm nghìn', '300000'],
])('%p says %p, read as a whole', (transcript, number) => {
  expect(parseNumberFromSpeech(transcript)).toBe(number)
})

test('number words alone', () => {
  expect(wordsToNumber('Hai Trăm 50')).toBe(250)
  expect([wordsToNumber('không'), wordsToNumber('xe máy')]).toEqual([null, null])
})
