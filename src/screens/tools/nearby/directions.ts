import {build} from '@/platform/app'
import {links} from '@/platform/links'

/** Turn-by-turn in the map app, or in the browser on a phone without it. */
export async function openMapsDirections(lat: number, lng: number): Promise<void> {
  try {
    await links.open(`google.navigation:q=${lat},${lng}`)
  } catch {
    await links.open(`${build.mapsUrl}?daddr=${lat},${lng}`).catch(() => {})
  }
}
