import {isCorrection} from './corrections'
import {odometerApart, spokenMoney, spokenOdometer} from './spokenFields'

test.each([
  ['tám trăm', '800000'],
  ['năm chục', '50000'],
  ['500 đồng', '500000'],
  ['bốn trăm bảy lăm', '475000'],
  ['hai chục rưỡi', '25000'],
  ['68,5', '68500'],
  ['một triệu hai', '1200000'],
  ['một triệu, hai trăm nghìn', '1200000'],
  ['68 nghìn 500', '68500'],
  ['hai lít nhớt ba trăm hai', '320000'],
  // Kilometres and sizes aren't money.
  ['thay nhớt ở 45.000 km giá 350.000', '350000'],
  ['vỏ 90/90 17 giá bốn trăm hai', '420000'],
  ['bảo dưỡng hai vạn một triệu rưỡi', '1500000'],
  ['ba trăm nghìn một cái', '300000'],
  // Several amounts.
  ['nhớt trăm hai công năm chục', '170000'],
  ['công 50 nhớt 120 tổng 170', '170000'],
  ['một triệu giảm hai trăm còn tám trăm', '800000'],
  ['đưa năm trăm thối hai trăm', '300000'],
  ['hai bình nhớt mỗi bình một trăm rưỡi', '300000'],
  ['lốp trước năm trăm, lốp sau sáu trăm', ''],
  ['thay nhớt hai trăm, rửa xe năm mươi', ''],
  ['nhớt 120 nghìn vá xe 30', ''],
  // The price of each.
  ['bốn lốp mỗi lốp tám trăm', '3200000'],
  ['mỗi lốp một triệu, bốn lốp', '4000000'],
  ['hai lốp tám trăm một cái', '1600000'],
  ['4 bugi mỗi cái 300', '1200000'],
  ['4 bugi 300 mỗi cái', '1200000'],
  ['mỗi lốp tám trăm', ''],
  ['gửi xe ba ngày mỗi ngày hai chục', '60000'],
  ['nhớt hai trăm công hai trăm', '400000'],
  ['nhớt 5 lít mỗi lít 150', '750000'],
  ['bốn mươi lăm nghìn một lon, mua hai lon', '90000'],
  // 520,000đ, or 500,000đ for two.
  ['năm trăm hai cái', ''],
  ['đèn pha 700 một bên, thay hai bên', '1400000'],
  ['lốp 205/55R16 một triệu bảy', '1700000'],
  // The one before a unit is left out.
  ['thay nhớt trăm mười', '110000'],
  ['trăm lẻ năm ngàn', '105000'],
  ['triệu mười', '1010000'],
  ['chục rưỡi', '15000'],
  // A bottle, or a million.
  ['một chai', ''],
  ['một chai hai', ''],
  // Banknotes.
  ['hai tờ năm trăm', '1000000'],
  ['hai tờ hai trăm thối năm chục', '350000'],
  ['hai tờ giấy nhám năm chục', '50000'],
  // Corrected while speaking.
  ['bốn trăm, à không, năm trăm', '500000'],
  ['hai trăm ngàn chứ không phải ba trăm', '200000'],
  ['không phải hai trăm mà là ba trăm', '300000'],
  ['thay nhầm nhớt trăm hai', '120000'],
  ['một triệu hai, à nhầm, ba', ''],
  ['nhớt trăm hai công năm chục à nhầm sáu chục', ''],
  ['bốn trăm, à nhầm', ''],
  // Another number right before the amount.
  ['thay nhớt thứ 7 350.000 đồng', '350000'],
  ['gửi xe tháng 12 1.200.000', '1200000'],
  ['Mazda 3 850.000 đồng', '850000'],
  ['Vision 110 150.000 đồng', '150000'],
  ['lốp 110 150.000 đồng', ''],
  ['lần ba hai triệu', '2000000'],
  ['120 nghìn ngày 3 tháng 4', '120000'],
  ['vé cầu 15 nghìn 2 lượt', ''],
  ['Mazda 3 850 000', ''],
  ['1.200', ''],
  ['1.200 nghìn', '1200000'],
  ['tháng chín một triệu hai', '1200000'],
  ['hai vạn 850 nghìn', '850000'],
  ['bảo hiểm năm 2027 480 nghìn', '480000'],
  ['ắc quy 12V 900 nghìn', '900000'],
  ['tháng hai trăm rưỡi', ''],
  ['sáu tháng bốn trăm tám', '480000'],
  // Said twice while thinking.
  ['500.000 500.000', ''],
  ['năm trăm, năm trăm', ''],
  ['sửa bốn hai triệu', ''],
  ['ba trăm, ba trăm rưỡi', ''],
  ['hai trăm ngàn, hai trăm ngàn', ''],
  // Nobody works out what is left of a percentage.
  ['một triệu giảm 20%', ''],
  ['một triệu giảm 10 phần trăm còn chín trăm', '900000'],
  ['băm lăm nghìn', '35000'],
  // Only about how much, or other money.
  ['trăm hai trăm ba gì đó', ''],
  ['khoảng hai ba trăm', ''],
  ['một hai triệu', ''],
  ['mỗi tháng hai ba triệu', ''],
  ['1,2 triệu', '1200000'],
  ['một trăm mấy', ''],
  ['200-300k', ''],
  ['hai trăm đô', ''],
  ['khoảng ba trăm', '300000'],
  ['nhớt 10W-40 ba trăm', '300000'],
  ['bảo hiểm một năm sáu trăm', '600000'],
  ['vỏ 90/90-17 bốn trăm hai', '420000'],
  ['hai lít', ''],
  ['không nhớ', ''],
])('"%s" costs %s đồng', (transcript, amount) => {
  expect(spokenMoney(transcript, 'VND')).toBe(amount)
})

