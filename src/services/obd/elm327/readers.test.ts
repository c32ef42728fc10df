import {createScriptedAdapter} from '../../../../test/scriptedAdapter'
import type {CustomPidDefinition} from '../customPids/definitions'
import {PID_REGISTRY} from '../pidRegistry'
import {createElmLayer} from './layer'

function connect(script: Parameters<typeof createScriptedAdapter>[0] = {}) {
  const adapter = createScriptedAdapter(script)
  const loadCustomPids = async () => {}
  const elm = createElmLayer({adapter, loadCustomPids})
  return {adapter, elm}
}

describe('values', () => {
  it.each([
    ['410C1AF8', 1726],
    ['SEARCHING...\r410C1AF8', 1726],
    ['410CFFFF', null],
    ['410C1A', null],
    ['NO DATA', null],
    ['?', null],
    [null, null],
  ])('engine speed of %p is %p', async (reply, rpm) => {
    const {adapter, elm} = connect({'010C': reply})
    await expect(elm.readRpm(adapter)).resolves.toBe(rpm)
  })

  it('takes what a sensor without its wire tells for no temperature', async () => {
    const {adapter, elm} = connect({'0105': '410500'})
    elm.setActivePidWhitelist(['05'])
    expect((await elm.readSnapshot(adapter)).coolantTempC).toBeNull()
    adapter.script['0105'] = '41050F'
    expect((await elm.readSnapshot(adapter)).coolantTempC).toBe(-25)
  })

  it('asks only for what the car is known to give', async () => {
    const {adapter, elm} = connect({'010C': '410C0BB8', '010D': '410D32'})
    elm.setActivePidWhitelist(['0c', '0D'])
    await expect(elm.readSnapshot(adapter)).resolves.toMatchObject({
      rpm: 750,
      speedKmh: 50,
      engineLoadPct: null,
    })
    expect(adapter.sent).toEqual(['010C', '010D'])
  })

  it.each(['SEARCHING...\rUNABLE TO CONNECT', 'BUS INIT: ...ERROR'])(
    'asks for nothing more when "%s" says that the car is off',
    async reply => {
      const {adapter, elm} = connect({'010C': reply})
      await elm.readSnapshot(adapter)
      expect(adapter.sent).toEqual(['010C', 'ATRV'])
    },
  )

  it('reads the further values in their order and tries one that the list lacks', async () => {
    const {adapter, elm} = connect({'0151': '415101', '0110': '411001F4'})
    elm.setActivePidWhitelist(['51', '06'])
    await expect(elm.readExtendedSnapshot(adapter)).resolves.toMatchObject({
      fuelType: 1,
      mafAirFlowRateGPerS: null,
    })
    expect(adapter.takeSent()).toEqual(['0106', '0151', '0110'])
    // The car gave it, so it is asked for from now on.
    await expect(elm.readMafAirFlowRate(adapter)).resolves.toBe(5)
  })

  it('tries a missing value three times', async () => {
    const {adapter, elm} = connect()
    await expect(elm.retryOneUnsupportedPid(adapter)).resolves.toBeNull()
    elm.setActivePidWhitelist(Object.keys(PID_REGISTRY).filter(pid => pid !== '07'))
    for (let call = 0; call < 5; call++) await elm.retryOneUnsupportedPid(adapter)
    expect(adapter.sent).toEqual(['0107', '0107', '0107'])
  })

  it("does not give one car's value to the next", async () => {
    const {adapter, elm} = connect()
    elm.setActivePidWhitelist(['0C'])
    adapter.script['0110'] = () => {
      elm.setActivePidWhitelist(['0D'])
      return '411001F4'
    }
    await elm.retryOneUnsupportedPid(adapter)
    await expect(elm.readMafAirFlowRate(adapter)).resolves.toBeNull()
  })
})

