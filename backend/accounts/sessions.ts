import {createHash, randomBytes} from 'node:crypto'
import {filled, text} from '../http/schema'
import type {Store} from '../store/store'

export type Session = {
  id: number
  account_id: number
  device_id: string
  device_name: string
  platform: string
  last_seen_at: string
}

export const deviceFields = {device_id: filled(200), device_name: text(200), platform: text(20)}
type Device = {device_id: string; device_name: string; platform: string}

const seconds = (from: string, to: Date) => (to.getTime() - Date.parse(from)) / 1000

/** Only the hash is kept, so that the file holds nothing one could sign in with. */
const hashOf = (token: string) => createHash('sha256').update(token).digest('hex')

/** Signs the device in and gives its token; an earlier session of the device ends. */
export function openSession(store: Store, account_id: number, device: Device, now: Date) {
  const token = randomBytes(32).toString('base64url')
  store.transaction(() => {
    store.run(
      'delete from sessions where account_id = ? and device_id = ?',
      account_id,
      device.device_id,
    )
    store.insert('sessions', {
      account_id,
      token_hash: hashOf(token),
      ...device,
      last_seen_at: now.toISOString(),
    })
  })
  return token
}

/** The session of a token, marked as seen. */
export function findSession(store: Store, token: string, now: Date): Session | undefined {
  const session = store.one<Session>(
    `select id, account_id, device_id, device_name, platform, last_seen_at
     from sessions where token_hash = ?`,
    hashOf(token),
  )
  if (session && seconds(session.last_seen_at, now) > 30) {
    store.update('sessions', session.id, {last_seen_at: now.toISOString()})
  }
  return session
}

/** Ends a session, and the locks by which its device recorded trips or read cars. */
export function endSession(
  store: Store,
  session: Pick<Session, 'id' | 'account_id' | 'device_id'>,
) {
  store.transaction(() => {
    store.run('delete from sessions where id = ?', session.id)
    store.run(
      `delete from locks where device_id = ?
       and vehicle_id in (select id from vehicles where account_id = ?)`,
      session.device_id,
      session.account_id,
    )
  })
}

export const isOnline = (session: Session, now: Date) => seconds(session.last_seen_at, now) <= 300
