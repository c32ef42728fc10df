// node scripts/bundle.mjs web|android FOLDER [PROJECT]: a production bundle, and its size.
import {readdirSync, statSync} from 'node:fs'
import {join, resolve} from 'node:path'
import {root, runNode} from './prepare.mjs'

const [platform, folder, project = '.'] = process.argv.slice(2)
const output = resolve(root, folder)
const expo = join(root, 'node_modules', 'expo', 'bin', 'cli')

runNode([expo, 'export', '--platform', platform, '--output-dir', output], {
  cwd: resolve(root, project),
  env: {...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1'},
  stdio: ['ignore', 'ignore', 'inherit'],
})

const files = readdirSync(output, {recursive: true})
const code = files.filter(name => /\.(js|hbc)$/.test(name))
const bytes = code.reduce((sum, name) => sum + statSync(join(output, name)).size, 0)
console.log(`${platform}: ${(bytes / 1e6).toFixed(2)} MB of code in ${code.length} files`)
