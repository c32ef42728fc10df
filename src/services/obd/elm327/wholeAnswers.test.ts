import {createScriptedAdapter} from '../../../../test/scriptedAdapter'
import {resolveCustomPidsForVehicle} from '../customPids/definitions'
import {createElmLayer} from './layer'

/** What the adapter prints for 0100, with and without the bytes that fill a frame up. */
const FILLED = '4100BE3FA81300'
const PLAIN = '4100BE3FA813'

type Script = Parameters<typeof createScriptedAdapter>[0]

/** With the protocol known, as after the first answers of a car. */
async function connect(protocol: string, script: Script) {
  const adapter = createScriptedAdapter({ATDPN: protocol, ...script})
  const elm = createElmLayer({adapter, loadCustomPids: async () => {}})
  adapter.script['010D'] = 'SEARCHING...\r410D00'
  await elm.readSpeed(adapter)
  return {adapter, elm}
}

async function readPending(protocol: string, listed: string, ...replies: string[]) {
  const {adapter, elm} = await connect(protocol, {'0100': listed, '07': replies})
  const reading = await elm.readPendingDtcCodes(adapter)
  const codes = (reading.ok ? reading.value : reading.arrived).map(({code}) => code)
  return {ok: reading.ok, codes}
}

/** Up to three neighbouring characters lost or printed twice, wherever that may be. */
function* damagesOf(reply: string): Generator<string> {
  for (const length of [1, 2, 3]) {
    for (let at = 0; at + length <= reply.length; at++) {
      yield reply.slice(0, at) + reply.slice(at + length)
      yield reply.slice(0, at + length) + reply.slice(at)
    }
  }
}

it.each([
  ['6', PLAIN, '4700', ''],
  ['6', PLAIN, '470201330420', 'P0133 P0420'],
  ['6', PLAIN, '470201330300', 'P0133 P0300'],
  ['6', PLAIN, '4700\r47010102', 'P0102'],
  ['6', PLAIN, '47010102\r47010420', 'P0102 P0420'],
  ['6', FILLED, '47020102011300', 'P0102 P0113'],
  ['6', FILLED, '47010102AAAAAA\r4700AAAAAAAAAA', 'P0102'],
  ['6', PLAIN, '00A\r0:470401020113\r1:01230222000000', 'P0102 P0113 P0123 P0222'],
  ['6', PLAIN, '00C\r0:470501330171\r1:042007410750AA', 'P0133 P0171 P0420 P0741 P0750'],
  ['5', PLAIN, '47000000000000\r47000000000000', ''],
  ['5', PLAIN, '47010200000000', 'P0102'],
  ['2', PLAIN, '47010211201220\r47151415150000', 'P0102 P1120 P1220 P1514 P1515'],
])(
  'invents and hides no code on protocol %s, beside %s, whatever is lost or doubled in %p',
  async (protocol, listed, reply, codes) => {
    const known = codes.split(' ').filter(code => code !== '')
    expect(await readPending(protocol, listed, reply)).toEqual({ok: true, codes: known})
    for (const damaged of damagesOf(reply)) {
      const {ok, codes: found} = await readPending(protocol, listed, damaged, reply)
      const invented = found.filter(code => !known.includes(code))
      const hidden = ok ? known.filter(code => !found.includes(code)) : []
      expect({damaged, invented, hidden}).toEqual({damaged, invented: [], hidden: []})
    }
  },
)

it.each([
  ['07', '47', 'readPendingDtcCodes'],
  ['0A', '4A', 'readPermanentDtcCodes'],
] as const)('asks again for codes (%s) when only the gearbox answered', async (...told) => {
  const [request, marker, read] = told
  const whole = `${marker}010171\r${marker}00`
  const script = {'0100': `${PLAIN}\r410080000001`, [request]: [`${marker}00`, whole, whole]}
  const {adapter, elm} = await connect('6', script)
  await elm.discoverCapability(adapter, 1)
  adapter.takeSent()
  for (let scan = 0; scan < 2; scan++)
    expect(await elm[read](adapter)).toMatchObject({ok: true, value: [{code: 'P0171'}]})
  expect(adapter.sent).toEqual([request, request, request])
})

it.each([
  ['NO DATA', true],
  ['7F0A11', true],
  ['7F0A10', true],
  ['?', true],
  ['7F0A21', false],
  ['CAN ERROR', false],
  ['', false],
])('tells a car that knows no permanent codes from a lost answer: %p', async (reply, ok) => {
  const {adapter, elm} = await connect('6', {'0100': PLAIN, '0A': reply})
  expect(await elm.readPermanentDtcCodes(adapter)).toMatchObject({ok})
})

it.each([
  ['fills its lists up', '6', '47000000000000', []],
  ['fills its lists up', '6', '47020301042000', ['P0301', 'P0420']],
  // As if digits had come twice, until the same comes again.
  ['fills its lists up', '6', '47020300030300', ['P0300', 'P0303']],
  ['sends only the codes that it has', '5', '470300', ['P0300']],
  ['sends only the codes that it has', '5', '47', []],
])('reads a car that %s: protocol %s, %s', async (_, protocol, reply, codes) => {
  expect(await readPending(protocol, PLAIN, reply, reply)).toEqual({ok: true, codes})
})

