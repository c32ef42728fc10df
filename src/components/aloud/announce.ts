import {create} from 'zustand'

/** `assertive` cuts off what is being said. It is for danger, and for what went wrong. */
export type Live = 'polite' | 'assertive'

type Words = {text: string; live: Live}

/** A screen, or a dialog over it. */
type Window = {isHeard: boolean}

/** What a screen reader is given to say, in which window, and what waits until that is said. */
export const useAnnouncer = create<{said?: Words & {window: Window}; waiting: readonly Words[]}>(
  () => ({waiting: []}),
)

/** The topmost last; the phone reads out no other one. */
let windows: readonly Window[] = []
let next: ReturnType<typeof setTimeout> | undefined

/** A screen reader hears only what changes in a window that it knows already. */
const OPENING_MS = 500

/** At a pace that those who listen all day find slow. The phone itself lets polite words end. */
const timeFor = (text: string): number => 600 + 40 * text.length

/** Has a screen reader say something that one would otherwise have to see. */
export function announce(text: string, live: Live = 'polite'): void {
  const {said, waiting} = useAnnouncer.getState()
  const words = {text, live}
  if ([said, ...waiting].some(other => other?.text === text)) return
  const cutsOff = live === 'assertive' && said?.live === 'polite'
  const all = [...(cutsOff ? [said] : []), ...waiting, words]
  const those = (wanted: Live) => all.filter(other => other.live === wanted)
  useAnnouncer.setState({waiting: [...those('assertive'), ...those('polite')]})
  if (!said || cutsOff) sayNext()
}

function sayNext(): void {
  clearTimeout(next)
  const window = windows.at(-1)
  const [words, ...waiting] = useAnnouncer.getState().waiting
  if (words && window?.isHeard) {
    useAnnouncer.setState({said: {...words, window}, waiting})
    next = setTimeout(sayNext, timeFor(words.text))
  } else useAnnouncer.setState({said: undefined})
}

/** Lets the window speak from now on, until the returned function is called. */
export function listenTo(window: Window): () => void {
  windows = [...windows, window]
  const opening = setTimeout(() => {
    window.isHeard = true
    if (!useAnnouncer.getState().said) sayNext()
  }, OPENING_MS)
  return () => {
    clearTimeout(opening)
    windows = windows.filter(other => other !== window)
    if (!useAnnouncer.getState().said) sayNext()
  }
}