test.each([
  // Taken back.
  ...[
    'Không,',
    'Sai rồi,',
    'À quên,',
    'Ý quên,',
    'Không đúng,',
    'Đúng ra là',
    'Phải là',
    'Thực ra là',
    'Dạ không,',
    'Hổng phải,',
  ].map(denial => [`Thay nhớt hết 500.000. ${denial} 450.000.`, '450000']),
  ['hết 500 nghìn không 450 nghìn', '450000'],
  ['Hết 500.000. Nhầm, 50.000 thôi.', '50000'],
  // Bargained down.
  ['Giá 800.000, bớt còn 750.000', '750000'],
  ['Thay nhớt 380 bớt còn 350', '350000'],
  ['Báo giá 3 triệu, trả giá còn 2 triệu 7', '2700000'],
  ['Giá 1 triệu 2, khuyến mãi còn 990 nghìn', '990000'],
  ['Giá 3 triệu, trả 2 triệu 5, lấy 2 triệu 8', '2800000'],
  ['Giá 500, trả 450', '450000'],
  // Nothing decides between two sums.
  ['Hết 2 triệu không phải 3 triệu', ''],
  ['hết hai triệu không ba triệu', ''],
  ['Hết 500, rửa xe 50', ''],
  ['Hết 500 nghìn. À quên, 200 nghìn tiền công', ''],
  ['hai triệu, à quên, năm trăm', ''],
  ['lốp trái 800, phải là 900', ''],
  // The other sums take nothing back.
  ['hết hai triệu không trăm năm mươi nghìn', '2050000'],
  ['Hết 800, đưa 1 triệu, còn 200', '800000'],
  ['Hết 500, trong đó công 100', '500000'],
  ['Hết 350.000, số km 45.200', '350000'],
  ['nhớt 4 lít 600 nghìn công 50 nghìn', '650000'],
  // A reduction counts after the sum that it reduces.
  ['Nhớt giảm 500 đồng, hết 120 ngàn', '120000'],
  ['Hết 800 bớt 50', '750000'],
  ['Hết 50 bớt 800', '50000'],
  ['Thay bi tăng 300 ngàn', '300000'],
  ['SH 150 thay nhớt 250 ngàn', '250000'],
  ['Xe Air Blade 125 thay nhớt 160 ngàn', '160000'],
  ['Rửa xe SH 150 thay nhớt 250', ''],
])('the last word on "%s" is %s đồng', (transcript, amount) => {
  expect(spokenMoney(transcript, 'VND')).toBe(amount)
})

