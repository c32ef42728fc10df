import {pause} from '../pause'

/** What goes wrong with an operation of the phone. */
type Fault = {
  /** Rejects (or throws) with this error. */
  error?: Error
  /** Never answers. */
  hang?: boolean
  /** Answers this much later. */
  lateMs?: number
  /** How often it happens. Without a number, until the fault is reset. */
  times?: number
}

export type Call = {operation: string; args: unknown[]; at: number}

const REMEMBERED_CALLS = 500
const REMEMBERED_CHARACTERS = 10_000

/**
 * Every operation of the simulated phone runs through here. It is recorded, and fails if a test or the panel
 * has set a fault for it.
 */
export function createOperations() {
  const faults = new Map<string, Fault>()
  let calls: Call[] = []

  function enter(operation: string, args: unknown[]): Fault | undefined {
    calls.push({operation, args: args.map(shortened), at: Date.now()})
    if (calls.length > REMEMBERED_CALLS) calls = calls.slice(-REMEMBERED_CALLS / 2)
    const fault = faults.get(operation)
    if (fault?.times !== undefined) {
      fault.times -= 1
      if (fault.times <= 0) faults.delete(operation)
    }
    return fault
  }

  return {
    async run<T>(operation: string, args: unknown[], work: () => T | Promise<T>): Promise<T> {
      const fault = enter(operation, args)
      if (fault?.hang) return new Promise<never>(() => {})
      if (fault?.lateMs) await pause(fault.lateMs)
      if (fault?.error) throw fault.error
      return work()
    },

    runSync<T>(operation: string, args: unknown[], work: () => T): T {
      const fault = enter(operation, args)
      if (fault?.error) throw fault.error
      return work()
    },

    /** Example: `fail('stores.kv.set', {error: new Error('disk full'), times: 1})`. */
    fail(operation: string, fault: Fault = {error: new Error(`${operation} failed`)}): void {
      faults.set(operation, {...fault})
    },

    heal(operation?: string): void {
      if (operation) faults.delete(operation)
      else faults.clear()
    },

    calls: (operation?: string): Call[] =>
      operation ? calls.filter(call => call.operation === operation) : [...calls],

    forgetCalls(): void {
      calls = []
    },
  }
}

/** Cuts long texts in the record, since hundreds of full upload queues would fill the memory. */
const shortened = (arg: unknown): unknown =>
  typeof arg === 'string' && arg.length > REMEMBERED_CHARACTERS
    ? `${arg.slice(0, REMEMBERED_CHARACTERS)}…`
    : arg

export type Operations = ReturnType<typeof createOperations>
