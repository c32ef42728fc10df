import {execFileSync} from 'node:child_process'
import {readdirSync, statSync} from 'node:fs'
import {join} from 'node:path'
import {chromium, type Page} from 'playwright-core'
import {startBackend} from '../backend/server'
import type {Benchmark, Figure} from './bench'

const ROUNDS = 9

/** How long a newcomer waits for the first screen, against an app with the same root tree and one text. */
const start: Benchmark = async () => {
  const app = bundle('web', '.cache/web')
  const blank = bundle('web', '.cache/blank', 'bench/blank')
  const phone = bundle('android', '.cache/android')

  const [appMs, blankMs] = await firstScreens([app.folder, blank.folder])
  return [
    {name: 'first usable screen', value: appMs / blankMs, unit: 'times a blank app', atMost: 1.5},
    {name: 'browser bundle', value: app.megabytes, unit: 'MB'},
    {name: 'Android bytecode', value: phone.megabytes, unit: 'MB'},
  ] satisfies Figure[]
}
export default start

export function bundle(platform: string, folder: string, project = '.') {
  execFileSync(process.execPath, ['scripts/bundle.mjs', platform, folder, project])
  const bytes = readdirSync(folder, {recursive: true, encoding: 'utf8'})
    .filter(name => /\.(js|hbc)$/.test(name))
    .reduce((sum, name) => sum + statSync(join(folder, name)).size, 0)
  return {folder, megabytes: bytes / 1e6}
}

/** The middle time of each, measured in turns so that a busy moment strikes all. */
async function firstScreens(folders: string[]): Promise<[number, number]> {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
  })
  const servers = await Promise.all(
    folders.map(web => startBackend({data: ':memory:', port: 0, web})),
  )
  const times: number[][] = folders.map(() => [])
  for (let round = 0; round < ROUNDS; round++) {
    for (const [place, server] of servers.entries()) {
      const context = await browser.newContext({viewport: {width: 390, height: 844}})
      times[place]?.push(await firstButton(await context.newPage(), `${server.url}/`))
      await context.close()
    }
  }
  await browser.close()
  await Promise.all(servers.map(server => server.close()))
  return times.map(middle) as [number, number]
}

async function firstButton(page: Page, url: string): Promise<number> {
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector('[role=button],button')) return
      observer.disconnect()
      // Usable once it is painted.
      requestAnimationFrame(() => setTimeout(() => performance.mark('usable')))
    }).observe(document, {childList: true, subtree: true})
  })
  await page.goto(url)
  const usable = await page.waitForFunction(
    () => performance.getEntriesByName('usable')[0]?.startTime,
  )
  return (await usable.jsonValue()) ?? Number.NaN
}

export const middle = (times: number[]) =>
  times.sort((a, b) => a - b)[times.length >> 1] ?? Number.NaN
