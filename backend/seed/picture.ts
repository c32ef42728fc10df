import {crc32, deflateSync} from 'node:zlib'

type Colour = [red: number, green: number, blue: number]
type Shape = {colour: Colour; covers: (x: number, y: number) => boolean}

const WIDTH = 640
const HEIGHT = 480

const box = (left: number, top: number, right: number, bottom: number, corner: number) => {
  const outside = (value: number, low: number, high: number) =>
    Math.max(low + corner - value, value - high + corner, 0)
  return (x: number, y: number) =>
    Math.hypot(outside(x, left, right), outside(y, top, bottom)) <= corner
}
const circle = (centreX: number, centreY: number, radius: number) => (x: number, y: number) =>
  Math.hypot(x - centreX, y - centreY) <= radius

/** The first shape that covers a point gives its colour. */
const car: Shape[] = [
  {colour: [190, 194, 200], covers: circle(195, 345, 20)},
  {colour: [190, 194, 200], covers: circle(455, 345, 20)},
  {colour: [28, 30, 36], covers: circle(195, 345, 42)},
  {colour: [28, 30, 36], covers: circle(455, 345, 42)},
  {colour: [255, 236, 170], covers: box(534, 280, 560, 298, 8)},
  {colour: [205, 226, 240], covers: box(228, 208, 318, 258, 14)},
  {colour: [205, 226, 240], covers: box(332, 208, 424, 258, 14)},
  {colour: [188, 32, 44], covers: box(205, 190, 450, 290, 42)},
  {colour: [188, 32, 44], covers: box(90, 255, 562, 345, 34)},
  {colour: [255, 214, 140], covers: circle(520, 110, 38)},
  {colour: [70, 74, 84], covers: (_, y) => y > 350},
]

const INK: Colour = [96, 100, 110]
const paper: Shape[] = [
  {colour: INK, covers: box(210, 60, 430, 84, 2)},
  ...[130, 165, 200, 235, 270].flatMap((top, index): Shape[] => [
    {colour: INK, covers: box(190, top, 300 + (index % 3) * 25, top + 10, 2)},
    {colour: INK, covers: box(400, top, 450, top + 10, 2)},
  ]),
  {colour: [188, 32, 44], covers: box(370, 330, 450, 350, 2)},
  {colour: [250, 249, 244], covers: box(160, 30, 480, 450, 4)},
]

/** A red car at sunset, drawn rather than photographed, so that it belongs to nobody. */
export const carPicture = () => draw(car, (_, y) => [255 - y / 6, 190 - y / 8, 150 + y / 12])

/** A receipt on a workbench. */
export const receiptPicture = () => draw(paper, () => [112, 84, 62])

function draw(shapes: Shape[], ground: (x: number, y: number) => Colour): Buffer {
  const colourAt = (x: number, y: number) =>
    shapes.find(({covers}) => covers(x, y))?.colour ?? ground(x, y)
  const rows = Buffer.alloc(HEIGHT * (1 + WIDTH * 3))
  for (let y = 0; y < HEIGHT; y++) {
    for (let x = 0; x < WIDTH; x++) {
      rows.set(colourAt(x, y).map(Math.round), y * (1 + WIDTH * 3) + 1 + x * 3)
    }
  }
  const header = Buffer.alloc(13)
  header.writeUInt32BE(WIDTH, 0)
  header.writeUInt32BE(HEIGHT, 4)
  // Eight bits a channel, red, green and blue.
  header.set([8, 2], 8)
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

function chunk(type: string, content: Buffer) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), content])
  const framed = Buffer.alloc(body.length + 8)
  framed.writeUInt32BE(content.length, 0)
  body.copy(framed, 4)
  framed.writeUInt32BE(crc32(body), body.length + 4)
  return framed
}
