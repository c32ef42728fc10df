// What a bare machine lacks, installed on the way. Needs nothing but Node.
import {spawnSync} from 'node:child_process'
import {existsSync, lstatSync, statSync} from 'node:fs'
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
  // Packages linked from another checkout are that one's to install: npm would empty them there.
  if (lstatSync(join(root, 'node_modules'), {throwIfNoEntry: false})?.isSymbolicLink()) return
  const installed = join(root, 'node_modules', '.package-lock.json')
  const wanted = join(root, 'package-lock.json')
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(wanted).mtimeMs) return
  console.log('Installing packages ...')
  run('npm', ['ci', '--no-audit', '--no-fund'], {shell: process.platform === 'win32'})
}

const BROWSERS = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome']

/** The full path of the first of these commands that is on PATH. */
function findCommand(names) {
  const folders = (process.env.PATH ?? '').split(delimiter)
  return names.flatMap(name => folders.map(folder => join(folder, name))).find(existsSync)
}

/** Installs Debian's packages where this process may, else says what is missing and ends. */
function ensureCommand(names, packages, purpose) {
  const found = findCommand(names)
  if (found) return found
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log(`Installing ${packages.join(', ')} for ${purpose} ...`)
    const quietly = {
      env: {...process.env, DEBIAN_FRONTEND: 'noninteractive'},
      stdio: ['ignore', 'ignore', 'inherit'],
    }
    run('apt-get', ['-qq', 'update'], quietly)
    run('apt-get', ['-qq', '-y', 'install', '--no-install-recommends', ...packages], quietly)
    const installed = findCommand(names)
    if (installed) return installed
  }
  console.error(`${purpose} need ${names[0]} on PATH: install it and start again.`)
  process.exit(1)
}

/** The browser of the journeys; the setting CHROMIUM names one that isn't on PATH. */
export const ensureChromium = () =>
  process.env.CHROMIUM ||
  ensureCommand(
    BROWSERS,
    ['chromium', 'fonts-noto-cjk', 'fonts-noto-color-emoji'],
    'The journeys through the app',
  )

export const ensureJava = () =>
  ensureCommand(['java'], ['default-jre-headless'], 'The native modules and their tests')
