/** Milliseconds for spans that no change of the phone's clock may touch. It rests while the phone sleeps. */
export const readStopwatch = (): number => performance.now()

/** When a moment was that the stopwatch told, by the phone's clock as it is set now. */
export const clockAt = (moment: number): number => Math.round(Date.now() - readStopwatch() + moment)

let latest = 0
let setBackMs = 0

/** `Date.now()`, and notices when the phone's clock is set back. */
export function readClock(): number {
  const now = Date.now()
  if (now < latest) setBackMs = latest - now
  latest = now
  return now
}

/**
 * How long ago a time was that the phone's clock has told. It may have been set back since: with plain
 * subtraction, whatever waits for a span to pass would then wait until the clock has caught up.
 */
export function msSince(time: number): number {
  const ms = readClock() - time
  if (ms >= 0) return ms
  // Where the clock was set back before this start of the app, nobody knows how long ago it was.
  return ms + setBackMs >= 0 ? ms + setBackMs : -ms
}
