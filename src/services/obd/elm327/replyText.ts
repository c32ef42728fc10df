const HEX_LINE = /^[0-9A-F]+$/
const FRAME_LINE = /^([0-9A-F]):([0-9A-F]+)$/
const COUNT_LINE = /^[0-9A-F]{1,3}$/
/** "Please wait": the control unit's real answer follows. */
const PENDING_LINE = /^7F[0-9A-F]{2}78$/

/** The lines of a reply, in capitals and without white space. */
export function replyLines(reply: string): string[] {
  const lines: string[] = []
  for (const part of reply.toUpperCase().split(/[\r\n]+/)) {
    const line = part.replace(/\s+/g, '')
    if (line !== '') lines.push(line)
  }
  const answers = lines.filter(line => !PENDING_LINE.test(line))
  return answers.length > 0 ? answers : lines
}

export const hexLines = (reply: string): string[] =>
  replyLines(reply).filter(line => HEX_LINE.test(line))

export function isNoData(reply: string): boolean {
  const text = reply.toUpperCase()
  return text.includes('NO DATA') || text.includes('NODATA')
}

export const isAdapterError = (reply: string): boolean => reply.toUpperCase().includes('ERROR')

/** The adapter itself answered, not the car. */
export const isFailureReply = (reply: string): boolean =>
  isNoData(reply) || isAdapterError(reply) || reply.includes('?')

/** The start of a positive answer: the service plus 40 hex, then the identifier. */
function answerMarker(mode: string, pid: string): string {
  const service = (Number.parseInt(mode, 16) + 0x40).toString(16).padStart(2, '0')
  return (service + pid).toUpperCase()
}

/** The text after the first occurrence of the marker, if there is one. */
export function textAfter(text: string, marker: string): string | null {
  const start = text.indexOf(marker)
  return start < 0 ? null : text.slice(start + marker.length)
}

/** Cuts the text into bytes; a single trailing digit is dropped. */
export function toBytes(hex: string): number[] {
  const bytes: number[] = []
  for (let index = 0; index + 2 <= hex.length; index += 2) {
    bytes.push(Number.parseInt(hex.slice(index, index + 2), 16))
  }
  return bytes
}

/** The data of each line that answers the request, one line a control unit. */
export function extractAllPayloads(reply: string, mode: string, pid: string): number[][] {
  const marker = answerMarker(mode, pid)
  return hexLines(reply)
    .map(line => toBytes(textAfter(line, marker) ?? ''))
    .filter(bytes => bytes.length > 0)
}

export const extractPayload = (reply: string, mode: string, pid: string): number[] | null =>
  extractAllPayloads(reply, mode, pid)[0] ?? null

/** The data of an answer that may be too long for one frame. */
export function extractLongPayload(reply: string, mode: string, pid: string): number[] | null {
  const joined = assembleIsoTpFrames(reply)
  const data = joined === null ? null : textAfter(joined, answerMarker(mode, pid))
  return data !== null && data.length >= 2 ? toBytes(data) : extractPayload(reply, mode, pid)
}

/** Joins the frames of a long answer ("0:…", "1:…"); null without frames or with one missing. */
export function assembleIsoTpFrames(reply: string): string | null {
  const frames: {index: number; data: string}[] = []
  let byteCount: number | null = null
  for (const line of replyLines(reply)) {
    const [, index, data] = FRAME_LINE.exec(line) ?? []
    if (index !== undefined && data !== undefined) {
      frames.push({index: Number.parseInt(index, 16), data})
    } else if (byteCount === null && COUNT_LINE.test(line)) {
      byteCount = Number.parseInt(line, 16)
    }
  }
  frames.sort((one, other) => one.index - other.index)
  if (frames.length === 0 || frames.some((frame, position) => frame.index !== position)) return null
  const joined = frames.map(frame => frame.data).join('')
  // The last frame is filled up to its full length.
  return byteCount === null ? joined : joined.slice(0, byteCount * 2)
}

/** The car's answer was lost on the way, or a part of it; another try may bring it whole. */
export const isDamaged = (reply: string): boolean =>
  /ERROR|BUFFER FULL|STOPPED|UNABLE TO CONNECT/i.test(reply) ||
  (replyLines(reply).some(line => FRAME_LINE.test(line)) && assembleIsoTpFrames(reply) === null)

/** The one text to search for a long answer: the joined frames, else the first data line. */
export const responseHex = (reply: string): string | null =>
  assembleIsoTpFrames(reply) ?? hexLines(reply)[0] ?? null

/** Why a control unit refused the request, as two hex digits. */
export function parseNegativeResponseNrc(reply: string, mode: string): string | null {
  const marker = `7F${mode.toUpperCase().padStart(2, '0')}`
  for (const line of hexLines(reply)) {
    const code = textAfter(line, marker)?.slice(0, 2)
    if (code?.length === 2) return code
  }
  return null
}
