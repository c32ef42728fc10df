import {type NativeModule, requireNativeModule} from 'expo'
import {speakInPieces} from './pieces'
import type {Speech, Utterance} from './types'

type Told = {id: string; event: 'started' | 'done' | 'stopped' | 'failed'}
type Calls = {
  speak(id: string, text: string, language: string): Promise<void>
  isSpeaking(): Promise<boolean>
  stopSpeaking(): Promise<void>
}

/** Android refuses longer texts. */
const LONGEST_TEXT = 4000

const native = requireNativeModule<
  InstanceType<typeof NativeModule<{onSpeech(told: Told): void}>> & Calls
>('TarquelVoice')

const utterances = new Map<string, Utterance>()
let latest = 0

function hear({id, event}: Told): void {
  const utterance = utterances.get(id)
  if (event === 'started') {
    utterance?.onStart?.()
    return
  }
  utterances.delete(id)
  if (event === 'done') utterance?.onDone?.()
  if (event === 'stopped') utterance?.onStopped?.()
  if (event === 'failed') utterance?.onError?.(new Error('The phone could not say it'))
}
native.addListener('onSpeech', hear)

function speakPiece(text: string, utterance: Utterance): void {
  const id = `${++latest}`
  utterances.set(id, utterance)
  native.speak(id, text, utterance.language).catch(() => hear({id, event: 'failed'}))
}

export const voice: Pick<Speech, 'speak' | 'isSpeaking' | 'stopSpeaking'> = {
  speak: (text, utterance) => speakInPieces(text, utterance, LONGEST_TEXT, speakPiece),
  isSpeaking: () => native.isSpeaking(),
  stopSpeaking: () => native.stopSpeaking(),
}
