import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'
import {apiClient, statusOf} from '../client/client'
import {recordsOwner} from '../client/session'
import type {Changed} from './changes'

/** The server keeps one record for each key that it is sent. */
export const makeIdempotencyKey = () =>
  `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`

/** A record that the server has added, with what it had to say then, which may never have been heard. */
export type Arrival = {id: number; answer?: {message?: string; meta?: unknown}}

/** What has arrived under that key, null for nothing; undefined if the server knows no keys. */
export async function arrivalUnder(key: string): Promise<Arrival | null | undefined> {
  try {
    const {data} = await apiClient.get<{data?: Arrival | null}>('/additions', {params: {key}})
    return data.data
  } catch (error) {
    if (statusOf(error) === 404) return undefined
    throw error
  }
}

const MOST = 100

/** An attempt to add a record that has had no answer yet. */
type Doubt = {account?: number; record: Changed; vehicle?: number; key: string}

/** Kept on the phone, since the form, the session and the app may be closed before the answer comes. */
const doubts = stored('records_in_doubt_v1', json<Doubt[]>(Array.isArray))

/** The keys under which this account may have such a record of that vehicle without an answer that told of it. */
export async function doubtsAbout(record: Changed, vehicle?: number): Promise<string[]> {
  const account = recordsOwner()?.account
  return (await doubts.getOr<Doubt[]>([]))
    .filter(one => one.account === account && one.record === record && one.vehicle === vehicle)
    .map(({key}) => key)
}

export function doubt(record: Changed, vehicle: number | undefined, key: string): Promise<void> {
  const one = {account: recordsOwner()?.account, record, vehicle, key}
  return doubts.change(before => [...without(before, key), one].slice(-MOST)).catch(() => {})
}

/** Forgets a doubt: it is known by now whether the record was added. */
export const settle = (key: string): Promise<void> =>
  doubts.change(before => without(before, key)).catch(() => {})

const without = (all: Doubt[] | null, key: string) => (all ?? []).filter(one => one.key !== key)
