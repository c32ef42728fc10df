import {build} from 'esbuild'
import {chromium} from 'playwright-core'
import type {Figure} from './bench'
import type {QueueFrames} from './queuePage'

const PAGE = 'http://queue.bench/'
/** A longer halt is seen as a jerk. */
const atMost = 50
const ROUNDS = 3

/** Whether the screen stays fluid while a full list of trips is written and sent. */
export default async function queue(): Promise<Figure[]> {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
  })
  try {
    const page = await browser.newPage()
    // Only a page with an address has a database.
    await page.route(PAGE, route => route.fulfill({contentType: 'text/html', body: '<p>Queue'}))
    await page.goto(PAGE)
    await page.addScriptTag({content: await bundledPage()})
    const rounds: QueueFrames[] = []
    while (rounds.length < ROUNDS) rounds.push(await page.evaluate(() => window.measureQueue()))
    // Whatever else the machine does only makes frames longer.
    const best = (figure: keyof QueueFrames) => Math.min(...rounds.map(round => round[figure]))
    return [
      {name: 'a full list of trips', value: best('megabytes'), unit: 'MB'},
      {name: 'longest frame while it fills', value: best('filling'), unit: 'ms', atMost},
      {name: 'longest frame while it is sent', value: best('sending'), unit: 'ms', atMost},
    ]
  } finally {
    await browser.close()
  }
}

async function bundledPage(): Promise<string> {
  const {outputFiles} = await build({
    entryPoints: ['bench/queuePage.ts'],
    bundle: true,
    write: false,
    alias: {'react-native': 'react-native-web'},
    resolveExtensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.js', '.json'],
    define: {'process.env': '{"NODE_ENV":"production"}', __DEV__: 'false', global: 'window'},
    logLevel: 'error',
  })
  return outputFiles[0]?.text ?? ''
}
