import type {ObdSessionSummary} from '@/api/obdSummary'
import {LEAST_SCORED_S} from '@/data/drives'
import {clockAt} from '@/platform/clock'
import {
  computeSessionScoreBreakdown,
  MIN_OBD_MINUTES_FOR_SCORING,
} from '@/services/drivingScore/drivingScore'
import {getObdOdometer} from '@/services/obd/customPids/odometer'
import type {VehicleCapability} from '@/services/obd/elm327'
import {MAX_PLAUSIBLE_L100, MIN_TRIP_KM} from '../fuelEconomy'
import {hasToldAll} from '../liveValues'
import type {Session} from '../session'
import type {SessionMove, SessionState} from '../stateMachine'

export const SUMMARY_SOFT_LIMIT_BYTES = 7000
const STATES_KEPT = 20
const STATES_KEPT_WHEN_LARGE = 5
const DIAGNOSTICS_KEPT = 20

type Surroundings = {
  /** For how long the adapter has been linked. */
  minutes: number
  endedAt: number
  vin: string | null
  capability: VehicleCapability | null
  state: SessionState
  history: readonly SessionMove[]
}

/** What a session came to. Null when the car said nothing that would be worth keeping. */
export function buildSummary(session: Session, around: Surroundings): ObdSessionSummary | null {
  const {statistics, codes, findings, customPidDiagnostics, startedAt} = session
  const {coolant, voltage, chargingVoltage, idleRpm, runningRpm, rpm} = statistics
  if ([coolant, voltage, idleRpm, rpm].every(value => value.isEmpty())) return null

  const {capability} = around
  const {confirmed, pending, permanent} = codes.recorded()
  const readiness = codes.readiness()
  const supported = readiness?.monitors.filter(monitor => monitor.supported)
  const freezeFrames = [...codes.freezeFrames()]
  const harsh = session.harshDriving.totals()
  const score = scoreOf(session, around.minutes)
  const economy = session.economy.totals()
  const hasEconomy = economy.tripKm > 0 || economy.tripLiters > 0

  return capSummarySize({
    samples: statistics.samples,
    coolant_max: coolant.max(),
    coolant_min: coolant.min(),
    voltage_min: rounded(voltage.min(), 2),
    voltage_max: rounded(voltage.max(), 2),
    voltage_avg: rounded(voltage.mean(), 2),
    charging_voltage_min: rounded(chargingVoltage.min(), 2),
    charging_voltage_max: rounded(chargingVoltage.max(), 2),
    coolant_after_ten_minutes: statistics.coolantAfterTenMinutes,
    rpm_idle_avg: rounded(idleRpm.mean()),
    rpm_avg: rounded(runningRpm.mean()),
    throttle_idle_avg: rounded(statistics.idleThrottle.mean()),
    load_avg: rounded(statistics.load.mean()),
    fuel_rate_avg: rounded(statistics.fuelRate.mean(), 1),
    fuel_used_liters_est: statistics.fuelRate.isEmpty()
      ? null
      : rounded(statistics.fuelUsedLiters, 2),
    oil_temp_max: rounded(statistics.oilTemp.max(), 1),
    oil_temp_avg: rounded(statistics.oilTemp.mean(), 1),
    fuel_level_avg: rounded(statistics.fuelLevel.mean(), 1),
    ambient_temp_avg: rounded(statistics.ambientTemp.mean(), 1),
    speed_max: statistics.speed.max(),
    speed_avg_moving: rounded(statistics.movingSpeed.mean()),
    dtc_count: confirmed.length,
    findings: [...findings.seen()],
    engine_run_seconds: statistics.engineRunSeconds,
    driving_seconds: statistics.drivingSeconds,
    fuel_economy_l100_avg:
      economy.tripKm >= MIN_TRIP_KM
        ? rounded(Math.min(MAX_PLAUSIBLE_L100, (economy.tripLiters / economy.tripKm) * 100), 1)
        : null,
    fuel_economy_km_est: hasEconomy ? rounded(economy.tripKm, 2) : null,
    fuel_economy_liters_est: hasEconomy ? rounded(economy.tripLiters, 3) : null,
    pid_odometer_km: odometerOf(session),
    obd_distance_km: rounded(session.distance.totals().distanceKm, 2),
    custom_pid_diagnostics: [...customPidDiagnostics.values()].slice(0, DIAGNOSTICS_KEPT),
    session_phase: statistics.phase,
    pending_dtc_count: pending.length,
    permanent_dtc_count: permanent.length,
    make: codes.lists().make,
    has_told_codes: hasToldAll(codes.lists()),
    // A lamp that is off says nothing good of a car that hasn't told its codes.
    mil_on: readiness?.milOn || (codes.lists().readAt === null ? null : (readiness?.milOn ?? null)),
    readiness_ready_count: supported?.filter(({ready}) => ready).length ?? null,
    readiness_supported_count: supported?.length ?? null,
    freeze_frame: freezeFrames[0]?.[1] ?? null,
    freeze_frames: Object.fromEntries(freezeFrames),
    harsh_brake_count: harsh.brakes,
    harsh_accel_count: harsh.accelerations,
    background_gap_count: statistics.gaps.count,
    background_gap_seconds_total: statistics.gaps.seconds,
    driving_score: statistics.drivingSeconds >= LEAST_SCORED_S ? score.score : null,
    night_penalty: score.nightPenalty,
    idle_penalty: score.idlePenalty,
    start_time: new Date(clockAt(startedAt)).toISOString(),
    end_time: new Date(around.endedAt).toISOString(),
    vin: around.vin,
    capability: capability && {
      supportedPids: capability.supportedPids,
      discoveredAt: capability.discoveredAt,
    },
    session_state: around.state,
    session_state_history: around.history.slice(-STATES_KEPT),
    dtc_snapshot: {confirmed, pending, permanent},
  })
}

