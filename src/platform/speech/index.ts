import {createAudioPlayer} from 'expo-audio'
import * as voice from 'expo-speech'
import {ExpoSpeechRecognitionModule as recogniser} from 'expo-speech-recognition'
import {speakInPieces} from './pieces'
import type {Speech} from './types'

export type {Heard, Utterance} from './types'

export const speech: Speech = {
  available: () => recogniser.isRecognitionAvailable(),
  services: () => recogniser.getSpeechRecognitionServices(),
  listen() {
    recogniser.start({
      lang: 'vi-VN',
      interimResults: true,
      maxAlternatives: 1,
      volumeChangeEventOptions: {enabled: true, intervalMillis: 100},
    })
  },
  stopListening: () => recogniser.stop(),
  onHeard(listener) {
    const subscriptions = [
      recogniser.addListener('result', ({results}) =>
        listener({type: 'result', transcript: results[0]?.transcript ?? ''}),
      ),
      recogniser.addListener('end', () => listener({type: 'end'})),
      recogniser.addListener('error', ({error, message}) =>
        listener({type: 'error', error, message}),
      ),
      recogniser.addListener('volumechange', ({value}) => listener({type: 'volume', value})),
    ]
    return () => {
      for (const subscription of subscriptions) subscription.remove()
    }
  },
  speak: (text, utterance) =>
    speakInPieces(text, utterance, voice.maxSpeechInputLength, (piece, {language, ...told}) =>
      // A language with its country would pass for an unknown one, and be read in the phone's own.
      voice.speak(piece, {...told, language: language.split('-')[0]}),
    ),
  isSpeaking: voice.isSpeakingAsync,
  stopSpeaking: voice.stop,
  playClip(dataUri) {
    const player = createAudioPlayer({uri: dataUri})
    player.play()
    return () => player.remove()
  },
}
