import {tmpdir} from 'node:os'
import {join} from 'node:path'
import type {Locator, Page} from 'playwright-core'
import {viDictionary} from '@/i18n/vi'
import {type Random, randomFrom} from '../backend/random'
import {openVehicles, startAndStopApp} from './app'
import {allWell, MISHAPS, type Mishap} from './mishaps'
import {faultsOnScreen, isLoading, type Target, targetsOnScreen} from './onScreen'
import {everyScreen, open, PARAMS} from './screens'

/**
 * Taps about in the app at random. Skipped unless asked for, since it takes long: `WALK_SEED=7 npm test`, with
 * WALK_STEPS=1000 for longer walks.
 */
const FIRST_SEED = Number(process.env.WALK_SEED ?? 1)
const describeWalks = process.env.WALK_SEED ? describe : describe.skip
const STEPS = Number(process.env.WALK_STEPS ?? 80)
const REST_EVERY = 40
/** Longer than the app waits for an answer of the server. */
const TIMEOUT_MS = 40_000
const WAYS_OUT = /^(Dashboard|Stats|VehiclesList|Management|Login|Onboarding)$/

const keys = [...new Set(Object.keys(viDictionary).map(key => key.split('.')[0]))].join('|')
const fieldTexts = ['500000', '49500', '32,5', '0', 'abc', '１２', '<b>', 'Đường '.repeat(40), '']

/** What happens in a walk besides taps and typing. */
const mishaps: Record<string, (page: Page, random: Random) => Promise<unknown>> = {
  ...Object.fromEntries(
    Object.entries(MISHAPS).map(([name, happen]) => [
      name,
      (page: Page, random: Random) => befall(page, happen, random.between(0, 1)),
    ]),
  ),
  scroll: async (page, random) => {
    await page.mouse.move(150, 300)
    await page.mouse.wheel(0, random.pick([-1000, 300, 1000]))
  },
  back: page => page.keyboard.press('Escape'),
  restart: page => page.reload(),
  turn: async page => {
    const {width, height} = page.viewportSize() ?? {width: 390, height: 844}
    await page.setViewportSize({width: height, height: width})
    // Kivo's button glides to its new place, and couldn't be tapped before.
    await page.waitForTimeout(500)
  },
}

const befall = (page: Page, happen: Mishap, lot = 0) =>
  page.evaluate(`void Promise.resolve((${happen})(window.simulatedPhone, ${lot})).catch(() => {})`)

/** Screens that no walk of this run has shown yet. They are opened first. */
const unseen = new Set(everyScreen().map(([name]) => name))

/** Parameters that screens are opened with: existing records, another vehicle, and records that don't exist. */
const known = {...PARAMS, vehicleName: 'Xe'}
const unknown = Object.entries(known).map(([name, value]) => [
  name,
  typeof value === 'number' ? 999 : value,
])
const params = [known, {...known, vehicleId: 3}, Object.fromEntries(unknown)]

/** Texts that only the one account or the other may read. */
const owners = {
  demo: "demo's|Honda (City|Rebel)",
  newcomer: "newcomer's",
}
const other = {demo: 'newcomer', newcomer: 'demo'} as const

const appears = (what: Locator): Promise<boolean> =>
  what.waitFor({timeout: 1000}).then(
    () => true,
    () => false,
  )

/** One walk, in which two accounts take turns on one phone. */
class Walk {
  readonly steps: string[] = []
  private readonly random: Random
  private owner: keyof typeof owners = 'demo'
  private readonly tried = new Map<string, number>()

  constructor(
    private readonly page: Page,
    seed: number,
  ) {
    this.random = randomFrom(seed)
  }

  async step(): Promise<void> {
    const {page, random} = this
    const targets = await page.evaluate(targetsOnScreen)
    const signIn = page.getByRole('button', {name: 'Google'})
    if (await signIn.isVisible()) {
      const next = other[this.owner]
      this.steps.push(`sign in as ${next}`)
      // Closes a dialog that may cover the button.
      await page.keyboard.press('Escape')
      await signIn.click({timeout: 1000}).catch(() => {})
      const address = page.getByLabel('Another e-mail address')
      // The tap may have come too late. Then the next step tries again.
      if (!(await appears(address))) return
      this.owner = next
      await address.fill(`${next}@example.com`)
      await address.press('Enter')
    } else if (random.chance(0.2)) {
      const given = random.pick(params)
      const ways = everyScreen(given)
      const fresh = ways.filter(([name]) => unseen.has(name))
      const [name, way] = random.pick(fresh.length ? fresh : ways)
      this.steps.push(`open ${name} of vehicle ${given.vehicleId}`)
      await open(page, way)
    } else if (!targets.length || random.chance(0.25)) {
      const [name, happen] = random.pick(Object.entries(mishaps))
      this.steps.push(name)
      await happen(page, random)
    } else await this.use(this.choose(targets))
  }

