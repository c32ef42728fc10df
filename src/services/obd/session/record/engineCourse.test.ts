import type {LiveSnapshot} from '@/services/obd/elm327'
import {EngineCourse} from './engineCourse'

type Told = Partial<
  Pick<LiveSnapshot, 'rpm' | 'speedKmh' | 'coolantTempC' | 'engineLoadPct' | 'controlModuleVoltage'>
>
/** So many seconds of a reading every three; null while the link is lost. */
type Stretch = [seconds: number, told: Told | null]

function after(...stretches: readonly Stretch[]): EngineCourse {
  const engine = new EngineCourse()
  let second = 0
  for (const [seconds, told] of stretches)
    for (const end = second + seconds; second < end; second += 3) {
      const unknown = {
        oilTempC: null,
        engineLoadPct: null,
        throttlePct: null,
        controlModuleVoltage: null,
      }
      const reading = {rpm: 2000, speedKmh: 50, coolantTempC: 30, ...unknown, ...told}
      if (told) engine.follow({...reading, fuelLevelPct: null, timestamp: 0}, second * 1000)
    }
  return engine
}
const repeated = (times: number, ...stretches: Stretch[]) =>
  Array.from({length: times}, () => stretches).flat()
const driving: Told = {}
const atLights: Told = {rpm: 0, speedKmh: 0}

it.each<[string, Stretch[], number]>([
  ['a drive', [[123, driving]], 120],
  [
    'red lights, at which the engine rests',
    [...repeated(9, [63, driving], [60, atLights]), [63, driving]],
    160,
  ],
  [
    'a link that is lost again and again',
    [...repeated(9, [117, driving], [36, null]), [117, driving]],
    214,
  ],
  [
    'a stop to shop',
    [
      [600, driving],
      [300, atLights],
      [33, driving],
    ],
    30,
  ],
])('knows for how long an alternator could charge: %s', (_, stretches, seconds) => {
  expect(after(...stretches).secondsSinceStart).toBe(seconds)
})

it.each<[string, Stretch[], number]>([
  ['a drive', [[903, driving]], 900],
  ['a diesel that idles', [[903, {speedKmh: 0}]], 0],
  [
    'an engine that brakes downhill',
    [
      [303, {engineLoadPct: 30}],
      [900, {engineLoadPct: 8}],
    ],
    300,
  ],
  [
    'a hybrid whose engine has been warm',
    [
      [600, {coolantTempC: 85}],
      [2400, atLights],
      [900, driving],
    ],
    0,
  ],
  [
    'one whose engine was started late',
    [
      [600, atLights],
      [303, driving],
    ],
    300,
  ],
])('knows for how long an engine was driven cold: %s', (_, stretches, seconds) => {
  expect(after(...stretches).secondsDrivenCold).toBe(seconds)
})

const warm: Stretch = [300, {coolantTempC: 92}]
const dry: Told = {coolantTempC: 60}
const loose: Told = {coolantTempC: 55}
const hot: Told = {coolantTempC: 112}
const parkedHot: Stretch = [360, {...atLights, ...hot}]
const steam: Told = {coolantTempC: 88}
const degrees = (...values: number[]) => values.map((coolantTempC): Stretch => [3, {coolantTempC}])
const coolingFrom = (celsius: number, secondsPerDegree: number) =>
  [0, 1, 2, 3, 4].map((fall): Stretch => [secondsPerDegree, {coolantTempC: celsius - fall}])
const losesWater = degrees(84, 76, 68)
/** 12 degrees a minute. */
const losesSlowly = Array.from({length: 50}, (_, at): Stretch => [6, {coolantTempC: 92 - at * 1.2}])

