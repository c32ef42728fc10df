import {SENSOR, type Story} from './stories'

/** Oxygen sensors, catalyst, exhaust recirculation, secondary air, soot and nitrogen oxides. */
export const EXHAUST: readonly Story[] = [
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Bộ xúc tác (bầu catalytic) không còn lọc khí xả đủ sạch. Xe vẫn chạy, nhưng có thể trượt khí thải khi đăng kiểm. Khoan thay ngay: pô xì, cảm biến oxy sau yếu hay máy từng bỏ lửa đều ra mã này. Sửa hết lỗi bỏ lửa và hao nhớt trước, nếu không bầu mới cũng hỏng theo.',
    cost: [500, 30000],
    steps: [
      'Nghe dưới gầm lúc mới nổ máy: tiếng xì hay phành phạch là hở ống xả.',
      'Xem có mã bỏ lửa P0300-P0308 đi cùng không: phải sửa mã đó trước.',
      'Đạp mà xe lì như bị kéo lại thì bầu có thể đã nghẹt - đưa xe đi kiểm tra sớm.',
    ],
    codes: {
      P0420: [
        'Catalyst system efficiency below threshold (bank 1)',
        'Bộ xúc tác khí thải làm việc kém',
      ],
      P0430: [
        'Catalyst system efficiency below threshold (bank 2)',
        'Bộ xúc tác khí thải dãy máy 2 làm việc kém',
      ],
      P0421: [
        'Warm up catalyst efficiency below threshold (bank 1)',
        'Bộ xúc tác gần máy làm việc kém',
      ],
      P0431: [
        'Warm up catalyst efficiency below threshold (bank 2)',
        'Bộ xúc tác gần máy dãy 2 làm việc kém',
      ],
      P0422: ['Main catalyst efficiency below threshold (bank 1)', 'Bộ xúc tác chính làm việc kém'],
      P0432: [
        'Main catalyst efficiency below threshold (bank 2)',
        'Bộ xúc tác chính dãy máy 2 làm việc kém',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Cảm biến oxy trước bộ xúc tác là cái mũi của ECU để chỉnh xăng. Nó lờ đờ hay mất tín hiệu thì xe hao thêm 10-20% và máy không êm. Cảm biến thường mòn sau 100.000-150.000 km. Trước khi thay, thợ phải loại trừ ống xả hở và giắc dính nước.',
    cost: [800, 4500],
    steps: [
      'Nghe ống xả đoạn sát máy: hở ở đó làm cảm biến báo sai.',
      'Tính mức hao xăng vài lần đổ gần đây để biết lỗi đã ảnh hưởng tới đâu.',
    ],
    codes: {
      P0130: ['O2 sensor circuit (bank 1, sensor 1)', 'Lỗi mạch cảm biến oxy trước'],
      P0131: [
        'O2 sensor circuit low voltage (bank 1, sensor 1)',
        'Cảm biến oxy trước: điện áp quá thấp',
      ],
      P0132: [
        'O2 sensor circuit high voltage (bank 1, sensor 1)',
        'Cảm biến oxy trước: điện áp quá cao',
      ],
      P0133: [
        'O2 sensor circuit slow response (bank 1, sensor 1)',
        'Cảm biến oxy trước phản ứng chậm - đã già',
      ],
      P0134: [
        'O2 sensor circuit no activity detected (bank 1, sensor 1)',
        'Cảm biến oxy trước không có tín hiệu',
      ],
      P0150: ['O2 sensor circuit (bank 2, sensor 1)', 'Lỗi mạch cảm biến oxy trước, dãy máy 2'],
      P0151: [
        'O2 sensor circuit low voltage (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2: điện áp quá thấp',
      ],
      P0152: [
        'O2 sensor circuit high voltage (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2: điện áp quá cao',
      ],
      P0153: [
        'O2 sensor circuit slow response (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2 phản ứng chậm',
      ],
      P0154: [
        'O2 sensor circuit no activity detected (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2 không có tín hiệu',
      ],
      P2195: [
        'O2 sensor signal biased/stuck lean (bank 1, sensor 1)',
        'Cảm biến oxy trước cứ báo loãng',
      ],
      P2196: [
        'O2 sensor signal biased/stuck rich (bank 1, sensor 1)',
        'Cảm biến oxy trước cứ báo đậm',
      ],
      P2197: [
        'O2 sensor signal biased/stuck lean (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2 cứ báo loãng',
      ],
      P2198: [
        'O2 sensor signal biased/stuck rich (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2 cứ báo đậm',
      ],
      P2237: [
        'O2 sensor positive current control circuit/open (bank 1, sensor 1)',
        'Hở mạch dòng bơm cảm biến oxy trước',
      ],
      P2243: [
        'O2 sensor reference voltage circuit/open (bank 1, sensor 1)',
        'Hở mạch điện áp chuẩn cảm biến oxy trước',
      ],
      P2251: [
        'O2 sensor negative current control circuit/open (bank 1, sensor 1)',
        'Hở mạch mát cảm biến oxy trước',
      ],
      P2A00: [
        'O2 sensor circuit range/performance (bank 1, sensor 1)',
        'Cảm biến oxy trước báo sai',
      ],
      P2A03: [
        'O2 sensor circuit range/performance (bank 2, sensor 1)',
        'Cảm biến oxy trước dãy 2 báo sai',
      ],
    },
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Cảm biến oxy sau chỉ canh bộ xúc tác, gần như không ảnh hưởng cách xe chạy. Bạn cứ đi và sửa lúc tiện, miễn trước kỳ đăng kiểm. Dây của nó nằm dưới gầm nên hay bị đá văng, nước ngập làm hỏng giắc.',
    cost: [700, 4000],
    steps: ['Sau khi lội nước, chạy vài hôm cho khô rồi xoá mã: không hiện lại thì chưa cần thay.'],
    codes: {
      P0136: ['O2 sensor circuit (bank 1, sensor 2)', 'Lỗi mạch cảm biến oxy sau'],
      P0137: [
        'O2 sensor circuit low voltage (bank 1, sensor 2)',
        'Cảm biến oxy sau: điện áp quá thấp',
      ],
      P0138: [
        'O2 sensor circuit high voltage (bank 1, sensor 2)',
        'Cảm biến oxy sau: điện áp quá cao',
      ],
      P0139: [
        'O2 sensor circuit slow response (bank 1, sensor 2)',
        'Cảm biến oxy sau phản ứng chậm',
      ],
      P0140: [
        'O2 sensor circuit no activity detected (bank 1, sensor 2)',
        'Cảm biến oxy sau không có tín hiệu',
      ],
      P0156: ['O2 sensor circuit (bank 2, sensor 2)', 'Lỗi mạch cảm biến oxy sau, dãy máy 2'],
      P0157: [
        'O2 sensor circuit low voltage (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2: điện áp quá thấp',
      ],
      P0158: [
        'O2 sensor circuit high voltage (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2: điện áp quá cao',
      ],
      P0159: [
        'O2 sensor circuit slow response (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2 phản ứng chậm',
      ],
      P0160: [
        'O2 sensor circuit no activity detected (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2 không có tín hiệu',
      ],
      P2270: [
        'O2 sensor signal biased/stuck lean (bank 1, sensor 2)',
        'Cảm biến oxy sau cứ báo loãng',
      ],
      P2271: [
        'O2 sensor signal biased/stuck rich (bank 1, sensor 2)',
        'Cảm biến oxy sau cứ báo đậm',
      ],
      P2272: [
        'O2 sensor signal biased/stuck lean (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2 cứ báo loãng',
      ],
      P2273: [
        'O2 sensor signal biased/stuck rich (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2 cứ báo đậm',
      ],
      P2A01: ['O2 sensor circuit range/performance (bank 1, sensor 2)', 'Cảm biến oxy sau báo sai'],
      P2A04: [
        'O2 sensor circuit range/performance (bank 2, sensor 2)',
        'Cảm biến oxy sau dãy 2 báo sai',
      ],
      P0142: ['O2 sensor circuit (bank 1, sensor 3)', 'Lỗi mạch cảm biến oxy thứ 3'],
      P0143: [
        'O2 sensor circuit low voltage (bank 1, sensor 3)',
        'Cảm biến oxy thứ 3: điện áp quá thấp',
      ],
      P0144: [
        'O2 sensor circuit high voltage (bank 1, sensor 3)',
        'Cảm biến oxy thứ 3: điện áp quá cao',
      ],
      P0145: [
        'O2 sensor circuit slow response (bank 1, sensor 3)',
        'Cảm biến oxy thứ 3 phản ứng chậm',
      ],
      P0146: [
        'O2 sensor circuit no activity detected (bank 1, sensor 3)',
        'Cảm biến oxy thứ 3 không có tín hiệu',
      ],
      P0162: ['O2 sensor circuit (bank 2, sensor 3)', 'Lỗi mạch cảm biến oxy thứ 3, dãy máy 2'],
      P0163: [
        'O2 sensor circuit low voltage (bank 2, sensor 3)',
        'Cảm biến oxy thứ 3 dãy 2: điện áp quá thấp',
      ],
      P0164: [
        'O2 sensor circuit high voltage (bank 2, sensor 3)',
        'Cảm biến oxy thứ 3 dãy 2: điện áp quá cao',
      ],
      P0165: [
        'O2 sensor circuit slow response (bank 2, sensor 3)',
        'Cảm biến oxy thứ 3 dãy 2 phản ứng chậm',
      ],
      P0166: [
        'O2 sensor circuit no activity detected (bank 2, sensor 3)',
        'Cảm biến oxy thứ 3 dãy 2 không có tín hiệu',
      ],
    },
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Trong cảm biến oxy có dây sấy để nó nóng nhanh; dây này đứt hoặc mất điện thì vài phút đầu xe hao xăng hơn. Thợ xem cầu chì và đo điện trở dây sấy trước: đứt thật thì phải thay cả cảm biến, không sửa riêng được.',
    cost: [100, 4500],
    steps: ['Mở nắp hộp cầu chì, tìm cầu chì ghi O2, A/F HTR hoặc EFI xem có đứt không.'],
    codes: {
      P0030: ['HO2S heater control circuit (bank 1, sensor 1)', 'Lỗi mạch sấy cảm biến oxy trước'],
      P0031: [
        'HO2S heater control circuit low (bank 1, sensor 1)',
        'Mạch sấy cảm biến oxy trước: dòng quá thấp',
      ],
      P0032: [
        'HO2S heater control circuit high (bank 1, sensor 1)',
        'Mạch sấy cảm biến oxy trước: dòng quá cao',
      ],
      P0036: ['HO2S heater control circuit (bank 1, sensor 2)', 'Lỗi mạch sấy cảm biến oxy sau'],
      P0037: [
        'HO2S heater control circuit low (bank 1, sensor 2)',
        'Mạch sấy cảm biến oxy sau: dòng quá thấp',
      ],
      P0038: [
        'HO2S heater control circuit high (bank 1, sensor 2)',
        'Mạch sấy cảm biến oxy sau: dòng quá cao',
      ],
      P0050: [
        'HO2S heater control circuit (bank 2, sensor 1)',
        'Lỗi mạch sấy cảm biến oxy trước, dãy máy 2',
      ],
      P0051: [
        'HO2S heater control circuit low (bank 2, sensor 1)',
        'Mạch sấy cảm biến oxy trước dãy 2: dòng quá thấp',
      ],
      P0052: [
        'HO2S heater control circuit high (bank 2, sensor 1)',
        'Mạch sấy cảm biến oxy trước dãy 2: dòng quá cao',
      ],
      P0056: [
        'HO2S heater control circuit (bank 2, sensor 2)',
        'Lỗi mạch sấy cảm biến oxy sau, dãy máy 2',
      ],
      P0057: [
        'HO2S heater control circuit low (bank 2, sensor 2)',
        'Mạch sấy cảm biến oxy sau dãy 2: dòng quá thấp',
      ],
      P0058: [
        'HO2S heater control circuit high (bank 2, sensor 2)',
        'Mạch sấy cảm biến oxy sau dãy 2: dòng quá cao',
      ],
      P0135: [
        'O2 sensor heater circuit (bank 1, sensor 1)',
        'Bộ sấy cảm biến oxy trước không làm việc',
      ],
      P0141: [
        'O2 sensor heater circuit (bank 1, sensor 2)',
        'Bộ sấy cảm biến oxy sau không làm việc',
      ],
      P0155: [
        'O2 sensor heater circuit (bank 2, sensor 1)',
        'Bộ sấy cảm biến oxy trước dãy 2 không làm việc',
      ],
      P0161: [
        'O2 sensor heater circuit (bank 2, sensor 2)',
        'Bộ sấy cảm biến oxy sau dãy 2 không làm việc',
      ],
      P0147: [
        'O2 sensor heater circuit (bank 1, sensor 3)',
        'Bộ sấy cảm biến oxy thứ 3 không làm việc',
      ],
      P0167: [
        'O2 sensor heater circuit (bank 2, sensor 3)',
        'Bộ sấy cảm biến oxy thứ 3 dãy 2 không làm việc',
      ],
      P0053: [
        'HO2S heater resistance (bank 1, sensor 1)',
        'Dây sấy cảm biến oxy trước sai điện trở',
      ],
      P0054: ['HO2S heater resistance (bank 1, sensor 2)', 'Dây sấy cảm biến oxy sau sai điện trở'],
      P0059: [
        'HO2S heater resistance (bank 2, sensor 1)',
        'Dây sấy cảm biến oxy trước dãy 2 sai điện trở',
      ],
      P0060: [
        'HO2S heater resistance (bank 2, sensor 2)',
        'Dây sấy cảm biến oxy sau dãy 2 sai điện trở',
      ],
    },
    parts: [
      [
        'P0042',
        ['circuit', 'low', 'high'],
        'HO2S heater control (bank 1, sensor 3)',
        'sấy cảm biến oxy thứ 3',
      ],
      [
        'P0062',
        ['circuit', 'low', 'high'],
        'HO2S heater control (bank 2, sensor 3)',
        'sấy cảm biến oxy thứ 3, dãy máy 2',
      ],
    ],
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Cảm biến oxy sau thấy khí xả lệch dù ECU đã chỉnh xăng. Ống xả hở trước cảm biến, hoặc cảm biến oxy trước đã già và báo sai, là hai chỗ cần xem đầu tiên. Chưa cần động tới bộ xúc tác.',
    cost: [200, 4500],
    steps: [
      'Nổ máy nguội, nghe dọc ống xả xem có tiếng xì không. Đừng chạm vào, ống nóng rất nhanh.',
    ],
    codes: {
      P2096: [
        'Post catalyst fuel trim system too lean (bank 1)',
        'Khí xả sau bộ xúc tác còn thừa gió',
      ],
      P2098: [
        'Post catalyst fuel trim system too lean (bank 2)',
        'Khí xả sau bộ xúc tác dãy máy 2 còn thừa gió',
      ],
      P2097: [
        'Post catalyst fuel trim system too rich (bank 1)',
        'Khí xả sau bộ xúc tác còn thừa xăng',
      ],
      P2099: [
        'Post catalyst fuel trim system too rich (bank 2)',
        'Khí xả sau bộ xúc tác dãy máy 2 còn thừa xăng',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Hai cảm biến oxy bị cắm tráo giắc, thường sau khi vừa làm máy hay thay cảm biến. Quay lại gara đã làm để đổi giắc, không phải thay gì.',
    cost: [0, 300],
    codes: {
      P0040: [
        'O2 sensor signals swapped (bank 1 sensor 1 / bank 2 sensor 1)',
        'Hai cảm biến oxy trước bị cắm tráo giắc',
      ],
      P0041: [
        'O2 sensor signals swapped (bank 1 sensor 2 / bank 2 sensor 2)',
        'Hai cảm biến oxy sau bị cắm tráo giắc',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Van EGR đưa một phần khí xả về đường nạp. Muội than làm nó kẹt hoặc nghẹt đường ống, nhất là xe máy dầu hay đi phố. Vệ sinh van và đường ống là việc đầu tiên; thay van chỉ khi mô-tơ của nó đã hỏng.',
    cost: [500, 9000],
    steps: ['Thỉnh thoảng chạy đường trường 30 phút ở 2.500-3.000 vòng/phút cho muội bớt bám.'],
    codes: {
      P0400: ['Exhaust gas recirculation flow', 'Lưu lượng khí xả hồi lưu (EGR) bất thường'],
      P0401: [
        'Exhaust gas recirculation flow insufficient detected',
        'EGR không đủ lưu lượng - thường bị nghẹt muội',
      ],
      P0403: ['Exhaust gas recirculation control circuit', 'Lỗi mạch điều khiển van EGR'],
      P0404: [
        'Exhaust gas recirculation control circuit range/performance',
        'Van EGR mở không đúng lệnh',
      ],
      P0405: [
        'Exhaust gas recirculation sensor A circuit low',
        'Cảm biến vị trí van EGR: tín hiệu quá thấp',
      ],
      P0406: [
        'Exhaust gas recirculation sensor A circuit high',
        'Cảm biến vị trí van EGR: tín hiệu quá cao',
      ],
      P2413: ['Exhaust gas recirculation system performance', 'Hệ thống EGR làm việc không đúng'],
      P0409: ['Exhaust gas recirculation sensor A circuit', 'Lỗi mạch cảm biến vị trí van EGR'],
    },
    parts: [
      ['P0407', ['low', 'high'], 'Exhaust gas recirculation sensor B', 'cảm biến EGR B'],
      ['P0489', ['low', 'high'], 'Exhaust gas recirculation control A', 'điều khiển van EGR'],
    ],
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Van EGR không đóng kín, khí xả lọt vào máy cả lúc không tải nên máy rung, dễ chết máy khi dừng đèn đỏ. Thường chỉ là cục muội kẹt ở miệng van: tháo ra rửa là đóng lại được.',
    cost: [500, 9000],
    steps: ['Dừng đèn đỏ mà máy muốn tắt thì về số N, giữ nhẹ ga cho máy khỏi chết giữa đường.'],
    codes: {
      P0402: [
        'Exhaust gas recirculation flow excessive detected',
        'EGR đưa khí xả về quá nhiều - van không đóng kín',
      ],
    },
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Bơm gió phụ thổi không khí vào ống xả vài phút đầu để bộ xúc tác nóng nhanh. Nó hỏng thì xe vẫn chạy như thường, chỉ xả bẩn hơn lúc mới nổ. Nước đọng làm kẹt bơm và van một chiều là nguyên nhân quen thuộc.',
    cost: [500, 9000],
    steps: [
      'Nổ máy nguội buổi sáng: không nghe tiếng vù như máy sấy tóc trong phút đầu thì bơm không chạy.',
    ],
    codes: {
      P0410: ['Secondary air injection system', 'Lỗi hệ thống bơm gió phụ'],
      P0411: [
        'Secondary air injection system incorrect flow detected',
        'Bơm gió phụ thổi sai lưu lượng',
      ],
      P0412: ['Secondary air injection system switching valve A circuit', 'Lỗi mạch van gió phụ A'],
      P0418: ['Secondary air injection system control A circuit', 'Lỗi mạch rơ-le bơm gió phụ'],
      P0491: ['Secondary air injection system insufficient flow (bank 1)', 'Gió phụ không đủ'],
      P2440: [
        'Secondary air injection system switching valve stuck open (bank 1)',
        'Van gió phụ kẹt mở',
      ],
      P2441: [
        'Secondary air injection system switching valve stuck closed (bank 1)',
        'Van gió phụ kẹt đóng',
      ],
      P2442: [
        'Secondary air injection system switching valve stuck open (bank 2)',
        'Van gió phụ dãy máy 2 kẹt mở',
      ],
      P2443: [
        'Secondary air injection system switching valve stuck closed (bank 2)',
        'Van gió phụ dãy máy 2 kẹt đóng',
      ],
      P2444: ['Secondary air injection system pump stuck on', 'Bơm gió phụ chạy mãi không tắt'],
      P2445: ['Secondary air injection system pump stuck off', 'Bơm gió phụ không chạy'],
      P0492: [
        'Secondary air injection system insufficient flow (bank 2)',
        'Gió phụ dãy máy 2 không đủ',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Bầu lọc muội (DPF) của máy dầu đang đầy. Nó tự đốt muội khi chạy đủ nóng, mà đi phố suốt thì không bao giờ đốt xong. Làm ngay một chuyến đường trường 30 phút. Đèn vẫn sáng thì để gara đốt cưỡng bức; để nghẹt hẳn thì phải tháo rửa hoặc thay bầu, rất đắt.',
    cost: [500, 45000],
    steps: [
      'Chạy đường thoáng 30-40 phút, giữ trên 2.000 vòng/phút, đừng tắt máy giữa chừng.',
      'Xem mức nhớt: cao hơn vạch trên là dầu lẫn vào nhớt, phải thay nhớt.',
      'Dùng đúng nhớt ít tro (Low SAPS, ACEA C) ghi trong sách xe.',
    ],
    codes: {
      P2463: ['Diesel particulate filter - soot accumulation', 'Bầu lọc muội DPF đầy muội'],
      P244B: [
        'Diesel particulate filter differential pressure too high',
        'Chênh áp bầu lọc muội quá cao - đang nghẹt',
      ],
      P2458: ['Diesel particulate filter regeneration duration', 'Bầu lọc muội đốt quá lâu'],
      P2459: [
        'Diesel particulate filter regeneration frequency',
        'Bầu lọc muội phải đốt quá thường xuyên',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Bầu lọc muội (DPF) đã đầy tro. Tro là cặn của nhớt, không đốt đi được như muội, nên chạy đường trường hay đốt cưỡng bức đều vô ích. Gara tháo bầu ra súc rửa, rẻ hơn thay mới nhiều. Để nghẹt hẳn thì xe ì và nóng bầu.',
    cost: [1500, 45000],
    steps: ['Từ nay dùng đúng nhớt ít tro (Low SAPS, ACEA C) ghi trong sách xe.'],
    codes: {
      P242F: [
        'Diesel particulate filter restriction - ash accumulation',
        'Bầu lọc muội nghẹt tro, không đốt được nữa',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Bầu lọc muội (DPF) không còn giữ được muội: lõi bên trong nứt, đã bị đục bỏ, hoặc ống đo áp suất của nó tuột ra. Kiểm tra ống đo trước vì chỉ vài chục nghìn. Lõi hỏng thật thì xe ra khói đen và khó qua đăng kiểm.',
    cost: [100, 45000],
    steps: ['Quẹt ngón tay vào miệng ống xả khi xe nguội: đen kịt muội là lõi không còn lọc.'],
    codes: {
      P2002: [
        'Diesel particulate filter efficiency below threshold (bank 1)',
        'Bầu lọc muội DPF làm việc kém',
      ],
      P244A: [
        'Diesel particulate filter differential pressure too low',
        'Chênh áp bầu lọc muội quá thấp',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Cảm biến đo chênh áp hai đầu bầu lọc muội báo sai, nên ECU không biết khi nào phải đốt muội. Hai ống cao su nhỏ của nó hay nứt hoặc tuột; thay ống rẻ hơn cảm biến nhiều.',
    cost: [150, 3500],
    steps: [
      'Tìm hai ống cao su nhỏ nối từ ống xả lên cảm biến, xem có cháy, nứt hay tuột không - chỉ làm khi xe nguội.',
    ],
    parts: [
      [
        'P2452',
        SENSOR,
        'Diesel particulate filter pressure sensor A',
        'cảm biến chênh áp bầu lọc muội',
      ],
    ],
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Xe máy dầu đời mới dùng dung dịch AdBlue để khử khí độc. Để cạn, hoặc pha nước, thì sau một quãng đường đếm ngược xe sẽ không cho nổ máy lại. Châm đúng AdBlue chuẩn ISO 22241 rồi chạy vài chục km cho ECU kiểm tra lại.',
    cost: [200, 25000],
    steps: [
      'Xem số km còn lại trên đồng hồ và châm AdBlue trước khi về 0.',
      'Mua can còn niêm phong. Tuyệt đối không đổ AdBlue vào bình dầu.',
    ],
    codes: {
      P20EE: ['SCR NOx catalyst efficiency below threshold (bank 1)', 'Bộ khử NOx làm việc kém'],
      P203F: ['Reductant level too low', 'Sắp hết dung dịch AdBlue'],
      P207F: ['Reductant quality performance', 'Chất lượng dung dịch AdBlue không đạt'],
      P204F: ['Reductant system performance (bank 1)', 'Hệ thống AdBlue làm việc không đúng'],
      P20E8: ['Reductant pressure too low', 'Áp suất bơm AdBlue quá thấp'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    parts: [
      [
        'P0425',
        ['circuit', 'range', 'low', 'high'],
        'Catalyst temperature sensor (bank 1, sensor 1)',
        'cảm biến nhiệt độ bộ xúc tác',
      ],
      [
        'P0435',
        ['circuit', 'range', 'low', 'high'],
        'Catalyst temperature sensor (bank 2, sensor 1)',
        'cảm biến nhiệt độ bộ xúc tác, dãy máy 2',
      ],
      ['P0470', SENSOR, 'Exhaust pressure sensor A', 'cảm biến áp suất khí xả'],
      [
        'P0544',
        ['circuit', 'low', 'high'],
        'Exhaust gas temperature sensor (bank 1, sensor 1)',
        'cảm biến nhiệt độ khí xả',
      ],
      [
        'P0547',
        ['circuit', 'low', 'high'],
        'Exhaust gas temperature sensor (bank 2, sensor 1)',
        'cảm biến nhiệt độ khí xả, dãy máy 2',
      ],
      [
        'P2031',
        ['circuit', 'low', 'high'],
        'Exhaust gas temperature sensor (bank 1, sensor 2)',
        'cảm biến nhiệt độ khí xả 2',
      ],
      ['P2200', SENSOR, 'NOx sensor (bank 1)', 'cảm biến NOx'],
    ],
    codes: {
      P2457: [
        'Exhaust gas recirculation cooling system performance',
        'Két làm mát EGR làm việc kém',
      ],
    },
  },
]
