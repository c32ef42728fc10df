/** Vietnamese number words. */
export const DIGIT_WORDS = {
  không: 0,
  một: 1,
  mốt: 1,
  hai: 2,
  ba: 3,
  tư: 4,
  bốn: 4,
  năm: 5,
  lăm: 5,
  sáu: 6,
  bảy: 7,
  bẩy: 7,
  tám: 8,
  chín: 9,
}
export const UNIT_WORDS = {
  mươi: 10,
  chục: 10,
  trăm: 100,
  nghìn: 1e3,
  ngàn: 1e3,
  vạn: 1e4,
  triệu: 1e6,
  tỷ: 1e9,
}

/** Each word's digit. */
export const DIGITS = new Map(
  Object.entries({...DIGIT_WORDS, nhăm: 5}).map(([word, digit]) => [word, String(digit)]),
)
/**
 * Units up to a hundred multiply the digit before them, from a thousand all that was said since the
 * last one.
 */
export const UNITS = new Map(Object.entries({...UNIT_WORDS, k: 1e3, xị: 1e5, củ: 1e6, tỉ: 1e9}))
/** From a hundred on. */
export const LARGE_UNITS = [...UNITS].flatMap(([word, size]) => (size < 100 ? [] : [word]))
/** Words for an empty tens place: "một trăm linh năm" is 105. */
export const EMPTY_TENS = ['linh', 'lẻ']
export const DECIMAL_MARKS = ['phẩy', 'chấm']
/** Words that only go on with a number, as "lăm" does in "hai mươi lăm". */
export const NO_BEGINNINGS = [
  ...UNITS.keys(),
  'rưỡi',
  ...EMPTY_TENS,
  ...DECIMAL_MARKS,
  'mốt',
  'lăm',
  'nhăm',
]
export const NUMBER_WORDS = [...new Set([...DIGITS.keys(), ...NO_BEGINNINGS, 'mười'])]

/** What has a number of its own, before that of the money: "lần ba hai triệu". */
export const NUMBERED = ['ngày', 'tháng', 'lần', 'thứ', 'kỳ', 'cấp', 'quận', 'tầng', 'trụ']

/** What is bought by the piece: "hai lốp, tám trăm một cái". */
export const PIECES = new Set(
  'cái chiếc con bên bộ cặp bình chai lon can hộp bánh lốp vỏ ruột săm bugi vé tờ lần lượt người'.split(
    ' ',
  ),
)
