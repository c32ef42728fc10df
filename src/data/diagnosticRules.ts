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
  /** Of the engine; null while it rests. */
  | 'secondsSinceStart'
  | 'secondsAtRest'
  /** By an engine that hasn't been warm since, without the time in which it only braked. */
  | 'secondsDrivenCold'
  /** At a normal temperature, since the running engine was too hot or had lost its coolant. */
  | 'secondsCooled'
  | 'outsideTempC'

/** Limits that the rules share with the words beside a reading. */
export const LIMITS = {
  /** Below it the starter turns the engine, or nothing does. */
  runningRpm: 400,
  idleRpm: {low: 500, high: 1200},
  /** None loses `lostFall` degrees within a minute while it has its water, unless its thermostat opens late. */
  coolantC: {warm: 80, high: 105, tooHigh: 110, lostFall: 20},
  /**
   * Since about 2015 alternators of many makes let a full battery rest between 12.2 and 12.9 V, but rise to `charges`
   * now and then. Once they have charged it, some let it sink to `rests` before they do so again. One that is dead lets
   * it fall on.
   */
  chargingVolts: {rests: 12, none: 12.2, weak: 12.8, charges: 13, high: 15, tooHigh: 15.5},
} as const
const {runningRpm, idleRpm, coolantC, chargingVolts} = LIMITS

/** An alternator may set in more than a minute after the engine. */
export const CHARGES_AFTER_S = 120
/** By then a sound engine is warm, unless it is cold outside. */
export const WARM_AFTER_S = 600
/** A thermostat that is stuck open shows then: at 12 °C outside, a sound diesel was seen to take 500 s. */
const WARM_AFTER_DRIVING_S = 900
/** Until then, a sensor that reads normal may stand dry in an engine that is getting hot. */
export const COOLS_AGAIN_AFTER_S = 300
/** More than one reading: a single one may be wrong. */
const TWO_READINGS = 1

/** What idles fast by design: a hybrid charges its battery, and small engines need the revs. */
export type IdlesFast = 'hybrid' | 'motorbike'

type Condition = {signal: RuleSignal; op: 'gt' | 'gte' | 'lt' | 'lte'; value: number}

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
  /** Otherwise the car shows neither that it has the fault nor that it hasn't. */
  judged_while?: readonly Condition[]
  /** All must hold. */
  conditions: readonly Condition[]
  /**
   * For so long they must have held whenever that could be judged: a moment's dip or one touch of the throttle is no
   * fault. Whatever speaks of the fault waits for it.
   */
  lasts_seconds?: number
  /**
   * When it is over. Whatever lies between this and `conditions` changes nothing, so that no warning comes and goes at
   * its limit. Where there is none, it is over once the car shows that `conditions` no longer hold.
   */
  ends_when?: readonly Condition[]
  /** For so long that must hold. Otherwise a good reading is enough, and 20 s where a warning was given. */
  ends_after_seconds?: number
  not_for?: readonly IdlesFast[]
  /** The rule that says the same, only worse: then this one needn't. */
  worse_is?: string
  /** Why the limits are what they are. */
  source: string
  /** The trouble code whose symptom it is. */
  related_dtc?: string
  /** The rule's limits are still being tuned. */
  beta: boolean
}

/** Warns of nothing, but is put into words beside the revs. Engines that stop at lights pass through it. */
export const LOW_IDLE = {
  id: 'low-idle',
  required_signals: ['rpm', 'speedKmh'],
  min_session_seconds: 0,
  conditions: [
    {signal: 'speedKmh', op: 'lte', value: 0},
    {signal: 'rpm', op: 'gte', value: runningRpm},
    {signal: 'rpm', op: 'lt', value: idleRpm.low},
  ],
  lasts_seconds: TWO_READINGS,
} satisfies Partial<DiagnosticRule>

