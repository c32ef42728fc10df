import type {LiveSnapshot} from '@/services/obd/elm327'
import {EngineCourse} from './engineCourse'

type Told = Partial<Pick<LiveSnapshot, 'rpm' | 'speedKmh' | 'coolantTempC'>>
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
const steam: Told = {coolantTempC: 88}
const degrees = (...values: number[]) => values.map((coolantTempC): Stretch => [3, {coolantTempC}])

it.each<[string, Stretch[], number | null]>([
  ['that has lost its water', [warm, ...degrees(86, 78, 70, 66), [600, {coolantTempC: 50}]], 110],
  ['that was hot and has steam at its sensor', [warm, ...degrees(112, 112), [30, steam]], 110],
  ['whose thermostat opens', [warm, ...degrees(88, 84), [60, {coolantTempC: 81}]], 81],
  [
    'whose thermostat opens late',
    [warm, [60, {coolantTempC: 108}], ...degrees(100, 93), [60, {coolantTempC: 87}]],
    87,
  ],
  ['with a bad contact for a moment', [warm, ...degrees(55, 55, 55)], null],
  ['whose contact is good again', [warm, ...degrees(55, 55, 55, 90)], 90],
  ['that had a bad contact for longer', [warm, [60, dry], [303, {coolantTempC: 90}]], 90],
  [
    'that gets hot without its water',
    [warm, [60, dry], [240, {coolantTempC: 85}], [240, {coolantTempC: 106}]],
    110,
  ],
  [
    'that was dry and tells nothing for long',
    [warm, [60, dry], [60, {coolantTempC: 85}], [400, {coolantTempC: null}], ...degrees(85)],
    110,
  ],
  ['with one wrong reading', [warm, ...degrees(140), [30, {coolantTempC: 92}]], 92],
  ['with a broken wire', [warm, [30, {coolantTempC: -40}], ...degrees(92)], 92],
  ['that is driven on dry', [warm, [30, dry], [300, atLights], [300, driving]], 110],
  ['that was filled up again', [warm, [30, dry], [300, atLights], [303, {coolantTempC: 85}]], 85],
  [
    'that was parked dry and hot',
    [warm, [30, dry], [300, {...atLights, coolantTempC: 85}], [30, {coolantTempC: 85}]],
    110,
  ],
  ['that was just started', [warm, [60, atLights], ...degrees(85), [30, dry]], 60],
])('knows how hot an engine must be taken to be %s', (_, stretches, celsius) => {
  const told = stretches.at(-1)?.[1]?.coolantTempC ?? 30
  expect(after(...stretches).believed(told)).toBe(celsius)
})
