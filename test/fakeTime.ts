import {untilAppWaits} from './mortalPhone'

/** Runs one timer after the other, and whatever follows from it. */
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
