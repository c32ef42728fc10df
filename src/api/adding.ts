import {useMutation} from '@tanstack/react-query'
import {useRef} from 'react'
import {type Changed, changed} from './changes'
import {deleted, statusOf} from './client'

type Answer<Row, Meta> = {data: Row; message?: string; meta?: Meta}

/** A kind of record that forms add. */
type Addition<Fields, Row extends {id: number}, Meta> = {
  record: Changed
  create(fields: Fields): Promise<{data: Answer<Row, Meta>}>
  delete(id: number): Promise<unknown>
  /** Those beside which it will stand, as the phone knows them; undefined unless it knows all. */
  remembered(fields: Fields): readonly Row[] | undefined
  /** The same as the server has them now. */
  load(fields: Fields): Promise<readonly Row[]>
  isSame(row: Row, fields: Fields): boolean
}

type Attempt<Fields> = {fields: Fields; idsBefore?: Set<number>}

/**
 * Adds a record once. When the answer to a first attempt was lost, the record may be stored all the
 * same, so the next attempt looks for it before it sends anything. Without an answer to that, it fails.
 */
export function useAdding<Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
) {
  const unanswered = useRef<Attempt<Fields>>(undefined)

  async function findArrived({fields, idsBefore}: Attempt<Fields>): Promise<Row | undefined> {
    const rows = await addition.load(fields)
    return rows.find(row => !idsBefore?.has(row.id) && addition.isSame(row, fields))
  }

  async function add(fields: Fields): Promise<Answer<Row, Meta>> {
    const before = unanswered.current
    const arrived = before && (await findArrived(before))
    if (arrived) {
      if (JSON.stringify(before.fields) === JSON.stringify(fields)) return {data: arrived}
      // The form was changed since: only what it says now is meant. An older record is never touched.
      if (before.idsBefore) await deleted(addition.delete(arrived.id))
    }
    unanswered.current = undefined
    const known = addition.remembered(fields)
    try {
      return (await addition.create(fields)).data
    } catch (error) {
      if (mayHaveArrived(error)) {
        unanswered.current = {fields, idsBefore: known && new Set(known.map(({id}) => id))}
      }
      throw error
    }
  }

  return useMutation({
    mutationFn: add,
    onSettled: () => changed(addition.record),
  })
}

/** A server that refuses says so; whoever hears nothing, or of a fault, can't know. */
const mayHaveArrived = (error: unknown): boolean => (statusOf(error) ?? 500) >= 500