  /** Prefers controls that it has tapped less often. */
  private choose(targets: Target[]): Target {
    const {random, tried} = this
    const weighted = targets.map(target => ({
      target,
      lot: random.between(0, 1) / (1 + (tried.get(target.label) ?? 0)),
    }))
    const {target} = weighted.reduce((best, other) => (other.lot > best.lot ? other : best))
    tried.set(target.label, (tried.get(target.label) ?? 0) + 1)
    return target
  }

  private async use({x, y, label, isField}: Target): Promise<void> {
    const {page, random} = this
    this.steps.push(`${isField ? 'fill in' : 'tap'} "${label.slice(0, 40)}"`)
    await page.mouse.click(x, y)
    if (isField) {
      const text = random.chance(0.5) ? `${this.owner}'s` : random.pick(fieldTexts)
      await page.keyboard.press('Control+A')
      await page.keyboard.insertText(text)
    } else if (random.chance(0.1)) await page.mouse.click(x, y)
    // As if the system ended the app in the middle of its work.
    else if (random.chance(0.03)) await page.reload()
  }

  private screen = () => this.page.evaluate(() => window.simulatedPhone?.screen())

  async check(): Promise<void> {
    unseen.delete((await this.screen()) ?? '')
    const foreign = owners[other[this.owner]]
    expect(await this.page.evaluate(faultsOnScreen, {keys, foreign})).toEqual([])
  }

  /** Opens the link on the tag in the car, which connects its adapter. */
  getIntoCar = () => befall(this.page, MISHAPS.link)

  /** Ends all mishaps. Then every screen and dialog must close, and nothing may go on loading. */
  async leaveEverything(): Promise<void> {
    const {page} = this
    await befall(page, allWell)
    const answers = page.locator('[aria-modal=true] [role=button]')
    const latest = Date.now() + TIMEOUT_MS
    for (;;) {
      await page.keyboard.press('Escape')
      // A dialog that is closing can't be tapped any more.
      if (await answers.count())
        await answers
          .last()
          .click({timeout: 500})
          .catch(() => {})
      const state = {
        isLeft: WAYS_OUT.test((await this.screen()) ?? ''),
        questions: await answers.count(),
        isLoading: await page.evaluate(isLoading),
      }
      if (state.isLeft && !state.questions && !state.isLoading) return
      if (Date.now() > latest) expect(state).toEqual({isLeft: true, questions: 0, isLoading: false})
      await page.waitForTimeout(100)
    }
  }
}

describeWalks.each([0, 1, 2, 3].map(offset => FIRST_SEED + offset))('random walk %i', seed => {
  startAndStopApp()

  it('finds nothing broken', async () => {
    const page = await openVehicles('demo@example.com')
    const complaints: string[] = []
    page.on('console', message => {
      const isOfBrowser = message.text().startsWith('Failed to load resource')
      if (message.type() === 'error' && !isOfBrowser) complaints.push(message.text())
    })
    const walk = new Walk(page, seed)
    try {
      for (let step = 0; step < STEPS; step++) {
        if (step % REST_EVERY === 0) await walk.getIntoCar()
        await walk.step()
        await walk.check()
        if (step % REST_EVERY === REST_EVERY - 1) await walk.leaveEverything()
        expect(complaints).toEqual([])
      }
    } catch (error) {
      const picture = join(tmpdir(), `walk-${seed}.png`)
      await page.screenshot({path: picture}).catch(() => {})
      console.error(
        `Walk ${seed} ended as ${picture} shows, with:\n${walk.steps.slice(-15).join('\n')}`,
      )
      throw error
    }
  })
})

afterAll(() => {
  if (process.env.WALK_SEED) console.info(`Screens that no walk came to: ${[...unseen].join(' ')}`)
})
