import {oneByOne} from '@/platform/oneByOne'

/** Every change of the recorder's state is one step of this chain. A step must not wait for another one. */
export const runSerialized = oneByOne()

const underWay = new Set<Promise<unknown>>()

/** For requests and warnings: the next position doesn't wait for them. */
export function runAside(work: () => Promise<unknown>): void {
  const run: Promise<unknown> = Promise.resolve()
    .then(work)
    .catch(() => {})
    .finally(() => underWay.delete(run))
  underWay.add(run)
}

/** The app's timers stop with its background task, so the task waits for what it has begun. */
export async function untilNothingRunsAside(): Promise<void> {
  while (underWay.size) await Promise.all(underWay)
}
