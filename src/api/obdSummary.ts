type StoredFrame = {
  rpm: number | null
  speedKmh: number | null
  coolantTempC: number | null
  engineLoadPct: number | null
  fuelTrimShortB1Pct: number | null
  controlModuleVoltage: number | null
}
/** `gone`: the car no longer had it when the drive ended. */
export type FoundCode = {code: string; description: null; gone?: true}

/** What one connection to a car came to, in km, litres, °C, V, % and seconds. */
export type ObdSessionSummary = {
  samples: number
  coolant_max: number | null
  coolant_min: number | null
  voltage_min: number | null
  voltage_max: number | null
  voltage_avg: number | null
  /** The lowest voltage that lasted for a while, once the alternator should charge. Earlier versions lack it. */
  charging_voltage_min?: number | null
  charging_voltage_max?: number | null
  coolant_after_ten_minutes?: number | null
  rpm_idle_avg: number | null
  rpm_avg: number | null
  throttle_idle_avg: number | null
  load_avg: number | null
  /** Litres an hour. */
  fuel_rate_avg: number | null
  fuel_used_liters_est: number | null
  oil_temp_max: number | null
  oil_temp_avg: number | null
  fuel_level_avg: number | null
  ambient_temp_avg: number | null
  speed_max: number | null
  speed_avg_moving: number | null
  dtc_count: number
  /** The rules that found something, first found first. */
  findings: string[]
  engine_run_seconds: number
  driving_seconds: number
  fuel_economy_l100_avg: number | null
  fuel_economy_km_est: number | null
  fuel_economy_liters_est: number | null
  /** The car's own reading, where it gives one. */
  pid_odometer_km: number | null
  obd_distance_km: number
  custom_pid_diagnostics: {id: string; header: string; outcome: string}[]
  session_phase: 'engine_off' | 'idle' | 'driving'
  pending_dtc_count: number
  permanent_dtc_count: number
  /** The car's make, as makers have codes of their own. */
  make: string | null
  /** Until the car has told all, no codes means nothing. */
  has_told_codes: boolean
  mil_on: boolean | null
  readiness_ready_count: number | null
  readiness_supported_count: number | null
  freeze_frame: StoredFrame | null
  /** By trouble code. */
  freeze_frames: Record<string, StoredFrame>
  harsh_brake_count: number
  harsh_accel_count: number
  /** Times in which the phone kept the app from reading. */
  background_gap_count: number
  background_gap_seconds_total: number
  /** Null when nobody drove, or only for a moment. */
  driving_score: number | null
  night_penalty: number
  idle_penalty: number
  start_time: string | null
  end_time: string
  vin: string | null
  /** Left out of a summary that would grow too large. */
  capability: {supportedPids: string[]; discoveredAt: string} | null
  session_state: string
  session_state_history: {state: string; at: number}[]
  dtc_snapshot: {confirmed: FoundCode[]; pending: FoundCode[]; permanent: FoundCode[]}
}

/** On average while it was charged. With the engine off it is the battery's alone, and lower in any car. */
export const voltsWithEngine = (drive: ObdSessionSummary): number | null =>
  drive.engine_run_seconds === 0 ? null : (drive.voltage_avg ?? null)

/** Few readings get lost on a drive whose consumption was followed from its start to its end. */
const FOLLOWED_SHARE = 0.9

/** Litres. Both figures lack what wasn't measured, so the higher one is nearer. Null when only a part is known. */
export function fuelUsedOn(drive: ObdSessionSummary): number | null {
  const {fuel_used_liters_est: polled, fuel_economy_liters_est: followed} = drive
  if (polled != null) return Math.max(polled, followed ?? 0)
  const {fuel_economy_km_est: followedKm, obd_distance_km: km} = drive
  const isPart = followedKm != null && followedKm < FOLLOWED_SHARE * km
  return isPart ? null : (followed ?? null)
}
