import {wrongField} from '../http/refusal'
import type {Store} from '../store/store'

export type Provider = 'google' | 'apple'
export const otherThan = (provider: Provider) => (provider === 'google' ? 'apple' : 'google')

/** This server listens on loopback only, so a made-up identity is as good as a real one. */
export function emailIn(identity: string, field: string) {
  const email = /^local:([^\s@]+@[^\s@]+)$/.exec(identity)?.[1]
  if (email) return email.toLowerCase()
  throw wrongField(field, {
    vi: 'Không xác minh được tài khoản. Vui lòng thử lại.',
    en: 'Your account could not be verified. Please try again.',
    ja: 'アカウントを確認できませんでした。もう一度お試しください。',
  })
}

/** The account that this identity signs in to, if any. */
export const accountWith = (store: Store, provider: Provider, email: string) =>
  store.one<{id: number}>(`select id from accounts where ${provider} = ?`, email)?.id

export const accountCalled = (store: Store, email: string) =>
  store.one<{id: number}>('select id from accounts where email = ?', email)?.id
