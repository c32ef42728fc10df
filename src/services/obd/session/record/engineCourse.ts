import {CHARGES_AFTER_S, COOLS_AGAIN_AFTER_S, LIMITS} from '@/data/diagnosticRules'
import {MINUTE_MS} from '@/data/durations'
import type {LiveSnapshot} from '@/services/obd/elm327'

/** After a longer one a reading doesn't follow from the last. */
export const LONGEST_SILENCE_MS = 30_000
/** A red light, or a link that was lost on the way. After a longer one the engine may have been started anew. */
const LONGEST_STOP_MS = 3 * MINUTE_MS
/** An alternator that has charged before sets in sooner. */
const CHARGES_AGAIN_AFTER_S = 20
/** A bad contact of the sensor is over sooner. */
const LOSS_SHOWS_MS = 20_000

const {runningRpm, coolantC} = LIMITS

/** What the rules ask of the engine beyond its latest values. */
export class EngineCourse {
  /** As far as its start was seen, and without counting it anew after each red light; null while it rests. */
  secondsSinceStart: number | null = null
  secondsAtRest = 0
  /** Since the start, by an engine that hasn't been warm on this drive. */
  secondsDrivenCold = 0
  /** At a normal temperature, since it was too hot or lost its coolant; endless where it never did. */
  secondsCooled = Number.POSITIVE_INFINITY

  /** Until it has run at a normal temperature: its sensor had a bad contact, or somebody has filled it up. */
  private hasLostCoolant = false
  private coolantReadAt: number | null = null
  /** The latest reading has fallen as water can't: the sensor stands dry, or its contact is bad. */
  private isDoubtful = false
  private startedAt: number | null = null
  private ranAt: number | null = null
  private restsSince: number | null = null
  private hasBeenWarm = false
  private readings: {celsius: number; at: number}[] = []

  follow({rpm, speedKmh, coolantTempC}: LiveSnapshot, now: number): void {
    // Over a lost answer the engine runs on.
    if (rpm !== null && rpm >= runningRpm) this.run(now, Number(speedKmh) > 0)
    else if (rpm !== null) this.restsSince ??= now
    const {startedAt, restsSince} = this
    const isRunning = startedAt !== null && restsSince === null
    this.secondsSinceStart = isRunning ? (now - startedAt) / 1000 : null
    this.secondsAtRest = restsSince === null ? 0 : (now - restsSince) / 1000
    if (coolantTempC !== null) this.takeCoolant(coolantTempC, now)
  }

  /** The coolant's temperature as the engine must be taken to be: a sensor that stands dry tells of the air. */
  believed(celsius: number | null): number | null {
    if (celsius !== null && this.hasLostCoolant) return Math.max(celsius, coolantC.tooHigh)
    return this.isDoubtful ? null : celsius
  }

  /** After a long stop: somebody may have filled the engine up, which it has yet to show. */
  goOnAfter({secondsCooled}: EngineCourse): void {
    if (secondsCooled < COOLS_AGAIN_AFTER_S) this.secondsCooled = 0
  }

  private run(now: number, isDriving: boolean): void {
    const {startedAt, ranAt, restsSince} = this
    const sinceLast = now - (ranAt ?? now)
    if (startedAt === null || ranAt === null || sinceLast > LONGEST_STOP_MS) {
      this.startedAt = now
      this.secondsDrivenCold = 0
      this.readings = []
    } else if (restsSince !== null || sinceLast > LONGEST_SILENCE_MS) {
      const most = (CHARGES_AFTER_S - CHARGES_AGAIN_AFTER_S) * 1000
      this.startedAt = now - Math.min(ranAt - startedAt, most)
    } else if (isDriving && !this.hasBeenWarm) this.secondsDrivenCold += sinceLast / 1000
    this.restsSince = null
    this.ranAt = now
  }

  private takeCoolant(celsius: number, now: number): void {
    if (celsius >= coolantC.warm) {
      this.hasBeenWarm = true
      this.secondsDrivenCold = 0
    }
    this.followCooling(celsius, now)
    if (this.losesCoolant(celsius, now)) {
      this.hasLostCoolant = true
      this.secondsCooled = 0
    }
  }

  private followCooling(celsius: number, now: number): void {
    const sinceLast = now - (this.coolantReadAt ?? now)
    this.coolantReadAt = now
    // Parked, a dry engine warms its sensor too.
    if (this.restsSince !== null) return
    if (celsius >= coolantC.tooHigh) this.secondsCooled = 0
    else if (this.secondsCooled < COOLS_AGAIN_AFTER_S) {
      const isNormal = celsius >= coolantC.warm && celsius < coolantC.high
      const counted = sinceLast <= LONGEST_SILENCE_MS ? sinceLast / 1000 : 0
      this.secondsCooled = isNormal ? this.secondsCooled + counted : 0
    }
    if (this.secondsCooled >= COOLS_AGAIN_AFTER_S) this.hasLostCoolant = false
  }

  /** Whether the readings have fallen within a minute as water can't, and stayed there. */
  private losesCoolant(celsius: number, now: number): boolean {
    this.isDoubtful = false
    // An engine that has just been started may pump cold water past the sensor.
    if (Number(this.secondsSinceStart) < CHARGES_AFTER_S) {
      this.readings = []
      return false
    }
    this.readings = [...this.readings, {celsius, at: now}].filter(
      ({at}) => now - at <= MINUTE_MS + LOSS_SHOWS_MS,
    )
    // The highest may be wrong.
    const [, hottest = 0] = this.readings.map(reading => reading.celsius).sort((a, b) => b - a)
    // A thermostat that opens late lets it fall as fast, but keeps it warm.
    const hasFallen = (reading: number) =>
      reading <= hottest - coolantC.lostFall &&
      (reading < coolantC.warm || hottest >= coolantC.tooHigh)
    this.isDoubtful = hottest >= coolantC.warm && hasFallen(celsius)
    const latest = this.readings.filter(({at}) => now - at <= LOSS_SHOWS_MS)
    // A broken wire reads far below zero.
    const staysFallen = latest.every(one => hasFallen(one.celsius) && one.celsius >= 0)
    return this.isDoubtful && latest.length > 2 && staysFallen
  }
}
