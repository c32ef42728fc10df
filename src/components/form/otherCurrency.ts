import type {RegionProfile} from '@/region'
import {emptyField, type Field, inRegion, type Measure, volume} from './field'

type Amounts = Record<string, Field>

/** What was entered for a vehicle of another currency. */
export type SetAside<Held extends Amounts = Amounts> = {region: RegionProfile; amounts: Held}

/** What was paid in another currency than the form now counts in. */
export const paidInOther = (
  setAside: readonly SetAside[] | undefined,
  {currency}: Pick<RegionProfile, 'currency'>,
): SetAside | undefined => setAside?.find(({region}) => region.currency !== currency)

const isEntered = ({from, text, stored}: Field): boolean =>
  text !== '' || (from !== 'typed' && stored !== undefined)

/**
 * The amounts of a form whose vehicle changes. Money can't be converted: it is set aside, the last first, with
 * what it was paid for, until a vehicle is chosen that counts in it. Only litres go along to one for which
 * nothing was paid yet. Until the form is written in the new units, all stays in those of before; the measures
 * tell which of the amounts have one.
 */
export function exchange<Held extends Amounts>(
  amounts: Held,
  setAside: readonly SetAside<Held>[] = [],
  before: RegionProfile,
  region: RegionProfile,
  measures: {[Name in keyof Held]?: Measure} = {},
): {amounts: Held; setAside: readonly SetAside<Held>[]} {
  if (before.currency === region.currency) return {amounts, setAside}
  const names: (keyof Held)[] = Object.keys(amounts)
  const isPaid = names.some(name => measures[name] !== volume && isEntered(amounts[name] as Field))
  const others = setAside.filter(held => held.region.currency !== before.currency)
  const taken = others.find(held => held.region.currency === region.currency)
  const amountOf = (name: keyof Held) => {
    const measure = measures[name]
    if (!taken) return measure === volume ? amounts[name] : emptyField
    const amount = taken.amounts[name] as Field
    return measure ? inRegion(amount, measure, taken.region, before) : amount
  }
  return {
    amounts: Object.fromEntries(names.map(name => [name, amountOf(name)])) as Held,
    setAside: isPaid ? [{region: before, amounts}, ...others] : others,
  }
}
