import {cellsAround} from './cells'

it.each([
  ['on land', 57.64911, 10.40744, 'u4pruy u4pruz u4prvp u4prvn u4prvj u4pruv u4prut u4pruw u4prux'],
  [
    'past the date line',
    0.001,
    179.999,
    'xbpbpb xbpbpc 800001 800000 2pbpbp rzzzzz rzzzzx xbpbp8 xbpbp9',
  ],
])('names the cells around a place %s', (_, lat, lng, cells) => {
  expect(cellsAround(lat, lng).join(' ')).toBe(cells)
})
