import {startBackend} from '../backend/server'
import {launchBrowser, PHONE} from '../e2e/app'
import {type Figure, middle} from './bench'
import {bundleApp} from './bundles'
import {BUTTON, firstPaintOf} from './firstPaint'

const ROUNDS = 9

/** How long a newcomer waits for the first screen, against an app with the same root tree and one text. */
export default async function start(): Promise<Figure[]> {
  const app = bundleApp('web', '.cache/web')
  const blank = bundleApp('web', '.cache/blank', 'bench/blank')
  const phone = bundleApp('android', '.cache/android')

  const [appMs, blankMs] = await firstScreens([app.folder, blank.folder])
  return [
    {name: 'first usable screen', value: appMs / blankMs, unit: 'times a blank app', atMost: 1.3},
    {name: 'browser bundle', value: app.megabytes, unit: 'MB'},
    {name: 'Android bytecode', value: phone.megabytes, unit: 'MB'},
  ]
}

/** The median time of each app, measured in turns, so that a busy moment slows all of them. */
async function firstScreens(folders: string[]): Promise<[number, number]> {
  const browser = await launchBrowser()
  const servers = await Promise.all(
    folders.map(web => startBackend({data: ':memory:', port: 0, web})),
  )
  const times: number[][] = folders.map(() => [])
  for (let round = 0; round < ROUNDS; round++) {
    for (const [place, server] of servers.entries()) {
      const context = await browser.newContext(PHONE)
      times[place]?.push(await firstPaintOf(BUTTON, await context.newPage(), `${server.url}/`))
      await context.close()
    }
  }
  await browser.close()
  await Promise.all(servers.map(server => server.close()))
  return times.map(middle) as [number, number]
}
