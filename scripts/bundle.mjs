// node scripts/bundle.mjs web|android FOLDER: a production bundle, and its size.
import {readdirSync, statSync} from 'node:fs'
import {join} from 'node:path'
import {root, runNode} from './prepare.mjs'

const [platform, folder] = process.argv.slice(2)
runNode(['node_modules/expo/bin/cli', 'export', '--platform', platform, '--output-dir', folder], {
  env: {...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1'},
  stdio: ['ignore', 'ignore', 'inherit'],
})

const files = readdirSync(join(root, folder), {recursive: true})
const code = files.filter(name => /\.(js|hbc)$/.test(name))
const bytes = code.reduce((sum, name) => sum + statSync(join(root, folder, name)).size, 0)
console.log(`${platform}: ${(bytes / 1e6).toFixed(2)} MB of code in ${code.length} files`)
