import type {FastifyRequest} from 'fastify'
import {UNSENT_KEPT_MS} from '@/data/durations'
import type {Backend} from '../backend'
import {filled, record} from './schema'

type Addition = {record_id: number; answer: string}

/** A form that is sent again after that would add its record twice. */
const KEPT_MS = 2 * UNSENT_KEPT_MS

/**
 * A phone that gets no answer can't know whether its record was stored. So it sends a key of its own with
 * each record that it adds: whatever comes again with that key adds nothing, and is answered as the first
 * was, with 200 in place of 201.
 */
export function addOnce({api, store, now}: Backend) {
  api.addHook('preHandler', async (request, reply) => {
    const key = keyOf(request)
    const known = key && find(store, request, key)
    if (known) return reply.code(200).send(JSON.parse(known.answer))
  })
  api.addHook('preSerialization', async (request, reply, answer) => {
    const key = keyOf(request)
    const record_id = idIn(answer)
    if (!key || !record_id || reply.statusCode !== 201) return answer
    const {account_id} = request.session
    const oldest = new Date(now().getTime() - KEPT_MS).toISOString()
    store.run('delete from additions where added_at < ?', oldest)
    const added_at = now().toISOString()
    const addition = {account_id, key, record_id, answer: JSON.stringify(answer), added_at}
    store.insertOnce('additions', addition)
    return answer
  })
}

/** Tells a phone which record it has added under a key, with the first answer; null when none has arrived. */
export function additionRoutes({api, store}: Backend) {
  const query = record({key: filled(100)})
  api.get('/additions', {schema: {querystring: query}}, request => {
    const known = find(store, request, request.query.key)
    return {data: known ? {id: known.record_id, answer: JSON.parse(known.answer)} : null}
  })
}

const find = (store: Backend['store'], {session}: FastifyRequest, key: string) =>
  store.one<Addition>(
    'select record_id, answer from additions where account_id = ? and key = ?',
    session.account_id,
    key,
  )

const keyOf = ({method, session, headers}: FastifyRequest): string | undefined =>
  method === 'POST' && session ? headers['idempotency-key']?.toString() : undefined

/** A reminder stands in its answer beside its due state. */
function idIn(answer: unknown): number | undefined {
  const {data} = (answer ?? {}) as {data?: {id?: number; reminder?: {id: number}} | null}
  return data?.reminder?.id ?? data?.id
}
