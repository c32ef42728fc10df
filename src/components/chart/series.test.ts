import {mixHexColors, resolveBarFill, statusFillForRatio} from './barColors'
import {
  hasEnoughDataToChart,
  horizontalScale,
  smoothLinePath,
  trendBadgePctFor,
  verticalScale,
} from './series'

const series = (...values: number[]) => values.map((value, i) => ({label: `${i + 1}`, value}))

it.each([
  [[], ''],
  [[[1, 2]], 'M1,2'],
  [
    [
      [0, 0],
      [30, 30],
      [60, 30],
    ],
    'M0,0 C10,10 20,30 30,30 C40,30 50,30 60,30',
  ],
  [
    [
      [0, 60],
      [30, 0],
      [60, 30],
    ],
    'M0,60 C10,40 20,0 30,0 C40,0 50,20 60,30',
  ],
  [
    [
      [0, 0],
      [30, 30],
      [60, 90],
    ],
    'M0,0 C10,10 20,15 30,30 C40,45 50,70 60,90',
  ],
])('draws a smooth line through %j', (places, path) => {
  expect(smoothLinePath(places.map(([x = 0, y = 0]) => ({x, y})))).toBe(path)
})

it('needs two values to draw anything', () => {
  expect([series(), series(4), series(0, 5), series(3, 0, 4)].map(hasEnoughDataToChart)).toEqual([
    false,
    false,
    false,
    true,
  ])
})

it('spreads even two points from end to end, where the first and the last label stand', () => {
  const line = horizontalScale(2, 360, false)
  expect([line.xOf(0), line.xOf(1)]).toEqual([12, 348])
  expect([-50, 179, 181, 500].map(line.nearest)).toEqual([0, 0, 1, 1])
  const bars = horizontalScale(2, 360, true)
  expect([bars.xOf(0) - bars.barWidth / 2, bars.xOf(1) + bars.barWidth / 2]).toEqual([12, 348])
})

it('gives flat data the middle of the plot, and bars the ground', () => {
  const points = series(5, 5, 5)
  expect(verticalScale({points}, 100, false)(5)).toBeCloseTo(50)
  expect(verticalScale({points}, 100, true)(0)).toBe(100)
  expect(verticalScale({points}, 100, true)(5.1)).toBeCloseTo(0)
  // A forecast raises the top, wherever it stands, and never lowers the bottom.
  const withForecast = verticalScale({points, forecastPoint: {index: -1, value: 15}}, 100, false)
  expect(withForecast(16.5)).toBeCloseTo(0)
  expect(withForecast(3.5)).toBeCloseTo(100)
})

it.each([
  [series(100, 112.5), undefined, 12.5],
  [series(0, 5), undefined, null],
  [series(5), undefined, null],
  [series(100, 50), {index: 1, value: 120}, null],
  [series(100, 50), {index: 0, value: 120}, -50],
])('compares the end of %j with forecast %j', (points, forecast, change) => {
  expect(trendBadgePctFor(points, forecast)).toBe(change)
})

it('colours bars from good to bad around the average, unless told otherwise', () => {
  const green = '#22c55e'
  const red = '#ef4444'
  expect(mixHexColors('#000000', '#ffffff', 0.5)).toBe('rgb(128, 128, 128)')
  expect([0.92, 1.1, 1.15].map(ratio => statusFillForRatio(ratio, green, red))).toEqual([
    green,
    'rgb(194, 96, 74)',
    red,
  ])
  const colors = {color: '#D97706', successHex: green, errorHex: red}
  expect(resolveBarFill(5, 2, colors)).toBe('#D97706')
  expect(resolveBarFill(5, 2, {...colors, statusColorByAverage: true})).toBe(red)
  const barColorForValue = (value: number) => `#00000${value}`
  expect(resolveBarFill(5, 2, {...colors, statusColorByAverage: true, barColorForValue})).toBe(
    '#000005',
  )
})
