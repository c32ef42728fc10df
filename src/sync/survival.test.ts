import {setImmediate} from 'node:timers'
import type {User} from '@/api/account'
import {sessionBegins, sessionEnded, sessionEnds, sessionIsEnding} from '@/api/session'
import {kv} from '@/platform/stores'
import {useAuthStore} from '@/stores/auth'
import {createSyncQueue, type SyncQueue} from './syncQueue'

const SCHEDULES = 5000
const STEPS = 150
const WEEK_MS = 7 * 24 * 60 * 60_000
const KEY = 'pending'

type Item = {account: number; number: number; poisoned: boolean}
/** What the app waits for. After a kill the phone or the server may still do its part alone. */
type Wait = {name: string; answer(): void; finishAlone(): void}

/**
 * The life of one phone, drawn from a number alone: records, flushes, kills, accounts, a shaky store
 * and network. Throws as soon as a record is lost, sent twice, overtaken or given to another account.
 */
async function live(seed: number): Promise<string> {
  const random = randomFrom(seed)
  const oneOf = <Value>(values: readonly Value[]) => values[random(values.length)] as Value
  const trace: string[] = []

  const disk = new Map<string, string>()
  let waits: Wait[] = []
  let healed = false
  let online = true
  /** The store refused the newest list, so that a kill may take records along. */
  let behind = false

  let made = 0
  let account: number | null = null
  let lastAccount = 1
  const kept = new Set<Item>()
  /** Stored by the server, or refused for good. */
  const decided = new Set<number>()
  const answered = new Set<number>()

  let queue: SyncQueue<Item>
  let flushing = false
  let lastOffered = 0

  const fail = (what: string): never => {
    throw new Error(`${what}. SCHEDULE=${seed} runs it again:\n${trace.join('\n')}`)
  }

  function wait<Value>(name: string, act: () => Value, finishAlone = () => {}): Promise<Value> {
    return new Promise((resolve, reject) => {
      const answer = () => {
        try {
          resolve(act())
        } catch (error) {
          reject(error)
        }
      }
      waits.push({name, answer, finishAlone})
    })
  }

  function onDisk<Value>(name: string, act: () => Value, isChange = true): Promise<Value> {
    const perform = () => {
      if (!healed && random(15) === 0) {
        trace.push('  refused')
        behind = true
        throw new Error('The store is busy')
      }
      return act()
    }
    return wait(name, perform, () => isChange && act())
  }

  Object.assign(kv, {
    get: (key: string) => onDisk(`read ${key}`, () => disk.get(key) ?? null, false),
    remove: (key: string) => onDisk(`remove ${key}`, () => void disk.delete(key)),
    set: (key: string, text: string) =>
      onDisk(`write ${key}`, () => {
        disk.set(key, text)
        if (key === KEY) behind = false
      }),
  })

  function send(item: Item): Promise<void> {
    const {number, poisoned} = item
    if (item.account !== account) fail(`Record ${number} went out under account ${account}`)
    if (answered.has(number)) fail(`Record ${number} was sent again after its answer`)
    if (number <= lastOffered) fail(`Record ${number} came after ${lastOffered}`)
    lastOffered = number
    const store = () => online && !poisoned && decided.add(number)
    const answer = () => {
      const status = healed ? 200 : oneOf([200, 200, 200, 200, 'lost', 500, 503, 429, 408, 426])
      trace.push(`  ${online ? status : 'offline'}`)
      if (!online) throw refusal()
      if (poisoned) {
        decided.add(number)
        throw refusal(422)
      }
      if (status === 200 || status === 'lost') store()
      if (status !== 200) throw refusal(status === 'lost' ? undefined : Number(status))
      answered.add(number)
    }
    return wait(`send ${number}`, answer, store)
  }

  function start(): void {
    waits = []
    flushing = false
    behind = false
    answered.clear()
    queue = createSyncQueue<Item>({key: KEY, cap: 1000, send})
  }

  function signIn(next: number | null): void {
    account = next
    lastAccount = next ?? lastAccount
    trace.push(next === null ? 'signed out' : `signed in: ${next}`)
    sessionBegins()
    useAuthStore.setState({user: next === null ? null : ({id: next} as User)})
  }

  const actions = {
    record() {
      const item = {account: account ?? lastAccount, number: ++made, poisoned: random(12) === 0}
      const expected = account !== null
      queue.enqueue(item).then(() => expected && account === item.account && kept.add(item))
    },
    flush() {
      if (!flushing) lastOffered = 0
      flushing = true
      queue.flush().then(() => {
        flushing = false
      })
    },
    kill() {
      for (const {finishAlone} of waits) if (random(2)) finishAlone()
      const list: Item[] = JSON.parse(disk.get(KEY) ?? '[]')
      const safe = new Set([...decided, ...list.map(({number}) => number)])
      for (const item of kept) {
        if (safe.has(item.number)) continue
        if (!behind) fail(`Record ${item.number} was lost`)
        kept.delete(item)
      }
      start()
    },
    network() {
      online = !online
    },
    clock() {
      jest.setSystemTime(Date.now() + (random(8) - 3) * WEEK_MS)
    },
    account() {
      if (account === null) return signIn(oneOf([1, 2]))
      if (sessionIsEnding()) return
      sessionEnds()
      queue.clear().then(() => {
        sessionEnded()
        kept.clear()
        signIn(null)
      })
    },
  }
  const likely = 'record record record record flush flush flush flush kill network clock account'
  const names = likely.split(' ') as (keyof typeof actions)[]

  async function settle(): Promise<void> {
    for (await idle(); waits.length; await idle()) waits.shift()?.answer()
  }

  signIn(1)
  start()
  for (let step = 0; step < STEPS; step++) {
    await idle()
    if (waits.length && random(10) < 7) {
      const [next] = waits.splice(random(waits.length), 1)
      trace.push(next?.name ?? '')
      next?.answer()
    } else {
      const name = oneOf(names)
      trace.push(name.toUpperCase())
      actions[name]()
    }
  }

  healed = true
  online = true
  await settle()
  if (account === null) signIn(lastAccount)
  for (let pass = 0; pass < 2; pass++) {
    actions.flush()
    await settle()
  }
  for (const {number} of kept) if (!decided.has(number)) fail(`Record ${number} never arrived`)
  return trace.join()
}

const idle = () => new Promise(resolve => setImmediate(resolve))

const refusal = (status?: number) => ({isAxiosError: true, response: status && {status}})

/** Whole numbers below a limit, the same ones for the same seed. */
function randomFrom(seed: number): (limit: number) => number {
  let state = Math.imul(seed, 2654435761)
  return limit => {
    state = (state + 0x6d2b79f5) | 0
    let bits = Math.imul(state ^ (state >>> 15), 1 | state)
    bits = (bits + Math.imul(bits ^ (bits >>> 7), 61 | bits)) ^ bits
    return ((bits ^ (bits >>> 14)) >>> 0) % limit
  }
}

it('loses, doubles, reorders and misleads no record, whatever happens to the phone', async () => {
  jest.useFakeTimers()
  const wanted = Number(process.env.SCHEDULE)
  if (wanted) return void (await live(wanted))
  const lives = new Set<string>()
  for (let seed = 1; seed <= SCHEDULES; seed++) lives.add(await live(seed))
  expect(lives.size).toBe(SCHEDULES)
}, 60_000)
