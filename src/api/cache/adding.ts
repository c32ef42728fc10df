import {useMutation} from '@tanstack/react-query'
import {useRef} from 'react'
import {deleted, statusOf} from '../client/client'
import {recordsOwner, sessionNumber} from '../client/session'
import {type Changed, changed} from './changes'

/** A stored record, and what the server has to say about it. */
export type Saved<Row, Meta = unknown> = {data: Row; message?: string; meta?: Meta}

/** A kind of record that users add. */
export type Addition<Fields, Row extends {id: number}, Meta> = {
  record: Changed
  /** Puts it into its cached list at once: users who don't find it there would add it again. */
  show?(row: Row): void
  create(fields: Fields): Promise<{data: Saved<Row, Meta>}>
  delete(id: number): Promise<unknown>
  /** The cached rows of the list, or of the day, that it will stand in; undefined unless all are cached. */
  cached(fields: Fields): readonly Row[] | undefined
  /** The same rows, asked of the server. */
  load(fields: Fields): Promise<readonly Row[]>
  /** Whether a stored row says what was sent. */
  isSame(row: Row, fields: Fields): boolean
}

type Attempt<Fields> = {fields: Fields; idsBefore?: Set<number>}

/**
 * Attempts without an answer, by what was sent. They outlive their forms, since many users leave the form
 * and type it all again.
 */
const unanswered = new Map<string, Attempt<unknown>>()
/** Requests that wait for their answer, by what was sent. */
const underWay = new Map<string, Promise<unknown>>()

/**
 * Adds a record once. When the answer to an attempt was lost, the record may be stored all the same. So
 * the next attempt first looks for it, and fails when it can't. If the form was changed in between, the
 * record of the last attempt is deleted, and the new one added.
 */
function addingOnce<Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  lastOfForm: {current?: Attempt<Fields>} = {},
) {
  const keyOf = (fields: Fields) =>
    JSON.stringify([recordsOwner()?.account, addition.record, fields])

  async function findArrived({fields, idsBefore}: Attempt<Fields>): Promise<Row | undefined> {
    const rows = await addition.load(fields)
    return rows.find(row => !idsBefore?.has(row.id) && addition.isSame(row, fields))
  }

  async function add(fields: Fields, key: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const before = lastOfForm.current ?? (unanswered.get(key) as Attempt<Fields> | undefined)
    if (before) {
      const keyBefore = keyOf(before.fields)
      const arrived = await findArrived(before)
      // Without the ids from before, what was found may be an older record, which stays.
      if (arrived && key !== keyBefore && before.idsBefore) {
        await deleted(addition.delete(arrived.id))
      }
      unanswered.delete(keyBefore)
      lastOfForm.current = undefined
      if (arrived && key === keyBefore) return {data: arrived}
    }
    if (session !== sessionNumber()) throw new Error('The session that wanted it is over')
    const known = addition.cached(fields)
    try {
      return (await addition.create(fields)).data
    } catch (error) {
      if (mayHaveArrived(error)) {
        lastOfForm.current = {fields, idsBefore: known && new Set(known.map(({id}) => id))}
        unanswered.set(key, lastOfForm.current)
      }
      throw error
    }
  }

  async function addAndShow(fields: Fields, key: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const answer = await add(fields, key)
    if (answer.data && session === sessionNumber()) addition.show?.(answer.data)
    return answer
  }

  return function addOnce(fields: Fields): Promise<Saved<Row, Meta>> {
    const key = keyOf(fields)
    const sending =
      (underWay.get(key) as Promise<Saved<Row, Meta>> | undefined) ??
      addAndShow(fields, key).finally(() => underWay.delete(key))
    underWay.set(key, sending)
    return sending
  }
}

/** Adds records from a form. */
export function useAdding<Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
) {
  const lastOfForm = useRef<Attempt<Fields>>(undefined)
  return useMutation({
    mutationFn: addingOnce(addition, lastOfForm),
    onSettled: () => changed(addition.record),
  })
}

/** Adds a record without a form, as Kivo does. */
export const addRecord = <Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  fields: Fields,
) => addingOnce(addition)(fields).finally(() => changed(addition.record))

/** Whether the record may be stored although the request failed: only a refusal rules that out. */
const mayHaveArrived = (error: unknown): boolean => (statusOf(error) ?? 500) >= 500
