import {AxiosError, type InternalAxiosRequestConfig} from 'axios'
import {queryClient} from '@/api/cache/queryClient'
import {apiClient} from '@/api/client/client'
import {connectClient} from '@/api/client/connections'
import * as session from '@/api/client/session'
import {createEndedSessions} from '@/api/endedSessions'
import {vehicleList} from '@/api/vehicles'
import {DAY_MS} from '@/data/durations'
import {storedValues} from '@/data/storedValues'
import {simulatedPhone} from '@/platform/simulated/phone'
import * as stores from '@/platform/stores'
import {untilDone} from '@/platform/untilDone'
import {createAuthStore} from '@/stores/auth'
import {restoreSession} from '@/stores/restore'
import {type Random, randomFrom} from '../../backend/random'
import {MortalPhone, untilAppWaits} from '../../test/mortalPhone'
import {type Answer, ok} from '../../test/server'
import {createSyncQueue, type SyncQueue} from './syncQueue'

const SCHEDULES = 2000
const STEPS = 200
const WEEK_MS = 7 * DAY_MS
const KEY = 'gps_pending_trips'

/** Two people share the phone. What belongs to one of them bears the name. */
const names: Record<number, string> = {1: 'Ann', 2: 'Binh'}

type Item = {account: number; name?: string; number: number; poisoned: boolean}
type Action =
  | 'record'
  | 'flush'
  | 'browse'
  | 'comeBack'
  | 'signInOrOut'
  | 'endFromOutside'
  | 'kill'
  | 'network'
  | 'clock'

const likely: Action[] = [
  ...Array<Action>(5).fill('record'),
  ...Array<Action>(5).fill('flush'),
  ...Array<Action>(3).fill('signInOrOut'),
  ...Array<Action>(2).fill('comeBack'),
  'browse',
  'endFromOutside',
  'kill',
  'network',
  'clock',
]
const served = Array<'served'>(8).fill('served')
const answers = [...served, 'lost', 'ended', 'page', 'page', 500, 503, 429, 408, 426] as const
/** A network that wants a sign-in, or a proxy, answers with its own page and any status. */
const pages = [200, 302, 400, 401, 403, 404, 422, 502]

/** One phone, its owners and the server, all drawn from one number. */
class Life {
  private readonly random: Random
  private readonly phone: MortalPhone
  private online = true
  private failure: Error | undefined

  private ended = createEndedSessions()
  private auth = createAuthStore(this.ended)
  private restore = untilDone(this.auth.getState().initialize)
  private queue: SyncQueue<Item>
  private isSigningIn = false

