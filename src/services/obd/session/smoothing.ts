/** One step of exponential smoothing: a missing reading changes nothing. */
export function ewmaStep(prev: number | null, x: number | null, alpha = 0.3): number | null {
  if (x === null || prev === null) return x ?? prev
  return alpha * x + (1 - alpha) * prev
}
