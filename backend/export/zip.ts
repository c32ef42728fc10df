import {crc32, deflateRawSync} from 'node:zlib'

type Packed = {name: Buffer; content: Buffer; facts: Buffer}

const VERSION = 20
const UTF8_NAMES = 0x0800
const DEFLATED = 8

/** A zip file of these texts, by their file names. */
export function zipOf(files: Readonly<Record<string, string>>, now: Date): Buffer {
  const packed = Object.entries(files).map(([name, text]) => pack(name, Buffer.from(text), now))
  const entries: Buffer[] = []
  const directory: Buffer[] = []
  let offset = 0
  for (const {name, content, facts} of packed) {
    const entry = Buffer.concat([numbers([0x04034b50, 4]), facts, name, content])
    entries.push(entry)
    directory.push(
      numbers([0x02014b50, 4], [VERSION, 2]),
      facts,
      // The lengths of extra field and comment, the disk, and the attributes are all 0.
      numbers([0, 2], [0, 2], [0, 2], [0, 4], [offset, 4]),
      name,
    )
    offset += entry.length
  }
  const size = directory.reduce((sum, {length}) => sum + length, 0)
  const count = packed.length
  const end = numbers(
    [0x06054b50, 4],
    [0, 4],
    [count, 2],
    [count, 2],
    [size, 4],
    [offset, 4],
    [0, 2],
  )
  return Buffer.concat([...entries, ...directory, end])
}

/** One file, packed. Its `facts` stand before it, and again in the directory at the end of the zip. */
function pack(file: string, bytes: Buffer, now: Date): Packed {
  const name = Buffer.from(file)
  const content = deflateRawSync(bytes)
  const time = (now.getUTCHours() << 11) | (now.getUTCMinutes() << 5) | (now.getUTCSeconds() >> 1)
  const day =
    ((now.getUTCFullYear() - 1980) << 9) | ((now.getUTCMonth() + 1) << 5) | now.getUTCDate()
  const facts = numbers(
    [VERSION, 2],
    [UTF8_NAMES, 2],
    [DEFLATED, 2],
    [time, 2],
    [day, 2],
    [crc32(bytes), 4],
    [content.length, 4],
    [bytes.length, 4],
    [name.length, 2],
    [0, 2],
  )
  return {name, content, facts}
}

/** Each number as that many bytes, the lowest byte first. */
function numbers(...parts: [value: number, bytes: number][]): Buffer {
  return Buffer.concat(
    parts.map(([value, bytes]) => {
      const part = Buffer.alloc(bytes)
      part.writeUIntLE(value, 0, bytes)
      return part
    }),
  )
}
