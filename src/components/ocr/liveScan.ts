import {msSince} from '@/platform/clock'
import {pictures} from '@/platform/pictures'
import type {TextBlock} from '@/recognition/odometerPhoto'

const FIRST_STILL_MS = 600
const LONGEST_SCAN_MS = 45_000
const SLOW_STILL_MS = 1500
const PAUSE_MS = 250
const SLOW_PAUSE_MS = 700

type Scan = {
  takeStill(): Promise<string>
  /** The odometer that a still shows, else an empty text. */
  read(blocks: readonly TextBlock[]): string
  /** Each reading as it comes, an empty text when there is none. */
  onReading(reading: string): void
  /** Two stills in a row say the same; the scan is over. */
  onSteady(reading: string, still: string): void
  onTimeout(): void
}

/** Reads the odometer off the camera's preview until it is steady. The answer ends the scan. */
export function startLiveScan({takeStill, read, onReading, onSteady, onTimeout}: Scan): () => void {
  const startedAt = Date.now()
  let timer = setTimeout(next, FIRST_STILL_MS)
  let stopped = false
  let pause = PAUSE_MS
  let last = ''

  async function next() {
    if (msSince(startedAt) > LONGEST_SCAN_MS) {
      onTimeout()
      return
    }
    const result = await readStill().catch(() => null)
    if (stopped) return
    // A still that can't be read at all says nothing about the number.
    if (result) {
      const {reading, still, tookMs} = result
      if (tookMs > SLOW_STILL_MS) pause = SLOW_PAUSE_MS
      onReading(reading)
      if (reading && reading === last) {
        onSteady(reading, still)
        return
      }
      last = reading
    }
    timer = setTimeout(next, pause)
  }

  async function readStill() {
    const begun = Date.now()
    const still = await takeStill()
    const reading = read(await pictures.readText(still))
    return {reading, still, tookMs: msSince(begun)}
  }

  return () => {
    stopped = true
    clearTimeout(timer)
  }
}
