import {useMutation} from '@tanstack/react-query'
import type {AxiosRequestConfig} from 'axios'
import {useContext, useState} from 'react'
import {sentences} from '@/data/sentences'
import {translate} from '@/i18n'
import {ask} from '@/platform/dialogs'
import {deleted, isAnswerLost, isUnanswered, statusOf} from '../client/client'
import {sessionNumber} from '../client/session'
import {
  type Arrival,
  arrivalUnder,
  doubt,
  doubtsAbout,
  makeIdempotencyKey,
  settle,
} from './additionKeys'
import {type Changed, changed, type Family} from './changes'
import {remember, unknownOf} from './knownRecords'
import {changedSince, isEmpty, over} from './merging'
import {type formOn, sentOtherwise, UnsentFormContext} from './unsentForms'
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
export type Addition<Fields extends object, Row extends {id: number}, Meta> = {
  record: Changed
  lists: Family
  /** Puts it into its cached list at once: users who don't find it there would add it again. */
  show?(row: Row): void
  create(
    fields: Fields,
    request: AxiosRequestConfig,
  ): Promise<{data: Saved<Row, Meta>; status: number}>
  /** Has a stored record say this; `before` is all that the same form has sent for it. */
  correct(id: number, fields: Fields, before: Fields[]): Promise<{data: Saved<Row, Meta>}>
  /** Whose record it is. No correction can tell the server that it belongs to another vehicle. */
  vehicleOf?(fields: Fields): number
  delete(id: number): Promise<unknown>
  /** One stored record; needed where `load` gives only a part of them. */
  get?(id: number): Promise<{data: {data: Row}}>
  /** The rows of the list, or of the day, that it will stand in. */
  load(fields: Fields): Promise<readonly Row[]>
  /**
   * The same rows as they stand now, as far as can be told soon. Only for records of which another phone may have
   * added an equal one: the user is then asked although this phone has had all answers.
   */
  latest?(fields: Fields): Promise<readonly Row[] | undefined>
  /** Whether a stored row says what was sent. */
  isSame(row: Row, fields: Fields): boolean
  /** Whether the form may be meant to correct a row that says something else; never, if left out. */
  isLike?(row: Row, fields: Fields): boolean
  /** Says that this row is stored already, for the question whether another one is meant. */
  tellStored(row: Row): string
  /** What the form says now, in a few words, for the same question. */
  nameSent?(fields: Fields): string
  /** The row with what only the form says, such as a note; undefined when it says nothing more. */
  completed?(row: Row, fields: Fields): Fields | undefined
}

/** What went out under one key without an answer. The server keeps one record for each key, and tells which. */
type Attempt<Fields> = {
  key: string
  /** All of it, the latest last, since any may have arrived; undefined for what another form has sent. */
  sent: (Fields | undefined)[]
  /** None of it has left the phone, or the server has said that it isn't there. */
  isMissing?: boolean
  /** From before the app or the session ended: by now, the form may be used for another record. */
  isOld?: boolean
  /** The record that has arrived, where only the user could tell which one it is. */
  id?: number
}

type Form<Fields, Answer> = {
  /** What has had no answer. */
  attempts: Attempt<Fields>[]
  /** Keeps it on the phone for when that happens, with the attempt that says the same. */
  keep?: ReturnType<typeof formOn>['keep']
  /** A second press of the form's button waits for the answer to the first. */
  sending?: {content: string; answer: Promise<Answer>}
}

/**
 * The ids of the records that forms are sending or have added, by their keys: nothing else may go out under
 * these. An attempt that fails leaves its key to the next one.
 */
const sent = new Map<string, Promise<number | undefined>>()

/**
 * Adds a record once. When the answer to an attempt was lost, the record may be stored all the same, or
 * arrive later. So its key stays in doubt until the next record of that kind is saved, which first asks
 * what has come of it. If nothing has, the new record goes out under the same key, and the server keeps only
 * one of the two. If it has arrived, the form that sent it corrects it; in any other form the user is asked.
 */
