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
  [['12:45', '49312', 'RANGE 512'], '49312'],
  // What is called the odometer, not the longer trip.
  [['ODO 1204 km', 'TRIP 12043'], '1204'],
  [['TRIP', '12043', 'ODO', '1204'], '1204'],
  [['1204', 'ODO', '12043', 'TRIP'], '1204'],
  [['ODO', 'TRIP', '49312', '123456'], '49312'],
  [['TRIP 12043'], ''],
  [['ODO 49312.5 km'], '49312'],
  [['OD0 4931Z km'], '49312'],
  [['12493Z km'], ''],
  // A speedometer's figures.
  [['80 140', '60 160', '100 120', '49350 km'], '49350'],
  [['80 140', '60 160', '100 120'], ''],
  [[], ''],
])('%p reads as %p', (texts, reading) => {
  expect(extractOdo(texts.map(text => ({text})))).toBe(reading)
})

test.each([
  ['491235', 49_100, ''],
  ['291235', 29_100, ''],
  ['49123', 49_100, '49123'],
  ['12345', 1200, '12345'],
  ['491235', null, '491235'],
])('%s after %p km reads as %p', (text, last, reading) => {
  expect(extractOdo([{text}], last)).toBe(reading)
})
