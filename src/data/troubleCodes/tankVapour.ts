import {SENSOR, type Story} from './stories'

/** The system that keeps petrol vapour out of the air. */
export const TANK_VAPOUR: readonly Story[] = [
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    warning: 'fuel',
    advice:
      'Hơi xăng rò ra đâu đó, và thủ phạm hay gặp nhất là nắp bình xăng vặn chưa đủ nấc hay ron nắp đã chai. Vặn lại nắp rồi đi vài hôm, đèn thường tự tắt. Còn sáng thì gara xông khói tìm ống nứt. Xe đi bình thường, không phải lỗi gấp. Nhưng ngửi mùi xăng nồng hay thấy xăng nhỏ giọt dưới gầm thì đừng nổ máy, tránh xa lửa và gọi cứu hộ.',
    cost: [0, 2500],
    steps: [
      'Mở nắp bình xăng, lau ron, xem có nứt không rồi vặn tới khi nghe ít nhất 3 tiếng tách.',
      'Chạy 3-5 ngày rồi đọc lại mã. Xe phải tự kiểm tra vài lần mới tắt đèn.',
    ],
    codes: {
      P0442: [
        'Evaporative emission system leak detected (small leak)',
        'Rò hơi xăng nhẹ - kiểm tra nắp bình xăng trước',
      ],
      P0455: [
        'Evaporative emission system leak detected (large leak)',
        'Rò hơi xăng nhiều - có thể quên vặn nắp bình',
      ],
      P0456: ['Evaporative emission system leak detected (very small leak)', 'Rò hơi xăng rất nhẹ'],
      P0457: [
        'Evaporative emission system leak detected (fuel cap loose/off)',
        'Nắp bình xăng lỏng hoặc chưa đậy',
      ],
      P0440: ['Evaporative emission system', 'Lỗi hệ thống thu hồi hơi xăng'],
    },
  },
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Van thu hồi hơi xăng (van purge) đưa hơi từ bình về máy đốt. Van kẹt mở thì vừa đổ xăng xong khó nổ máy, không tải hơi rung. Van nằm trong khoang máy, thay trong 10-20 phút.',
    cost: [300, 2500],
    steps: [
      'Để ý: chỉ khó nổ máy ngay sau khi đổ xăng thì gần như chắc là van này.',
      'Đừng cố đổ thêm sau khi vòi đã ngắt: xăng tràn vào bình than làm hỏng cả hệ thống.',
    ],
    codes: {
      P0441: ['Evaporative emission system incorrect purge flow', 'Hơi xăng về máy sai lưu lượng'],
      P0443: [
        'Evaporative emission system purge control valve circuit',
        'Lỗi mạch van thu hồi hơi xăng',
      ],
      P0444: [
        'Evaporative emission system purge control valve circuit open',
        'Hở mạch van thu hồi hơi xăng',
      ],
      P0445: [
        'Evaporative emission system purge control valve circuit shorted',
        'Chập mạch van thu hồi hơi xăng',
      ],
      P0458: [
        'Evaporative emission system purge control valve circuit low',
        'Van thu hồi hơi xăng: tín hiệu quá thấp',
      ],
      P0459: [
        'Evaporative emission system purge control valve circuit high',
        'Van thu hồi hơi xăng: tín hiệu quá cao',
      ],
      P0496: [
        'Evaporative emission system high purge flow',
        'Hơi xăng về máy quá nhiều - van kẹt mở',
      ],
      P0497: ['Evaporative emission system low purge flow', 'Hơi xăng về máy quá ít'],
    },
  },
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Van thông hơi của bình than nằm dưới gầm phía sau, nên bùn đất và nước hay làm kẹt. Khi nó không mở, vòi xăng ngắt liên tục lúc bạn đổ. Vệ sinh hoặc thay van, đi lại bình thường trong lúc chờ.',
    cost: [300, 3000],
    steps: [
      'Vừa đi đường bùn hay lội nước? Xịt rửa nhẹ dưới gầm phía bình xăng, để khô rồi theo dõi.',
    ],
    codes: {
      P0446: [
        'Evaporative emission system vent control circuit',
        'Lỗi mạch van thông hơi bình xăng',
      ],
      P0447: [
        'Evaporative emission system vent control circuit open',
        'Hở mạch van thông hơi bình xăng',
      ],
      P0448: [
        'Evaporative emission system vent control circuit shorted',
        'Chập mạch van thông hơi bình xăng',
      ],
      P0449: [
        'Evaporative emission system vent valve/solenoid circuit',
        'Lỗi cuộn dây van thông hơi bình xăng',
      ],
      P2419: [
        'Evaporative emission system switching valve control circuit low',
        'Van chuyển hơi xăng: tín hiệu quá thấp',
      ],
      P2420: [
        'Evaporative emission system switching valve control circuit high',
        'Van chuyển hơi xăng: tín hiệu quá cao',
      ],
      P2421: [
        'Evaporative emission system vent valve stuck open',
        'Van thông hơi bình xăng kẹt mở',
      ],
      P2422: [
        'Evaporative emission system vent valve stuck closed',
        'Van thông hơi bình xăng kẹt đóng',
      ],
      P0498: [
        'Evaporative emission system vent valve control circuit low',
        'Van thông hơi bình xăng: tín hiệu quá thấp',
      ],
      P0499: [
        'Evaporative emission system vent valve control circuit high',
        'Van thông hơi bình xăng: tín hiệu quá cao',
      ],
    },
  },
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Cảm biến áp suất hơi trong bình xăng báo sai, nên xe không tự thử độ kín được. Không ảnh hưởng máy. Cảm biến thường gắn trên cụm bơm xăng, nếu sắp thay bơm thì làm chung một lần cho đỡ công.',
    cost: [500, 2500],
    steps: ['Mở nắp bình nghe tiếng xì mạnh thì đường thông hơi đang nghẹt, kể với thợ điều đó.'],
    codes: {
      P0450: [
        'Evaporative emission system pressure sensor/switch circuit',
        'Lỗi mạch cảm biến áp suất hơi xăng',
      ],
      P0451: [
        'Evaporative emission system pressure sensor/switch circuit range/performance',
        'Cảm biến áp suất hơi xăng báo sai',
      ],
      P0452: [
        'Evaporative emission system pressure sensor/switch circuit low',
        'Cảm biến áp suất hơi xăng: tín hiệu quá thấp',
      ],
      P0453: [
        'Evaporative emission system pressure sensor/switch circuit high',
        'Cảm biến áp suất hơi xăng: tín hiệu quá cao',
      ],
      P0454: [
        'Evaporative emission system pressure sensor/switch circuit intermittent',
        'Cảm biến áp suất hơi xăng lúc được lúc mất',
      ],
    },
  },
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Bơm thử độ kín của bình xăng hỏng, nên xe không tự tìm được chỗ rò hơi xăng. Máy vẫn chạy như thường. Bơm này nằm cạnh bình than dưới gầm sau, hay chết vì ngấm nước; thay nguyên cụm.',
    cost: [1500, 7000],
    steps: ['Không có gì phải làm gấp. Đừng xịt nước áp lực mạnh vào gầm phía bình xăng.'],
    codes: {
      P2400: [
        'Evaporative emission system leak detection pump control circuit/open',
        'Hở mạch bơm thử kín bình xăng',
      ],
      P2401: [
        'Evaporative emission system leak detection pump control circuit low',
        'Bơm thử kín bình xăng: tín hiệu quá thấp',
      ],
      P2402: [
        'Evaporative emission system leak detection pump control circuit high',
        'Bơm thử kín bình xăng: tín hiệu quá cao',
      ],
    },
  },
  {
    system: 'fuel',
    severity: 'info',
    can_drive: 'yes',
    parts: [
      ['P0465', SENSOR, 'Evaporative emission purge flow sensor', 'cảm biến lưu lượng hơi xăng'],
    ],
  },
]
