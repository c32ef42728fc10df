import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {announce} from '@/components/aloud/announce'
import {useVoiceInput} from '@/components/voice/useVoiceInput'
import {LANG_VOICE, useLang} from '@/i18n'
import {useKivoAgentStore} from '@/kivo/store'
import {readAloud} from './readAloud'
import {prepareTextForSpeech} from './spokenText'

export type Talk = ReturnType<typeof useTalk>

/**
 * What both of Kivo's screens do: take a question, typed or spoken, and read answers out: those to spoken
 * questions, or all of them.
 */
export function useTalk({readsAll}: {readsAll: boolean}) {
  const lang = useLang()
  const voice = useVoiceInput()
  const [text, setText] = useState('')
  const [isSpeaking, setSpeaking] = useState(false)
  const wasSpoken = useRef(false)
  const stopReading = useRef(() => {})

  const hear = useEffectEvent((answer: string) => {
    stopReading.current()
    stopReading.current =
      readsAll || wasSpoken.current
        ? readAloud(answer, LANG_VOICE[lang], setSpeaking)
        : announce(prepareTextForSpeech(answer, LANG_VOICE[lang]))
    wasSpoken.current = false
  })
  useEffect(
    () =>
      useKivoAgentStore.subscribe(({uiMessages}, before) => {
        const last = uiMessages.at(-1)
        // The greeting answers nobody.
        if (uiMessages.length > before.uiMessages.length && last?.requestId) hear(last.text)
      }),
    [],
  )
  useEffect(() => () => stopReading.current(), [])

  function ask(question: string): void {
    if (!question.trim()) return
    setText('')
    useKivoAgentStore.getState().sendMessage(question.trim())
  }

  const listen = () =>
    voice.listen((_, heard) => {
      wasSpoken.current = !!heard.trim()
      ask(heard)
    }, LANG_VOICE[lang])

  return {
    voice,
    text,
    setText,
    ask,
    listen,
    isSpeaking,
    hush: () => stopReading.current(),
    pressMicrophone() {
      stopReading.current()
      if (voice.status === 'listening') voice.stop()
      else listen()
    },
    /** For a user who has turned away: nothing more is heard or said. */
    leave() {
      voice.cancel()
      wasSpoken.current = false
      stopReading.current()
    },
  }
}
