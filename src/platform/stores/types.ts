/** Keeps texts across restarts; a finished write survives a killed process. */
export type TextStore = {
  get(key: string): Promise<string | null>
  set(key: string, text: string): Promise<void>
  remove(key: string): Promise<void>
}

/** A store without promises. Opening it and each operation may throw. */
export type FastStore = {
  get(key: string): string | null
  set(key: string, text: string): void
  remove(key: string): void
}

export type Stores = {
  /** The usual store, for hundreds of keys and values of up to 5 MB. */
  kv: TextStore & {
    keys(): Promise<string[]>
    /** For a crash: the value is written when it returns. May throw. */
    setAtOnce(key: string, text: string): void
  }
  /** For secrets: readable after the first unlock, on this device only. */
  secure: TextStore
  openFast(id: string): FastStore
}
