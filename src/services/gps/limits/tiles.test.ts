import type {InternalAxiosRequestConfig} from 'axios'
import {sessionBegins, sessionEnds} from '@/api/client/session'
import {DAY_MS} from '@/data/durations'
import {pause} from '@/platform/pause'
import {simulatedPhone} from '@/platform/simulated/phone'
import {kv} from '@/platform/stores'
import {forget} from '@/platform/stores/stored'
import {answering, late, ok} from '../../../../test/server'
import {cellsAround} from './cells'
import {createSpeedLimitTiles} from './tiles'

const here = [10.7715, 106.6983] as const
const cells = cellsAround(...here)
const [own = '', north = ''] = cells
const roadIn = (cell: string) => cells.indexOf(cell) + 1

const wire = (cell: string, version: number) => ({
  tile_key: cell,
  version,
  segments: [
    null,
    {id: roadIn(cell), maxspeed_kmh: 50, highway: 'primary', oneway: false, points: [here, here]},
  ],
})

/** What the server holds: the version of each tile. */
let versions: Record<string, number>
const asked = (request: InternalAxiosRequestConfig) => String(request.params.tiles).split(',')
const phone = answering(() => ({
  'get /speed-limit/tiles': request => {
    const newer = asked(request).flatMap(known => {
      const [cell = '', version] = known.split(':')
      const latest = versions[cell] ?? 0
      return latest > Number(version)
        ? [{tile_key: cell, version: latest, url: `https://${cell}`}]
        : []
    })
    return ok({tiles: newer})
  },
  ...Object.fromEntries(
    cells.map(cell => [`get https://${cell}`, () => ok(wire(cell, versions[cell] ?? 0))]),
  ),
}))

/** The cells of each question since the last look, as "cell:version". */
function questions() {
  const requests = phone.asked('get /speed-limit/tiles').map(asked)
  return requests
}

const unknown = cells.map(cell => `${cell}:0`)
const index = async () => JSON.parse((await kv.get('sl_tile_index')) ?? 'null')
const age = async (ms: number) => {
  const entries = Object.entries(await index()).map(([cell, entry]) => [
    cell,
    {...(entry as object), lastCheckedAt: Date.now() - ms},
  ])
  await kv.set('sl_tile_index', JSON.stringify(Object.fromEntries(entries)))
}

beforeEach(async () => {
  versions = Object.fromEntries(cells.map(cell => [cell, 7]))
  const old = (await kv.keys()).filter(key => key.startsWith('sl_'))
  await Promise.all(old.map(key => kv.remove(key)))
})
afterEach(() => {
  simulatedPhone.operations.heal()
  simulatedPhone.operations.forgetCalls()
})

it('fetches the roads around a place once, and finds them again after a restart', async () => {
  const first = createSpeedLimitTiles()
  const loading = first.ensureTilesAround(...here)
  expect(first.getSegmentsNear(...here)).toEqual([])
  await loading
  expect(first.getSegmentsNear(...here).map(({id}) => id)).toEqual(cells.map(roadIn))
  expect(first.getSegmentsNear(...here)[0]).toMatchObject({layer: 0, source: 'sign'})
  await first.ensureTilesAround(...here)
  expect(questions()).toEqual([unknown])
  expect(phone.asked('get https')[0]?.headers.Authorization).toBeUndefined()

  const next = createSpeedLimitTiles()
  await next.ensureTilesAround(...here)
  expect(next.getSegmentsNear(...here)).toEqual(first.getSegmentsNear(...here))
  expect(questions()).toHaveLength(1)

  await age(DAY_MS + 1)
  versions[own] = 8
  await createSpeedLimitTiles().ensureTilesAround(...here)
  expect(questions()[1]).toEqual(cells.map(cell => `${cell}:7`))
  expect(await index()).toMatchObject({[own]: {version: 8}, [north]: {version: 7}})
})

