import type {deviceMeta} from '@/api/client/device'
import type {obdApi} from '@/api/obd'
import {useObdSessionStore} from '@/stores/obdSession'

const RENEWED_EVERY_MS = 90_000

type Server = Pick<typeof obdApi.deviceLock, 'claim' | 'release'>

/**
 * Tells the server that this phone reads a vehicle, and the user when another phone does too. It only
 * informs: nobody is ever kept from a car.
 */
export function createDeviceLock(server: Server, phone: typeof deviceMeta) {
  let held: {vehicleId: number} | null = null
  let timer: ReturnType<typeof setInterval> | undefined

  async function claim(): Promise<void> {
    const asked = held
    if (!asked) return
    try {
      const {device_id, device_name} = await phone()
      const {data} = await server.claim(asked.vehicleId, device_id, device_name)
      if (held !== asked) return
      const sharedByOtherDevice = data.locked_by_other
        ? {deviceName: data.held_by_device_name || 'OBD2', since: data.held_since ?? null}
        : null
      useObdSessionStore.getState().patch({sharedByOtherDevice})
    } catch {
      // The next renewal asks again.
    }
  }

  function letGo(): void {
    clearInterval(timer)
    held = null
  }

  return {
    /** Claims the vehicle, and renews the claim until `letGo` or `release`. */
    hold(vehicleId: number): void {
      letGo()
      held = {vehicleId}
      timer = setInterval(claim, RENEWED_EVERY_MS)
      claim()
    },
    /** Stops without telling the server, where the claim runs out by itself. */
    letGo,
    async release(): Promise<void> {
      const released = held
      letGo()
      if (!released) return
      try {
        await server.release(released.vehicleId, (await phone()).device_id)
      } catch {
        // The claim runs out by itself.
      }
    },
  }
}

export type DeviceLock = ReturnType<typeof createDeviceLock>
