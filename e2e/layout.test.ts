import axe from 'axe-core'
import type {Page} from 'playwright-core'
import {eventually, openApp, signIn, startAndStopApp, store} from './app'
import {layoutFaults} from './layout'
import {isLoading} from './onScreen'
import {everyScreen, open, PARAMS} from './screens'

startAndStopApp()

let page: Page

async function openNarrow(): Promise<void> {
  page = await openApp()
  await page.setViewportSize({width: 360, height: 740})
  await page.evaluate(axe.source)
  await page.getByText('Bỏ qua').waitFor()
}

/** What the accessibility checker finds. Contrast is the theme's matter, and phones aren't scrolled by key. */
const violations = () =>
  page.evaluate(async () => {
    const {run} = (window as unknown as {axe: typeof axe}).axe
    const found = await run({
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21aa', 'wcag22aa'],
      rules: {
        'color-contrast': {enabled: false},
        'scrollable-region-focusable': {enabled: false},
      },
      resultTypes: ['violations'],
    })
    return found.violations.flatMap(({id, nodes}) => nodes.map(({html}) => `${id}: ${html}`))
  })

/** Waits until no text changes and nothing loads, the latter for 3 s: the search for an adapter never ends. */
async function settle() {
  const longest = Date.now() + 3000
  let before = ''
  await eventually(async () => {
    const words = await page.evaluate(() => document.body.textContent ?? '')
    // A dialog that is still opening has no role yet.
    const isOpening = (await page.locator('[aria-modal]:not([role])').count()) > 0
    const isBusy = Date.now() < longest && (isOpening || (await page.evaluate(isLoading)))
    const isSettled = words === before && !isBusy
    before = words
    return isSettled
  })
}

/** Scrolls everything to its start or its end, where nothing can be scrolled out from under what floats. */
const scrollTo = (place: 'start' | 'end') =>
  page.evaluate(async isEnd => {
    for (const box of document.querySelectorAll('*')) {
      if (/auto|scroll/.test(getComputedStyle(box).overflowY)) {
        box.scrollTop = isEnd ? box.scrollHeight : 0
      }
    }
    // The next rows of a long list are drawn a little later.
    await new Promise(resolve => setTimeout(resolve, 100))
  }, place === 'end')

async function expectToHoldUp(sizes = [1, 1.5]) {
  await settle()
  const faults = await violations()
  for (const size of sizes) {
    await page.evaluate(letters => window.simulatedPhone?.app.setLetterSize(letters), size)
    for (const place of ['end', 'start'] as const) {
      await scrollTo(place)
      const found = await page.evaluate(layoutFaults, {target: 44, slack: 1})
      faults.push(...found.map(fault => `${fault} at letter size ${size}, at the ${place}`))
    }
  }
  await page.evaluate(() => window.simulatedPhone?.app.setLetterSize(1))
  expect(faults).toEqual([])
}

it('greets everybody with what can be read and hit', async () => {
  await openNarrow()
  await expectToHoldUp()
  await page.getByText('Bỏ qua').click()
  await page.getByRole('button', {name: 'Google'}).waitFor()
  await expectToHoldUp()
})

async function enter(email?: string): Promise<void> {
  await page.getByText('Bỏ qua').click()
  await signIn(page, email)
  await page.getByRole('tab', {name: 'Xe'}).waitFor()
}

it('leaves the field being typed in where it is when something above it comes late', async () => {
  await openNarrow()
  let answer = () => {}
  const isTyped = new Promise<void>(resolve => {
    answer = resolve
  })
  await page.route(/\/vehicles/, async route => {
    await isTyped
    await route.continue()
  })
  await enter()
  await page.evaluate(() => window.simulatedPhone?.openScreen('AddOdometer'))
  // The part of the screen that an open keyboard leaves.
  await page.setViewportSize({width: 360, height: 440})
  const reading = page.getByLabel(/^Số ODO/)
  await reading.fill('50000')
  const place = await reading.boundingBox()
  expect(await page.getByText('Honda City').count()).toBe(0)
  answer()
  await page.getByText('Honda City').waitFor()
  await settle()
  expect(await reading.boundingBox()).toEqual(place)
})

