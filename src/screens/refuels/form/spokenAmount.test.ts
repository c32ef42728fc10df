import {DEFAULT_REGION} from '@/region'
import {usRegion} from '../../../../test/regions'
import {spokenAmounts, spokenLitrePrice} from './spokenAmount'

test.each([
  ['hai mươi lít', {volume: '20'}],
  ['Năm trăm NGHÌN', {total: '500000'}],
  ['trả mười hai', {total: '12000'}],
  ['bốn mươi lăm', {volume: '45'}],
  ['hai trăm', {total: '200000'}],
  ['đổ bảy chục', {total: '70000'}],
  ['đổ bảy chục lít', {volume: '70'}],
  ['đổ trăm', {total: '100000'}],
  ['đổ trăm ngàn xăng', {total: '100000'}],
  ['đổ mấy trăm', {}],
  ['hai trăm năm mươi', {total: '250000'}],
  ['12,5', {volume: '12.5'}],
  ['12lít', {volume: '12'}],
  ['70,000', {total: '70000'}],
  ['500,000 được 22,212 lít', {volume: '22.212', total: '500000'}],
  ['ba trăm split', {total: '300000'}],
  ['20 lít hết 500 nghìn', {volume: '20', total: '500000'}],
  ['đổ năm trăm nghìn hai mươi lít', {volume: '20', total: '500000'}],
  ['500.000 đồng được 22,5 lít', {volume: '22.5', total: '500000'}],
  ['hai lít rưỡi 57.000', {volume: '2.5', total: '57000'}],
  ['bốn lít rưỡi chín hai', {volume: '4.5', total: '92000'}],
  ['hai mươi lít hết năm trăm', {volume: '20', total: '500000'}],
  ['lít hai mươi', {volume: '20'}],
  ['hai lít bảy', {volume: '2.7'}],
  ['3 lít 4 hết tám chục', {volume: '3.4', total: '80000'}],
  ['3 lít 4 tám chục', {volume: '3.4', total: '80000'}],
  ['3 lít 4 80 ngàn', {volume: '3.4', total: '80000'}],
  ['một triệu hai trăm được năm mươi lăm lít', {volume: '55', total: '1200000'}],
  ['hết hai trăm rưỡi mười một lít bảy', {volume: '11.7', total: '250000'}],
  // What a litre costs isn't what was paid.
  ['20 lít đơn giá 21.400', {volume: '20', total: '428000'}],
  ['đổ mười lít, giá 21.500 một lít, hết 215.000', {volume: '10', total: '215000'}],
  ['xăng hăm mốt ngàn rưỡi một lít đổ hai chục lít', {volume: '20', total: '430000'}],
  ['giá xăng 21.400', {}],
  ['đổ 20 lít, đưa 500 thối 72', {volume: '20', total: '428000'}],
  ['2 lít giá 43.000', {volume: '2', total: '43000'}],
  ['giá 21.400, đổ 428.000', {total: '428000'}],
  ['20.150 một lít, đổ 500 nghìn', {total: '500000'}],
  ['đổ 50 nghìn 20.150 một lít', {total: '50000'}],
  ['đổ năm chục hai mươi ngàn một lít', {total: '50000'}],
  ['giá 20 nghìn một lít đổ 50 nghìn', {total: '50000'}],
  ['đổ 50 nghìn, mỗi lít 20.150', {total: '50000'}],
  ['đổ một lít hai mươi ngàn', {volume: '1', total: '20000'}],
  // Millilitres or money: nobody knows.
  ['hai lít bảy trăm', {}],
  ['hai mươi lít một triệu hai', {volume: '20', total: '1200000'}],
  ['một triệu hai hai mươi lít', {volume: '20', total: '1200000'}],
  ['triệu rưỡi 60 lít', {volume: '60', total: '1500000'}],
  ['500k được 20 lít rưỡi', {volume: '20.5', total: '500000'}],
  ['ba mươi hai phẩy năm lít', {volume: '32.5'}],
  // Only about how many litres: the money tells.
  ['đổ 50 nghìn được hơn 2 lít', {total: '50000'}],
  ['chưa được hai lít, năm chục', {total: '50000'}],
  ['500 nghìn được 22 lít mấy', {total: '500000'}],
  ['hơn hai chục lít', {}],
  ['đổ 500 nghìn chưa đầy bình, 22 lít', {total: '500000', volume: '22'}],
  // The fuel's name is no amount.
  ['xăng 95 hết 500 nghìn', {total: '500000'}],
  ['Xăng 95 20 lít', {volume: '20'}],
  ['đổ 95 300.000 đồng', {total: '300000'}],
  ['cây xăng số 7 500.000 đồng', {total: '500000'}],
  ['ngày 22 20 lít 420 nghìn', {volume: '20', total: '420000'}],
  ['lần hai ba lít sáu mươi lăm nghìn', {volume: '3', total: '65000'}],
  ['ba lít sáu lăm', {}],
  ['300 ngàn 95', {total: '300000'}],
  ['xăng chín lăm hai mươi lít', {volume: '20'}],
  ['đổ E5 30 lít hết 600 nghìn', {volume: '30', total: '600000'}],
  ['xăng 95 nghìn', {total: '95000'}],
  ['xăng 95', {}],
  ['đổ bảy chục chín lăm', {total: '70000'}],
  ['đổ ba lít tiền', {}],
  ['lít hai', {}],
  // What was said last holds, unless it fits nothing.
  ['hai lít bảy à nhầm ba lít bảy', {volume: '3.7'}],
  ['hai lít bảy, sáu chục, à nhầm, bảy chục', {volume: '2.7', total: '70000'}],
  ['hai lít bảy, sáu chục, à nhầm, chín trăm', {}],
  ['không phải 300,000', {total: '300000'}],
  ['không phải 20 lít, 25 lít', {volume: '25'}],
  ['không phải 20 lít 25 lít', {}],
  ['đổ nhầm xăng 92 năm chục', {total: '50000'}],
])('"%s" fills %o', (transcript, fields) => {
  expect(spokenAmounts(transcript, undefined, DEFAULT_REGION)).toEqual(fields)
})

