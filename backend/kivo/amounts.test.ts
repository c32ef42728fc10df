/*
 * Runs whole sentences in Vietnamese, English and Japanese through amountsIn and compares what
 * comes back. The four tables look at different parts of the result: the amounts, the isUnclear
 * flag, the units, and the amounts again where the usual currency is dollars or yen. The second
 * argument is that usual currency, which counts only where the sentence names none itself. The
 * rows share no state, so a new phrase needs no more than a row in the table that fits its
 * expectation.
 */
import {amountsIn} from './amounts'

// These sentences can be read without asking back. A correction replaces what was said before it:
// in "filled 30 liters, no wait, 35, 750k" the bare 35 takes over the kind of the last figure
// heard, so so_lit is 35 and not 30. Change given back is taken off the sum: 500,000 less 120,000
// leaves 380,000.
test.each([
  ['Ghi đổ xăng 5 lít hết 150 nghìn', {so_lit: 5, tong_tien: 150000}],
  ['Vừa đổ đầy bình 200 nghìn, giá 20 nghìn 1 lít', {tong_tien: 200000, gia_lit: 20000}],
  ['25 lít A95, 21.500đ/lít, số km 49.150', {so_lit: 25, gia_lit: 21500, odometer: 49150}],
  ['đổ hai trăm năm mươi nghìn xăng RON 95', {tong_tien: 250000}],
  ['đổ 3 trăm ngàn 95', {tong_tien: 300000}],
  ['95 500k', {tong_tien: 500000}],
  ['đổ 1 triệu rưỡi', {tong_tien: 1500000}],
  ['đổ nửa triệu tiền xăng', {tong_tien: 500000}],
  ['đổ 50 cành', {tong_tien: 50000}],
  ['đổ 1 triệu 2 tiền dầu', {tong_tien: 1200000}],
  ['đổ 2tr5, odo 15.234', {tong_tien: 2500000, odometer: 15234}],
  ['đổ đầy bình hết 720k odo 49200 95', {tong_tien: 720000, odometer: 49200}],
  ['đổ 1 triệu 50 nghìn được 45,5 lít', {tong_tien: 1050000, so_lit: 45.5}],
  ['đổ hai lít bảy hết tám chục', {so_lit: 2.7, tong_tien: 80000}],
  ['đổ 1 lít hết 23k', {so_lit: 1, tong_tien: 23000}],
  ['đổ xăng 95 hết 500 nghìn', {tong_tien: 500000}],
  ['ghi đổ xăng cho ba hai trăm nghìn', {tong_tien: 200000}],
  ['do xang hai tram muoi nghin, odo nam van', {tong_tien: 210000, odometer: 50000}],
  ['ghi odo 5 vạn 2', {odometer: 52000}],
  ['công tơ mét 49k1', {odometer: 49100}],
  ['số km hiện tại là 49.300', {odometer: 49300}],
  ['cập nhật công-tơ-mét 15234 km', {odometer: 15234}],
  ['32 liters for 690k', {so_lit: 32, tong_tien: 690000}],
  ['Refuel 30 liters, 650,000', {so_lit: 30, tong_tien: 650000}],
  ['half a million of petrol', {tong_tien: 500000}],
  ['30リットル給油した、65万ドン', {so_lit: 30, tong_tien: 650000}],
  ['30リットル入れた、67万5千ドン', {so_lit: 30, tong_tien: 675000}],
  ['給油を記録: ３０リットル ７０万ドン', {so_lit: 30, tong_tien: 700000}],
  ['走行距離を55700kmで記録して', {odometer: 55700}],
  ['オドメーター 49400 記録', {odometer: 49400}],
  ['Ghi đổ xăng', {}],
  // Number words of every language.
  ['đổ E5 hai trăm nghìn, hai mươi nghìn mốt một lít', {tong_tien: 200000, gia_lit: 20100}],
  ['do 3 tram ruoi ngan', {tong_tien: 350000}],
  ['49.5 liters, a million fifty thousand dong', {so_lit: 49.5, tong_tien: 1050000}],
  ['ten liters at 21 thousand each', {so_lit: 10, gia_lit: 21000}],
  ['10 liters, 21 thousand a liter', {so_lit: 10, gia_lit: 21000}],
  ['5リットル、リッター21000ドンで給油', {so_lit: 5, gia_lit: 21000}],
  ['10リットル給油、1リットルあたり21000ドン', {so_lit: 10, gia_lit: 21000}],
  ['log 100k of gas at 1 am', {tong_tien: 100000}],
  ['二十リットル、四十二万ドン', {so_lit: 20, tong_tien: 420000}],
  ['40リットル、1リットル21000ドン', {so_lit: 40, gia_lit: 21000}],
  ['メーターは4万9千150キロ', {odometer: 49150}],
  ['log 31 liters, 670k', {so_lit: 31, tong_tien: 670000}],
  ['28 liters of 95 for 610k', {so_lit: 28, tong_tien: 610000}],
  // The last word holds.
  ['filled 30 liters, no wait, 35, 750k', {so_lit: 35, tong_tien: 750000}],
  ['đổ 380k, à không, 280k', {tong_tien: 280000}],
  ['đổ 380k chứ không phải 308k', {tong_tien: 380000}],
  ['200リットルじゃなくて20リットル、42万ドン', {so_lit: 20, tong_tien: 420000}],
  ['đưa 500k, thối lại 120k, đổ được 17 lít', {so_lit: 17, tong_tien: 380000}],
  ['35 liters, paid with a million note, got 240k back', {so_lit: 35, tong_tien: 760000}],
  ['đổ 250k ở cây xăng số 7', {tong_tien: 250000}],
  ['đổ 300k xe', {tong_tien: 300000}],
  // What counts something else is no part of the sum.
  ['đổ 300k 2 tiếng trước', {tong_tien: 300000}],
  ['đổ ba trăm nghìn hai mươi phút trước', {tong_tien: 300000}],
  ['gas 1 million two hours ago', {tong_tien: 1000000}],
  ['gas 300k 2 km from home', {tong_tien: 300000}],
  ['3時間前に30万ドン給油', {tong_tien: 300000}],
  ['12万5千給油した', {tong_tien: 125000}],
  ['đổ 1 triệu 2 xăng', {tong_tien: 1200000}],
  ['ghi odo 49 nghìn 5 km', {odometer: 49500}],
  ['hôm kia tui đổ 2 trăm rưỡi quên ghi', {tong_tien: 250000}],
  ['mới đổ 3 trăm rưỡi xong', {tong_tien: 350000}],
  ['mới đổ trăm rưỡi xong nè', {tong_tien: 150000}],
  ['đổ 1 triệu hai quên ghi', {tong_tien: 1200000}],
  ['đổ 1 củ rưỡi quên ghi', {tong_tien: 1500000}],
  ['đổ 1 triệu hai hôm qua', {tong_tien: 1200000}],
  ['đổ 1 củ rưỡi xe Rebel', {tong_tien: 1500000}],
  ['odo 49 ngàn rưỡi đó', {odometer: 49500}],
  ['odo 49k1 đó', {odometer: 49100}],
  ['odo bốn mươi chín ngàn hai trăm rưỡi đó', {odometer: 49250}],
  // Digits may be parted by spaces.
  ['filled up for 720k, at 49 350 km', {tong_tien: 720000, odometer: 49350}],
  ['gas 300k at 49 200 km', {tong_tien: 300000, odometer: 49200}],
  ['đổ đầy bình hết 720 ngàn, 49 350 km', {tong_tien: 720000, odometer: 49350}],
  ['đổ 300k 49 350 km', {tong_tien: 300000, odometer: 49350}],
  // What was driven since the last refuel is no odometer.
  ['đổ 9 lít 200k, trip 350 km', {so_lit: 9, tong_tien: 200000}],
  ['chạy 500 cây mới đổ 450k, 20 lít', {so_lit: 20, tong_tien: 450000}],
  ['480km走って30リットル給油、65万ドン', {so_lit: 30, tong_tien: 650000}],
])('%s', (text, amounts) => {
  // toMatchObject compares just the fields given here, at every depth, so units can stay out of
  // these rows. The flag belongs to the check: the right amounts with isUnclear set would still
  // make Kivo ask.
  expect(amountsIn(text, 'VND')).toMatchObject({amounts, isUnclear: false})
})

