import {useCallback, useState} from 'react'
import {useAskBeforeDropping, useUnsaved} from '@/navigation/useUnsaved'

/** Changes a draft by some of its fields, or by a rule that works on the newest ones. */
export type Change<Draft> = (by: Partial<Draft> | ((draft: Draft) => Partial<Draft>)) => void

/**
 * All that a form holds, in one object that its rules and its sections share. What the user changes isn't
 * dropped without a question; the second function is for what the form fills in by itself.
 */
export function useDraft<Draft extends object>(
  first: Draft | (() => Draft),
): [Draft, Change<Draft>, Change<Draft>] {
  const [draft, setDraft] = useState(first)
  const {keep} = useUnsaved()
  useAskBeforeDropping()
  const fill = useCallback<Change<Draft>>(
    by => setDraft(held => ({...held, ...(typeof by === 'function' ? by(held) : by)})),
    [],
  )
  const change = useCallback<Change<Draft>>(
    by => {
      keep()
      fill(by)
    },
    [keep, fill],
  )
  return [draft, change, fill]
}