const scooter = {is_motorbike: true}

test.each([
  ['bốn chục', scooter, DEFAULT_REGION, {total: '40000'}],
  ['ba phẩy năm', scooter, DEFAULT_REGION, {volume: '3.5'}],
  ['mười lăm', {is_motorbike: true, tank_capacity_l: 17}, DEFAULT_REGION, {volume: '15'}],
  ['bốn mươi hai', {tank_capacity_l: 40}, DEFAULT_REGION, {volume: '42'}],
  ['tám mươi', {tank_capacity_l: 40}, DEFAULT_REGION, {total: '80000'}],
  ['mười', {tank_capacity_l: 40}, usRegion, {volume: '10'}],
  ['bốn mươi', {tank_capacity_l: 40}, usRegion, {total: '40'}],
  ['mười lít', {tank_capacity_l: 40}, usRegion, {volume: '2.642'}],
  // Money, then litres, where the tank holds no 72.
  ['bảy chục hai lít bảy', scooter, DEFAULT_REGION, {volume: '2.7', total: '70000'}],
  ['bốn chục hai lít', scooter, DEFAULT_REGION, {volume: '2', total: '40000'}],
  ['bốn chục hai lít', {tank_capacity_l: 50}, DEFAULT_REGION, {volume: '42'}],
  ['bảy mươi hai lít', scooter, DEFAULT_REGION, {}],
  // Heard so for "bảy chục hai lít bảy" and "trăm mười bốn lít tám".
  ['72 lít 7', {tank_capacity_l: 40}, DEFAULT_REGION, {}],
  ['114 lít 8', {tank_capacity_l: 40}, DEFAULT_REGION, {}],
  ['114 lít 8', undefined, DEFAULT_REGION, {}],
  ['60 lít triệu hai', {tank_capacity_l: 40}, DEFAULT_REGION, {volume: '60', total: '1200000'}],
])('"%s" fits into the tank of %j or is money', (transcript, vehicle, region, fields) => {
  expect(spokenAmounts(transcript, vehicle, region)).toEqual(fields)
})

