/** What can go wrong between the app and the car, on demand. */
export const FAULTS = {
  noAnswer: 'The adapter says nothing, not even its prompt',
  lateAnswer: 'The answer comes 2.5 s late',
  promptApart: 'The prompt comes in a piece of its own',
  bytesAfterPrompt: 'More bytes follow the prompt',
  canError: 'CAN ERROR',
  bufferFull: 'BUFFER FULL in the middle of an answer',
  waitFirst: 'The control unit first asks for patience (7F .. 78)',
  missingFrame: 'A long answer lacks a frame',
  swappedFrames: 'Two frames of a long answer change places',
  secondUnitFirst: 'The second control unit answers first',
  otherVin: 'The adapter is plugged into another car of the kind',
  codeReturns: 'A cleared trouble code is back after 20 s',
  writeError: 'Writing to the adapter fails',
  refusedConnect: 'The adapter refuses to connect',
  refusedMtu: 'The adapter refuses long packets',
  refusedScan: 'The phone refuses to start a scan',
} as const

export type FaultName = keyof typeof FAULTS

type Running = {left: number; on: string}

export function createFaults() {
  const running = new Map<FaultName, Running>()

  return {
    /** Strikes so many times, or until it is ended; `on` limits it to commands that begin so. */
    start(name: FaultName, {times = Number.POSITIVE_INFINITY, on = ''} = {}): void {
      running.set(name, {left: times, on})
    },

    end(name?: FaultName): void {
      if (name) running.delete(name)
      else running.clear()
    },

    running: (): FaultName[] => [...running.keys()],

    /** Whether the fault happens now; counts it. */
    strikes(name: FaultName, command = ''): boolean {
      const fault = running.get(name)
      if (!fault || !command.startsWith(fault.on)) return false
      fault.left -= 1
      if (fault.left <= 0) running.delete(name)
      return true
    },
  }
}

export type Faults = ReturnType<typeof createFaults>
