import type {DtcGenericEntry} from './records'

type Family = Pick<DtcGenericEntry, 'group' | 'causes_en' | 'symptoms_en'> & {
  codes: Readonly<Record<string, string>>
}

/** The standard's meaning. Some makers use these numbers for something else, so theirs go first. */
const FAMILIES: readonly Family[] = [
  {
    group: 'powertrain',
    causes_en: [
      'Corroded high-voltage connector',
      'Failed sensor',
      'Damaged wiring near the drive unit',
    ],
    symptoms_en: ['Hybrid warning lamp', 'Reduced power'],
    codes: {
      P0A01: 'Motor electronics coolant temperature sensor circuit range/performance',
      P0A02: 'Motor electronics coolant temperature sensor circuit low',
      P0A03: 'Motor electronics coolant temperature sensor circuit high',
      P0A1B: 'Drive motor A control module',
      P0A1D: 'Hybrid/EV powertrain control module',
      P0A1F: 'Battery energy control module',
      P0A2B: 'Drive motor A temperature sensor circuit range/performance',
      P0A2C: 'Drive motor A temperature sensor circuit low',
      P0A2D: 'Drive motor A temperature sensor circuit high',
      P0A3F: 'Drive motor A position sensor circuit',
      P0AA1: 'Hybrid/EV battery positive contactor circuit stuck closed',
      P0AA4: 'Hybrid/EV battery negative contactor circuit stuck closed',
    },
  },
  {
    group: 'chassis',
    causes_en: [
      'Dirty or damaged wheel speed sensor',
      'Damaged sensor ring or wheel bearing',
      'Broken wire at the wheel',
    ],
    symptoms_en: ['ABS and traction lamps lit', 'No anti-lock braking'],
    codes: {
      C0031: 'Left front wheel speed sensor',
      C0034: 'Right front wheel speed sensor',
      C0037: 'Left rear wheel speed sensor',
      C003A: 'Right rear wheel speed sensor',
    },
  },
  {
    group: 'chassis',
    causes_en: ['Sensor not calibrated after work on steering or brakes', 'Loose connector'],
    symptoms_en: ['Stability control off', 'ABS lamp lit'],
    codes: {
      C0040: 'Brake pedal switch A',
      C0044: 'Brake pressure sensor A',
      C0051: 'Steering wheel position sensor',
      C0061: 'Lateral acceleration sensor',
      C0062: 'Longitudinal acceleration sensor',
      C0063: 'Yaw rate sensor',
    },
  },
  {
    group: 'body',
    causes_en: ['Worn spiral cable in the steering wheel', 'Loose yellow connector under a seat'],
    symptoms_en: ['Airbag lamp lit', 'The airbag may not open in a crash'],
    codes: {
      B0001: 'Driver frontal stage 1 deployment control',
      B0002: 'Driver frontal stage 2 deployment control',
      B0010: 'Passenger frontal stage 1 deployment control',
      B0011: 'Passenger frontal stage 2 deployment control',
    },
  },
]

export const GENERIC: readonly DtcGenericEntry[] = FAMILIES.flatMap(({codes, ...family}) =>
  Object.entries(codes).map(([code, en]) => ({code, en, ...family})),
)
