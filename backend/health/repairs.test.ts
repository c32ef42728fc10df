import {repairedBy} from './repairs'

const names: [part: string, names: string][] = [
  [
    'battery',
    `Thay máy phát; Sửa máy phát; Sửa chữa máy phát điện; Phục hồi máy phát; Đại tu củ phát; may phat denso;
     Thay chổi than máy phát; Thay bi máy phát; Lắp máy phát mới; Thay tiết chế; Thay IC sạc; Thay dinamo; Sửa hệ thống sạc;
     Thay dây curoa; Thay dây cu-roa tổng; Kiểm tra và sửa máy phát; Thay nhớt + máy phát điện Denso;
     Alternator; Replaced alternator; Alternator replaced; Replace the alternator; Rebuilt alternator; Alternator belt;
     New serpentine belt; Voltage regulator; オルタネーター交換; オルタネータ交換; 発電機の修理`,
  ],
  [
    'cooling',
    `Thay két nước; Hàn két nước; Thông két nước; Thay bơm nước; Thay phớt bơm nước; Bơm nước làm mát mới;
     Thay van hằng nhiệt; Sửa quạt két nước; Thay quạt làm mát; Thay mô tơ quạt giải nhiệt; Thay ống nước làm mát;
     Thay ống nước; Sửa rò rỉ nước làm mát; Sửa hệ thống làm mát; Thay gioăng quy lát; Thay ron mặt máy;
     Thay mô tơ quạt; Thay motor quạt bên trái; Thay rơ le quạt; Thay rơ-le quạt; Thay van nhiệt; Sửa rò rỉ nước;
     Sửa rò nước động cơ; Thay gioăng nắp máy; Thay ron nắp quy lát; Replaced fan motor; Fan relay;
     Kiểm tra, thay két nước; Radiator fan; New radiator; Replaced radiator hose; Cooling fan motor; Coolant leak repair;
     Thermostat housing; Replaced water pump; Head gasket; ラジエーター交換; ラジエター修理; 冷却ファン交換;
     ウォーターポンプ交換; サーモスタット; 冷却水漏れ修理`,
  ],
  ['battery cooling', 'Thay máy phát + két nước; Alternator and water pump'],
  [
    '',
    `Máy phát hiện radar; Lắp máy phát hiện tốc độ; Máy phát nhạc; Củ phát wifi; Máy phát điện mini; Máy phát wifi;
     Kiểm tra máy phát; Báo giá thay máy phát; Thay ắc quy; Thay dây curoa cam; Sạc ắc quy; Alternator check;
     Tested the alternator; Timing belt; オルタネーター点検; Bơm nước vào lốp; Bơm nước rửa kính; Thay bơm nước gạt mưa;
     Thay ống nước rửa kính; Két nước rửa kính; Thay nước làm mát; Châm nước két nước; Thay nước két nước;
     Súc két nước; Vệ sinh két nước; Kiểm tra hệ thống làm mát; Bơm lốp; Quạt làm mát ghế; Thay quạt điều hoà;
     Thay mô tơ quạt điều hoà; Thay mô tơ quạt gió; Thay rơ le quạt dàn lạnh; Sửa rò rỉ nước vào xe;
     Sửa rò rỉ nước ở cửa sổ trời; A/C fan motor; Blower fan motor; Sửa rò nước cửa sổ trời; Thay ống nước điều hoà; Rửa xe không nước; Radiator coolant; Radiator flush; Coolant; Cooling system inspection; 冷却水交換; ラジエーター洗浄; ラジエーター液`,
  ],
]

it.each(
  names.flatMap(([parts, listed]) => listed.split(/;\s*/).map(name => [name, parts] as const)),
)('takes %s for a repair of: %s', (name, parts) => {
  expect(repairedBy(name).sort().join(' ')).toBe(parts)
})
