import {isFuelOf} from './charging'

const CHARGING = `
  Sạc điện, Sạc, sac dien, Sạc ở nhà, Sạc VinFast, Sạc trạm V-Green, V-Green, Trạm sạc VinFast Big C, Phí sạc tháng 5, Tiền sạc xe,
  Tiền điện sạc xe, Tiền điện, Nạp điện, Sạc pin, Sạc nhanh, Sạc đêm, Sạc ở ga ra, Sạc Bình Dương, Sạc đường Độc Lập, Sạc Tân Lập, Lần đầu sạc, Sạc trạm công cộng, Gói sạc tháng 1, Sạc 30 kWh,
  Charging, charged, Charge, Home charging, Charging at work, Charging station, Charging at the gas station, EV charge, DC fast charge, AC charging, Fast charger,
  Tesla Supercharger, Supercharging, ChargePoint, Electrify America, Electricity, Electricity bill, Recharge, Overnight charging, Charging fee,
  充電, 充電費, 充電費用, 充電代, EV充電, 家充電, 自宅充電, 充電 (自宅), 充電器利用料, 充電スタンド, 急速充電器, 電気代, テスラ スーパーチャージャー`

const OTHER = `
  Sạc ga điều hoà, Sạc ga, Sạc lại ga lạnh, Sạc bổ sung gas, Sạc gas điều hoà, Nạp ga điều hoà, Sạc ắc quy, Sạc bình ắc-quy, Sạc ắc quy 12V, Sạc điện thoại, Tiền điện thoại, Sạc dự phòng,
  Bộ sạc, Mua cáp sạc, Thay cổng sạc, Sửa bộ sạc, Lắp trụ sạc tại nhà, Kiểm tra hệ thống sạc, Sạc không dây, Sửa hệ thống điện, Thay bóng đèn,
  Charging port, Charging port replacement, Charging flap repair, Charging cable, Car charging cable, Charging adapter, Charging system check,
  Home charging installation, Home charging station, Charging station installation, Wall charger, Home charger, Charger repair, Phone charger,
  A/C recharge, Recharge AC, AC gas recharge, Freon recharge, Congestion charge, Service charge, Parking charges, Charge for towing, ETC recharge, Electrical repair,
  充電器, 充電器の設置, 充電ケーブル, 充電口修理, 充電ポート修理, 充電スタンド設置, スマホ充電, エアコンガス充填, 電装修理, 洗車`

const listed = (names: string) => names.trim().split(/,\s+/)

it('tells what an electric car runs on from what only sounds like it', () => {
  const names = [...listed(CHARGING), ...listed(OTHER)]
  const isCharging = (hang_muc: string) =>
    isFuelOf({fuel_type: 'Điện'}, {hang_muc, loai: 'phi_van_hanh'})
  expect(names.filter(isCharging)).toEqual(listed(CHARGING))
})

it('believes the type that was chosen, and the kind of the vehicle', () => {
  const is = (loai: string, fuel_type = 'Điện') => isFuelOf({fuel_type}, {hang_muc: 'Sạc', loai})
  expect(
    ['bao_duong', 'phi_van_hanh', 'khac', 'sua_chua', 'rua_xe'].filter(type => is(type)),
  ).toEqual(['bao_duong', 'phi_van_hanh', 'khac'])
  expect(is('phi_van_hanh', 'Xăng')).toBe(false)
})
