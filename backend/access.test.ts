import {address, everyRoute, type Route, valuesFor} from './everyRoute'
import {aBackend, type Client, type TestBackend} from './testing'

let backend: TestBackend
let owner: Client
let stranger: Client
let routes: Route[]

beforeAll(async () => {
  routes = await everyRoute()
  backend = await aBackend('demo')
  owner = await backend.signIn('demo@example.com')
  stranger = await backend.signIn('stranger@example.com')
  await stranger.addVehicle()
})
afterAll(() => backend.close())

const ask = ({headers}: Client, route: Route, fields: 'all' | 'required') =>
  backend.send(route.method, address(route, valuesFor(route.query, fields)), {
    headers,
    payload: valuesFor(route.body, fields),
  })

/** Whether the path, the query or the body of a request says which record it wants. */
const namesRecord = ({url, query, body}: Route, fields: 'all' | 'required') =>
  [url, ...Object.keys({...valuesFor(query, fields), ...valuesFor(body, fields)})].some(name =>
    /:id|^vehicle(_id)?$/.test(name),
  )

const name = ({method, url}: Route) => `${method} ${url}`

it('answers a stranger who names another’s record as if there were none', async () => {
  const concerned = routes.filter(route => namesRecord(route, 'all'))
  expect(concerned.length).toBeGreaterThan(40)
  const everything = async () => {
    const reading = concerned.filter(({method}) => method === 'GET')
    return Promise.all(reading.map(async route => (await ask(owner, route, 'all')).body))
  }

  const before = await everything()
  const reached = []
  for (const route of concerned) {
    const {status} = await ask(stranger, route, 'all')
    if (status !== 404) reached.push(`${name(route)} answered ${status}`)
  }
  expect(reached).toEqual([])
  expect(await everything()).toEqual(before)

  // Only a record that its owner finds can have been kept from the stranger.
  const missed = []
  for (const route of concerned) {
    backend.store.execute('begin')
    if ((await ask(owner, route, 'all')).status === 404) missed.push(name(route))
    backend.store.execute('rollback')
  }
  if (missed.length) {
    const advice = 'Add one in backend/seed/, or the value of its path in backend/everyRoute.ts.'
    throw new Error(`The demo account has no record for ${missed.join(', ')}. ${advice}`)
  }
})

it('tells a stranger nothing of others where no record is named', async () => {
  const ofOthers = /demo@|Minh Anh|0901234567|Galaxy|RLHGN|P0301|Gara Minh Phát/
  const told = []
  const general = routes.filter(({method}) => method === 'GET')
  for (const route of general.filter(one => !namesRecord(one, 'required'))) {
    const {status, body} = await ask(stranger, route, 'required')
    const text = JSON.stringify(body)
    // A leaderboard shows everybody the names of the others.
    const unknown = route.url === '/leaderboard' ? text.replace('"name":"Minh Anh"', '') : text
    if (status !== 200 || ofOthers.test(unknown)) told.push(name(route))
  }
  expect(told).toEqual([])
})
