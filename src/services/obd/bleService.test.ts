import {simulatedPhone} from '@/platform/simulated/phone'
import {useObdSessionStore} from '@/stores/obdSession'
import {bleService} from './bleService'

const {car, bluetooth, operations, permissions} = simulatedPhone
const ADAPTER = 'D8:0B:CB:32:70:10'
const CLASSIC = '00:1D:A5:07:32:70'

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)
const session = useObdSessionStore.getState

/** How a promise ended, for those that may still be under way. */
function watch(promise: Promise<unknown>) {
  const outcome: {value?: unknown; error?: string} = {}
  promise.then(
    value => {
      outcome.value = value
    },
    error => {
      outcome.error = error.message
    },
  )
  return outcome
}

/** A linked adapter that answers in plain hex digits. */
async function link(): Promise<void> {
  const connected = bleService.connect(ADAPTER)
  await pass(1000)
  await connected
  const settled = bleService.sendCommandBatch(['ATE0', 'ATS0', 'ATSP6'])
  await pass(1000)
  await settled
}

async function ask(command: string, ms = 1000) {
  const outcome = watch(bleService.sendCommand(command))
  await pass(ms)
  return outcome
}

beforeEach(async () => {
  jest.useFakeTimers()
  car.faults.end()
  car.setPower(true)
  car.choose('petrol')
  permissions.set('bluetooth', 'granted')
  bluetooth.setState('on')
  bluetooth.setShape('usual')
  operations.heal()
  const ended = bleService.disconnect()
  await pass(100)
  await ended
  operations.forgetCalls()
})

afterEach(() => jest.useRealTimers())

const working = {value: expect.stringMatching(/^410D/)}

describe('connecting', () => {
  it.each(['usual', 'besideAnother', 'oneForBothWays', 'withoutResponse', 'custom'] as const)(
    'finds the serial line of an adapter shaped "%s"',
    async shape => {
      bluetooth.setShape(shape)
      await link()
      expect(await ask('010D')).toEqual(working)
      expect(session()).toMatchObject({connected: true, deviceName: 'VLINK 3270'})
    },
  )

  it.each<[string, () => void, object]>([
    ['no serial line', () => bluetooth.setShape('none'), {key: 'obd.no_serial_channel'}],
    ['a refusal', () => car.faults.start('refusedConnect'), {key: 'obd.connect_hw_timeout'}],
    ['no power', () => car.setPower(false), {key: 'obd.connect_hw_timeout'}],
    [
      'a loss on the way',
      () => setTimeout(car.drop, 300, 'GATT 8'),
      {key: 'obd.connect_hw_timeout'},
    ],
    ['Bluetooth off', () => bluetooth.setState('off'), {code: 'BT_OFF'}],
    [
      'services that the phone never names',
      () => operations.fail('bluetooth.discover', {hang: true, times: 1}),
      {key: 'obd.connect_hw_timeout'},
    ],
  ])('ends with one clear error for %s, and can begin again', async (_, spoil, error) => {
    spoil()
    const failed = expect(bleService.connect(ADAPTER)).rejects.toMatchObject(error)
    await pass(30_000)
    await failed
    expect(session().connected).toBe(false)
    bluetooth.setShape('usual')
    bluetooth.setState('on')
    car.faults.end()
    car.setPower(true)
    await link()
    expect(await ask('010D')).toEqual(working)
  })

  it('does without long packets where the adapter refuses them', async () => {
    car.faults.start('refusedMtu')
    await link()
    expect(await ask('010D')).toEqual(working)
  })

  it('refuses a second connect and leaves the first alone', async () => {
    await link()
    await expect(bleService.connect('other')).rejects.toMatchObject({code: 'CONNECT_IN_PROGRESS'})
    await expect(bleService.connectClassic(CLASSIC, 'x')).rejects.toMatchObject({
      code: 'CONNECT_IN_PROGRESS',
    })
    expect(await ask('010D')).toEqual(working)
  })

  it.each([
    ['ble', 0],
    ['ble', 100],
    ['ble', 300],
    ['ble', 370],
    ['classic', 0],
    ['classic', 599],
    ['classic', 600],
  ] as const)('stays ended when the user gives up over %s after %d ms', async (transport, ms) => {
    const connect = () =>
      transport === 'ble' ? bleService.connect(ADAPTER) : bleService.connectClassic(CLASSIC, 'Old')
    const ended = jest.fn()
    const off = bleService.addDisconnectListener(ended)
    const outcome = watch(connect())
    await pass(ms)
    await bleService.disconnect()
    expect(bleService.isConnected()).toBe(false)
    const again = watch(connect())
    await pass(1000)
    expect(again).toStrictEqual({value: undefined})
    expect(bleService.isConnected()).toBe(true)
    await bleService.disconnect()
    await pass(40_000)
    off()
    expect(outcome).not.toStrictEqual({})
    expect(ended).toHaveBeenCalledTimes(2)
    expect(bleService.isConnected() || session().connected || session().reconnecting).toBe(false)
  })
})

