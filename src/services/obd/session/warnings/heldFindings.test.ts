import {DIAGNOSTIC_RULES} from '@/data/diagnosticRules'
import type {RuleSignals} from '@/data/findings'
import {createHeldFindings} from './heldFindings'

const sound: RuleSignals = {
  rpm: 800,
  speedKmh: 0,
  engineLoadPct: 20,
  coolantTempC: 90,
  throttlePct: 14,
  controlModuleVoltage: 14.1,
  oilTempC: 95,
  outsideTempC: 20,
  secondsSinceStart: 600,
  secondsAtRest: 0,
  secondsDrivenCold: 0,
  engineRunSeconds: 600,
}
type Spell = [seconds: number, values: Partial<RuleSignals>]

/** What was shown, by the second at which it changed. The car is read every three. */
function shownOver(spells: readonly Spell[]) {
  const held = createHeldFindings()
  const shown: [second: number, ids: string][] = []
  let second = 0
  for (const [seconds, values] of spells)
    for (const end = second + seconds; second < end; second += 3) {
      const {findings} = held.take(DIAGNOSTIC_RULES.rules, {...sound, ...values}, second * 1000)
      const ids = findings.map(({ruleId}) => ruleId).join()
      if (ids !== (shown.at(-1)?.[1] ?? '')) shown.push([second, ids])
    }
  return {shown, seen: held.seen()}
}

const weak = 'charging-voltage-low'
const dead = 'charging-voltage-critical-low'
const hot = 'engine-overheat'
const volts = (controlModuleVoltage: number | null) => ({controlModuleVoltage})
const celsius = (coolantTempC: number) => ({coolantTempC})
const parked = {rpm: 0, secondsSinceStart: null, secondsAtRest: 60}
const repeated = (times: number, ...spells: Spell[]) =>
  Array.from({length: times}, () => spells).flat()

it.each<[string, Spell[], [number, string][]]>([
  ['a car that turns round', repeated(4, [15, volts(12.1)], [30, {}]), []],
  ['an alternator that sets in late', [[66, {...volts(12.1), secondsSinceStart: 60}]], []],
  ['one that lets a full battery rest', repeated(3, [280, volts(12.25)], [9, volts(14.5)]), []],
  ['a touch of the throttle', repeated(4, [30, {rpm: 1900}], [60, {}]), []],
  ['one wrong temperature', repeated(4, [3, celsius(130)], [9, {}]), []],
  ['an engine that was parked hot', [[600, {...parked, ...celsius(112)}]], []],
  ['a weak alternator', [[330, volts(12.7)]], [[300, weak]]],
  [
    'one that fails',
    [
      [330, volts(12.6)],
      [60, volts(12.1)],
    ],
    [
      [300, weak],
      [360, dead],
    ],
  ],
  ['one with worn brushes', repeated(9, [24, volts(11.9)], [6, volts(13.5)]), [[39, dead]]],
  [
    'one behind lost answers',
    [
      [21, volts(12.1)],
      [9, volts(null)],
      [30, volts(12.1)],
    ],
    [[30, dead]],
  ],
  [
    'an engine too hot, until it has cooled',
    [
      [30, celsius(111)],
      [60, celsius(107)],
      [60, {}],
    ],
    [
      [3, hot],
      [111, ''],
    ],
  ],
  ['one that boils about the limit', repeated(9, [3, celsius(111)], [3, celsius(109)]), [[6, hot]]],
  [
    'one that was turned off because of it',
    [
      [30, celsius(115)],
      [1200, {...parked, ...celsius(100)}],
    ],
    [
      [3, hot],
      [927, ''],
    ],
  ],
])('speaks when it should of %s', (_, spells, expected) => {
  expect(shownOver(spells).shown).toEqual(expected)
})

it('doubts at once what the first reading shows, and later only what lasts', () => {
  const doubtsAt = (...readings: Partial<RuleSignals>[]) => {
    const held = createHeldFindings()
    return readings.map((values, index) =>
      held.take([], {...sound, ...values}, index * 3000).lasting.join(),
    )
  }
  const [flat, starting] = [volts(11.1), {rpm: 450}]
  expect(doubtsAt(volts(null), flat)).toEqual(['', 'battery-in-use,flat-battery'])
  expect(doubtsAt({}, flat, {}, starting)).toEqual(['', '', '', ''])
  expect(doubtsAt(starting, {})).toEqual(['', ''])
  expect(doubtsAt(volts(15.4))).toEqual(['high-voltage'])
})

it('counts no long silence between two readings', () => {
  const held = createHeldFindings()
  const at = (second: number) =>
    held.take(DIAGNOSTIC_RULES.rules, {...sound, ...volts(12.1)}, second * 1000).findings.length
  expect([0, 15, 600, 612, 615].map(at)).toEqual([0, 0, 0, 0, 1])
})

it('remembers what it has found, and calls the idle low only when it stays so', () => {
  expect(
    shownOver([
      [60, {coolantTempC: 112}],
      [60, {}],
      [90, volts(12)],
    ]).seen,
  ).toEqual(['engine-overheat', dead])
  const held = createHeldFindings()
  const isLow = (rpm: number, second: number) =>
    held.take([], {...sound, rpm}, second * 1000).lasting.length > 0
  expect([700, 450, 0, 450, 460, 470].map((rpm, index) => isLow(rpm, index * 3))).toEqual([
    false,
    false,
    false,
    false,
    true,
    true,
  ])
})
