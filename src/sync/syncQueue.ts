import {statusOf} from '@/api/client'
import {sessionIsEnding} from '@/api/session'
import {createStoredList} from './storedList'

export const MAX_AUTH_RETRIES = 5

/** The server was slow or busy, or the app must be updated first: none of it is the record's fault. */
const passingStatuses = [408, 426, 429]

/** Whether a record is given up after a failed send; `retries` counts this failure too. */
export function isPermanentSyncError(status: number | undefined, retries: number): boolean {
  if (status === undefined || status < 400 || status >= 500) return false
  if (passingStatuses.includes(status)) return false
  return (status !== 401 && status !== 403) || retries >= MAX_AUTH_RETRIES
}

/** A waiting record: `retries` counts its failed sends, `queuedAt` is an ISO time. */
type Queued<Item> = Item & {retries: number; queuedAt: string}

/** How many sends of a flush succeeded and failed. */
export type FlushResult = {synced: number; failed: number}

type Settings<Item> = {
  /** Where the list lies in the key-value store. */
  key: string
  /** With this many waiting, a new record takes the place of the oldest. */
  cap: number
  send(item: Queued<Item>): Promise<unknown>
  onDrop?(item: Queued<Item>): void
}

export type SyncQueue<Item> = {
  enqueue(record: Item): Promise<void>
  /** Offers every waiting record once, in order. Does nothing while another flush runs. */
  flush(): Promise<FlushResult>
  count(): Promise<number>
  clear(): Promise<void>
}

/**
 * Keeps an account's records on the phone until the server has them; takes and sends nothing while
 * nobody is signed in. Its operations never reject.
 */
export function createSyncQueue<Item extends object>({
  key,
  cap,
  send,
  onDrop,
}: Settings<Item>): SyncQueue<Item> {
  const list = createStoredList(key)
  let flushing = false

  async function sendAll(): Promise<FlushResult> {
    const result = {synced: 0, failed: 0}
    const generation = list.generation()
    if (sessionIsEnding()) return result
    const retried = new Map<string, string>()
    for (const text of await list.items()) {
      if (list.generation() !== generation) return result
      const failure = await offer(text)
      result[failure ? 'failed' : 'synced'] += 1
      if (failure?.stays) retried.set(text, failure.stays)
      // At once: an app that is killed now must not send it again.
      else await list.change(items => without(items, text))
    }
    if (retried.size) await list.change(items => items.map(text => retried.get(text) ?? text))
    return result
  }

  /** Sends one record; a failure tells what stays of it in the list, if anything. */
  async function offer(text: string): Promise<{stays?: string} | undefined> {
    const item = parse<Queued<Item>>(text)
    if (!item) return {}
    try {
      await send(item)
      return undefined
    } catch (error) {
      const retries = item.retries + 1
      if (isPermanentSyncError(statusOf(error), retries)) return {}
      return {stays: JSON.stringify({...item, retries})}
    }
  }

  return {
    async enqueue(record) {
      const text = JSON.stringify({...record, retries: 0, queuedAt: new Date().toISOString()})
      let dropped: string | undefined
      await list.change(items => {
        if (items.length < cap) return [...items, text]
        dropped = items[0]
        return [...items.slice(1), text]
      })
      const item = dropped && parse<Queued<Item>>(dropped)
      if (item) onDrop?.(item)
    },

    async flush() {
      if (flushing) return {synced: 0, failed: 0}
      flushing = true
      try {
        return await sendAll()
      } finally {
        flushing = false
      }
    },

    count: async () => (await list.items()).length,
    clear: list.clear,
  }
}

function parse<Value>(text: string): Value | undefined {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

function without(items: readonly string[], text: string): readonly string[] {
  const at = items.indexOf(text)
  return at < 0 ? items : items.filter((_, index) => index !== at)
}
