import type {Locator, Page} from 'playwright-core'
import {viDictionary} from '@/i18n/vi'
import {type Random, randomFrom} from '../backend/random'
import {eventually, openGarage, startAndStopApp} from './app'
import {faultsOnScreen, isLoading, type Target, targetsOnScreen} from './onScreen'

/**
 * Only on request, since no two walks take the same time: `WALK_SEED=7 npm test`, further with
 * WALK_STEPS=1000.
 */
const FIRST_SEED = Number(process.env.WALK_SEED ?? 1)
const describeWalks = process.env.WALK_SEED ? describe : describe.skip
const STEPS = Number(process.env.WALK_STEPS ?? 80)

const keys = [...new Set(Object.keys(viDictionary).map(key => key.split('.')[0]))].join('|')
const fieldTexts = ['500000', '49500', '32,5', '0', 'abc', '１２', '<b>', 'Đường '.repeat(40), '']
const links = [
  '/refuels',
  '/refuels/create',
  '/odometer',
  '/vehicles/999/refuels',
  '/vehicles/create',
]

/** What happens to a phone while somebody uses the app. */
const mishaps: Record<string, (page: Page, random: Random) => Promise<unknown>> = {
  scroll: async (page, random) => {
    await page.mouse.move(150, 300)
    await page.mouse.wheel(0, random.pick([-1000, 300, 1000]))
  },
  back: page => page.keyboard.press('Escape'),
  reload: page => page.reload(),
  turn: page => {
    const {width, height} = page.viewportSize() ?? {width: 390, height: 844}
    return page.setViewportSize({width: height, height: width})
  },
  network: (page, random) =>
    page.evaluate(
      to => window.simulatedPhone?.network.setReachability(to),
      random.pick(['offline', 'online'] as const),
    ),
  answer: (page, random) =>
    page.evaluate(
      status => window.simulatedPhone?.network.answerNext(status ? {status} : 'lost'),
      random.pick([0, 401, 422, 426, 500]),
    ),
  away: page =>
    page.evaluate(() => {
      window.simulatedPhone?.app.setState('background')
      window.simulatedPhone?.app.setState('active')
    }),
  notice: (page, random) =>
    page.evaluate(
      url => window.simulatedPhone?.notifications.tap({id: 0, title: '', body: '', data: {url}}),
      random.pick(links),
    ),
  control: (page, random) =>
    page.evaluate(
      name => window.simulatedPhone?.controls.find(({label}) => label === name)?.run(),
      random.pick(['Switch theme', 'Log out']),
    ),
}

/** What is theirs, as texts that only they may read. */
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

/** Two owners take turns on one phone. */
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
    const signIn = targets.find(({label}) => label.includes('Google'))
    if (signIn) {
      const next = other[this.owner]
      this.steps.push(`sign in as ${next}`)
      await page.mouse.click(signIn.x, signIn.y)
      const address = page.getByLabel('Another e-mail address')
      // The screen may have changed under the finger; the next step looks again.
      if (!(await appears(address))) return
      this.owner = next
      await address.fill(`${next}@example.com`)
      await address.press('Enter')
    } else if (!targets.length || random.chance(0.15)) {
      const [name, happen] = random.pick(Object.entries(mishaps))
      this.steps.push(name)
      await happen(page, random)
    } else await this.use(this.choose(targets))
  }

  /** Rather what it hasn't tried yet. */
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
  }

  async check(): Promise<void> {
    const foreign = owners[other[this.owner]]
    expect(await this.page.evaluate(faultsOnScreen, {keys, foreign})).toEqual([])
  }

  /** Whatever is open can be left, and nothing goes on loading. */
  async leaveEverything(): Promise<void> {
    const {page} = this
    await page.evaluate(() =>
      window.simulatedPhone?.network.settings.setState({nextAnswers: [], reachability: 'online'}),
    )
    const answers = page.locator('[aria-modal=true] [role=button]')
    await eventually(async () => {
      await page.keyboard.press('Escape')
      // What just closes by itself can't be tapped any more.
      if (await answers.count())
        await answers
          .last()
          .click({timeout: 500})
          .catch(() => {})
      return (await answers.count()) === 0 && !(await page.evaluate(isLoading))
    })
  }
}

describeWalks.each([0, 1, 2, 3].map(offset => FIRST_SEED + offset))('random walk %i', seed => {
  startAndStopApp()

  it('finds nothing broken', async () => {
    const page = await openGarage('demo@example.com')
    const complaints: string[] = []
    page.on('console', message => {
      const isOfBrowser = message.text().startsWith('Failed to load resource')
      if (message.type() === 'error' && !isOfBrowser) complaints.push(message.text())
    })
    const walk = new Walk(page, seed)
    try {
      for (let step = 0; step < STEPS; step++) {
        await walk.step()
        await walk.check()
        expect(complaints).toEqual([])
      }
      await walk.leaveEverything()
    } catch (error) {
      console.error(`Walk ${seed} ended with:\n${walk.steps.slice(-15).join('\n')}`)
      throw error
    }
  })
})
