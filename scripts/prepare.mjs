// What a bare machine lacks, installed on the way. Needs nothing but Node.
import {spawnSync} from 'node:child_process'
import {existsSync, statSync} from 'node:fs'
import {delimiter, dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'

export const root = dirname(dirname(fileURLToPath(import.meta.url)))

/** Runs a command in the project's folder; ends this process when it fails. */
export function run(command, args, options = {}) {
  const {status, error} = spawnSync(command, args, {cwd: root, stdio: 'inherit', ...options})
  if (error) console.error(`${command}: ${error.message}`)
  if (status !== 0) process.exit(status || 1)
}

export const runNode = (args, options) => run(process.execPath, args, options)

/** Installs the packages when the lock file is newer than what stands installed. */
export function ensurePackages() {
  const installed = join(root, 'node_modules', '.package-lock.json')
  const wanted = join(root, 'package-lock.json')
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(wanted).mtimeMs) return
  console.log('Installing packages ...')
  run('npm', ['ci', '--no-audit', '--no-fund'], {shell: process.platform === 'win32'})
}

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/** The full path of a Chromium, from the setting or from PATH. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const folders = (process.env.PATH ?? '').split(delimiter)
  return BROWSERS.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** Installs Debian's Chromium where this may, else says what is missing. */
export function ensureChromium() {
  const found = findChromium()
  if (found) return found
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the journeys in a real browser ...')
    const quiet = {env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'}}
    run('apt-get', ['-qq', 'update'], quiet)
    const packages = ['chromium', 'fonts-noto-cjk', 'fonts-noto-color-emoji']
    run('apt-get', ['-qq', '-y', 'install', '--no-install-recommends', ...packages], quiet)
    const installed = findChromium()
    if (installed) return installed
  }
  console.error(
    'The journeys need Chromium. Install it so that it is on PATH, or set CHROMIUM to its full path.',
  )
  process.exit(1)
}
