import {folded} from '@/data/search'
import {extractReceiptData, isInDong} from '@/recognition/receipt'

const START_OF_PICTURE = 0xffd8
const COMMENT = 0xfffe
const START_OF_PIXELS = 0xffda

/** The comment of a JPEG: the simulated phone writes there what its sample pictures show. */
export function commentOf(picture: Buffer): string {
  if (picture.length < 4 || picture.readUInt16BE(0) !== START_OF_PICTURE) return ''
  for (let at = 2; at + 4 <= picture.length; ) {
    const marker = picture.readUInt16BE(at)
    const length = picture.readUInt16BE(at + 2)
    if (marker === COMMENT) return picture.toString('utf8', at + 4, at + 2 + length)
    if (marker < 0xff00 || marker === START_OF_PIXELS) return ''
    at += 2 + length
  }
  return ''
}

/** What a garage's receipt says; null for what can't be found. */
export function readReceipt(text: string) {
  const [, day = '', month = '', year] = /\b(\d{1,2})[/.-](\d{1,2})[/.-](20\d\d)\b/.exec(text) ?? []
  const item = text.split('\n').find(line => /^(hang muc|noi dung|mat hang)\s*:/.test(folded(line)))
  return {
    tong_tien: Number(extractReceiptData([{text}]).tongTien) || null,
    currency: isInDong([{text}]) ? 'VND' : null,
    ngay: year ? `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}` : null,
    hang_muc: item?.slice(item.indexOf(':') + 1).trim() || null,
  }
}
