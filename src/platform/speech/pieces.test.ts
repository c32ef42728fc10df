import {speakInPieces} from './pieces'
import type {Utterance} from './types'

function say(text: string, longest = 10) {
  const heard: string[] = []
  const pieces: [string, Utterance][] = []
  const told = {
    onStart: () => heard.push('start'),
    onDone: () => heard.push('done'),
    onStopped: () => heard.push('stopped'),
    onError: ({message}: Error) => heard.push(message),
  }
  speakInPieces(text, {language: 'vi-VN', ...told}, longest, (...piece) => pieces.push(piece))
  return {heard, pieces, texts: pieces.map(([piece]) => piece)}
}

it.each([
  ['Xin chào', ['Xin chào']],
  ['', ['']],
  ['Xin chào, tôi là Kivo', ['Xin chào, ', 'tôi là ', 'Kivo']],
  ['制限速度です。速度を落としてください', ['制限速度です。', '速度を落としてくださ', 'い']],
])('says "%s" in pieces that a phone takes', (text, pieces) => {
  expect(say(text).texts).toEqual(pieces)
})

it('reports the pieces as one text', () => {
  const whole = say('một hai ba bốn năm')
  for (const [, {onStart, onDone}] of whole.pieces) {
    onStart?.()
    onDone?.()
  }
  expect(whole.heard).toEqual(['start', 'done'])

  const broken = say('một hai ba bốn năm')
  broken.pieces[0]?.[1].onStart?.()
  for (const [, {onStopped, onError}] of broken.pieces) {
    onStopped?.()
    onError?.(new Error('failed'))
  }
  expect(broken.heard).toEqual(['start', 'stopped'])
})
