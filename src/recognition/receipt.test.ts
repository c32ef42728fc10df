import {extractReceiptData} from './receipt'
import {extractReceiptDate} from './receiptDate'

beforeAll(() => {
  jest.useFakeTimers({now: new Date(2026, 11, 17, 9)})
})
afterAll(() => {
  jest.useRealTimers()
})

test.each([
  [
    [
      'HOA DON BAN LE',
      'Ngay: 05/12/2026 14:30',
      'So luong: 25,38 Lit',
      'Don gia: 23.450',
      'Thanh tien: 595.161 d',
    ],
    ['595161', '25.38', '2026-12-05'],
  ],
  [
    ['Don gia 23.450', 'Thanh tien 597.975VND', '25.5 LIT'],
    ['597975', '25.5', ''],
  ],
  [
    ['TONG 1.250.000 d', 'Luong 24,5L', 'Ngay 31/02/2026 01/03/26'],
    ['1250000', '24.5', '2026-03-01'],
  ],
  // The seller's numbers are none of ours.
  [
    ['TỔNG CÔNG TY DẦU\nMST: 0100107370\nĐT: 0912.345.678', 'Đơn giá: 19.850 đ/lít\n70.000 đ'],
    ['70000', '', ''],
  ],
  [['Chuyển khoản thành công\n500.000 VND\nĐến GARA AN\n0987 654 321'], ['500000', '', '']],
  [['Tài khoản thụ hưởng\n1903 4567 8910 12\nSố tiền\n500.000 VND'], ['500000', '', '']],
  [['Hotline 1900.545.415\nĐT: 0912.345.678'], ['', '', '']],
  // What the customer gave is more than the total.
  [['Tổng cộng: 80.000đ\nKhách đưa: 100.000đ\nTiền thừa: 20.000đ'], ['80000', '', '']],
  [['Tổng tiền hàng: 620.000\nGiảm giá: 20.000\nTổng thanh toán: 600.000'], ['600000', '', '']],
  // Values in a column of their own.
  [
    ['CỬA HÀNG SỐ 5\nTổng cộng\nKhách đưa\nTiền thối lại', '80.000\n100.000\n20.000'],
    ['80000', '', ''],
  ],
  [
    ['Số tiền\nSố lít\nĐơn giá', '70.000\n3,526\n19.850'],
    ['70000', '3.526', ''],
  ],
  // An invoice: the litres are what gives an amount with the price.
  [
    [
      'Ngày (date) 05 tháng (month) 10 năm (year) 2026\nSố tài khoản: 0071.0012.34567',
      'Đơn vị tính\nSố lượng\nĐơn giá\nThành tiền',
      '1\nDầu DO 0,05S-II\nLít\n118,40\n18.245\n2.160.208',
      'Thuế suất GTGT: 10% Tiền thuế GTGT: 216.021\nTổng cộng tiền thanh toán: 2.376.229',
    ],
    ['2376229', '118.40', '2026-10-05'],
  ],
  [['SL: 50 lít\nĐơn giá: 18.320\nThành tiền: 916.000'], ['916000', '50', '']],
  // A garage's: the largest figure is the odometer.
  [['Biển số: 51F-123.45\nCông tơ mét: 145.210\nThay nhớt 120.000'], ['120000', '', '']],
  // Small amounts are no litres, nor is oil.
  [['Vỏ 400.000\nCông 20.000\nTổng 420.000'], ['420000', '', '']],
  [['Nhớt 4L 680.000\nLọc nhớt 120.000\nTổng 800.000'], ['800000', '', '']],
  [['Nhớt 4L 120.000\nLọc nhớt 40.000\nTổng 160.000'], ['160000', '', '']],
  // Litres and their price tell what was paid, also among other figures and beside wrong labels.
  [['14,02 lít\n21.400 đ\n300.000 đ\nHạn mức còn lại 5.000.000 đ'], ['300000', '14.02', '']],
  [['Số lượng\nThành tiền\nĐơn giá\n500.000\n23,364\n21.400'], ['500000', '23.364', '']],
  [['Xăng 4,44L 95.000\nGiá 21.400\nNhớt 2T 15.000\nTổng 110.000'], ['95000', '4.44', '']],
  [['Xăng 100.000\nNước 10.000\nTổng cộng 110.000'], ['110000', '', '']],
  [['Xăng 95: 3,554 L   80.000\nNước suối: 2 chai  20.000\nTổng 100.000'], ['80000', '3.554', '']],
  [['Xăng 4,00 L\nNhớt 0,8L 110.000\nTổng 200.040'], ['200040', '', '']],
  // Two fuels: nobody knows which is the vehicle's.
  [['Xăng E5: 2,00 L 43.000\nXăng 95: 3,00 L 67.530\nTổng 110.530'], ['110530', '', '']],
  // Letters among the digits.
  [
    ['Thanh tien : 7O.OOO d', 'So Iuong: 3,ll L', 'Don gia 22.5l0'],
    ['70000', '3.11', ''],
  ],
  [['Thành tiền: 70.000 đ\nSố lít 3,1l\nĐơn giá: 22.510'], ['70000', '3.11', '']],
  [['Thành tiền: 69.781 đ\nSố lít 3,1l\nĐơn giá: 22.510'], ['69781', '3.1', '']],
  [['Thành tiền: 70.000 đ\nSố lít 3,1l'], ['70000', '', '']],
  // Where the price of a litre doesn't fit, nobody knows which figure was misread.
  [['Số lượng: 2,47 lít\nĐơn giá: 20.230\nThành tiền: 60.000 đ'], ['', '', '']],
  [['Số lượng: 3 46 lít\nĐơn giá: 20.230\nThành tiền: 70.000 đ'], ['70000', '', '']],
  [['Xăng 3,46L 20.230 78.000'], ['', '', '']],
  [['SL: 20 lít\nĐơn giá 21.500\nGiảm 30.000\nTổng 400.000'], ['400000', '20', '']],
  // A pump's display: total, litres, price.
  [['50 000\n2,47\n20.230'], ['50000', '2.47', '']],
  [['Tiền 50 000\nLít 2,47\nGiá 20 230'], ['50000', '2.47', '']],
  [['LÍT: 005.10\nTIỀN: 0102765\nGIÁ: 20150'], ['102765', '5.10', '']],
  [['200.000\n0,73\n18.640'], ['', '', '']],
  [['0.000\n2,47\n20.230'], ['', '2.47', '']],
  [['50.00\n2,47\n20.230'], ['', '', '']],
  // Less a discount, whatever it is called, but not less a deposit.
  [['Tổng tiền 500.000\nVoucher 50.000\nKhách phải trả 450.000'], ['450000', '', '']],
  [['Tổng cộng 600.000\nTạm ứng 200.000\nCòn lại 400.000'], ['600000', '', '']],
  [['Tổng cộng 600.000\nThực thu 580.000'], ['580000', '', '']],
  [['Tổng cộng 600.000\nTạm ứng 200.000\nPhải trả 400.000'], ['600000', '', '']],
  // A minus deducts, unless it is a wallet's or a mere dash.
  [['Giá 1.350.000\nThu bình cũ -200.000\nKhách trả 1.150.000'], ['1150000', '', '']],
  [['Bình 1.350.000\nThu bình cũ - 200.000\nCòn 1.150.000'], ['1150000', '', '']],
  [
    ['SL: 20 lít\nĐơn giá 21.500\nTiền hàng 430.000\nƯu đãi -30.000\nKhách trả 400.000'],
    ['400000', '20', ''],
  ],
  [
    ['SL: 20 lít\nĐơn giá 21.500\nTiền hàng 430.000\nƯu đãi -30.000\nKhách đưa 500.000'],
    ['', '20', ''],
  ],
  [['Tổng cộng 600.000\nTạm ứng -200.000\nCòn 400.000'], ['600000', '', '']],
  [['Ví\n-300.000đ\nSố dư 1.250.000đ'], ['300000', '', '']],
  [['Rửa xe - 70.000đ'], ['70000', '', '']],
  // Cash is rounded.
  [
    ['Số lít: 37,209\nĐơn giá: 21.500\nThành tiền: 799.994\nLàm tròn: 800.000'],
    ['800000', '37.209', ''],
  ],
  [
    ['SL: 9,30 lít\nĐơn giá: 21.500\nThành tiền: 199.950\nTổng thanh toán: 200.000'],
    ['200000', '9.30', ''],
  ],
  // A price is what was paid only where nothing is counted.
  [['Giá vé: 35.000 đồng/lượt'], ['35000', '', '']],
  [['CHXD SỐ 5\nGiá: 21.400'], ['', '', '']],
  // Nobody knows which of them was paid.
  [['Thay nhớt 120.000\nLọc gió 50.000'], ['', '', '']],
  [['Số tiền: 50 000 đ'], ['50000', '', '']],
  [['Số tiền: 350000'], ['350000', '', '']],
  [['Tổng: 250k'], ['250000', '', '']],
  // As written by hand.
  [['Xăng 60 ngàn\n2,81 lít'], ['60000', '2.81', '']],
  [['Làm máy 1tr5\nCông 250 nghìn\nTổng 1 triệu 750 ngàn'], ['1750000', '', '']],
  [['Thay lốp 1 triệu 2'], ['1200000', '', '']],
  [['2 vỏ x 180.000\n= 360.000'], ['360000', '', '']],
  // Numbers torn after their point.
  [['Thành tiền: 500. 000 đ\nSL: 23, 42 lít\nĐơn giá: 21. 350 đ'], ['500000', '23.42', '']],
  // What other goods cost may happen to be a litre's price times their litres.
  [['Nhớt 0,8L 100.000\nCông 80.000\nTổng 180.000'], ['180000', '', '']],
  [['Castrol 0,8L 100.000\nCông 80.000\nTổng 180.000'], ['180000', '', '']],
  // The wage isn't the deposit, though both are as much.
  [
    ['Phụ tùng: 1.150.000\nCông: 500.000\nTổng: 1.650.000\nĐã cọc 500.000\nCòn lại: 1.150.000'],
    ['1650000', '', ''],
  ],
  [['GD: -500,000VND\nSD: 12,345,678VND'], ['500000', '', '']],
  [
    ['VietinBank:03/05/2026 09:12|TK:101001234567|GD:-420,000VND|SDC:2,315,448VND|ND:XANG'],
    ['420000', '', '2026-05-03'],
  ],
  [
    ['TK 0071001234567 -350,000 VND luc 14-03-2026 18:22. So du 12,456,789 VND. Ref VCB.5521'],
    ['350000', '', '2026-03-14'],
  ],
  // The fuel's name is a value, not the last label.
  [
    ['Mặt hàng\nSố lít\nĐơn giá\nThành tiền\nDO 0,05S-II\n32,50\n18.640\n605.800'],
    ['605800', '32.50', ''],
  ],
  [['9.999'], ['', '', '']],
  [['25,38'], ['', '25.38', '']],
  [[], ['', '', '']],
])('%p', (lines, [tongTien, soLit, ngayHd]) => {
  const blocks = lines.map(text => ({text}))
  expect(extractReceiptData(blocks)).toMatchObject({tongTien, soLit, ngayHd})
})

