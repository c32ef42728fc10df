// npm start: the whole app in a browser, on a backend of its own.
import {spawn} from 'node:child_process'
import {createServer} from 'node:net'
import {join} from 'node:path'
import {ensurePackages, root} from './prepare.mjs'

ensurePackages()

const backendPort = await freePort(8787)
const appPort = await freePort(8081)
const node = (args, env = {}) =>
  spawn(process.execPath, args, {cwd: root, stdio: 'inherit', env: {...process.env, ...env}})

// Named after the port: the first start always finds its data again, a second one has its own.
const data = join('.cache', `backend-${backendPort}.sqlite`)
const processes = [
  node(['scripts/run.mjs', 'backend/main.ts', '--port', String(backendPort), '--data', data]),
  node(['node_modules/expo/bin/cli', 'start', '--web', '--port', String(appPort)], {
    EXPO_OFFLINE: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_PUBLIC_BASE_URL: `http://localhost:${backendPort}`,
  }),
]
console.log(`The app opens at http://localhost:${appPort}`)

const stopAll = () => {
  for (const running of processes) running.kill('SIGTERM')
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, stopAll)
for (const running of processes) {
  running.on('exit', code => {
    stopAll()
    process.exitCode ??= code ?? 0
  })
}

/** The wanted port, or the next one that nobody listens on. */
async function freePort(wanted) {
  for (let port = wanted; port < wanted + 100; port++) {
    const free = await new Promise(resolve => {
      const probe = createServer()
      probe.once('error', () => resolve(false))
      probe.listen(port, () => probe.close(() => resolve(true)))
    })
    if (free) return port
  }
  throw new Error(`No free port from ${wanted} on`)
}