function scoreOf({statistics, harshDriving}: Session, minutes: number) {
  const {brakes, accelerations} = harshDriving.totals()
  const {engineRunSeconds, drivingSeconds, nightDrivingSeconds} = statistics
  return computeSessionScoreBreakdown({
    harshBrakeCount: brakes,
    harshAccelCount: accelerations,
    unitsTravelled: Math.max(minutes, MIN_OBD_MINUTES_FOR_SCORING),
    nightDrivingRatio: drivingSeconds > 0 ? nightDrivingSeconds / drivingSeconds : 0,
    idleSeconds: Math.max(0, engineRunSeconds - drivingSeconds),
    drivingSeconds,
  })
}

/** Only what the car itself said during this session. */
function odometerOf({vehicleId, startedAt}: Session): number | null {
  const reading = getObdOdometer(vehicleId)
  return reading && !reading.experimental && reading.timestamp >= clockAt(startedAt)
    ? reading.km
    : null
}

/** Drops details of the adapter from a summary that is too large, never those of the drive. */
export function capSummarySize(summary: ObdSessionSummary): ObdSessionSummary {
  if (!isTooLarge(summary)) return summary
  const smaller = {...summary, capability: null}
  const {session_state_history: history} = summary
  return isTooLarge(smaller) && Array.isArray(history)
    ? {...smaller, session_state_history: history.slice(-STATES_KEPT_WHEN_LARGE)}
    : smaller
}

function isTooLarge(summary: ObdSessionSummary): boolean {
  try {
    const bytes = encodeURIComponent(JSON.stringify(summary)).replace(/%../g, '.').length
    return bytes > SUMMARY_SOFT_LIMIT_BYTES
  } catch {
    return true
  }
}

function rounded<Value extends number | null>(value: Value, decimals = 0): Value {
  return (value === null ? null : Number(value.toFixed(decimals))) as Value
}