const WITH_TAX = '24,57 lít x 18.500 = 454.545\nTiền thuế GTGT: 45.455\n'

test.each([
  [WITH_TAX, '500000'],
  [`${WITH_TAX}Tổng cộng: S00.00O`, '500000'],
  [`${WITH_TAX}Tổng cộng: 590.000`, ''],
  ['HÓA ĐƠN GIÁ TRỊ GIA TĂNG\n24,57 lít x 18.500 = 454.545', ''],
  ['24,57 lít x 20.350 = 500.000\nGiá đã gồm thuế GTGT', '500000'],
  ['454.545\n45.455\n500.000\nCộng tiền hàng:\nThuế GTGT:\nTổng thanh toán:', '500000'],
])('%p costs %s with its tax', (text, tongTien) => {
  expect(extractReceiptData([{text}])).toMatchObject({tongTien})
})

test.each([
  ['4,684 lít\nĐơn giá: 21.350\n100.000 đ', undefined, true],
  ['100.000\n4,89', undefined, false],
  ['100.000\n4,89', 21_350, false],
  ['100.000\n4,684', 21_350, true],
  // A digit too many by so little that only the exact product tells.
  ['4,684 lít\nĐơn giá: 21.350\n100.080 đ', undefined, false],
  ['4,689 lít\nĐơn giá: 21.350\n100.000 đ', undefined, false],
  // The tax and the discount lead to another total than the one that was read.
  ['10 lít\nĐơn giá: 20.000\nTiền hàng: 200.000\nThuế: 20.000\nTổng: 220.000', undefined, true],
  ['10 lít\nĐơn giá: 20.000\nTiền hàng: 200.000\nThuế: 20.000\nTổng: 270.000', undefined, false],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nGiảm: 5.000\nCòn lại: 195.000', undefined, true],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nGiảm: 5.000\nCòn lại: 196.000', undefined, false],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nTrừ điểm: 5.000', undefined, false],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nThực thu: 195.000', undefined, false],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nCK: 5.000\nThực thu: 195.000', undefined, true],
  ['10 lít\nĐơn giá: 20.000\nTổng: 200.000\nCK: 5.000\nThực thu: 95.000', undefined, false],
  // The printed price was misread.
  ['4,684 lít\nĐơn giá: 27.350\n100.000 đ', 21_350, true],
  // No total with its tax was read, or it follows from both.
  [`${WITH_TAX}Tổng cộng: 500.000`, undefined, true],
  [`${WITH_TAX}Tổng cộng: 500.0 0`, undefined, false],
  ['24,57 lít x 18.843 = 462.973\nThuế 8%\nTổng cộng 462.973 37.038 500.011', undefined, true],
  // A discount whose result is cut off.
  ['10 lít\nĐơn giá: 20.350\nTiền: 203.500\nGiảm 500đ/lít: 5.000', undefined, false],
])('%p beside a pump price of %p is confirmed: %p', (text, price, isConfirmed) => {
  expect(extractReceiptData([{text}], price)).toMatchObject({isConfirmed})
})

