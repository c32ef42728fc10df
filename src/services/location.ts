import {MINUTE_MS} from '@/data/durations'
import {inTime} from '@/platform/inTime'
import {type Fix, location} from '@/platform/location'
import {pause} from '@/platform/pause'

const FRESH_ENOUGH_MS = 10 * MINUTE_MS
/** Without reception a phone goes on trying for ever. */
const GIVES_UP_MS = 20_000

/** The position, soon: a recent one when the phone takes longer than the limit to find itself. */
export async function getLocationFast(timeoutMs = 8000): Promise<Fix> {
  const request = location.current()
  const fix =
    (await Promise.race([request, pause(timeoutMs)])) ??
    (await location.lastKnown(FRESH_ENOUGH_MS).catch(() => null)) ??
    (await Promise.race([request, pause(GIVES_UP_MS)]))
  if (!fix) throw new Error('The phone doesn’t find itself')
  return fix
}

/** Whether the phone's location is switched on; the system offers it where it isn't. */
export async function areServicesOn(): Promise<boolean> {
  if (await inTime(location.servicesOn()).catch(() => true)) return true
  await location.askServicesOn().catch(() => {})
  return inTime(location.servicesOn()).catch(() => false)
}
