// Asks Kivo in the terminal, about the demo account's default vehicle on a backend of its own:
//   npm run kivo
// in another language, and with a simulated car to read:
//   npm run kivo -- en car

import {createInterface} from 'node:readline/promises'
import type {User} from '@/api/account'
import {queryClient} from '@/api/cache/queryClient'
import {type Vehicle, vehiclesApi} from '@/api/vehicles'
import {isLang, useI18nStore} from '@/i18n'
import {KivoAgent} from '@/kivo/kivo'
import {VehicleContext} from '@/kivo/tools/vehicleContext'
import {pause} from '@/platform/pause'
import {CARS} from '@/platform/simulated/car'
import {useLiveValues} from '@/services/obd/session/liveValues'
import {useAuthStore} from '@/stores/auth'
import {aBackend} from '../backend/testing'
import {linkCar} from '../test/linkedCar'
import {connectTo} from '../test/localBackend'

const words = process.argv.slice(2)
await useI18nStore.getState().setLang(words.find(isLang) ?? 'vi')

const backend = await aBackend('demo', new Date().toISOString())
const demo = await backend.signIn('demo@example.com')
connectTo(backend, demo)
await useAuthStore.getState().setSession(demo.token, {id: 1} as User)
const {data: list} = await vehiclesApi.list()
queryClient.setQueryData(['vehicles'], list)
const vehicle = list.data.find(({is_default}) => is_default) as Vehicle

const lines = createInterface({input: process.stdin})[Symbol.asyncIterator]()
async function ask(prompt: string): Promise<string | undefined> {
  process.stdout.write(prompt)
  return (await lines.next()).value
}

const kivo = new KivoAgent(
  new VehicleContext(),
  () => vehicle.id,
  async (_, summary) => (await ask(`  ${summary} (y/n) `))?.toLowerCase() === 'y',
)

if (words.includes('car')) {
  console.log('Connecting to the car...')
  await linkCar({...CARS.petrol, id: vehicle.id})
  // It drives, so that nothing may be written until it stands.
  while (!useLiveValues.getState().slow) await pause(100)
}

/** The tools that the newest answer rests on. */
function toolsSince(start: number): string[] {
  const blocks = kivo
    .getMessages()
    .slice(start)
    .flatMap(({content}) => (typeof content === 'string' ? [] : content))
  return blocks.flatMap(block => (block.type === 'tool_use' ? [block.name] : []))
}

console.log(`${vehicle.ten}. Ask, or leave with Ctrl+D.`)
for (let question = await ask('> '); question !== undefined; question = await ask('> ')) {
  if (!question.trim()) continue
  const start = kivo.getMessages().length
  const {text, source} = await kivo.sendMessage(question)
  console.log(`${text}\n  [${[source, ...toolsSince(start)].join(' ')}]`)
}
process.exit(0)
