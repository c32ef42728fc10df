// Runs a TypeScript file of the project on Node, on the browser's bindings:
//   node scripts/run.mjs backend/main.ts --port 8080
import {spawn} from 'node:child_process'
import {rmSync} from 'node:fs'
import {basename, join, resolve} from 'node:path'
import {build} from 'esbuild'
import './mapPage.js'
import {findBrowser, root} from './machine.js'

const [entry, ...args] = process.argv.slice(2)
const bundled = join(root, '.cache', 'run', `${basename(entry, '.ts')}-${process.pid}.mjs`)

await build({
  entryPoints: [resolve(root, entry)],
  outfile: bundled,
  bundle: true,
  platform: 'node',
  format: 'esm',
  external: ['@fastify/*', 'esbuild', 'fastify', 'libsql', 'playwright-core'],
  alias: {'react-native': 'react-native-web'},
  // Packages written as CommonJS ask for Node's own modules this way.
  banner: {
    js: "import {createRequire as makeRequire} from 'node:module'; const require = makeRequire(import.meta.url);",
  },
  // Plain Node would take the phone's files.
  resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.js', '.json'],
  tsconfig: join(root, 'tsconfig.json'),
  define: {__DEV__: 'false'},
  sourcemap: 'inline',
  logLevel: 'warning',
})

// Node's own timers that can be stopped are still on trial.
const flags = ['--enable-source-maps', '--disable-warning=ExperimentalWarning']
const child = spawn(process.execPath, [...flags, bundled, ...args], {
  stdio: 'inherit',
  env: {...process.env, CHROMIUM: findBrowser()},
})
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal))
child.on('exit', (code, signal) => {
  rmSync(bundled, {force: true})
  process.exit(code ?? (signal ? 1 : 0))
})
