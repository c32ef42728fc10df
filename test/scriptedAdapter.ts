import type {Adapter, CommandChannel} from '@/services/obd/adapter'

/** Null: the adapter doesn't answer. */
type Reply = string | null
/** For each command a reply, a list of replies for one time after the other, or a function. */
type Script = Record<string, Reply | Reply[] | (() => Reply)>

/** Answers from a script, settings with "OK" and the rest with "NO DATA". */
export function createScriptedAdapter(script: Script = {}) {
  const sent: string[] = []
  const listeners = new Set<() => void>()
  let connected = true
  let free: Promise<unknown> = Promise.resolve()

  function answer(command: string): string {
    sent.push(command)
    const scripted = script[command]
    const act = typeof scripted === 'function' ? scripted() : scripted
    const reply = Array.isArray(act) ? act.shift() : act
    if (reply === null || !connected) throw new Error(`OBD timeout: ${command}`)
    return reply ?? (command.startsWith('AT') ? 'OK' : 'NO DATA')
  }

  const channel: CommandChannel = {
    sendCommand: async command => answer(command),
    sendCommandBatch: async commands => commands.map(answer),
  }

  const adapter: Adapter = {
    async sendCommand(command) {
      await free
      return answer(command)
    },
    async sendCommandBatch(commands) {
      await free
      return commands.map(answer)
    },
    isConnected: () => connected,
    getDeviceId: () => (connected ? 'scripted' : null),
    exclusive(work) {
      const result = free.then(() => work(channel))
      free = result.catch(() => {})
      return result
    },
    addDisconnectListener(listener) {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },
    addHangListener: () => () => {},
  }

  return {
    ...adapter,
    script,
    sent,
    /** What has been sent since the last call. */
    takeSent: () => sent.splice(0),
    disconnect(): void {
      connected = false
      for (const listener of listeners) listener()
    },
  }
}
