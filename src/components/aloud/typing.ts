import {readStopwatch} from '@/platform/clock'

/** Whoever types hears the letters, and a warning about half a number would be noise. */
const TYPING_MS = 1500

let typedAt = Number.NEGATIVE_INFINITY

export function noteTyping(): void {
  typedAt = readStopwatch()
}

/** Acts after so long, and not before nobody types any more. */
export function whenStill(ms: number, act: () => void): () => void {
  let timer = setTimeout(function look() {
    const left = typedAt + TYPING_MS - readStopwatch()
    if (left > 0) timer = setTimeout(look, left)
    else act()
  }, ms)
  return () => clearTimeout(timer)
}
