import {extractOdo} from './odometerPhoto'

test.each([
  [['ODO 23 456 km', 'TRIP 123.4'], '23456'],
  [['045 678', '1 2 3 4 5 6 7'], '045678'],
  [['ODO 1O2345'], '102345'],
  [['23456', '98765'], '98765'],
  [['ODO234567km'], '234567'],
  [['234\n567'], ''],
  [['2345678 km'], ''],
  [['00000 km'], '00000'],
  [[], ''],
])('%p reads as %p', (texts, reading) => {
  expect(extractOdo(texts.map(text => ({text})))).toBe(reading)
})
