import {type Map as LeafletMap, type TileLayer, tileLayer} from 'leaflet'
import {element} from './screen'

const WAIT_MS = 4000
/** A server that answers nothing at all may only be slow. */
const SILENCE_MS = 10_000
const RETRY_MS = 5000
const RETRIES = 5

/**
 * The street map below the route. While nothing of it has come, it goes on from server to server and says
 * so; once a single tile is there, a later one that fails is only a gap.
 */
export function addTiles(map: LeafletMap, providers: readonly string[]): TileLayer {
  const notice = element('tile-error')
  let hasLoaded = false
  let isRetrying = false
  let retriesLeft = RETRIES
  let provider = 0

  const tiles = tileLayer(providers[0] ?? '', {
    maxZoom: map.getMaxZoom(),
    attribution: '&copy; OpenStreetMap',
  })
    .on('tileload', () => {
      hasLoaded = true
      notice.hidden = true
    })
    .on('tileerror', () => setTimeout(sayMissing, WAIT_MS))

  // Not before: a server that is silent would keep the page from ever having loaded.
  addEventListener('load', () => {
    tiles.addTo(map)
    setTimeout(sayMissing, SILENCE_MS)
  })

  function sayMissing(): void {
    if (hasLoaded) return
    notice.hidden = false
    if (isRetrying) return
    isRetrying = true
    setTimeout(retryTilesIfStuck, RETRY_MS)
  }

  function retryTilesIfStuck(): void {
    if (hasLoaded || !retriesLeft) return
    retriesLeft--
    load(provider + 1)
  }

  function load(next: number): void {
    provider = next % providers.length
    // `false` loads the tiles anew, also from the same server.
    tiles.setUrl(providers[provider] ?? '', false)
    setTimeout(retryTilesIfStuck, RETRY_MS)
  }

  element('tile-retry-btn').addEventListener('click', () => {
    retriesLeft = RETRIES
    load(0)
  })
  return tiles
}
