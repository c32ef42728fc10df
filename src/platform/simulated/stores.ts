import type {Stores, TextStore} from '../stores/types'
import type {Operations} from './operations'

type LargeStore = Omit<Stores['kv'], 'setAtOnce'>

const SECURE_PREFIX = 'secure:'
const FAST_PREFIX = 'fast:'
/** The fast store's limit. Browsers allow some 5 million characters, and the session needs room too. */
const FAST_CHARACTERS = 4_000_000

/**
 * The large store is in IndexedDB, since localStorage ends at 5 MB. The other two are in localStorage. In
 * component tests, which have neither, all three are in memory.
 */
export function createStores(operations: Operations): Stores {
  const large: LargeStore = typeof indexedDB === 'undefined' ? inMemory() : inIndexedDb('tarquel')
  const small = browserTexts()

  const guarded = (name: string, store: TextStore): TextStore => ({
    get: key => operations.run(`stores.${name}.get`, [key], () => store.get(key)),
    set: (key, text) =>
      operations.run(`stores.${name}.set`, [key, text], () => store.set(key, text)),
    remove: key => operations.run(`stores.${name}.remove`, [key], () => store.remove(key)),
  })

  return {
    kv: {
      ...guarded('kv', large),
      keys: () => operations.run('stores.kv.keys', [], large.keys),
      // Not at once: a page lives on after an error, so there is time to finish writing.
      setAtOnce: (key, text) =>
        operations.runSync('stores.kv.setAtOnce', [key, text], () => {
          large.set(key, text).catch(() => {})
        }),
    },
    secure: guarded('secure', {
      get: async key => small.getItem(SECURE_PREFIX + key),
      set: async (key, text) => small.setItem(SECURE_PREFIX + key, text),
      remove: async key => small.removeItem(SECURE_PREFIX + key),
    }),
    openFast: id =>
      operations.runSync('stores.openFast', [id], () => {
        const address = (key: string) => `${FAST_PREFIX}${id}:${key}`
        return {
          get: key => small.getItem(address(key)),
          set: (key, text) => {
            if (text.length > FAST_CHARACTERS) throw new Error('The fast store is full')
            small.setItem(address(key), text)
          },
          remove: key => small.removeItem(address(key)),
        }
      }),
  }
}

function inMemory(): LargeStore {
  const texts = new Map<string, string>()
  return {
    get: async key => texts.get(key) ?? null,
    set: async (key, text) => {
      texts.set(key, text)
    },
    remove: async key => {
      texts.delete(key)
    },
    keys: async () => [...texts.keys()],
  }
}

/** The browser's localStorage, or a store in memory where there is none. */
export function browserTexts(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  try {
    return globalThis.localStorage ?? memoryTexts
  } catch {
    // The user may have forbidden localStorage.
    return memoryTexts
  }
}

const memoryTexts = memoryStorage()

function memoryStorage() {
  const texts = new Map<string, string>()
  return {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => {
      texts.set(key, text)
    },
    removeItem: (key: string) => {
      texts.delete(key)
    },
  }
}

function inIndexedDb(name: string): LargeStore {
  const table = 'texts'
  let opening: Promise<IDBDatabase> | undefined

  function open(): Promise<IDBDatabase> {
    opening ??= new Promise((resolve, reject) => {
      const request = indexedDB.open(name, 1)
      request.onupgradeneeded = () => request.result.createObjectStore(table)
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => {
        opening = undefined
        reject(request.error)
      }
    })
    return opening
  }

  // Opens the database now, since that takes long and the first reader comes soon.
  open().catch(() => {})

  async function perform<T>(
    mode: IDBTransactionMode,
    act: (store: IDBObjectStore) => IDBRequest<T>,
  ): Promise<T> {
    const database = await open()
    return new Promise((resolve, reject) => {
      const transaction = database.transaction(table, mode)
      const request = act(transaction.objectStore(table))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(transaction.error ?? request.error)
    })
  }

  return {
    get: async key =>
      ((await perform<unknown>('readonly', store => store.get(key))) as string | undefined) ?? null,
    set: async (key, text) => {
      await perform('readwrite', store => store.put(text, key))
    },
    remove: async key => {
      await perform('readwrite', store => store.delete(key))
    },
    keys: async () => (await perform('readonly', store => store.getAllKeys())).map(String),
  }
}