function addingOnce<Fields extends object, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  form: Form<Fields, Saved<Row, Meta>> = {attempts: []},
) {
  const {record, lists} = addition

  /** It is known what has become of the attempt. What is sent from now on is another record. */
  async function forget(attempt: Attempt<Fields>): Promise<void> {
    form.attempts = form.attempts.filter(one => one !== attempt)
    await settle(attempt.key)
  }

  const vehicleOf = (fields: Fields) => addition.vehicleOf?.(fields)

  /** The record that has come of an attempt, as it is wanted now, if it is there and the user means it. */
  async function outcome(
    attempt: Attempt<Fields>,
    arrival: Arrival | undefined,
    fields: Fields,
  ): Promise<Saved<Row, Meta> | undefined> {
    const isOwn = form.attempts.includes(attempt)
    const take = (row: Row) => (isOwn ? corrected(row, attempt, fields) : merged(row, fields))
    if (!arrival) {
      const last = attempt.sent.at(-1) ?? fields
      return oneOf(await unheardOf(await addition.load(last), last), fields, take)
    }
    const row = await stored(arrival.id, attempt, fields)
    if (!row) return undefined
    const isSame = addition.isSame(row, fields)
    if (isOwn && (isSame || !attempt.isOld)) {
      const saved = await take(row)
      return saved && {...(isSame && (arrival.answer as Saved<Row, Meta>)), ...saved}
    }
    const isMeant = isOwn || isSame || addition.isLike?.(row, fields)
    return isMeant ? oneOf([row], fields, take) : undefined
  }

  async function stored(
    id: number,
    {sent}: Attempt<Fields>,
    fields: Fields,
  ): Promise<Row | undefined> {
    if (!addition.get) {
      const lists = await Promise.all(sent.map(one => addition.load(one ?? fields)))
      return lists.flat().find(row => row.id === id)
    }
    try {
      return (await addition.get(id)).data.data
    } catch (error) {
      if (statusOf(error) === 404) return undefined
      throw error
    }
  }

  /** Has the record of this form's attempt say what the form has changed since. Another phone may have changed more. */
  async function corrected(
    row: Row,
    attempt: Attempt<Fields>,
    fields: Fields,
  ): Promise<Saved<Row, Meta> | undefined> {
    if (saysOnly(attempt, fields)) return {data: row}
    const before = attempt.sent.filter(one => one !== undefined)
    if (before.some(one => vehicleOf(one) !== vehicleOf(fields))) {
      await deleted(addition.delete(row.id))
      return undefined
    }
    const whole = over(row, fields, changedSince(attempt.sent))
    attempt.id = row.id
    // Nobody knows whether the correction arrives.
    attempt.sent = [...attempt.sent, fields]
    return updated(record, lists, addition.correct(row.id, whole, before))
  }

  /**
   * Has a record from elsewhere say what the form says, and keep the rest. One that is the same only gets what it
   * doesn't say yet: the form closes, and would lose it.
   */
  async function merged(row: Row, fields: Fields): Promise<Saved<Row, Meta>> {
    const isSame = addition.isSame(row, fields)
    const whole = isSame ? addition.completed?.(row, fields) : over(row, fields, isSaid)
    if (!whole) return {data: row, wasThere: true}
    const saved = await updated(record, lists, addition.correct(row.id, whole, []))
    return {...saved, wasThere: isSame}
  }

  /** The rows that say the same and that no answer has told this phone of. */
  async function unheardOf(rows: readonly Row[] = [], fields: Fields): Promise<Row[]> {
    const same = rows.filter(row => addition.isSame(row, fields))
    return same.length ? unknownOf(record, same) : []
  }

  /** Asks whether the user means the first of these records. If so, `take` makes of it what is wanted. */
  async function oneOf(
    rows: readonly Row[],
    fields: Fields,
    take = (row: Row): Promise<Saved<Row, Meta> | undefined> => merged(row, fields),
  ): Promise<Saved<Row, Meta> | undefined> {
    const [first] = rows
    if (!first) return undefined
    const title = addition.tellStored(first)
    const sent = addition.nameSent?.(fields)
    const isSame = addition.isSame(first, fields)
    const isOther = await isAnother(title, sent && title.includes(sent) ? undefined : sent, isSame)
    const taken = isOther ? undefined : await take(first)
    // Not before the answer: the app may be closed while it asks.
    remember(record, rows)
    return taken
  }

  /** What had no answer: this form's own attempts, then those of forms that were left. */
  async function unanswered(fields: Fields): Promise<Attempt<Fields>[]> {
    // Another form may have sent its own record under such a key.
    form.attempts = form.attempts.filter(({key}) => !sent.has(key))
    const own = form.attempts
    const keys = await doubtsAbout(record, vehicleOf(fields))
    const left = keys.filter(key => own.every(attempt => attempt.key !== key))
    return [...own, ...left.map(key => ({key, sent: [undefined]}))]
  }

  /** The record of an attempt, which may still be on its way; null for none, undefined if no key tells. */
  async function arrivalOf({id, key}: Attempt<Fields>): Promise<Arrival | null | undefined> {
    const arrived = id ? {id} : await arrivalUnder(key)
    if (arrived || !sent.has(key)) return arrived
    const late = await sent.get(key)
    return late ? {id: late} : arrivalUnder(key)
  }

  async function add(
    fields: Fields,
    session: number,
    attempts: Attempt<Fields>[],
  ): Promise<Saved<Row, Meta>> {
    let free: Attempt<Fields> | undefined
    for (const attempt of attempts) {
      const arrival = await arrivalOf(attempt)
      if (arrival === null) {
        free ??= attempt
        continue
      }
      const saved = await outcome(attempt, arrival, fields)
      await forget(attempt)
      if (saved) return saved
    }
    const twin = await oneOf(await unheardOf(await addition.latest?.(fields), fields), fields)
    if (twin) return twin
    if (session !== sessionNumber()) throw new Error('The session that wanted it is over')
    // Another form has begun to send under that key.
    if (free && sent.has(free.key)) return add(fields, session, [free])

    const attempt = {
      key: free?.key ?? makeIdempotencyKey(),
      sent: [...(free?.sent ?? []), fields],
    }
    const {data, status} = await send(attempt, fields)
    // What was sent first under that key may have arrived just now.
    const isOther = status === 200 && !saysOnly(attempt, fields)
    const arrival = isOther && (await arrivalUnder(attempt.key))
    const saved = arrival ? await outcome(attempt, arrival, fields) : data
    await forget(attempt)
    return saved ?? add(fields, session, [])
  }

  async function keep(fields: Fields): Promise<void> {
    const same = form.attempts.find(attempt => saysOnly(attempt, fields))
    const sent = same && {key: same.key, fields, isMissing: same.isMissing}
    await form.keep?.(vehicleOf(fields) ?? null, sent)
  }

  async function send(attempt: Attempt<Fields>, fields: Fields) {
    const {key, sent: all} = attempt
    form.attempts = [attempt, ...form.attempts.filter(one => one.key !== key)]
    // Before it is sent: the app may be closed while it waits for the answer.
    const noted = Promise.all([
      doubt(record, vehicleOf(fields), key),
      !saysOnly(attempt, fields) && sentOtherwise(key),
      keep(fields),
    ])
    const answer = noted.then(() => addition.create(fields, {headers: {'Idempotency-Key': key}}))
    const id = answer.then(({data}) => data.data?.id)
    sent.set(
      key,
      id.catch(() => undefined),
    )
    try {
      if (!(await id)) sent.delete(key)
      return await answer
    } catch (error) {
      sent.delete(key)
      if (all.length === 1) {
        if (!mayHaveArrived(error)) await forget(attempt)
        attempt.isMissing = isUnanswered(error) && !isAnswerLost(error)
        await keep(fields)
      }
      throw error
    }
  }

  async function addAndShow(fields: Fields): Promise<Saved<Row, Meta>> {
    const session = sessionNumber()
    const attempts = await unanswered(fields)
    await keep(fields)
    const answer = await add(fields, session, attempts)
    if (answer.data && session === sessionNumber()) {
      addition.show?.(answer.data)
      remember(record, [answer.data])
    }
    return answer
  }

  return function addOnce(fields: Fields): Promise<Saved<Row, Meta>> {
    const content = JSON.stringify(fields)
    if (form.sending?.content === content) return form.sending.answer
    const sending = {content, answer: addAndShow(fields)}
    form.sending = sending
    return sending.answer.finally(() => {
      if (form.sending === sending) form.sending = undefined
    })
  }
}

