/*
 * What people call what Kivo knows of, in Vietnamese, English and Japanese. A sentence is understood by which of
 * these it speaks of, in whatever order. The longest phrase counts: "nước mát" is no "nước". Vietnamese may be
 * typed without its marks, except a word with "!". Different forms of an English word are found by one of them.
 * A phrase may stand in several rows, and then says all of them.
 */

type Phrases = readonly [vi: string, en: string, ja: string]

export const VOCABULARY = {
  // Refuels and charging.
  fuel: [
    `xăng, xăng cộ, xăng dầu, xăng nhớt, nhiên liệu, dầu, diesel, dầu diesel, dầu do, ron, 95, 92, 97, a95, a92, ron95,
     ron92, e5, e10, do 0`,
    `fuel, gas, gasoline, petrol, diesel, unleaded, octane, 95, 92, 97, ron, ron95, ron92, a95, e5, e10`,
    `ガソリン, 燃料, 軽油, レギュラー, ハイオク, ディーゼル`,
  ],
  fuelType: [
    `dầu, diesel, dầu diesel, dầu do, ron, 95, 92, 97, a95, a92, ron95, ron92, e5, e10, do 0`,
    `diesel, unleaded, octane, 95, 92, 97, ron, ron95, ron92, a95, e5, e10`,
    `軽油, レギュラー, ハイオク, ディーゼル`,
  ],
  refuel: [
    `đổ, đổ xăng, đổ dầu, nạp, đổ nhiên liệu, đổ đầy, đổ đầy bình, đổ lửng, bơm xăng, bơm đầy, bơm dầu, nạp xăng, châm xăng,
     tiếp xăng, tiếp nhiên liệu, đi đổ, muốn đổ, nhớ đổ, nhớ bơm, đổ sau, đổ tới, đổ kế, đổ tiếp, đổ xăng tới, đổ xăng sau, đổ xăng tiếp`,
    `refuel, fill up, fillup, filled, fill it, fill her up, fill the tank, full tank, gas up, tank up, top up, top off, get gas,
     got gas, get petrol, got petrol, get fuel, got fuel, buy gas, bought gas, buy petrol, bought petrol, buy fuel, bought fuel,
     put gas, put petrol, put fuel, put, put in, fuel up, want to refuel, want to fill, fill`,
    `給油, 入れ, 満タン`,
  ],
  fullTank: [
    `đầy bình, đầy 1 bình, đầy một bình, đổ đầy, đổ đầy bình, full bình`,
    `full tank, fill her up, fill the tank, fill up the tank, fill it up, tank of gas, tank of petrol, tank of fuel`,
    `満タン`,
  ],
  station: [
    `cây xăng, trạm xăng, trạm dầu, cây dầu, cửa hàng xăng dầu, tiệm xăng, chỗ đổ xăng, chỗ bán xăng, petrolimex, pvoil,
     saigon petro, mipec`,
    `gas station, petrol station, fuel station, filling station, service station, gas pump, petrol pump, petrolimex, pvoil`,
    `スタンド, ガソリンスタンド, 給油所`,
  ],
  charger: [
    `trạm sạc, trụ sạc, chỗ sạc, điểm sạc, cột sạc, chỗ nào sạc`,
    `charger, charging station, charging point, charge point, charging spot, place to charge, supercharger`,
    `充電スタンド, 充電器, 充電所, 充電スポット, 充電ステーション, 充電できる`,
  ],
  charge: [
    `sạc, nạp điện, sạc điện, sạc xe, sạc pin, tiền điện`,
    `charge, recharge, electricity`,
    `充電, 電気代`,
  ],
  price: [`giá, giá cả, đơn giá`, `price, priced, going for`, `値段, 価格, 単価`],
  eachLitre: [
    `lít, một lít, 1 lít, mỗi lít, 1l, l`,
    `a litre, a liter, per litre, per liter, one litre, one liter, 1 litre, 1 liter, each litre, litre of, liter of, a gallon, per gallon, gallon of`,
    `リットル, 1リットル, リッター`,
  ],
  litres: [
    `mấy lít, bao nhiêu lít, nhiêu lít, số lít, tổng số lít`,
    `how many litres, how many liters, how many gallons, number of litres, litres, liters, gallons`,
    `何リットル, 何リッター`,
  ],
  consumption: [
    `ăn xăng, hao xăng, tốn xăng, ngốn xăng, uống xăng, lợi xăng, tiết kiệm xăng, ăn dầu, hao dầu, tốn dầu, tiết kiệm nhiên liệu,
     tốn nhiên liệu, hao nhiên liệu, ăn nhiều xăng, tốn nhiều xăng, hao nhiều xăng, tiêu hao, tiêu thụ, mức tiêu thụ, mức tiêu hao,
     lít 100 km, lít trên 100 km, lít 100km, lít trên 100km, lít 100 cây, lít một trăm cây, lít trăm cây, lít một trăm km, l 100km,
     l 100 km, km một lít, km 1 lít, km mỗi lít, km trên lít, cây một lít, cây 1 lít, cây số một lít, một lít đi được, 1 lít đi được,
     một lít chạy được, 1 lít chạy được, lít đi được, lít chạy được, mấy chấm, ăn mấy lít, ăn bao nhiêu lít, uống mấy lít`,
    `consumption, economical, fuel consumption, fuel economy, fuel efficiency, efficient, mpg, gas mileage, thirsty, guzzle, guzzler,
     litres per 100, liters per 100, litres per hundred, per 100km, per 100 km, per 100, l per 100, l 100km, l 100 km, km per litre, km per liter, km to the litre,
     kilometers per liter, kilometres per litre, km l, miles per gallon, use too much fuel, use too much gas, use too much petrol,
     use more fuel, use more gas, use more petrol, using more fuel, using more gas, using more petrol, burn more gas, burning more gas,
     burn more fuel, burning more fuel, use a lot of fuel, use a lot of gas, use a lot of petrol, burn a lot, using too much gas,
     using too much fuel, drink a lot`,
    `燃費, 燃料消費, 1リットルで何キロ, リッター何キロ, リッター何km, 1リットル何キロ`,
  ],
  tank: [
    `mức xăng, mức nhiên liệu, mức dầu, kim xăng, vạch xăng, bình xăng, đồng hồ xăng`,
    `tank, fuel level, gas level, fuel gauge, gas gauge, petrol gauge`,
    `残量, 燃料計, 燃料残量, タンク`,
  ],
  runOut: [
    `hết xăng, hết dầu, hết nhiên liệu, cạn xăng, cạn bình, hết bình`,
    `run out of gas, run out of petrol, run out of fuel, run out, running out, run dry, running on empty, empty, nearly empty, almost empty, almost out of gas, almost out of petrol, almost out of fuel, low on fuel, low on gas, low on petrol, out of gas`,
    `ガス欠, なくなる, なくなり, 空になる`,
  ],

  // Costs.
  money: [
    `tiền, tiền nong, chi phí, chi tiêu, chi, tốn, tốn kém, hết bao nhiêu, hết nhiêu, hết mấy, hết bao, hết khoảng, hết tổng cộng,
     mất bao nhiêu, mất nhiêu, mất mấy, tiêu, tiêu tốn, xài, xài hết, phí, trả, nuôi, ngốn!, ngốn bao nhiêu, phí gửi xe, tổng chi phí, tổng tiền, hóa đơn, hoá đơn, tiêu bao nhiêu`,
    `cost, spend, spent, pay, paid, money, bill, expense, expenditure, set me back, run me, ran me, damage, budget, running cost`,
    `代, 費, 料, 料金, 費用, 総額, 金額, お金, 使っ, 使い, 使う, かかっ, かかる, かかり, 払, 出費, 支出, 維持費, コスト`,
  ],
  service: [
    `bảo dưỡng, bảo trì, sửa, sửa xe, sửa chữa, sửa sang, tu sửa, bảo dưỡng xe, gara, garage, xưởng, làm máy, bảo dưỡng định kỳ`,
    `maintenance, repair, service, servicing, upkeep, fix, work was done, work done, workshop, mechanic, garage`,
    `メンテ, メンテナンス, 整備, 修理, 点検, 作業, 直す, 直し`,
  ],
  ever: [
    `từ trước, từ trước tới giờ, từ trước đến giờ, từ trước đến nay, từ trước tới nay, từ trước giờ, từ lúc mua, từ khi mua, từ hồi mua, từ ngày mua,
     từ lúc lấy, từ khi lấy, từ lúc có, từ khi có, từ hồi có, từ đầu, từ đầu tới giờ, từ đó giờ, tới giờ, đến giờ, đến nay, tới nay, xưa giờ, xưa nay, tất cả, toàn bộ, cả đời`,
    `so far, in total, altogether, since i bought, since i got, since i own, since we bought, since we got, since new, since purchase, lifetime, ever,
     all time, overall, to date, since the beginning, till now, until now`,
    `これまで, 今まで, 買ってから, 購入してから, 買って以来, 購入以来, 全部, 累計`,
  ],
  total: [
    `tổng, tổng cộng, tổng chi phí, tổng số, tổng tiền, cộng lại, gộp lại, cả thảy`,
    `total, sum, combined`,
    `合計, トータル, 総, 総額, 合わせて`,
  ],
  eachKm: [
    `mỗi km, một km, 1 km, 1km, mỗi cây số, một cây số, 1 cây số, mỗi cây, 1 cây, mỗi ki lô mét, từng km, trên km, trên mỗi km`,
    `per km, a km, each km, every km, per kilometre, per kilometer, a kilometre, a kilometer, each kilometre, each kilometer, every kilometre,
     every kilometer, per mile, a mile, each mile, every mile`,
    `1キロ, 一キロ, 1km, キロあたり, キロ当たり, kmあたり, 1キロあたり, 1kmあたり, 1km当たり, 1キロ当たり, 1キロ走`,
  ],

  // Ways.
  odometer: [
    `odo, ô đô, công tơ, công tơ mét, đồng hồ, đồng hồ xe, đồng hồ km, số km, số ki, số cây, km hiện tại, số km hiện tại, tổng km, tổng số km`,
    `odo, odometer, mileage, on the clock`,
    `メーター, オドメーター, オド, 総走行距離, 積算距離`,
  ],
  distance: [
    `bao nhiêu km, bao nhiêu ki lô mét, bao nhiêu ki, bao nhiêu cây, bao nhiêu cây số, mấy km, mấy ki, mấy cây, mấy cây số, hết mấy cây, hết mấy km, hết bao nhiêu km, hết bao nhiêu cây, hết nhiêu km, nhiêu km, nhiêu ki, nhiêu cây,
     nhiêu cây số, quãng đường, đoạn đường, bao xa, xa không, xa cỡ nào, cây số, km, ki lô mét`,
    `how far, distance, range, km, kms, kilometre, kilometer, miles, how many km, how many kilometres, how many kilometers, how many miles`,
    `距離, 走行距離, 何キロ, 何km, キロ数, キロ`,
  ],
  drive: [
    `chạy, chạy xe, chạy được, đi, đi được, đi lại, đi xe, lái, lái xe, lăn bánh, di chuyển, vận hành`,
    `drive, put on, drove, driven, driving, ride, rode, ridden, riding, travel, cover, do i drive`,
    `走, 走行, 運転, ドライブ, 乗`,
  ],
  trip: [`chuyến, chuyến đi, hành trình`, `trip, journey, drives`, `トリップ, 旅, 回走`],
  score: [
    `điểm lái xe, điểm lái, điểm chạy xe, điểm`,
    `driving score, score, points`,
    `運転スコア, スコア, 点数, 何点, 得点`,
  ],

  // What comes round again.
  insurance: [
    `bảo hiểm, bảo hiểm xe, bảo hiểm xe máy, bảo hiểm ô tô, bảo hiểm thân vỏ, bảo hiểm bắt buộc, bảo hiểm vật chất, bảo hiểm tnds, bhx, bh, bhtnds`,
    `insurance, insured, insurance policy, liability insurance, comprehensive insurance, compulsory insurance`,
    `保険, 自賠責, 自賠責保険, 任意保険, 車両保険`,
  ],
  licence: [
    `bằng lái, bằng lái xe, giấy phép lái xe, gplx, đổi bằng, đổi bằng lái`,
    `licence, license, driving licence, driving license, driver's licence, driver's license, drivers license, drivers licence`,
    `免許, 免許証, 運転免許`,
  ],
  papers: [`giấy tờ, giấy tờ xe`, `papers, documents, paperwork`, `書類`],
  due: [
    `hạn, đến hạn, tới hạn, hết hạn, quá hạn, còn hạn, trễ hạn, gia hạn, hiệu lực, còn hiệu lực, hết hiệu lực, lịch, lịch bảo dưỡng, lời nhắc, nhắc nhở,
     cần làm, phải làm, cần đóng, phải đóng, sắp tới, sắp đến, sắp phải, sắp hết hạn, kỳ hạn`,
    `due, expire, expires, expired, expiry, expiration, overdue, reminder, upcoming, coming up, valid, renew, renewal, to do, to be done, run out on, lapse, deadline, late, need doing, up to date, schedule`,
    `期限, 切れ, 遅れ, 過ぎ, 満期, リマインダー, 予定, 更新, 有効, やること, 期日, やるべき, すること`,
  ],
  change: [
    `thay, thay mới, thay thế, đổi, đảo`,
    `change, replace, replacement, swap, rotate, new`,
    `交換, 替え, 換え, 取り替え`,
  ],
  chore: [
    `rửa xe, gửi xe, giữ xe, phí gửi xe, vá lốp, vá vỏ, vá xe, sơn xe, sơn, dán phim, phim cách nhiệt, thu phí không dừng, nạp thu phí, bóng đèn, đèn pha, điều hoà, điều hòa, máy lạnh`,
    `car wash, wash, washing, parking, puncture, paint job, window film, tint, headlight, light bulb, bulb, air conditioning, aircon, toll account`,
    `洗車, 駐車場, 駐車, パンク, 塗装, フィルム, ライト, エアコン`,
  ],

  // The running car, and how it does.
  codes: [
    `lỗi, mã lỗi, báo lỗi, đèn báo, đèn báo lỗi, đèn lỗi, đèn check, đèn check engine, check engine, đèn cá vàng, cá vàng, đèn máy, đèn động cơ, đèn vàng`,
    `code, trouble code, fault code, error code, diagnostic code, engine code, check engine, check engine light, engine light, warning light, warning lamp, dashboard light, fault, error`,
    `故障コード, エラーコード, エラー, コード, 警告灯, エンジン警告灯, チェックランプ, エンジンランプ, エンジンチェックランプ, ランプ, 故障`,
  ],
  readiness: [
    `khí thải, khí xả, sẵn sàng đăng kiểm, sẵn sàng`,
    `readiness, emission, smog`,
    `排ガス, 排気ガス, 排出ガス`,
  ],
  speed: [
    `tốc độ, vận tốc, km h, km giờ, km một giờ, km 1 giờ, cây một giờ, cây giờ, một giờ, 1 giờ, mỗi giờ, nhanh cỡ nào`,
    `speed, how fast, km h, kmh, kph, mph`,
    `速度, スピード, 時速, 何キロ出, 何km出`,
  ],
  revs: [
    `vòng tua, vòng tua máy, tua máy, rpm`,
    `rpm, revs, engine speed, rev counter`,
    `回転数, エンジン回転`,
  ],
  heat: [
    `nhiệt độ, nhiệt độ máy, nhiệt độ động cơ, nhiệt độ nước, nhiệt độ nước làm mát, bao nhiêu độ, mấy độ, nóng, nóng máy, máy nóng, quá nhiệt, sôi nước`,
    `temperature, temp, hot, overheat, overheating, engine temperature`,
    `水温, 過熱, 温度, 何度, 熱い, 熱く, オーバーヒート`,
  ],
  battery: [
    `ắc quy, acquy, bình ắc quy, bình acquy, bình điện, thay bình, ắc quy xe, pin, pin xe, mức pin`,
    `battery, 12v battery, car battery`,
    `バッテリー`,
  ],
  coolant: [`nước làm mát, nước mát`, `coolant, coolant level`, `冷却水, クーラント`],
  volts: [`điện áp, vôn, mấy vôn`, `voltage, volt, volts`, `電圧, ボルト`],
  health: [
    `sức khoẻ, sức khỏe, điểm sức khoẻ, điểm sức khỏe, sức khoẻ xe, sức khỏe xe, điểm xe, khoẻ, khỏe`,
    `health, health score, healthy`,
    `健康, 健康状態, 健康スコア, 健康度`,
  ],
  trouble: [
    `ổn!, ổn không, ổn chứ, ngon không, còn ngon, ổn định, tốt, tình trạng, vấn đề, trục trặc, hư, hỏng, hỏng hóc, hư hỏng, yếu, bị gì, bị sao, bị làm sao, có sao, sao không, đáng lo, lo, bất thường, bình thường, kiểm tra xe, chú ý, đáng chú ý`,
    `all right, alright, ok, okay, fine, wrong, problem, issue, trouble, worry, worried, condition, check my car, check the car, normal, good, status, weak, dead, look after, anything i should know, should i know`,
    `大丈夫, 問題, 異常, 調子, 状態, 不具合, 心配, 元気, 弱っ, 気になる`,
  ],
  danger: [
    `nguy hiểm, nghiêm trọng, nặng, chạy tiếp, lái tiếp, đi tiếp, chạy được không, đi được không, an toàn`,
    `serious, severe, bad, danger, dangerous, safe, keep driving, still drive, keep riding, can i drive, ok to drive, okay to drive, continue driving`,
    `危険, 危ない, 深刻, 重大, 走れる, 走っても, 走っていい, 乗っても`,
  ],
  weather: [
    `thời tiết, dự báo thời tiết, lạnh, bão, mưa!, mưa không, trời mưa, có mưa, trời, trời nắng, nắng, ngoài trời, nhiệt độ ngoài trời, không khí, chất lượng không khí, bụi mịn, aqi, áo mưa, mang áo mưa`,
    `weather, forecast, cold, windy, storm, rain, rainy, sunny, umbrella, raincoat, outside, temperature outside, air quality, air, aqi, pollution`,
    `天気, 雨, 気温, 傘, 外, 空気, 空気質, 大気, 晴れ, 暑い, 寒い`,
  ],

  // What is asked of them.
  much: [
    `bao nhiêu, bao nhiêu tiền, nhiêu, nhiêu tiền, mấy tiền, mấy đồng, mấy trăm, mấy triệu, mấy, nhiều không, nhiều ít`,
    `how much, how many`,
    `いくら, どれくらい, どのくらい, どれぐらい, どのぐらい, どれほど, いくつ`,
  ],
  count: [
    `mấy lần, bao nhiêu lần, nhiêu lần, số lần, mấy bận, mấy chuyến, bao nhiêu chuyến`,
    `how many times, how often, number of refuels, how many refuels, how many trips, how many fill ups`,
    `何回, 何度も, 回数`,
  ],
  when: [
    `khi nào, bao giờ, chừng nào, lúc nào, hôm nào, bữa nào, ngày nào, thay hôm nào, thay bữa nào, thay ngày nào, ngày mấy, tháng nào, tháng mấy, hồi nào, bao lâu, bao lâu nữa, mấy ngày, bao nhiêu ngày, nhiêu ngày, mấy ngày nữa, mấy bữa nữa, mấy hôm nữa, mấy tháng nữa, bao nhiêu tháng`,
    `when, when did i, when did we, when should, when should i, how often should, how often should i, how often do i, how often does, how long, how soon, what day, what date, which day, how many days, how many weeks, how many months, date`,
    `いつ, 何日, 何月, いつまで, いつごろ, いつ頃, 何日後, 時期, 頻度, 何ヶ月ごと`,
  ],
  where: [
    `đâu!, ở đâu, chỗ nào, nơi nào, tại đâu, gần, gần đây, gần nhất, gần đây nhất, gần tôi, gần mình, gần chỗ này, quanh đây, xung quanh, tìm, kiếm`,
    `where, near, nearby, nearest, near me, near here, closest, around here, close by, around, find`,
    `どこ, 一番近い, 一番近く, 近く, 近い, 最寄り, 付近, 周辺, 場所`,
  ],
  next: [
    `tiếp, tiếp theo, kế tiếp, lần tới, lần sau, lần kế, lần tiếp theo, lần kế tiếp, kỳ tới, kỳ sau, tới nữa, đổ sau, đổ tới, đổ kế, đổ tiếp, đổ xăng tới, đổ xăng sau, đổ xăng tiếp`,
    `next, again`,
    `次, 次回, 今度`,
  ],
  last: [
    `lần cuối, lần trước, lần rồi, lần vừa rồi, lần gần nhất, lần gần đây, lần gần đây nhất, lần mới nhất, gần nhất, gần đây nhất, mới nhất, cuối cùng, vừa rồi, hồi nào, thay hôm nào, thay bữa nào, thay ngày nào, lâu chưa, lâu rồi, lần chót`,
    `last, last time, latest, most recent, most recently, previous, ago, recent, when did i, when did we`,
    `前回, 最後, この前, 直近, 最近, 前に, 替えた, 交換した, 受けた, 替えてから, 交換してから, してから`,
  ],
  /** "Lần đổ xăng gần nhất". */
  occasion: [
    `lần, lượt, bận, lần cuối, lần trước, lần rồi, lần vừa rồi, lần gần nhất, lần gần đây, lần gần đây nhất, lần mới nhất, mới nhất, cuối cùng, vừa rồi, hồi nào, thay hôm nào, thay bữa nào, thay ngày nào, lâu chưa, lâu rồi, lần chót`,
    `time, times, last, last time, latest, most recent, most recently, previous, ago, recent`,
    `回, 前回, 最後, この前, 直近, 最近, 前に, 替えた, 交換した, 受けた, 替えてから, 交換してから, してから`,
  ],
  left: [
    `còn, còn lại, còn bao nhiêu, còn nhiêu, còn mấy, còn nhiều, nữa, bao nhiêu nữa, thêm`,
    `left, remaining, remain, still, until, till, more`,
    `残り, 残っ, 残, あと, まだ`,
  ],
  yet: [`chưa, đã chưa`, `already, yet, have i, did i`, `もう, 済み, 済`],
  need: [
    `cần, phải, cần phải, tới lúc, đến lúc, tới kỳ, đến kỳ, sắp`,
    `need, must, have to, time to, time for, should i be, get done, needs`,
    `必要, そろそろ, しなきゃ, しないと, べき時期`,
  ],
  what: [
    `gì, cái gì, những gì, việc gì, nào, cái nào, những cái nào, thứ gì`,
    `what, which, any, anything, something, everything`,
    `何, どの, どれ, どんな, 何か`,
  ],
  how: [
    `thế nào, như thế nào, ra sao, sao, sao rồi, thì sao, như nào, thế nào rồi, ntn, làm ăn sao, tóm tắt, tổng kết, thống kê, báo cáo`,
    `how, how's, hows, how is, doing, how are things, summary, summarise, summarize, overview, recap, breakdown, report`,
    `どう, どんな, まとめ, 概要`,
  ],
  average: [`trung bình, bình quân`, `average, on average`, `平均`],
  compare: [
    `so với, so sánh, tăng, giảm, tăng lên, giảm đi, nhiều hơn, ít hơn, tăng hay giảm, tăng không, giảm không, hơn, chênh lệch, chênh`,
    `compare, compared, compared to, compared with, more than, less than, versus, vs, difference, than`,
    `比べ, 比較, より, 差, どっち, どちら, 多い, 多く, 少ない, 少なく, 増え, 減っ, 減り, 違い, 違う`,
  ],
  vehicle: [
    `xe, con xe, chiếc xe, cái xe, xe cộ, ô tô, xe hơi, xe máy, xe điện, xế, xế yêu, xe nhà, xe mình`,
    `car, vehicle, bike, motorbike, motorcycle, scooter, ev, ride`,
    `車, 愛車, バイク, 車両, 電気自動車, マイカー`,
  ],

  /** What no tool tells, whatever it is asked of. */
  beyond: [
    `tại sao, vì sao, sao lại, làm sao, làm sao để, làm thế nào, bằng cách nào, cách, cách nào, hướng dẫn, mỗi ngày, hàng ngày, một ngày, mỗi tuần, hàng tuần, một tuần, mỗi tháng, hàng tháng, một tháng, 1 tháng, mỗi năm, hàng năm, một năm, 1 năm, rẻ, đắt, mắc, rẻ nhất, đắt nhất, nhiều nhất, ít nhất, cao nhất, thấp nhất, dài nhất, tốt nhất, nhất, lên giá, xuống giá, tăng giá, giảm giá,
     nên, có nên, bán, bán xe, bán lại, bán được, ai, tối đa, tối thiểu, cho phép, giới hạn, phạt, bị phạt, phạt nguội, vi phạm, loại nào, loại gì, hãng nào, hãng gì, mở cửa, đóng cửa, mấy giờ, số điện thoại, điện thoại, gọi, áp suất, bơm hơi, mua ở đâu, dung tích, công suất, mã lực, màu, đời, nguyên nhân, kêu, tiếng kêu, quý, mỗi lần, lần nào cũng, mỗi bận, đường đi, kẹt xe, ngập, trộm, hồi xưa, ngày xưa, hồi trước, trước đây, suýt, suýt nữa, xém, giá mà, phải chi, ước gì, trả lại, mượn, cho mượn, vay!, cho vay, thiếu`,
    `why, how do, how do i, how can i, how should, how to, per day, a day, each day, every day, per week, a week, each week, every week, per month, a month, each month, every month, per year, a year, each year, every year, cheap, cheaper, cheapest, expensive, most, least, biggest, longest, highest, lowest, best, worst, should, should i, worth, sell, resale, who, go up, going up, gone up, rise, rising, drop, dropping, open, opening hours, closed, what time, phone, recommend, recommended,
     pressure, limit, speed limit, fine for, fined, ticket, fines, what kind, what type, what size, what brand, which brand, which type, which kind, capacity, horsepower, colour, color, cause, noise, sound, squeak, quarter, traffic, jam, rent, loan, salary, legal, law, how old, how long does, how long do, how long should, used to, usually, always, normally, typically, wish, almost, nearly, every time, each time, weekly, monthly, crazy`,
    `なぜ, なんで, どうして, どうやって, 方法, やり方, 毎日, 毎週, 毎月, 毎年, 毎回, いつも, 普段, 一番, 最も, 最高, 最低, 安い, 高い, べき, 売, 罰金, 違反, 誰, おすすめ, お勧め, 上がる, 下がる, 上がり, 下がり, 値上がり, 何時, 電話, 空気圧, 制限, 制限速度, 種類, 原因, 音, 容量, 馬力, 色, 四半期, 渋滞, 道, 電車, 法律, なんて, ところだった, そうになっ, やめた, と思った, 以前は, 昔`,
  ],
  if: [`nếu, giả sử, nếu như`, `if, suppose`, `もし, だったら, なら`],
  /** Other people, whose refuels aren't the user's own. */
  person: [
    `vợ, vợ tôi, vợ em, vợ anh, vợ mình, vợ tui, vợ tao, vợ tớ, chồng, chồng tôi, chồng em, chồng mình, chồng tui, ông xã, bà xã, ba tôi, ba tui, ba em, ba mình, ba tao, bố, bố tôi, bố em, bố mình, mẹ, mẹ tôi, mẹ em, mẹ mình, má, má tôi, má tui, cha, bạn tôi, bạn mình, bạn em, bạn tui, bạn tao, bạn anh, thằng bạn, con bạn, nhỏ bạn, anh tôi, em tôi, con tôi, con trai, con gái, hàng xóm, đồng nghiệp, sếp, người ta, ổng, bả, ảnh!, chỉ ấy`,
    `wife, husband, partner, friend, buddy, neighbor, neighbour, colleague, boss, brother, sister, dad, father, mom, mum, mother, son, daughter, he, she, his, her, they, their`,
    `妻, 夫, 嫁, 旦那, 友達, 友人, 父, 母, 息子, 娘, 兄, 弟, 姉, 妹, 同僚, 隣の人, 彼, 彼女`,
  ],

  // What somebody wants.
  hello: [
    `chào, xin chào, alo, chào buổi sáng`,
    `hello, hi, hey, good morning, good evening, good afternoon, how are you`,
    `こんにちは, おはよう, おはようございます, こんばんは, もしもし`,
  ],
  thanks: [
    `cám ơn, cảm ơn, tks, thx, oke, okie, vâng, ừ, tuyệt, tuyệt vời, hay quá, tốt quá, giỏi quá, giỏi lắm, tạm biệt, chúc ngủ ngon`,
    `thanks, thank you, thx, cheers, ok, okay, great, perfect, awesome, nice, cool, bye, goodbye, good night`,
    `ありがとう, ありがとうございます, どうも, 了解, すごい, さようなら, 助かった, おやすみ`,
  ],
  /** Asks about Kivo itself. */
  kivo: [
    `làm được gì, làm gì được, biết làm gì, làm những gì, giúp được gì, giúp gì, là ai, tên gì, tên là gì, khoẻ không em`,
    `what can you do, what do you do, what can you help, who are you, your name, are you a robot, are you human, are you real, are you a bot, are you an ai`,
    `何ができ, できること, あなたは誰, 誰ですか, お名前, ロボットですか, ロボット`,
  ],
  record: [
    `ghi, ghi lại, ghi vào, ghi giùm, ghi giúp, ghi nhận, ghi chép, lưu, lưu lại, nhập, thêm!, cập nhật, note`,
    `log, record, save, add, enter, note down, put down, update`,
    `記録, 入力, 保存, 追加, 登録, メモ, に更新, 更新して`,
  ],
  /** Something saved is to go, or to be another. */
  undo: [
    `xoá, xóa, bỏ lần, bỏ cái, bỏ bản, sửa lại, sửa lần, sửa số, sửa bản, chỉnh lại, đổi lại, đổi lần, đổi số, hoàn tác`,
    `delete, remove, undo, erase, edit, correct, change the last, change my last, change that, fix the last, fix my last, change the latest`,
    `削除, 消して, 消す, 取り消, 修正, 訂正`,
  ],
  /** What hasn't happened yet, or may never. */
  later: [
    `sẽ, định, dự định, tính đổ, sắp, muốn đổ, chắc phải, chắc được, chắc là, nhớ đổ, nhớ bơm, lát, lát nữa, chút nữa, tí nữa, nếu, giả sử`,
    `will, should, shall, lets, let's, gonna, going to, plan, planning, about to, later, remember to, if, want to refuel, want to fill`,
    `後で, あとで, つもり, 予定, たい, べき, たら, れば`,
  ],
  /** What Kivo can't do for anybody. */
  errand: [
    `nhắc, nhắc tôi, nhắc em, nhắc mình, nhắc anh, nhắc chị, nhắc tui, nhắc tao, nhớ nhắc, nhắc giùm, nhắc giúp, đặt lịch, đặt hẹn, đặt lời nhắc, đặt nhắc, tạo lời nhắc, hẹn giờ, báo tôi, báo cho tôi, gọi cứu hộ, gọi xe, gọi cho, gọi giùm, gọi giúp, mở bản đồ, mở nhạc, bật nhạc, tắt thông báo, chỉ đường, dẫn đường, gửi cho, gửi tin`,
    `remind, remind me, set a reminder, set reminder, add a reminder, create a reminder, make a reminder, reminder for me, schedule a, schedule an, book, book me, make an appointment, call a, call the, call my, call me, order a, navigate, take me to, directions, turn on, turn off, play, send, notify me, alert me, let me know when, wake me`,
    `思い出させ, リマインド, 知らせて, 通知して, 通知, 予約, 電話して, 止めて, 呼んで, 案内して, 送って, 流して, アラーム, つけて, かけて`,
  ],

  /** Says nothing about what is meant. What no row holds may change it, so that Kivo asks. */
  filler: [
    `t, tôi, tui, tao, tớ, mình, em, anh, chị, cô, chú, bác, bạn, mày, kivo, ơi, ơ, ờ, ừ, ừm, à, ạ, ủa, ê, dạ, nhỉ, nha, nhé, nhe, hen, nghen, nghe, á, ha, hả, ta, z, v, zậy, dzậy, dậy, dzị, vậy, zay, vay, nè, nà, hen, hén, hở, trời ơi, cưng, bé, sếp ơi, ad, shop, luôn á,
     nhà, con, chiếc, cái, của, là, thì, mà, thế, này, kia, đó, đây, ấy, những, các, cả, khoản, món, thứ, hai, đứa, tổng thể,
     có, không, đã, rồi, được, đang, bị, hết, và, với, hay, hoặc, cũng, vẫn, cứ, chỉ, đều, luôn, muốn, vừa, mới, xong, thôi, lại, ra, lên, xuống, về, vào, ở, trong, trên, dưới, ngoài, từ, đến, tới, bằng, theo, cho, tại, qua, lấy, mua, dùng, sử dụng, để, nên là,
     xa, đúng, thật, thật sự, chắc, chắc là, hình như, khoảng, tầm, cỡ, ước tính, dự kiến, dự đoán, chính xác, cụ thể, thực tế, thực sự, đại khái, sơ sơ,
     biết, xem, coi, giúp, giùm, dùm, hộ, hỏi, cho hỏi, nói, kể, đọc, báo, ghé, tính, liệt kê, nghĩa, nghĩa là, mã, thông tin, chi tiết, tình hình, có thể, cần thiết, kiểm tra, check, cho biết, cho xem, cho tôi biết, làm ơn, vui lòng, nhờ, giải thích, thử, ngó, nhìn, thấy, thắc mắc,
     giờ, bây giờ, hiện, hiện tại, hiện nay, hiện giờ, lúc này, hôm, bữa, ngày, tuần, tháng, năm, lúc, hồi, dạo, dạo này, trước, sau, nay, cuối, đầu, phút, giây, tiếng, chút, định kỳ, thường, liền, ngay, gấp, khi, nãy, giờ này, sáng, trưa, chiều, tối, đêm,
     vụ, việc, chuyện, bên, phía, kỳ, đợt, vòng, mốc, kế hoạch, danh sách, bảng, kết quả, số liệu, dữ liệu, lịch sử, nhật ký, hồ sơ, hẳn, tự, tự nhiên, tự dưng, đột nhiên, cùng, riêng, mau, sớm, trễ, muộn, chậm, kịp, rõ, kỹ, kiểu, dạng, chung, đủ, tính ra, rằng, quên, đóng, nộp, nhớ, chợ, chở, học, đầy, lửng, tràn, gần đầy, đô, đô la, mỹ, do, vì, nhưng, thành, nhiều, ít, lắm, quá, kém, mức, dài, lâu, dữ, nhanh, làm, đẹp, ngon, app, số, cây, mỗi, từng, một, 1, độ, phần trăm, k, đ, đồng, nghìn, ngàn, triệu, trăm, vnd, nào đó, máy, động cơ, bình, trung tâm, mấy, sáng lên, bật sáng, hiện lên, lên đèn, đi làm, đi học, về nhà`,
    `i, i've, i'm, i'd, i'll, ive, im, my, mine, me, we, our, us, you, your, it, its, it's, them, this, that, that's, these, those, the, a, an, some, everything, all, one, ones, s, v, ll, ve, re, kivo, myself, yours,
     is, are, am, was, were, be, been, being, do, does, did, done, has, have, had, having, can, could, will, would, might, may, let, let's, get, got, getting, gotten, run, running, go, went, gone, going, make, made, take, took, taken, use, used, using, burn, buy, bought, give, gave, want, like, know, think, see, look, say, says, said, read, reads, show, mean, means, explain, tell, show, help, please, pls, what's, whats, ok, oh, hey, hi, well, actually, just, really, also, only, even, now, right, right now, currently, current, soon, at the moment, these days,
     before, after, idea, wonder, wondering, curious, question, quick, quickly, check, update, history, record, log, stats, statistics, far, keep, kept, set, back, usage, come, comes, came, happen, happened, happening, work, working, maybe, perhaps, probably, expect, expected, estimate, estimated, approx, approximately, around, between, during, within, over, under, own, same, other, another, first, second, detail, exact, possible, possibly, able, supposed, guess, remember, forgot, believe, hope, sure, bit, full, partial, halfway, half, quarter, lot, lots, little, big, high, low, great, nice, yellow, orange, amber, red, instead, haven't, hasn't, don't, dont, doesn't, didn't, isn't, aren't, ain't, won't, can't, whole, entire, entirely, long,
     so, too, very, exactly, roughly, about, on, in, at, of, for, from, to, into, by, with, up, out, since, per, or, and, then, there, here, out of, because, but, not, no, yes,
     today's, day, days, week, weeks, month, months, year, years, each, every, percent, level, reading, value, amount, figure, number, info, information, list, period, engine, everything else, than usual, usual, my own, family, come on, buddy boy, thing, things, stuff, light, on now, came on, is on, went on, dong, vnd, k, tank up now`,
    `教, 今, 現在, 私, 僕, 俺, 自分, 少し, 全体, 見, 知, 量, 値, 度, 分, 方, 情報, 調べ, 確認, 探, 回, 日, 月, 年, 週, 円, ドン, 詳細, 一覧, 予想, 予測, 結果, 言, 思, 行, 意味, 最新, 履歴, 数, 率, 計算, 直, 未, 目安, 概算, 大体, 約, 程, 頃, 具体的, 簡単, 質問, 願, 点, 様子, 具合, 降, 買, 黄色, 赤, 付, 点いた, 点灯, ついた, つい, 光, 出, 後, 前, 間, 中, 家, 家族, 状況, エンジン, ください, ちょっと, 本当, 一体, くらい, データ, 表示, 合, 全, 何か月, 時, 朝, 夜, 午前, 午後, 夕方, 新しい, キヴォ, 自動車, 必ず, 悪, 良, 月分, 年間, 一年, 一ヶ月, 終, 始, 取, 切, 続, 分か, 判, 他, 代わり, 用, 先, 内訳, 教えて`,
  ],
} as const satisfies Record<string, Phrases>

export type Concept = keyof typeof VOCABULARY
