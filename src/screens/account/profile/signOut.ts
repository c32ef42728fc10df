import {sessionNumber} from '@/api/client/session'
import {confirm} from '@/components/dialogs/dialogs'
import {type TextKey, translate} from '@/i18n'
import {pause} from '@/platform/pause'
import {stopTracking} from '@/services/gps/recorder'
import {checkpoints} from '@/services/obd/session/checkpoint'
import {useAuthStore} from '@/stores/auth'
import {flushAllQueues} from '@/sync/flushAllQueues'
import {flushPendingTrips} from '@/sync/olderObdTrips'
import {countWaiting} from '@/sync/waiting'

/** Longer than that nobody waits to be signed out. */
const LONGEST_MS = 5000

const unsent: Record<keyof Awaited<ReturnType<typeof countWaiting>>, TextKey> = {
  trips: 'profile.unsent_trips',
  sessions: 'profile.unsent_sessions',
  codes: 'profile.unsent_codes',
}

/** Signs out once the server has all that was recorded, or its driver can do without it. */
export async function signOut(): Promise<void> {
  const session = sessionNumber()
  await Promise.race([endDrive().then(sendAll), pause(LONGEST_MS)])
  const waiting = await countWaiting()
  // The server may have ended it meanwhile, and somebody else have signed in.
  if (session !== sessionNumber()) return
  const named = (Object.keys(unsent) as (keyof typeof unsent)[])
    .filter(kind => waiting[kind])
    .map(kind => translate(unsent[kind], {n: waiting[kind]}))
  if (!named.length) return leave()
  confirm({
    title: 'auth.logout',
    message: 'profile.logout_unsent',
    params: {records: named.join(' · ')},
    action: 'auth.logout',
    isDestructive: true,
    onConfirm: leave,
  })
}

const leave = () => useAuthStore.getState().logout()

/** Until its records lie in their queues. */
async function endDrive(): Promise<void> {
  const {bleService} = await import('@/services/obd/bleService')
  await Promise.allSettled([stopTracking(), bleService.disconnect()])
  // It waits for the record that the end of the link has left.
  await checkpoints.recover()
}

async function sendAll(): Promise<void> {
  // The first may only have waited for the end of one that began before the drive had ended.
  for (let round = 0; round < 2; round++) await Promise.all([flushAllQueues(), flushPendingTrips()])
}
