import {app} from '@/platform/app'
import {kv} from '@/platform/stores'

const KEY = 'last_fatal_error'

type CrashRecord = {message: string; stack?: string; isFatal: boolean; at: string}

/** Kept until the next crash overwrites it; it never leaves the phone by itself. */
export function persistFatalError(error: unknown, isFatal: boolean): void {
  const record: CrashRecord = {
    message: error instanceof Error ? error.message : String(error),
    stack: error instanceof Error ? error.stack : undefined,
    isFatal,
    at: new Date().toISOString(),
  }
  try {
    // The runtime ends the process right after a fatal error.
    kv.setAtOnce(KEY, JSON.stringify(record))
  } catch {}
}

export async function readLastFatalError(): Promise<CrashRecord | null> {
  try {
    return JSON.parse((await kv.get(KEY)) ?? 'null')
  } catch {
    return null
  }
}

export function installGlobalErrorHandler(): void {
  app.onFatalError(persistFatalError)
}
