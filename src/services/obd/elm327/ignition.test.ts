import {HOUR_MS} from '@/data/durations'
import {ADAPTER} from '@/platform/simulated/car/central'
import {simulatedPhone} from '@/platform/simulated/phone'
import {createScriptedAdapter} from '../../../../test/scriptedAdapter'
import {bleService} from '../bleService'
import {elm327} from '.'
import {createElmLayer} from './layer'

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

describe('a car that is off', () => {
  const NOBODY = 'SEARCHING...\r\rUNABLE TO CONNECT'

  /** A parked car for which one search was in vain; `searches` counts those since. */
  async function parked() {
    const adapter = createScriptedAdapter({
      '010C': NOBODY,
      '03': NOBODY,
      '07': NOBODY,
      ATRV: '12.4V',
    })
    const elm = createElmLayer({adapter, loadCustomPids: async () => {}})
    await elm.readRpm(adapter)
    adapter.takeSent()
    const searches = () => adapter.takeSent().filter(command => command !== 'ATRV').length
    return {adapter, elm, searches}
  }

  it('is searched for once a minute while gauges poll it', async () => {
    const {adapter, elm, searches} = await parked()
    for (let second = 1; second < 60; second++) {
      await pass(1000)
      await elm.readRpm(adapter)
    }
    expect(searches()).toBe(0)
    await pass(1000)
    await Promise.all([elm.readRpm(adapter), elm.readRpm(adapter)])
    expect(searches()).toBe(1)
  })

  it('is asked again within seconds if it had just answered, since its line may be disturbed', async () => {
    const disturbed = ['410C0BB8', 'BUS INIT: ...ERROR', '410C0BB8']
    const adapter = createScriptedAdapter({'010C': disturbed, ATRV: '12.4V'})
    const elm = createElmLayer({adapter, loadCustomPids: async () => {}})
    const readings: (number | null)[] = []
    for (const ms of [0, 1000, 6000]) {
      await pass(ms)
      readings.push(await elm.readRpm(adapter))
    }
    expect(readings).toEqual([750, null, 750])
  })

  it('is searched for within a minute or so also when the clock is set back by an hour', async () => {
    const {adapter, elm, searches} = await parked()
    jest.setSystemTime(Date.now() - HOUR_MS)
    for (let second = 0; second < 65; second++) {
      await pass(1000)
      await elm.readRpm(adapter)
    }
    expect(searches()).toBeGreaterThan(0)
  })

  it.each(['readRpm', 'readPendingDtcCodes'] as const)(
    'is searched for by %s as soon as its voltage changes',
    async read => {
      const {adapter, elm, searches} = await parked()
      Object.assign(adapter.script, {ATRV: '12.3V'})
      await pass(2000)
      await elm[read](adapter)
      expect(searches()).toBe(0)
      Object.assign(adapter.script, {ATRV: '12.0V'})
      await pass(2000)
      await elm[read](adapter)
      expect(searches()).toBe(1)
    },
  )

  it('is searched for once when the user asks for all kinds of codes', async () => {
    const {adapter, elm, searches} = await parked()
    await pass(5000)
    const failed = {ok: false, arrived: []}
    await expect(elm.readDtcCodes(adapter)).resolves.toEqual(failed)
    await expect(elm.readPendingDtcCodes(adapter)).resolves.toEqual(failed)
    await expect(elm.readPermanentDtcCodes(adapter)).resolves.toEqual(failed)
    expect(searches()).toBe(1)
  })
})

describe('the simulated adapter', () => {
  const {car} = simulatedPhone

  async function initialize() {
    const connected = bleService.connect(ADAPTER.id)
    await pass(3000)
    await connected
    const start = Date.now()
    const result = elm327.initializeElm327().then(({ok}) => ({ok, tookMs: Date.now() - start}))
    await pass(60_000)
    return result
  }

  afterEach(async () => {
    car.faults.end()
    car.setIgnition(true)
    car.choose('petrol')
    const ended = bleService.disconnect()
    await pass(5000)
    await ended
  })

  it('may search for 10 s without being taken for dead, and needs to do so only once', async () => {
    car.choose('ignitionOff')
    car.faults.start('slowSearch')
    const {ok, tookMs} = await initialize()
    expect(ok).toBe(true)
    expect(tookMs).toBeLessThan(15_000)
    expect(bleService.getSessionLog().map(({cmd}) => cmd)).not.toContain('#disconnect')
  })

  it('is set up again when it began anew while the engine was cranked', async () => {
    car.choose('petrol')
    await initialize()
    car.crank()
    await pass(2000)
    const rpm = elm327.readRpm(bleService)
    await pass(2000)
    expect(await rpm).toEqual(expect.any(Number))
    const commands = bleService.getSessionLog().map(({cmd}) => cmd)
    expect(commands.slice(commands.lastIndexOf('ATE0')).join(' ')).toBe(
      'ATE0 ATL0 ATH0 ATS0 ATST40 ATAT1 ATSP6 010C',
    )
  })

  it.each(['petrol', 'kLine'] as const)(
    'reads the car "%s" within 10 s of its start, whatever it was busy with then',
    async name => {
      car.choose(name)
      for (let restMs = 18_000; restMs < 20_500; restMs += 300) {
        car.setIgnition(false)
        await initialize()
        let rpm: number | null = null
        const polling = setInterval(async () => {
          rpm = await elm327.readRpm(bleService)
        }, 500)
        await pass(restMs)
        car.crank()
        await pass(10_000)
        clearInterval(polling)
        expect({restMs, rpm}).toEqual({restMs, rpm: expect.any(Number)})
        const ended = bleService.disconnect()
        await pass(5000)
        await ended
      }
    },
  )

  it.each(['petrol', 'kLine', 'j1850'] as const)(
    'brings no word of the codes of the car "%s" once it is off',
    async name => {
      car.choose(name)
      await initialize()
      car.setIgnition(false)
      const {readDtcCodes, readPendingDtcCodes, readPermanentDtcCodes} = elm327
      for (const read of [readDtcCodes, readPendingDtcCodes, readPermanentDtcCodes]) {
        const reading = read(bleService)
        await pass(20_000)
        expect(await reading).toEqual({ok: false, arrived: []})
      }
    },
  )

  it('does not search anew when the engine stops', async () => {
    car.choose('petrol')
    await initialize()
    car.setIgnition(false)
    const start = Date.now()
    const snapshot = elm327.readSnapshot(bleService).then(() => Date.now() - start)
    await pass(60_000)
    expect(await snapshot).toBeLessThan(2500)
  })
})
