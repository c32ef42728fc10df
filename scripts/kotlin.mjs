// Compiles the plain Kotlin classes of our native modules and runs their tests.
import {mkdirSync} from 'node:fs'
import {dirname, join} from 'node:path'
import {ensureKotlin, root, run} from './prepare.mjs'

const sources = ['main', 'test'].map(part =>
  join(root, 'modules/tarquel/android/src', part, 'java/com/tarquel/phone/plain'),
)
const jar = join(root, '.cache', 'kotlin-tests.jar')

mkdirSync(dirname(jar), {recursive: true})
run(ensureKotlin(), [...sources, '-nowarn', '-include-runtime', '-d', jar])
run('java', ['-cp', jar, 'com.tarquel.phone.plain.TestsKt'])
