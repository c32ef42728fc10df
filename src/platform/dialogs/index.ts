import {create} from 'zustand'
import type {Off} from '../types'

export type DialogButton = {
  text: string
  /** `quiet` steps back behind the answer that is safe to tap. */
  style?: 'cancel' | 'destructive' | 'quiet'
  onPress?: () => void
}

export type Question = {
  title: string
  message?: string
  buttons?: DialogButton[]
  /** May be closed without an answer: by a tap beside it, and by the back key where no button is the way out. */
  cancelable?: boolean
  onDismiss?: () => void
}

/**
 * The questions that wait for an answer, the oldest first. A replaced question would leave its asker
 * waiting for ever, so they queue. One host draws them; the toolkit's own alert does nothing in a browser.
 */
export const useQuestions = create<{waiting: Question[]}>(() => ({waiting: []}))

export function ask(question: Question): void {
  useQuestions.setState(({waiting}) => ({waiting: [...waiting, question]}))
}

/** Closes the question, then runs what follows from it, which may ask the next one. */
export function answer(question: Question, button?: DialogButton): void {
  if (!useQuestions.getState().waiting.includes(question)) return
  useQuestions.setState(({waiting}) => ({waiting: waiting.filter(other => other !== question)}))
  if (button) button.onPress?.()
  else question.onDismiss?.()
}

/** As long as a closing dialog may take to give the focus back to where it was. */
const CLOSING_MS = 400

/** Acts once no question is open any more. */
export function whenAnswered(act: () => void): Off {
  let timer: ReturnType<typeof setTimeout> | undefined
  const off = useQuestions.subscribe(look)
  function look() {
    clearTimeout(timer)
    if (useQuestions.getState().waiting.length) return
    timer = setTimeout(() => {
      off()
      act()
    }, CLOSING_MS)
  }
  look()
  return () => {
    off()
    clearTimeout(timer)
  }
}

/** Closes all questions with their cancel button, since the user who was asked has signed out. */
export function refuseAll(): void {
  for (const question of useQuestions.getState().waiting)
    answer(
      question,
      question.buttons?.find(({style}) => style === 'cancel'),
    )
}

export const buttonsOf = (question: Question): DialogButton[] =>
  question.buttons?.length ? question.buttons : [{text: 'OK'}]
