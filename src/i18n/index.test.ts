import dayjs from 'dayjs'
import {simulatedPhone} from '@/platform/simulated/phone'
import {secure} from '@/platform/stores'
import {nextLang, onLanguageChange, useI18nStore} from '.'
import {lookUp} from './translate'

const i18n = useI18nStore.getState

beforeEach(async () => {
  simulatedPhone.operations.heal()
  await i18n().setLang('vi')
})

it('fills placeholders literally, each occurrence, and keeps those without a value', () => {
  expect(lookUp('en', 'common.chart_average', {value: '$& $1 {{x}}'})).toBe('Average: $& $1 {{x}}')
  expect(lookUp('en', 'common.chart_average', {value: 25000})).toBe('Average: 25000')
  expect(lookUp('en', 'common.chart_a11y_summary', {count: 3})).toContain('{{max}}')
})

it('shows the key where no dictionary has it, also for names that every object has', () => {
  expect(lookUp('en', 'no.such_key')).toBe('no.such_key')
  expect(lookUp('en', 'constructor')).toBe('constructor')
})

it('keeps everything as it was when the new language cannot be saved', async () => {
  simulatedPhone.operations.fail('stores.secure.set')
  await expect(i18n().setLang('ja')).rejects.toThrow()
  expect(i18n().lang).toBe('vi')
  expect(dayjs.locale()).toBe('vi')
})

it('restores a known language, ignores any other, and announces real changes only', async () => {
  const heard = jest.fn()
  const off = onLanguageChange(heard)
  await secure.set('app_lang', 'fr')
  await i18n().loadSaved()
  expect(i18n().lang).toBe('vi')
  await secure.set('app_lang', 'ja')
  await secure.set('app_lang_pending_push', '{"7":"en"}')
  await i18n().loadSaved()
  await i18n().setLang('ja')
  off()
  expect(i18n()).toMatchObject({lang: 'ja', localePendingPush: {7: 'en'}})
  expect(dayjs('2025-03-10').format('dddd')).toBe('月曜日')
  expect(heard.mock.calls).toEqual([['ja']])
})

it('goes round the languages and starts over for an unknown one', () => {
  expect(['vi', 'en', 'ja', 'xx'].map(nextLang)).toEqual(['en', 'ja', 'vi', 'vi'])
})
