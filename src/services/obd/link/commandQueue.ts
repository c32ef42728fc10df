import {translate} from '@/i18n'
import {readStopwatch} from '@/platform/clock'
import type {CommandChannel} from '../adapter'
import {messageOf} from './errors'
import type {SessionRecord} from './sessionRecord'

const COMMAND_TIMEOUT_MS = 2000
const LATE_REPLY_MS = 1000
/** A single write may fail by chance. */
const UNWRITABLE_AFTER_MS = 3000
const CANCELLED = 'OBD command cancelled: connection changed'
const BATCH_CANCELLED = 'OBD command batch cancelled: connection changed'

type Link = {
  record: SessionRecord
  isConnected(): boolean
  write(base64: string): Promise<void>
  /**
   * The adapter hasn't finished a command. `waitedForPrompt`: it was given more time after the
   * time-out.
   */
  onSilence(command: string, waitedForPrompt: boolean): void
  /** Nothing could be written for a while. */
  onUnwritable(command: string): void
}

/** Steps that run one after the other, and only over the connection that they were queued for. */
type Lane = {generation: number; tail: Promise<unknown>}
type Exchange = {reply(text: string): void; fail(error: Error): void}
type Quarantine = {command: string; released: Promise<void>; release(): void}

const CLOSED = -1

export const isAdapterLocalCommand = (command: string): boolean => /^\s*AT/i.test(command)

/**
 * Sends one command at a time and joins what comes back up to the prompt. Every reply belongs to the
 * command in flight, so that a late one must never meet the next command.
 */
export class CommandQueue {
  private lane: Lane = {generation: 0, tail: Promise.resolve()}
  private responseBuffer = ''
  private inFlight: Exchange | null = null
  private responseDrain: Quarantine | null = null
  private unwritableSince: number | null = null

  constructor(private readonly link: Link) {}

  /** The channel of the moment; commands sent through it die with the connection. */
  get channel(): CommandChannel {
    return this.channelOf(this.lane)
  }

  exclusive<Result>(work: (channel: CommandChannel) => Promise<Result>): Promise<Result> {
    const {lane} = this
    return enqueue(lane, async () => {
      if (lane !== this.lane) throw new Error(CANCELLED)
      const section: Lane = {...lane, tail: Promise.resolve()}
      try {
        return await work(this.channelOf(section))
      } finally {
        // Commands that `work` has sent without waiting still belong to its section.
        await section.tail
        section.generation = CLOSED
      }
    })
  }

  /** Fails the command in flight and all that wait; whatever is sent from now on starts afresh. */
  reset(reason: string): void {
    this.lane = {generation: this.lane.generation + 1, tail: Promise.resolve()}
    this.responseBuffer = ''
    this.unwritableSince = null
    this.responseDrain?.release()
    this.inFlight?.fail(new Error(reason))
  }

  failCurrent(error: Error): void {
    this.inFlight?.fail(error)
  }

  receive(chunk: string): void {
    try {
      // The chip slips in a zero byte now and then.
      this.responseBuffer += atob(chunk).replaceAll('\0', '')
    } catch {
      return
    }
    if (!this.responseBuffer.includes('>')) return
    const reply = this.responseBuffer.replace('>', '').trim()
    this.responseBuffer = ''
    if (this.responseDrain) {
      const {command, release} = this.responseDrain
      this.link.record.log('#late_response_drained', `timeout ${command}; discarded ${reply}`)
      release()
    } else this.inFlight?.reply(reply)
  }

  private channelOf(lane: Lane): CommandChannel {
    return {
      sendCommand: (command, timeoutMs = COMMAND_TIMEOUT_MS, stopAfterMs) =>
        enqueue(lane, () => this.transmit(lane, command, timeoutMs, CANCELLED, stopAfterMs)),
      sendCommandBatch: (commands, timeoutMs = COMMAND_TIMEOUT_MS) =>
        enqueue(lane, async () => {
          const replies: string[] = []
          for (const command of commands)
            replies.push(await this.transmit(lane, command, timeoutMs, BATCH_CANCELLED))
          return replies
        }),
    }
  }

  private async transmit(
    lane: Lane,
    command: string,
    timeoutMs: number,
    cancelled: string,
    stopAfterMs?: number,
  ) {
    const stale = () => lane.generation !== this.lane.generation
    if (!stale()) await this.responseDrain?.released
    if (stale()) throw new Error(cancelled)
    return this.exchange(command, timeoutMs, stopAfterMs)
  }

  private exchange(command: string, timeoutMs: number, stopAfterMs?: number): Promise<string> {
    const {link} = this
    if (!link.isConnected()) return Promise.reject(new Error(translate('obd.not_connected')))
    this.responseBuffer = ''
    return new Promise((resolve, reject) => {
      /** Only the first of reply, failure and time-out counts. */
      const settle = (): boolean => {
        if (this.inFlight !== exchange) return false
        this.inFlight = null
        clearTimeout(timer)
        clearTimeout(stopTimer)
        return true
      }
      const exchange: Exchange = {
        reply: text => {
          if (!settle()) return
          link.record.command(command, text, true)
          resolve(text)
        },
        fail: error => {
          if (settle()) reject(error)
        },
      }
      const timer = setTimeout(() => {
        if (!settle()) return
        this.responseBuffer = ''
        link.record.command(command, '<<TIMEOUT>>', false)
        reject(new Error(`OBD timeout: ${command}`))
        if (isAdapterLocalCommand(command)) link.onSilence(command, false)
        else this.quarantineTimedOutResponse(command)
      }, timeoutMs)
      const stopTimer =
        stopAfterMs === undefined ? undefined : setTimeout(() => this.interrupt(), stopAfterMs)
      this.inFlight = exchange
      this.write(command).catch(error => {
        if (!settle()) return
        link.record.command(command, `<<WRITE_ERROR: ${messageOf(error)}>>`, false)
        reject(error)
        this.unwritableSince ??= readStopwatch()
        const failsFor = readStopwatch() - this.unwritableSince
        if (failsFor >= UNWRITABLE_AFTER_MS) link.onUnwritable(command)
      })
    })
  }

  /** Any byte stops the adapter. A blank means nothing to one that has just finished. */
  private interrupt(): void {
    this.link.write(btoa(' ')).catch(() => {})
  }

  private async write(command: string): Promise<void> {
    await this.link.write(btoa(`${command}\r`))
    this.unwritableSince = null
  }

  /** A late reply would be taken for the next command's, so that one waits until it is in. */
  private quarantineTimedOutResponse(command: string): void {
    if (this.responseDrain) return
    const timer = setTimeout(() => this.link.onSilence(command, true), LATE_REPLY_MS)
    let open = () => {}
    const released = new Promise<void>(resolve => {
      open = resolve
    })
    const release = () => {
      clearTimeout(timer)
      this.responseDrain = null
      open()
    }
    this.responseDrain = {command, released, release}
  }
}

function enqueue<Result>(lane: Lane, step: () => Promise<Result>): Promise<Result> {
  const result = lane.tail.then(step)
  lane.tail = result.catch(() => {})
  return result
}
