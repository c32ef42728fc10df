/**
 * Whose session the app works for. Every sign-in and every logout raises the number: work that waits
 * on anything notes it first and compares before it writes, sends or shows.
 */
let number = 0
let state: 'none' | 'open' | 'ending' = 'none'

/** Whom new records on this phone belong to. The account is unknown until the stored session has been read. */
export type RecordsOwner = {account?: number}
let owner: RecordsOwner | null = {}

export const sessionNumber = (): number => number

export const sessionIsOpen = (): boolean => state === 'open'

/** True while a logout wipes this phone: nothing may write the account's data again. */
export const sessionIsEnding = (): boolean => state === 'ending'

/** Stays the same object while its records wait on this phone, also after the server has ended the session. */
export const recordsOwner = (): RecordsOwner | null => owner

export function sessionBegins(account: number): void {
  number += 1
  state = 'open'
  if (owner?.account !== account) owner = {account}
}

/** What was recorded since the app started belongs to the account that it finds. */
export function sessionRestored(account: number): void {
  if (owner && owner.account === undefined) owner.account = account
  sessionBegins(account)
}

export function sessionEnds(): void {
  number += 1
  state = 'ending'
}

export function sessionEnded(): void {
  state = 'none'
}

/** Nobody's records wait any more: there was no session, or its user has ended it. */
export function recordsForgotten(): void {
  owner = null
}
