import {sessionNumber} from '@/api/session'
import {kv} from '@/platform/stores'
import {signedInAccount} from './account'

type Change = (items: readonly string[]) => readonly string[]

/**
 * An account's records under one key, each as its own JSON text, oldest first. Changes run one after
 * another, and none is given up: what the store refuses waits in memory for the next step.
 */
export function createStoredList(key: string) {
  const ownerKey = `${key}_account`
  let clears = 0
  let changes: {generation: number; change: Change}[] = []
  /** What the store should hold and doesn't yet. */
  let unsaved: readonly string[] | undefined
  /** Whose records these are, once it was made sure. */
  let owner: string | undefined
  let lastStep: Promise<unknown> = Promise.resolve()

  /** Raised by every clear, sign-in and logout. What began under another one has no say any more. */
  const generation = () => clears + sessionNumber()

  /** The records after all changes so far; rejects while the store can't be read. */
  function upToDate(): Promise<readonly string[]> {
    const step = lastStep.then(applyChanges)
    lastStep = step.catch(() => {})
    return step
  }

  async function applyChanges(): Promise<readonly string[]> {
    const current = generation()
    const account = await signedInAccount()
    if (account) await takeOver(account)
    const before = unsaved ?? split(await kv.get(key))
    // Whoever waits now came later and has a step of their own.
    if (generation() !== current) return []

    const due = changes.filter(({generation}) => account && generation === current)
    changes = []
    const items = due.reduce((list, {change}) => change(list), before)
    if (items !== before || unsaved) await save(items)
    return account ? items : []
  }

  async function save(items: readonly string[]): Promise<void> {
    unsaved = items
    try {
      await (items.length ? kv.set(key, join(items)) : kv.remove(key))
      if (unsaved === items) unsaved = undefined
    } catch {}
  }

  /** A logout that was cut short leaves records behind; the next account must not send them. */
  async function takeOver(account: string): Promise<void> {
    if (account === owner) return
    const before = await kv.get(ownerKey)
    if (before !== account) {
      if (before) {
        unsaved = undefined
        await kv.remove(key)
      }
      await kv.set(ownerKey, account)
    }
    owner = account
  }

  return {
    generation,

    /** Empty while the store can't be read. */
    items: (): Promise<readonly string[]> => upToDate().catch(() => []),

    async change(change: Change): Promise<void> {
      changes.push({generation: generation(), change})
      await upToDate().catch(() => {})
    },

    async clear(): Promise<void> {
      clears += 1
      unsaved = []
      await upToDate().catch(() => {})
    },
  }
}

/**
 * An ordinary JSON array with each record on a line of its own. JSON has no other line breaks, so a
 * list of some megabytes is taken apart without parsing it.
 */
const join = (items: readonly string[]) => `[\n${items.join(',\n')}\n]`

function split(text: string | null): string[] {
  if (text?.startsWith('[\n{')) return text.slice(2, -2).split(',\n')
  try {
    const items: unknown = JSON.parse(text ?? '[]')
    return Array.isArray(items) ? items.filter(Boolean).map(item => JSON.stringify(item)) : []
  } catch {
    return []
  }
}
