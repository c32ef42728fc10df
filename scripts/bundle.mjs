// node scripts/bundle.mjs web|android|phone FOLDER [PROJECT]: a production bundle, and its size.
// "phone" is Android's as JavaScript, which Node can run.
import {readdirSync, statSync} from 'node:fs'
import {join, resolve} from 'node:path'
import {root, run} from './machine.js'

const [platform, folder, project = '.'] = process.argv.slice(2)
const output = resolve(root, folder)
const expo = join(root, 'node_modules', 'expo', 'bin', 'cli')
const target = platform === 'phone' ? ['android', '--no-bytecode', '--no-minify'] : [platform]

run(process.execPath, [expo, 'export', '--output-dir', output, '--platform', ...target], {
  cwd: resolve(root, project),
  env: {...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1'},
  stdio: ['ignore', 'ignore', 'inherit'],
})

const files = readdirSync(output, {recursive: true})
const code = files.filter(name => /\.(js|hbc)$/.test(name))
const bytes = code.reduce((sum, name) => sum + statSync(join(output, name)).size, 0)
console.log(`${platform}: ${(bytes / 1e6).toFixed(2)} MB of code in ${code.length} files`)
