import {MINUTE_MS} from '@/data/durations'
import {createSafeListeners} from '@/services/obd/listeners'
import {useLiveValues} from '@/services/obd/session/liveValues'
import type {CarSource} from './liveNumbers'
import {type MetricKey, OBD_METRICS} from './metrics'

const HISTORY_MAX_MS = 15 * MINUTE_MS

/** What the car said at a time, in epoch ms. */
export type LiveHistorySample = {t: number; v: Record<MetricKey, number | null>}

/** Keeps a car's readings of the last quarter of an hour for charts, from the first start to the last stop. */
function createLiveHistory(source: CarSource) {
  const samples: LiveHistorySample[] = []
  const listeners = createSafeListeners<[]>()
  let starts = 0
  let unsubscribe: (() => void) | undefined

  function push(snapshot: Partial<LiveHistorySample['v']>): void {
    const t = Date.now()
    const values = OBD_METRICS.map(({key}) => [key, snapshot[key] ?? null])
    samples.push({t, v: Object.fromEntries(values)})
    const kept = samples.findIndex(sample => sample.t >= t - HISTORY_MAX_MS)
    samples.splice(0, kept)
    listeners.tell()
  }

  return {
    push,
    /** Oldest first. The same list each time, which goes on changing. */
    getSamples: (): readonly LiveHistorySample[] => samples,
    subscribe: listeners.add,

    /** Gives the way to stop it; the last one to stop also empties it. */
    start(): () => void {
      starts++
      if (!unsubscribe) {
        const {regular} = source.getState()
        if (regular) push(regular)
        unsubscribe = source.subscribe(({regular}, before) => {
          if (regular && regular !== before.regular) push(regular)
        })
      }
      return () => {
        starts = Math.max(0, starts - 1)
        if (starts > 0) return
        unsubscribe?.()
        unsubscribe = undefined
        samples.length = 0
      }
    },
  }
}

type LiveHistory = ReturnType<typeof createLiveHistory>

const histories = new WeakMap<CarSource, LiveHistory>()

/** Each source has a history of its own, so that no car's readings land in another's charts. */
export function liveHistoryOf(source: CarSource): LiveHistory {
  const history = histories.get(source) ?? createLiveHistory(source)
  histories.set(source, history)
  return history
}

/** The history of the linked car. */
export const obdLiveHistory = liveHistoryOf(useLiveValues)
