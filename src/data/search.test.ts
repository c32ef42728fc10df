import {normalizeSearch} from './search'

test.each([
  ['  Đà Nẵng ', 'da nang'],
  ['THAY NHỚT', 'thay nhot'],
  ['Bảo dưỡng định kỳ', 'bao duong dinh ky'],
  ['Ô TÔ', 'o to'],
  ['Crème brûlée', 'creme brûlee'],
  ['ô tô'.normalize('NFD'), 'ô tô'.normalize('NFD')],
  [null, ''],
])('%p is searched as %p', (text, folded) => {
  expect(normalizeSearch(text)).toBe(folded)
})
