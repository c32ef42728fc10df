import {MINUTE_MS} from '@/data/durations'
import {msSince, readStopwatch} from '@/platform/clock'
import type {SessionLogEntry} from '../adapter'

/** `startedAt` by the stopwatch, since head units set their clocks only on the way. */
export type SessionInfo = {startedAt: number; deviceName: string | null}
export type LinkQuality = 'unknown' | 'poor' | 'fair' | 'good'

const SESSION_LOG_MAX = 1000
/** Diagnostic lines have this much room of their own, also when commands have filled the log. */
const DIAGNOSTIC_ROOM = 500
const MAX_RESULTS = 100
const FEWEST_RESULTS = 4

/** What was said over the link, and how often it failed lately. Emptied by each new connect. */
export function createSessionRecord() {
  let entries: SessionLogEntry[] = []
  let results: {t: number; ok: boolean}[] = []
  let startedAt: number | null = null
  let deviceName: string | null = null

  const recent = () => results.filter(({t}) => msSince(t) <= MINUTE_MS)

  function log(cmd: string, res: string): void {
    const room = cmd.startsWith('#') ? SESSION_LOG_MAX + DIAGNOSTIC_ROOM : SESSION_LOG_MAX
    if (entries.length < room) entries.push({t: Date.now(), cmd, res})
  }

  return {
    entries: () => entries,
    log,

    command(command: string, reply: string, ok: boolean): void {
      log(command, reply)
      results = [...recent(), {t: Date.now(), ok}].slice(-MAX_RESULTS)
    },

    quality(): LinkQuality {
      const counted = recent()
      if (counted.length < FEWEST_RESULTS) return 'unknown'
      const failed = counted.filter(({ok}) => !ok).length / counted.length
      if (failed > 0.4) return 'poor'
      return failed > 0.15 ? 'fair' : 'good'
    },

    startSession(name: string | null): void {
      startedAt = readStopwatch()
      deviceName = name
    },

    /** Stays known when the link has ended. */
    deviceName: () => deviceName,

    session: (): SessionInfo | null => (startedAt === null ? null : {startedAt, deviceName}),

    consumeSession(): SessionInfo | null {
      const info = this.session()
      startedAt = null
      return info
    },

    clear(): void {
      entries = []
      results = []
    },
  }
}

export type SessionRecord = ReturnType<typeof createSessionRecord>
