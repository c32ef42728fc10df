import {byte, word} from './bytes'
import type {CarState} from './state'

const percent = (value: number) => byte(value * 2.55)
const temperature = (value: number) => byte(value + 40)
const trim = (value: number) => byte(value * 1.28 + 128)

/** The standard live values by their id (PID), as the bytes of the answer. */
export const LIVE_VALUES: Record<string, (car: CarState) => number[]> = {
  '04': car => percent(car.engineLoadPct),
  '05': car => temperature(car.coolantTempC),
  '06': car => trim(2 * Math.sin(car.seconds / 3)),
  '07': () => trim(3.1),
  '0B': car => byte(25 + car.engineLoadPct * 0.7),
  '0C': car => word(car.rpm * 4),
  '0D': car => byte(car.speedKmh),
  '0E': car => byte((12 + car.rpm / 200 + 64) * 2),
  '0F': car => temperature(car.intakeAirTempC),
  '10': car => word(car.airFlowGPerS * 100),
  '11': car => percent(car.throttlePct),
  '14': car => [...byte((0.45 + 0.35 * Math.sin(car.seconds * 4)) * 200), ...trim(0)],
  '15': () => [...byte(0.66 * 200), 0xff],
  '1C': () => byte(6),
  '1F': car => word(car.seconds),
  '21': () => word(0),
  '23': car => word((4000 + car.rpm) / 10),
  '2E': () => percent(18),
  '2F': car => percent(car.fuelLevelPct),
  '30': () => byte(41),
  '31': car => word(812 + car.distanceKm),
  '33': () => byte(101),
  '3C': car => word((380 + car.engineLoadPct * 3 + 40) * 10),
  '42': car => word(car.voltage * 1000),
  '43': car => word(car.engineLoadPct * 2.3),
  '44': () => word(32768),
  '45': car => percent(car.throttlePct - 9),
  '46': car => temperature(car.ambientTempC),
  '47': car => percent(car.throttlePct + 1),
  '49': car => percent(car.throttlePct * 0.8),
  '4A': car => percent(car.throttlePct * 0.4),
  '4C': car => percent(car.throttlePct),
  '51': () => byte(1),
  '5B': car => percent(car.chargePct),
  '5C': car => temperature(car.oilTempC),
  '5E': car => word(car.fuelRateLPerHour * 20),
}
