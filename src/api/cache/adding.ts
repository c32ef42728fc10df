import {useMutation} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {useRef} from 'react'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {apiClient, deleted, statusOf} from '../client/client'
import {recordsOwner, sessionNumber} from '../client/session'
import {type Changed, changed, type Family} from './changes'
import {isInDoubt, remember, setInDoubt, unknownOf} from './knownRecords'
import {updated} from './updating'

/** A stored record, and what the server has to say about it. */
export type Saved<Row, Meta = unknown> = {
  data: Row
  message?: string
  meta?: Meta
  /** Nothing was added: the user meant a record that was there already. */
  wasThere?: boolean
}

/** A kind of record that users add. */
export type Addition<Fields, Row extends {id: number}, Meta> = {
  record: Changed
  lists: Family
  /** Whether equal ones can all be right, as several parking fees of one day. */
  canRepeat?: boolean
  /** Puts it into its cached list at once: users who don't find it there would add it again. */
  show?(row: Row): void
  create(fields: Fields, request: AxiosRequestConfig): Promise<{data: Saved<Row, Meta>}>
  /** Has a stored record say what the form says now; `before` is what it was made from. */
  correct(id: number, fields: Fields, before: Fields): Promise<{data: Saved<Row, Meta>}>
  /** Whether it belongs to another vehicle by now, which no correction can tell the server. */
  isMoved?(fields: Fields, before: Fields): boolean
  delete(id: number): Promise<unknown>
  /** The cached rows of the list, or of the day, that it will stand in; undefined unless all are cached. */
  cached(fields: Fields): readonly Row[] | undefined
  /** The same rows, asked of the server. */
  load(fields: Fields): Promise<readonly Row[]>
  /** Whether a stored row says what was sent. */
  isSame(row: Row, fields: Fields): boolean
  /** Says that this row is stored already, for the question whether another one is meant. */
  tellStored?(row: Row): string
  /** The row with what only the form says, such as a note; undefined when it says nothing more. */
  completed?(row: Row, fields: Fields): Fields | undefined
}

/** The server keeps one record for each key, and tells which. */
type Attempt<Fields> = {
  key: string
  fields: Fields
  content: string
  /** A correction has gone out since, and nobody knows whether it arrived. */
  isCorrected?: boolean
}

/**
 * Attempts without an answer, by what was sent. They outlive their forms, since many users leave the form
 * and type it all again.
 */
const unanswered = new Map<string, Attempt<unknown>>()
/** Requests that wait for their answer, by what was sent. */
const underWay = new Map<string, Promise<unknown>>()

/**
 * Adds a record once. When the answer to an attempt was lost, the record may be stored all the same. So
 * the next attempt first asks what has become of it, and fails when it can't. If the form was changed in
 * between, the record that has arrived is corrected. Only the attempt's key tells which one that is: an
 * equal record may be another phone's. Where no key tells, the user is asked, and nothing is changed.
 */
