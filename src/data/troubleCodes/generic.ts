import type {DtcGenericEntry} from './records'

type Family = Pick<DtcGenericEntry, 'group' | 'causes_en' | 'symptoms_en'> & {
  codes: Readonly<Record<string, string>>
}

/** Codes whose meaning is certain, while how much they matter depends on the car. */
const FAMILIES: readonly Family[] = [
  {
    group: 'powertrain',
    causes_en: [
      'Worn spark plug or weak ignition coil',
      'Clogged or dead injector',
      'Low compression',
    ],
    symptoms_en: ['Engine shakes and lacks power', 'Check engine light flashes in bad cases'],
    codes: {
      P0309: 'Cylinder 9 misfire detected',
      P0310: 'Cylinder 10 misfire detected',
      P0311: 'Cylinder 11 misfire detected',
      P0312: 'Cylinder 12 misfire detected',
    },
  },
  {
    group: 'powertrain',
    causes_en: ['Loose or wet connector', 'Broken wire', 'Injector coil burnt out'],
    symptoms_en: ['Engine runs unevenly', 'Higher consumption'],
    codes: {
      P0209: 'Cylinder 9 injector circuit/open',
      P0210: 'Cylinder 10 injector circuit/open',
      P0211: 'Cylinder 11 injector circuit/open',
      P0212: 'Cylinder 12 injector circuit/open',
      P0213: 'Cold start injector 1',
      P0214: 'Cold start injector 2',
      P2146: 'Fuel injector group A supply voltage circuit/open',
      P2149: 'Fuel injector group B supply voltage circuit/open',
      P2152: 'Fuel injector group C supply voltage circuit/open',
    },
  },
  {
    group: 'powertrain',
    causes_en: ['Ignition coil failing', 'Wire chafed through or connector corroded'],
    symptoms_en: ['One cylinder misfires', 'Rough idle'],
    codes: {
      P2300: 'Ignition coil A primary control circuit low',
      P2301: 'Ignition coil A primary control circuit high',
      P2303: 'Ignition coil B primary control circuit low',
      P2304: 'Ignition coil B primary control circuit high',
      P2306: 'Ignition coil C primary control circuit low',
      P2307: 'Ignition coil C primary control circuit high',
      P2309: 'Ignition coil D primary control circuit low',
      P2310: 'Ignition coil D primary control circuit high',
    },
  },
  {
    group: 'powertrain',
    causes_en: [
      'Air leak behind the throttle',
      'Dirty throttle body',
      'Throttle not relearnt after work on it',
    ],
    symptoms_en: ['Idle speed wanders', 'Reduced power'],
    codes: {
      P2107: 'Throttle actuator control module processor',
      P2108: 'Throttle actuator control module performance',
      P2109: 'Throttle/pedal position sensor A minimum stop performance',
      P2172: 'Throttle actuator control system - sudden high air flow detected',
      P2173: 'Throttle actuator control system - high air flow detected',
      P2174: 'Throttle actuator control system - sudden low air flow detected',
      P2175: 'Throttle actuator control system - low air flow detected',
    },
  },
  {
    group: 'powertrain',
    causes_en: ['Leak detection pump or its valve worn', 'Water or dirt in the charcoal canister'],
    symptoms_en: ['Usually none but the lit lamp', 'Smell of petrol near the car'],
    codes: {
      P2400: 'Evaporative emission system leak detection pump control circuit/open',
      P2401: 'Evaporative emission system leak detection pump control circuit low',
      P2402: 'Evaporative emission system leak detection pump control circuit high',
      P2419: 'Evaporative emission system switching valve control circuit low',
      P2420: 'Evaporative emission system switching valve control circuit high',
      P2421: 'Evaporative emission system vent valve stuck open',
      P2422: 'Evaporative emission system vent valve stuck closed',
    },
  },
  {
    group: 'powertrain',
    causes_en: ['Moisture in the air pump or its valve', 'Blocked passage to the exhaust'],
    symptoms_en: ['Usually none but the lit lamp', 'Noise from the air pump after a cold start'],
    codes: {
      P2440: 'Secondary air injection system switching valve stuck open (bank 1)',
      P2441: 'Secondary air injection system switching valve stuck closed (bank 1)',
      P2442: 'Secondary air injection system switching valve stuck open (bank 2)',
      P2443: 'Secondary air injection system switching valve stuck closed (bank 2)',
      P2444: 'Secondary air injection system pump stuck on',
      P2445: 'Secondary air injection system pump stuck off',
    },
  },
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
    group: 'network',
    causes_en: [
      'Weak battery',
      'Blown fuse of that control module',
      'Loose connector or damaged data line',
    ],
    symptoms_en: [
      'That system does not work or shows its lamp',
      'Several codes of this kind at once',
    ],
    codes: {
      U0102: 'Lost communication with transfer case control module',
      U0104: 'Lost communication with cruise control module',
      U0105: 'Lost communication with fuel injector control module',
      U0106: 'Lost communication with glow plug control module',
      U0107: 'Lost communication with throttle actuator control module',
      U0109: 'Lost communication with fuel pump control module',
      U0110: 'Lost communication with drive motor control module A',
      U0111: 'Lost communication with battery energy control module A',
      U0114: 'Lost communication with four-wheel drive clutch control module',
      U0127: 'Lost communication with tire pressure monitor module',
      U0128: 'Lost communication with park brake control module',
      U0129: 'Lost communication with brake system control module',
      U0132: 'Lost communication with suspension control module A',
      U0141: 'Lost communication with body control module A',
      U0142: 'Lost communication with body control module B',
      U0146: 'Lost communication with gateway A',
      U0154: 'Lost communication with restraints occupant classification system module',
      U0159: 'Lost communication with parking assist control module A',
      U0168: 'Lost communication with vehicle security control module',
      U0235: 'Lost communication with cruise control front distance range sensor',
      U0293: 'Lost communication with hybrid/EV powertrain control module',
    },
  },
]

export const GENERIC: readonly DtcGenericEntry[] = FAMILIES.flatMap(({codes, ...family}) =>
  Object.entries(codes).map(([code, en]) => ({code, en, ...family})),
)
