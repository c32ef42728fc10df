import {type Browser, chromium, type Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import {pause} from '../src/platform/pause'
import {createPhoneClock} from '../src/platform/simulated/clock'

type Backend = Awaited<ReturnType<typeof startBackend>>

/** Longer than anything takes on a busy machine. */
const PATIENCE_MS = 30_000

/** Moves the phone's clock to one morning, far from midnight and a month's end. Prices depend on the day. */
const AHEAD_MS = Date.parse('2027-01-13T09:00+07:00') - Date.now()

/** A small phone's screen. */
export const PHONE = {viewport: {width: 390, height: 844}}

/** This machine's Chromium, or else the one that Playwright has downloaded. */
export const launchBrowser = () =>
  chromium.launch({
    executablePath: process.env.CHROMIUM || undefined,
    // Draws maps without a graphics card, and everything else without graphics, which is much faster.
    args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--disable-gpu-compositing'],
  })

let browser: Browser
let backend: Backend

/** One browser and one fresh backend for the journeys of a file. */
export function startAndStopApp(): void {
  beforeAll(async () => {
    createPhoneClock().setAhead(AHEAD_MS)
    browser = await launchBrowser()
    backend = await startBackend({data: ':memory:', port: 0, web: process.env.APP_BUNDLE ?? 'dist'})
  })
  afterAll(async () => {
    await browser?.close()
    await backend?.close()
  })
}

/** The server's database. */
export const store = () => backend.store

/** A phone that has never seen the app. What goes wrong in the page fails the journey. */
export async function openApp(): Promise<Page> {
  const page = await browser.newPage(PHONE)
  page.setDefaultTimeout(PATIENCE_MS)
  page.on('pageerror', error => {
    throw error
  })
  await page.addInitScript(`(${createPhoneClock})().setAhead(${AHEAD_MS})`)
  // While the shield of a closing dialog covers the screen, clicks wait. Otherwise Playwright scrolls about.
  await page.addLocatorHandler(page.getByTestId('tap-shield').first(), async () => {})
  await page.goto(`${backend.url}/`)
  return page
}

/** Signs in on the sign-in screen, with an account that the simulated phone offers. */
export async function signIn(page: Page, email = 'demo@example.com'): Promise<void> {
  await page.getByRole('button', {name: 'Google'}).click()
  await page.getByText(email).click()
}

/** Signs in with any address and opens the list of vehicles. A new address has none. */
export async function openVehicles(email: string): Promise<Page> {
  const page = await openApp()
  await page.getByText('Bỏ qua').click()
  await page.evaluate(account => window.simulatedPhone?.system.prepare(account), email)
  await page.getByRole('button', {name: 'Google'}).click()
  await page.getByRole('tab', {name: 'Xe'}).click()
  return page
}

/** When the server was slow, Home moves urgent things to the top only at the next visit. */
export async function visitHomeAgain(page: Page): Promise<void> {
  await page.getByText('Lời nhắc của bạn').waitFor()
  for (const name of ['Quản lý', 'Trang chủ']) await page.getByRole('tab', {name}).click()
}

/** Looks again and again until there is something, where there is no text to wait for. */
export async function eventually<Value>(look: () => Promise<Value | false>): Promise<Value> {
  for (const latest = Date.now() + PATIENCE_MS; Date.now() < latest; await pause(100)) {
    const found = await look()
    if (found) return found
  }
  throw new Error('It never came')
}
