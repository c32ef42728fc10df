import {CUSTOM_PID_DEFINITIONS, VEHICLE_ALIAS_PAIRS} from '@/data/customPids'
import type {CustomPidDefinition} from '@/data/customPids/definition'
import {evaluateCustomPidFormula} from './formula'

export {CUSTOM_PID_DEFINITIONS, type CustomPidDefinition}

export const buildCustomPidCommand = ({mode, pid}: CustomPidDefinition): string => mode + pid

/** Reading is all that a definition may do: another service could write to a moving car. */
export const isReadRequest = ({mode, pid}: CustomPidDefinition): boolean =>
  /^2[12]$/.test(mode) && /^([0-9A-F]{2}){1,2}$/i.test(pid)

/** The formula's value, bounded to the definition's range. */
export function decodeCustomPidValue(
  {formula, min, max}: CustomPidDefinition,
  bytes: readonly number[],
): number | null {
  const value = evaluateCustomPidFormula(formula, bytes)
  const bounded = value === null ? Number.NaN : Math.min(Math.max(value, min), max)
  // A definition from the server may lack its bounds.
  return Number.isNaN(bounded) ? null : bounded
}

/** "Kia Niro EV" and "kia-niro-ev" are one vehicle. */
export const normalizeVehicleKey = (text: string): string =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/[^a-z0-9]/g, '')

export const VEHICLE_ALIASES: ReadonlyMap<string, string> = new Map(
  VEHICLE_ALIAS_PAIRS.map(([text, known]) => [
    normalizeVehicleKey(text),
    normalizeVehicleKey(known),
  ]),
)

/**
 * Tells what belongs to a vehicle: under make and model, under the model alone (it may already
 * hold the make), or under the name by which the sources know it.
 */
export function belongsTo(make: string, model: string): (row: {vehicle?: string}) => boolean {
  const fullKey = normalizeVehicleKey(make + model)
  const modelKey = normalizeVehicleKey(model)
  const alias = VEHICLE_ALIASES.get(fullKey) ?? VEHICLE_ALIASES.get(modelKey)
  const keys = [fullKey, modelKey, alias]
  return ({vehicle}) => !!vehicle && keys.includes(normalizeVehicleKey(vehicle))
}

export const resolveCustomPidsForVehicle = (make: string, model: string): CustomPidDefinition[] =>
  CUSTOM_PID_DEFINITIONS.filter(belongsTo(make, model))
