import * as session from '@/api/client/session'
import {DAY_MS} from '@/data/durations'
import * as stores from '@/platform/stores'
import {forget} from '@/platform/stores/stored'
import {restoreSession} from '@/stores/restore'
import {type Random, randomFrom} from '../../backend/random'
import {MortalPhone, untilAppWaits} from '../../test/mortalPhone'
import {createSyncQueue, type SyncQueue} from './syncQueue'

const SCHEDULES = 5000
const STEPS = 150
const WEEK_MS = 7 * DAY_MS
const KEY = 'gps_pending_trips'

type Item = {account: number; number: number; poisoned: boolean}
type Action = 'record' | 'flush' | 'kill' | 'network' | 'clock' | 'signInOrOut'

const likely: Action[] = [
  ...Array<Action>(4).fill('record'),
  ...Array<Action>(4).fill('flush'),
  ...Array<Action>(2).fill('signInOrOut'),
  'kill',
  'network',
  'clock',
]
const answers = [200, 200, 200, 200, 200, 'lost', 'ended', 500, 503, 429, 408, 426] as const

/** One phone, its owners and the server, all drawn from one number. */
class Life {
  private readonly random: Random
  private readonly phone: MortalPhone
  private queue: SyncQueue<Item>
  private online = true
  private failure: Error | undefined

  private account: number | null = null
  private lastAccount = 1
  private made = 0
  /** Safe on the phone, as far as its user knows. */
  private kept = new Set<Item>()
  /** Stored by the server, or refused for good. */
  private decided = new Set<number>()
  /** Answered since the app was launched. */
  private answered = new Set<number>()
  /** By account: its logout cleared the records up to this number. */
  private cleared: Record<number, number> = {}
  private flushing = false
  private lastOffered = 0

  constructor(private readonly seed: number) {
    this.random = randomFrom(seed)
    this.phone = new MortalPhone(this.random, KEY)
    this.queue = this.launch()
  }

  async run(): Promise<string> {
    jest.setSystemTime(0)
    this.signIn(1)
    for (let step = 0; step < STEPS; step++) {
      await untilAppWaits()
      if (this.random.chance(0.7) && this.phone.answerOne()) continue
      const action = this.random.pick(likely)
      this.phone.trace.push(action.toUpperCase())
      this[action]()
      if (this.failure) throw this.failure
    }
    await this.comeHome()
    return this.phone.trace.join()
  }

  /** With a sound phone and server, everything must arrive. */
  private async comeHome(): Promise<void> {
    this.phone.healthy = true
    this.online = true
    await this.phone.settle()
    if (this.account === null) this.signIn(this.lastAccount)
    for (let pass = 0; pass < 2; pass++) {
      this.flush()
      await this.phone.settle()
    }
    for (const {number} of this.kept) {
      if (!this.decided.has(number)) this.fail(`Record ${number} never arrived`)
    }
    if (this.phone.disk.has(KEY)) this.fail('Something was left on the phone')
    if (this.failure) throw this.failure
  }

  private launch(): SyncQueue<Item> {
    // Writes that still waited have died with the app.
    jest.replaceProperty(stores, 'kv', {...this.phone.store})
    return createSyncQueue<Item>({key: KEY, cap: 1000, send: item => this.receive(item)})
  }

  private receive(item: Item): Promise<void> {
    const {account, number, poisoned} = item
    if (account !== this.account) this.fail(`Record ${number} went out for account ${this.account}`)
    if (number <= (this.cleared[account] ?? 0)) this.fail(`Record ${number} outlived a logout`)
    if (this.answered.has(number)) this.fail(`Record ${number} was sent again after its answer`)
    if (number <= this.lastOffered) this.fail(`Record ${number} came after ${this.lastOffered}`)
    this.lastOffered = number

    const store = () => this.online && !poisoned && this.decided.add(number)
    const answer = () => {
      const status = this.phone.healthy ? 200 : this.random.pick(answers)
      this.phone.trace.push(`  ${this.online ? status : 'offline'}`)
      if (!this.online) throw refusal()
      if (poisoned) {
        this.decided.add(number)
        throw refusal(422)
      }
      if (status === 'lost') {
        store()
        throw refusal()
      }
      if (status === 'ended') {
        session.sessionEnds()
        this.signOut()
        throw refusal(401)
      }
      if (status !== 200) throw refusal(status)
      store()
      this.answered.add(number)
    }
    return this.phone.wait(`send ${number}`, answer, store)
  }

