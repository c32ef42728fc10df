const HANGS_TO_GIVE_UP = 3
/** When so many requests in a row hang, the fault isn't theirs. */
const GIVEN_UP_IN_VAIN = 3

/** The requests at which the adapter hangs each time. Each try costs the link. */
export function createHangs() {
  const inARow = new Map<string, number>()
  let givenUpInVain = 0

  function forget(): void {
    inARow.clear()
    givenUpInVain = 0
  }

  return {
    forget,
    isGivenUp: (request: string): boolean => (inARow.get(request) ?? 0) >= HANGS_TO_GIVE_UP,

    answered(request: string): void {
      inARow.delete(request)
      givenUpInVain = 0
    },

    timedOut(request: string): void {
      const hangs = (inARow.get(request) ?? 0) + 1
      inARow.set(request, hangs)
      if (hangs === HANGS_TO_GIVE_UP) givenUpInVain += 1
      if (givenUpInVain === GIVEN_UP_IN_VAIN) forget()
    },
  }
}

export type Hangs = ReturnType<typeof createHangs>
