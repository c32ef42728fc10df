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
  ['odo là 98 443 km', '98443'],
  ['chín tám linh ba', '9803'],
  // Half of what was said just before.
  ['1 triệu rưỡi', '1500000'],
  ['một triệu hai nghìn rưỡi', '1002500'],
  ['hai trăm rưỡi', '250'],
  ['hai trăm rưỡi nghìn', '250000'],
  ['một lít rưỡi', '1.5'],
  ['hai mươi lít rưỡi', '20.5'],
  ['triệu rưỡi', ''],
  // Another word ends a number; the largest one is meant.
  ['đổ 20 lít hết 500 nghìn', '500000'],
  ['mười hai lít hết ba trăm nghìn', '300000'],
])('%p says %p, read as a whole', (transcript, number) => {
  expect(parseNumberFromSpeech(transcript)).toBe(number)
})

test('number words alone', () => {
  expect(wordsToNumber('Hai Trăm 50')).toBe(250)
  expect([wordsToNumber('không'), wordsToNumber('xe máy')]).toEqual([null, null])
})
