import {DEFAULT_REGION} from '@/region'
import {newService, shownFigures, takeReceipt} from './serviceDraft'

const first = {tongTien: '500000', soLit: '', ngayHd: '2026-06-01'}

test.each([
  [
    'another bill without a date',
    {tongTien: '70000', soLit: '', ngayHd: ''},
    '70000',
    '2026-07-09',
  ],
  ['another bill', {tongTien: '70000', soLit: '', ngayHd: '2026-06-02'}, '70000', '2026-06-02'],
  ['the same one again', {...first, ngayHd: ''}, '500000', '2026-06-01'],
])('after a bill, %s costs what it says, on its day', (_, next, cost, day) => {
  const opened = {...newService(), day: '2026-07-09'}
  const once = {...opened, ...takeReceipt(opened, first)}
  const draft = {...once, ...takeReceipt(once, next)}
  expect(shownFigures(draft, DEFAULT_REGION).cost.text).toBe(cost)
  expect(draft.day).toBe(day)
})
