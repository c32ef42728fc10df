/** What a tag in the car names. */
export type VehicleTag = {vehicleId: number; bleDeviceId: string}

const START = 'tarquel://autodrive?'

export const buildAutoDriveUrl = ({vehicleId, bleDeviceId}: VehicleTag): string =>
  `${START}vehicleId=${vehicleId}&deviceId=${encodeURIComponent(bleDeviceId)}`

/** Anybody can write a tag: null for one that names no vehicle and adapter. */
export function parseAutoDriveUrl(url: string): VehicleTag | null {
  if (!url.startsWith(START)) return null
  const query = new URLSearchParams(url.slice(START.length))
  const vehicleId = Number(query.get('vehicleId'))
  const bleDeviceId = query.get('deviceId')
  return Number.isSafeInteger(vehicleId) && vehicleId > 0 && bleDeviceId
    ? {vehicleId, bleDeviceId}
    : null
}
