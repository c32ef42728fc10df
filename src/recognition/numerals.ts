/**
 * Vietnamese number words, shared by all that reads them. Each reader adds the few that only it
 * knows.
 */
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
  triệu: 1e6,
  tỷ: 1e9,
}
