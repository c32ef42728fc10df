import {MINUTE_MS} from '@/data/durations'
import {msSince} from '@/platform/clock'

const HANGS_TO_GIVE_UP = 3
/** When so many requests in a row hang, the fault isn't theirs. */
const GIVEN_UP_IN_VAIN = 3

/**
 * The requests at which the adapter hangs each time. Each try costs the link, so that one is given up for a minute, and
 * for twice as long each time that it hangs again.
 */
export function createHangs() {
  const inARow = new Map<string, {times: number; at: number}>()
  let givenUpInVain = 0

  function forget(): void {
    inARow.clear()
    givenUpInVain = 0
  }

  return {
    forget,

    isGivenUp(request: string): boolean {
      const {times, at} = inARow.get(request) ?? {times: 0, at: 0}
      const further = times - HANGS_TO_GIVE_UP
      return further >= 0 && msSince(at) < MINUTE_MS * 2 ** further
    },

    answered(request: string): void {
      inARow.delete(request)
      givenUpInVain = 0
    },

    hung(request: string): void {
      const times = (inARow.get(request)?.times ?? 0) + 1
      inARow.set(request, {times, at: Date.now()})
      if (times >= HANGS_TO_GIVE_UP) givenUpInVain += 1
      if (givenUpInVain === GIVEN_UP_IN_VAIN) forget()
    },
  }
}

export type Hangs = ReturnType<typeof createHangs>
