import {useI18nStore} from '@/i18n'
import {clearDate, clearShortDay} from './day'

it.each([
  ['vi', '06/01/2027', '06/01'],
  ['en', '6 Jan 2027', '6 Jan'],
  ['ja', '2027年1月6日', '1月6日'],
] as const)('writes a day in %s as nobody misreads it', async (lang, whole, short) => {
  await useI18nStore.getState().setLang(lang)
  expect([clearDate('2027-01-06T20:00:00Z'), clearShortDay('2027-01-06')]).toEqual([whole, short])
})
