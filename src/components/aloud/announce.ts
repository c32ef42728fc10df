import {create} from 'zustand'

/** `assertive` cuts off what is being said. It is for danger, and for what went wrong. */
export type Urgency = 'polite' | 'assertive'

type Words = {text: string; urgency: Urgency}

/** What a screen reader is given to say, in which window, and what waits until that is said. */
export const useAnnouncer = create<{said?: Words & {window: object}; waiting: readonly Words[]}>(
  () => ({waiting: []}),
)

/** A screen and the dialogs over it, the topmost last: the phone reads out no other one. */
let windows: readonly object[] = []
let next: ReturnType<typeof setTimeout> | undefined
let opening: ReturnType<typeof setTimeout> | undefined

/** How long the phone takes to read out what has opened, and then hears what changes there. */
const OPENING_MS = 500

/** At a pace that those who listen all day find slow. The phone itself lets polite words end. */
const timeFor = (text: string): number => 600 + 40 * text.length

/** Has a screen reader say something that one would otherwise have to see. */
export function announce(text: string, urgency: Urgency = 'polite'): void {
  const {said, waiting} = useAnnouncer.getState()
  if ([said, ...waiting].some(other => other?.text.includes(text))) return
  const cutsOff = urgency === 'assertive' && said?.urgency === 'polite'
  const others = [...(cutsOff ? [said] : []), ...waiting].filter(
    other => !text.includes(other.text),
  )
  const all = [...others, {text, urgency}]
  const those = (wanted: Urgency) => all.filter(other => other.urgency === wanted)
  useAnnouncer.setState({waiting: [...those('assertive'), ...those('polite')]})
  if (!said || cutsOff) sayNext()
}

function sayNext(): void {
  clearTimeout(next)
  const window = windows.at(-1)
  const [words, ...waiting] = useAnnouncer.getState().waiting
  if (words && window && !opening) {
    useAnnouncer.setState({said: {...words, window}, waiting})
    next = setTimeout(sayNext, timeFor(words.text))
  } else useAnnouncer.setState({said: undefined})
}

/** To be called when another screen or window comes to the front, whose own words would cut off ours. */
export function letOpen(): void {
  clearTimeout(opening)
  opening = setTimeout(() => {
    opening = undefined
    if (!useAnnouncer.getState().said) sayNext()
  }, OPENING_MS)
}

/** Lets the window speak from now on, until the returned function is called. */
export function openWindow(window: object): () => void {
  windows = [...windows, window]
  letOpen()
  return () => {
    windows = windows.filter(other => other !== window)
    letOpen()
  }
}
