import {CHARGES_AFTER_S, LIMITS} from '@/data/diagnosticRules'
import {MINUTE_MS} from '@/data/durations'
import type {LiveSnapshot} from '@/services/obd/elm327'
import {CoolantCourse, LONGEST_SILENCE_MS} from './coolantCourse'

/** A red light, or a link that was lost on the way. After a longer one the engine may have been started anew. */
const LONGEST_STOP_MS = 3 * MINUTE_MS
/** An alternator that has charged before sets in sooner. */
const CHARGES_AGAIN_AFTER_S = 20
/** Worn brushes charge for a few seconds now and then. */
const CHARGES_FOR_MS = 30_000
/**
 * A full battery that its alternator lets rest holds its voltage, or is charged again within minutes. One that is no
 * longer charged sinks on, and one that is charged only now and then rests ever lower.
 */
const SINKS = {volts: 0.1, withinMs: 10 * MINUTE_MS, settledAfterMs: 2 * MINUTE_MS}
/** Every few seconds the voltage follows the load. */
const SMOOTHING = 0.1
/** With less the engine brakes the car, which doesn't warm it. */
const DRIVING_LOAD_PCT = 15

const {runningRpm, coolantC, chargingVolts} = LIMITS

/** What the rules ask of the engine beyond its latest values. */
export class EngineCourse {
  /** As far as its start was seen, and without counting it anew after each red light; null while it rests. */
  secondsSinceStart: number | null = null
  secondsAtRest = 0
  /** Since the start, by an engine that hasn't been warm on this drive. */
  secondsDrivenCold = 0
  readonly coolant = new CoolantCourse()

  private startedAt: number | null = null
  private ranAt: number | null = null
  private restsSince: number | null = null
  private toldAt: number | null = null
  private flowsSince = 0
  private chargesSince: number | null = null
  /** When the alternator last charged for a while since the start. */
  private chargedAt: number | null = null
  private volts: number | null = null
  /** Soon after it last did. */
  private restingVolts: number | null = null
  /** Soon after it first did. */
  private firstRestingVolts: number | null = null
  private sinks = false
  private hasBeenWarm = false

  follow(reading: LiveSnapshot, now: number): void {
    const {rpm, coolantTempC} = reading
    if (rpm !== null || coolantTempC !== null) {
      // Nobody knows whether it ran meanwhile.
      if (now - (this.toldAt ?? Number.NEGATIVE_INFINITY) > MINUTE_MS) this.flowsSince = now
      this.toldAt = now
    }
    // Over a lost answer the engine runs on.
    if (rpm !== null && rpm >= runningRpm) this.run(reading, now)
    else if (rpm !== null) this.restsSince ??= now
    const {startedAt, restsSince} = this
    const isRunning = startedAt !== null && restsSince === null
    this.secondsSinceStart = isRunning ? (now - startedAt) / 1000 : null
    this.secondsAtRest = restsSince === null ? 0 : (now - restsSince) / 1000
    if (coolantTempC !== null) this.takeCoolant(coolantTempC, now)
  }

  /** The alternator has charged for a while since the start. */
  get hasCharged(): boolean {
    return this.chargedAt !== null
  }

  /** As far as it tells of the alternator: one that has charged the battery may let it rest. */
  believedVolts(volts: number | null): number | null {
    const rests = this.hasCharged && !this.sinks && Number(volts) >= chargingVolts.rests
    return rests ? Math.max(Number(volts), chargingVolts.weak) : volts
  }

  private run({speedKmh, engineLoadPct, controlModuleVoltage}: LiveSnapshot, now: number): void {
    const {startedAt, ranAt, restsSince} = this
    const sinceLast = now - (ranAt ?? now)
    if (ranAt === null || sinceLast > MINUTE_MS) this.flowsSince = now
    if (startedAt === null || ranAt === null || sinceLast > LONGEST_STOP_MS) {
      this.startedAt = now
      this.secondsDrivenCold = 0
      this.chargedAt = null
      this.firstRestingVolts = null
    } else if (restsSince !== null || sinceLast > LONGEST_SILENCE_MS) {
      const most = (CHARGES_AFTER_S - CHARGES_AGAIN_AFTER_S) * 1000
      this.startedAt = now - Math.min(ranAt - startedAt, most)
      this.chargesSince = null
    } else if (Number(speedKmh) > 0 && !this.hasBeenWarm) {
      const isBraking = engineLoadPct !== null && engineLoadPct < DRIVING_LOAD_PCT
      if (!isBraking) this.secondsDrivenCold += sinceLast / 1000
    }
    this.restsSince = null
    this.ranAt = now
    if (controlModuleVoltage !== null) this.takeVolts(controlModuleVoltage, now)
  }

  private takeVolts(volts: number, now: number): void {
    const charges = volts >= chargingVolts.charges && volts <= chargingVolts.tooHigh
    this.chargesSince = charges ? (this.chargesSince ?? now) : null
    this.volts = (this.volts ?? volts) + SMOOTHING * (volts - (this.volts ?? volts))
    if (this.chargesSince !== null && now - this.chargesSince >= CHARGES_FOR_MS) {
      this.chargedAt = now
      this.restingVolts = null
    }
    const restedMs = now - (this.chargedAt ?? now)
    this.sinks = false
    if (restedMs < SINKS.settledAfterMs) return
    this.restingVolts ??= this.volts
    this.firstRestingVolts ??= this.volts
    const hasSunkFrom = (before: number) => before - Number(this.volts) >= SINKS.volts
    this.sinks =
      (restedMs >= SINKS.withinMs && hasSunkFrom(this.restingVolts)) ||
      (this.volts < chargingVolts.none && hasSunkFrom(this.firstRestingVolts))
  }

  private takeCoolant(celsius: number, now: number): void {
    const isResting = this.restsSince !== null
    this.coolant.follow(celsius, now, {
      isResting,
      isStarting: Number(this.secondsSinceStart) < CHARGES_AFTER_S,
      since: this.flowsSince,
    })
    if (this.coolant.isDoubtful || celsius < coolantC.warm) return
    this.hasBeenWarm = true
    this.secondsDrivenCold = 0
  }
}
