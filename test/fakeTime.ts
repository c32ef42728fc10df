import {untilAppWaits} from './mortalPhone'

/** Runs one fake timer after the other, each with all that the app then does. */
async function passUntil(isOver: () => boolean): Promise<void> {
  await untilAppWaits()
  while (!isOver()) {
    jest.advanceTimersToNextTimer()
    await untilAppWaits()
  }
}

export async function pass(ms: number): Promise<void> {
  let isOver = false
  setTimeout(() => {
    isOver = true
  }, ms)
  await passUntil(() => isOver)
}

export async function during<Result>(work: Promise<Result>): Promise<Result> {
  let isOver = false
  const done = work.finally(() => {
    isOver = true
  })
  done.catch(() => {})
  await passUntil(() => isOver)
  return done
}
