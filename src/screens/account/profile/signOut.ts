import {create} from 'zustand'
import {authApi} from '@/api/account'
import {mayBeStored, type UnsentForm, unsentForms} from '@/api/cache/unsentForms'
import {sessionNumber} from '@/api/client/session'
import {endedSessions} from '@/api/endedSessions'
import {vehicleName} from '@/api/vehicleFacts'
import {loadedVehicles} from '@/api/vehicles'
import {sentences} from '@/data/sentences'
import {type TextKey, translate} from '@/i18n'
import type {RouteName} from '@/navigation/routes'
import {ask} from '@/platform/dialogs'
import {pause} from '@/platform/pause'
import {hasRecordableTrip, saveTripSoFar} from '@/services/gps/recorder'
import {useAuthStore} from '@/stores/auth'
import {useObdSessionStore} from '@/stores/obdSession'
import {flushAllQueues} from '@/sync/flushAllQueues'
import {flushPendingTrips} from '@/sync/olderObdTrips'
import {countWaiting} from '@/sync/waiting'

/** Longer than that nobody waits to be signed out. */
const LONGEST_MS = 5000

type Unsent = Awaited<ReturnType<typeof countWaiting>>

const unsent: Record<keyof Unsent, TextKey> = {
  trips: 'profile.unsent_trips',
  sessions: 'profile.unsent_sessions',
  codes: 'profile.unsent_codes',
  rescueNumbers: 'profile.unsent_rescue_numbers',
}

const forms: Record<Extract<RouteName, `Add${string}`>, TextKey> = {
  AddRefuel: 'profile.unsent_refuel',
  AddOdometer: 'profile.unsent_odometer',
  AddService: 'profile.unsent_service',
  AddReminder: 'profile.unsent_reminder',
  AddVehicle: 'profile.unsent_vehicle',
}

/** Goes on whatever screen is open. */
export const useSigningOut = create(() => ({isUnderWay: false}))

/**
 * Signs out once the server has all that was recorded, or its driver can do without it. Until then a running
 * drive goes on, since the driver may still stay.
 */
export async function signOut(): Promise<void> {
  const {token, logout} = useAuthStore.getState()
  if (!token || useSigningOut.getState().isUnderWay) return
  const session = sessionNumber()
  // An app that is killed while it sends must not open for whoever has the phone by then.
  endedSessions.beginLeaving(token).catch(() => {})
  useSigningOut.setState({isUnderWay: true})
  try {
    const loss = await sendAll(token)
    // The server may have ended it meanwhile, and somebody else have signed in.
    if (session !== sessionNumber()) return
    if (!loss || (await canDoWithout(loss))) await logout()
    else if (session === sessionNumber()) endedSessions.stay(token).catch(() => {})
  } finally {
    useSigningOut.setState({isUnderWay: false})
  }
}

/** Says what the server still lacks after that. */
async function sendAll(token: string): Promise<string> {
  const late = pause(LONGEST_MS).then(() => false)
  // The drive is only divided where its first part can be sent.
  const isReached = await Promise.race([authApi.me(token).then(Boolean, () => false), late])
  if (isReached) await Promise.race([saveDrive().then(flush), late])
  const waiting = await countWaiting()
  if (!isReached) {
    const {isLive, vehicleId} = useObdSessionStore.getState()
    if (await hasRecordableTrip()) waiting.trips += 1
    if (isLive && vehicleId) waiting.sessions += 1
  }
  const records = (Object.keys(unsent) as (keyof Unsent)[])
    .filter(kind => waiting[kind])
    .map(kind => translate(unsent[kind], {n: waiting[kind]}))
  const typed = await unsentForms()
  const unsure = typed.filter(mayBeStored).map(nameOf)
  const missing = [...records, ...typed.filter(form => !mayBeStored(form)).map(nameOf)]
  return sentences(
    missing.length ? translate('profile.logout_unsent', {records: missing.join(' · ')}) : undefined,
    unsure.length ? translate('profile.logout_unsure', {records: unsure.join(' · ')}) : undefined,
  )
}

/** Such as "Refuel (Vision)". */
function nameOf({screen, vehicleId}: UnsentForm): string {
  const kind = translate(forms[screen as keyof typeof forms])
  const vehicle = loadedVehicles().find(({id}) => id === vehicleId)
  return vehicle ? `${kind} (${vehicleName(vehicle)})` : kind
}

async function saveDrive(): Promise<void> {
  const {obdLiveMonitor} = await import('@/services/obd/session/liveMonitor')
  await Promise.allSettled([saveTripSoFar(), obdLiveMonitor.saveSoFar()])
}

const flush = () => Promise.all([flushAllQueues(), flushPendingTrips()])

const canDoWithout = (loss: string) =>
  new Promise<boolean>(resolve =>
    ask({
      title: translate('auth.logout'),
      message: loss,
      buttons: [
        {text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(false)},
        {text: translate('auth.logout'), style: 'destructive', onPress: () => resolve(true)},
      ],
    }),
  )
