/**
 * Asks after a while, and hands the answer to `hear`: undefined where it failed. The returned function calls
 * it off, for a question that has changed meanwhile.
 */
export function askLater<Answer>(
  ms: number,
  ask: () => Promise<Answer>,
  hear: (answer: Answer | undefined) => void,
): () => void {
  let isCurrent = true
  const timer = setTimeout(async () => {
    const answer = await ask().catch(() => undefined)
    if (isCurrent) hear(answer)
  }, ms)
  return () => {
    isCurrent = false
    clearTimeout(timer)
  }
}
