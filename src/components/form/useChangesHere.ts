import {useRef} from 'react'
import {sessionNumber} from '@/api/client/session'

/** The record that a form changes, and what the form makes of it. */
export type Edited<Stored, Fields> = {
  /** As it was when the form was filled. */
  record: Stored
  /** As the server has it now; null when it is gone. */
  newest(): Promise<Stored | null>
  /** What the form sends when nobody touches it. */
  fieldsOf(record: Stored): Partial<Fields>
  /** Fields that mean something only with each other, such as a total and its litres. */
  together?: readonly (readonly (keyof Fields)[])[]
}

/**
 * Another phone may have changed the record while the form was open. So only what was changed here is saved, over
 * what the server has by now.
 */
export function useChangesHere<Stored, Fields extends object>({
  record,
  newest,
  fieldsOf,
  together = [],
}: Edited<Stored, Fields>) {
  // These stay the form's own: without an answer nobody knows whether they were saved.
  const sent = useRef(new Set<keyof Fields>())

  return async function overNewest(fields: Fields): Promise<Fields> {
    const session = sessionNumber()
    const now = fieldsOf((await newest()) ?? record)
    if (session !== sessionNumber()) throw new Error('The session that wanted it is over')
    const before = fieldsOf(record)
    const names = Object.keys(fields) as (keyof Fields)[]
    const own = names.filter(name => sent.current.has(name) || fields[name] !== before[name])
    const joined = together.filter(group => group.some(name => own.includes(name)))
    sent.current = new Set([...own, ...joined.flat()])
    const others = names.filter(name => !sent.current.has(name))
    return {...fields, ...Object.fromEntries(others.map(name => [name, now[name]]))}
  }
}
