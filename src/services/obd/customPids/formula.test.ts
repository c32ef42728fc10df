import {evaluateCustomPidFormula} from './formula'

const FIFTY_SIX_BYTES = Array.from({length: 56}, (_, index) => index)

it.each([
  ['A*65536+B*256+C', [1, 2, 3], 66051],
  ['(Signed(K)*256+L)/10', [0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xff, 0x38], -20],
  ['Signed(A)', [0x80], -128],
  ['Signed(A)', [0x7f], 127],
  ['3-Signed(A)', [0xff], 4],
  ['(z*256+aa)/10', FIFTY_SIX_BYTES, 1310.8],
  ['ad*0.1', FIFTY_SIX_BYTES, 5.5],
  ['{A:3}+{A:0}*2', [0x08], 1],
  ['{A:8}', [0xff], 0],
  ['{A:32}', [0x01], 1],
  [' 8 - 2 - 1 ', [], 5],
  ['2+3*4', [], 14],
  ['-A*2', [3], -6],
  ['-(2+1)/+4', [], -0.75],
  ['1.5.2+.5+5.', [], 7],
  ['A/0', [1], Number.POSITIVE_INFINITY],
])('%s of %p is %d', (formula, bytes, value) => {
  expect(evaluateCustomPidFormula(formula, bytes)).toBeCloseTo(value, 9)
})

it.each([
  ['a byte that the reply lacks', 'x/50'],
  ['a bit of such a byte', '{B:1}'],
  ['a pair in capitals', 'AA'],
  ['a longer word', 'signed(A)'],
  ['letters joined to digits', 'B1'],
  ['an operator at the end', 'A+'],
  ['an open parenthesis', '(A+1'],
  ['a surplus parenthesis', 'A+1)'],
  ['text that follows', 'A 1 (2)'],
  ['a lone point', '.'],
  ['blanks', '  '],
  ['0 divided by 0', '0/(A-7)'],
  ['code', 'process.exit(1)'],
])('refuses %s', (_, formula) => {
  expect(evaluateCustomPidFormula(formula, [7])).toBeNull()
})
