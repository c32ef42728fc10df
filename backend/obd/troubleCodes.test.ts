import {aBackend} from '../testing'

it('explains codes, and says which it does not know', async () => {
  const {signIn} = await aBackend('empty')
  const driver = await signIn('driver@example.com')
  const ask = async (code: string) => (await driver.get(`/dtc-codes/${code}`)).body.data
  expect(await ask('p0420')).toMatchObject({
    code: 'P0420',
    known: true,
    severity: 'warn',
    title_vi: 'Bộ xúc tác khí thải làm việc kém',
    cost_min: 500_000,
  })
  expect(await ask('C0051')).toMatchObject({known: true, source: 'generic'})
  expect(await ask('P3FFF')).toEqual({code: 'P3FFF', known: false})
  for (const code of ['X0420', 'P042', 'P04200', 'constructor']) {
    expect(await driver.get(`/dtc-codes/${code}`)).toMatchObject({
      status: 422,
      body: {message: expect.stringContaining('VD: P0420')},
    })
  }
})

it('tells with each stored code what it means and how bad it is', async () => {
  const {signIn} = await aBackend('empty')
  const driver = await signIn('driver@example.com')
  const vehicle_id = await driver.addVehicle({make: 'Honda'})
  const codes = ['P0217', 'P0442', 'P1259', 'P3FFF'].map(code => ({code}))
  await driver.post('/obd2/dtc', {vehicle_id, codes})
  const stored = await driver.get(`/obd2/dtc?vehicle_id=${vehicle_id}`)
  const rows: {code: string; severity: string; dtc: {known: boolean}}[] = stored.body.data
  expect(rows.map(({code, severity, dtc}) => [code, severity, dtc.known]).sort()).toEqual([
    ['P0217', 'critical', true],
    ['P0442', 'info', true],
    // Honda's own.
    ['P1259', 'warn', true],
    ['P3FFF', 'warn', false],
  ])
})