test.each([
  ['ba lít rưỡi', {volume: '3.5'}],
  ['ba mươi lăm lít', {}],
  ['ba mươi lăm lít, bảy trăm', {volume: '35', total: '700000'}],
])('"%s" fills %o beside a total of 70,000đ', (transcript, fields) => {
  expect(spokenAmounts(transcript, undefined, DEFAULT_REGION, '70000')).toEqual(fields)
})

test.each([
  [undefined, {volume: '4.3', total: '85000'}],
  [20_150, {volume: '4.3', total: '85000'}],
  [96_000, {volume: '4', total: '385000'}],
  [30_000, {}],
])('where a litre costs %p, "bốn lít ba tám lăm nghìn" fills %o', (price, fields) => {
  const said = 'bốn lít ba tám lăm nghìn'
  expect(spokenAmounts(said, scooter, DEFAULT_REGION, '', price)).toEqual(fields)
})

test.each([
  // How the price changed is no sum.
  ['Xăng bớt 700 đồng, đổ 50 ngàn', {total: '50000'}],
  ['Xăng giảm 300 đồng đổ 500 ngàn', {total: '500000'}],
  ['Xăng tăng 500 đồng đổ 400.000', {total: '400000'}],
  ['Đổ 800 ngàn, xăng giảm 500', {}],
  ['Đổ 20 lít giảm 500 đồng một lít', {volume: '20'}],
  ['Đổ 20 lít xăng tăng 500', {volume: '20'}],
  ['Xăng giảm còn 21.500, đổ 20 lít', {volume: '20', total: '430000'}],
  ['Đổ 800.000 giảm 20.000', {total: '780000'}],
  // Nor is any other number beside the litres.
  ['Đổ 30 lít tích 50 điểm', {volume: '30'}],
  ['Đổ 20 lít, mua bánh mì 25 ngàn', {volume: '20'}],
  ['Đổ 2 lít, vá xe 40 ngàn', {volume: '2'}],
  ['Đổ 2 lít, vá xe hết 40 ngàn', {volume: '2'}],
  ['Đổ 20 lít ở 450 Lê Lợi', {volume: '20'}],
  ['Đổ 20 lít biển số 51F 450.12', {volume: '20'}],
  ['Đổ 20 lít, còn 300 ngàn', {volume: '20'}],
  ['Đổ 20 lít 450 ngàn', {volume: '20', total: '450000'}],
  ['Dầu DO 1.200.000 đồng 55 lít', {volume: '55', total: '1200000'}],
  // Litres that weren't filled now.
  ['Xe ăn 7 lít 100 km đổ 500 ngàn', {total: '500000'}],
  ['100 cây hết 7 lít, đổ 700.000', {total: '700000'}],
  ['Bình 50 lít đổ 700 ngàn', {total: '700000'}],
  ['Lần trước 30 lít lần này 700.000', {total: '700000'}],
  ['Đổ 500 ngàn còn thiếu 5 lít mới đầy', {total: '500000'}],
  ['Đổ 300 không phải 3 lít', {total: '300000'}],
  ['Đổ đầy bình 45 lít', {volume: '45'}],
])('where a litre costs 22,510đ, "%s" fills %o', (said, fields) => {
  expect(spokenAmounts(said, undefined, DEFAULT_REGION, '', 22_510)).toEqual(fields)
})

test.each([
  ['20.150 một lít đổ 500 nghìn', '20150'],
  ['xăng 95 giá 21.400, đổ 428.000', '21400'],
  ['đổ một lít hai mươi ngàn', ''],
  ['đổ 500 nghìn', ''],
])('"%s" tells the price %p', (said, price) => {
  expect(spokenLitrePrice(said)).toBe(price)
})
