import {sessionNumber} from '@/api/session'
import {oneByOne} from '@/platform/oneByOne'
import {kv} from '@/platform/stores'
import {signedInAccount} from './account'

type Change = (items: readonly string[]) => readonly string[]

/**
 * An account's records under one key, each as its own JSON text, oldest first. Changes run one after
 * another, and none is given up: what the store refuses is written with the next step.
 */
export function createStoredList(key: string) {
  /** Tells whose records lie under the key and which run of the app, or browser tab, wrote them. */
  const markKey = `${key}_account`
  const thisRun = Math.random().toString(36).slice(2)
  let records: readonly string[] = []
  let isSaved = true
  let changes: {generation: number; change: Change}[] = []
  let clears = 0
  const next = oneByOne()

  /** Raised by every clear, sign-in and logout. What began under another one has no say any more. */
  const generation = () => clears + sessionNumber()

  /** The records after all changes so far; rejects while the store can't be read. */
  const upToDate = () => next(applyChanges)

  async function applyChanges(): Promise<readonly string[]> {
    const current = generation()
    const account = await signedInAccount()
    if (account) await takeOver(account)
    // Whoever waits now came later and has a step of their own.
    if (generation() !== current) return []

    const due = changes.filter(({generation}) => account && generation === current)
    changes = []
    const changed = due.reduce((list, {change}) => change(list), records)
    if (changed !== records || !isSaved) await save(changed)
    return account ? changed : []
  }

  async function save(changed: readonly string[]): Promise<void> {
    records = changed
    isSaved = false
    try {
      await (changed.length ? kv.set(key, join(changed)) : kv.remove(key))
      isSaved = records === changed
    } catch {}
  }

  /** Reads the list when somebody else wrote it, since a full one takes long to read. */
  async function takeOver(account: string): Promise<void> {
    const mark = `${account} ${thisRun}`
    const before = await kv.get(markKey)
    if (before === mark) return
    if (before && !before.startsWith(`${account} `)) {
      // A logout was cut short; the next account must not send what it left.
      records = []
      await kv.remove(key)
    } else {
      const stored = split(await kv.get(key))
      if (isSaved) records = stored
    }
    await kv.set(markKey, mark)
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
      records = []
      isSaved = false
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