describe('trouble codes', () => {
  const NONE = ''
  const FAILED = 'failed:'
  async function readCodes(script: Parameters<typeof connect>[0]) {
    const {adapter, elm} = connect(script)
    const reading = await elm.readDtcCodes(adapter)
    const found = (reading.ok ? reading.value : reading.arrived).map(({code}) => code).sort()
    return [...(reading.ok ? [] : [FAILED]), ...found].join(' ')
  }

  it.each([
    [
      'one old control unit, two lines',
      '43013301340135\r43013600000000',
      'P0133 P0134 P0135 P0136',
    ],
    ['a count byte on CAN', '430201330420', 'P0133 P0420'],
    ['many codes in frames', '00A\r0:430401330134\r1:01350136AAAAAA', 'P0133 P0134 P0135 P0136'],
    ['a unit without codes first', '4300\r43010420', 'P0420'],
    ['two units with the same code', '43010100\r43010100', 'P0100'],
    ['a unit that asks to wait', '7F0378\r43010420', 'P0420'],
    [
      'two units whose frames are mixed, on an adapter that can’t hear one alone',
      '008\r0:430301010102\r008\r0:430302010202\r1:01030000000000\r1:02030000000000',
      `${FAILED} P0101 P0102 P0201 P0202`,
    ],
    [
      'one of them with a frame lost: none is invented',
      '00C\r0:430501010102\r00C\r0:430502010202\r1:01030104010500',
      `${FAILED} P0101 P0102 P0201 P0202`,
    ],
    [
      'one whose length got lost with a part of the other’s frame: its fill is no code',
      '00C\r0:430501330301\r0030203030304AA\r1:C1004123AAAAAA',
      `${FAILED} P0133 P0301`,
    ],
    [
      'a frame lost in the middle: those behind it are kept',
      '012\r0:430801010102\r2:07010801090000',
      `${FAILED} P0101 P0102 P0108 P0109`,
    ],
    ['fewer codes than announced', '43020133', FAILED],
    ['a digit lost from a line', '430213304', FAILED],
    ['a digit lost from a frame', '008\r0:43030101012\r1:01030000000000', FAILED],
    [
      'so many codes that their length begins like the request',
      `030\r0:431701010101${[...'123456'].map(frame => `\r${frame}:01010101010101`).join('')}`,
      'P0101',
    ],
    ['a second unit that was not understood', '43010133\r<RX ERROR', `${FAILED} P0133`],
    ['no codes', '4300', NONE],
    ['an adapter error', 'CAN ERROR', FAILED],
    ['an adapter that was interrupted', 'STOPPED', FAILED],
    ['nobody who answers on CAN', 'NO DATA', FAILED],
    ['an empty reply', '', FAILED],
    ['no reply', null, FAILED],
  ])('%s', async (_, reply, codes) => {
    expect(await readCodes({'0100': '4100BE3EB811', '03': reply})).toBe(codes)
  })

  it.each([
    ['4100BE3EB811AA', '43010524AAAAAA', 'P0524'],
    ['4100BE3EB811AA', '4300AAAAAAAAAA', NONE],
    ['4100BE3EB81100', '43010524000000', 'P0524'],
    ['4100BE3EB811', '43013300000000', 'P0133'],
    [null, '43010524000000', FAILED],
  ])(
    'tells a filled CAN frame from an old message without knowing the protocol: %s, %s',
    async (values, reply, codes) => {
      expect(await readCodes({'0100': values, '03': reply})).toBe(codes)
    },
  )

  it('does not believe a gearbox without codes when the engine says that it has some', async () => {
    const {adapter, elm} = connect({'03': '4300', '0101': '41018107E500\r410100040000'})
    await expect(elm.readDtcCodes(adapter)).resolves.toEqual({ok: false, arrived: []})
  })

  it('does not take the lamp for off since a gearbox without codes answered alone', async () => {
    const {adapter, elm} = connect({'0101': ['410100040000', '41018107E500\r410100040000']})
    await expect(elm.readReadinessStatus(adapter)).resolves.toMatchObject({milOn: true})
  })

  it('skips the count byte once the protocol is known to be CAN', async () => {
    const {adapter, elm} = connect({'010C': '410C1AF8', ATDPN: 'A6', '07': '47010133'})
    jest.useFakeTimers()
    const initialized = elm.initializeElm327()
    await jest.runAllTimersAsync()
    await initialized
    jest.useRealTimers()
    await expect(elm.readPendingDtcCodes(adapter)).resolves.toEqual({
      ok: true,
      value: [{code: 'P0133', description: null}],
    })
  })

  it.each([
    ['44', null],
    ['7F0478\r44', null],
    ['7F0422', 'engine_running'],
    ['7F0478\r7F0431', 'not_supported'],
    ['7F0478', 'unknown'],
    ['STOPPED', 'unknown'],
    ['NO DATA', 'no_response'],
    [null, 'no_response'],
  ])('clearing, answered with %p', async (reply, reason) => {
    const {adapter, elm} = connect({'04': reply})
    const result = await elm.clearDtcCodes(adapter)
    expect(result).toEqual({ok: reason === null, reason})
  })

  const stored = {'020C00': '420C001AF8', '020500': '42050082', '024200': '4242'}
  const frame = {
    rpm: 1726,
    speedKmh: null,
    coolantTempC: 90,
    engineLoadPct: null,
    fuelTrimShortB1Pct: null,
    controlModuleVoltage: null,
  }
  it.each([
    ['its code', '4202000420', {code: 'P0420', frame}],
    ['no code', 'NO DATA', {code: null, frame}],
    ['that there are none', '4202000000', null],
  ])('reads the values stored with a code, behind the frame number, and %s', async (...told) => {
    const [, reply, moment] = told
    const {adapter, elm} = connect({...stored, '020200': reply})
    await expect(elm.readFreezeFrame(adapter)).resolves.toEqual(moment)
  })
})

