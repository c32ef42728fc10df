// Compiles the plain Kotlin classes of our native modules and runs their tests.
import {spawnSync} from 'node:child_process'
import {mkdirSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {fileURLToPath} from 'node:url'

const root = dirname(dirname(fileURLToPath(import.meta.url)))
const sources = ['main', 'test'].map(part =>
  join(root, 'modules/tarquel/android/src', part, 'java/com/tarquel/phone/plain'),
)
const jar = join(root, '.cache', 'kotlin-tests.jar')

function run(command, args) {
  const {error, status} = spawnSync(command, args, {stdio: 'inherit'})
  if (error?.code === 'ENOENT') {
    console.error(`"${command}" is missing. Install Kotlin and Java (Debian: apt install kotlin).`)
    process.exit(1)
  }
  if (status !== 0) process.exit(status ?? 1)
}

mkdirSync(dirname(jar), {recursive: true})
run('kotlinc', [...sources, '-nowarn', '-include-runtime', '-d', jar])
run('java', ['-cp', jar, 'com.tarquel.phone.plain.TestsKt'])
