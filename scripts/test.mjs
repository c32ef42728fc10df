// npm test: every test, from the pure rules to journeys through the built app in a real browser.
import {spawnSync} from 'node:child_process'
import {existsSync, mkdirSync, readFileSync} from 'node:fs'
import {join} from 'node:path'
import {root, run} from './machine.js'

mkdirSync(join(root, '.cache'), {recursive: true})

let passed = 0
let failed = 0

function jest(name, args, env = {}) {
  const report = join(root, '.cache', `jest-${name}.json`)
  const {status} = spawnSync(
    process.execPath,
    ['node_modules/jest/bin/jest.js', '--json', `--outputFile=${report}`, ...args],
    // The report goes to its file; its copy on standard output helps nobody.
    {cwd: root, stdio: ['ignore', 'ignore', 'inherit'], env: {...process.env, ...env}},
  )
  const counts = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : {}
  passed += counts.numPassedTests ?? 0
  // A file that doesn't even load has no tests to count.
  failed += Math.max(counts.numFailedTests ?? 0, status ? 1 : 0)
}

jest('units', [])

function kotlin() {
  const {status, stdout} = spawnSync(process.execPath, ['scripts/kotlin.mjs'], {
    cwd: root,
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const [, good = 0, bad = 0] = /(\d+) passed, (\d+) failed/.exec(stdout) ?? []
  if (status) console.log(stdout)
  passed += Number(good)
  failed += Math.max(Number(bad), status ? 1 : 0)
}
kotlin()

const web = join('.cache', 'web')
const phone = join('.cache', 'phone')
run(process.execPath, ['scripts/bundle.mjs', 'web', web])
run(process.execPath, ['scripts/bundle.mjs', 'phone', phone])
jest('journeys', ['--config', 'jest.journeys.config.js'], {
  APP_BUNDLE: web,
  PHONE_BUNDLE: phone,
})

console.log(`${passed} passed, ${failed} failed`)
process.exit(failed || !passed ? 1 : 0)