it.each([
  ['12.6V', 12.6],
  ['12 V', 12],
  ['0.0V', null],
  ['35V', null],
  ['?', null],
  [null, null],
])('supply voltage of %p is %p', async (reply, volts) => {
  const {adapter, elm} = connect({ATRV: reply})
  await expect(elm.readBatteryVoltageDirect(adapter)).resolves.toBe(volts)
})

describe("a vehicle's own values", () => {
  const definition = (
    id: string,
    over: Partial<CustomPidDefinition> = {},
  ): CustomPidDefinition => ({
    id,
    label: 'Odometer',
    vehicle: 'Kia Niro EV',
    mode: '22',
    pid: 'B002',
    formula: 'A',
    min: 0,
    max: 100,
    unit: 'kilometers',
    ecuHeader: '7C6',
    referenceUrl: '',
    ...over,
  })

  it('reads them control unit by control unit, and hears each alone', async () => {
    const {adapter, elm} = connect({
      '22B002': '00C\r0:62B002070000\r1:000000012FD3AA',
      '220101': '62010155',
      '010C': '410C1AF8',
    })
    const readings = await elm.readCustomPidsOnce([
      definition('far', {ecuHeader: 'DA0E', pid: '0101', formula: 'A/5'}),
      definition('odometer', {formula: 'G*65536+H*256+I', max: 16777215, ecuHeader: '7c6'}),
      definition('second', {pid: '0103'}),
      definition('no header', {ecuHeader: ''}),
    ])
    expect(readings).toEqual([
      {id: 'far', value: 17, outcome: 'ok'},
      {id: 'odometer', value: 77779, outcome: 'ok'},
      {id: 'second', value: null, outcome: 'no_data'},
    ])
    expect(adapter.sent.join(' ')).toBe(
      [
        'ATDPN',
        'ATSHDA0EF1 ATCF18DAF10E ATCM1FFFFFFF ATFCSH18DA0EF1 ATFCSD300000 ATFCSM1 220101 0100',
        'ATFCSM0 ATCF7E8 ATCM7F8 ATSH7DF',
        'ATSH7C6 ATCF7CE ATCM7FF ATFCSH7C6 ATFCSD300000 ATFCSM1 22B002 220103',
        'ATFCSM0 ATCF7E8 ATCM7F8 ATSH7DF',
        '010C',
      ].join(' '),
    )
  })

  it.each([
    ['7F2231', 'no_payload'],
    ['CAN ERROR', 'elm_error'],
    ['?', 'elm_error'],
    [null, 'timeout_or_error'],
  ])('answered with %p: %s', async (reply, outcome) => {
    const {elm} = connect({'22B002': reply})
    const readings = await elm.readCustomPidsOnce([definition('odometer')])
    expect(readings).toEqual([{id: 'odometer', value: null, outcome}])
  })

  it.each([
    ['another service', {mode: '2E'}],
    ['a second command', {pid: 'B002\r04'}],
    ['an odd length', {pid: 'B00'}],
  ])('never sends %s', async (_, over) => {
    const {adapter, elm} = connect()
    await expect(elm.readCustomPidsOnce([definition('bad', over)])).resolves.toEqual([])
    expect(adapter.sent).toEqual([])
  })

  it('gives a value up after three failures, until another car comes', async () => {
    const {elm} = connect({'22B002': ['62B002', '62B00205', '', '', '', '62B00205']})
    const read = async () => (await elm.readCustomPidsOnce([definition('odometer')]))[0]?.outcome
    const outcomes = []
    for (let pass = 0; pass < 6; pass++) outcomes.push(await read())
    expect(outcomes).toEqual([
      'no_payload',
      'ok',
      'no_payload',
      'no_payload',
      'no_payload',
      undefined,
    ])
    elm.setActiveVehicleMakeModel('Kia', 'Soul EV')
    await expect(read()).resolves.toBe('ok')
  })

  it('does not take the silence of a car that is off for a missing value', async () => {
    const {adapter, elm} = connect()
    for (let pass = 0; pass < 4; pass++) await elm.readCustomPidsOnce([definition('odometer')])
    adapter.script['22B002'] = '62B00205'
    await expect(elm.readCustomPidsOnce([definition('odometer')])).resolves.toHaveLength(1)
  })

  it('asks once for a long answer that holds many of the values', async () => {
    const {adapter, elm} = connect({'22B002': '62B0020507'})
    const both = [definition('first'), definition('second', {formula: 'B'})]
    const readings = await elm.readCustomPidsOnce(both)
    expect(readings.map(({value}) => value)).toEqual([5, 7])
    expect(adapter.sent.filter(command => command === '22B002')).toHaveLength(1)
  })

  it('points the adapter back at everyone after a definition that makes no sense', async () => {
    const {adapter, elm} = connect()
    const formula = undefined as unknown as string
    await elm.readCustomPidsOnce([definition('odometer', {formula})])
    expect(adapter.sent).toContain('ATSH7DF')
  })

  it('points the adapter back at everyone when the link was lost meanwhile', async () => {
    const {adapter, elm} = connect({ATSH7DF: null})
    await elm.readCustomPidsOnce([definition('odometer')])
    expect(adapter.sent.join(' ')).toContain('ATD ATE0')
    adapter.takeSent()
    await elm.reinitializeElm327AfterReconnect()
    expect(adapter.sent).not.toContain('ATD')
  })

  it('keeps other readers away from a foreign header', async () => {
    const {adapter, elm} = connect({'22B002': '62B00205', '010D': '410D32'})
    const pass = elm.readCustomPidsOnce([definition('odometer')])
    await Promise.all([pass, elm.readSpeed(adapter)])
    expect(adapter.sent.join(' ')).toMatch(/ATSH7C6 (AT\w+ )+22B002 0100 (AT\w+ )+010/)
  })

  it('reads nothing more once it took too long, and sets up a car that fell silent', async () => {
    jest.useFakeTimers()
    const {adapter, elm} = connect()
    adapter.script['22B002'] = () => {
      jest.advanceTimersByTime(5001)
      return '62B00205'
    }
    const readings = await elm.readCustomPidsOnce([
      definition('slow'),
      definition('late'),
      definition('later', {ecuHeader: '7E0'}),
    ])
    jest.useRealTimers()
    expect(readings.map(({id}) => id)).toEqual(['slow'])
    expect(adapter.sent.join(' ')).toContain(
      'ATSH7DF 010C ATD ATE0 ATL0 ATH0 ATS0 ATST40 ATAT1 ATSP0 010C',
    )
  })
})