describe('faults on a standing link', () => {
  const timedOut = {error: 'OBD timeout: 010C'}

  it.each<[string, () => void, object, boolean]>([
    ['no answer', () => car.faults.start('noAnswer', {times: 1}), timedOut, true],
    ['a late answer', () => car.faults.start('lateAnswer', {times: 1}), timedOut, false],
    ['a prompt apart', () => car.faults.start('promptApart'), {value: '410C0BE0'}, false],
    ['bytes after it', () => car.faults.start('bytesAfterPrompt'), {value: '410C0BE0'}, false],
    ['CAN ERROR', () => car.faults.start('canError', {times: 1}), {value: 'CAN ERROR'}, false],
    [
      'a failed write',
      () => car.faults.start('writeError', {times: 1}),
      {error: 'Characteristic write failed'},
      false,
    ],
    ['a drop', () => setTimeout(() => car.drop(), 20), {error: 'ble disconnected'}, true],
    [
      'a drop with a reason',
      () => setTimeout(() => car.drop('GATT 8'), 20),
      {error: 'GATT 8'},
      true,
    ],
    [
      'a short power cut',
      () => {
        car.setPower(false)
        setTimeout(() => car.setPower(true), 9000)
      },
      timedOut,
      true,
    ],
    [
      'Bluetooth off for a while',
      () => {
        setTimeout(() => bluetooth.setState('off'), 20)
        setTimeout(() => bluetooth.setState('on'), 9000)
      },
      {error: 'ble disconnected'},
      true,
    ],
  ])('%s: one outcome, and the next command works', async (_, spoil, outcome, rebuilds) => {
    await link()
    simulatedPhone.drive.restart()
    const reconnected = jest.fn()
    const off = bleService.addReconnectedListener(reconnected)
    spoil()
    const asked = watch(bleService.sendCommand('010C'))
    const next = watch(bleService.sendCommand('ATRV'))
    await pass(40_000)
    off()
    expect(asked).toEqual(outcome)
    expect(next).not.toStrictEqual({})
    expect(reconnected).toHaveBeenCalledTimes(rebuilds ? 1 : 0)
    expect(await ask('010D')).toEqual({value: expect.stringMatching(/41 ?0D/)})
    expect(session()).toMatchObject({connected: true, reconnecting: false})
  })
})

