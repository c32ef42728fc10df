import {
  CUSTOM_PID_DEFINITIONS,
  type CustomPidDefinition,
  decodeCustomPidValue,
  normalizeVehicleKey,
  resolveCustomPidsForVehicle,
} from './definitions'
import {evaluateCustomPidFormula} from './formula'

const labels = (make: string, model: string) =>
  resolveCustomPidsForVehicle(make, model).map(({label}) => label)

it.each([
  ['Kia Sedona / Carnival', 'kiasedonacarnival'],
  ['KIA sedona-carnival', 'kiasedonacarnival'],
  ['Citroën ë-C4', 'citroenec4'],
  ['Đức', 'uc'],
])('the key of %s is %s', (text, key) => {
  expect(normalizeVehicleKey(text)).toBe(key)
})

it('finds a vehicle under its own name, its model alone and the name of the sources', () => {
  expect(labels('Kia', 'Niro EV')).toHaveLength(10)
  expect(labels('Kia', 'Niro EV').at(-1)).toBe('Odometer, km')
  expect(labels('Kia', 'Kia Picanto')).toEqual(['Odometer'])
  expect(labels('Kia', 'Morning')).toEqual(['Odometer'])
  expect(labels('MG', 'MG4 EV')).toEqual(['Odometer'])
  expect(labels('Hyundai', 'Avante')).toEqual(Array(2).fill('Tire pressure front left'))
  expect(labels('Hyundai', 'IONIQ 5')[0]).toBe('Odometer, metric')
  expect(labels('VinFast', 'VF 8')).toEqual([])
})

it('bounds a value to the range of its definition', () => {
  const decode = (formula: string, byte: number) =>
    decodeCustomPidValue({formula, min: 0, max: 100} as CustomPidDefinition, [byte])
  expect(decode('A', 250)).toBe(100)
  expect(decode('A-40', 35)).toBe(0)
  expect(decode('A/0', 1)).toBe(100)
  expect(decode('B', 1)).toBeNull()
  expect(decodeCustomPidValue({formula: 'A'} as CustomPidDefinition, [1])).toBeNull()
})

it('holds formulas that can all be read', () => {
  const longReply = Array.from({length: 64}, () => 1)
  const wrong = CUSTOM_PID_DEFINITIONS.filter(
    ({formula}) => evaluateCustomPidFormula(formula, longReply) === null,
  )
  expect(wrong).toEqual([])
})
