/** The letters of a cell's name (geohash): six make a cell of about 1.2 by 0.6 km. */
const GEOHASH_PRECISION = 6

const LETTERS = '0123456789bcdefghjkmnpqrstuvwxyz'
/** So many halvings in each direction. */
const HALVINGS = (GEOHASH_PRECISION * 5) / 2
const CELLS = 2 ** HALVINGS

const AROUND = [
  [0, 0],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
  [-1, 0],
  [-1, -1],
  [0, -1],
  [1, -1],
] as const

/** The position's own cell, then its eight neighbours, clockwise from north. */
export function cellsAround(lat: number, lng: number): string[] {
  const row = Math.floor(((lat + 90) / 180) * CELLS)
  const column = Math.floor(((lng + 180) / 360) * CELLS)
  return AROUND.map(([north, east]) => nameOf(row + north, column + east))
}

/** The name holds the bits of column and row in turns. East of the last column lies the first again. */
function nameOf(row: number, column: number): string {
  let bits = 0
  for (let bit = HALVINGS - 1; bit >= 0; bit--)
    bits = (bits << 2) | (((column >> bit) & 1) << 1) | ((row >> bit) & 1)
  return Array.from(
    {length: GEOHASH_PRECISION},
    (_, letter) => LETTERS[(bits >> (5 * (GEOHASH_PRECISION - 1 - letter))) & 31],
  ).join('')
}
