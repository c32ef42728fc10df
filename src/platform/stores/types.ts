/** Keeps texts across restarts; a finished write survives a killed process. */
export type TextStore = {
  get(key: string): Promise<string | null>
  set(key: string, text: string): Promise<void>
  remove(key: string): Promise<void>
}

/** Answers at once. Opening it, and each operation, may throw. */
export type FastStore = {
  get(key: string): string | null
  set(key: string, text: string): void
  remove(key: string): void
}

export type Stores = {
  /** Hundreds of keys, values of up to 5 MB. */
  kv: TextStore & {
    keys(): Promise<string[]>
    /** For the last moment of a process: written when it returns. May throw. */
    setAtOnce(key: string, text: string): void
  }
  /** For secrets: readable after the first unlock, on this device only. */
  secure: TextStore
  openFast(id: string): FastStore
}
