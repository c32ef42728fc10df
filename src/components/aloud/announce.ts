import {create} from 'zustand'
import type {Off} from '@/platform/types'

/**
 * From what can wait to what can't: `assertive` is for what the user asked for or has to answer, and for what went
 * wrong. Each cuts off what is less urgent.
 */
const URGENCIES = ['polite', 'assertive', 'danger'] as const

export type Urgency = (typeof URGENCIES)[number]

type Words = {text: string; urgency: Urgency}

/** What a screen reader is given to say, in which window, and what waits until that is said. */
export const useAnnouncer = create<{said?: Words; window?: object; waiting: readonly Words[]}>(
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

const rank = ({urgency}: Words): number => URGENCIES.indexOf(urgency)

/** Whether who has heard the one needs the other no more. */
const covers = (one: Words, other: Words): boolean =>
  one.text.includes(other.text) && rank(one) >= rank(other)

/**
 * Has a screen reader say something that one would otherwise have to see. The returned function takes the words
 * back once they are no news any more. Until then, they are said again if they were cut off.
 */
export function announce(text: string, urgency: Urgency = 'polite'): Off {
  const words = {text, urgency}
  const {said, waiting} = useAnnouncer.getState()
  if ([said, ...waiting].some(other => other && covers(other, words))) return () => {}
  const cutsOff = said && rank(words) > rank(said)
  const others = (cutsOff ? [said, ...waiting] : waiting).filter(other => !covers(words, other))
  useAnnouncer.setState({
    waiting: [...others, words].sort((one, other) => rank(other) - rank(one)),
  })
  if (!said || cutsOff) sayNext()
  return () => takeBack(words)
}

function takeBack(words: Words): void {
  const {said, waiting} = useAnnouncer.getState()
  useAnnouncer.setState({waiting: waiting.filter(other => other !== words)})
  if (said === words) sayNext()
}

function sayNext(): void {
  clearTimeout(next)
  const window = windows.at(-1)
  const [said, ...waiting] = useAnnouncer.getState().waiting
  if (said && window && !opening) {
    useAnnouncer.setState({said, window, waiting})
    next = setTimeout(sayNext, timeFor(said.text))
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
