import type {ObdSessionSummary} from '@/api/obdSummary'
import {evaluateSession} from './evaluateSession'

const found = (summary: Partial<ObdSessionSummary>, seconds = 0) =>
  evaluateSession(summary as ObdSessionSummary, seconds).map(({ruleId}) => ruleId)

const weak = 'charging-voltage-low'
const dead = 'charging-voltage-critical-low'
const cold = 'thermostat-stuck-open-suspect'

it.each<[string, Partial<ObdSessionSummary>, string[]]>([
  [
    'what was said on the drive',
    {findings: [cold], coolant_max: 92, charging_voltage_min: 14},
    [cold],
  ],
  ['the worse of two', {findings: [weak, dead], charging_voltage_min: 12}, [dead]],
  ['nothing by a moment’s dip', {findings: [], voltage_min: 11.9, charging_voltage_min: null}, []],
])('finds %s', (_, summary, rules) => {
  expect(found(summary)).toEqual(rules)
})

it.each<[Partial<ObdSessionSummary>, string[]]>([
  [{}, []],
  [{findings: [weak, dead], rpm_avg: 1900, voltage_min: 12.1, voltage_max: 15.9}, []],
  [{findings: ['high-idle-warm'], rpm_idle_avg: 1300, throttle_idle_avg: 10, coolant_max: 90}, []],
  [{findings: ['engine-overheat'], coolant_max: 108}, []],
  [{coolant_max: 112}, ['engine-overheat']],
  [{coolant_max: 65, rpm_avg: 1700, ambient_temp_avg: 25}, [cold]],
  [{coolant_max: 65, rpm_avg: 1700, ambient_temp_avg: -5}, []],
  [{oil_temp_max: 123}, ['engine-oil-overheat-suspect']],
])('believes earlier versions only what needs no time: %j', (summary, rules) => {
  expect(found({engine_run_seconds: 900, ...summary})).toEqual(rules)
})

it('takes the length of the session when it is unknown how long the engine ran', () => {
  expect(found({oil_temp_max: 123}, 900)).toHaveLength(1)
  expect(found({oil_temp_max: 123}, 90)).toEqual([])
})
