import {useEffect, useRef, useState} from 'react'
import {refuelsApi, type Station} from '@/api/refuels'
import {tell} from '@/components/dialogs/dialogs'
import type {TextKey} from '@/i18n'
import {areServicesOn, getLocationFast} from '@/services/location'
import {PermissionManager} from '@/services/permissions'

const MOST_SHOWN = 6

type Outcome = {stations: Station[]} | {title: TextKey; message: TextKey}

/** Looks for stations around the phone when the driver asks for them. */
export function useNearbyStations(vehicleId: number | undefined) {
  const [stations, setStations] = useState<Station[]>([])
  const [busy, setBusy] = useState(false)
  const isOpen = useRef(true)
  useEffect(() => {
    isOpen.current = true
    return () => {
      isOpen.current = false
    }
  }, [])

  async function handleFindNearbyInline(): Promise<void> {
    setBusy(true)
    setStations([])
    const outcome = await lookUp(vehicleId).catch((): Outcome => FAILED)
    if (!isOpen.current) return
    setBusy(false)
    if ('stations' in outcome) setStations(outcome.stations)
    else tell(outcome.title, outcome.message)
  }
  return {stations, busy, handleFindNearbyInline, clear: () => setStations([])}
}

const FAILED = {title: 'common.error', message: 'add_refuel.location_failed'} as const

async function lookUp(vehicleId: number | undefined): Promise<Outcome> {
  const {granted} = await PermissionManager.requestLocationForeground()
  if (!granted) {
    return {
      title: 'nearby_stations.permission_title',
      message: 'add_refuel.location_permission_desc',
    }
  }
  if (!(await areServicesOn())) return FAILED
  const {latitude, longitude} = (await getLocationFast()).coords
  const {supported, stations} = await refuelsApi.nearbyStations(latitude, longitude, vehicleId)
  if (supported === false) {
    return {title: 'market.unsupported', message: 'market.unsupported_hint'}
  }
  return stations?.length
    ? {stations: stations.slice(0, MOST_SHOWN)}
    : {title: 'add_refuel.not_found_title', message: 'add_refuel.no_stations_nearby'}
}
