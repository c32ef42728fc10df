import {navigationRef} from '@/navigation/ref'
import {msSince} from '@/platform/clock'
import {
  currentNameOf,
  knownVehicles,
  resolveDefaultVehicle,
} from '@/services/obd/connection/accountVehicles'
import {useObdAutoConnectSettingsStore} from '@/services/obd/connection/autoConnectSettings'
import {getAutoConnectPairing, hasAnyPairing, type Pairing} from '@/services/obd/pairings'
import {useAuthStore} from '@/stores/auth'
import {useObdSessionStore} from '@/stores/obdSession'

const LOOKS_AFTER_MS = 5000
const RESTS_MS = 60_000

/** Offers to link the remembered adapter, whenever something has happened that makes it likely. */
export function createOffers(offer: (pairing: Pairing) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let lastOfferAt = 0

  return {
    /**
     * Looks in a few seconds; a newer call takes the place of an older one. `isReturn`: the app has just
     * come to the front, and then also looks while the running car's screen is open.
     */
    lookSoon(isReturn = false): void {
      clearTimeout(timer)
      const own = setTimeout(async () => {
        if (msSince(lastOfferAt) < RESTS_MS) return
        const pairing = await findPairing(isReturn)
        if (!pairing || timer !== own) return
        lastOfferAt = Date.now()
        offer(pairing)
      }, LOOKS_AFTER_MS)
      timer = own
    },
    stop(): void {
      clearTimeout(timer)
      timer = undefined
    },
    /** Whoever has just closed an offer isn't made the next one. */
    rest(): void {
      lastOfferAt = Date.now()
    },
    /** Another account may be offered its own car at once. */
    forget(): void {
      lastOfferAt = 0
    },
  }
}

/** The adapter to look for now. To find out, the phone is asked nothing that its user would see. */
async function findPairing(isReturn: boolean): Promise<Pairing | null> {
  const {enabled, sessionSuppressed} = useObdAutoConnectSettingsStore.getState()
  const {connected, reconnecting, lost} = useObdSessionStore.getState()
  const isWanted = useAuthStore.getState().token && enabled && !sessionSuppressed
  if (!isWanted || connected || reconnecting) return null
  const shown = vehicleOnScreen()
  if (shown === 'quiet' || (shown && !isReturn)) return null

  if (!(await hasAnyPairing())) return null
  const likely = shown ?? lost?.vehicleId
  const vehicleId = likely ?? (await resolveDefaultVehicle().catch(() => null))?.id
  // A drive with a vehicle that is no longer the account's would belong to nobody.
  const known = await knownVehicles()
  const isOwned = (wanted: number) => !known.length || known.some(({id}) => id === wanted)
  const pairing = await getAutoConnectPairing(vehicleId, isOwned)
  if (!pairing || (shown && pairing.vehicleId !== shown)) return null

  // The adapter's code loads only for those who have one.
  const {bleService} = await import('@/services/obd/bleService')
  const isReady =
    (await bleService.getBluetoothState()) === 'on' &&
    (await bleService.hasPermissions(pairing.transport ?? 'ble'))
  return isReady ? {...pairing, vehicleName: await currentNameOf(pairing)} : null
}

/** The vehicle whose live screen is open; "quiet" where nothing may be offered, as on the setup screen. */
function vehicleOnScreen(): number | 'quiet' | null {
  const route = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined
  if (route?.name === 'OBDSetup') return 'quiet'
  if (route?.name !== 'OBDDashboard') return null
  const {vehicleId} = (route.params ?? {}) as {vehicleId?: unknown}
  // A car that was lost before anybody had said whose it is comes back as any other.
  return Number(vehicleId) || (useObdSessionStore.getState().lost ? null : 'quiet')
}