it.each<[string, Stretch[], number | null]>([
  ['that has lost its water', [warm, ...degrees(86, 78, 70, 66), [600, {coolantTempC: 50}]], 110],
  ['that was hot and has steam at its sensor', [warm, ...degrees(112, 112), [30, steam]], 110],
  ['whose thermostat opens', [warm, ...degrees(88, 84), [60, {coolantTempC: 81}]], 81],
  [
    'whose thermostat opens late',
    [warm, [60, {coolantTempC: 108}], ...degrees(100, 93), [60, {coolantTempC: 87}]],
    87,
  ],
  ['that loses it slowly', [warm, ...losesSlowly, [30, dry]], 110],
  ['with a bad contact for a moment', [warm, [24, loose]], null],
  ['whose sensor reads too hot for a moment', [warm, [24, {coolantTempC: 140}]], null],
  ['that is started hot after a jam', [warm, parkedHot, [18, hot]], null],
  ['that was started hot before it was linked', degrees(110, 110, 110, 107, 103), 103],
  ['whose hot water stands at first', degrees(110, 110, 110), null],
  ['whose hot water mixes slowly', coolingFrom(115, 6), null],
  ['that may have been started while the link was away', [warm, [90, null], [9, hot]], null],
  ['that was too hot before it was linked', [[24, hot]], 112],
  ['that gets hotter right after', degrees(110, 111, 112), 112],
  ['that stays too hot although it cools a little', [...coolingFrom(118, 30), [3, hot]], 112],
  ['that stays too hot then', [warm, parkedHot, [24, hot]], 112],
  ['that was too hot before it rested', [warm, [30, hot], parkedHot, [6, hot]], 112],
  ['whose contact is good again', [warm, ...degrees(55, 55, 55, 90)], 90],
  ['that had a bad contact for longer', [warm, [60, loose], [303, {coolantTempC: 90}]], 90],
  [
    'that gets hot without its water',
    [warm, ...losesWater, [60, dry], [240, {coolantTempC: 85}], [240, {coolantTempC: 106}]],
    110,
  ],
  [
    'that was dry and tells nothing for long',
    [
      warm,
      ...losesWater,
      [60, dry],
      [60, {coolantTempC: 85}],
      [400, {coolantTempC: null}],
      ...degrees(85),
    ],
    110,
  ],
  ['with one wrong reading', [warm, ...degrees(140), [30, {coolantTempC: 92}]], 92],
  ['with a broken wire', [warm, [30, {coolantTempC: -40}], ...degrees(92)], 92],
  ['that is driven on dry', [warm, ...losesWater, [30, dry], [300, atLights], [300, driving]], 110],
  [
    'that was filled up again',
    [warm, ...losesWater, [30, dry], [300, atLights], [303, {coolantTempC: 85}]],
    85,
  ],
  [
    'that was parked dry and hot',
    [
      warm,
      ...losesWater,
      [30, dry],
      [300, {...atLights, coolantTempC: 85}],
      [30, {coolantTempC: 85}],
    ],
    110,
  ],
  ['that was just started', [warm, [60, atLights], ...degrees(85), [30, dry]], 60],
])('knows how hot an engine must be taken to be %s', (_, stretches, celsius) => {
  const told = stretches.at(-1)?.[1]?.coolantTempC ?? 30
  expect(after(...stretches).coolant.believed(told)).toBe(celsius)
})

const volts = (controlModuleVoltage: number) => ({controlModuleVoltage})

it.each<[string, Stretch[], number]>([
  ['that has never charged', [[600, volts(12.5)]], 12.5],
  [
    'that lets the battery rest',
    [
      [60, volts(14.3)],
      [600, volts(12.1)],
    ],
    12.8,
  ],
  [
    'that lets it rest for long',
    [
      [60, volts(14.3)],
      [2400, volts(12.5)],
    ],
    12.8,
  ],
  [
    'that no longer charges a battery in use',
    [
      [60, volts(14.3)],
      ...Array.from({length: 20}, (_, at): Stretch => [60, volts(12.5 - at / 80)]),
    ],
    12.26,
  ],
  [
    'that has given up',
    [
      [60, volts(14.3)],
      [600, volts(11.9)],
    ],
    11.9,
  ],
  [
    'that fails now and then',
    [0, 1, 2, 3].flatMap((time): Stretch[] => [
      [240, volts(14.1)],
      [240, volts(12.28 - time / 25)],
    ]),
    12.16,
  ],
  ['with worn brushes', repeated(9, [24, volts(12.1)], [6, volts(13.5)]), 13.5],
  [
    'of an engine that was started again',
    [
      [60, volts(14)],
      [600, atLights],
      [60, volts(12.1)],
    ],
    12.1,
  ],
])('knows what the voltage says of an alternator %s', (_, stretches, expected) => {
  const told = stretches.at(-1)?.[1]?.controlModuleVoltage ?? null
  expect(after(...stretches).believedVolts(told)).toBeCloseTo(expected)
})