test.each([
  ['Vá vỏ 30.000\nCông 30.000', '', false],
  ['Vá vỏ 30.000\nCộng 30.000', '30000', true],
  ['Vỏ 80.000\nCông 30.000\nCong 110.000', '110000', true],
  ['Vỏ 450.000\nCông 20.000', '', false],
  ['Bugi 50.000\nNhớt 100.000\nCông 50.000', '', false],
  ['Bugi 50.000\nNhớt 100.000\nCông 150.000\nHết 300.000', '300000', true],
  ['Vỏ xe 300.000\nPhí 300.000', '', false],
  ['Nhớt thành tiền 100.000\nBugi thành tiền 100.000', '', false],
  ['Nhớt 100.000\nBugi 50.000\nTổng tiền hàng 150.000\nPhí ship 20.000', '150000', false],
  ['Vỏ 450.000\nCông 50.000\nTổng 500.000\nĐã cọc 200.000\nCòn lại 300.000', '500000', true],
])('%p costs %p, borne out by its items: %p', (text, tongTien, isBorneOut) => {
  expect(extractReceiptData([{text}])).toMatchObject({tongTien, isBorneOut})
})

test.each([
  // Labels below their values.
  ['500.000\nSố tiền\n22.212\nSố lít\n22.510\nĐơn giá', 22_510, '22.212', true],
  ['500.000\nSố tiền\n22.212\nSố lít\n22.510\nĐơn giá', undefined, '22.212', false],
  ['500.000\n22.510\n22.212', 22_510, '22.212', true],
  ['500.000\n22.510\n22,212', 21_900, '22,212', false],
  ['Đơn giá 22.212\nSố lít 22.510\nSố tiền 500.000', 22_510, '22.510', true],
])('%p at a pump price of %p are %s litres, sure: %p', (text, price, litres, isConfirmed) => {
  const soLit = litres.replace(',', '.')
  expect(extractReceiptData([{text}], price)).toMatchObject({soLit, isConfirmed})
})

test.each([
  ['18/12/2026 17/12/2024', '2024-12-17'],
  ['16/12/2024', ''],
  ['17/12/2026', '2026-12-17'],
  ['5-11.26', '2026-11-05'],
  ['2026-04-18 07:30', '2026-04-18'],
  ['2026/12/05', '2026-12-05'],
  ['14:30 1.500.000', ''],
  ['ĐT 09.12.26.45.67', ''],
  // Misread digits are mended, or nobody knows the day.
  ['Ngày l4/O3/2O26', '2026-03-14'],
  ['Ngày Z4/03/2026', '2026-03-24'],
  ['Ngàyl4/03/2026', '2026-03-14'],
  ['Ngày 05 tháng 1D năm 2026', '2026-10-05'],
  ['Ngày 1 4/03/2026', ''],
  ['Giá áp dụng từ 01/10/2026\nNgày 05/10/2026', '2026-10-05'],
  ['Hiệu lực từ 05/10/2026 đến 05/10/2027', ''],
])('%p is dated %p', (text, date) => {
  expect(extractReceiptDate(text)).toBe(date)
})