it.each([
  ['the car’s own telematics', '410D00\r411126'],
  ['a second tester', '62012359\r5902FF'],
  ['a second tester, refused', '7F1012'],
  ['nobody, which the adapter calls', 'NO DATA'],
])('reads a car while it also answers %s: %s', async (_, others) => {
  const answers = {
    '0100': '410080000001\r4100BFDFA893',
    '0120': '41208007E019',
    '0140': '4140FED00000',
    '0101': '410181076500',
    '0902': '014\r0:490201574442\r1:41303030303030\r2:30303031323334',
    '010C': '410C0AF4',
    '03': '43010133\r4300',
    '07': '4700',
    '0A': '4A00',
  }
  const script = Object.entries(answers).map(([asked, reply]) => [asked, `${reply}\r${others}`])
  const {adapter, elm} = await connect('7', Object.fromEntries(script))
  const codes = (...listed: string[]) => ({
    ok: true,
    value: listed.map(code => ({code, description: null})),
  })
  expect(await elm.readRpm(adapter)).toBe(701)
  expect(await elm.readDtcCodes(adapter)).toEqual(codes('P0133'))
  expect(await elm.readPendingDtcCodes(adapter)).toEqual(codes())
  expect(await elm.readPermanentDtcCodes(adapter)).toEqual(codes())
  const capability = await elm.discoverCapability(adapter, 1)
  expect(capability).toMatchObject({
    vin: 'WDBA0000000001234',
    supportedPids: expect.arrayContaining(['0C', '21', '42']),
  })
  expect(await elm.getCachedCapability(1)).toEqual(capability)
})

it.each([
  [PLAIN, '6222031388', null],
  [FILLED, '62220313880000', null],
  ['4100BE3FA813AA', '6222031388AAAA', null],
  ['4100BE3FA813AA', '62220300C350AA', 50_000],
])('reads no odometer from what fills a shorter one up: beside %s, %s', async (...told) => {
  const [listed, reply, odometerKm] = told
  const {elm} = await connect('6', {'0100': listed, '222203': reply})
  const asked = resolveCustomPidsForVehicle('Porsche', 'Panamera')
  const [odometer] = await elm.readCustomPidsOnce(asked.filter(({pid}) => pid === '2203'))
  expect(odometer?.value).toBe(odometerKm)
})

it.each([
  [PLAIN, '62295A034E51', 216_657],
  [PLAIN, '62295A0004E200', 320_000],
  ['4100BE3FA813AA', '62295A034E51AA', 216_657],
  ['4100BE3FA813AA', '62295A0004E285', 320_133],
  // Perhaps 3,000 km in three bytes, or 768,170 in four.
  ['4100BE3FA813AA', '62295A000BB8AA', null],
  [FILLED, '62295A0004E200', null],
])(
  'tells an odometer of three bytes from one of four: beside %s, %s',
  async (listed, reply, km) => {
    const asked = resolveCustomPidsForVehicle('Audi', 'A4').filter(({pid}) => pid === '295A')
    const read = async (...replies: string[]) => {
      const {elm} = await connect('6', {'0100': listed, '22295A': replies})
      const values = (await elm.readCustomPidsOnce(asked)).map(({value}) => value)
      return values.filter(value => value !== null)
    }
    const known = km === null ? [] : [km]
    expect(await read(reply, reply)).toEqual(known)
    for (const damaged of damagesOf(reply)) {
      const values = await read(damaged, reply)
      expect([damaged, values.filter(value => value !== km)]).toEqual([damaged, []])
    }
  },
)

it.each([
  ['codes of which all bits are set', '4701FFFF'],
  ['a code that is only announced', '47010000'],
  ['frames without their length', '0:470401020113\r1:01230222000000'],
])('takes %s for a lost answer', async (_, reply) => {
  expect((await readPending('6', PLAIN, reply)).ok).toBe(false)
})

it.each([
  [PLAIN, '0C', '410C0AF4', 'readRpm', 701],
  [FILLED, '0C', '410C0AF4000000', 'readRpm', 701],
  [PLAIN, '05', '41057B', 'readCoolantTemp', 83],
  [FILLED, '05', '41057B00000000', 'readCoolantTemp', 83],
  [PLAIN, '14', '41145A80', 'readO2SensorB1S1Voltage', 0.45],
] as const)(
  'gives no other value beside %s, whatever is lost or doubled in the answer to 01%s',
  async (listed, pid, reply, read, value) => {
    const valueIn = async (text: string) => {
      const {adapter, elm} = await connect('6', {'0100': listed, [`01${pid}`]: text})
      await elm.discoverCapability(adapter, 1)
      return elm[read](adapter)
    }
    expect(await valueIn(reply)).toBe(value)
    for (const damaged of damagesOf(reply))
      expect([damaged, [value, null]]).toEqual([
        damaged,
        expect.arrayContaining([await valueIn(damaged)]),
      ])
  },
)

it('reads a car although the answer that told how the adapter prints them was the damaged one', async () => {
  const script = {'0100': [PLAIN, FILLED, FILLED], '010C': '410C0AF4000000'}
  const {adapter, elm} = await connect('6', script)
  await elm.discoverCapability(adapter, 1)
  await expect(elm.readRpm(adapter)).resolves.toBe(701)
})
