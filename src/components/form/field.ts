import {
  inputToKm,
  inputToL100,
  inputToLiters,
  inputToPricePerLiter,
  kmToInput,
  l100ToInputRaw,
  litersToInput,
  litersToInputRaw,
  pricePerLiterToInput,
  type RegionProfile,
} from '@/region'
import {toMoneyRaw} from './groupedText'

/** A form's number: what the user sees, who put it there, and the exact figure behind it. */
export type Field = {
  text: string
  from: 'typed' | 'prefilled' | 'computed'
  /** In base units: the 10,001 km behind the text "6214" in a mile market. */
  stored?: number
}

/** How one kind of figure is written into a field and read back, in the region's units. */
export type Measure = {
  write(figure: number | null | undefined, region?: RegionProfile): string
  read(text: string, region?: RegionProfile): number
}

export const money: Measure = {
  write: (amount, region) => toMoneyRaw(amount, undefined, region),
  read: text => Number.parseFloat(text),
}
export const distance: Measure = {write: kmToInput, read: inputToKm}
export const volume: Measure = {
  write: (liters, region) => litersToInput(liters, 3, region),
  read: inputToLiters,
}
export const pricePerVolume: Measure = {write: pricePerLiterToInput, read: inputToPricePerLiter}
export const tankSize: Measure = {write: litersToInputRaw, read: inputToLiters}
/** A motorbike's 57 km per litre are 1.754 L/100km: two decimals would come back as 57.1. */
export const ratedEconomy: Measure = {
  write: l100ToInputRaw,
  read: (text, region) => inputToL100(text, region, 3),
}

export const emptyField: Field = {text: '', from: 'prefilled'}

/** A figure that the app knows, such as the one of the record being edited. */
export const prefilled = (
  figure: number | null | undefined,
  measure: Measure,
  region?: RegionProfile,
): Field => ({text: measure.write(figure, region), from: 'prefilled', stored: figure ?? undefined})

/** A text worked out from other fields. */
export const computed = (text: string): Field => ({text, from: 'computed'})

/** The user's own text, whether typed, spoken or photographed. */
export const typed = (field: Field, text: string): Field => ({...field, text, from: 'typed'})

/** What the user typed stays; a field they left alone or emptied takes the app's value. */
export const offer = (field: Field, value: Field): Field =>
  field.from === 'typed' && field.text !== '' ? field : value

/** The same figure in the units of another region, where these differ. */
export function inRegion(
  field: Field,
  measure: Measure,
  before: RegionProfile,
  region: RegionProfile,
): Field {
  const stored = figureOf(field, measure, before)
  if (stored === null || measure.write(stored, before) === measure.write(stored, region)) {
    return field
  }
  return {...field, text: measure.write(stored, region), stored}
}

/** The same for what a form with an odometer holds of it. */
export const odometerInRegion = (
  {odometer}: {odometer: Field},
  before: RegionProfile,
  region: RegionProfile,
): {odometer: Field} => ({odometer: inRegion(odometer, distance, before, region)})

/**
 * The figure to save, null when there is none. As long as the text is the picture of the stored
 * figure, that figure is meant: reading the rounded picture back would alter the record.
 */
export function figureOf(field: Field, measure: Measure, region?: RegionProfile): number | null {
  const {text, stored} = field
  if (stored !== undefined && measure.write(stored, region) === text) return stored
  const figure = measure.read(text, region)
  return Number.isFinite(figure) ? figure : null
}