  record(): void {
    const owner = this.account ?? this.lastAccount
    const item = {account: owner, number: ++this.made, poisoned: this.random.chance(1 / 12)}
    const recordsOf = session.recordsOwner()
    this.queue.enqueue(item).then(() => {
      if (recordsOf && recordsOf === session.recordsOwner()) this.kept.add(item)
    })
  }

  flush(): void {
    if (!this.flushing) this.lastOffered = 0
    this.flushing = true
    this.queue.flush().then(() => {
      this.flushing = false
    })
  }

  kill(): void {
    this.phone.kill()
    this.checkDisk()
    this.phone.behind = false
    this.flushing = false
    this.answered.clear()
    this.queue = this.launch()
    // A logout deletes the credentials before it comes to the records.
    if (session.sessionIsEnding()) this.signOut()
    if (this.account === null) session.recordsForgotten()
  }

  private checkDisk(): void {
    const {disk, behind} = this.phone
    const waiting = (JSON.parse(disk.get(KEY) ?? '[]') as Item[]).map(({number}) => number)
    const doubled = waiting.filter(number => this.answered.has(number))
    if (doubled.length > 1 && !behind) this.fail(`Records ${doubled} would be sent again`)
    for (const item of this.kept) {
      if (this.decided.has(item.number) || waiting.includes(item.number)) continue
      if (!behind) this.fail(`Record ${item.number} was lost`)
      this.kept.delete(item)
    }
    if (behind) this.cleared = {}
  }

  network(): void {
    this.online = !this.online
  }

  clock(): void {
    jest.setSystemTime(Date.now() + this.random.whole(-3, 4) * WEEK_MS)
  }

  signInOrOut(): void {
    if (this.account === null) this.signIn(this.random.pick([1, 2]))
    else if (!session.sessionIsEnding()) this.signOutSlowly()
  }

  private signOutSlowly(): void {
    session.sessionEnds()
    session.recordsForgotten()
    this.kept.clear()
    const last = this.made
    forget('upload').then(
      () => {
        this.cleared[this.lastAccount] = last
        this.signOut()
      },
      () => this.signOut(),
    )
  }

  private signOut(): void {
    this.phone.trace.push('signed out')
    this.account = null
    session.sessionEnded()
  }

  private signIn(account: number): void {
    this.phone.trace.push(`account ${account}`)
    this.account = account
    this.lastAccount = account
    session.sessionBegins(account)
    for (const item of this.kept) if (item.account !== account) this.kept.delete(item)
  }

  /** Kept for the next step: the queue takes whatever `send` throws for a failed send. */
  private fail(what: string): void {
    const trace = this.phone.trace.join('\n')
    this.failure ??= new Error(`${what}. SCHEDULE=${this.seed} runs it again:\n${trace}`)
  }
}

const refusal = (status?: number) => ({isAxiosError: true, response: status && {status}})

it('loses, doubles, reorders and misleads no record, whatever happens to the phone', async () => {
  await restoreSession()
  jest.useFakeTimers()
  const wanted = Number(process.env.SCHEDULE)
  if (wanted) {
    await new Life(wanted).run()
    return
  }
  const lives = new Set<string>()
  for (let seed = 1; seed <= SCHEDULES; seed++) lives.add(await new Life(seed).run())
  expect(lives.size).toBe(SCHEDULES)
})