/** No fault yet, but nobody may say that all is well. */
export const DOUBTS = [
  LOW_IDLE,
  {
    id: 'high-coolant',
    required_signals: ['coolantTempC'],
    min_session_seconds: 0,
    conditions: [{signal: 'coolantTempC', op: 'gte', value: coolantC.high}],
  },
  {
    id: 'cooling-unproven',
    required_signals: [],
    min_session_seconds: 0,
    conditions: [{signal: 'secondsCooled', op: 'lt', value: COOLS_AGAIN_AFTER_S}],
  },
  {
    id: 'battery-in-use',
    required_signals: ['rpm', 'controlModuleVoltage'],
    min_session_seconds: 0,
    judged_while: [{signal: 'rpm', op: 'gte', value: runningRpm}],
    conditions: [{signal: 'controlModuleVoltage', op: 'lt', value: 12.4}],
    lasts_seconds: 30,
    ends_when: [{signal: 'controlModuleVoltage', op: 'gte', value: chargingVolts.charges}],
  },
  {
    id: 'high-voltage',
    required_signals: ['rpm', 'controlModuleVoltage'],
    min_session_seconds: 0,
    judged_while: [{signal: 'rpm', op: 'gte', value: runningRpm}],
    conditions: [{signal: 'controlModuleVoltage', op: 'gt', value: chargingVolts.high}],
  },
  {
    id: 'flat-battery',
    required_signals: ['controlModuleVoltage'],
    min_session_seconds: 0,
    conditions: [{signal: 'controlModuleVoltage', op: 'lt', value: 11.8}],
    // The starter takes it lower for a moment.
    lasts_seconds: 10,
  },
] satisfies Partial<DiagnosticRule>[]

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
  version: 5,
  rules: [
    {
      id: 'charging-voltage-low',
      title_vi: 'Điện áp sạc thấp - nghi máy phát yếu',
      action_vi:
        'Điện áp khi máy nổ trong khoảng 12.2-12.8V: máy phát sạc YẾU. Kiểm tra máy phát, dây curoa và cọc ắc-quy. Nguy cơ hết điện giữa đường.',
      severity: 'warn',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: CHARGES_AFTER_S,
      judged_while: [
        {signal: 'rpm', op: 'gte', value: runningRpm},
        {signal: 'secondsSinceStart', op: 'gte', value: CHARGES_AFTER_S},
      ],
      conditions: [{signal: 'controlModuleVoltage', op: 'lt', value: chargingVolts.weak}],
      lasts_seconds: 300,
      ends_when: [{signal: 'controlModuleVoltage', op: 'gte', value: chargingVolts.charges}],
      worse_is: 'charging-voltage-critical-low',
      source:
        'Máy phát khỏe giữ 13.5-14.7V khi máy nổ. Máy phát thông minh để ắc-quy đầy nghỉ ở 12.2-12.9V, nhưng thỉnh thoảng vẫn sạc trên 13V. Ngưỡng 400 vòng/phút loại lúc đề máy nhưng vẫn tính cả lúc chạy không tải.',
      beta: true,
    },
    {
      id: 'charging-voltage-critical-low',
      title_vi: 'Điện áp sạc rất thấp - nghi máy phát KHÔNG sạc',
      action_vi:
        'Điện áp khi máy nổ dưới 12.2V (thấp hơn cả điện áp ắc-quy lúc nghỉ): máy phát gần như không phát điện, ắc-quy đang cạn dần - xe có thể chết máy và KHÔNG đề lại được. Về nơi an toàn hoặc gọi cứu hộ, kiểm tra máy phát + curoa ngay.',
      severity: 'critical',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: CHARGES_AFTER_S,
      judged_while: [
        {signal: 'rpm', op: 'gte', value: runningRpm},
        {signal: 'secondsSinceStart', op: 'gte', value: CHARGES_AFTER_S},
      ],
      conditions: [{signal: 'controlModuleVoltage', op: 'lt', value: chargingVolts.none}],
      lasts_seconds: 30,
      ends_when: [{signal: 'controlModuleVoltage', op: 'gte', value: chargingVolts.charges}],
      // Worn brushes charge for a few seconds now and then.
      ends_after_seconds: 15,
      source:
        'Ắc-quy 12V nghỉ ở khoảng 12.4-12.7V: thấp hơn khi máy nổ nghĩa là đang xả. Xe khỏe cũng tụt xuống 12.1V trong 6-16 giây khi quay đầu, đỗ xe.',
      beta: true,
    },
    {
      id: 'charging-voltage-high',
      title_vi: 'Điện áp sạc quá cao - nghi tiết chế lỗi',
      action_vi:
        'Điện áp vượt 15.5V hại ắc-quy và thiết bị điện tử. Kiểm tra tiết chế/máy phát sớm.',
      severity: 'critical',
      can_drive: 'caution',
      required_signals: ['rpm', 'controlModuleVoltage'],
      min_session_seconds: CHARGES_AFTER_S,
      judged_while: [
        {signal: 'rpm', op: 'gte', value: 600},
        {signal: 'secondsSinceStart', op: 'gte', value: CHARGES_AFTER_S},
      ],
      conditions: [{signal: 'controlModuleVoltage', op: 'gt', value: chargingVolts.tooHigh}],
      lasts_seconds: 30,
      ends_when: [{signal: 'controlModuleVoltage', op: 'lte', value: chargingVolts.high}],
      source: 'Tiết chế bình thường giới hạn điện áp sạc dưới 15V, lúc trời lạnh có thể hơn.',
      beta: true,
    },
    {
      id: 'engine-overheat',
      title_vi: 'Động cơ quá nhiệt',
      action_vi:
        'Nước làm mát vượt 110°C: dừng xe an toàn, KHÔNG mở nắp két nước khi máy nóng. Kiểm tra nước làm mát, quạt, van hằng nhiệt.',
      severity: 'critical',
      can_drive: 'stop',
      required_signals: ['coolantTempC'],
      min_session_seconds: 0,
      judged_while: [{signal: 'secondsAtRest', op: 'lte', value: 0}],
      conditions: [{signal: 'coolantTempC', op: 'gte', value: coolantC.tooHigh}],
      lasts_seconds: TWO_READINGS,
      ends_when: [
        {signal: 'coolantTempC', op: 'lt', value: coolantC.high},
        // Whoever has stopped because of it must be warned of the radiator cap until the engine has cooled.
        {signal: 'secondsAtRest', op: 'lte', value: 0},
      ],
      source:
        'Nước làm mát bình thường ở khoảng 80-104°C. Máy vừa tắt còn nóng thêm vài phút vì nước không chảy.',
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
      required_signals: ['rpm', 'coolantTempC', 'outsideTempC'],
      min_session_seconds: WARM_AFTER_DRIVING_S,
      judged_while: [
        {signal: 'rpm', op: 'gte', value: 600},
        {signal: 'secondsDrivenCold', op: 'gte', value: WARM_AFTER_DRIVING_S},
        {signal: 'outsideTempC', op: 'gte', value: 10},
      ],
      conditions: [{signal: 'coolantTempC', op: 'lt', value: 70}],
      lasts_seconds: TWO_READINGS,
      ends_when: [{signal: 'coolantTempC', op: 'gte', value: coolantC.warm}],
      source:
        'Máy bình thường đạt nhiệt độ làm việc trong vòng 10 phút chạy, trừ khi trời lạnh dưới 10°C. Chạy không tải thì lâu hơn.',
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
      judged_while: [
        {signal: 'speedKmh', op: 'lte', value: 0},
        {signal: 'coolantTempC', op: 'gte', value: 80},
        {signal: 'throttlePct', op: 'lte', value: 20},
      ],
      conditions: [{signal: 'rpm', op: 'gt', value: idleRpm.high}],
      lasts_seconds: 60,
      ends_when: [
        {signal: 'speedKmh', op: 'lte', value: 0},
        {signal: 'rpm', op: 'gte', value: runningRpm},
        {signal: 'rpm', op: 'lte', value: 1100},
      ],
      not_for: ['hybrid', 'motorbike'],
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
      ends_when: [{signal: 'oilTempC', op: 'lt', value: 115}],
      source: 'Dầu máy thường làm việc ở khoảng 90-115°C.',
      beta: true,
    },
  ],
}
