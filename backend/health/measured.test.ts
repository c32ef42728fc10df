import {measuredOn} from './measured'

const [motorway, town, jam] = [
  {engine_run_seconds: 3000, driving_seconds: 2800, speed_avg_moving: 72, coolant_max: 94},
  {engine_run_seconds: 1000, driving_seconds: 770, speed_avg_moving: 43, coolant_max: 89},
  {engine_run_seconds: 1000, driving_seconds: 900, speed_avg_moving: 20, coolant_max: 92},
]

const hours = {...motorway, engine_run_seconds: 9000, driving_seconds: 8900}

it.each<[string, string, object, boolean]>([
  ['engine-overheat', 'a motorway', motorway, false],
  ['engine-overheat', 'hours on it', hours, true],
  ['engine-overheat', 'town', town, true],
  ['engine-overheat', 'a jam', jam, true],
  ['engine-overheat', 'an errand', {...town, engine_run_seconds: 600, driving_seconds: 400}, false],
  ['high-idle-warm', 'a motorway', motorway, false],
  ['high-idle-warm', 'town', town, true],
  ['engine-oil-overheat-suspect', 'a drive without its temperature', town, false],
  ['engine-oil-overheat-suspect', 'cool oil', {...motorway, oil_temp_max: 104}, true],
  ['thermostat-stuck-open-suspect', 'a hot start', {...town, coolant_after_ten_minutes: 64}, false],
  ['thermostat-stuck-open-suspect', 'warmth', {...town, coolant_after_ten_minutes: 87}, true],
])('ends %s after %s only if it would have shown there', (rule, _, later, isOver) => {
  const drives = [later, {findings: [rule]}].map((summary, index) => ({
    day: `2026-03-1${4 - index}`,
    endedAt: 0,
    summary: {charging_voltage_min: 13.8, charging_voltage_max: 14.2, ...summary},
  }))
  expect(measuredOn(drives, [])?.faults.map(fault => fault.rule)).toEqual(isOver ? [] : [rule])
})
