import type {Utterance} from './types'

/** Speaks a text in pieces, since phones refuse long ones. The callbacks are called as for one text. */
export function speakInPieces(
  text: string,
  {language, onStart, onDone, onStopped, onError}: Utterance,
  longest: number,
  speak: (piece: string, utterance: Utterance) => void,
): void {
  let isOver = false
  const ends =
    <Told extends unknown[]>(tell?: (...told: Told) => void) =>
    (...told: Told) => {
      if (isOver) return
      isOver = true
      tell?.(...told)
    }
  const pieces = cut(text, longest)
  for (const [index, piece] of pieces.entries())
    speak(piece, {
      language,
      onStart: index === 0 ? onStart : undefined,
      onDone: index === pieces.length - 1 ? ends(onDone) : undefined,
      onStopped: ends(onStopped),
      onError: ends(onError),
    })
}

/** Cuts a text between sentences if possible, else between words. */
function cut(text: string, longest: number): string[] {
  if (text.length <= longest) return [text]
  const end =
    Math.max(...['\n', ' ', '。', '、'].map(gap => text.lastIndexOf(gap, longest - 1))) + 1
  const [first, rest] = [text.slice(0, end || longest), text.slice(end || longest)]
  return [first, ...cut(rest, longest)]
}
