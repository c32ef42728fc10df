import type {RegionProfile} from '@/region'
import {emptyField, type Field, inRegion, type Measure} from './field'

type Amounts = Record<string, Field>

/** What was entered for a vehicle of another currency. */
export type SetAside<Held extends Amounts = Amounts> = {region: RegionProfile; amounts: Held}

const isEntered = ({from, text, stored}: Field): boolean =>
  text !== '' || (from !== 'typed' && stored !== undefined)

/**
 * The amounts of a form whose vehicle changes. Money can't be converted: it is set aside until a vehicle is
 * chosen that counts in it. What was emptied since then is gone. Until the form is written in the new units,
 * all stays in those of before; the measures tell which of the amounts have one.
 */
export function exchange<Held extends Amounts>(
  amounts: Held,
  setAside: SetAside<Held> | undefined,
  before: RegionProfile,
  region: RegionProfile,
  measures: {[Name in keyof Held]?: Measure} = {},
): {amounts: Held; setAside?: SetAside<Held>} {
  if (before.currency === region.currency) return {amounts, setAside}
  const kept = setAside?.region.currency === before.currency ? undefined : setAside
  const taken = setAside?.region.currency === region.currency ? setAside : undefined
  const amountOf = (name: keyof Held) => {
    const measure = measures[name]
    const amount = taken?.amounts[name] ?? emptyField
    return taken && measure ? inRegion(amount, measure, taken.region, before) : amount
  }
  return {
    amounts: Object.fromEntries(Object.keys(amounts).map(name => [name, amountOf(name)])) as Held,
    setAside: Object.values(amounts).some(isEntered) ? {region: before, amounts} : kept,
  }
}