describe('header probe', () => {
  it('tells who answers and puts the adapter back', async () => {
    const {adapter, elm} = connect({
      '010D': '410D00',
      '1003': ['5003003201F4', '7F1011', 'NO DATA', 'NO DATA', null, ''],
    })
    const results = await elm.probeEcuHeaders()
    expect(results.map(({header, responded}) => `${header} ${responded}`)).toEqual([
      '7E0 true',
      '7E1 true',
      '7B0 false',
      '7B3 false',
      '7C0 false',
      '7D0 false',
      '7D1 false',
    ])
    expect(results[3]?.rawResponse).toBe('<<EXCEPTION>>')
    expect(adapter.sent.slice(adapter.sent.lastIndexOf('ATSH7DF')).join(' ')).toBe(
      'ATSH7DF ATD ATE0 ATL0 ATH0 ATS0 ATST40 ATAT1 ATSP0 010C ATSP0',
    )
  })

  it.each([
    ['410D2D', ['7E0', '7E1']],
    // Nobody knows whether it moves.
    ['NO DATA', ['7E0', '7E1']],
  ])(
    'opens no session once the car answers "%s" for its speed, and closes each',
    async (...told) => {
      const [speed, headers] = told
      const {adapter, elm} = connect({
        '010D': ['410D00', '410D00', speed],
        '1003': ['5003003201F4', null],
      })
      const results = await elm.probeEcuHeaders()
      expect(results.map(({header}) => header)).toEqual(headers)
      const sessions = adapter.sent.filter(command => /^(10|ATSH7E)/.test(command)).join(' ')
      expect(sessions).toBe('ATSH7E0 1003 1001 ATSH7E1 1003 1001')
    },
  )

  it('runs once a connection', () => {
    const {adapter, elm} = connect()
    expect(elm.claimExtendedProbeForSession()).toBe(true)
    expect(elm.claimExtendedProbeForSession()).toBe(false)
    adapter.disconnect()
    expect(elm.claimExtendedProbeForSession()).toBe(true)
  })
})
