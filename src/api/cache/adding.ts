import {useMutation} from '@tanstack/react-query'
import {useRef} from 'react'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {deleted, statusOf} from '../client/client'
import {recordsOwner, sessionNumber} from '../client/session'
import {type Changed, changed} from './changes'
import {remember, unknownOf} from './knownRecords'

/** A stored record, and what the server has to say about it. */
export type Saved<Row, Meta = unknown> = {data: Row; message?: string; meta?: Meta}

/** A kind of record that users add. */
export type Addition<Fields, Row extends {id: number}, Meta> = {
  record: Changed
  /** Whether equal ones can all be right, as several parking fees of one day. */
  canRepeat?: boolean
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
/** The same for records that can repeat: of which kinds one may be stored that no answer has told of. */
const inDoubt = new Set<Changed>()
/** Requests that wait for their answer, by what was sent. */
const underWay = new Map<string, Promise<unknown>>()

/**
 * Adds a record once. When the answer to an attempt was lost, the record may be stored all the same. So
 * the next attempt first looks for it, and fails when it can't. If the form was changed in between, the
 * record of the last attempt is deleted, and the new one added. A new form can't know whether an equal
 * record is the same or another one, and asks where both may be right.
 */
function addingOnce<Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  lastOfForm: {current?: Attempt<Fields>} = {},
) {
  const keyOf = (fields: Fields) =>
    JSON.stringify([recordsOwner()?.account, addition.record, fields])

  /**
   * The record of an attempt without an answer, if it has arrived. It is deleted when something else is to
   * be saved by now.
   */
  async function arrived(before: Attempt<Fields>, key: string): Promise<Row | undefined> {
    const {fields, idsBefore} = before
    const rows = await addition.load(fields)
    const same = rows.filter(row => !idsBefore?.has(row.id) && addition.isSame(row, fields))
    const [found] = await unknownOf(addition.record, same)
    const isWanted = key === keyOf(fields)
    // Without the ids from before, what was found may be an older record, which stays.
    if (found && !isWanted && idsBefore) await deleted(addition.delete(found.id))
    unanswered.delete(keyOf(fields))
    inDoubt.delete(addition.record)
    lastOfForm.current = undefined
    return isWanted ? found : undefined
  }

  /** An equal record that this phone has had no answer about, if the user says that it is the one meant. */
  async function twin(fields: Fields): Promise<Row | undefined> {
    if (!addition.canRepeat) return undefined
    const rows = inDoubt.has(addition.record)
      ? await addition.load(fields)
      : addition.cached(fields)
    inDoubt.delete(addition.record)
    const same = rows?.filter(row => addition.isSame(row, fields)) ?? []
    const twins = same.length ? await unknownOf(addition.record, same) : []
    if (!twins.length) return undefined
    remember(addition.record, twins)
    return (await isAnother()) ? undefined : twins[0]
  }

  async function add(fields: Fields, key: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const before = lastOfForm.current ?? (unanswered.get(key) as Attempt<Fields> | undefined)
    const stored = before ? await arrived(before, key) : await twin(fields)
    if (stored) return {data: stored}
    if (session !== sessionNumber()) throw new Error('The session that wanted it is over')
    const known = addition.cached(fields)
    try {
      return (await addition.create(fields)).data
    } catch (error) {
      if (mayHaveArrived(error)) {
        lastOfForm.current = {fields, idsBefore: known && new Set(known.map(({id}) => id))}
        if (addition.canRepeat) inDoubt.add(addition.record)
        else unanswered.set(key, lastOfForm.current)
      }
      throw error
    }
  }

  async function addAndShow(fields: Fields, key: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const answer = await add(fields, key)
    if (answer.data && session === sessionNumber()) {
      addition.show?.(answer.data)
      if (addition.canRepeat) remember(addition.record, [answer.data])
    }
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

/** Asks whether the user means another record than the equal one that is there. */
const isAnother = (): Promise<boolean> =>
  new Promise(resolve =>
    ask({
      title: translate('common.twin_title'),
      message: translate('common.twin_message'),
      buttons: [
        {text: translate('common.twin_leave'), style: 'cancel', onPress: () => resolve(false)},
        {text: translate('common.twin_add'), onPress: () => resolve(true)},
      ],
    }),
  )

/** Whether the record may be stored although the request failed: only a refusal rules that out. */
const mayHaveArrived = (error: unknown): boolean => (statusOf(error) ?? 500) >= 500
