import {CommandQueue} from './commandQueue'
import {createSessionRecord} from './sessionRecord'

/** A line whose replies the test sends by hand. */
function aQueue() {
  const written: string[] = []
  const record = createSessionRecord()
  const silences: [string, boolean][] = []
  const queue = new CommandQueue({
    record,
    isConnected: () => true,
    write: async base64 => {
      written.push(atob(base64))
    },
    onSilence: (...silence) => silences.push(silence),
    onUnwritable: () => {},
  })
  return {
    queue,
    written,
    record,
    silences,
    send: (command: string, timeoutMs?: number) => queue.channel.sendCommand(command, timeoutMs),
    /** Answers what has been sent by now. */
    async say(text: string) {
      await pass(0)
      queue.receive(btoa(text))
      await pass(0)
    },
  }
}

const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms)

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

it('joins the pieces of a reply, keeps its inner breaks, and sends the next command after it', async () => {
  const {send, say, written} = aQueue()
  const first = send('0902')
  const second = send('ATI')
  await pass(0)
  expect(written).toEqual(['0902\r'])
  // Zero bytes slip in between.
  await say('01\x004\r0:4902\0')
  await say('01\r\r')
  await say('>')
  expect(written).toEqual(['0902\r', 'ATI\r'])
  await say('>')
  expect([await first, await second]).toEqual(['014\r0:490201', ''])
})

it('never takes a late reply for that of the next command', async () => {
  const {send, say, written, record, silences} = aQueue()
  const late = expect(send('010C')).rejects.toThrow('OBD timeout: 010C')
  const next = send('010D')
  await pass(2300)
  await late
  expect(written).toEqual(['010C\r'])
  await say('410C0000\r\r>')
  expect(written).toEqual(['010C\r', '010D\r'])
  await say('410D2F\r\r>')
  expect(await next).toBe('410D2F')
  await pass(5000)
  expect(silences).toEqual([])
  expect(record.entries().map(({cmd, res}) => [cmd, res])).toEqual([
    ['010C', '<<TIMEOUT>>'],
    ['#late_response_drained', 'timeout 010C; discarded 410C0000'],
    ['010D', '410D2F'],
  ])
})

it('tells at once of a silent adapter, and of a silent car after its grace', async () => {
  const {send, queue, silences} = aQueue()
  send('ATZ', 3000).catch(() => {})
  await pass(3000)
  expect(silences).toEqual([['ATZ', false]])
  send('0100').catch(() => {})
  await pass(2999)
  expect(silences).toHaveLength(1)
  await pass(1)
  expect(silences[1]).toEqual(['0100', true])
  queue.reset('gone')
})

it('sends a batch without anybody in between, up to its first failure', async () => {
  const {queue, send, say, written} = aQueue()
  const batch = expect(queue.channel.sendCommandBatch(['ATE0', '0100', 'ATS0'])).rejects.toThrow(
    'OBD timeout: 0100',
  )
  const other = send('010C')
  await say('OK\r\r>')
  await pass(2000)
  await batch
  await say('>')
  expect(written).toEqual(['ATE0\r', '0100\r', '010C\r'])
  await say('NO DATA\r\r>')
  expect(await other).toBe('NO DATA')
})

describe('an exclusive section', () => {
  it('keeps everyone else waiting until its last command is answered', async () => {
    const {queue, send, say, written} = aQueue()
    const section = queue.exclusive(async channel => {
      await channel.sendCommand('ATSH7C6')
      const reply = await channel.sendCommand('22B002')
      channel.sendCommand('ATSH7DF')
      return reply
    })
    const other = send('010C')
    await say('OK\r\r>')
    await say('62B002\r\r>')
    expect(written).toEqual(['ATSH7C6\r', '22B002\r', 'ATSH7DF\r'])
    await say('OK\r\r>')
    expect(await section).toBe('62B002')
    await say('410C0000\r\r>')
    expect(await other).toBe('410C0000')
  })

  it('ends with the connection, and with its work', async () => {
    const {queue, send, say, written} = aQueue()
    let kept = queue.channel
    let goOn = () => {}
    const section = queue.exclusive(async channel => {
      kept = channel
      await new Promise<void>(resolve => {
        goOn = resolve
      })
      await channel.sendCommand('22B002')
    })
    section.catch(() => {})
    await pass(0)
    queue.reset('ble disconnected')
    const fresh = send('010C')
    await say('410C0000\r\r>')
    expect(await fresh).toBe('410C0000')
    goOn()
    await expect(section).rejects.toThrow('OBD command cancelled: connection changed')
    await expect(kept.sendCommand('ATI')).rejects.toThrow('cancelled')
    expect(written).toEqual(['010C\r'])
  })
})

it('counts failures of the last minute only, and keeps room for diagnostic lines', async () => {
  const record = createSessionRecord()
  const add = (ok: boolean, times: number) => {
    for (let time = 0; time < times; time++) record.command('010C', '', ok)
  }
  add(false, 3)
  expect(record.quality()).toBe('unknown')
  await pass(60_001)
  add(false, 4)
  add(true, 6)
  expect(record.quality()).toBe('fair')
  add(false, 1)
  expect(record.quality()).toBe('poor')
  await pass(60_001)
  add(false, 3)
  add(true, 17)
  expect(record.quality()).toBe('good')

  add(true, 1200)
  for (let time = 0; time < 600; time++) record.log('#keepalive', 'restarted')
  expect(record.entries()).toHaveLength(1500)
  expect(record.entries()[1000]?.cmd).toBe('#keepalive')
})
