import {address, everyRoute, type Route, valuesFor} from './everyRoute'
import {aBackend} from './testing'

const odd = [
  null,
  true,
  '',
  'NaN',
  '1e999',
  -1,
  0.5,
  1e300,
  '0026-03-10',
  '9999-12-31T00:00:00Z',
  '2026-02-30',
  'a\u0000\ud800',
  [null, 1e300],
  {id: {}, findings: 7, obd_distance_km: 'far', pid_odometer_km: 2_000_000_000},
]
/** What an answer shows where odd input got through: huge figures, broken texts, days outside our time. */
const nonsense =
  /\de\+\d|Invalid|undefined|"odo\w*":\d{8}|"(ngay\w*|\w+_at|\w+_date)":"(?!(19|20)\d\d-)/

it('neither breaks on odd values nor keeps any that would break an answer', async () => {
  const routes = await everyRoute()
  const backend = await aBackend('demo')
  const {headers} = await backend.signIn('demo@example.com')
  const ask = (route: Route, query: Record<string, unknown>, payload?: object) =>
    backend.send(route.method, address(route, query), {headers, payload})

  const faults = new Set<string>()
  const readable = routes.filter(({method, url}) => method === 'GET' && !url.includes(':slug'))
  async function readEverything(after: string) {
    for (const route of readable) {
      const {status, body} = await ask(route, valuesFor(route.query, 'required'))
      const [found] = nonsense.exec(JSON.stringify(body)) ?? []
      if (status >= 500 || found) faults.add(`${after} → ${route.url}: ${found ?? status}`)
    }
  }
  await readEverything('at first')

  for (const route of routes) {
    const name = `${route.method} ${route.url}`
    backend.store.execute('begin')
    for (const field of Object.keys({...route.query.properties, ...route.body.properties})) {
      for (const value of odd) {
        for (const fields of ['required', 'all'] as const) {
          const query = valuesFor(route.query, fields)
          const body = valuesFor(route.body, fields)
          const part = field in (route.body.properties ?? {}) ? body : query
          part[field] = value
          const {status} = await ask(route, query, body)
          if (status >= 500) faults.add(`${name}, ${field} ${JSON.stringify(value)}: ${status}`)
        }
      }
    }
    if (route.method !== 'GET') await readEverything(name)
    backend.store.execute('rollback')
  }
  expect([...faults]).toEqual([])
  await backend.close()
})

it('takes nothing but records', async () => {
  const backend = await aBackend('demo')
  const {headers} = await backend.signIn('demo@example.com')
  const json = 'application/json'
  for (const [type, payload] of [
    [json, '"text"'],
    [json, '[]'],
    [json, '{"ten":'],
    ['multipart/form-data; boundary=cut', '--cut\r\n'],
  ]) {
    const more = {...headers, 'content-type': type}
    const answer = await backend.send('POST', '/vehicles', {headers: more, payload})
    expect(answer).toMatchObject({status: 400, body: {message: 'Không đọc được yêu cầu.'}})
  }
  await backend.close()
})