// Different rules lead to the flag. "17 lít 380k, tip 20k" has two sums, which aren't added up. In
// "odo 49200, à nhầm 300" the 300 replaces a reading at least ten times as large, so it may be a
// mere piece of it.
test.each([
  'đổ 17 lít 380k, tip 20k',
  'đổ 2 lần hôm nay, 100k và 150k',
  'đổ 500 nghìn tiền xăng với 50 nghìn rửa xe',
  'ガソリン65万ドン、洗車8万ドン、30リットル',
  'đổ 5 lít hết mấy trăm nghìn',
  '30 liters for a couple hundred thousand',
  '5 lít 200k với 3 lít 120k',
  '数十万ドン給油した',
  'vừa đổ 500 rưỡi',
  'odo 49200, à nhầm 300',
  'gas 300k two stops from home',
  'gas 300k 1st time',
  'gas 300k 2 sodas',
  'gas 300k at 49 200',
  'log 450k gas at 8',
])('nobody can tell what "%s" amounts to', text => {
  // The amounts aren't compared because amountsIn returns what it made out even when the flag is
  // set. A caller has to look at isUnclear before using them.
  expect(amountsIn(text, 'VND').isUnclear).toBe(true)
})

// Units are reported as far as the sentence tells them. The usual currency passed in stays out of
// them: "đổ 200" gives an empty object although VND is the second argument.
test.each([
  ['log 5 gallons for 400k', {volume_unit: 'gal', currency: 'VND'}],
  ['Rebel đổ 4 lít hết 15 đô', {volume_unit: 'L', currency: 'USD'}],
  ['odometer 12100 km', {distance_unit: 'km'}],
  ['7450 mile', {distance_unit: 'mi'}],
  ['5万円給油した', {currency: 'JPY'}],
  ['đổ 200', {}],
])('"%s" is in %j', (text, units) => {
  // toEqual, unlike toMatchObject, also fails on a unit too many, such as a currency found where
  // none was said.
  expect(amountsIn(text, 'VND').units).toEqual(units)
})

