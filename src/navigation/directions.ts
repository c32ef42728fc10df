import {build} from '@/platform/app'
import {open} from '@/platform/links'

/** Turn-by-turn in the map app, or in the browser on a phone without it. */
export async function openMapsDirections(lat: number, lng: number): Promise<void> {
  try {
    await open(`google.navigation:q=${lat},${lng}`)
  } catch {
    await open(`${build.mapsUrl}?daddr=${lat},${lng}`).catch(() => {})
  }
}
