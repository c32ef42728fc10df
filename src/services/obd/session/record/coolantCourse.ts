import {COOLS_AGAIN_AFTER_S, LIMITS} from '@/data/diagnosticRules'
import {MINUTE_MS} from '@/data/durations'

/** After a longer one a reading doesn't follow from the last. */
export const LONGEST_SILENCE_MS = 30_000
/** A bad contact of the sensor is over sooner. */
const LOSS_SHOWS_MS = 20_000
/** No engine cools as fast while its water flows, not even downhill with the heater on. */
const SLOW_LOSS = {celsius: 30, withinMs: 4 * MINUTE_MS, below: 60}
/** What stood in a hot engine reads as hot for so long, and then falls: a degree takes longer the cooler it is. */
const STANDS = {forMs: 20_000, degreeMs: {tooHigh: 12_000, high: 60_000}}
/** Less may be a rounded reading. */
const RISES_BY = 2
/** Neither water nor air changes a sensor as fast: its contact is bad, unless the new temperature lasts. */
const JUMP = {celsius: 25, withinMs: 10_000, lastsMs: MINUTE_MS}

const {coolantC} = LIMITS

type Reading = {celsius: number; at: number}
/** What the engine does to its water. */
type Flow = {
  isResting: boolean
  /** The engine has just been started, and may pump colder or warmer water past the sensor. */
  isStarting: boolean
  /** Since the start, or since the first reading of an engine that may just have been started. */
  since: number
}

/** Tells an engine that is too hot from one that was parked hot, and lost water from a bad contact. */
export class CoolantCourse {
  /** At a normal temperature since it was too hot or lost its coolant; endless where it never did. */
  secondsCooled = Number.POSITIVE_INFINITY
  /** In all, since then or since the beginning. */
  secondsNormal = 0
  /** The latest reading says nothing of the engine. */
  isDoubtful = false
  /** It is of water that stood in a hot engine, which says nothing of its cooling. */
  isOfStanding = false

  /** Until it has run at a normal temperature: its sensor had a bad contact, or somebody has filled it up. */
  private hasLostCoolant = false
  /** Before the engine was last parked. */
  private wasSound = true
  /** What stood in the hot engine, until it has flowed on. */
  private standing: {since: number; lowest: number; until: number} | null = null
  private readAt: number | null = null
  private readings: Reading[] = []
  /** The last reading that could follow from those before. */
  private level: Reading | null = null
  private hasJumped = false

  follow(celsius: number, now: number, flow: Flow): void {
    const sinceLast = now - (this.readAt ?? now)
    this.readAt = now
    const jumps = this.jumps(celsius, now, flow)
    const stands = flow.isResting || (!jumps && this.stillStands(celsius, now, flow.since))
    if (!stands) this.wasSound = this.secondsCooled >= COOLS_AGAIN_AFTER_S
    this.isOfStanding = stands && celsius >= coolantC.high
    this.isDoubtful = jumps || (this.isOfStanding && this.wasSound)
    if (this.isDoubtful) return
    // Parked, a dry engine warms its sensor too.
    if (!flow.isResting) this.followCooling(celsius, sinceLast)
    if (flow.isStarting) this.readings = []
    else if (this.losesCoolant(celsius, now)) this.notCooled(true)
  }

  /** As the engine must be taken to be: a sensor that stands dry tells of the air. */
  believed(celsius: number | null): number | null {
    if (celsius !== null && this.hasLostCoolant) return Math.max(celsius, coolantC.tooHigh)
    return this.isDoubtful ? null : celsius
  }

  /** After a long stop: somebody may have filled the engine up, which it has yet to show. */
  goOnAfter({secondsCooled, hasLostCoolant}: CoolantCourse): void {
    if (secondsCooled >= COOLS_AGAIN_AFTER_S) return
    this.wasSound = false
    this.notCooled(hasLostCoolant)
  }

  /** As long as it goes on to cool. An engine that is too hot stays so, or gets hotter. */
  private stillStands(celsius: number, now: number, since: number): boolean {
    if (this.standing?.since !== since)
      this.standing = {since, lowest: celsius, until: since + STANDS.forMs}
    const {standing} = this
    if (celsius >= standing.lowest + RISES_BY) standing.until = now
    if (now >= standing.until) return false
    if (celsius < standing.lowest) {
      const {tooHigh, high} = STANDS.degreeMs
      const degreeMs = celsius >= coolantC.tooHigh ? tooHigh : high
      standing.lowest = celsius
      standing.until = Math.max(standing.until, now + degreeMs)
    }
    return true
  }

  private notCooled(hasLostCoolant = this.hasLostCoolant): void {
    this.hasLostCoolant = hasLostCoolant
    this.secondsCooled = 0
    this.secondsNormal = 0
  }

  private followCooling(celsius: number, sinceLast: number): void {
    if (celsius >= coolantC.tooHigh) this.notCooled()
    const isNormal = celsius >= coolantC.warm && celsius < coolantC.high
    const counted = isNormal && sinceLast <= LONGEST_SILENCE_MS ? sinceLast / 1000 : 0
    this.secondsNormal += counted
    if (this.secondsCooled < COOLS_AGAIN_AFTER_S)
      this.secondsCooled = isNormal ? this.secondsCooled + counted : 0
    if (this.secondsCooled >= COOLS_AGAIN_AFTER_S) this.hasLostCoolant = false
  }

  private jumps(celsius: number, now: number, {isStarting}: Flow): boolean {
    const {level} = this
    const change = celsius - (level?.celsius ?? celsius)
    const mayLast = this.hasJumped ? JUMP.lastsMs : JUMP.withinMs
    const isFar = Math.abs(change) >= JUMP.celsius && (!isStarting || celsius >= coolantC.tooHigh)
    const jumps = isFar && now - (level?.at ?? now) <= mayLast
    if (!jumps) {
      if (this.hasJumped && isFar) this.readings = []
      this.level = {celsius, at: now}
    }
    this.hasJumped = jumps
    return jumps
  }

  /** Whether the readings have fallen as water can't, and stayed there. */
  private losesCoolant(celsius: number, now: number): boolean {
    this.readings = [...this.readings, {celsius, at: now}].filter(
      ({at}) => now - at <= SLOW_LOSS.withinMs,
    )
    const within = (ms: number) => this.readings.filter(({at}) => now - at <= ms)
    const lately = hottestOf(within(MINUTE_MS + LOSS_SHOWS_MS))
    const before = hottestOf(this.readings)
    // A thermostat that opens late lets it fall as fast, but keeps it warm.
    const hasFallen = (reading: number) =>
      (reading <= lately - coolantC.lostFall &&
        (reading < coolantC.warm || lately >= coolantC.tooHigh)) ||
      (reading <= before - SLOW_LOSS.celsius && reading < SLOW_LOSS.below)
    this.isDoubtful = before >= coolantC.warm && hasFallen(celsius)
    const latest = within(LOSS_SHOWS_MS)
    // A broken wire reads far below zero.
    const staysFallen = latest.every(one => hasFallen(one.celsius) && one.celsius >= 0)
    return this.isDoubtful && latest.length > 2 && staysFallen
  }
}

/** But one: the hottest may be wrong. */
const hottestOf = (readings: readonly Reading[]): number =>
  readings.map(({celsius}) => celsius).sort((one, other) => other - one)[1] ?? 0
