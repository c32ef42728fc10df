import {CHARGES_AFTER_S, DIAGNOSTIC_RULES, LIMITS} from '@/data/diagnosticRules'
import {coolantRead, speaksOfCharging, withoutMilder} from '@/data/findings'
import {sum} from '../figures'
import {numberIn} from '../http/uploads'
import {type FoundFault, faultsOn} from './findings'
import type {RepairedPart} from './repairs'

/** What the adapter measured, by the last drives that could tell it. */
export type Measured = {
  /** Between which voltages the running engine has kept its battery. */
  charging: {lowest: number; highest: number} | null
  highestCoolant: number | null
  coolantAfterTenMinutes: number | null
  faults: readonly FoundFault[]
}

/** An engine that was parked hot reads warm at once. */
const TELLS_OF_HEAT_AFTER_S = 300
/** One that overheats still gets home over a few kilometres: only so long, over all its drives, it would show. */
const STAYS_COOL_S = 900

/** Summaries are kept as the phone sent them. */
type Summary = Record<string, unknown>
type Drive = {day: string; endedAt: number; summary: Summary}
export type Repair = {part: RepairedPart; day: string; enteredAt: number}

/**
 * By the last drives, the newest first. A minute in the yard clears no fault: each stands until a drive on which it
 * would have shown, or a repair.
 */
export function measuredOn(drives: readonly Drive[], repairs: readonly Repair[]): Measured | null {
  if (!drives.length) return null
  /** What was measured before a repair says nothing of the part. */
  const since = (part: RepairedPart | null) =>
    drives
      .filter(
        (drive, index) =>
          !repairs.some(
            repair => repair.part === part && isBefore(repair, drive, drives.slice(index + 1)),
          ),
      )
      .map(({summary}) => summary)
  const standing = ([null, 'charging', 'cooling'] as const).flatMap(part =>
    since(part).flatMap((drive, index, all) => {
      const later = all.slice(0, index)
      const found = faultsOn(drive).filter(({rule}) => partOf(rule) === part)
      return found.filter(({rule}) => !isOver(rule, later))
    }),
  )
  const told = withoutMilder(
    standing.map(({rule}) => rule),
    DIAGNOSTIC_RULES.rules,
  )
  const ofBattery = since('charging').find(
    drive => hasFaultOf('charging', drive) || hasCharged(drive),
  )
  const cooled = since('cooling')
  const hasOverheated = standing.some(({rule}) => partOf(rule) === 'cooling')
  const ofEngine =
    cooled.find(drive => hasFaultOf('cooling', drive) || (!hasOverheated && tellsOfHeat(drive))) ??
    cooled.find(hasBeenWarm) ??
    cooled[0]
  return {
    charging: ofBattery ? chargingIn(ofBattery) : null,
    highestCoolant: coolantRead(numberIn(ofEngine?.coolant_max)),
    coolantAfterTenMinutes: numberIn(ofEngine?.coolant_after_ten_minutes),
    faults: standing.filter(({rule}) => told.includes(rule)),
  }
}

/** Whether a drive surely came before a repair, of which only the day is known and when it was entered. */
function isBefore({part, day, enteredAt}: Repair, drive: Drive, earlier: readonly Drive[]) {
  if (drive.day !== day) return drive.day < day
  // Driven with the fault before on that day, the vehicle may have been repaired in between, in vain.
  const mayComeFromGarage = earlier.some(one => one.day === day && hasFaultOf(part, one.summary))
  return drive.endedAt <= enteredAt && !mayComeFromGarage
}

const hasFaultOf = (part: RepairedPart, drive: Summary): boolean =>
  faultsOn(drive).some(({rule}) => partOf(rule) === part)

function partOf(id: string): RepairedPart | null {
  const rule = DIAGNOSTIC_RULES.rules.find(one => one.id === id)
  if (rule && speaksOfCharging(rule)) return 'charging'
  return rule?.conditions.some(({signal}) => signal === 'coolantTempC') ? 'cooling' : null
}

const isOfCharging = (id: string): boolean => partOf(id) === 'charging'

/** Whether later drives have shown the fault anew, or would have. */
function isOver(rule: string, later: readonly Summary[]): boolean {
  if (later.some(drive => faultsOn(drive).some(found => found.rule === rule))) return true
  if (rule === 'charging-voltage-high') return later.some(drive => chargingIn(drive) !== null)
  if (isOfCharging(rule)) return later.some(hasCharged)
  return sum(later.filter(hasBeenWarm).map(secondsRun)) >= STAYS_COOL_S
}

const secondsRun = ({engine_run_seconds}: Summary): number => Number(numberIn(engine_run_seconds))

const tellsOfHeat = (drive: Summary): boolean =>
  secondsRun(drive) >= TELLS_OF_HEAT_AFTER_S && hasBeenWarm(drive)

/** A full battery that a dead alternator leaves alone holds 12.4 V on an errand. */
const hasCharged = (drive: Summary): boolean =>
  Number(chargingIn(drive)?.highest) >= LIMITS.chargingVolts.charges

const hasBeenWarm = ({coolant_max}: Summary): boolean =>
  Number(numberIn(coolant_max)) >= LIMITS.coolantC.warm

/** Earlier versions kept only the lowest and the highest moment, which tell a sound alternator but no faulty one. */
function chargingIn(summary: Summary): Measured['charging'] {
  const between = (low: unknown, high: unknown) => {
    const [lowest, highest] = [numberIn(low), numberIn(high)]
    return lowest === null || highest === null ? null : {lowest, highest}
  }
  if (summary.charging_voltage_min !== undefined)
    return between(summary.charging_voltage_min, summary.charging_voltage_max)
  const moments = between(summary.voltage_min, summary.voltage_max)
  const hasRun =
    Number(numberIn(summary.rpm_avg)) >= LIMITS.runningRpm &&
    Number(numberIn(summary.engine_run_seconds)) >= CHARGES_AFTER_S
  const {weak, tooHigh} = LIMITS.chargingVolts
  const isSound = moments && moments.lowest >= weak && moments.highest <= tooHigh
  return hasRun && isSound ? moments : null
}