describe('a link that is lost for good', () => {
  it('is given up after five attempts, and told once before the session is cleared', async () => {
    await link()
    const attempts: [number, number][] = []
    const heard: unknown[] = []
    const offs = [
      bleService.addReconnectingListener(attempt => attempts.push([attempt, Date.now() - lostAt])),
      bleService.addDisconnectListener(() => heard.push(session().connected, session().deviceName)),
      bleService.addConnectionRecoveryListener(recovery => heard.push(recovery)),
    ]
    car.faults.start('refusedConnect')
    const lostAt = Date.now()
    car.drop()
    await pass(1500)
    expect(session()).toMatchObject({connected: false, reconnecting: true})
    await expect(bleService.connect(ADAPTER)).rejects.toMatchObject({code: 'CONNECT_IN_PROGRESS'})
    await pass(40_000)
    for (const off of offs) off()
    // Each attempt takes two refused connects of 250 ms.
    expect(attempts).toEqual([
      [1, 0],
      [2, 1500],
      [3, 5000],
      [4, 11_500],
      [5, 22_000],
    ])
    expect(heard).toEqual([false, 'VLINK 3270'])
    expect(session()).toMatchObject({connected: false, reconnecting: false, deviceName: null})
    expect(bleService.getDeviceName()).toBe('VLINK 3270')
    expect(bleService.getDeviceId()).toBeNull()
  })

  it('is made anew once nothing could be written for seconds', async () => {
    await link()
    car.faults.start('writeError')
    for (let second = 0; second < 4; second++) await ask('010C')
    car.faults.end()
    expect(bleService.isReconnecting()).toBe(true)
    await pass(5000)
    expect(await ask('010C')).toMatchObject({value: expect.stringContaining('410C')})
  })

  it('is reported when silence was the reason', async () => {
    await link()
    const recoveries = jest.fn()
    const off = bleService.addConnectionRecoveryListener(recoveries)
    car.faults.start('noAnswer', {on: 'ATRV'})
    const asked = watch(bleService.sendCommand('ATRV'))
    const waiting = watch(bleService.sendCommand('010D'))
    await pass(4000)
    expect(asked).toEqual({error: 'OBD timeout: ATRV'})
    expect(waiting).toEqual({error: 'OBD command cancelled: connection changed'})
    expect(recoveries.mock.calls).toEqual([[{recovered: true, attempts: 1}]])
    car.setPower(false)
    await ask('ATRV', 200_000)
    expect(recoveries.mock.calls[1]).toEqual([{recovered: false, attempts: 5}])
    off()
  })

  it('can be replaced at once when the user ends the attempts', async () => {
    await link()
    const ended = jest.fn()
    const off = bleService.addDisconnectListener(ended)
    car.drop()
    await pass(500)
    await bleService.disconnect()
    await bleService.disconnect()
    expect(ended).toHaveBeenCalledTimes(1)
    await link()
    await pass(40_000)
    off()
    expect(operations.calls('bluetooth.connect')).toHaveLength(2)
    expect(await ask('010D')).toEqual(working)
  })

  it('lets the phone stop the app’s timers only then', async () => {
    await link()
    car.drop()
    await pass(5000)
    expect(operations.calls('runtime.releaseTimers')).toEqual([])
    await bleService.disconnect()
    await pass(0)
    expect(operations.calls('runtime.holdTimers')).toHaveLength(1)
    expect(operations.calls('runtime.releaseTimers')).toHaveLength(1)
  })
})

describe('over Bluetooth Classic', () => {
  it('talks, and rebuilds a dropped link with the same PIN', async () => {
    const connected = bleService.connectClassic(CLASSIC, 'Old adapter')
    await pass(1000)
    await connected
    expect(session()).toMatchObject({connected: true, deviceName: 'Old adapter'})
    expect(await ask('ATI')).toEqual({value: expect.stringContaining('ELM327')})
    car.drop('read failed')
    await pass(3000)
    expect(await ask('ATI')).toEqual({value: expect.stringContaining('ELM327')})
    expect(operations.calls('btPairing.connectClassic').map(({args}) => args)).toEqual([
      [CLASSIC, '7395'],
      [CLASSIC, '7395'],
    ])
  })

  it.each<[string, object]>([
    ['a slow end hit', {lateMs: 2000}],
    ['an end that never comes delay', {hang: true}],
  ])('does not let %s the next connection', async (_, fault) => {
    const connect = () => bleService.connectClassic(CLASSIC, 'Old adapter')
    const first = connect()
    await pass(1000)
    await first
    operations.fail('btPairing.disconnectClassic', {...fault, times: 1})
    bleService.disconnect()
    const second = connect()
    await pass(4000)
    await second
    expect(await ask('ATI')).toEqual({value: expect.stringContaining('ELM327')})
  })

  it('passes the phone’s own error on', async () => {
    const failed = expect(bleService.connectClassic(CLASSIC, 'x', '0000')).rejects.toThrow('PIN')
    await pass(1000)
    await failed
    expect(session().connected).toBe(false)
  })
})
