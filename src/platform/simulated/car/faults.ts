/** What can go wrong between the app and the car, on demand. */
export const FAULTS = {
  noAnswer: 'No answer, no prompt',
  lateAnswer: 'Answer 2.5 s late',
  promptApart: 'Prompt in its own piece',
  bytesAfterPrompt: 'Bytes after the prompt',
  canError: 'CAN ERROR',
  bufferFull: 'BUFFER FULL',
  waitFirst: '"Please wait" first',
  missingFrame: 'Missing frame',
  swappedFrames: 'Swapped frames',
  secondUnitFirst: 'Second unit first',
  otherVin: 'Another VIN',
  codeReturns: 'Cleared code returns',
  writeError: 'Write fails',
  refusedConnect: 'Connect refused',
  refusedMtu: 'Long packets refused',
  refusedScan: 'Scan refused',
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