/** Whether nothing else can be stored under that key. */
const saysOnly = <Fields>({sent}: Attempt<Fields>, fields: Fields): boolean =>
  sent.every(one => JSON.stringify(one) === JSON.stringify(fields))

const isSaid = (_: string, value: unknown): boolean => !isEmpty(value)

/** Adds records from a form. */
export function useAdding<Fields extends object, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
) {
  const unsent = useContext(UnsentFormContext)
  const [form] = useState((): Form<Fields, Saved<Row, Meta>> => {
    const before = unsent?.before?.sent
    return {
      attempts: before ? [{...before, sent: [before.fields as Fields], isOld: true}] : [],
      keep: unsent?.keep,
    }
  })
  return useMutation({
    mutationFn: addingOnce(addition, form),
    onSuccess: unsent?.drop,
    onSettled: () => changed(addition.record),
  })
}

/** Adds a record without a form, as Kivo does. */
export const addRecord = <Fields extends object, Row extends {id: number}, Meta>(
  addition: Addition<Fields, Row, Meta>,
  fields: Fields,
) => addingOnce(addition)(fields).finally(() => changed(addition.record))

/** The user goes back to the form, which has nothing to tell then. */
export class BackToForm extends Error {}

/** Asks whether the user means another record than the one that is there. */
const isAnother = (title: string, sent: string | undefined, isSame: boolean): Promise<boolean> =>
  new Promise((resolve, reject) => {
    const goBack = () => reject(new BackToForm())
    ask({
      title,
      message: sentences(
        sent && translate('common.twin_sent', {name: sent}),
        translate('common.twin_message'),
      ),
      buttons: [
        {
          text: translate('common.twin_add'),
          style: isSame ? 'quiet' : undefined,
          onPress: () => resolve(true),
        },
        {
          text: translate(isSame ? 'common.twin_leave' : 'common.twin_correct'),
          style: isSame ? undefined : 'quiet',
          onPress: () => resolve(false),
        },
        {text: translate('common.back'), style: 'cancel', onPress: goBack},
      ],
      onDismiss: goBack,
    })
  })

/** Whether the record may be stored although the request failed: only a refusal rules that out. */
const mayHaveArrived = (error: unknown): boolean => (statusOf(error) ?? 500) >= 500
