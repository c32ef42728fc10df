import {MINUTE_MS} from '@/data/durations'
import {type Fix, location} from '@/platform/location'
import {pause} from '@/platform/pause'

const FRESH_ENOUGH_MS = 10 * MINUTE_MS

/** The position, soon: a recent one when the phone takes longer than the limit to find itself. */
export async function getLocationFast(timeoutMs = 8000): Promise<Fix> {
  const request = location.current()
  const soon = await Promise.race([request, pause(timeoutMs)])
  return soon ?? (await location.lastKnown(FRESH_ENOUGH_MS).catch(() => null)) ?? request
}
