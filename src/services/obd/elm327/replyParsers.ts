import {
  assembleIsoTpFrames,
  extractAllPayloads,
  hexLines,
  isNoData,
  replyLines,
  responseHex,
  textAfter,
  toBytes,
} from './replyText'

/** One on-board monitor test; values and limits are unscaled. */
export type Mode06TestResult = {
  mid: number
  tid: number
  uas: number
  rawValue: number
  rawMin: number
  rawMax: number
}

/** "A6" means that the adapter found protocol 6 by itself; a lone "A" is a protocol of its own. */
export const parseDpnProtocol = (reply: string): string | null =>
  /^A?([1-9A-C])$/.exec(replyLines(reply).at(-1) ?? '')?.[1] ?? null

/** Service 09 answers with its identifier and the number of data items before the data. */
function vehicleInformation(reply: string, marker: string): string | null {
  return textAfter(responseHex(reply) ?? '', marker)?.slice(2) ?? null
}

const toText = (hex: string): string =>
  String.fromCharCode(...toBytes(hex).filter(byte => byte !== 0)).trim()

export function parseVin(reply: string): string | null {
  const vin = toText(vehicleInformation(reply, '4902') ?? '').toUpperCase()
  return /^[0-9A-HJ-NPR-Z]{17}$/.test(vin) ? vin : null
}

export const parseCalibrationId = (reply: string): string | null =>
  toText(vehicleInformation(reply, '4904') ?? '') || null

export const parseCvn = (reply: string): string | null => vehicleInformation(reply, '4906') || null

/** Two bytes a code: 2 bits for the system, 2 for the first digit, 12 for the other three. */
function troubleCode(digits: string): string {
  const first = Number.parseInt(digits.charAt(0), 16)
  return `${'PCBU'.charAt(first >> 2)}${first & 3}${digits.slice(1)}`
}

/** `skipCountByte`: on CAN the number of codes stands before the codes. */
export function parseDtcCodes(
  reply: string,
  marker = '43',
  {skipCountByte = false} = {},
): string[] {
  if (isNoData(reply)) return []
  const codes = textAfter(responseHex(reply) ?? '', marker)?.slice(skipCountByte ? 2 : 0) ?? ''
  const groups = codes.match(/.{4}/g) ?? []
  return groups.filter(group => group !== '0000').map(troubleCode)
}

/**
 * What each control unit answered: the joined frames, and every line. Further codes of an old
 * car and those of a second control unit stand in lines of their own.
 */
export function separateAnswers(reply: string): string[] {
  const joined = assembleIsoTpFrames(reply)
  return joined === null ? hexLines(reply) : [joined, ...hexLines(reply)]
}

/** The numbers of the set bits, counted from 1 at the highest bit of the first byte. */
function listedIds(bitmap: readonly number[], base: number): string[] {
  const ids: string[] = []
  for (let bit = 0; bit < 32; bit++) {
    const byte = bitmap[bit >> 3] ?? 0
    if (byte & (0x80 >> (bit & 7))) ids.push(twoDigits(base + bit + 1))
  }
  return ids
}

export const twoDigits = (value: number): string =>
  value.toString(16).toUpperCase().padStart(2, '0')

/** Several control units answer together; their lists are merged. */
export function parseSupportedPids(reply: string, base: number): string[] {
  const bitmaps = extractAllPayloads(reply, '01', twoDigits(base)).filter(hasFourBytes)
  const merged = [0, 1, 2, 3].map(index =>
    bitmaps.reduce((bits, bitmap) => bits | (bitmap[index] ?? 0), 0),
  )
  return listedIds(merged, base)
}

export const parseSupportedMids = (reply: string): string[] =>
  listedIds(extractAllPayloads(reply, '06', '00').find(hasFourBytes) ?? [], 0)

export function parseMode06Response(reply: string): Mode06TestResult[] {
  if (isNoData(reply)) return []
  const records = textAfter(responseHex(reply) ?? '', '46')?.match(/.{18}/g) ?? []
  return records.map(record => {
    const number = (start: number, end: number) => Number.parseInt(record.slice(start, end), 16)
    return {
      mid: number(0, 2),
      tid: number(2, 4),
      uas: number(4, 6),
      rawValue: number(6, 10),
      rawMin: number(10, 14),
      rawMax: number(14, 18),
    }
  })
}

export const hasFourBytes = (bytes: readonly number[]): boolean => bytes.length >= 4
