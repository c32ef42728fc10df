import {statusOf} from '@/api/client'
import {type ObdTripSummary, obdApi} from '@/api/obd'
import {sessionNumber} from '@/api/session'
import {secure} from '@/platform/stores'
import {type FlushResult, isPermanentSyncError, MAX_AUTH_RETRIES} from './syncQueue'

/** Earlier versions of the app kept their trips here. */
const KEY = 'obd_pending_trips'

type PendingObdTrip = {deviceId: string; summary: ObdTripSummary}

let draining = false

/** Sends what earlier versions left. A trip stays only when the server couldn't be reached. */
export async function flushPendingTrips(): Promise<FlushResult> {
  if (draining) return {synced: 0, failed: 0}
  draining = true
  try {
    return await drain()
  } finally {
    draining = false
  }
}

export const clearObdQueue = () => secure.remove(KEY).catch(() => {})

async function drain(): Promise<FlushResult> {
  const result = {synced: 0, failed: 0}
  const session = sessionNumber()
  const text = await secure.get(KEY)
  if (!text) return result
  const waiting: PendingObdTrip[] = []
  for (const trip of readTrips(text)) {
    // A logout has emptied the list, and the next account must not send the rest.
    if (sessionNumber() !== session) return result
    try {
      await obdApi.saveTrip(trip.summary, trip.deviceId)
      result.synced += 1
    } catch (error) {
      result.failed += 1
      if (!isPermanentSyncError(statusOf(error), MAX_AUTH_RETRIES)) waiting.push(trip)
    }
  }
  if (sessionNumber() !== session) return result
  await (waiting.length ? secure.set(KEY, JSON.stringify(waiting)) : secure.remove(KEY)).catch(
    () => {},
  )
  return result
}

function readTrips(text: string): PendingObdTrip[] {
  try {
    const trips: unknown = JSON.parse(text)
    return Array.isArray(trips) ? trips.filter(trip => trip?.summary) : []
  } catch {
    return []
  }
}
