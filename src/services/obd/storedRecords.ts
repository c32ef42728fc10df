import {oneByOne} from '@/platform/oneByOne'
import type {TextStore} from '@/platform/stores'

/**
 * Records kept together as one text. Every change rewrites that text, so changes wait for each
 * other. What can't be read counts as empty.
 */
export function createStoredRecords<Value>(store: TextStore, key: string) {
  const next = oneByOne()

  async function load(): Promise<Record<string, Value>> {
    try {
      const records: unknown = JSON.parse((await store.get(key)) ?? '{}')
      return typeof records === 'object' && records !== null
        ? (records as Record<string, Value>)
        : {}
    } catch {
      return {}
    }
  }

  return {
    get: async (name: string): Promise<Value | undefined> => (await next(load))[name],

    /**
     * Puts what `change` makes of a record in its place; undefined removes it. Resolves with the
     * record as it was, rejects when the store refuses the write.
     */
    replace: (
      name: string,
      change: (record: Value | undefined) => Value | undefined,
    ): Promise<Value | undefined> =>
      next(async () => {
        const records = await load()
        const before = records[name]
        const after = change(before)
        if (after === before) return before
        if (after === undefined) delete records[name]
        else records[name] = after
        await store.set(key, JSON.stringify(records))
        return before
      }),
  }
}
