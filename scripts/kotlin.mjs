// Compiles the plain Kotlin classes of our native modules and runs their tests.
import {spawnSync} from 'node:child_process'
import {mkdirSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {ensureKotlin, root} from './prepare.mjs'

const sources = ['main', 'test'].map(part =>
  join(root, 'modules/tarquel/android/src', part, 'java/com/tarquel/phone/plain'),
)
const jar = join(root, '.cache', 'kotlin-tests.jar')

function run(command, args) {
  const {status} = spawnSync(command, args, {stdio: 'inherit'})
  if (status !== 0) process.exit(status ?? 1)
}

mkdirSync(dirname(jar), {recursive: true})
run(ensureKotlin(), [...sources, '-nowarn', '-include-runtime', '-d', jar])
run('java', ['-cp', jar, 'com.tarquel.phone.plain.TestsKt'])
