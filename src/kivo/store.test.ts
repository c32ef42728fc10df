import {callsFor, says} from '../../test/kivo'
import {answering, failed, late, ok} from '../../test/server'
import {useKivoAgentStore} from './store'

const server = answering(() => ({'post /ai/kivo/chat': ok(says('Chào bạn'))}))
const kivo = () => useKivoAgentStore.getState()
const bubbles = () => kivo().uiMessages.map(({text}) => text)
const tick = () => new Promise(resolve => setTimeout(resolve, 20))
afterEach(() => kivo().dispose())

it('shows the conversation, and sends what the user thinks of an answer', async () => {
  await kivo().sendMessage('sớm quá')
  kivo().init(() => 7, 'An')
  kivo().init(() => 8, 'Bình')
  await kivo().sendMessage('  ')
  await kivo().sendMessage('kể chuyện')
  expect(bubbles()).toEqual([expect.stringContaining('An'), 'kể chuyện', 'Chào bạn'])
  await kivo().submitFeedback('r1', 'good')
  await kivo().submitFeedback('r1', 'bad', 'sai rồi')
  expect(kivo().uiMessages.at(-1)?.feedbackRating).toBe('bad')
  expect(server.sent()).toEqual({request_id: 'r1', rating: 'bad', note: 'sai rồi'})
  jest.spyOn(console, 'warn').mockImplementation()
  server.answer({'post /ai/kivo/feedback': failed})
  await kivo().submitFeedback('r1', 'good')
  expect(kivo().uiMessages.at(-1)?.feedbackRating).toBeUndefined()
})

it('waits for the word of the user before it writes', async () => {
  const turns = [callsFor(['odometer.create', {odometer: 15234}]), says('Đã lưu')]
  server.answer({'post /ai/kivo/chat': () => ok(turns.shift())})
  kivo().init(() => 7)
  const turn = kivo().sendMessage('ghi odo 15234')
  while (!kivo().pendingConfirmation) await tick()
  expect(kivo().pendingConfirmation?.summary).toContain('15234 km')
  expect(kivo().isThinking).toBe(true)
  kivo().resolveConfirmation(true)
  await turn
  expect(kivo()).toMatchObject({pendingConfirmation: null, isThinking: false, progressStage: null})
  expect(server.asked('post /vehicles/7/odometer')).toHaveLength(1)
})

it('shows nothing of a conversation to whoever signs in next', async () => {
  const chat = late()
  server.answer({'post /ai/kivo/chat': chat.answer})
  kivo().init(() => 7, 'An')
  kivo().sendMessage('kể chuyện')
  await tick()
  kivo().dispose()
  kivo().init(() => 9, 'Bình')
  chat.give(ok(says('Chuyện của An')))
  await tick()
  expect(bubbles()).toEqual([expect.stringContaining('Bình')])
  expect(kivo().isThinking).toBe(false)
})
