import {trafficFines} from '../../../../backend/fines/fines'
import {finesFor} from './search'

it.each([
  ['nhậu xỉn', 'nồng độ cồn', 'oto xe_may'],
  ['ăn nhậu', 'nồng độ cồn', 'oto xe_may'],
  ['thoi nong do con', 'nồng độ cồn', 'oto xe_may'],
  ['Chạy lố tốc độ', 'quá tốc độ', 'oto xe_may'],
  ['nghe điện thoại', 'điện thoại', 'oto xe_may'],
  ['chở 3', 'Kẹp 3', 'xe_may'],
  ['chạy lộn chiều', 'ngược chiều', 'oto xe_may'],
  ['đi lên vỉa hè', 'Leo lề', 'oto xe_may'],
  ['đậu xe trên vỉa hè', 'Đậu xe', 'oto xe_may'],
  ['xi-nhan', 'xi nhan', 'oto xe_may'],
  ['quên cà vẹt', 'cà vẹt', 'oto xe_may'],
  ['khong kinh chieu hau', 'chiếu hậu', 'oto xe_may'],
  ['chưa đủ tuổi', 'dưới 18 tuổi', 'oto xe_may'],
  ['tông xe bỏ chạy', 'bỏ chạy', 'oto xe_may'],
  ['không nhường đường xe cứu thương', 'xe ưu tiên', 'oto xe_may'],
  ['bấm kèn', 'ấm còi', 'oto xe_may'],
  ['cán vạch', 'Đè vạch', 'oto xe_may'],
  ['ngừng xe', 'ừng', 'oto xe_may'],
  ['giấy tờ xe', 'cà vẹt', 'oto xe_may'],
  ['chạy nhanh', 'quá tốc độ', 'oto xe_may'],
  ['quẹo phải đèn đỏ', 'Vượt đèn đỏ', 'oto xe_may'],
  ['bằng lái', 'ằng lái xe', 'oto xe_may'],
  ['tước bằng lái', 'Tước bằng lái', 'oto xe_may'],
  ['cầm dù', 'che ô (dù)', 'xe_may'],
  ['dù', 'che ô (dù)', 'xe_may'],
  ['chạy xe không có bằng lái', 'không có bằng lái', 'oto xe_may'],
  ['đậu xe trên lề', 'Đậu xe', 'oto xe_may'],
  ['lái xe khi chưa đủ tuổi', 'dưới 18 tuổi', 'oto xe_may'],
  ['xe máy nghe điện thoại', 'ùng điện thoại', 'xe_may oto'],
  ['xe may nghe dien thoai', 'ùng điện thoại', 'xe_may oto'],
  ['không mua bảo hiểm', 'bảo hiểm bắt buộc', 'oto xe_may'],
  ['ngồi sau không đội nón', 'Chở người không đội mũ', 'xe_may'],
  ['đi đêm không bật đèn', 'Không bật đèn', 'oto xe_may'],
  ['đậu trên cầu', 'đỗ xe trên cầu', 'oto xe_may'],
  ['chưa đủ 18 tuổi', 'dưới 18 tuổi', 'oto xe_may'],
  ['qua toc do 10km', 'quá tốc độ từ 10 đến 20 km/h', 'oto xe_may'],
  ['chạy quá 9km/h', 'quá tốc độ từ 5 đến dưới 10 km/h', 'oto xe_may'],
  ['quá tốc độ 35', 'quá tốc độ trên 20', 'oto xe_may'],
  ['quá tốc độ 15 cây', 'quá tốc độ từ 10 đến 20 km/h', 'oto xe_may'],
  ['bóp kèn ban đêm', 'Bấm còi từ 22 giờ', 'oto xe_may'],
  ['chạy lấn tuyến', 'lấn làn', 'oto xe_may'],
  ['bảng số bị che', 'Che biển số', 'oto xe_may'],
  ['xe may len cao toc', 'Đi xe máy vào đường cao tốc', 'xe_may'],
  ['không bật xi nhan', 'không xi nhan', 'oto xe_may'],
  ['re trai khong xi nhan', 'Rẽ (quẹo) không xi nhan', 'oto xe_may'],
  ['quá hạn đăng kiểm', 'ăng kiểm', 'oto'],
  ['không nhường đường cho người đi bộ', 'không nhường người đi bộ', 'oto xe_may'],
  ['xe hết hạn đăng kiểm', 'ăng kiểm hết hạn', 'oto'],
  ['ko đội mũ', 'hông đội mũ', 'xe_may'],
  ['nồng độ cồn xe máy', 'nồng độ cồn', 'xe_may oto'],
  ['xe độ', '', ''],
])('"%s" finds only fines with "%s", of %s', (search, words, vehicles) => {
  const found = finesFor(search, trafficFines('vi'))
  expect(found.filter(({hanh_vi}) => !hanh_vi.includes(words))).toEqual([])
  expect([...new Set(found.map(({loai_xe}) => loai_xe))].join(' ')).toBe(vehicles)
})

it.each([
  ['en', 'drunk driving', 'Drink-driving'],
  ['en', 'beer', 'Drink-driving'],
  ['en', 'licence', 'riving license'],
  ['en', 'license suspended', 'License suspended'],
  ['en', 'number plate', 'license plate'],
  ['en', 'seatbelt', 'seat belt'],
  ['en', 'red light', 'Running a red'],
  ['en', 'driving without a license', 'No driving license'],
  ['en', 'foreign license', 'No driving license'],
  ['en', 'international driving permit', 'No driving license'],
  ['en', '10 km/h over the limit', '10 to 20 km/h'],
  ['en', '15 over', '10 to 20 km/h'],
  ['en', 'ran a red light', 'Running a red'],
  ['en', 'illegal u-turn', 'U-turn'],
  ['en', 'not wearing a helmet', 'elmet'],
  ['ja', 'スピード違反', '速度超過'],
  ['ja', '駐車違反', '駐車'],
  ['ja', '黄色信号', '信号無視'],
  ['ja', 'スマホ', '携帯電話'],
  ['ja', '無免許運転', '無免許'],
  ['ja', 'Uターン', '転回'],
] as const)('in %s, "%s" finds only fines with "%s"', (language, search, words) => {
  const found = finesFor(search, trafficFines(language)).map(({hanh_vi}) => hanh_vi)
  expect(found).not.toEqual([])
  expect(found.filter(offence => !offence.includes(words))).toEqual([])
})

it('finds a phone on both cards, while driving and while riding', () => {
  const found = finesFor('phone while driving', trafficFines('en'))
  expect(found.map(({loai_xe}) => loai_xe)).toEqual(['oto', 'xe_may'])
})
