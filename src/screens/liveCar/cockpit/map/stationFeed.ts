import {refuelsApi, type Station} from '@/api/refuels'
import {msSince} from '@/platform/clock'
import {haversineKm, type Place} from '@/services/gps/geometry'

const NEAR_M = 800
const FRESH_MS = 120_000

export type PlacedStation = Station & Place & {name: string}

const isPlaced = (station: Station): station is PlacedStation =>
  !!station.name && Number.isFinite(station.lat) && Number.isFinite(station.lng)

type Wanted = {vehicleId: number; isElectric: boolean}
type Request = Place & Wanted & {at: number}

/** The stations around a vehicle that drives: asked for anew after some way or some time, not at each position. */
export function createStationFeed(show: (stations: PlacedStation[]) => void) {
  let last: Request | undefined

  async function ask(request: Request): Promise<void> {
    last = request
    const {lat, lng, vehicleId, isElectric} = request
    const find = isElectric ? refuelsApi.nearbyCharging : refuelsApi.nearbyStations
    const {supported, stations} = await find(lat, lng, vehicleId || null)
    // A late answer is about a place that the vehicle has left.
    if (last === request && supported !== false) show((stations ?? []).filter(isPlaced))
  }

  return {
    look(place: Place, wanted: Wanted): void {
      const isOtherKind = last && last.isElectric !== wanted.isElectric
      if (isOtherKind) show([])
      const isKnown =
        last &&
        !isOtherKind &&
        msSince(last.at) < FRESH_MS &&
        1000 * haversineKm(last, place) < NEAR_M
      if (!isKnown) ask({...place, ...wanted, at: Date.now()}).catch(() => {})
    },
  }
}