// The usual currency decides how large a short sum is. "Tám chục" is 80 in dollars here, while the
// first table has it as 80,000 in đồng. Gallons stay in so_lit unconverted, and cents become a
// fraction: 7 dollars and 5 cents are 7.05.
test.each([
  [
    'I put in 10 gallons for $35.50 at $3.55 per gallon',
    'USD',
    {so_lit: 10, tong_tien: 35.5, gia_lit: 3.55},
  ],
  ['30リットル給油した、5500円', 'JPY', {so_lit: 30, tong_tien: 5500}],
  ['đổ 5 lít hết tám chục', 'USD', {so_lit: 5, tong_tien: 80}],
  ['đổ 7 lít hết 7 đô rưỡi', 'USD', {so_lit: 7, tong_tien: 7.5}],
  ['7 lít 7 đô', 'USD', {so_lit: 7, tong_tien: 7}],
  ['7 lít rưỡi, bảy đô rưỡi', 'USD', {so_lit: 7.5, tong_tien: 7.5}],
  ['2 and a half gallons for 7 dollars and 5 cents', 'USD', {so_lit: 2.5, tong_tien: 7.05}],
  ['2 gallons, 8 bucks 50', 'USD', {so_lit: 2, tong_tien: 8.5}],
  ['2ガロン半、7ドル50セント', 'USD', {so_lit: 2.5, tong_tien: 7.5}],
])('%s in %s', (text, currency, amounts) => {
  // The check for an unusual price of a litre applies to VND alone, so 3.55 dollars a gallon
  // doesn't set the flag.
  expect(amountsIn(text, currency)).toMatchObject({amounts, isUnclear: false})
})
