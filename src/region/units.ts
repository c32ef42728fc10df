export type DistanceUnit = 'km' | 'mi'
export type VolumeUnit = 'L' | 'galUS' | 'galUK'
export type EconomyUnit = 'L100' | 'kmL' | 'mpgUS' | 'mpgUK'
export type TempUnit = 'C' | 'F'
export type PressureUnit = 'kPa' | 'bar' | 'psi'

export const KM_PER_MILE = 1.609344
const L_PER_GAL_US = 3.785411784
const L_PER_GAL_UK = 4.54609
const KPA_PER_PSI = 6.894757293168
const KPA_PER_BAR = 100

export const DISTANCE_LABEL: Record<DistanceUnit, string> = {km: 'km', mi: 'mi'}
export const SPEED_LABEL: Record<DistanceUnit, string> = {km: 'km/h', mi: 'mph'}
export const VOLUME_LABEL: Record<VolumeUnit, string> = {L: 'L', galUS: 'gal', galUK: 'gal'}
export const ECONOMY_LABEL: Record<EconomyUnit, string> = {
  L100: 'L/100km',
  kmL: 'km/L',
  mpgUS: 'MPG',
  mpgUK: 'MPG (UK)',
}
export const TEMP_LABEL: Record<TempUnit, string> = {C: '°C', F: '°F'}
export const PRESSURE_LABEL: Record<PressureUnit, string> = {kPa: 'kPa', bar: 'bar', psi: 'psi'}

export const kmToDistance = (km: number, unit: DistanceUnit): number =>
  unit === 'mi' ? km / KM_PER_MILE : km

export const distanceToKm = (value: number, unit: DistanceUnit): number =>
  unit === 'mi' ? value * KM_PER_MILE : value

export function litersPerUnit(unit: VolumeUnit): number {
  if (unit === 'galUS') return L_PER_GAL_US
  return unit === 'galUK' ? L_PER_GAL_UK : 1
}

export const litersToVolume = (liters: number, unit: VolumeUnit): number =>
  liters / litersPerUnit(unit)

export const volumeToLiters = (value: number, unit: VolumeUnit): number =>
  value * litersPerUnit(unit)

/** Litres per 100 km times distance per volume unit: the same for every car. */
const ECONOMY_PRODUCT = {kmL: 100, mpgUS: 235.2145833333333, mpgUK: 282.4809363318222}

/** Null where the unit has no figure for it: a car that uses nothing has no miles per gallon. */
export function l100ToEconomy(l100: number | null | undefined, unit: EconomyUnit): number | null {
  if (l100 == null || !Number.isFinite(l100)) return null
  if (unit === 'L100') return l100
  return l100 > 0 ? ECONOMY_PRODUCT[unit] / l100 : null
}

/** A fixed product divided by either figure gives the other. */
export const economyToL100 = l100ToEconomy

export const cToTemp = (celsius: number, unit: TempUnit): number =>
  unit === 'F' ? (celsius * 9) / 5 + 32 : celsius

export function kPaToPressure(kPa: number, unit: PressureUnit): number {
  if (unit === 'psi') return kPa / KPA_PER_PSI
  return unit === 'bar' ? kPa / KPA_PER_BAR : kPa
}
