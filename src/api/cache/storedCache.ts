import {dehydrate, hydrate, onlineManager, type Query} from '@tanstack/react-query'
import {DAY_MS} from '@/data/durations'
import {restoreLanguage} from '@/i18n'
import {app, build} from '@/platform/app'
import {msSince} from '@/platform/clock'
import {pause} from '@/platform/pause'
import {type FastStore, openFast} from '@/platform/stores'
import type {Off} from '@/platform/types'
import {sessionIsEnding} from '../client/session'
import type {Family} from './changes'
import {queryClient} from './queryClient'

const STORE_ID = 'tarquel-cache'
const CACHE_KEY = 'tarquel-query-cache-v1'
/** Another version of the app may expect other answers. */
const VERSION = `v1-${build.version ?? '0'}`

/** Many answers come together, and all are written anew for each. */
const WRITE_AFTER_MS = 5000
/** So long a start may read without drawing: half a frame. */
const READ_AT_ONCE_MS = 8

/**
 * Answers that are wrong an hour later: who holds a lock, which phones are online, where we are. And
 * routes: those of a year would leave no room for anything else.
 */
const neverStored = new Set<Family>([
  'gps-tracking-lock-status',
  'device-sessions',
  'deviceLocation',
  // The keys say where we are, and so do the distances.
  'nearby',
  'gps_trip_route_points',
  // Stands in a place of its own.
  'trip-driving',
])

/**
 * An answer stays on the phone also when it couldn't be loaded anew, as at each start without a network. With
 * one, those that nobody has wanted for a day go: some name their day, and would pile up for ever.
 */
export const isWorthStoring = ({state, queryKey}: Query): boolean =>
  state.data !== undefined &&
  !neverStored.has(queryKey[0]) &&
  (!onlineManager.isOnline() || msSince(state.dataUpdatedAt) < DAY_MS)

/** Opened when it is first needed. What can't be read isn't there; what can't be opened is a map in memory. */
let store: FastStore | undefined

function openStore(): FastStore {
  try {
    return openFast(STORE_ID)
  } catch {
    const texts = new Map<string, string>()
    return {
      get: key => texts.get(key) ?? null,
      set: (key, text) => texts.set(key, text),
      remove: key => texts.delete(key),
    }
  }
}

function withStore<Result>(use: (store: FastStore) => Result): Result | null {
  try {
    store ??= openStore()
    return use(store)
  } catch {
    return null
  }
}

const remove = () => withStore(store => store.remove(CACHE_KEY))

/** A line that says when and by which version it was written, then a line for each answer. */
function write(): void {
  // Screens are still mounted during a logout; the next account must not see what they load.
  if (sessionIsEnding()) return
  const {queries} = dehydrate(queryClient, {shouldDehydrateQuery: isWorthStoring})
  const answers = queries.map(({state, ...query}) => ({
    ...query,
    // Without failed loads: they mean nothing after a restart, and their requests hold the session's token.
    state: {...state, status: 'success', error: null, fetchFailureReason: null},
  }))
  const lines = [{version: VERSION, writtenAt: Date.now()}, ...answers]
  const text = lines.map(line => JSON.stringify(line)).join('\n')
  // An old copy would come back as if it were the newest.
  if (withStore(store => store.set(CACHE_KEY, text) ?? true) === null) remove()
}

/** Each time that the answers are forgotten. Those still being read then belong to somebody who has left. */
let timesForgotten = 0

/** Puts the answers of the last start back, bit by bit, so that the screen never stands still. */
export async function restoreCache(): Promise<void> {
  const before = timesForgotten
  // First the language: its change would throw away what was just restored.
  await restoreLanguage().catch(() => {})
  const [head = '', ...answers] = withStore(store => store.get(CACHE_KEY))?.split('\n') ?? []
  try {
    const {version, writtenAt} = JSON.parse(head)
    if (version !== VERSION || !(msSince(writtenAt) <= DAY_MS)) return void remove()
    let begun = performance.now()
    for (const answer of answers) {
      if (before !== timesForgotten) return
      hydrate(queryClient, {queries: [JSON.parse(answer)]})
      if (performance.now() - begun < READ_AT_ONCE_MS) continue
      await pause(0)
      begun = performance.now()
    }
    doubtAnswersFromAhead()
  } catch {
    remove()
  }
}

/** The phone's clock has been set back since these came: they would pass for fresh until it has caught up. */
function doubtAnswersFromAhead(): void {
  queryClient.invalidateQueries({predicate: ({state}) => state.dataUpdatedAt > Date.now()})
}

/** From now on, what changes in the cache is written a while later, or as soon as the user leaves the app. */
export function keepCache(): Off {
  let timer: ReturnType<typeof setTimeout> | undefined
  function writeNow() {
    clearTimeout(timer)
    timer = undefined
    write()
  }
  function writeSoon() {
    timer ??= setTimeout(writeNow, WRITE_AFTER_MS)
  }
  const changes = ['added', 'removed', 'updated']
  const offs = [
    queryClient.getQueryCache().subscribe(({type}) => changes.includes(type) && writeSoon()),
    // Without a network also the old answers are worth keeping.
    onlineManager.subscribe(writeSoon),
    app.onState(state => {
      if (state === 'active') doubtAnswersFromAhead()
      else if (timer) writeNow()
    }),
    () => clearTimeout(timer),
  ]
  return () => {
    for (const off of offs) off()
  }
}

/** Forgets every answer, in memory first, then the copy on the phone. */
export async function clearServerCache(): Promise<void> {
  timesForgotten += 1
  queryClient.clear()
  remove()
}
