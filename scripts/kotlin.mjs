// Compiles our native modules against React Native's and Expo's own sources, and runs their tests.
import {spawn} from 'node:child_process'
import {createHash} from 'node:crypto'
import {existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync} from 'node:fs'
import {delimiter, join} from 'node:path'
import {findJava, root, run} from './machine.js'

const packages = join(root, 'node_modules')
const ours = join(root, 'modules')
const main = join(ours, 'tarquel/android/src/main/java')
const tests = join(ours, 'tarquel/android/src/test/java')
const standIns = join(ours, 'tarquel/android/standIns')

/** What our code calls, and what that is made of. */
const expo = [
  'apploader/HeadlessAppLoader.java',
  'core/interfaces/Consumer.java',
  'core/interfaces/DoNotStrip.java',
  'kotlin/AppContext.kt',
  'kotlin/exception',
  'kotlin/functions',
  'kotlin/modules',
  'kotlin/objects',
]
const reactNative = [
  'ReactApplication.kt',
  'ReactHost.kt',
  'ReactInstanceEventListener.kt',
  'bridge/Arguments.kt',
  'bridge/LifecycleEventListener.kt',
  'bridge/NativeModule.java',
  'bridge/ReactContext.java',
  'bridge/UIManager.kt',
  'bridge/UiThreadUtil.kt',
  'bridge/WritableMap.kt',
  'jstasks',
  'uimanager/UIManagerHelper.kt',
  'uimanager/common/UIManagerType.kt',
  'uimanager/events/EventDispatcher.kt',
]
const called = [
  ...expo.map(path => join('expo-modules-core/android/src/main/java/expo/modules', path)),
  'expo-modules-core/android/src/withoutCompose',
  ...reactNative.map(path =>
    join('react-native/ReactAndroid/src/main/java/com/facebook/react', path),
  ),
].map(path => join(packages, path))

const compiler = join(packages, 'kotlin-compiler')
const library = name => join(compiler, 'lib', `${name}.jar`)
const libraries = ['kotlin-stdlib', 'kotlinx-coroutines-core-jvm'].map(library).join(delimiter)
const compilerItself = [
  ...['kotlin-compiler', 'kotlin-script-runtime', 'kotlin-reflect', 'kotlin-daemon', 'trove4j'],
  ...['annotations-13.0', 'kotlin-stdlib', 'kotlinx-coroutines-core-jvm'],
]

/** Answers with the compiler's exit code and everything it said. */
function compile(sources, jar) {
  const machine = ['-XX:TieredStopAtLevel=1', '-XX:+UseSerialGC', '-Xmx2g']
  const kotlin = ['-kotlin-home', compiler, '-no-stdlib', '-no-reflect', '-nowarn']
  const args = [
    ...[...machine, '-cp', compilerItself.map(library).join(delimiter)],
    ...['org.jetbrains.kotlin.cli.jvm.K2JVMCompiler', ...kotlin],
    ...['-cp', libraries, '-d', jar, ...sources],
  ]
  // It names files as they are seen from where it runs.
  const child = spawn(java, args, {cwd: root, env})
  let said = ''
  for (const stream of [child.stdout, child.stderr])
    stream.setEncoding('utf8').on('data', text => {
      said += text
    })
  return new Promise((resolve, reject) => {
    child.on('error', reject)
    child.on('close', code => resolve({code, said}))
  })
}

function fail(text) {
  console.log(text)
  process.exit(1)
}

/** The packages' sources lack most of Android, so only what is wrong in our own files counts. */
async function check() {
  const {code, said} = await compile([main, standIns, ...called], join(cache, 'check.jar'))
  const wrong = said.split('\n').filter(line => /^(modules.*: )?error: /.test(line))
  if (wrong.length) fail(wrong.join('\n'))
  if (code > 1) fail(said.slice(-2000))
}

async function buildTests() {
  const plain = [main, tests].map(folder => join(folder, 'com/tarquel/phone/plain'))
  const {code, said} = await compile(plain, jar)
  if (code) fail(said)
}

/** Changes with whatever could make the compiler answer differently. */
function fingerprint() {
  const files = readdirSync(ours, {recursive: true, encoding: 'utf8'}).filter(file =>
    file.endsWith('.kt'),
  )
  const read = [
    ...files.sort().map(file => join(ours, file)),
    ...['kotlin-compiler', 'expo-modules-core', 'react-native'].map(name =>
      join(packages, name, 'package.json'),
    ),
    import.meta.filename,
  ]
  const hash = createHash('sha256')
  for (const file of read) hash.update(file).update(readFileSync(file))
  return hash.digest('hex')
}

const cache = join(root, '.cache', 'kotlin')
const jar = join(cache, 'tests.jar')
const passed = join(cache, 'passed')

const java = findJava()
if (!java) {
  console.error('The native modules stay unchecked, since this machine has no Java.')
  process.exit(process.env.CI ? 1 : 0)
}
// In no language Java knows plain letters only, also in the names of folders.
const env = {...process.env, LC_ALL: 'C.UTF-8'}

mkdirSync(cache, {recursive: true})
const wanted = fingerprint()
if (!existsSync(passed) || readFileSync(passed, 'utf8') !== wanted) {
  await Promise.all([check(), buildTests()])
  writeFileSync(passed, wanted)
}
run(java, ['-cp', [jar, libraries].join(delimiter), 'com.tarquel.phone.plain.TestsKt'], {env})
