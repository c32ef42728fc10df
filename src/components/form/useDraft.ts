import {useCallback, useState} from 'react'

/** Changes a draft by some of its fields, or by a rule that works on the newest ones. */
export type Change<Draft> = (by: Partial<Draft> | ((draft: Draft) => Partial<Draft>)) => void

/** All that a form holds, in one object that its rules and its sections share. */
export function useDraft<Draft extends object>(
  first: Draft | (() => Draft),
): [Draft, Change<Draft>] {
  const [draft, setDraft] = useState(first)
  const change = useCallback<Change<Draft>>(
    by => setDraft(held => ({...held, ...(typeof by === 'function' ? by(held) : by)})),
    [],
  )
  return [draft, change]
}
