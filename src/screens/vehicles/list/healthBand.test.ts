import {translate} from '@/i18n'
import {lightColors} from '@/stores/theme'
import {healthTag} from './healthBand'

const {success, warning, error} = lightColors

it.each([
  [
    {total: 62, band: 'caution'},
    {label: '62 · Cần chú ý', color: warning},
  ],
  [
    {total: 0, band: 'poor'},
    {label: '0 · Kém', color: error},
  ],
  [
    {total: 91, band: {key: 'excellent', label: 'Như mới'}},
    {label: '91 · Như mới', color: success},
  ],
  [
    {total: 40, band: {key: 'unheard of', label: 'Lạ'}},
    {label: '40 · Lạ', color: error},
  ],
  [{total: 40, band: 'unheard of'}, null],
  [{total: null, band: 'good'}, null],
  [undefined, null],
])('words the score %j', (score, tag) => {
  expect(healthTag(score, translate, lightColors)).toEqual(tag)
})
