import {app} from '@/platform/app'
import {kv} from '@/platform/stores'
import {json} from '@/platform/stores/shapes'
import {stored} from '@/platform/stores/stored'

type CrashRecord = {message: string; stack?: string; isFatal: boolean; at: string}

const KEY = 'last_fatal_error'
const lastCrash = stored(
  KEY,
  json<CrashRecord>(({at}) => at),
)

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

export const readLastFatalError = (): Promise<CrashRecord | null> => lastCrash.getOr(null)

export function installGlobalErrorHandler(): void {
  app.onFatalError(persistFatalError)
}