function addingOnce<Fields, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  lastOfForm: {current?: Attempt<Fields>} = {},
) {
  const {record, canRepeat} = addition
  const contentOf = (fields: Fields) => JSON.stringify([recordsOwner()?.account, record, fields])

  /** What is sent from now on is another record, with a key of its own. */
  function forget(content: string) {
    unanswered.delete(lastOfForm.current?.content ?? content)
    unanswered.delete(content)
    lastOfForm.current = undefined
  }

  /** The record of an attempt without an answer, as it is wanted now, if it has arrived and is still there. */
  async function arrived(
    attempt: Attempt<Fields>,
    fields: Fields,
    content: string,
  ): Promise<Saved<Row, Meta> | undefined> {
    const id = await idUnder(attempt.key)
    if (id === undefined) await setInDoubt(record, true)
    if (!id) return undefined
    if (attempt.content === content && !attempt.isCorrected) {
      const row = (await addition.load(fields)).find(row => row.id === id)
      // After its form was left, it may have been made into something else.
      if (row && (lastOfForm.current || addition.isSame(row, fields))) return {data: row}
    } else if (addition.isMoved?.(fields, attempt.fields)) {
      await deleted(addition.delete(id))
    } else {
      attempt.isCorrected = true
      try {
        const correcting = addition.correct(id, fields, attempt.fields)
        return await updated(record, addition.lists, correcting)
      } catch (error) {
        if (statusOf(error) !== 404) throw error
      }
    }
    forget(content)
    return undefined
  }

  /** Adds to the record that the user means what it doesn't say yet: the form closes, and would lose it. */
  async function complete(row: Row, fields: Fields): Promise<Saved<Row, Meta>> {
    const whole = addition.completed?.(row, fields)
    if (!whole) return {data: row}
    return updated(record, addition.lists, addition.correct(row.id, whole, whole))
  }

  /** An equal record that this phone has had no answer about, if the user says that it is the one meant. */
  async function twin(fields: Fields): Promise<Saved<Row, Meta> | undefined> {
    const isDoubtful = await isInDoubt(record)
    if (!canRepeat && !isDoubtful) return undefined
    const rows = isDoubtful ? await addition.load(fields) : addition.cached(fields)
    const same = rows?.filter(row => addition.isSame(row, fields)) ?? []
    const twins = same.length ? await unknownOf(record, same) : []
    const [first] = twins
    if (!first) {
      if (isDoubtful) await setInDoubt(record, false)
      return undefined
    }
    const isOther = await isAnother(addition.tellStored?.(first) ?? translate('common.twin_title'))
    const stored = isOther ? undefined : await complete(first, fields)
    // Not before the answer: the app may be closed while it asks.
    remember(record, twins)
    if (isDoubtful) await setInDoubt(record, false)
    if (stored) return {...stored, wasThere: true}
    forget(contentOf(fields))
    return undefined
  }

  async function add(fields: Fields, content: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const unansweredOne = () =>
      lastOfForm.current ?? (unanswered.get(content) as Attempt<Fields> | undefined)
    const before = unansweredOne()
    const stored = (before && (await arrived(before, fields, content))) ?? (await twin(fields))
    if (stored) return stored
    if (session !== sessionNumber()) throw new Error('The session that wanted it is over')
    const last = unansweredOne()
    const attempt = last?.content === content ? last : {key: newKey(), fields, content}
    // Before it is sent: the app may be closed while it waits for the answer.
    if (canRepeat) await setInDoubt(record, true)
    try {
      const request = {headers: {'Idempotency-Key': attempt.key}}
      const {data} = await addition.create(fields, request)
      if (canRepeat) await setInDoubt(record, false)
      return data
    } catch (error) {
      if (mayHaveArrived(error)) {
        lastOfForm.current = attempt
        if (!canRepeat) unanswered.set(content, attempt)
      } else if (canRepeat) await setInDoubt(record, false)
      throw error
    }
  }

  async function addAndShow(fields: Fields, content: string): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const answer = await add(fields, content)
    forget(content)
    if (answer.data && session === sessionNumber()) {
      addition.show?.(answer.data)
      if (canRepeat) remember(record, [answer.data])
    }
    return answer
  }

  return function addOnce(fields: Fields): Promise<Saved<Row, Meta>> {
    const content = contentOf(fields)
    const sending =
      (underWay.get(content) as Promise<Saved<Row, Meta>> | undefined) ??
      addAndShow(fields, content).finally(() => underWay.delete(content))
    underWay.set(content, sending)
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

/** The record that the server has added under that key, null for none; undefined if it knows no keys. */
async function idUnder(key: string): Promise<number | null | undefined> {
  try {
    const {data} = await apiClient.get<{data?: {id?: number} | null}>('/additions', {params: {key}})
    return data.data === null ? null : data.data?.id
  } catch (error) {
    if (statusOf(error) === 404) return undefined
    throw error
  }
}

const newKey = () => `${Date.now().toString(36)}-${Math.random().toString(36).slice(2)}`

/** Asks whether the user means another record than the equal one that is there. Rejects without an answer. */
const isAnother = (title: string): Promise<boolean> =>
  new Promise((resolve, reject) =>
    ask({
      title,
      message: translate('common.twin_message'),
      buttons: [
        {text: translate('common.twin_add'), style: 'quiet', onPress: () => resolve(true)},
        {text: translate('common.twin_leave'), onPress: () => resolve(false)},
      ],
      onDismiss: () => reject(new Error('Nobody has said which record is meant')),
    }),
  )

/** Whether the record may be stored although the request failed: only a refusal rules that out. */
const mayHaveArrived = (error: unknown): boolean => (statusOf(error) ?? 500) >= 500
