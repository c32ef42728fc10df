/** Rejects when the phone doesn't answer in time, since now and then it never does. */
export async function inTime<Result>(
  work: Promise<Result>,
  withinMs: number,
  failure: Error,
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
