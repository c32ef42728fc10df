import {createStore} from 'zustand/vanilla'
import type {Speech, Utterance} from '../speech/types'
import type {Operations} from './operations'

type Said = {text: string; language: string; at: number}

const REMEMBERED = 30
/** How long a phone takes to read a text in Vietnamese. */
const msToSay = (text: string) => 300 + text.length * 65

/** The phone's voice. It is silent, and keeps what it has said. */
export function createVoice(operations: Operations) {
  const voice = createStore<{speaking: boolean; said: Said[]}>(() => ({speaking: false, said: []}))
  let queue: (Utterance & {text: string})[] = []
  let timer: ReturnType<typeof setTimeout> | undefined

  function sayNext(): void {
    const [next] = queue
    if (!next) {
      voice.setState({speaking: false})
      return
    }
    const {text, language} = next
    const said = [...voice.getState().said, {text, language, at: Date.now()}]
    voice.setState({speaking: true, said: said.slice(-REMEMBERED)})
    next.onStart?.()
    timer = setTimeout(() => {
      queue = queue.slice(1)
      sayNext()
      next.onDone?.()
    }, msToSay(text))
  }

  return {
    speak: (text, utterance) =>
      operations.runSync('speech.speak', [text, utterance.language], () => {
        queue.push({...utterance, text})
        if (queue.length === 1) sayNext()
      }),
    isSpeaking: () => operations.run('speech.isSpeaking', [], () => queue.length > 0),
    stopSpeaking: () =>
      operations.run('speech.stopSpeaking', [], () => {
        clearTimeout(timer)
        const stopped = queue
        queue = []
        sayNext()
        for (const {onStopped} of stopped) onStopped?.()
      }),

    voice,
  } satisfies Partial<Speech> & Record<string, unknown>
}