  /** The server's open sessions: whose each token is. */
  private readonly sessions = new Map<string, number>()
  private tokens = 0
  /** Of sessions that ended on a phone that could note it. */
  private readonly over = new Set<string>()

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
    simulatedPhone.network.setServer(request => this.receive(request))
    this.queue = this.launch()
  }

  async run(): Promise<string> {
    jest.setSystemTime(0)
    for (let step = 0; step < STEPS; step++) {
      await untilAppWaits()
      if (this.random.chance(0.8) && this.phone.answerOne()) continue
      const action = this.random.pick(likely)
      this.phone.trace.push(action.toUpperCase())
      this[action]()
      if (this.failure) throw this.failure
    }
    await this.comeHome()
    await this.handOver()
    if (this.failure) throw this.failure
    return this.phone.trace.join()
  }

  /** With a sound phone and server, everything must arrive. */
  private async comeHome(): Promise<void> {
    this.phone.healthy = true
    this.online = true
    await this.phone.settle()
    this.comeBack()
    await this.phone.settle()
    if (!this.auth.getState().token) this.signIn(this.lastAccount)
    await this.sendAll()
    for (const {number} of this.kept) {
      if (!this.decided.has(number)) this.fail(`Record ${number} never arrived`)
    }
    if (this.phone.disk.has(KEY)) this.fail('Something was left on the phone')
  }

  /** The next user finds nothing of the last one, and the server knows of every session that has ended. */
  private async handOver(): Promise<void> {
    const last = this.lastAccount
    this.browse()
    await this.phone.settle()
    this.endFromOutside()
    this.browse()
    await this.phone.settle()
    for (const [key, [, whose]] of Object.entries(storedValues)) {
      if (whose === 'account' && this.phone.disk.has(key)) this.fail(`${key} outlived its session`)
    }
    this.signIn(3 - last)
    await this.sendAll()
    for (const [key, text] of this.phone.disk) {
      if (text.includes(String(names[last]))) this.fail(`${key} still tells of ${names[last]}`)
    }
    for (const token of this.over) {
      if (this.sessions.has(token)) this.fail(`The server still takes session ${token} for open`)
    }
  }

  private async sendAll(): Promise<void> {
    await this.phone.settle()
    for (let pass = 0; pass < 2; pass++) {
      this.flush()
      await this.phone.settle()
    }
  }

  private launch(): SyncQueue<Item> {
    // Writes that still waited have died with the app.
    jest.replaceProperty(stores, 'kv', {...this.phone.store})
    jest.replaceProperty(stores, 'secure', {...this.phone.store})
    queryClient.clear()
    session.sessionEnded()
    session.recordsForgotten()
    this.ended = createEndedSessions()
    this.auth = createAuthStore(this.ended)
    this.restore = untilDone(this.auth.getState().initialize)
    this.auth.subscribe(({user}) => {
      if (user) this.belongsTo(user.id)
    })
    connectClient({
      getToken: () => this.auth.getState().token,
      onUnauthorized: () => this.auth.getState().logout({keepUploads: true}),
      onSuccess: () => {},
    })
    this.isSigningIn = false
    this.flushing = false
    this.answered.clear()
    return createSyncQueue<Item>({
      key: KEY,
      cap: 1000,
      send: ({account, number, poisoned}) => apiClient.post('/trips', {account, number, poisoned}),
    })
  }

  private belongsTo(account: number): void {
    this.lastAccount = account
    for (const item of this.kept) if (item.account !== account) this.kept.delete(item)
  }

  private receive(request: InternalAxiosRequestConfig): Promise<Answer> {
    const {method, url} = request
    if (url === '/trips') this.checkOffer(JSON.parse(request.data))
    const serve = () => this.online && this.serve(request)
    const answer = () => {
      const what = this.phone.healthy ? 'served' : this.random.pick(answers)
      this.phone.trace.push(`  ${this.online ? what : 'offline'}`)
      if (!this.online) throw silence(request)
      if (what === 'page') return {status: this.random.pick(pages), data: '<html>Sign in</html>'}
      if (typeof what === 'number') return {status: what}
      if (what === 'ended') this.sessions.delete(tokenOf(request))
      const answer = this.serve(request)
      if (what === 'lost') throw silence(request)
      if (url === '/trips' && answer.status === 200)
        this.answered.add(JSON.parse(request.data).number)
      return answer
    }
    return this.phone.wait(`${method} ${url} ${request.data ?? ''}`, answer, serve)
  }

  private serve({url, data, ...request}: InternalAxiosRequestConfig): Answer {
    if (url === '/auth/google') {
      const token = `t${++this.tokens}`
      this.sessions.set(token, JSON.parse(data).account)
      return ok({data: {token}})
    }
    const token = tokenOf(request)
    const account = this.sessions.get(token)
    if (!account) return {status: 401}
    const name = names[account]
    if (url === '/auth/me') return ok({data: {id: account, name}})
    if (url === '/vehicles') return ok({data: [{id: 7, ten: `${name}’s Vios`}]})
    if (url === '/auth/logout') this.sessions.delete(token)
    if (url !== '/trips') return ok({data: null})

    const item: Item = JSON.parse(data)
    if (item.account !== account) this.fail(`Record ${item.number} was stored for ${name}`)
    this.decided.add(item.number)
    return item.poisoned ? {status: 422} : ok({data: null})
  }

  private checkOffer({account, number}: Item): void {
    if (number <= (this.cleared[account] ?? 0)) this.fail(`Record ${number} outlived a logout`)
    if (this.answered.has(number)) this.fail(`Record ${number} was sent again after its answer`)
    if (number <= this.lastOffered) this.fail(`Record ${number} came after ${this.lastOffered}`)
    this.lastOffered = number
  }

  record(): void {
    const owner = session.recordsOwner()
    if (owner?.account === undefined) return
    const {account} = owner
    const poisoned = this.random.chance(1 / 12)
    const item = {account, name: names[account], number: ++this.made, poisoned}
    this.queue.enqueue(item).then(() => {
      if (owner === session.recordsOwner()) this.kept.add(item)
    })
  }

  flush(): void {
    if (!this.flushing) this.lastOffered = 0
    this.flushing = true
    this.queue.flush().then(() => {
      this.flushing = false
    })
    this.ended.tellServer()
  }

  browse(): void {
    queryClient.fetchQuery({...vehicleList, staleTime: 0, retry: false}).catch(() => {})
  }

  comeBack(): void {
    this.restore().then(this.auth.getState().refresh, () => {})
  }

  kill(): void {
    this.phone.kill()
    this.checkDisk()
    this.phone.behind = false
    this.queue = this.launch()
    this.comeBack()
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
    if (this.auth.getState().token) this.signOut()
    else this.signIn(this.random.pick([1, 2]))
  }

  private signIn(account: number): void {
    if (this.isSigningIn) return
    this.isSigningIn = true
    const identify = async () =>
      (await apiClient.post<{data: {token: string}}>('/auth/google', {account})).data.data.token
    const done = () => {
      this.isSigningIn = false
    }
    this.auth.getState().signIn(identify).then(done, done)
  }

  private signOut(): void {
    const {lastAccount: account, made} = this
    this.kept.clear()
    this.leave({keepUploads: false}, () => {
      this.cleared[account] = made
    })
  }

  endFromOutside(): void {
    this.leave({keepUploads: true})
  }

  private leave(how: {keepUploads: boolean}, andThen = () => {}): void {
    const {token, isLoggingOut, logout} = this.auth.getState()
    const {refusals} = this.phone
    logout(how).then(() => {
      if (refusals !== this.phone.refusals) return
      if (token && !isLoggingOut) this.over.add(token)
      andThen()
    })
  }

  /** Kept for the next step: the app takes whatever the server throws for a failed request. */
  private fail(what: string): void {
    const trace = this.phone.trace.join('\n')
    this.failure ??= new Error(`${what}. SCHEDULE=${this.seed} runs it again:\n${trace}`)
  }
}

const tokenOf = ({headers}: Pick<InternalAxiosRequestConfig, 'headers'>) =>
  String(headers.Authorization).replace('Bearer ', '')

const silence = (request: InternalAxiosRequestConfig) =>
  new AxiosError('Network Error', AxiosError.ERR_NETWORK, request)

it('loses, doubles, reorders and misleads no record, and leaves nothing to the next user, whatever happens', async () => {
  await restoreSession()
  jest.useFakeTimers()
  // A phone that refuses to forget says so.
  jest.spyOn(console, 'warn').mockImplementation(() => {})
  const wanted = Number(process.env.SCHEDULE)
  if (wanted) {
    await new Life(wanted).run()
    return
  }
  const lives = new Set<string>()
  for (let seed = 1; seed <= SCHEDULES; seed++) lives.add(await new Life(seed).run())
  expect(lives.size).toBe(SCHEDULES)
})
