import {execFileSync} from 'node:child_process'
import {readdirSync, readFileSync} from 'node:fs'
import {dirname, join} from 'node:path'

const AUTOLINKING = 'node_modules/expo-modules-autolinking/bin/expo-modules-autolinking.js'

type ExpoPackages = {modules: {projects: {sourceDir: string}[]}[]}
type OtherPackages = {dependencies: Record<string, {root: string}>}

const linked = <Answer>(command: string): Answer =>
  JSON.parse(
    execFileSync(process.execPath, [AUTOLINKING, command, '--platform', 'android', '--json'], {
      encoding: 'utf8',
      stdio: ['ignore', 'pipe', 'ignore'],
    }),
  )

function* matches(folder: string, files: RegExp, pattern: RegExp): Generator<string> {
  for (const file of readdirSync(folder, {recursive: true, encoding: 'utf8'})) {
    if (!files.test(file)) continue
    for (const [, name] of readFileSync(join(folder, file), 'utf8').matchAll(pattern))
      if (name) yield name
  }
}

/**
 * The names of all native modules, functions and views in the Android app: every quoted word in the sources
 * of the linked packages, so there are other words among them. `later` holds the functions that Expo's
 * sources call asynchronous.
 */
export function nativeNames(): {names: Set<string>; later: Set<string>} {
  const expo = linked<ExpoPackages>('resolve')
    .modules.flatMap(({projects}) => projects)
    .map(({sourceDir}) => sourceDir)
  const others = Object.values(linked<OtherPackages>('react-native-config').dependencies)
  const names = new Set<string>()
  const later = new Set<string>()
  for (const folder of [...expo, ...others.map(({root}) => root)])
    for (const name of matches(folder, /\.(kt|java|cpp)$/, /"(\w+)"/g)) names.add(name)
  for (const folder of expo)
    for (const name of matches(folder, /\.kt$/, /AsyncFunction(?:<\w+>)?\("(\w+)"/g))
      later.add(name)
  // Some modules and views are named only in the JavaScript files that native code is generated from.
  const reactNative = dirname(require.resolve('react-native/package.json'))
  const interfaces = /(?:TurboModuleRegistry\.get|codegenNativeComponent)[^;]*?\(\s*'(\w+)'/g
  for (const folder of [reactNative, ...others.map(({root}) => root)])
    for (const name of matches(folder, /^(src|Libraries)\/.*\.[jt]sx?$/, interfaces))
      names.add(name)
  return {names, later}
}
