const USUALLY_MS = 5000

/**
 * For whatever the phone is asked while something else waits: now and then it never answers. Rejects when it
 * takes too long.
 */
export async function inTime<Result>(
  work: Promise<Result>,
  withinMs = USUALLY_MS,
  failure = new Error('The phone does not answer'),
): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(failure), withinMs)
  })
  try {
    return await Promise.race([work, late])
  } finally {
    clearTimeout(timer)
  }
}
