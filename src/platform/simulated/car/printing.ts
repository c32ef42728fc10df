import {sum} from '@/data/figures'
import {fromHex, hex} from './bytes'
import type {Faults} from './faults'
import type {Protocol} from './protocols'
import type {Reply} from './vehicle'

type Format = {headers: boolean; spaces: boolean}
/** The faults that may garble the answer to a command. */
type Mishaps = {command: string; faults: Faults}
/** A reply, and how many frames its control unit may send after the first. */
type Sent = Reply & {framesAllowed: number}

const FIRST_FRAME = 6
const NEXT_FRAME = 7
const OLD_MESSAGE = 6
const NUMBERED_PART = 4
const VEHICLE_INFORMATION = 0x49

/**
 * The lines that the adapter prints for CAN answers, frame by frame. Control units answer at the same time, so
 * the frames of long answers alternate.
 */
export function printCan(replies: readonly Sent[], format: Format, mishaps: Mishaps): string[][] {
  const answers = replies.map(reply => printFrames(reply, format, mishaps))
  const turns = Math.max(...answers.map(({length}) => length))
  const isCrossed = mishaps.faults.strikes('crossedUnits', mishaps.command)
  return Array.from({length: turns}, (_, turn) => {
    const frames = answers.flatMap(answer => answer.slice(turn, turn + 1))
    return isCrossed && turn > 0 ? frames.reverse() : frames
  }).flat()
}

/** A message between control units. The adapter takes it for a broken answer. */
export const CHATTER = {from: '6A5', bytes: [0x8c, 0x21, 0, 0, 0x3f, 0, 0, 0x10]}

export function printChatter({headers, spaces}: Format): string {
  const gap = spaces ? ' ' : ''
  return `${headers ? CHATTER.from + gap : ''}${hex(CHATTER.bytes, gap)}${gap}<DATA ERROR`
}

/** The lines of each frame. Without headers the first frame has an extra line with the length. */
function printFrames(
  {from, bytes, framesAllowed}: Sent,
  format: Format,
  {command, faults}: Mishaps,
): string[][] {
  const gap = format.spaces ? ' ' : ''
  const address = format.headers ? addressText(from, format) + gap : ''
  if (bytes.length <= NEXT_FRAME)
    return [[address + (format.headers ? hex([bytes.length], gap) + gap : '') + hex(bytes, gap)]]

  const frames = [bytes.slice(0, FIRST_FRAME)]
  for (let at = FIRST_FRAME; at < bytes.length; at += NEXT_FRAME) {
    const frame = bytes.slice(at, at + NEXT_FRAME)
    frames.push([...frame, ...new Array<number>(NEXT_FRAME - frame.length).fill(0)])
  }
  const length = bytes.length.toString(16).toUpperCase().padStart(3, '0')
  const lines = frames.slice(0, framesAllowed + 1).map((frame, index) => {
    if (!format.headers) {
      const line = `${(index % 16).toString(16).toUpperCase()}:${gap}${hex(frame, gap)}`
      return index ? [line] : [length, line]
    }
    const control = index
      ? [0x20 + (index % 16)]
      : [0x10 + (bytes.length >> 8), bytes.length & 0xff]
    return [address + hex([...control, ...frame], gap)]
  })
  const missing = faults.missingFrame(command)
  // Only the frame's last line goes, so the length is still printed.
  if (missing !== null) lines[missing]?.pop()
  if (faults.strikes('swappedFrames', command)) lines.splice(1, 2, ...lines.slice(1, 3).reverse())
  return lines
}

/** The lines for an answer over an older protocol, which splits long answers into several short messages. */
export function printOldLine(
  {from, bytes}: Reply,
  protocol: Protocol,
  format: Format,
  {command, faults}: Mishaps,
): string[] {
  const gap = format.spaces ? ' ' : ''
  const messages = oldMessages(bytes)
  const missing = messages.length > 1 ? faults.missingFrame(command) : null
  if (missing !== null) messages.splice(missing, 1)
  return messages.map(message => {
    if (!format.headers) return hex(message, gap)
    const [kind = 0, ...addresses] = fromHex(from)
    // Protocol 5 has the length of the message in the first byte.
    const whole = [protocol === '5' ? kind + message.length : kind, ...addresses, ...message]
    return hex([...whole, protocol === '1' ? redundancyCheck(whole) : sum(whole) % 256], gap)
  })
}

function oldMessages([service = 0, ...data]: readonly number[]): number[][] {
  if (service !== VEHICLE_INFORMATION) {
    const parts = inParts(data, OLD_MESSAGE)
    return parts.length ? parts.map(part => [service, ...part]) : [[service]]
  }
  const [item = 0, ...rest] = data
  // Older protocols number the messages, where CAN sends the count of items.
  const content = item ? rest.slice(1) : rest
  const filling = new Array<number>(-content.length & (NUMBERED_PART - 1)).fill(0)
  return inParts([...filling, ...content], NUMBERED_PART).map((part, index) => [
    service,
    item,
    index + 1,
    ...part,
  ])
}

const inParts = (bytes: readonly number[], size: number): number[][] =>
  Array.from({length: Math.ceil(bytes.length / size)}, (_, part) =>
    bytes.slice(part * size, (part + 1) * size),
  )

/** The 8-bit check of SAE J1850. */
function redundancyCheck(bytes: readonly number[]): number {
  let rest = 0xff
  for (const value of bytes) {
    rest ^= value
    for (let bit = 0; bit < 8; bit++) rest = ((rest << 1) ^ (rest & 0x80 ? 0x11d : 0)) & 0xff
  }
  return rest ^ 0xff
}

const addressText = (address: string, {spaces}: Format): string =>
  spaces && address.length > 3 ? (address.match(/../g) ?? []).join(' ') : address
