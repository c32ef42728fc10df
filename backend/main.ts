// node scripts/run.mjs backend/main.ts [--port 0] [--data FILE] [--web DIST]
import {parseArgs} from 'node:util'
import {startBackend} from './server'

const {values} = parseArgs({
  options: {
    port: {type: 'string', default: '8787'},
    data: {type: 'string', default: '.cache/backend.sqlite'},
    web: {type: 'string'},
  },
})

const backend = await startBackend({
  port: Number(values.port),
  data: values.data,
  web: values.web,
})
console.log(`Backend: ${backend.url}`)

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.on(signal, () => backend.close().then(() => process.exit(0)))
}
