import {hex} from './bytes'
import type {Faults} from './faults'
import type {Reply} from './vehicle'

type Format = {headers: boolean; spaces: boolean}

const FIRST_FRAME = 6
const NEXT_FRAME = 7

/** The lines that an adapter prints for one control unit's reply on CAN. */
export function printCan({from, bytes}: Reply, format: Format, faults: Faults): string[] {
  const gap = format.spaces ? ' ' : ''
  const address = format.headers ? addressText(from, format) + gap : ''
  if (bytes.length <= NEXT_FRAME)
    return [address + (format.headers ? hex([bytes.length], gap) + gap : '') + hex(bytes, gap)]

  const frames = [bytes.slice(0, FIRST_FRAME)]
  for (let at = FIRST_FRAME; at < bytes.length; at += NEXT_FRAME) {
    const frame = bytes.slice(at, at + NEXT_FRAME)
    frames.push([...frame, ...new Array<number>(NEXT_FRAME - frame.length).fill(0)])
  }
  const lines = frames.map((frame, index) => {
    if (!format.headers)
      return `${(index % 16).toString(16).toUpperCase()}:${gap}${hex(frame, gap)}`
    const control = index
      ? [0x20 + (index % 16)]
      : [0x10 + (bytes.length >> 8), bytes.length & 0xff]
    return address + hex([...control, ...frame], gap)
  })
  if (faults.strikes('missingFrame')) lines.splice(1, 1)
  if (faults.strikes('swappedFrames')) lines.splice(1, 2, ...lines.slice(1, 3).reverse())
  const length = bytes.length.toString(16).toUpperCase().padStart(3, '0')
  return format.headers ? lines : [length, ...lines]
}

/** On the older lines a message is short: what doesn't fit comes as a further one. */
export function printKLine({from, bytes}: Reply, format: Format): string[] {
  const [service = 0, ...data] = bytes
  const lines: string[] = []
  for (let at = 0; at === 0 || at < data.length; at += FIRST_FRAME) {
    const message = [service, ...data.slice(at, at + FIRST_FRAME)]
    const gap = format.spaces ? ' ' : ''
    const sum = message.reduce((total, value) => total + value, 0) % 256
    lines.push(
      format.headers
        ? [addressText(from, format), hex(message, gap), hex([sum])].join(gap)
        : hex(message, gap),
    )
  }
  return lines
}

const addressText = (address: string, {spaces}: Format): string =>
  spaces && address.length > 3 ? (address.match(/../g) ?? []).join(' ') : address
