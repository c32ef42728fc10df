import type {Off} from '../types'

export type Heard =
  | {type: 'result'; transcript: string}
  | {type: 'end'}
  | {type: 'error'; error: string; message: string}
  | {type: 'volume'; value: number}

export type Utterance = {
  /** Such as "vi-VN". */
  language: string
  onStart?(): void
  onDone?(): void
  onStopped?(): void
  onError?(error: Error): void
}

export type Speech = {
  available(): boolean
  /** The recognisers that the phone has, for the log. */
  services(): string[]
  /** Vietnamese, with interim results. */
  listen(): void
  stopListening(): void
  /** Every listener hears everything; "end" may never come. */
  onHeard(listener: (heard: Heard) => void): Off
  /** Queues behind what is being said. */
  speak(text: string, utterance: Utterance): void
  isSpeaking(): Promise<boolean>
  /** Also forgets what is still queued. */
  stopSpeaking(): Promise<void>
  /** Plays a short sound from a data address; the answer lets go of the player. */
  playClip(dataUri: string): Off
}