test('small sums of other money are meant as they are said', () => {
  expect(spokenMoney('tám trăm', 'JPY')).toBe('800')
  expect(spokenMoney('hai trăm đô', 'USD')).toBe('200')
})

test.each([
  ['7 vạn 5', '75000'],
  ['năm trăm', '500'],
  ['98,443', '98443'],
  ['49,800 km', '49800'],
  ['100,000', '100000'],
  ['odo là 98 443 km', '98443'],
  ['12.345,6', '12345'],
  ['bốn mươi lăm hai trăm mười', '45210'],
  ['năm vạn hai ba trăm', '52300'],
  ['bốn vạn chín hai trăm năm mươi', '49250'],
  ['chín mươi tám bốn bốn ba', '98443'],
  ['mười hai ba bốn lăm', '12345'],
  ['chín tám bốn trăm bốn ba', '98443'],
  ['1 2 3 4 5', '12345'],
  ['49 300', '49300'],
  ['23 045', '23045'],
  ['tháng 1 bốn lăm nghìn', '45000'],
  ['còn ba ngàn cây nữa', ''],
  ['không', ''],
  ['bốn chín hai trăm, à không, bốn chín ba trăm', '49300'],
  ['bốn chín hai trăm nhầm bốn chín ba trăm', '49300'],
  ['bốn chín hai trăm, à không, ba trăm', ''],
  ['bốn chín hai trăm bốn chín ba trăm', ''],
  ['49200 không phải 49300', ''],
])('"%s" is an odometer at %s', (transcript, reading) => {
  expect(spokenOdometer(transcript)).toBe(reading)
})

test.each([
  ['nhầm, 20 lít', true],
  ['không phải hai trăm nghìn', true],
  ['À không, 600 nghìn', true],
  ['khong phai 20 lit', true],
  ['không phẩy năm lít', false],
  ['đổ nhầm xăng 92 năm chục', false],
])('"%s" corrects what was said before: %p', (said, isOne) => {
  expect(isCorrection(said)).toBe(isOne)
})

test.each(['ba trăm cây nữa', 'chín trăm bốn chín ngàn ba'])(
  '"%s" is no reading after 49,150 km',
  transcript => {
    expect(spokenOdometer(transcript, 49_150)).toBe('')
  },
)

test.each([
  ['Đổ 50 lít hết triệu mốt đồng hồ tám vạn hai', '82000', 'đổ 50 lít hết triệu mốt  ; '],
  ['ODO 45.200, đổ năm chục', '45200', ' ; , đổ năm chục'],
  ['đổ năm chục', '', 'đổ năm chục'],
  // Another number goes on right after it.
  ['đồng hồ 80.000, 4 lít', '80000', ' ; 4 lít'],
  ['đồng hồ 45.200, 50.000', '45200', ' ; 50.000'],
  ['bốn lít công tơ mét báo tám mươi ngàn', '80000', 'bốn lít  ; '],
  ['đồng hồ tám mươi ngàn bốn lít, trăm hai', '80000', ' ; bốn lít, trăm hai'],
  ['odo bốn lăm ngàn, hai trăm', '45200', ' ; '],
  ['đồng hồ một hai ba bốn năm hai lít', '', ' ; '],
  ['đồng hồ 4 lít', '', 'đồng hồ 4 lít'],
  ['đồng hồ 45.200, à nhầm, 45.300, đổ năm chục', '45300', ' ; , đổ năm chục'],
])('"%s" tells the odometer %p besides', (said, odometer, others) => {
  const {reading, rest} = odometerApart(said)
  expect([spokenOdometer(reading), rest]).toEqual([odometer, others])
})
