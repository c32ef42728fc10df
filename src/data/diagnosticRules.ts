/** Worst last. */
export const SEVERITIES = ['info', 'warn', 'critical'] as const
export const CAN_DRIVE = ['yes', 'caution', 'stop'] as const

export type RuleSignal =
  | 'rpm'
  | 'speedKmh'
  | 'engineLoadPct'
  | 'coolantTempC'
  | 'throttlePct'
  | 'controlModuleVoltage'
  | 'oilTempC'

export type DiagnosticRule = {
  /** Names its texts in the dictionaries. */
  id: string
  title_vi: string
  action_vi: string
  severity: (typeof SEVERITIES)[number]
  can_drive: (typeof CAN_DRIVE)[number]
  /** Nothing is said while one of them is unknown. */
  required_signals: readonly RuleSignal[]
  /** With the engine running. */
  min_session_seconds: number
  /** All must hold. */
  conditions: readonly {signal: RuleSignal; op: 'gt' | 'gte' | 'lt' | 'lte'; value: number}[]
  /** Why the limits are what they are. */
  source: string
  /** The trouble code whose symptom it is. */
  related_dtc?: string
  /** Its limits are still being tuned. */
  beta: boolean
}

type DiagnosticRuleSet = {
  _generated: string
  source_hash: string
  synced_at: string
  version: number
  rules: readonly DiagnosticRule[]
}

/** For phones that have never reached the server, whose own list takes its place. */
export const DIAGNOSTIC_RULES: DiagnosticRuleSet = {
  _generated: 'Offline fallback only: the list of the server holds.',
  source_hash: '2964db1c64ae',
  synced_at: '2026-08-12T07:49:36.943Z',
  version: 3,
  rules: [
    {
      id: 'charging-voltage-low',
      title_vi: 'Điện áp sạc thấp - nghi máy phát yếu',
      action_vi:
        'Điện áp khi máy nổ trong khoảng 12.4-13.2V: máy phát sạc YẾU. Kiểm tra máy phát, dây curoa và cọc ắc-quy. Nguy cơ hết điện giữa đường.',
      severity: 'warn',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: 120,
      conditions: [
        {signal: 'rpm', op: 'gte', value: 400},
        {signal: 'controlModuleVoltage', op: 'gte', value: 12.4},
        {signal: 'controlModuleVoltage', op: 'lt', value: 13.2},
      ],
      source:
        'Máy phát khỏe giữ 13.5-14.7V khi máy nổ. Ngưỡng 400 vòng/phút loại lúc đề máy nhưng vẫn tính cả lúc chạy không tải.',
      beta: true,
    },
    {
      id: 'charging-voltage-critical-low',
      title_vi: 'Điện áp sạc rất thấp - nghi máy phát KHÔNG sạc',
      action_vi:
        'Điện áp khi máy nổ dưới 12.4V (thấp hơn cả điện áp ắc-quy lúc nghỉ): máy phát gần như không phát điện, ắc-quy đang cạn dần - xe có thể chết máy và KHÔNG đề lại được. Về nơi an toàn hoặc gọi cứu hộ, kiểm tra máy phát + curoa ngay.',
      severity: 'critical',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: 60,
      conditions: [
        {signal: 'rpm', op: 'gte', value: 400},
        {signal: 'controlModuleVoltage', op: 'lt', value: 12.4},
      ],
      source: 'Ắc-quy 12V nghỉ ở khoảng 12.4-12.7V: thấp hơn khi máy nổ nghĩa là đang xả.',
      beta: true,
    },
    {
      id: 'charging-voltage-high',
      title_vi: 'Điện áp sạc quá cao - nghi tiết chế lỗi',
      action_vi:
        'Điện áp vượt 15.0V hại ắc-quy và thiết bị điện tử. Kiểm tra tiết chế/máy phát sớm.',
      severity: 'critical',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: 60,
      conditions: [
        {signal: 'rpm', op: 'gte', value: 600},
        {signal: 'controlModuleVoltage', op: 'gt', value: 15},
      ],
      source: 'Tiết chế bình thường giới hạn điện áp sạc dưới 15V.',
      beta: true,
    },
    {
      id: 'engine-overheat',
      title_vi: 'Động cơ quá nhiệt',
      action_vi:
        'Nước làm mát vượt 105°C: dừng xe an toàn, KHÔNG mở nắp két nước khi máy nóng. Kiểm tra nước làm mát, quạt, van hằng nhiệt.',
      severity: 'critical',
      can_drive: 'stop',
      required_signals: ['coolantTempC'],
      min_session_seconds: 0,
      conditions: [{signal: 'coolantTempC', op: 'gte', value: 105}],
      source: 'Nước làm mát bình thường ở khoảng 80-100°C.',
      related_dtc: 'P0217',
      beta: true,
    },
    {
      id: 'thermostat-stuck-open-suspect',
      title_vi: 'Máy lâu nóng - nghi van hằng nhiệt kẹt mở',
      action_vi:
        'Chạy hơn 10 phút mà nước làm mát chưa tới 70°C: kiểm tra van hằng nhiệt (triệu chứng của mã P0128). Hao xăng, mòn máy nhanh hơn.',
      severity: 'warn',
      can_drive: 'yes',
      required_signals: ['rpm', 'coolantTempC'],
      min_session_seconds: 600,
      conditions: [
        {signal: 'rpm', op: 'gte', value: 600},
        {signal: 'coolantTempC', op: 'lt', value: 70},
      ],
      source: 'Máy bình thường đạt nhiệt độ làm việc trong vòng 10 phút.',
      related_dtc: 'P0128',
      beta: true,
    },
    {
      id: 'high-idle-warm',
      title_vi: 'Vòng tua không tải cao bất thường khi máy đã ấm',
      action_vi:
        'Máy ấm, xe đứng yên mà vòng tua vượt 1200: nghi rò khí nạp sau bướm ga hoặc van không tải bẩn (triệu chứng P0507). Vệ sinh bướm ga/kiểm tra ống chân không.',
      severity: 'warn',
      can_drive: 'yes',
      required_signals: ['rpm', 'speedKmh', 'coolantTempC', 'throttlePct'],
      min_session_seconds: 180,
      conditions: [
        {signal: 'speedKmh', op: 'lte', value: 0},
        {signal: 'coolantTempC', op: 'gte', value: 80},
        {signal: 'rpm', op: 'gt', value: 1200},
        {signal: 'throttlePct', op: 'lte', value: 20},
      ],
      source: 'Máy ấm chạy không tải ở khoảng 650-900 vòng/phút, kể cả khi bật điều hòa.',
      related_dtc: 'P0507',
      beta: true,
    },
    {
      id: 'engine-oil-overheat-suspect',
      title_vi: 'Nhiệt độ dầu máy cao bất thường - nghi dầu xuống cấp nhanh',
      action_vi:
        'Nhiệt độ dầu máy vượt 120°C liên tục: dầu bắt đầu xuống cấp/oxy hoá nhanh hơn, giảm khả năng bôi trơn, tăng mài mòn động cơ. Kiểm tra mức dầu, hệ thống làm mát dầu (nếu có), tránh chạy tải nặng/kéo kéo dài cho tới khi kiểm tra. Không phải hư hỏng tức thời như quá nhiệt nước làm mát.',
      severity: 'warn',
      can_drive: 'caution',
      required_signals: ['oilTempC'],
      min_session_seconds: 120,
      conditions: [{signal: 'oilTempC', op: 'gte', value: 120}],
      source: 'Dầu máy thường làm việc ở khoảng 90-115°C.',
      beta: true,
    },
  ],
}
