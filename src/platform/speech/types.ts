import type {Off} from '../types'

export type Heard =
  | {type: 'result'; transcript: string}
  | {type: 'end'}
  | {type: 'error'; error: string; message: string}
  | {type: 'volume'; value: number}

export type Speech = {
  available(): boolean
  /** The recognisers that the phone has, for the log. */
  services(): string[]
  /** Vietnamese, with interim results. */
  listen(): void
  stopListening(): void
  /** Every listener hears everything; "end" may never come. */
  onHeard(listener: (heard: Heard) => void): Off
  /** Plays a short sound from a data address; the answer lets go of the player. */
  playClip(dataUri: string): Off
}