it('keeps nothing of where a deleted account has driven', async () => {
  const tiles = createSpeedLimitTiles()
  await tiles.ensureTilesAround(...here)
  await forget('vehicles')
  await tiles.ensureTilesAround(21.03, 105.85)
  const kept = Object.keys(await index())
  expect(kept).toHaveLength(9)
  expect(kept.filter(cell => cells.includes(cell))).toEqual([])
  expect(tiles.getSegmentsNear(...here)).toEqual([])
})

it('keeps nothing either of roads that were still loading when the account was deleted', async () => {
  const road = late()
  phone.answer({[`get https://${own}`]: road.answer})
  const tiles = createSpeedLimitTiles()
  const loading = tiles.ensureTilesAround(...here)
  while (!phone.asked(`get https://${own}`).length) await pause(5)
  sessionEnds()
  await forget('vehicles')
  road.give(ok(wire(own, 7)))
  await loading
  await tiles.ensureTilesAround(...here)
  expect((await kv.keys()).filter(key => key.startsWith('sl_'))).toEqual([])
  sessionBegins(2)
  await tiles.ensureTilesAround(21.03, 105.85)
  expect(Object.keys(await index()).filter(cell => cells.includes(cell))).toEqual([])
})

it('asks again for what it could not get', async () => {
  const tiles = createSpeedLimitTiles()
  simulatedPhone.network.setReachability('offline')
  await tiles.ensureTilesAround(...here)
  simulatedPhone.network.setReachability('online')
  phone.answer({[`get https://${own}`]: {status: 500}, [`get https://${north}`]: ok({})})
  await tiles.ensureTilesAround(...here)
  expect(tiles.getSegmentsNear(...here)).toHaveLength(7)
  phone.answer({[`get https://${own}`]: ok(wire(own, 7))})
  await tiles.ensureTilesAround(...here)
  expect(tiles.getSegmentsNear(...here)).toHaveLength(8)
  expect(questions()).toEqual([unknown, [`${own}:0`, `${north}:0`]])
})

it.each(['', '{"segments":'])('fetches a tile anew that the phone has lost: "%s"', async text => {
  await createSpeedLimitTiles().ensureTilesAround(...here)
  await kv.set(`sl_tile_${own}`, text)
  const next = createSpeedLimitTiles()
  await next.ensureTilesAround(...here)
  expect(questions()[1]).toEqual([`${own}:0`])
  expect(next.getSegmentsNear(...here)).toHaveLength(9)
})

it.each(['{', '[null]', '{"w3gvk1":{"version":1}}'])(
  'starts anew with the index %s',
  async text => {
    await kv.set('sl_tile_index', text)
    await createSpeedLimitTiles().ensureTilesAround(...here)
    expect(Object.keys(await index()).sort()).toEqual([...cells].sort())
  },
)

it('notes that a cell is in use once on the way through it', async () => {
  const {ensureTilesAround} = createSpeedLimitTiles()
  await ensureTilesAround(...here)
  const {length: before} = simulatedPhone.operations.calls('stores.kv.set')
  for (let position = 0; position < 5; position++) await ensureTilesAround(...here)
  expect(simulatedPhone.operations.calls('stores.kv.set')).toHaveLength(before + 1)
})

it('keeps the 400 cells that were used last', async () => {
  const old = Array.from({length: 392}, (_, age) => [
    `old${age}`,
    {version: 1, lastCheckedAt: 1, lastUsedAt: 1000 - age},
  ])
  await kv.set('sl_tile_index', JSON.stringify(Object.fromEntries(old)))
  await kv.set('sl_tile_old391', '{"segments":[]}')
  await kv.set('sl_tile_old390', '{"segments":[]}')
  await createSpeedLimitTiles().ensureTilesAround(...here)
  const kept = Object.keys(await index())
  expect([kept.length, kept.includes('old391'), kept.includes('old390')]).toEqual([
    400,
    false,
    true,
  ])
  expect([await kv.get('sl_tile_old391'), await kv.get('sl_tile_old390')]).toEqual([
    null,
    '{"segments":[]}',
  ])
})
