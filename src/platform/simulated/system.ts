import {createStore} from 'zustand/vanilla'
import type {Off} from '../types'

type SystemQuestion = {
  title: string
  message?: string
  choices: {label: string; value: string; picture?: string}[]
  /** Something of the user's own beside the choices. */
  input?: {label: string; type: 'text' | 'email' | 'date' | 'file'; value?: string}
}

export type OpenQuestion = SystemQuestion & {id: number; answer: (value: string | null) => void}

/** What the phone itself asks the user, outside the app: which account, which picture, which day. */
export function createSystem() {
  const open = createStore<{questions: OpenQuestion[]}>(() => ({questions: []}))
  const prepared: (string | null)[] = []
  let lastId = 0
  let screens = 0
  let panel = false

  return {
    open,

    /** Null when the user backs out. */
    async ask(question: SystemQuestion): Promise<string | null> {
      if (prepared.length) return prepared.shift() ?? null
      if (!screens) throw new Error(`Nobody answers "${question.title}": prepare an answer`)
      lastId += 1
      const id = lastId
      return new Promise(resolve => {
        const opened: OpenQuestion = {
          ...question,
          id,
          answer(value) {
            open.setState(({questions}) => ({questions: questions.filter(it => it !== opened)}))
            resolve(value)
          },
        }
        open.setState(({questions}) => ({questions: [...questions, opened]}))
      })
    },

    /** Answers a question before it is asked, for tests without a screen. */
    prepare(answer: string | null): void {
      prepared.push(answer)
    },

    hasScreen: () => screens > 0,
    hasPanel: () => panel,
    attachPanel(): void {
      panel = true
    },

    /** Says that the questions are drawn from now on. */
    attachScreen(): Off {
      screens += 1
      return () => {
        screens -= 1
      }
    },
  }
}

export type System = ReturnType<typeof createSystem>
