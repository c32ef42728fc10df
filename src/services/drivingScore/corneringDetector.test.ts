import {detectSharpCorners} from './corneringDetector'

const METRE = 1 / 111_195
const START = Date.UTC(2026, 2, 2, 9)

type Step = [seconds: number, north: number, east: number, speedKmh?: number]

/** Steps of metres from wherever the last one ended. */
function aRoute(...steps: Step[]) {
  const at = {lat: 0, lng: 0, ts: START}
  return [[0, 0, 0] as Step, ...steps].map(([seconds, north, east, spd = 30]) => {
    at.lat += north * METRE
    at.lng += east * METRE
    at.ts += seconds * 1000
    return {...at, spd}
  })
}

const north: Step = [1, 20, 0]
const east: Step = [1, 0, 20]

it.each<[string, Step[], number[]]>([
  ['a right angle', [north, east], [90]],
  ['a turn back', [north, [1, -20, 0]], [180]],
  ['a turn of 59 degrees', [north, [1, 10.3, 17.1]], []],
  ['two turns in a row', [north, east, north], [90, 90]],
  ['a bend of small turns', [north, [1, 15, 13], [1, 5, 19], [1, -5, 19]], []],
  ['a turn at 19 km/h', [north, [1, 0, 20, 19]], []],
  ['a right angle in town, seen every 5 s', [north, [5, 0, 39, 28]], []],
  ['the same, taken far too fast', [north, [5, 0, 60, 43]], [90]],
  ['a turn after 10 s', [north, [10, 0, 230, 83]], [90]],
  ['a turn after 11 s', [north, [11, 0, 270, 92]], []],
  ['a turn after a stop', [north, [5, 0, 0, 0], east], []],
  ['a jitter of 7 m', [north, [1, 0, 7]], []],
  ['two positions of the same moment', [north, [0, 0, 20]], []],
  ['too few points', [north], []],
])('finds the corners in %s', (_, steps, turns) => {
  const corners = detectSharpCorners(aRoute(...steps))
  expect(corners.map(({bearingChangeDeg}) => Math.round(bearingChangeDeg))).toEqual(turns)
})

it('says when and how fast, in whatever order the points come, and takes other measures', () => {
  const route = aRoute(north, [2, 0, 20, 17]).reverse()
  expect(detectSharpCorners(route, {minSpeedKmh: 15, maxGapSeconds: null})).toEqual([
    {at: START + 3000, speedKmh: 17, bearingChangeDeg: expect.closeTo(90, 1)},
  ])
})
