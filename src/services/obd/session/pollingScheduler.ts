import {createLogger} from '@/platform/log'
import {bleService} from '../bleService'

const logger = createLogger('scheduler')

const TICK_MS = 250
const DEFAULT_INTERVAL_MS = {fast: 500, medium: 3000, slow: 45_000}

export type PollingTask = {
  id: string
  /** Gives the usual interval; fast ones also rest while the link is poor. */
  tier: keyof typeof DEFAULT_INTERVAL_MS
  /** From the end of one run to the next. */
  intervalMs?: number | null
  run(): Promise<unknown>
}

type Link = Pick<typeof bleService, 'isConnected' | 'getLinkQuality'>
type Entry = {task: PollingTask; endedAt: number}

const intervalOf = ({intervalMs, tier}: PollingTask) => intervalMs ?? DEFAULT_INTERVAL_MS[tier]

/** Runs the periodic jobs of a session one after another, in the order in which they were registered. */
export function createPollingScheduler(link: Link) {
  const entries = new Map<string, Entry>()
  let timer: ReturnType<typeof setInterval> | null = null
  let isPassing = false

  /**
   * One round over the tasks that are due. A stop ends it after the running task, even if all was
   * started again.
   */
  async function pass(): Promise<void> {
    if (isPassing || !link.isConnected()) return
    const own = timer
    const isPoor = link.getLinkQuality() === 'poor'
    const now = Date.now()
    isPassing = true
    for (const {task, endedAt} of entries.values()) {
      // A clock that was set back must not hold the tasks up.
      const isDue = Math.abs(now - endedAt) >= intervalOf(task)
      if (!isDue || (isPoor && task.tier === 'fast')) continue
      await run(task)
      if (timer !== own) break
      const entry = entries.get(task.id)
      if (entry) entry.endedAt = Date.now()
    }
    isPassing = false
  }

  return {
    /** A task with a known id takes the place of the earlier one. */
    register(task: PollingTask): void {
      entries.set(task.id, {task, endedAt: entries.get(task.id)?.endedAt ?? 0})
      logger.debug('registered', task.id, task.tier, intervalOf(task))
    },
    unregister: (id: string): void => void entries.delete(id),
    /** Gives a task its next turn at once. */
    hasten(id: string): void {
      const entry = entries.get(id)
      if (entry) entry.endedAt = 0
    },

    start(): void {
      if (timer) return
      for (const entry of entries.values()) entry.endedAt = 0
      timer = setInterval(pass, TICK_MS)
      // The starter finishes its own state before the first task reads it.
      queueMicrotask(pass)
      logger.info('scheduler started', [...entries.keys()])
    },
    /** The tasks stay registered. */
    stop(): void {
      if (timer) clearInterval(timer)
      timer = null
    },
    isRunning: (): boolean => timer !== null,
  }
}

async function run({id, run}: PollingTask): Promise<void> {
  const started = Date.now()
  try {
    await run()
  } catch (error) {
    logger.error(id, 'failed', error)
  }
  logger.debug(id, 'took', Date.now() - started, 'ms')
}

export const obdPollingScheduler = createPollingScheduler(bleService)