it('ends screens above the pill that tells of a linked car', async () => {
  await openNarrow()
  await enter()
  await page.evaluate(() => {
    window.simulatedPhone?.drive.setDriver('waits')
    window.simulatedPhone?.drive.restart()
  })
  await open(page, ['OBDSetup', PARAMS])
  await page.getByRole('button', {name: /VLINK 3270/}).click()
  // A question that each phone gets once.
  await page.getByRole('button', {name: 'Để sau'}).click()
  const full = ['VehicleDetail', 'RescueContacts', 'FuelPrices']
  for (const [, way] of everyScreen().filter(([name]) => full.includes(name))) {
    await open(page, way)
    await page.getByRole('button', {name: 'OBD2 · Honda City'}).waitFor()
    await expectToHoldUp([1])
  }
})

/** Texts that say there are no records. Without an answer of the server the app can't know that. */
const NOTHING = /^(Bạn )?(chưa (có|ghi)|không có|không tìm thấy) /i
async function expectNoClaim() {
  const lines = (await page.locator('body').innerText()).split('\n')
  expect(lines.filter(line => NOTHING.test(line))).toEqual([])
}

/** A point where the region, Vietnam, has a comma. Cards of the American vehicle have gallons and miles. */
const FOREIGN_MARK = /\d\.\d{1,2} ?(L|lít|km|V|%|tr|giờ)(?!\w)/
async function expectOneDecimalMark() {
  const lines = (await page.locator('body').innerText()).split('\n')
  expect(lines.filter(line => FOREIGN_MARK.test(line))).toEqual([])
}

const LONG = 'Chiếc xe đi làm và đưa con đi học của nhà'

type Circumstances = {
  begin(): Promise<unknown>
  sizes?: number[]
  isAnswered?: boolean
  hasRecords?: boolean
}

/** `npm test` tries only the first. With WALK_SEED set, as for the random walks, it tries all. */
const CIRCUMSTANCES: Record<string, Circumstances> = {
  'as usual': {begin: () => enter()},
  'with a failing server': {
    async begin() {
      await enter()
      await settle()
      await page.route('**/api/v1/**', route => route.fulfill({status: 500, json: {}}))
    },
    isAnswered: false,
  },
  'without a network': {
    async begin() {
      await enter()
      await settle()
      await page.evaluate(() => window.simulatedPhone?.network.setReachability('offline'))
    },
    isAnswered: false,
  },
  'without a vehicle': {begin: () => enter('second@example.com'), hasRecords: false},
  'with long names and doubled letters': {
    async begin() {
      store().run('update vehicles set ten = ?', LONG)
      store().run('update refuels set cay_xang = ?, ghi_chu = ?', LONG, LONG)
      store().run('update services set hang_muc = ?, noi_lam = ?, ghi_chu = ?', LONG, LONG, LONG)
      store().run('update reminders set hang_muc = ?, ghi_chu = ?', LONG, LONG)
      store().run('update accounts set name = ?', LONG)
      await enter()
    },
    sizes: [1, 1.5, 2],
  },
}
const wanted = Object.entries(CIRCUMSTANCES).slice(0, process.env.WALK_SEED ? undefined : 1)

describe.each(wanted)('%s', (_, {begin, sizes, isAnswered = true, hasRecords = isAnswered}) => {
  beforeAll(async () => {
    await openNarrow()
    await begin()
  })
  afterEach(() => page.keyboard.press('Escape'))
  afterAll(() => page.close())

  it.each(everyScreen())('%s can be read and hit', async (name, way) => {
    await open(page, way)
    await expectToHoldUp(sizes)
    // A screen that lacks its record or a parameter closes itself, and another one was looked at.
    if (hasRecords) expect(await page.evaluate(() => window.simulatedPhone?.screen())).toBe(name)
    await expectOneDecimalMark()
    if (!isAnswered) await expectNoClaim()
  })
})
