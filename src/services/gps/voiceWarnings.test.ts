import {useI18nStore} from '@/i18n'
import {simulatedPhone} from '@/platform/simulated/phone'
import {useSpeedLimitDisplayStore} from '@/stores/speedWarnings'
import {during, pass} from '../../../test/fakeTime'
import {speakSpeedCameraWarning, speakSpeedLimitWarning, speakSpeedLimitZone} from './voiceWarnings'

const {speech, runtime, operations} = simulatedPhone
const said = () => speech.voice.getState().said.map(({text, language}) => `${language} ${text}`)
const isLowered = () => runtime.sound.getState().lowered

beforeEach(() => {
  jest.useFakeTimers({doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask']})
  speech.voice.setState({said: []})
})
afterEach(async () => {
  operations.heal()
  useSpeedLimitDisplayStore.setState({voiceMuted: false})
  await pass(30_000)
})

it('lets one of two warnings speak, and the other one when it has finished', async () => {
  const both = Promise.all([speakSpeedLimitZone(60), speakSpeedCameraWarning(574)])
  expect(await both).toEqual([true, false])
  await pass(10_000)
  expect(await speakSpeedCameraWarning(575)).toBe(true)
  expect(said()).toEqual([
    'vi-VN Tốc độ tối đa 60 ki lô mét trên giờ',
    'vi-VN Chú ý, phía trước 600 mét có bắn tốc độ',
  ])
})

it('stays silent when muted, and while the app says anything else', async () => {
  useSpeedLimitDisplayStore.getState().setVoiceMuted(true)
  operations.forgetCalls()
  expect(await speakSpeedLimitWarning(50)).toBe(false)
  expect(operations.calls('speech.isSpeaking')).toEqual([])
  useSpeedLimitDisplayStore.getState().setVoiceMuted(false)
  speech.speak('Xin chào', {language: 'vi-VN'})
  expect(await speakSpeedLimitWarning(50)).toBe(false)
  expect(isLowered()).toBe(false)
})

it.each([
  ['stopped', () => speech.stopSpeaking(), true],
  ['never finished', () => pass(20_000), true],
  ['refused by the phone', () => {}, false],
])('gives other apps their sound back when it is %s', async (how, end, speaks) => {
  if (how === 'refused by the phone') operations.fail('speech.speak')
  const silent = jest.spyOn(speech, 'speak')
  if (how === 'never finished') silent.mockImplementation(() => {})
  expect(await speakSpeedLimitZone(60)).toBe(speaks)
  expect(isLowered()).toBe(speaks)
  await end()
  await pass(1)
  silent.mockRestore()
  operations.heal()
  expect(isLowered()).toBe(false)
  expect(await speakSpeedLimitZone(60)).toBe(true)
})

it('speaks also where other apps keep their sound, in the language of the moment', async () => {
  operations.fail('runtime.takeAudioFocus')
  await useI18nStore.getState().setLang('en')
  expect(await speakSpeedCameraWarning(130)).toBe(true)
  await useI18nStore.getState().setLang('vi')
  expect(said()).toEqual(['en-US Caution, speed camera in 150 meters'])
})

it.each(['speech.isSpeaking', 'runtime.takeAudioFocus'])(
  'warns, now and later, though the phone never answers %s',
  async operation => {
    operations.fail(operation, {hang: true})
    for (const limit of [50, 60]) {
      expect(await during(speakSpeedLimitWarning(limit))).toBe(true)
      await pass(30_000)
    }
    expect(said()).toHaveLength(2)
  },
)
