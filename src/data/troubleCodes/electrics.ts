import {SENSOR, type Story} from './stories'

/** Battery and charging, starting, control units, switches, air conditioning. */
export const ELECTRICS: readonly Story[] = [
  {
    system: 'electrical',
    severity: 'warn',
    can_drive: 'caution',
    warning: 'stalling',
    advice:
      'Điện áp trên xe thấp: bình ắc-quy yếu, cọc bình lỏng hoặc máy phát sạc không đủ. Máy đang nổ mà đèn bình sáng thì tắt bớt đèn, máy lạnh và đi thẳng về gara, vì hết điện là xe tắt. Đo điện áp mất một phút, biết ngay bình hay máy phát.',
    cost: [0, 8000],
    steps: [
      'Lắc thử hai cọc bình: lỏng hay đóng bột trắng thì vệ sinh, siết lại.',
      'Đo hai cọc: tắt máy khoảng 12,4-12,7V, nổ máy phải lên 13,5-14,8V.',
      'Bình đã dùng quá 3 năm thì nên thay trước khi nằm đường.',
    ],
    codes: {
      P0562: ['System voltage low', 'Điện áp trên xe quá thấp'],
      P0560: ['System voltage', 'Điện áp trên xe bất thường'],
      P0561: ['System voltage unstable', 'Điện áp trên xe lên xuống thất thường'],
      P2503: ['Charging system voltage low', 'Điện áp sạc quá thấp'],
      P0620: ['Generator control circuit', 'Lỗi mạch điều khiển máy phát'],
      P0621: ['Generator lamp/L terminal circuit', 'Lỗi mạch đèn báo sạc'],
      P0622: ['Generator field/F terminal circuit', 'Lỗi mạch kích từ máy phát'],
      P0625: ['Generator field/F terminal circuit low', 'Mạch kích từ máy phát: tín hiệu quá thấp'],
      P0626: ['Generator field/F terminal circuit high', 'Mạch kích từ máy phát: tín hiệu quá cao'],
    },
  },
  {
    system: 'electrical',
    severity: 'warn',
    can_drive: 'caution',
    warning: 'battery',
    advice:
      'Máy phát sạc quá mạnh, tiết chế gần như chắc hỏng. Điện cao làm sôi bình, cháy bóng đèn và hộp điều khiển đắt tiền. Tắt bớt thiết bị, đi quãng ngắn nhất về gara. Ngửi thấy mùi trứng thối từ bình thì dừng xe, tắt máy, tránh xa lửa.',
    cost: [500, 8000],
    codes: {
      P2504: ['Charging system voltage high', 'Điện áp sạc quá cao'],
      P0563: ['System voltage high', 'Điện áp trên xe quá cao - máy phát sạc quá mức'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Mạch đề có vấn đề, có lúc bấm đề mà máy im re. Rơ-le đề và công tắc số N/P là hai chỗ rẻ nên xem trước. Đang nổ thì xe chạy bình thường, nhưng đừng tắt máy ở chỗ khó gọi người giúp.',
    cost: [100, 4500],
    steps: [
      'Xe số tự động: đạp phanh, chuyển sang N rồi thử đề lại.',
      'Bấm đề mà đèn trong xe mờ hẳn thì là bình yếu, không phải mạch đề.',
    ],
    codes: {
      P0512: ['Starter request circuit', 'Lỗi tín hiệu yêu cầu đề'],
      P0615: ['Starter relay circuit', 'Lỗi mạch rơ-le đề'],
      P0616: ['Starter relay circuit low', 'Mạch rơ-le đề: tín hiệu quá thấp'],
      P0617: ['Starter relay circuit high', 'Mạch rơ-le đề: tín hiệu quá cao'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Xe không nhận chìa khoá nên khoá máy chống trộm. Thử chìa dự phòng trước; nổ được thì lỗi ở chip hoặc pin của chìa kia. Cả hai chìa đều không được thì thợ khoá có máy cài lại, khỏi cần thay hộp điều khiển.',
    cost: [50, 5000],
    steps: [
      'Bỏ chìa khác và thẻ từ ra khỏi chùm, áp sát chìa vào nút đề rồi thử lại.',
      'Thay pin chìa khoá (thường CR2032, CR2025 hoặc CR1632).',
    ],
    codes: {
      P0513: ['Incorrect immobilizer key', 'Chìa khoá không đúng mã chống trộm'],
      P0633: ['Immobilizer key not programmed - ECM/PCM', 'Chìa khoá chưa được cài vào ECU'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    warning: 'stalling',
    advice:
      'Hộp điều khiển máy (ECU) tự thấy mình có lỗi. Đừng vội thay: nguồn yếu, mát kém hoặc nước vào giắc gây ra đúng mã này. Yêu cầu gara đo nguồn và mát trước, thử cập nhật phần mềm, rồi mới gửi thợ điện tử sửa hộp. Xe có thể chết máy bất ngờ nên tránh đi xa.',
    cost: [300, 25000],
    codes: {
      P0601: ['Internal control module memory checksum error', 'ECU: bộ nhớ bị sai'],
      P0602: ['Control module programming error', 'ECU chưa được nạp đúng phần mềm'],
      P0604: ['Internal control module random access memory (RAM) error', 'ECU: lỗi bộ nhớ tạm'],
      P0605: [
        'Internal control module read only memory (ROM) error',
        'ECU: lỗi bộ nhớ chương trình',
      ],
      P0606: ['Control module processor', 'ECU: lỗi bộ xử lý'],
      P0607: ['Control module performance', 'ECU làm việc không đúng'],
      P060A: [
        'Internal control module monitoring processor performance',
        'ECU: bộ xử lý giám sát làm việc không đúng',
      ],
      P060B: [
        'Internal control module A/D processing performance',
        'ECU đọc tín hiệu cảm biến không đúng',
      ],
    },
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'ECU mất bộ nhớ vì từng bị cắt điện, thường sau khi thay bình. Xoá mã rồi chạy vài ngày cho xe tự học lại. Không thay bình mà mã cứ về thì kiểm tra cầu chì nguồn nuôi ECU và cọc bình.',
    cost: [0, 1000],
    steps: ['Siết lại cọc bình, xem cầu chì ghi ECU-B hoặc BACK UP.'],
    codes: {
      P0603: [
        'Internal control module keep alive memory (KAM) error',
        'ECU mất bộ nhớ đã học - thường do tháo bình',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Nguồn 5V nuôi các cảm biến bị sụt hoặc chập, nên nhiều cảm biến cùng báo lỗi một lúc. Đừng thay từng cái theo mã. Thợ rút lần lượt từng giắc cảm biến: rút cái nào mà điện áp trở lại thì đó là cái chập.',
    cost: [300, 5000],
    codes: {
      P0641: ['Sensor reference voltage A circuit/open', 'Nguồn 5V cảm biến A bị hở mạch'],
      P0642: ['Sensor reference voltage A circuit low', 'Nguồn 5V cảm biến A quá thấp - nghi chập'],
      P0643: ['Sensor reference voltage A circuit high', 'Nguồn 5V cảm biến A quá cao'],
      P0651: ['Sensor reference voltage B circuit/open', 'Nguồn 5V cảm biến B bị hở mạch'],
      P0652: ['Sensor reference voltage B circuit low', 'Nguồn 5V cảm biến B quá thấp - nghi chập'],
      P0653: ['Sensor reference voltage B circuit high', 'Nguồn 5V cảm biến B quá cao'],
      P0697: ['Sensor reference voltage C circuit/open', 'Nguồn 5V cảm biến C bị hở mạch'],
      P0698: ['Sensor reference voltage C circuit low', 'Nguồn 5V cảm biến C quá thấp - nghi chập'],
      P0699: ['Sensor reference voltage C circuit high', 'Nguồn 5V cảm biến C quá cao'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    warning: 'stalling',
    advice:
      'Rơ-le chính cấp điện cho ECU chập chờn. Khi nó nhả, máy tắt ngay như bị rút chìa. Rơ-le chỉ vài trăm nghìn và cắm là xong, nên thay trước khi tìm dây.',
    cost: [100, 2000],
    steps: [
      'Tìm rơ-le ghi EFI hoặc MAIN trong hộp cầu chì, đổi chỗ với rơ-le cùng mã số xem mã có hết không.',
    ],
    codes: {
      P0685: ['ECM/PCM power relay control circuit/open', 'Hở mạch điều khiển rơ-le nguồn ECU'],
      P0686: ['ECM/PCM power relay control circuit low', 'Rơ-le nguồn ECU: tín hiệu quá thấp'],
      P0687: ['ECM/PCM power relay control circuit high', 'Rơ-le nguồn ECU: tín hiệu quá cao'],
      P0688: ['ECM/PCM power relay sense circuit/open', 'ECU không thấy điện từ rơ-le nguồn'],
      P0689: ['ECM/PCM power relay sense circuit low', 'Điện từ rơ-le nguồn ECU quá thấp'],
      P0690: ['ECM/PCM power relay sense circuit high', 'Điện từ rơ-le nguồn ECU quá cao'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'Công tắc bàn đạp phanh báo sai. Hậu quả là đèn phanh không sáng hoặc sáng mãi, ga tự động không vào, xe số tự động không gạt khỏi P. Đèn phanh không sáng rất dễ bị tông đuôi, nên kiểm tra ngay hôm nay. Công tắc rẻ, thay 10 phút.',
    cost: [100, 1000],
    steps: [
      'Lùi xe sát tường lúc tối rồi đạp phanh, nhìn ánh đỏ hắt lên tường.',
      'Đèn phanh không sáng: xem cầu chì ghi STOP.',
    ],
    codes: {
      P0504: ['Brake switch A/B correlation', 'Hai công tắc phanh báo không khớp nhau'],
      P0571: ['Brake switch A circuit', 'Lỗi mạch công tắc phanh A'],
      P0572: ['Brake switch A circuit low', 'Công tắc phanh A: tín hiệu quá thấp'],
      P0573: ['Brake switch A circuit high', 'Công tắc phanh A: tín hiệu quá cao'],
      P0703: ['Brake switch B circuit', 'Lỗi mạch công tắc phanh B'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    advice:
      'ECU mất tín hiệu tốc độ: kim đồng hồ có thể đứng yên, hộp số sang số giật, trợ lực lái nặng nhẹ thất thường. Trên nhiều xe đời mới, tín hiệu này lấy từ cảm biến ABS ở bánh, nên đèn ABS sáng cùng thì sửa chỗ đó trước.',
    cost: [300, 3000],
    steps: ['Nhìn tốc độ GPS trong ứng dụng để khỏi chạy quá tốc độ khi đồng hồ xe báo sai.'],
    codes: {
      P0500: ['Vehicle speed sensor A', 'Lỗi cảm biến tốc độ xe'],
      P0501: ['Vehicle speed sensor A range/performance', 'Cảm biến tốc độ xe báo sai'],
      P0502: ['Vehicle speed sensor A circuit low', 'Cảm biến tốc độ xe: tín hiệu quá thấp'],
      P0503: ['Vehicle speed sensor A intermittent/erratic/high', 'Cảm biến tốc độ xe chập chờn'],
    },
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Máy lạnh có thể không mát vì ECU không cho lốc chạy. Hết ga lạnh là lý do phổ biến nhất: tìm chỗ xì rồi mới nạp, nạp suông thì vài tháng lại hết. Không ảnh hưởng gì tới máy.',
    cost: [300, 6000],
    steps: [
      'Bật máy lạnh, nghe tiếng tách của lốc và xem quạt trước két có quay không.',
      'Nhìn các đầu ống máy lạnh: chỗ dính dầu bụi là chỗ xì ga.',
    ],
    codes: {
      P0530: ['A/C refrigerant pressure sensor A circuit', 'Lỗi mạch cảm biến áp suất ga máy lạnh'],
      P0531: [
        'A/C refrigerant pressure sensor A circuit range/performance',
        'Cảm biến áp suất ga máy lạnh báo sai',
      ],
      P0532: [
        'A/C refrigerant pressure sensor A circuit low',
        'Áp suất ga máy lạnh: tín hiệu quá thấp',
      ],
      P0533: [
        'A/C refrigerant pressure sensor A circuit high',
        'Áp suất ga máy lạnh: tín hiệu quá cao',
      ],
      P0534: ['A/C refrigerant charge loss', 'Máy lạnh bị xì mất ga'],
      P0645: ['A/C clutch relay control circuit', 'Lỗi mạch rơ-le lốc lạnh'],
      P0646: ['A/C clutch relay control circuit low', 'Rơ-le lốc lạnh: tín hiệu quá thấp'],
      P0647: ['A/C clutch relay control circuit high', 'Rơ-le lốc lạnh: tín hiệu quá cao'],
    },
    parts: [['P0535', SENSOR, 'A/C evaporator temperature sensor', 'cảm biến nhiệt độ dàn lạnh']],
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Công tắc áp suất trợ lực lái báo sai nên máy không bù ga khi bạn đánh hết lái, có thể hơi rung lúc quay đầu. Xem mức dầu trợ lực trước, thiếu dầu là có chỗ rò.',
    cost: [200, 1500],
    steps: ['Mở nắp bình dầu trợ lực khi máy nguội, dầu phải ngang vạch COLD.'],
    codes: {
      P0550: [
        'Power steering pressure sensor/switch circuit',
        'Lỗi mạch cảm biến áp suất trợ lực lái',
      ],
      P0551: [
        'Power steering pressure sensor/switch circuit range/performance',
        'Cảm biến áp suất trợ lực lái báo sai',
      ],
      P0552: [
        'Power steering pressure sensor/switch circuit low',
        'Cảm biến áp suất trợ lực lái: tín hiệu quá thấp',
      ],
      P0553: [
        'Power steering pressure sensor/switch circuit high',
        'Cảm biến áp suất trợ lực lái: tín hiệu quá cao',
      ],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    codes: {
      P0219: ['Engine overspeed condition', 'Máy từng bị ép quá vòng tua cho phép'],
      P0650: ['Malfunction indicator lamp (MIL) control circuit', 'Lỗi mạch đèn báo lỗi động cơ'],
      P0654: ['Engine RPM output circuit', 'Lỗi mạch xuất tín hiệu vòng tua'],
      P2610: ['ECM/PCM engine off timer performance', 'Đồng hồ đếm giờ tắt máy của ECU chạy sai'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    codes: {
      P0600: ['Serial communication link', 'Các hộp điều khiển mất liên lạc với nhau'],
      P0634: ['PCM/ECM/TCM internal temperature too high', 'Hộp điều khiển quá nóng'],
      P0657: ['Actuator supply voltage A circuit/open', 'Hở mạch điện cấp cho các van và mô-tơ'],
      P0658: ['Actuator supply voltage A circuit low', 'Điện cấp cho các van và mô-tơ quá thấp'],
      P0659: ['Actuator supply voltage A circuit high', 'Điện cấp cho các van và mô-tơ quá cao'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'caution',
    warning: 'brakes',
    advice:
      'ECU không chắc bầu trợ lực phanh còn đủ hơi. Thử lúc xe đứng yên, máy đang nổ: bàn đạp cứng ngắc thì đừng chạy, gọi cứu hộ, vì xe cần quãng dài hơn nhiều mới dừng được. Bàn đạp vẫn êm thì thường chỉ là cảm biến hoặc ống hơi của bầu bị nứt: đi chậm, giữ khoảng cách, về gara trong ngày.',
    cost: [200, 8000],
    parts: [
      ['P0555', SENSOR, 'Brake booster pressure sensor', 'cảm biến áp suất bầu trợ lực phanh'],
    ],
  },
  {
    severity: 'info',
    can_drive: 'yes',
    advice:
      'Nút ga tự động (cruise control) trên vô lăng báo sai, nên xe không cho bật. Mọi thứ khác vẫn bình thường. Nước ngọt hay cà phê đổ vào cụm nút là chuyện hay gặp.',
    cost: [200, 2500],
    steps: ['Bấm từng nút xem có nút nào bị dính, không nảy lên.'],
    codes: {
      P0564: ['Cruise control multi-function input A circuit', 'Lỗi mạch cụm nút ga tự động'],
      P0565: ['Cruise control ON signal', 'Lỗi tín hiệu nút bật ga tự động'],
      P0566: ['Cruise control OFF signal', 'Lỗi tín hiệu nút tắt ga tự động'],
      P0567: ['Cruise control RESUME signal', 'Lỗi tín hiệu nút tiếp tục (RESUME)'],
      P0568: ['Cruise control SET signal', 'Lỗi tín hiệu nút đặt tốc độ (SET)'],
    },
  },
  {
    severity: 'warn',
    can_drive: 'yes',
    advice:
      'Hộp điều khiển chưa được khai đúng cấu hình hoặc số khung, thường sau khi thay hộp cũ từ xe khác hay nạp lại phần mềm. Gara có máy của hãng khai lại là xong, không phải thay gì.',
    cost: [300, 2000],
    steps: ['Quay lại nơi vừa sửa ECU và đưa họ số khung trên đăng ký xe.'],
    codes: {
      P0610: ['Control module vehicle options error', 'ECU khai sai cấu hình xe'],
      P0630: [
        'VIN not programmed or incompatible - ECM/PCM',
        'ECU chưa có số khung hoặc số khung không khớp',
      ],
    },
  },
]
